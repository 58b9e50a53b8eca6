#pragma once

// A fighter, wherever the arena shows one. A screen lays out what it wants to tell of him:
//
//     part("Blue").holding({row({texture("Portrait").size(96), label("NameLabel")})})
//     Blue->Show(race.monster_id_1, race.monster_color_1);

#include <string>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Picture;
class Sprite;

class ArenaFighter : public Component {
public:
    Ref<Label> NameLabel, PerLabel, ResultLabel;
    Ref<Picture> Portrait;
    Ref<Sprite> ConditionSprite, HpSprite;
    Ref<SceneObject> DecoSprite;  // the winner's mark
    FIELDS(ArenaFighter, NameLabel, PerLabel, ResultLabel, Portrait, ConditionSprite, HpSprite, DecoSprite)

    // By their rows. Without one, what showed before stays, but for the name.
    void Show(uint32_t monster, uint32_t color = 0, uint32_t condition = 0);
    void ShowHealth(float part, int32_t percent);
    void ShowResult(bool hasWon);

private:
    uint32_t color_ = 0;  // of the portrait
};

// Empty without a row.
std::string fighterName(uint32_t monster);
// The one in which a colour of the arena writes names; white without a row.
Color fighterNameColor(uint32_t color);

}  // namespace halvard
