#pragma once

// Where on the board something over a unit belongs.

#include <optional>

#include "engine/core/Math.h"

namespace halvard {

class SceneObject;
class Unit;

// The camera of one frame.
class OverheadView {
public:
    OverheadView();

    // So far above its feet, in the units of the UI; none behind the camera or far beside the view.
    std::optional<Vec2> over(const Unit& unit, float height) const;
    // Parks the widget while there is no such place. One that reaches so far up is not hidden by the top of
    // the screen while the unit's feet are on it.
    void place(SceneObject& widget, const Unit& unit, float height, Vec2 offset = Vec2(0),
               float reach = 0) const;

private:
    Mat4 toClip_{0};
    Vec2 halfView_{0};
};

float heightOf(const Unit& unit);  // in world units

}  // namespace halvard
