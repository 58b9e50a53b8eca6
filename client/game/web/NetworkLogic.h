#pragma once

// Calls of the login web service. Each answers its callback once, in a later frame and within 15 seconds:
// with the service's answer, whatever its error code, or with nothing if none came that is of any use.

#include <optional>

#include "client/data/ShopRecords.h"
#include "client/game/web/ServerJson.h"
#include "client/net/protocol/forward/account.h"
#include "engine/objects/Action.h"

namespace halvard {

class Texture;

// As the login service numbers them.
namespace eServerPlatformType {
enum : int32_t { NONE, KAKAO, LINE, BAND, FACEBOOK, GUEST, APPLE_GAME_CENTER, GOOGLE_PLAY_GAME, TWITTER };
}

// The last goes through the publisher's account service.
enum class eDeviceIDLoginType { None, GuestID, DeviceID };

namespace UILogic {
eDeviceIDLoginType GetDeviceIDLoginType(int32_t platformType);
}

namespace NetworkLogic {

template <class Response>
using Callback = Action<std::optional<Response>>;

void Login(const LoginRequest& request, Callback<LoginResponse> callback);
void ServerList(uint64_t account, const std::string& certificationKey, Callback<ServerListResponse> callback);
void GetRecommendedServerInfoTask(Callback<RecommendedResponse> callback);
void GameServerLoginTask(uint64_t account, const std::string& certificationKey, uint16_t channel, EServerType,
                         Callback<GameLoginResponse> callback);

void KakaoSign(const KakaoSiginPrepareRequest& request, Callback<KakaoSiginPrepareResponse> callback);
void KakaoTry(const KakaoSiginTryeRequest& request, Callback<KakaoSiginTryResponse> callback);

// Tells the player how it went, and the callback whether the wallet is linked now.
void WalletAssociation(const TessvikWalletTokenRequestInfo& request, Action<bool> callback);

// What dollars cost in the coins of the wallet.
void CoinPayInfo(const DollarData& dollars, Callback<CoinInfoByDollarData> callback);

// The picture of the operator's notice.
void LoadNoticeInfo(Action<Ref<Texture>> callback);

}  // namespace NetworkLogic
}  // namespace halvard
