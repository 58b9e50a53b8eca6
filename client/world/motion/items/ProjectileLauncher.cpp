/*
 * Turns a flight setting into a projectile: finds or allocates the object to throw, joins it with
 * its target and hit through ProjectileManager, and fires it. The launcher does this in two steps,
 * so that GetProjectile can also hand out shots for a caller to fire, and it is then spent until
 * Stop. The simulating action shares the two helpers, but reads its effect from a path and aims at
 * a test target, which is made when there is none.
 */
#include "client/world/motion/items/ProjectileLauncher.h"

#include "client/assets/ObjectPoolManager.h"
#include "client/base/TransformHelper.h"
#include "client/world/effects/EffectHelpers.h"
#include "client/world/hits/Projectile.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/motion/ActorExtensionProvider.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

// The actor's part, or else a playing effect on the launch point.
Ref<SceneObject> thingToThrow(const Flight& flight, const AssetSetting& effect, const Ref<SceneObject>& actor,
                              const Ref<SceneObject>& launchPoint, bool keepsScale) {
    // A part is the actor's own object, not a copy, while an effect comes from the pool and must
    // be attached and started here.
    if (flight.ResourceType == Flight::ResourceLocationType::INTERNAL)
        return TransformExtension::FindTransform(actor, flight.InternalResourcePath);
    const auto object = ObjectPoolManager::Instance().Allocate(effect);
    if (!object) return nullptr;
    TransformExtension::AttachTo(*object, launchPoint, flight.StartLocalPosition,
                                 keepsScale ? object->localScale() : flight.StartLocalScale,
                                 fromEuler(flight.StartLocalRotation));
    EffectSystem::Setup(object)->PlayForward(1);
    return object;
}

Rec<Projectile> prepareShot(const Flight& flight, const Ref<SceneObject>& object,
                            const Ref<SceneObject>& target, CollisionHit hit) {
    const auto shot = ProjectileManager::Instance().CreateProjectile(flight, object, target);
    // Replaces the whole hit, so the attack type and the target have to be written after it.
    shot->AttackHitInfo = std::move(hit);
    shot->AttackHitInfo.attackType = CollisionHit::AttackType::PROJECTILE;
    shot->AttackHitInfo.targetTM = target;
    return shot;
}

}  // namespace

COMPONENT(ProjectileLauncher)
COMPONENT(SimulateProjectileAction)

Ref<SceneObject> ProjectileLauncher::target() const {
    // The launcher's own target goes before the first named one. If the chosen one is inactive the
    // result is none, without a try of the other.
    const auto named = mTarget ? mTarget : spec().firstTarget();
    return named && named->activeInHierarchy() ? named : nullptr;
}

Rec<Projectile> ProjectileLauncher::GetProjectile() {
    // Set before anything can fail, so a throw without an object is not tried again in this play,
    // and Trigger does nothing once a caller has taken the shot.
    hasFired_ = true;
    const auto object =
        actor() ? thingToThrow(flight, EffectAsset, actor(), GetParent(), IsIgnoreScale) : nullptr;
    if (!object) {
        // A part may still be on its way back from the last throw.
        if (flight.ResourceType == Flight::ResourceLocationType::INTERNAL)
            Logger::MessageFormat("[ProjectileLauncher::InitializeResource] There is no {0} to throw",
                                  flight.InternalResourcePath);
        else
            Logger::ErrorFormat(
                "[ProjectileLauncher::InitializeResource] Projectile Asset is not found from the "
                "assetbundle({0}, {1})",
                EffectAsset.AssetBundleName, EffectAsset.AssetName);
        return nullptr;
    }
    const auto shot = prepareShot(flight, object, target(), spec().GetCollisionHit(HitEffect));
    shot->FlightTime = FlightTime.value_or(flight.FlightTime);
    shot->DelayToFire = 0;
    shot->ShooterTransform = actor();
    if (const auto& named = spec().hitCallbacks; !named.empty() && named.front())
        shot->HitCallback = named.front();
    return shot;
}

std::vector<Rec<Projectile>> ProjectileLauncher::ConvertToProjectile(
    std::span<const Ref<ProjectileLauncher>> launchers) {
    std::vector<Rec<Projectile>> shots;
    // Launchers that have nothing to throw are left out, so the places in the result need not
    // match those in the list.
    for (const auto& launcher : launchers)
        if (auto shot = launcher->GetProjectile()) shots.push_back(std::move(shot));
    return shots;
}

void ProjectileLauncher::Trigger() {
    const bool needsTarget =
        flight.TargetAimType == Flight::AimType::TARGETING || flight.MovementType == Flight::MoveType::HOMING;
    // A missing target or too long a flight leaves hasFired_ unset, so a later Trigger may still
    // fire. The attack's own time goes before that of the flight: 5 in place of 2 is over the
    // limit of 4, while exactly 4 passes.
    if (hasFired_ || (needsTarget && !target()) || FlightTime.value_or(flight.FlightTime) > longestFlight)
        return;
    const auto shot = GetProjectile();
    if (!shot || shot->Fire()) return;
    Logger::ErrorFormat("[ProjectileLauncher::Trigger] Failed to fire projectile({0})", actor()->name());
    shot->Clear();
}

void SimulateProjectileAction::Trigger() {
    AssetSetting effect;
    // Splits at the first slash, so "a/b/c" names the asset "b/c" in the bundle "a". A path
    // without one is an error only if the flight takes its object from a bundle, since a part of
    // the actor does not need it.
    if (const size_t slash = ResourcePath.find('/'); slash != ResourcePath.npos)
        effect.Set(ResourcePath.substr(0, slash), ResourcePath.substr(slash + 1));
    else if (flight.ResourceType == Flight::ResourceLocationType::ASSET_BUNDLE)
        return Logger::Error(
            "[CustomMsg]  [SimulateProjectileEvent::Trigger] Projectile Resource Path is null or empty.");
    const auto launchPoint =
        TransformPath.empty() ? actor() : TransformExtension::FindTransform(actor(), TransformPath);
    const auto object = thingToThrow(flight, effect, actor(), launchPoint, false);
    if (!object)
        return Logger::Error(
            "[CustomMsg] [SimulateProjectileEvent::Trigger] Failed to instantiate a projectile resource.");

    const auto shot = prepareShot(flight, object, SimulationHelper::GetSimulationTargetObject(actor()),
                                  spec().GetCollisionHit(HitEffect));
    shot->NowPlayMode = Projectile::PlayMode::SIMULATION_MODE;
    if (flight.Direction == Vec3(0)) shot->ShooterTransform = actor();
    shot->TargetPosition.y = 0;
    shot->Fire();
}

Ref<SceneObject> SimulationHelper::GetSimulationTargetObject(const Ref<SceneObject>& actor) {
    // An inactive one does not count, and a new one is made.
    if (const auto known = findObject(HitTargetObjectName); known && known->activeInHierarchy()) return known;
    const auto target = SceneObject::create(std::string(HitTargetObjectName));
    target->add<MeshRenderer>()->mesh = new Mesh("Target", boxMesh(Vec3(1)));
    target->add<BoxCollider>();
    target->add<SmoothRandomPosition>()->Range = {2, actor ? 1 : 2, 2};
    if (actor) target->setPosition(4.f * actor->forward() + Vec3(0, 2, 0));
    return target;
}

}  // namespace halvard
