/*
 * Turns points above units into places on the UI layer. The camera is read once, on construction,
 * so one view serves all widgets of a frame but is out of date in the next.
 */
#include "client/ui/hud/overhead/Overhead.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/world/MathHelper.h"
#include "client/world/units/Unit.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"

namespace halvard {

OverheadView::OverheadView() {
    const auto camera = mainCamera();
    if (!camera) return;
    toClip_ = camera->projection() * camera->view();
    halfView_ = UIMgr::UICamera()->viewSize() / 2.f;
}

std::optional<Vec2> OverheadView::over(const Unit& unit, float height) const {
    constexpr float margin = 1.3f;
    const Vec4 clip = toClip_ * Vec4(unit.position() + Vec3(0, height, 0), 1);
    // Testing before the division also rejects points behind the camera, where w is not positive.
    // The margin lets a widget slide out past the edge instead of vanishing at it.
    if (std::max(std::abs(clip.x), std::abs(clip.y)) >= clip.w * margin) return std::nullopt;
    // With x 5, w 10 and a half width of 640 the result is 320 right of the centre.
    return Vec2(clip) / clip.w * halfView_;
}

void OverheadView::place(SceneObject& widget, const Unit& unit, float height, Vec2 offset,
                         float reach) const {
    constexpr float topBar = 50;  // of the HUD
    // A half height of 360 and a reach of 60 give 250.
    const float highest = halfView_.y - topBar - reach;
    auto spot = over(unit, height);
    if (spot) *spot += offset;
    // If the head is too high or out of view but the feet are below that line, the widget stays at
    // the line above the feet, without the offset.
    if (reach > 0 && (!spot || spot->y > highest))
        if (const auto feet = over(unit, 0); feet && feet->y < highest) spot = Vec2(feet->x, highest);
    // Moved away and not hidden, because the board takes an inactive widget for a free one.
    widget.setLocalPosition(spot ? Vec3(*spot, 0) : MathHelper::offScreen);
}

float heightOf(const Unit& unit) {
    constexpr float usual = 2.5f, clearance = 0.25f;
    const auto& collider = unit.body.collider();
    // A collider 1.8 high gives 2.05.
    return collider ? collider->size().y + clearance : usual;
}

}  // namespace halvard
