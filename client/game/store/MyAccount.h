#pragma once

// Where the character that is logged in belongs.

#include <cstdint>

namespace halvard::UILogic {

uint32_t GetMyAccountUnitChannelID();  // its home server; 0 if the account does not list it

}  // namespace halvard::UILogic
