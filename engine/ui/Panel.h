#pragma once

// Panels gather widgets: they fade, clip and order them together. Screens are panels.

#include "engine/ui/UiRoot.h"

namespace halvard {

class Renderer;

class Panel : public Visual {
public:
    int sortingOrder = 0;

    // Centre and size of what is shown of the widgets below, in the panel's own units. Scrolling moves the
    // panel and its offset against each other.
    bool clipping = false;
    Vec4 clipRegion{0, 0, 300, 200};
    Vec2 clipOffset{0};
    Vec2 clipSoftness{0};

    Vec4 finalClipRegion() const { return clipRegion + Vec4(clipOffset, 0, 0); }
    Rect clipRect() const {
        return Rect::around(Vec2(clipRegion) + clipOffset, {clipRegion.z, clipRegion.w});
    }

    FIELDS(Panel, sortingOrder, clipping, clipRegion, clipOffset, clipSoftness)
};

struct Shown {
    Widget* widget;
    float alpha;                       // with those of everything above; never 0
    Rect clip;                         // in the units of the root's camera
    const Renderer* effect = nullptr;  // in place of a widget
};

// All that a root shows, from back to front. Panels come by depth, then the farther (higher z) first; a
// nested panel lies above the widgets of its parent. Inside a panel widgets come by depth. Ties follow the
// order of the tree. Effects lie above the widgets of their panel, by their sorting order.
std::vector<Shown> shown(const UiRoot& root, bool withEffects = false);

// Whether the UI draws a renderer below its root. Those on other layers are left to the cameras of previews.
bool isUiEffect(const Renderer& renderer);

}  // namespace halvard
