#pragma once

// How many characters an account may have on one server, and which of them it may play or delete.

#include <cstddef>
#include <cstdint>

#include "client/net/protocol/forward/characters.h"

namespace halvard::UILogic {

size_t freeCharacterPlaces();
size_t allCharacterPlaces();  // with those that can be bought

uint32_t levelToDelete();                                  // a character below it cannot be deleted
bool isDeleteCharacterLevelCheck(uint64_t CharacterCuid);  // whether it has reached that level
bool isBeingDeleted(EUnitStateType state);                 // or is gone already

}  // namespace halvard::UILogic
