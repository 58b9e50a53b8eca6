#pragma once

// The connection to the game server. The requests stand by feature in client/net/requests/.

#include <cstdint>
#include <string>

#include "client/net/session/SessionTypes.h"
#include "engine/core/Action.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class EServerType : int32_t;
struct ResCoinRewardReTry;
struct ResShopBuy;

namespace MClient {

// Tells only the first event of the new connection. Does nothing while there is one.
void StartGame(const std::string& host, uint16_t port, EServerType, Action<SessionEventType> callback);
bool isConnect();
EServerType CurrentServerType();  // eST_None without a connection
// Marks the connection as one to the login server, so that its end is not taken for a fault.
void SetCurrentServerType(EServerType);
// Drops the connection.
void ClearGameClient();
// And forgets all requests.
void ClearClient();

// Without a reply the purchase failed.
void ShopBuy(uint32_t Tid, uint64_t Cnt, uint32_t CostTid, Action<Rec<ResShopBuy>> callback,
             const std::string& wallet_signpass = {});
void CoinRewardRetry(int64_t purchase_coin_gsn, Action<Rec<ResCoinRewardReTry>> callback);
// One piece, without the player's doing. Answers with the error, 0 for none.
void UseItem(uint32_t Tid, Action<int32_t> callback);

}  // namespace MClient
}  // namespace halvard
