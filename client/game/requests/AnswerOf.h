#pragma once

// How a routine waits for an answer of the game server:
//
//     const Reply<Outcome<ResItemMix>> reply;
//     MClient::ItemMix(pieces, items, reply);
//     const auto mixed = co_await answerOf(reply);
//     if (!mixed) co_return;                        // refused, or lost

#include "client/base/Reply.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/requests/ServerCall.h"

namespace halvard {

// What the server owes for a minute may still have been done. So the line counts as lost, and the next login
// tells.
inline constexpr double longestAnswer = 59;  // seconds; a moment later the wait indicator would give up

template <class T>
struct OwedAnswer {
    Reply<T> reply;
    UILogic::OwnIndicator indicator;
    double latest = Time::now() + longestAnswer;

    bool done() const {
        const bool isLost = !reply.done() && Time::now() >= latest;
        if (isLost && RecvHandler::isAnyWaiting()) MClient::GiveUpConnection();
        return isLost || reply.done();
    }
    T value() const { return reply.value(); }
};

// Behind the wait indicator, or with Silent without it.
template <class T>
OwedAnswer<T> answerOf(Reply<T> reply, UILogic::Wait wait = UILogic::Wait::Unchecked) {
    return {std::move(reply), UILogic::beginWait(wait)};
}

// Of two requests for the same kind only the later would be answered. This waits for an earlier one, also of
// a run that was stopped or a screen that has closed.
template <class Res>
Routine earlierAnswer() {
    const auto isFree = [latest = Time::now() + longestAnswer] {
        return !RecvHandler::isWaiting(Res::kind) || Time::now() >= latest;
    };
    co_await until(isFree);
    if (RecvHandler::isWaiting(Res::kind)) MClient::GiveUpConnection();
}

}  // namespace halvard
