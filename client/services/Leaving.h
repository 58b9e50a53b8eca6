#pragma once

// The ways out of the game, and back into it after the connection was lost.

#include <string>

namespace halvard {
namespace UILogic {

// Back to the login screen. It ends a reconnect.
void GameLogout();

// The game server's line has gone by itself: unless the player is leaving anyway, the client reconnects. A
// server that has forgotten the session needs no time to notice the loss.
void OnConnectionLost(bool isForgotten = false);
// The session goes on, but something is lost that only a login brings, such as what was sent while the line
// was broken. So the client signs in again: at once if it is an answer, else when the player need not notice;
// but not in the middle of what a logout would end. If it has to wait for that, he is told that his answer is
// lost.
void signInSoon(bool hasLostAnswer);
// A request could not be sent, as the line is broken. The player is told if it came of a tap.
void OnRequestDropped();
// Brings the player back into the world after the connection was lost. Does nothing while it goes on.
void GameReConnect();
bool IsReconnectTrying();
inline bool IsAutoGameMode = false;  // when it began, the character fought by itself
// Once the character is in the world again, or when there is no way back.
void StopAutoReconnect();

// Whether the player's character fights, which keeps it from leaving; with true the player is told.
bool OnCharacterBattleCheck(bool showMessage);

}  // namespace UILogic

namespace UIMgr {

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

}  // namespace UIMgr
}  // namespace halvard
