#pragma once

// A part of a plane: of the screen, of a picture, of a widget's surroundings.

#include "engine/core/Math.h"

namespace halvard {

struct Rect {
    Vec2 min{0}, max{0};

    Vec2 size() const { return max - min; }
    Vec2 center() const { return (min + max) * 0.5f; }
    bool contains(Vec2 point) const {
        return point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y;
    }
    FIELDS(Rect, min, max)
    static Rect around(Vec2 center, Vec2 size) { return {center - size * 0.5f, center + size * 0.5f}; }
};

}  // namespace halvard
