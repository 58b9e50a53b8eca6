#pragma once

// Stands for a step from its question to the end of its presentation. It keeps the page busy, and HUD and
// store from betraying the result. However the step ends, all that ends with it, and what has changed is
// announced:
//
//     Routine EquipmentEnchant_Single::Enchant(uint32_t question) {
//         const RunningStep step(this, {SelectInvenPiece});
//         const Reply<bool> agreed, reply;
//         co_await agreementTo(question, agreed);
//         if (!agreed.value()) co_return;
//         UILogic::ServerEquipmentEnchant({gsn}, scroll, false, reply);
//         co_await answerOf(reply);
//         if (!reply.value()) co_return;

#include <vector>

#include "client/base/Reply.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/services/Waiting.h"

namespace halvard {

class EquipmentEnchant_Base;

class RunningStep {
public:
    explicit RunningStep(const Ref<EquipmentEnchant_Base>& page, std::vector<ItemKey> things = {});
    ~RunningStep();
    RunningStep(const RunningStep&) = delete;
    RunningStep& operator=(const RunningStep&) = delete;

private:
    Ref<EquipmentEnchant_Base> page_;
    std::vector<ItemKey> things_;
};

// For a request of MClient: gives the reply, or none.
template <class Res>
auto replyIn(Reply<Rec<Res>> answer) {
    return [answer](const Outcome<Res>& outcome) { answer.give(outcome.reply); };
}

// Asks the player. Without a question (0) he agrees.
Routine agreementTo(uint32_t question, Reply<bool> agreed);

// Of two requests for the same kind only the later would be answered. This waits for an earlier one, also of
// a run that was stopped or a screen that has closed.
template <class Res>
Routine earlierAnswer() {
    constexpr double patience = 59;
    const auto isFree = [end = Time::now() + patience] {
        return !RecvHandler::isWaiting(Res::kind) || Time::now() >= end;
    };
    co_await until(isFree);
    if (RecvHandler::isWaiting(Res::kind)) MClient::GiveUpConnection();
}

// Waits behind the wait indicator. A lost answer is none.
template <class T>
Routine answerOf(Reply<T> reply) {
    const UIMgr::ShownIndicator indicator;
    co_await UILogic::answered(reply);
}

}  // namespace halvard
