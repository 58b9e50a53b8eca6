/*
 * Fits widgets and panels to the shape of the screen, and one widget to its children.
 * ScreenFollower keeps the last size it has seen and calls screenChanged when enabled and when a
 * frame finds another size; its subclasses work out their result anew each time.
 * UIResizeScrollPanel instead changes the panel's current values once. UISnapWidget has nothing to
 * do with the screen and works only when Snap is called.
 */
#include "client/spare/widgets/ScreenWidgets.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <optional>

#include "engine/objects/Engine.h"

namespace halvard {

COMPONENT(UICostomStretch)
COMPONENT(UISetGridCenterPos)
COMPONENT(UIResizeScrollPanel)
COMPONENT(UISnapWidget)

namespace {

Vec2 screenSize() {
    return {engine().screenWidth, engine().screenHeight};
}

constexpr float tiny = 1e-7f;  // a squared distance that counts as none

}  // namespace

void ScreenFollower::follow() {
    known_ = screenSize();
    screenChanged(known_);
}

void ScreenFollower::onFrame() {
    if (known_ != screenSize()) follow();
}

void UICostomStretch::onWake() {
    if (!TargetWidget) TargetWidget = object()->get<Widget>();
    // Must hold the width from before any stretching, since screenChanged multiplies it each time.
    // That way repeated changes of the screen don't add up.
    if (TargetWidget && DefaultWidth == 0) DefaultWidth = TargetWidget->width();
}

void UICostomStretch::screenChanged(Vec2 size) {
    auto root = object()->inParents<UiRoot>();
    if (!TargetWidget || !root || CurrentStyle != eStyle::Horizontal) return;
    // The screen's ratio against the root's. A root of 1280 x 720 on a screen of 2400 x 1080 gives
    // 1.25, so a width of 400 becomes 500; a narrower screen gives less than 1 and keeps 400.
    const float wider = size.x / size.y / (float(root->width) / float(root->height));
    TargetWidget->setWidth(int(std::nearbyint(float(DefaultWidth) * std::max(wider, 1.0f))));
}

void UISetGridCenterPos::screenChanged(Vec2) {
    const Vec3 place = object()->localPosition();
    if (auto panel = object()->inParents<Panel>())
        object()->setLocalPosition({panel->finalClipRegion().x, place.y, place.z});
}

void UIResizeScrollPanel::onStart() {
    if (!ParentPanel) return;
    const float wider = screenSize().x / screenSize().y / (1280.0f / 720);
    // References into the panel, so the changes below take effect on it directly. A second run
    // would grow the region again.
    Vec4& region = ParentPanel->clipRegion;
    Vec2& offset = ParentPanel->clipOffset;
    const Vec2 before(region.z, region.w);
    if (wider > 1)
        region.z *= wider;
    else
        region.w /= wider;
    // The region grows around its middle, so half the growth moves it back down and the top edge
    // stays, with either Pivot. On a 4:3 screen wider is 0.75, a height of 600 becomes 800 and the
    // offset drops by 100.
    offset.y -= (region.w - before.y) / 2;
    if (Pivot == ePivot::TopLeft) offset.x += (region.z - before.x) / 2;
}

void UISnapWidget::Snap() {
    std::vector<Ref<SceneObject>> children;
    for (int i = 0; i < object()->childCount(); ++i) children.push_back(object()->child(i));
    // Empty until a child counts, as starting from a rect at 0 would always draw the widget's own
    // origin into the bounds.
    std::optional<Rect> around;
    for (const auto& child : children) {
        const Rect part = child->activeSelf() ? boundsOf(*child, *object()) : Rect();
        if (part.size() == Vec2(0)) continue;
        if (!around) around = part;
        around = {glm::min(around->min, part.min), glm::max(around->max, part.max)};
    }
    Rect bounds = around.value_or(Rect());
    bounds.min += MinOffset;
    bounds.max += MaxOffset;
    setSize(int(std::nearbyint(bounds.size().x)), int(std::nearbyint(bounds.size().y)));

    const Vec3 middle(bounds.center(), 0);
    if (glm::dot(middle, middle) < tiny) return;
    // Measured before the children are shifted. Without children any distance other than zero will
    // do, so that the second return isn't taken.
    const Vec3 toFirst =
        children.empty() ? Vec3(1) : children.front()->localPosition() - Vec3(FirstChildOffset, 0);
    // The object goes to the middle of the bounds and all children, hidden ones too, go back by as
    // much, which leaves them in place on the screen.
    object()->setLocalPosition(object()->localPosition() + middle);
    for (const auto& child : children) child->setLocalPosition(child->localPosition() - middle);
    if (glm::dot(toFirst, toFirst) < tiny) return;
    // A grid has laid the children out anew, so the shift of the last snap is taken back.
    if (HasGrid) object()->setLocalPosition(object()->localPosition() + Vec3(FirstChildOffset, 0));
    // Where a first child that stood at 0 is now.
    FirstChildOffset = -middle;
}

}  // namespace halvard
