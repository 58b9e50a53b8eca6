#include "client/net/MClient.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MClient::StartGame(const std::string& /*host*/, uint16_t /*port*/, EServerType,
                        Action<SessionEventType> callback) {
    NOT_BUILT("MClient.StartGame");
    callback(SessionEventType::kStopped);
}

bool MClient::isConnect() {
    NOT_BUILT("GameClient.isConnect");
    return false;
}

void MClient::SetCurrentServerType(EServerType) {
    NOT_BUILT("MClient.SetCurrentServerType");
}

void MClient::ClearGameClient() {
    NOT_BUILT("MClient.ClearGameClient");
}

void MClient::ClearClient() {
    NOT_BUILT("MClient.ClearClient");
}

void MClient::ReturnHome(Action<bool> callback) {
    NOT_BUILT("MClient.ReturnHome");
    callback(false);
}

void MClient::Revival(Action<bool> callback) {
    NOT_BUILT("MClient.Revival");
    callback(false);
}

void MClient::LoadingComplete(Action<bool> callback) {
    NOT_BUILT("MClient.LoadingComplete");
    callback(false);
}

void MClient::ShopBuy(uint32_t /*Tid*/, uint64_t /*Cnt*/, uint32_t /*CostTid*/,
                      Action<Rec<ResShopBuy>> callback, const std::string& /*wallet_signpass*/) {
    NOT_BUILT("MClient.ShopBuy");
    callback({});
}

void MClient::CoinRewardRetry(int64_t /*purchase_coin_gsn*/, Action<Rec<ResCoinRewardReTry>> callback) {
    NOT_BUILT("MClient.CoinRewardRetry");
    callback({});
}

void MClient::UseItem(uint32_t /*Tid*/, Action<int32_t> callback) {
    NOT_BUILT("MClient.UseItem");
    callback(-1);
}

}  // namespace halvard
