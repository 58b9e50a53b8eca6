#pragma once

// What maps show of an area.

#include <vector>

#include "client/data/Codes.h"
#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class Sprite;

namespace UILogic {

// For an unknown kind or type the sprite stays as it is.
void SetMapIcon(eAreaKind kind, const Ref<Sprite>& sprite, float size = 1, bool pixelPerfect = false);
void SetStageAreaTypeSprite(const Ref<Sprite>& sprite, uint8_t areaType);

std::vector<uint32_t> GetWorldMapNpcList(uint32_t areaTid);  // those that the map lists

constexpr Color DungeonOpenButtonEnableColor(bool enabled) {
    return enabled ? rgb(255, 255, 255) : rgb(255, 10, 10);
}

}  // namespace UILogic
}  // namespace halvard
