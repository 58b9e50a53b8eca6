#pragma once

// Requests to the game server. A request that cannot be sent answers its callback with failure.

#include <cstdint>
#include <string>

#include "client/net/session/SessionTypes.h"
#include "engine/core/Action.h"
#include "engine/core/NotBuilt.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class EServerType : int32_t;
struct ResCoinRewardReTry;
struct ResShopBuy;

namespace MClient {

// Tells only the first event of the new connection.
inline void StartGame(const std::string& /*host*/, uint16_t /*port*/, EServerType,
                      Action<SessionEventType> callback) {
    NOT_BUILT("MClient.StartGame");
    callback(SessionEventType::kStopped);
}
inline bool isConnect() {
    NOT_BUILT("GameClient.isConnect");
    return false;
}
// Marks the connection as one to the login server, so that its end is not taken for a fault.
inline void SetCurrentServerType(EServerType) {
    NOT_BUILT("MClient.SetCurrentServerType");
}
inline void ClearGameClient() {  // drops the connection
    NOT_BUILT("MClient.ClearGameClient");
}
inline void ClearClient() {  // and forgets all requests
    NOT_BUILT("MClient.ClearClient");
}

inline void ReturnHome(Action<bool> callback) {
    NOT_BUILT("MClient.ReturnHome");
    callback(false);
}
inline void Revival(Action<bool> callback) {
    NOT_BUILT("MClient.Revival");
    callback(false);
}
inline void LoadingComplete(Action<bool> callback) {
    NOT_BUILT("MClient.LoadingComplete");
    callback(false);
}

// Without a reply the purchase failed.
inline void ShopBuy(uint32_t /*Tid*/, uint64_t /*Cnt*/, uint32_t /*CostTid*/,
                    Action<Rec<ResShopBuy>> callback, const std::string& /*wallet_signpass*/ = {}) {
    NOT_BUILT("MClient.ShopBuy");
    callback({});
}
inline void CoinRewardRetry(int64_t /*purchase_coin_gsn*/, Action<Rec<ResCoinRewardReTry>> callback) {
    NOT_BUILT("MClient.CoinRewardRetry");
    callback({});
}
// One piece, without the player's doing. Answers with the error, 0 for none.
inline void UseItem(uint32_t /*Tid*/, Action<int32_t> callback) {
    NOT_BUILT("MClient.UseItem");
    callback(-1);
}

}  // namespace MClient
}  // namespace halvard
