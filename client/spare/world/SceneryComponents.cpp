/*
 * Adjusts how scenery is drawn: its place in the render queue, its visibility on an event, and the
 * pausing of unseen particles. The culling group is built at the first enabling that finds both a
 * target and a camera, and is afterwards only switched on and off.
 */
#include "client/spare/world/SceneryComponents.h"

#include "client/base/EventListner.h"
#include "client/world/WorldEvents.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/effects/RenderingUtils.h"
#include "engine/world/Material.h"

namespace halvard {

COMPONENT(SetRenderQueue)
COMPONENT(SetNaturalEvent)
COMPONENT(StaticParticleCulling)

void SetRenderQueue::SetQueue(int32_t queue) {
    // The number is kept even without a renderer, so added values pile up: 3000 and twice 5 make
    // 3010.
    renderQueue = queue;
    if (auto renderer = object()->get<Renderer>())
        if (auto own = renderer->material()) own->setRenderQueue(queue);
}

// Not with onEvent: it has to hear while it is hidden.
void SetNaturalEvent::onStart() {
    EventListner::instance().RegisterListner(
        SetNaturalEventOption, bind(this, [this](bool isShown) { object()->setActive(isShown); }));
}

void StaticParticleCulling::onEnable() {
    if (group_) return group_->setEnabled(true);
    if (!target) target = object()->get<ParticleSystem>();
    const auto followCamera = CameraManager::instance()->MainCamera();
    const auto camera = followCamera ? followCamera : mainCamera();
    if (!target || !camera) return;

    m_ParticleRenderers = target->object()->allInChildren<Renderer>(true);
    group_.emplace().camera = camera;
    // The sphere is set just once, so later changes of position or radius don't reach it.
    group_->setSpheres({{object()->position(), cullingRadius}});
    group_->onChange = bind(this, [this](size_t, bool isVisible) { show(isVisible); });
    show(group_->isVisible(0));
}

void StaticParticleCulling::onDisable() {
    if (!group_) return;
    group_->setEnabled(false);
    // Undoes the culling, whatever the camera saw last.
    show(true);
}

void StaticParticleCulling::show(bool isVisible) {
    if (target) isVisible ? target->play() : target->pause();
    RenderingUtils::SetActiveRenderers(m_ParticleRenderers, isVisible);
}

}  // namespace halvard
