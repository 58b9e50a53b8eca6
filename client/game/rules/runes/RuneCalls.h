#pragma once

// Requests about runes, as screens send them.

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard {

// Whether new runes are appraised at once; of the character that is logged in.
bool RuneAutoAppraiseFlag();
void setRuneAutoAppraiseFlag(bool isOn);

namespace UILogic {

// They fail, and tell the player, while the skill of this rune or of the one in its slot cools down.
void ServerRuneEquip(uint64_t gsn, Action<bool> callback = {});
void ServerUnRuneEquip(uint64_t gsn, Action<bool> callback = {});

void ServerRuneAppraise(uint32_t gsn, Action<bool> callback = {});

}  // namespace UILogic
}  // namespace halvard
