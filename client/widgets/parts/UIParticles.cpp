/*
 * Plays particle effects above UI panels, cuts them off at a panel's edge and adapts their scale.
 * Playing an effect sets the sorting order of its renderers and then calls the clipper on each
 * system's object, which collects the renderers below it. From then on the clipper works out the
 * panel's area late in the frame and writes it to the materials only when it has changed. The
 * scaling components work apart from this.
 */
#include "client/widgets/parts/UIParticles.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/world/effects/EffectMgr.h"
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

// `orders` gains those that it does not have yet.
static void playOnScreen(const std::vector<Ref<ParticleSystem>>& systems, std::vector<int>& orders,
                         int depth) {
    size_t place = 0;
    for (const auto& system : systems) {
        system->play();
        if (auto renderer = system->object()->get<ParticleRenderer>()) {
            // The list keeps the order from before the first play, so depths don't add up: 3
            // played at depth 10 gives 13, and later at depth 20 it gives 23. Places count only
            // systems with a renderer, and the systems must come in the same sequence each time.
            if (place == orders.size()) orders.push_back(renderer->sortingOrder);
            renderer->sortingOrder = orders[place++] + depth;
        }
        if (auto clipper = system->object()->get<UIParticleClipper>()) clipper->OnActive();
    }
}

void EffectDestroyObj::InitUI(float Delay, int Depth) {
    DestroyDelay = Delay;
    Active = true;
    playOnScreen(object()->allInChildren<ParticleSystem>(true), ParticleDepthList, Depth);
}

void EffectMgr::InitUI(const Ref<SceneObject>& object, int depth) {
    std::vector<int> orders;
    if (object) playOnScreen(object->allInChildren<ParticleSystem>(), orders, depth);
}

Ref<Panel> UIParticleClipper::panelAbove() const {
    return object()->inParents<Panel>();
}

Ref<Panel> UIParticleTargetClipper::panelAbove() const {
    auto target = object()->inParents<UIParticleTargetPanel>();
    return target ? target->object()->get<Panel>() : UIParticleClipper::panelAbove();
}

void UIParticleClipper::AddComponents(Ref<Panel> panel) {
    if (panel) ScrollViewPanel = panel;
    // A panel passed in wins over the one already set, and the search above comes last.
    if (!ScrollViewPanel) ScrollViewPanel = panelAbove();
    renderers_ = object()->allInChildren<Renderer>(true);
    // Forgetting the last area makes the next late frame write again, which newly collected
    // renderers need even if the panel has not moved.
    area_ = Vec4(0);
    setEnabled(bool(ScrollViewPanel));
}

void UIParticleClipper::onDisable() {
    // Dropped so that enabling again starts a new search above instead of keeping an old panel.
    ScrollViewPanel = nullptr;
    renderers_.clear();
}

void UIParticleClipper::onLateFrame() {
    if (!ScrollViewPanel) return;
    const Rect region = ScrollViewPanel->clipRect();
    const SceneObject& panel = *ScrollViewPanel->object();
    // The lower corner goes into the first two numbers and the upper corner into the last two,
    // both in world coordinates.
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
    // Copied before the walk, because Parent may itself lie in the tree and change on the way.
    const Vec3 scale = Parent->localScale();
    object()->eachInTree([&](SceneObject& part) { part.setLocalScale(part.localScale() * scale); });
}

void UIEffectScaler::onWake() {
    // SetScale multiplies this value and not its own last result, so repeated calls don't add up.
    originScale_ = object()->localScale();
    auto renderer = object()->get<ParticleRenderer>();
    auto material = renderer ? renderer->material() : nullptr;
    if (!material || material->name() == "Default-Material (Instance)") destroy(this);
}

void UIEffectScaler::SetScale() {
    const float scale = UIMgr::Root()->object()->localScale().x / UiRoot::scale;
    object()->setLocalScale(originScale_ * scale);
}

}  // namespace halvard
