#pragma once

// What awaits a character that has just logged in.

#include <cstdint>

namespace halvard::UILogic {

// Once the stores are filled: offers, notices, a jackpot that was left open, and jewels to rescue.
void welcomeCharacter();

// The Cuid that this account played last on this device; 0 for none.
uint64_t lastConnectedCharacter();

}  // namespace halvard::UILogic
