/*
 * Clips particles to a panel by handing its region, in world coordinates, to the materials of the
 * renderers below an object, and scales effects. AddComponents finds the panel and the renderers,
 * onLateFrame passes on the region when it has changed, and onDisable lets go of both, so
 * AddComponents is needed again after that.
 */
#include "client/ui/widgets/UIParticles.h"

#include "client/ui/frame/UIMgr.h"
#include "engine/ui/Panel.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"

namespace halvard {

COMPONENT(UIParticleClipper)
COMPONENT(UIParticleTargetPanel)
COMPONENT(UIParticleTargetClipper)
COMPONENT(UISimpleParticleSize)
COMPONENT(UIEffectScaler)
COMPONENT(UIParticleScale)

Ref<Panel> UIParticleClipper::panelAbove() const {
    return object()->inParents<Panel>();
}

// If the marked object has no panel itself, the result is none; the ordinary search serves only
// where no mark is found.
Ref<Panel> UIParticleTargetClipper::panelAbove() const {
    auto target = object()->inParents<UIParticleTargetPanel>();
    return target ? target->object()->get<Panel>() : UIParticleClipper::panelAbove();
}

void UIParticleClipper::AddComponents(Ref<Panel> panel) {
    // A panel given here replaces the one set before. The parents are searched only if there is
    // neither.
    if (panel) ScrollViewPanel = panel;
    if (!ScrollViewPanel) ScrollViewPanel = panelAbove();
    // Gathered once: renderers added later stay unclipped until the next call.
    renderers_ = object()->allInChildren<Renderer>(true);
    // Forgets the last region, so that new renderers get theirs even if the panel has not moved.
    area_ = Vec4(0);
    setEnabled(bool(ScrollViewPanel));
}

void UIParticleClipper::onDisable() {
    ScrollViewPanel = nullptr;
    renderers_.clear();
}

void UIParticleClipper::onLateFrame() {
    if (!ScrollViewPanel) return;
    const Rect region = ScrollViewPanel->clipRect();
    const SceneObject& panel = *ScrollViewPanel->object();
    const Vec4 area(Vec2(panel.pointToWorld({region.min, 0})), Vec2(panel.pointToWorld({region.max, 0})));
    if (area == std::exchange(area_, area)) return;
    for (const auto& renderer : renderers_) {
        if (!renderer) continue;
        for (const auto& material : renderer->materials()) {
            if (!material) continue;
            material->setKeyword("_SOFT_CLIPPING_ON", true);
            material->setKeyword("_UISOFTCLIPPING_ON", true);
            material->set("_ClipArea", area);
        }
    }
}

void UISimpleParticleSize::onStart() {
    if (!Parent) return;
    const Vec3 scale = Parent->localScale();
    // The factor goes to each part's own scale, so it multiplies with depth: at a factor of 2, a
    // part and its child become 2 and 4 times as large.
    object()->eachInTree([&](SceneObject& part) { part.setLocalScale(part.localScale() * scale); });
}

void UIEffectScaler::onWake() {
    originScale_ = object()->localScale();
    auto renderer = object()->get<ParticleRenderer>();
    auto material = renderer ? renderer->material() : nullptr;
    if (!material || material->name() == "Default-Material (Instance)") destroy(this);
}

void UIEffectScaler::SetScale() {
    // Starts from the scale kept on waking, so repeated calls do not add up.
    const float scale = UIMgr::Root()->object()->localScale().x / UiRoot::scale;
    object()->setLocalScale(originScale_ * scale);
}

}  // namespace halvard
