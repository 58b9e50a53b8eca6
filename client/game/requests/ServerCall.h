#pragma once

// The frame of the UILogic::Server... wrappers, through which screens send requests (docs/requests.md):
//
//     void UILogic::ServerTradeCancel(uint64_t listing, Action<bool> callback) {
//         MClient::TradeCancel(listing, replyTo(callback));
//     }

#include <memory>

#include "client/game/connection/MClient.h"
#include "client/game/connection/OnReply.h"
#include "client/services/Waiting.h"

namespace halvard::UILogic {

// With "Checked", some error codes end the game: see ServerErrorMessagesPopup.
enum class Wait {
    Checked,    // behind the wait indicator
    Unchecked,  // likewise
    Silent,     // the player goes on meanwhile, and the indicator is left alone
    SilentChecked,
};

// Ends the game at once for the codes that mean that it cannot go on.
void ServerErrorMessagesPopup(int32_t errorCode);

using OwnIndicator = std::shared_ptr<UIMgr::ShownIndicator>;  // none if the player goes on meanwhile
OwnIndicator beginWait(Wait);
void endWait(Wait, const OwnIndicator&, const AnyOutcome&);

// Begins the wait, and gives the callback for a request of MClient that ends it and then calls back:
//
//     one that takes a bool or the Outcome    in every case
//     one that takes nothing, or the reply    only after a success
//
// The wait also ends with the callback, when another one takes its place or all are forgotten.
template <class Callback>
auto replyTo(Callback callback, Wait wait = Wait::Checked) {
    return [callback, wait, indicator = beginWait(wait)](const auto& outcome) -> void {
        endWait(wait, indicator, outcome);
        if constexpr (std::invocable<const Callback&, decltype(outcome)>) {
            callback(outcome);
        } else if constexpr (std::invocable<const Callback&>) {
            if (outcome) callback();
        } else {
            if (outcome) callback(outcome.reply);
        }
    };
}

// The end of a checked wait, for those who call MClient themselves. Tells and gives whether it succeeded.
bool ErrorCheck(const AnyOutcome& ReturnData, const Action<bool>& SuccessCB = {});

}  // namespace halvard::UILogic
