#pragma once

// The radar of the five base stats.

#include <array>

#include "engine/core/SceneObject.h"

namespace halvard {

class Polygon;
class Sprite;

class CharacterInfoStatPolygon : public Component {
public:
    float Radius = 128;       // of a corner whose stat fills the scale; greater ones lie beyond it
    float MaxStatValue = 80;  // the scale, which is half as long while no stat is greater than that
    Ref<Polygon> PolygonMesh;
    std::vector<Ref<Sprite>> VerticesConerArr;
    FIELDS(CharacterInfoStatPolygon, Radius, MaxStatValue, PolygonMesh, VerticesConerArr)

    // From the top on to the left.
    void SetData(const std::array<int32_t, 5>& stats);

    static std::vector<Vec2> corners(const std::array<float, 5>& distances);
};

}  // namespace halvard
