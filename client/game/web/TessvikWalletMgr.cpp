/*
 * Leads the player through linking a wallet: install the app, agree to the link, get a token from
 * the app, and hand it to the login service. Each step either starts the next or ends the chain by
 * calling the callback with false. The bridge and the callback that waits for a token are kept in
 * one shared Wallet, so one token request can be pending at a time. InitData has to supply a
 * bridge first, otherwise the chain ends with a message.
 */
#include "client/game/web/TessvikWalletMgr.h"

#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"

namespace halvard {
namespace {

struct Wallet : Singleton<Wallet> {
    std::optional<WalletBridge> bridge;
    Action<bool> TokenReturnCallBack;  // while the app is asked for a token
};

// Answers the callback itself when there is no bridge, so the caller just returns and must not
// call it again.
bool hasWalletBridge(const Action<bool>& otherwise) {
    if (Wallet::instance().bridge) return true;
    UIMgr::ShowToastErrorMessagePanel("Not Found Tessvik Activity Info 3", 5);
    otherwise(false);
    return false;
}

}  // namespace

void TessvikWalletMgr::InitData(std::optional<WalletBridge> bridge) {
    Wallet::instance().bridge = std::move(bridge);
    OnClearInfo();
}

void TessvikWalletMgr::OnClearInfo() {
    Wallet::instance().TokenReturnCallBack = {};
}

void TessvikWalletMgr::MoveTessvikApp() {
    if (const auto& bridge = Wallet::instance().bridge)
        bridge->OnTessvikActivityMove();
    else if (Auth::instance().isDevMode)
        Logger::Message("MoveTessvikApp GamePot GameActivity Error");
}

void TessvikWalletMgr::OnOpenUIShopCoinPanel(Action<> callback) {
    if (NetData::instance()->isWalletPossible) return callback();
    UIMgr::ShowIndicatorPanel(true);
    // The result is ignored on purpose of the flow: the shop opens whether or not the link was
    // made.
    StartInstallTessvikApp([callback](bool) {
        UIMgr::ShowIndicatorPanel(false);
        callback();
    });
}

void TessvikWalletMgr::StartInstallTessvikApp(Action<bool> callback) {
    constexpr uint32_t installQuestion = 10001937;
    if (!hasWalletBridge(callback)) return;
    const auto isInstalled = Wallet::instance().bridge->CheckInstaledTessvik;
    if (isInstalled()) return StartLinkWallet(callback);
    const auto install = [=] {
        // Asks again, because the player may have installed the app while the question was open.
        // After the move the whole function starts over, so the question returns until the app is
        // found or the player declines.
        if (!isInstalled()) MoveTessvikApp();
        StartInstallTessvikApp(callback);
    };
    UIMgr::ShowPopupPanel("", GetLocale(installQuestion), install, [callback] { callback(false); });
}

void TessvikWalletMgr::StartLinkWallet(Action<bool> callback) {
    constexpr uint32_t linkQuestion = 12000001, cancelText = 10000002, openText = 12000002;
    if (!hasWalletBridge(callback)) return;
    // The bridge is copied when the question appears, so a later InitData does not change what the
    // open popup calls.
    const auto askApp = [callback, bridge = *Wallet::instance().bridge] {
        Wallet::instance().TokenReturnCallBack = callback;
        bridge.GetTokenStart();
    };
    UIMgr::ShowPopupPanel("", GetLocale(linkQuestion), GetLocale(cancelText), GetLocale(openText), askApp,
                          [callback] { callback(false); });
}

void TessvikWalletMgr::ResultGetTokenSuccess(const std::string& token) {
    // Taken out before use, so a second token for the same request finds no callback and is
    // dropped, as is one that comes after OnClearInfo.
    const auto callback = std::exchange(Wallet::instance().TokenReturnCallBack, {});
    if (!callback) return;
    const auto net = NetData::instance();
    const auto answered = [callback](bool isLinked) {
        // Set before the callback runs, so the callback already sees the new state. A failed link
        // leaves the flag as it was.
        if (isLinked) NetData::instance()->isWalletPossible = true;
        callback(isLinked);
    };
    NetworkLogic::WalletAssociation({net->ullAuid, net->strCertificationKey, token}, answered);
}

void TessvikWalletMgr::ResultGetTokenFail() {
    std::exchange(Wallet::instance().TokenReturnCallBack, {})(false);
}

std::string TessvikWalletMgr::WalletErrorCode(int32_t code) {
    constexpr int32_t alreadyLinked = 300400, firstWithText = 301000, withTexts = 9000, toText = 11700000;
    if (code == alreadyLinked) return "Error : Wallet Account Already Exists";
    // Codes from 301000 to 309999 have a text of their own: 301005 gives text 12001005. Others are
    // shown as bare numbers.
    if (code >= firstWithText && code < firstWithText + withTexts) return GetLocale(uint32_t(code + toText));
    return "Error Wallet Association : " + std::to_string(code);
}

}  // namespace halvard
