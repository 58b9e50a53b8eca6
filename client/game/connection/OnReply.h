#pragma once

// The callback of a request. It gets the reply, or the server's refusal, or neither: the request was not
// sent, the connection was lost, or the reply was of no use.
//
//     MClient::GetMail(type, serials, bind(this, [this](const Outcome<ResGetMail>& mail) {
//         if (mail) Show(mail->UnitMailinfo);
//     }));
//
// Who only wants to know whether it worked takes a bool.

#include <concepts>
#include <cstdint>

#include "client/net/protocol/forward/errors.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard {

struct AnyOutcome {
    bool succeeded = false;
    Rec<ResError> error;  // the player has been told of it

    int32_t errorCode() const;  // 0 without an error

    template <std::same_as<bool> Bool>
    operator Bool() const {
        return succeeded;
    }
};

template <class Res>
struct Outcome : AnyOutcome {
    Outcome() = default;
    Outcome(Rec<Res> reply) : AnyOutcome{bool(reply), {}}, reply(std::move(reply)) {}

    Res* operator->() const { return &*reply; }

    Rec<Res> reply;
};

template <class Res>
using OnReply = Action<const Outcome<Res>&>;

// What a request's lost answer means.
enum class IfLost {
    SignIn,  // it may have been carried out, which only the next login tells
    Repeat,  // nothing: it is sent again, by itself or by the player
    Wait,    // nothing yet: the answer may come over the next connection, unless the player logs out
};

}  // namespace halvard
