/*
 * Holds the four groups of the market and shows one at a time. CurrentTab is the index into
 * Groups, and Refresh() hides the rest and redraws only that group, so the others may be out of
 * date until the player turns to them. A tab change, a TradeUpdateEvent and the opening of the
 * page all end in the same Refresh().
 */
#include "client/ui/trade/UITradeMarketPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/trade/TradeCalls.h"
#include "client/game/web/UITradeMarketMgr.h"
#include "client/net/protocol/quests.h"
#include "client/ui/trade/UITradeMarkGroup_Buy.h"
#include "client/ui/trade/UITradeMarkGroup_Calculate.h"
#include "client/ui/trade/UITradeMarkGroup_Result.h"
#include "client/ui/trade/UITradeMarkGroup_Sell.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

static UiBox marketPage() {
    using namespace hint;
    constexpr uint32_t marketText = 10000034, buyText = 91347001, sellText = 91347002, settleText = 91347003,
                       resultsText = 91347004;
    // The tabs and the groups have to stand in the order of eTab, because the number of a tab is
    // used directly as the index of its group.
    return page(title(marketText), "CloseButton",
                {tabs("ToggleTab", {buyText, sellText, settleText, resultsText},
                      ERedDotPoints::HUD_MENU_TRADEMARKET_TAB),
                 stack({part<UITradeMarkGroup_Buy>("Buy").as("Groups"),
                        part<UITradeMarkGroup_Sell>("Sell").as("Groups"),
                        part<UITradeMarkGroup_Calculate>("Calculate").as("Groups"),
                        part<UITradeMarkGroup_Result>("Result").as("Groups")})
                     .fill()});
}

SCREEN(UITradeMarketPanel, "Popup/TradeMarket/UITradeMarketPanel")
HINTS(UITradeMarketPanel, marketPage())

void UITradeMarketPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UITradeMarketPanel::Close>(this));
    // The groups are set up before anything can refresh them, as their lists are created in
    // Init().
    for (const auto& group : Groups) group->Init();
    ToggleTab->Init(int32_t(CurrentTab), bind<&UITradeMarketPanel::OnEventToggleTab>(this));
    onEvent<&UITradeMarketPanel::Refresh>(this, TradeUpdateEvent);
}

void UITradeMarketPanel::LateInit() {
    UIPage::LateInit();
    // Only sends the request; the Refresh() below does not wait for the answer and draws what is
    // at hand.
    UILogic::ServerTradeMyList(UILogic::Wait::Silent);
    Refresh();
    UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_TradePanelOpen);
}

void UITradeMarketPanel::Refresh() {
    UILogic::showOnly(Groups, CurrentTab);
    Groups.at(size_t(CurrentTab))->Refresh();
}

void UITradeMarketPanel::OnEventToggleTab(int32_t tab) {
    if (eTab(tab) == CurrentTab) return;
    // Stored first, since Refresh() picks the group by it.
    CurrentTab = eTab(tab);
    Groups.at(size_t(tab))->OnGroupChangeEvent();
    // The popup belongs to a row of the group that is about to be hidden.
    UIPanelCloser::Close<UITradeMarket_NumPopup>();
    Refresh();
}

void UITradeMarketPanel::SetShotCut(const std::string& itemName) {
    start(SearchFor(itemName));
}

// The screen may have been opened just now.
Routine UITradeMarketPanel::SearchFor(std::string itemName) {
    // The name is taken by value because the routine goes on after SetShotCut() has returned, when
    // the caller's string may be gone.
    co_await endOfFrame();
    // Changes the tab before searching, so the results appear in a visible group. If it is already
    // open, OnEventToggleTab() returns early.
    ToggleTab->OnEventClickToggle(int32_t(eTab::Buy));
    // Must precede the search, or a recent one could hold it back.
    UITradeMarketMgr::instance().ResetSearchCoolTimeCheck();
    cast<UITradeMarkGroup_Buy>(Groups.at(size_t(eTab::Buy)))->SetShotCut(itemName);
}

void UITradeMarketPanel::Close() {
    UIPanelCloser::Close<UITradeMarket_NumPopup>();
    UIPage::Close();
}

}  // namespace halvard
