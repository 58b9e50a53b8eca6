#pragma once

// The steps from a session with a game server into the stage where the character was last. Who comes from the
// login screens, from another server or out of a lost connection decides what a failure means. No step waits
// longer than half a minute, and a line that breaks for a moment ends none.

#include <cstdint>
#include <functional>

#include "client/game/connection/OnReply.h"

namespace halvard {

enum class ConnectResult {
    NotAdmitted,  // the player has left the queue or has been told why not; amid a reconnect also no answer
    Closed,       // the session did not open
    Stopped,      // likewise
    NoAccount,
    Refused,  // the server has told the player why
    Lost,     // the session ended, or the server gave no answer of any use
    Connected,
};

enum class StageResult {
    Lost,
    Refused,
    GoingHome,  // the server changes the stage
    Entered,
};

namespace Entrance {

// Into the server that NetData names as the next: the account, and then the character, unless it is 0. After
// a failure there is no connection.
struct Way {
    uint64_t character = 0;
    bool isServerMove = false;
    Action<> opened = {};  // before the account logs in
};
void enterServer(const Way& way, Action<ConnectResult> callback);

void enterLastStage(uint32_t channel, Action<StageResult> callback);

// One such step.
using Request = std::function<void(Action<const AnyOutcome&>)>;
void ask(const Request& request, Action<const AnyOutcome&> callback);
// One while a character is chosen or made that must not be done twice: if its answer is cut off, the
// account's characters come anew, and it is sent again only if they don't show that it `isDone`.
void askOnce(const Request& request, const std::function<bool()>& isDone, Action<const AnyOutcome&> callback);

}  // namespace Entrance
}  // namespace halvard
