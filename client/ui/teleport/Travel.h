#pragma once

// How screens send the character somewhere, mostly to where a row of the teleport table leads: on foot, or at
// once for a price. Where its state forbids that, the player is told.

#include <cstdint>
#include <string>

#include "engine/core/Math.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

enum class Walk { Begins, Forbidden, NoSuchPlace, OtherStage };
Walk walkTo(uint32_t teleportTid, uint32_t npc = 0);  // to that NPC, if it stands there
void walkTo(Vec3 place);                              // of this stage, whatever its state

// Calls back with the server's answer; not at all if the state of the character forbids it.
void teleportTo(uint32_t teleportTid, Action<bool> callback);
// Shows the price first. Nothing happens if the place is unknown.
void offerTeleport(const std::string& title, uint32_t teleportTid, Action<> onSuccess);

}  // namespace halvard::UILogic
