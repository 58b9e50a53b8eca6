#pragma once

// The ways out of the game; UILogic::GameLogout leads to the login screen.

#include <string>

namespace halvard::UIMgr {

// Ends the program, preferences saved.
void OnReleaseAndGameQuit();
void OnReleaseGameClient();  // only drops the connection, for those who quit later
void OnGameQuit();

// A message that ends the game when it is confirmed.
void ShowServerMaintenancePopup(const std::string& title, const std::string& serverMsg);

// Forgets what belongs to the character: the state store at once, the managers of map, units and effects at
// the end of the frame. Their next use builds new ones.
void OnDestroyInfos();

// Asks the server to revive the character, again and again until it answers, the character lives or the
// player logs out.
void StartRevival();

}  // namespace halvard::UIMgr
