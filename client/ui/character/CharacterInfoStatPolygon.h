#pragma once

// The radar of the five base stats.

#include "client/ui/character/CharacterSheet.h"
#include "engine/objects/SceneObject.h"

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

    // The stats at its corners, from the top on to the left.
    static constexpr std::array order{eCharacterStat::STR, eCharacterStat::DEX, eCharacterStat::CON,
                                      eCharacterStat::WIS, eCharacterStat::INT};
    void SetData(const std::array<int32_t, 5>& stats);  // in that order

    static std::vector<Vec2> corners(const std::array<float, 5>& distances);
};

}  // namespace halvard
