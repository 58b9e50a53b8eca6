/*
 * Converts positions between the 1280 by 720 design and the real screen, and fits clipping panels
 * to screen or picture. The shape of the screen is read anew in each call that needs it. Clip
 * regions hold their centre in x and y and their size in z and w.
 */
#include "client/widgets/parts/ViewFitting.h"

#include "engine/objects/Engine.h"
#include "engine/ui/Scroll.h"

namespace halvard {
namespace {

struct ScreenShape {
    static constexpr float designWidth = 1280, designHeight = 720;

    float width = float(engine().screenWidth), height = float(engine().screenHeight);

    float aspect() const { return width / height; }
    // 1600 by 720 gives 1.25 and 1024 by 768 gives 0.75. Dividing only once, at the end, lets 1920
    // by 1080 come out as exactly 1, which the comparisons below rely on.
    float stretch() const { return width * designHeight / (height * designWidth); }  // 1 for 16:9
};

}  // namespace

void UILogic::ResizeScrollView(const Ref<Panel>& panel, float defaultWidth, float defaultHeight,
                               bool isWidth) {
    const float narrowing = defaultWidth / defaultHeight / ScreenShape().aspect();
    float &width = panel->clipRegion.z, &height = panel->clipRegion.w;
    if (narrowing > 1) {
        // Needs the old height, so it comes first. A 1280 by 720 panel on 1024 by 768 has a
        // narrowing of 1.33: a height of 300 becomes 400, and moving the centre down by 50 keeps
        // the upper edge in place. A second call would grow it again.
        panel->clipOffset.y -= height * (narrowing - 1) / 2;
        height *= narrowing;
    } else if (isWidth) {
        width /= narrowing;
    }
}

void UILogic::ScrollViewRectCheck(const Ref<Widget>& picture) {
    const auto panel = picture->object()->inParents<Panel>();
    const auto view = panel ? panel->object()->get<ScrollView>() : nullptr;
    if (!view) return;
    const bool wider = float(picture->width()) > panel->clipRegion.z;
    const bool taller = float(picture->height()) > panel->clipRegion.w;
    view->setEnabled(wider || taller);
    if (wider)
        view->movement = taller ? Movement::Unrestricted : Movement::Horizontal;
    else if (taller)
        view->movement = Movement::Vertical;
}

void UILogic::PanelRateExpention(const Ref<Panel>& panel, Vec2 prevSize, Vec2 nextSize) {
    const Vec4 clip = panel->finalClipRegion();
    const Vec2 view(clip.z, clip.w), centre = Vec2(panel->object()->localPosition()) + Vec2(clip);
    const Vec2 wayBefore = prevSize - view, wayAfter = nextSize - view;
    Vec2 offset = -Vec2(clip);
    // The offset grows with the room left to scroll. For a view of 500 centred at 100, a picture
    // going from 1000 to 1500 doubles the room from 500 to 1000 and the offset to 200. Without
    // room before, the view goes to the middle.
    for (int axis : {0, 1}) offset[axis] *= wayBefore[axis] != 0 ? wayAfter[axis] / wayBefore[axis] : 0;
    panel->object()->setLocalPosition(Vec3(centre + offset, 0));
    panel->clipOffset = -offset;
}

Vec2 UILogic::UIResolutionVector2(Vec2 position) {
    const ScreenShape screen;
    // On 1920 by 1080 the factor is 1, and 100, 100 becomes 150, 150.
    const float factor = screen.stretch() == 1 || screen.width > screen.designWidth ? 1 : screen.aspect();
    return position * Vec2(screen.width / screen.designWidth, screen.height / screen.designHeight) * factor;
}

Vec3 UILogic::UIResolutionVector3(Vec3 position) {
    return {UIResolutionVector2(Vec2(position)), position.z};
}

Vec3 UILogic::UIResolutionReveseScale(Vec3 position, bool RatioDisable, bool tutoBuildFocus) {
    const ScreenShape screen;
    const float stretch = screen.stretch();
    const bool nearly = stretch >= 0.9f && stretch <= 1.1f;
    const bool unscaled =
        RatioDisable && screen.width > screen.designWidth && screen.height > screen.designHeight;
    if (stretch == 1 || (nearly && !tutoBuildFocus) || (unscaled && stretch < 1)) return position;
    // On 1600 by 840 the stretch is about 1.07, so with both flags set the factor is 1280 / 1600 =
    // 0.8.
    return {Vec2(position) * (unscaled && nearly ? screen.designWidth / screen.width : screen.aspect()),
            position.z};
}

}  // namespace halvard
