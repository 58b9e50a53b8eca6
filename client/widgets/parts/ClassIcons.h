#pragma once

// The signs of the classes, by a row of the character table. Without one their names are empty.

#include <string>

#include "client/data/UIConstants.h"
#include "engine/objects/Object.h"

namespace halvard {

class Sprite;

namespace UILogic {

std::string GetCharacterClassIcon(uint32_t characterTid, uint32_t index);
std::string GetCharacterClassIcon2(uint32_t characterTid);
void SetClassIcon(uint32_t characterTid, const Ref<Sprite>& sprite, float size = 1,
                  bool pixelPerfect = false);

// How hard a class is to play, from 1 to 3.
constexpr Color GetDifficultFontColor(int32_t level) {
    return UIConstants::difficultFontColor[level];
}

}  // namespace UILogic
}  // namespace halvard
