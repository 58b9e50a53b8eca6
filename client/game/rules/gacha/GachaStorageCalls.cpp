/*
 * Both functions pass the list on unchanged to the request of the same purpose in MClient, with
 * the caller's callback wrapped by replyTo.
 */
#include "client/game/rules/gacha/GachaStorageCalls.h"

#include "client/game/requests/GachaRequests.h"
#include "client/game/requests/ServerCall.h"

namespace halvard {

void UILogic::OnServerGetGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback) {
    MClient::GetGachaStorage(list, replyTo(callback));
}

void UILogic::OnServerSellGachaStorage(const Records<TargetSelectItemInfo>& list, Action<bool> callback) {
    MClient::SellGachaStorage(list, replyTo(callback));
}

}  // namespace halvard
