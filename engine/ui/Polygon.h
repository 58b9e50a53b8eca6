#pragma once

// A filled figure around its object's place, such as the radar of a character's stats.

#include "engine/ui/Widget.h"

namespace halvard {

class Polygon : public Widget {
public:
    std::vector<Vec2> corners;  // in the object's own units; each must be in sight of its origin
    Color edgeColor;
    float edgeWidth = 0;

    FIELDS(Polygon, corners, edgeColor, edgeWidth)
};

}  // namespace halvard
