#pragma once

// Small components that scenes put on their scenery.

#include <optional>

#include "engine/world/CullingGroup.h"
#include "engine/world/Particles.h"

namespace halvard {

// Lets its renderer draw earlier or later than others with the same material.
struct SetRenderQueue : Component {
    int32_t renderQueue = 3000;
    FIELDS(SetRenderQueue, renderQueue)

    void SetQueue(int32_t queue);
    void SetQueueAddValue(int32_t delta) { SetQueue(renderQueue + delta); }
    void onStart() override { SetQueue(renderQueue); }
};

// Hides its object during presentations.
struct SetNaturalEvent : Component {
    void onStart() override;
};

// Pauses and hides an effect that never moves while the camera does not see it.
class StaticParticleCulling : public Component {
public:
    float cullingRadius = 3;
    Ref<ParticleSystem> target;  // without one, that on its object
    FIELDS(StaticParticleCulling, cullingRadius, target)

    void onEnable() override;
    void onDisable() override;
    void onDestroy() override { group_.reset(); }

private:
    void show(bool isVisible);

    std::optional<CullingGroup> group_;
    std::vector<Ref<Renderer>> m_ParticleRenderers;
};

}  // namespace halvard
