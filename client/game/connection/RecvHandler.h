#pragma once

// Hands each message of the game server to its handler, and then to the callback that waits for its kind.

#include <deque>
#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/session.h"

namespace halvard {

struct Message;
enum class MessageType : int32_t;

namespace RecvHandler {

void OnMessage(std::string_view type, const OrvMessage& message);

// One callback waits per kind: an earlier one never runs. An empty one takes nobody's place.
void AddCBDic(MessageType type, OnReply<Message> callback, IfLost ifLost = IfLost::SignIn,
              MessageType request = {});
bool isWaiting(MessageType type);
bool isAnyWaiting();
// Whether a callback waits with IfLost::SignIn.
bool isAnswerAwaited();
// Calls a callback for which no message of its own kind comes.
void answer(MessageType type, const Outcome<Message>& outcome);
// Hands an error to the callback of the request that it names.
void refuseWaiting(const Rec<ResError>& error);
// No reply will come: all callbacks fail, or are forgotten, but for those with IfLost::Wait. A logout
// forgets these, too.
void failWaiting();
void ClearHandler(bool isLogout = true);

std::vector<MessageType> handledKinds();

// The latest requests and answers, in development mode.
std::deque<std::string>& CallResNames();
void noteCall(std::string name);

}  // namespace RecvHandler
}  // namespace halvard
