#pragma once

// Fits clipping panels and positions to the screen and to a picture that is zoomed.

#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class Panel;
class Widget;

namespace UILogic {

// A panel that was made for a screen of this size grows downwards on a narrower one, and with isWidth to
// both sides on a wider one.
void ResizeScrollView(const Ref<Panel>& panel, float defaultWidth, float defaultHeight, bool isWidth);
// The view around a picture can be dragged only on the axes on which the picture is larger.
void ScrollViewRectCheck(const Ref<Widget>& picture);
// The view keeps its spot of a picture whose size changes.
void PanelRateExpention(const Ref<Panel>& panel, Vec2 prevSize, Vec2 nextSize);

// From a screen of 1280 by 720 to this one, and back.
Vec2 UIResolutionVector2(Vec2 position);
Vec3 UIResolutionVector3(Vec3 position);
Vec3 UIResolutionReveseScale(Vec3 position, bool RatioDisable, bool tutoBuildFocus);

}  // namespace UILogic
}  // namespace halvard
