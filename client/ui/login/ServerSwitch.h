#pragma once

// From one game server to the one that NetData names as the next. The stores are made anew when it answers.
// If any step fails, the only way on is a popup that leads to the login screen.

#include <cstdint>

namespace halvard::UILogic {

void switchToCharacterSelect();
void switchWithCharacter(uint64_t Cuid);  // into the stage that it is in there
void abandonServerSwitch();

// What the client itself keeps of the character, and its badges.
void OnEnterStage();
void OnCharacterLogout();

}  // namespace halvard::UILogic
