/*
 * Talks to the login service and gives each caller a typed answer through a callback. Most calls
 * turn their request into JSON and go through callLoginService, which sends it with
 * askLoginService, reads the answer and drops it if it is incomplete. KakaoTry and
 * WalletAssociation use askLoginService directly, because they need the raw answer to tell
 * failures apart. LoadNoticeInfo fetches an image from an address of its own and takes no part in
 * this.
 */
#include "client/game/web/NetworkLogic.h"

#include "client/base/Logger.h"
#include "client/game/boot/Auth.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/game/web/WebService.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "engine/content/Texture.h"

namespace halvard {
namespace {

// Without a body it is a GET.
void askLoginService(const std::string& path, std::string body, Action<const WebAnswer&> callback) {
    const Auth& auth = Auth::instance();
    // Port 0 means that none is configured. The caller still gets its callback, with an answer
    // marked as a network error, so it handles this like a failed request.
    if (auth.LoginPort == 0) {
        Logger::Message("Port가 설정되지 않았습니다");
        // Posted rather than called on the spot, so that the callback does not run in the middle
        // of the caller's own code.
        return engine().post([callback] { callback({.networkError = true}); });
    }
    const std::string address = auth.LoginUrl() + ":" + std::to_string(auth.LoginPort) + path;
    // The body alone decides the method: GetRecommendedServerInfoTask passes none and so sends a
    // GET.
    const char* method = body.empty() ? "GET" : "POST";
    WebService::send(path, WebService::jsonQuery(method, address, std::move(body)), callback);
}

// A success counts only if it brings what it is about.
template <class Result>
bool hasAll(const Result&) {
    // Taken for any result without an overload of its own. Such an overload must stand above
    // isComplete, or the template there would not find it and would accept everything.
    return true;
}
bool hasAll(const LoginResult& login) {
    return login.account_gsn != 0;
}
bool hasAll(const GameLoginResult& admission) {
    // While there is a wait_number the character is still queued and no address is needed.
    // Otherwise the host must be named and the port lie in 1 to 65535; a port of 70000 makes the
    // answer incomplete.
    return admission.wait_number != 0 ||
           (!admission.external_host_name.empty() && admission.external_port > 0 &&
            admission.external_port <= UINT16_MAX);
}

template <class Response>
bool isComplete(const Response& response) {
    // An answer without a code is incomplete. One with an error passes without its result, since
    // the caller needs the code; just a code of 0 has its result checked, so a login with code 0
    // and account_gsn 0 is turned down.
    return response.error_code != noErrorCode && (response.error_code != 0 || hasAll(response.result));
}

// The callback gets nullopt if the call failed or the answer was incomplete. A refusal by the
// service arrives as a response, so callers have to look at error_code as well.
template <class Response>
void callLoginService(const std::string& path, std::string body, NetworkLogic::Callback<Response> callback) {
    askLoginService(path, std::move(body), [path, callback](const WebAnswer& answer) {
        auto response = WebService::read<Response>(path, answer);
        if (response && !isComplete(*response)) {
            WebService::reportFailure(path, "the answer is incomplete");
            response.reset();
        }
        callback(std::move(response));
    });
}

// Shows the player the outcome and returns whether the wallet is now associated. A refusal opens a
// popup with the text for its code; the other outcomes are toasts.
bool tellWalletAssociation(const WebAnswer& answer) {
    constexpr float showTime = 5;
    const auto response = WebService::read<TessvikWalletAssociationResponse>("/wallet-association", answer);
    if (!response)
        UIMgr::ShowToastErrorMessagePanel(
            answer.ok() ? "Wallet Association Error " : "Wallet Association NetWork Error", showTime);
    else if (response->error_code != 0)
        UIMgr::ShowPopupPanel("", TessvikWalletMgr::WalletErrorCode(response->error_code), [] {});
    else
        UIMgr::ShowToastMessagePanel("Wallet Association Success", showTime);
    return response && response->error_code == 0;
}

}  // namespace

eDeviceIDLoginType UILogic::GetDeviceIDLoginType(int32_t platformType) {
    using namespace eServerPlatformType;
    // The range test relies on the order of the platform values: those from FACEBOOK to TWITTER
    // can log in, and GUEST is the one among them with a different kind.
    if (platformType < FACEBOOK || platformType > TWITTER) return eDeviceIDLoginType::None;
    return platformType == GUEST ? eDeviceIDLoginType::GuestID : eDeviceIDLoginType::DeviceID;
}

void NetworkLogic::Login(const LoginRequest& request, Callback<LoginResponse> callback) {
    // The kind picks the path: GuestID goes to /loginguest and DeviceID to /loginwallet. For None
    // no request is sent, and the callback is posted with nullopt after the toast.
    const auto kind = UILogic::GetDeviceIDLoginType(request.platform_type);
    if (kind != eDeviceIDLoginType::None)
        return callLoginService(kind == eDeviceIDLoginType::GuestID ? "/loginguest" : "/loginwallet",
                                toJson(request), callback);
    UIMgr::ShowToastErrorMessagePanel("ServerPlatformType Url Not Found");
    engine().post([callback] { callback(std::nullopt); });
}

void NetworkLogic::ServerList(uint64_t account, const std::string& certificationKey,
                              Callback<ServerListResponse> callback) {
    callLoginService("/serverlist", toJson(ServerListRequest{account, certificationKey}), callback);
}

void NetworkLogic::GetRecommendedServerInfoTask(Callback<RecommendedResponse> callback) {
    callLoginService("/recommend", {}, callback);
}

void NetworkLogic::GameServerLoginTask(uint64_t account, const std::string& certificationKey,
                                       uint16_t channel, EServerType type,
                                       Callback<GameLoginResponse> callback) {
    callLoginService("/game/login",
                     toJson(GameLoginRequest{channel, int32_t(type), account, certificationKey}), callback);
}

void NetworkLogic::KakaoSign(const KakaoSiginPrepareRequest& request,
                             Callback<KakaoSiginPrepareResponse> callback) {
    callLoginService("/kakaosignprepare", toJson(request), callback);
}

// The service tells of a missing certificate with an HTTP error.
void NetworkLogic::KakaoTry(const KakaoSiginTryeRequest& request, Callback<KakaoSiginTryResponse> callback) {
    askLoginService("/kakaosigntry", toJson(request), [callback](const WebAnswer& answer) {
        // The error body is searched as text for the digits of the code. A match becomes a
        // response with that code, so that the caller can tell a missing certificate from a failed
        // call, which read reports in its own way.
        if (!answer.ok() && answer.body.find(std::to_string(LoginError::notCertified)) != answer.body.npos)
            return callback(KakaoSiginTryResponse{LoginError::notCertified});
        callback(WebService::read<KakaoSiginTryResponse>("/kakaosigntry", answer));
    });
}

void NetworkLogic::WalletAssociation(const TessvikWalletTokenRequestInfo& request, Action<bool> callback) {
    // The callback gets its bool after the player has been told, so it need not show the outcome
    // again.
    askLoginService("/wallet-association", toJson(request),
                    [callback](const WebAnswer& answer) { callback(tellWalletAssociation(answer)); });
}

void NetworkLogic::CoinPayInfo(const DollarData& dollars, Callback<CoinInfoByDollarData> callback) {
    callLoginService("/coin-pay-info", toJson(dollars), std::move(callback));
}

void NetworkLogic::LoadNoticeInfo(Action<Ref<Texture>> callback) {
    const std::string& address = Auth::instance().NoticeImagePath;
    // Without a configured image the callback gets null, posted as in askLoginService.
    if (address.empty()) return engine().post([callback] { callback(nullptr); });
    WebService::send("notice", {.address = freshAddress(address)}, [callback](const WebAnswer& answer) {
        // A failed download and data that cannot be read as an image both end in nullopt here, and
        // so in a null texture for the callback.
        auto image = answer.ok() ? readImage("notice", answer.body) : std::nullopt;
        callback(image ? new Texture("notice", std::move(*image)) : nullptr);
    });
}

}  // namespace halvard
