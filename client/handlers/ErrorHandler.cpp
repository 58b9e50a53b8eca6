/*
 * Answers an error from the server in three steps: it tells the player, drops a server move that
 * was under way, and releases whoever waits for the refused request. Most errors are a passing
 * toast, while a few end the session through a popup that quits or logs out. The refusal goes to
 * the coin purchase it belongs to, or else to the general waiting requests. Finally the error is
 * reported back to the server with the name of the packet.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/Handler.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/requests/ErrorReports.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/shop/CoinShopEvents.h"
#include "client/game/store/NetData.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/errors.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// The seconds are how long a toast stays; popups take the text alone.
struct ErrorText {
    std::string text;
    float seconds;
};

// The smallest int32_t has no positive counterpart, so it is raised by one first: -5 gives 5, and
// -2147483648 gives 2147483647.
int32_t withoutSign(int32_t code) {
    return std::abs(std::max(code, -INT32_MAX));
}

ErrorText errorText(int32_t code) {
    constexpr int32_t firstWalletCode = 300000, lastWalletCode = 309999, walletTexts = 11700000;
    // Wallet errors have their texts in the client's own table, at a fixed distance: 305015 is
    // looked up as 12005015. They stay for 5 seconds, twice as long as the others.
    if (code >= firstWalletCode && code <= lastWalletCode) return {GetLocale(walletTexts + code), 5};

    std::string text = LowDataMgr::Get_ServerLocale(eServerLocale::Error, code);
    if (InGameEditor::instance()->TestMode) text += formatText("({0})", code);
    // A text that speaks of a table (the Korean word searched for) gets its number outside test
    // mode too, since the number says more than the text.
    const bool blamesTable = text.find("테이블이") != text.npos;
    if (blamesTable) text += formatText("({0})", code);
    return {text, 2.5f};
}

void endGameWith(const std::string& text) {
    constexpr uint32_t arenaText = 19000639, arenaTitle = 10000384;
    // The connection and the waits are closed before the popup opens, as its only way on is to
    // quit.
    MClient::ClearClient();
    UIMgr::EndWaits();
    // In a monster battle the given text is replaced by the arena's own, unless a gacha event is
    // running.
    if (MonsterBattleMgr::MonsterBattleActive() && !GlobalGachaEventManager::EventActive())
        UIMgr::OpenPopup(GetLocale(arenaText), UIMgr::OnGameQuit, GetLocale(arenaTitle));
    else
        UIMgr::OpenPopup(text, UIMgr::OnGameQuit);
}

void showError(int32_t code) {
    constexpr uint32_t logInAgain = 19000628, loggedInElsewhere = 19000629, dayHasChanged = 19000638,
                       openWallet = 19000658;
    const auto [text, seconds] = errorText(withoutSign(code));
    // Cases are chosen by the code with its sign, but the text was looked up without it. A
    // negative code without a case of its own thus still shows its text as a toast.
    switch (NetError(code)) {
        case NetError::ErrorNone:
            return;
        case NetError::LoginReady:
            return UIMgr::OpenPopup(GetLocale(logInAgain), UILogic::GameLogout);
        case NetError::CantPlayTheGame:
            return endGameWith(text);
        case NetError::DoubleLogin:
            return endGameWith(GetLocale(loggedInElsewhere));
        case NetError::ChangeDay:
            return endGameWith(GetLocale(dayHasChanged));
        case NetError::ErrorCode_305015:
            UIMgr::ShowPopupPanel("", GetLocale(openWallet), TessvikWalletMgr::MoveTessvikApp,
                                  [] { fire(CoinShopBuyPanelDataUpdateEvent); });
            return;
        case NetError::ItemCoolTime:
            // The quick slots may ask for silence, so that repeated use of a cooling item does not
            // fill the screen.
            if (!UIQuickSlotMgr::IsNoItemCoolTimeMsg()) UIMgr::ShowToastErrorMessagePanel(text, seconds);
            return;
        default:
            UIMgr::ShowToastErrorMessagePanel(text, seconds);
    }
}

void abandonServerMove(NetData& net) {
    // Errors at other times must not touch the user state, so only a move under way is reset, with
    // its target server and channel.
    if (net.eUserState != EUserState::eUS_ServerMove) return;
    net.eUserState = EUserState::eUS_None;
    net.eServerMoveServerType = EServerType::eST_None;
    net.ushServerMoveChannelID = 0;
}

}  // namespace

HANDLER(OnResponseError, ResError) {
    UIMgr::ShowIndicatorPanel(false);
    showError(message->Code);
    abandonServerMove(*NetData::instance());
    Outcome<Message> refusal;
    refusal.error = message;
    // Another purchase may wait for its own answer meanwhile.
    const bool isOfCoinShop =
        MClient::isBuyingWithCoins() && MClient::answerCoinPurchase(uint64_t(message->value), refusal);
    // Only one side gets the refusal. If the answer belongs to no coin purchase, the requests that
    // wait are refused instead.
    if (!isOfCoinShop) RecvHandler::refuseWaiting(message);
    if (NetError(*message->Code) != NetError::LoginReady)
        MClient::SendServerErrorCode(withoutSign(message->Code), message->PacketName);
}

}  // namespace halvard
