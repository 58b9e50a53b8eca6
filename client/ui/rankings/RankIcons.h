#pragma once

// The medals of rankings.

#include "engine/objects/Object.h"

namespace halvard {

class Sprite;

namespace UILogic {

// The first three ranks have one, and the player's own row has its own; any other rank hides the sprite.
void SetPvPRanker(uint32_t rank, const Ref<Sprite>& sprite, bool isPlayerSetting);

}  // namespace UILogic
}  // namespace halvard
