#pragma once

// Widgets that follow the shape of the screen, and one that follows its children.

#include "engine/ui/Panel.h"

namespace halvard {

// Told of the screen when it shows first and whenever the screen's size has changed.
class ScreenFollower : public Component {
public:
    void onEnable() override { follow(); }
    void onFrame() override;

protected:
    virtual void screenChanged(Vec2 size) = 0;  // in pixels

private:
    void follow();

    Vec2 known_{0};
};

// On screens wider than the design the widget is wider by as much.
class UICostomStretch : public ScreenFollower {
public:
    enum class eStyle { None, Horizontal, Vertical, Both };

    eStyle CurrentStyle = eStyle::Horizontal;  // the others leave it as it is
    Ref<Widget> TargetWidget;                  // without one, that on its own object
    int DefaultWidth = 0;                      // on a screen as designed; 0 takes that of the widget
    FIELDS(UICostomStretch, CurrentStyle, TargetWidget, DefaultWidth)

    void onWake() override;

protected:
    void screenChanged(Vec2 size) override;
};
NAMES(UICostomStretch::eStyle, None, Horizontal, Vertical, Both)

// Keeps its object in the middle of what the panel above shows, from left to right.
class UISetGridCenterPos : public ScreenFollower {
protected:
    void screenChanged(Vec2 size) override;
};

// Grows the clip region of a panel to the shape of the screen, once at the start.
class UIResizeScrollPanel : public Component {
public:
    enum class ePivot { TopLeft, Center };  // what stays in place

    Ref<Panel> ParentPanel;
    ePivot Pivot = ePivot::TopLeft;
    FIELDS(UIResizeScrollPanel, ParentPanel, Pivot)

    void onStart() override;
};
NAMES(UIResizeScrollPanel::ePivot, TopLeft, Center)

// As large as its children together; they stay where they are on the screen.
class UISnapWidget : public Widget {
public:
    bool HasGrid = false;
    Vec2 FirstChildOffset{0};
    Vec2 MinOffset{0}, MaxOffset{0};  // moves the corner at the bottom left, and that at the top right
    FIELDS(UISnapWidget, HasGrid, FirstChildOffset, MinOffset, MaxOffset)

    void Snap();
    static void SetActive(const Ref<Component>& component, bool enabled) {
        if (component) component->setEnabled(enabled);
    }
};

}  // namespace halvard
