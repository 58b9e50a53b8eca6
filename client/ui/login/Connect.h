#pragma once

// From the login screens into the world, and back. No step waits longer than half a minute, but for a queue
// that the player can leave.

#include <cstdint>

#include "engine/core/Action.h"

namespace halvard {

enum class EServerType : int32_t;

enum class ConnectResult {
    NotAdmitted,  // the player has left the queue, or has been told why not
    Closed,       // the session did not open
    Stopped,      // likewise
    NoAccount,
    Refused,  // the server has told the player why
    Lost,     // the session ended, or the server gave no answer of any use
    Connected,
};

namespace UILogic {

// The queue, the session and the logins of the account, behind the wait indicator; then that of a character,
// unless it is 0. After a failure there is no connection.
void ConnectToServer(uint32_t channel, EServerType type, uint64_t character, Action<ConnectResult> callback);
void showConnectFailure(ConnectResult result);  // unless the player knows already

// With the character that has logged in: into the stage where it was, or else home. The loading screen takes
// the place of the login screens. After a failure they are still there, and the player has been told.
void EnterLastStage(uint32_t channel, Action<bool> callback = {});

// From the world to the choice of a character, unless this one fights.
void CharacterLogOut(Action<bool> callback = {});

}  // namespace UILogic
}  // namespace halvard
