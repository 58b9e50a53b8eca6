/*
 * Sends the storage page's take and sell requests through MClient, each with the caller's callback
 * wrapped by replyTo, so the answer arrives there as a bool.
 */
#include "client/ui/gacha/GachaStorageCalls.h"

#include "client/net/requests/GachaRequests.h"
#include "client/ui/logic/ServerCall.h"

namespace halvard {

void UILogic::OnServerGetGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback) {
    MClient::GetGachaStorage(list, replyTo(callback));
}

void UILogic::OnServerSellGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback) {
    MClient::SellGachaStorage(list, replyTo(callback));
}

}  // namespace halvard
