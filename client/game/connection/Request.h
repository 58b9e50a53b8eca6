#pragma once

// For the sources of client/game/requests/: how a request goes to the game server (docs/requests.md).

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/Message.h"

namespace halvard::MClient {

// False if there is no connection that takes it.
bool OnSendMesage(const Message& request, MessageType kind);
bool ask(const Message& request, MessageType kind, MessageType awaited, OnReply<Message> callback, IfLost);

// A request for which nobody waits.
template <class Req>
bool send(const Req& request) {
    return OnSendMesage(request, Req::kind);
}

// The callback waits for the next Res, in place of one that waited before; without one, that goes on waiting.
// If the request cannot be sent, the callback fails at once and the result is false.
template <class Res, class Req>
bool ask(const Req& request, const OnReply<Res>& callback, IfLost ifLost = IfLost::SignIn,
         MessageType slot = Res::kind) {
    if (!callback) return ask(request, Req::kind, slot, nullptr, ifLost);
    const auto answered = [callback](const Outcome<Message>& any) {
        Outcome<Res> outcome(messageAs<Res>(any.reply));
        outcome.error = any.error;
        callback(outcome);
    };
    return ask(request, Req::kind, slot, answered, ifLost);
}

}  // namespace halvard::MClient
