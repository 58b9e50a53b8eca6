#pragma once

// Items that throw an effect, or a part of the actor. Once thrown it belongs to its projectile, and flies on
// when the motion ends.

#include <optional>
#include <span>

#include "client/world/hits/CollisionHit.h"
#include "client/world/hits/Flight.h"
#include "client/world/motion/items/EffectEvents.h"

namespace halvard {

class Projectile;

// Fires once in each play, without a delay. A shot that needs a target and has none is left out.
class ProjectileLauncher : public BaseEffectActionEvent {
public:
    static constexpr float longestFlight = 4;  // seconds; a longer one is left out too

    AssetSetting EffectAsset;
    Flight flight;
    bool IsIgnoreScale = false;
    HitEffectSettings HitEffect;
    FIELDS(ProjectileLauncher, EffectAsset, flight, IsIgnoreScale, HitEffect)

    std::optional<float> FlightTime;  // of this attack, in place of its own

    // Ready to be fired; none if its object cannot be had.
    Rec<Projectile> GetProjectile();
    static std::vector<Rec<Projectile>> ConvertToProjectile(
        std::span<const Ref<ProjectileLauncher>> launchers);

    void Trigger() override;
    void Stop() override { hasFired_ = false; }

private:
    Ref<SceneObject> target() const;

    bool hasFired_ = false;
};

// Fires at the object "HitTarget", to try a flight out.
class SimulateProjectileAction : public TimelineAction {
public:
    std::string ResourcePath;  // "bundle/asset"
    std::string TransformPath;
    Flight flight;
    HitEffectSettings HitEffect;
    FIELDS(SimulateProjectileAction, ResourcePath, TransformPath, flight, HitEffect)

    void Trigger() override;
};

namespace SimulationHelper {

inline constexpr std::string_view HitTargetObjectName = "HitTarget";

// If there is none, it makes one that wanders: before the actor, or else at the origin.
Ref<SceneObject> GetSimulationTargetObject(const Ref<SceneObject>& actor = nullptr);

}  // namespace SimulationHelper
}  // namespace halvard
