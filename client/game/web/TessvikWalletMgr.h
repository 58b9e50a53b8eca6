#pragma once

// Links the account to the wallet app that holds its coins: the app gives a token, the login service takes
// it.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/objects/Action.h"

namespace halvard {

// The way to the app, on devices that have one.
struct WalletBridge {
    std::function<bool()> CheckInstaledTessvik;
    Action<> OnTessvikActivityMove;  // opens the app, or its page in the store
    Action<> GetTokenStart;          // it answers with ResultGetTokenSuccess or ResultGetTokenFail
};

namespace TessvikWalletMgr {

void InitData(std::optional<WalletBridge> bridge = {});
void OnClearInfo();     // a token that the app gives from now on is dropped
void MoveTessvikApp();  // switches to it

// Before the coin shop: an account that needs a wallet is offered the link. Calls back however that ends.
void OnOpenUIShopCoinPanel(Action<> callback);
// The callback hears whether the wallet is linked. The first offers to install the app if it is missing.
void StartInstallTessvikApp(Action<bool> callback);
void StartLinkWallet(Action<bool> callback);

void ResultGetTokenSuccess(const std::string& token);
void ResultGetTokenFail();

std::string WalletErrorCode(int32_t code);  // why the login service has refused a token

}  // namespace TessvikWalletMgr
}  // namespace halvard
