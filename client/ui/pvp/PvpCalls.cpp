/*
 * Passes the PvP screens' requests on to MClient, wrapping each caller's callback with replyTo.
 * Revenge is the exception, as it may be answered locally without any request.
 */
#include "client/ui/pvp/PvpCalls.h"

#include "client/game/requests/PvpRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/services/Toasts.h"
#include "client/ui/pvp/UIPVPHelper.h"

namespace halvard {

void UILogic::ServerPvpDetailInfo(uint64_t pvpListGsn, Action<bool> successCallback) {
    MClient::PvpDetailInfo(pvpListGsn, replyTo(successCallback, Wait::Unchecked));
}

void UILogic::ServerPVPRecordMessageSetting(const std::array<std::string, 3>& text, Action<bool> SuccessCB) {
    // The positions carry the meaning: win, loss, mockery, the order in which the settings popup
    // fills the array.
    MClient::SetPvpText(text[0], text[1], text[2], replyTo(SuccessCB));
}

void UILogic::ServerPvpMockery(uint64_t pvp_list_gsn, Action<bool> SuccessCB) {
    MClient::PvpMockery(pvp_list_gsn, replyTo(SuccessCB));
}

void UILogic::ServerPvpRevenge(uint64_t pvp_list_gsn, Action<bool> SuccessCB) {
    constexpr uint32_t notInPrison = 19000489;
    // The callback still gets its answer, false, so the caller need not know that no request was
    // made.
    if (UIPVPHelper::isPrisonStage()) {
        refuseWith(notInPrison);
        return SuccessCB(false);
    }
    MClient::PvpRevenge(pvp_list_gsn, replyTo(SuccessCB));
}

}  // namespace halvard
