#pragma once

// A UI tree with its camera: the root holds "UICamera", below which the screens lie, and "TouchAnchor" at
// the top right corner of the view. Positions on the screen are pixels from the bottom left.

#include "engine/ui/Widget.h"

namespace halvard {

class UiCamera;

class UiRoot : public Component {
public:
    static constexpr float scale = 1.0f / 360;  // of the root's object: the view is 2 world units high

    // The usual root with its camera.
    static Ref<UiRoot> create(std::string name = "UIRoot");

    int width = 1280, height = 720;  // of the design
    bool fitWidth = false;           // the view is as wide as the design, not as high

    Ref<UiCamera> camera() const;

    FIELDS(UiRoot, width, height, fitWidth)
};

// Switched off, its root neither draws nor takes touches.
class UiCamera : public Component {
public:
    Rect viewport{Vec2(0), Vec2(1)};  // parts of the screen
    int clearMode = 0;

    Vec2 viewSize() const;  // in design pixels: 720 high, unless its root fits the width
    Vec3 toWorld(Vec2 screen) const;
    Vec2 toScreen(Vec3 world) const;

    FIELDS(UiCamera, viewport, clearMode)

private:
    Vec2 pixels() const;
};

// A position on the screen in an object's own units.
Vec2 screenToLocal(const SceneObject& object, Vec2 screen);

// Keeps its object at a side, a corner or the centre of the view.
class ScreenAnchor : public Component {
public:
    Pivot side = Pivot::Center;
    Ref<UiCamera> camera;  // without one, that of its own root

    void onEnable() override { place(); }
    void onLateFrame() override { place(); }
    FIELDS(ScreenAnchor, side, camera)

private:
    void place();
};

}  // namespace halvard
