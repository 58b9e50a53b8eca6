#pragma once

// What the tables say of the character that is logged in.

#include <cstdint>

namespace halvard::UILogic {

uint32_t CharacterLv();      // 0 if there is none
uint32_t GetMyClassType2();  // eClassType bits; 0 if there is none

}  // namespace halvard::UILogic
