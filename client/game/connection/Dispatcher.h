#pragma once

// The callbacks that wait for the messages of one server, and the way from a handler to its callback.

#include <algorithm>
#include <map>
#include <utility>

#include "client/game/connection/OnReply.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace halvard {

struct Message;

using MessageHandler = void (*)(const Rec<Message>&);

// What a handler makes of the request that waits for its message.
enum class Verdict { Succeed, Fail, KeepWaiting };

template <class Kind>
class Dispatcher {
public:
    // One callback waits per kind: an earlier one never runs.
    void wait(const Kind& kind, OnReply<Message> callback, IfLost ifLost = IfLost::SignIn) {
        waiting_[kind] = {std::move(callback), ifLost};
    }
    bool isWaiting(const Kind& kind) const { return waiting_.contains(kind); }
    bool isAnyWaiting() const { return !waiting_.empty(); }
    bool hasCallback(IfLost ifLost) const {
        return std::ranges::any_of(
            waiting_, [&](const auto& slot) { return slot.second.callback && slot.second.ifLost == ifLost; });
    }

    // The callback is out of its slot while the handler runs, so a listener may fill that anew.
    void dispatch(const Kind& kind, std::string_view name, MessageHandler handler, const Rec<Message>& body) {
        answered_ = take(kind);
        verdict = Verdict::Succeed;
        try {
            if (handler) handler(body);
        } catch (const std::exception& error) {
            logError(formatText("The handler of '{0}' failed: {1}", name, error.what()));
            verdict = Verdict::Fail;
        }
        const Waiting answered = std::exchange(answered_, {});
        if (verdict != Verdict::KeepWaiting)
            guarded(nullptr, [&] { answered.callback(verdict == Verdict::Succeed ? body : nullptr); });
        else if (answered.callback)
            waiting_.emplace(kind, answered);
    }
    Verdict verdict = Verdict::Succeed;  // for the handler that runs to change

    void answer(const Kind& kind, const Outcome<Message>& outcome) {
        guarded(nullptr, [&] { take(kind).callback(outcome); });
    }
    // Each is taken only at its turn, for one of them may log out. Those with IfLost::Wait wait on.
    void failAll() {
        for (const auto& [kind, waiting] : std::map(waiting_))
            if (waiting.ifLost != IfLost::Wait) answer(kind, {});
    }
    void forgetAll(bool isLogout = true) {
        std::erase_if(waiting_,
                      [&](const auto& slot) { return isLogout || slot.second.ifLost != IfLost::Wait; });
        answered_ = {};
    }

private:
    struct Waiting {
        OnReply<Message> callback;
        IfLost ifLost = IfLost::SignIn;
    };

    Waiting take(const Kind& kind) {
        auto slot = waiting_.extract(kind);
        return slot ? std::move(slot.mapped()) : Waiting();
    }

    std::map<Kind, Waiting> waiting_;
    Waiting answered_;
};

}  // namespace halvard
