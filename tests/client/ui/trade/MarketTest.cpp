/*
 * Plays the market through its panel against the practice server: finding, marking and buying
 * offers, and selling, settling and withdrawing one's own. Lists and prices come as answers to web
 * queries, and play->onWebCall runs before such an answer is used; several tests hook in there to
 * turn tabs, fail the query or count it. visit() logs in and opens the panel, so gold and goods
 * are handed out before it. The last test checks the rules for fees, pages and states without a
 * panel.
 */
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/game/rules/trade/TradeGlobalData.h"
#include "client/net/protocol/trade.h"
#include "client/services/Toasts.h"
#include "client/ui/trade/UITradeBuyPopup.h"
#include "client/ui/trade/UITradeCalculatorPanel.h"
#include "client/ui/trade/UITradeMarkGroup_Buy.h"
#include "client/ui/trade/UITradeMarkGroup_BuyItem.h"
#include "client/ui/trade/UITradeMarkGroup_BuyMainItem.h"
#include "client/ui/trade/UITradeMarkGroup_Calculate.h"
#include "client/ui/trade/UITradeMarkGroup_Result.h"
#include "client/ui/trade/UITradeMarkGroup_Sell.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UISearchPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/services/WebRequest.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "practice/server/features/Trade.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct TradeMarket : BagTest {
    using Lines = std::vector<Ref<UITradeMarkGroup_BuyItem>>;

    Ref<UITradeMarketPanel> visit() {
        play->serveLogin();
        logIn();
        me.tellWeight();
        market = open<UITradeMarketPanel>();
        frames(3);
        return market;
    }
    // The value of eTab is the index into both ToggleDatas and Groups, so the two must keep the
    // same order.
    template <class Group>
    Ref<Group> turnTo(UITradeMarketPanel::eTab tab) {
        tap(market->ToggleTab->ToggleDatas[size_t(tab)].Button);
        return cast<Group>(market->Groups[size_t(tab)]);
    }
    Ref<UITradeMarkGroup_Buy> buying() const { return cast<UITradeMarkGroup_Buy>(market->Groups[0]); }
    void chooseTab(MarketTab tab, int subTab = -1) {
        tap(buying()->MainTabs->ToggleDatas[size_t(tab)].Button);
        if (subTab >= 0) tap(buying()->SubTabs->ToggleDatas[size_t(subTab)].Button);
    }
    // findAll also yields rows that are inactive at the moment, so those are left out here.
    Lines lines() const {
        Lines lines;
        for (const auto& row : findAll<UITradeMarkGroup_BuyItem>())
            if (row->object()->activeInHierarchy()) lines.push_back(row);
        return lines;
    }
    std::vector<std::string> names() const {
        std::vector<std::string> names;
        for (const auto& line : lines()) names.push_back(line->ItemIcon->ItemName);
        return names;
    }
    // FAIL returns from this helper alone. The test goes on after a missing line, so its later
    // checks run against whatever list is there.
    void tapLine(const std::string& name) {
        for (const auto& line : lines())
            if (line->ItemIcon->ItemName == name) return tap(line->object());
        FAIL() << "no line " << name;
    }

    Ref<UITradeMarketPanel> market;
};

TEST_F(TradeMarket, AnOfferIsAskedForOnItsTabOnly) {
    const ItemKey sword = piece(knightSword);
    visit();
    const auto selling = turnTo<UITradeMarkGroup_Sell>(UITradeMarketPanel::eTab::Sell);
    play->onWebCall = [this](const WebQuery&, WebAnswer&) {  // he turns on before the answer comes
        market->ToggleTab->OnEventClickToggle(int32_t(UITradeMarketPanel::eTab::Result));
    };
    tap(selling->Inventory->slotOf(sword)->object());
    EXPECT_FALSE(findOne<UITradeCalculatorPanel>());
}

TEST_F(TradeMarket, FromTheKindsToALevelAndAPurchase) {
    stack(gold, 5000);
    visit();
    chooseTab(MarketTab::Weapon, 1);
    EXPECT_EQ(names().front(), "Emberfang");
    tapLine("Soldier's sword");
    ASSERT_EQ(lines().size(), 3u);  // levels 0, 1 and 3
    tap(lines()[0]->object());
    ASSERT_EQ(lines().size(), 2u);
    // This touch lands on the same spot right after the last one. The list has changed under the
    // finger by then, and the offer that now lies there must not open.
    touchDown(0, currentTouch().position);
    touchUp(0, currentTouch().position);
    EXPECT_FALSE(findOne<UITradeBuyPopup>()) << "at the second of two quick taps";
    tap(lines()[0]->object());
    const auto popup = findOne<UITradeBuyPopup>();
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->TotalMoney->GetItemCount(), 900u);
    // Buying may set off one web query and no more. The payment leaves 5000 - 900 = 4100, and one
    // of the two offers remains.
    int questions = 0;
    play->onWebCall = [&](const WebQuery&, WebAnswer&) { ++questions; };
    tap(popup->BuyButton);
    EXPECT_TRUE(tells("It's yours."));
    EXPECT_EQ(me.count(gold), 4100u);
    EXPECT_EQ(lines().size(), 1u);
    EXPECT_EQ(questions, 1);
    play->onWebCall = {};
    tap(buying()->PrevButton);
    EXPECT_EQ(lines().size(), 3u);

    const auto results = turnTo<UITradeMarkGroup_Result>(UITradeMarketPanel::eTab::Result);
    EXPECT_EQ(results->TotalCompleteCount->text(), "1");
    EXPECT_EQ(results->TotalMoneyIcon->GetItemCount(), 900u);
}

TEST_F(TradeMarket, ShowsAMarkUntilTheServerHasRemovedIt) {
    visit();
    TradeGlobalData& marks = GlobalData::instance().TradeData;
    marks.SaveData(std::vector(45, potion));
    frames(2);
    market->Refresh();
    // The request to remove the mark gets lost, so the server never confirms it, and the row has
    // to keep its name and colour even when scrolling fills it again.
    drop<ReqTradeBookMarkUpdate>();
    marks.RemoveTid(potion);
    buying()->MarkScrollView->setDragAmount(0, 1);
    frames(2);
    EXPECT_TRUE(shows(buying(), "[d3d3d3]Healing potion[-]"));
}

TEST_F(TradeMarket, PagesOrdersAndSearches) {
    visit();
    chooseTab(MarketTab::Etc);
    tapLine("Iron ore");
    const auto group = buying();
    EXPECT_EQ(group->PageLabel->text(), "1 / 2");
    // On page 1 this must not go below 1: from 0 the next tap would reach only 1 / 2.
    tap(group->MinusButton);
    tap(group->PlusButton);
    EXPECT_EQ(group->PageLabel->text(), "2 / 2");
    // With 25 offers to a page, as pagesOf has it in the last test, 7 lines on page 2 mean 25 + 7
    // = 32 offers.
    ASSERT_EQ(lines().size(), 7u);
    EXPECT_LE(lines()[0]->PriceMoney->GetItemCount(), lines()[1]->PriceMoney->GetItemCount());
    tap(group->SellOrderObject.Button);
    EXPECT_GE(lines()[0]->TotalMoney->GetItemCount(), lines()[1]->TotalMoney->GetItemCount());

    group->SearchPanel->GetShotCut("Yew bow");
    frames(3);
    EXPECT_TRUE(names().empty());
    market->SetShotCut("Wolf pelt");
    frames(6);
    EXPECT_EQ(names(), std::vector<std::string>{"Wolf pelt"});
    group->SearchPanel->GetShotCut("Yew bow");
    EXPECT_EQ(toast(), "Please wait a moment.");
    frames(3);
    EXPECT_EQ(names(), std::vector<std::string>{"Wolf pelt"});
}

TEST_F(TradeMarket, ABoughtOutPageIsLeft) {
    stack(gold, 1'000'000);
    visit();
    chooseTab(MarketTab::Etc);
    tapLine("Iron ore");
    tap(buying()->PlusButton);
    // The count is taken once, before the first purchase. If lines() were asked anew each time,
    // the loop would go on to buy out page 1 after the group has turned back to it.
    for (size_t left = lines().size(); left > 0; --left) {
        tap(lines()[0]->object());
        const auto popup = findOne<UITradeBuyPopup>();
        ASSERT_TRUE(popup);
        tap(popup->BuyButton);
        pass(0.5f);
    }
    EXPECT_EQ(buying()->PageLabel->text(), "1 / 1");
    EXPECT_FALSE(lines().empty());
}

TEST_F(TradeMarket, OnlyTheLatestAnswerFillsTheList) {
    visit();
    chooseTab(MarketTab::Etc);
    // Turning to All inside the query for Iron ore leaves two questions under way. The late answer
    // for the ore belongs to an abandoned list and must not overwrite the new one.
    play->onWebCall = [this](const WebQuery& query, WebAnswer&) {
        if (query.address.ends_with("dblist"))  // the answer to this comes after that to the next question
            buying()->MainTabs->OnEventClickToggle(int32_t(MarketTab::All));
    };
    tapLine("Iron ore");
    EXPECT_EQ(names().front(), "Emberfang");
}

TEST_F(TradeMarket, AnAnswerMayComeWhileItCloses) {
    visit();
    chooseTab(MarketTab::Etc);
    // Leaves a query under way, so its answer has to cope with a panel that is closing. The
    // reference in market turns null once the panel is destroyed.
    buying()->Refresh();
    market->Close();
    frames(2);
    EXPECT_FALSE(market);
}

TEST_F(TradeMarket, AFailedAnswerLeavesTheListEmpty) {
    visit();
    chooseTab(MarketTab::Etc);
    play->onWebCall = [](const WebQuery& query, WebAnswer& answer) {
        if (query.address.ends_with("dblist")) answer = {.status = 404};
    };
    expectLog("dblist");
    tapLine("Wolf pelt");
    EXPECT_TRUE(lines().empty());
    EXPECT_FALSE(buying()->EmptyLabel->activeSelf()) << "there may be offers";
    EXPECT_EQ(refusal(), "The market can't be reached right now.");
    // Puts up another message first: if the second failure on this page were told as well, it
    // would replace this one.
    refuseWith(texts::bagFull);
    market->Refresh();
    frames(3);
    EXPECT_EQ(refusal(), GetLocale(texts::bagFull)) << "it is told once for each page";
    tap(buying()->SellOrderObject.Button);
    EXPECT_FALSE(buying()->EmptyLabel->activeSelf()) << "to order nothing tells nothing new";
}

TEST_F(TradeMarket, NothingIsMarkedBeforeTheMarksCame) {
    // A separate object that has loaded nothing, apart from the one in GlobalData. Until LoadData
    // has run, adding is refused and saving sends nothing, so the marks kept on the server can't
    // be overwritten by a list that never held them.
    TradeGlobalData marks;
    EXPECT_FALSE(marks.AddMark(ore));
    marks.SaveData(std::vector<uint32_t>{ore});
    EXPECT_FALSE(lastSent<ReqTradeBookMarkUpdate>());
    marks.LoadData("");
    marks.SaveData(std::vector<uint32_t>{ore, potion});
    frames(1);
    EXPECT_EQ(*me.saved.TradeBookMarkData, formatText(R"({{"MarkList":[{0},{1}]}})", ore, potion));
}

TEST_F(TradeMarket, OtherTabsDoNotShortenTheWaitForANewList) {
    visit();
    chooseTab(MarketTab::Etc);
    tap(buying()->RefreshButton);
    // The button is still away after 3 seconds and a trip to another tab, and back after about 3 +
    // 2.1 = 5.1. Returning to the tab neither ends the wait early nor starts it anew.
    pass(3);
    turnTo<UITradeMarkGroup_Result>(UITradeMarketPanel::eTab::Result);
    turnTo<UITradeMarkGroup_Buy>(UITradeMarketPanel::eTab::Buy);
    EXPECT_FALSE(buying()->RefreshButton->activeSelf());
    pass(2.1f);
    EXPECT_TRUE(buying()->RefreshButton->activeSelf());
}

TEST_F(TradeMarket, EachLoginAsksForTheOwnOffers) {
    // sent keeps growing over both rounds, so the count is 1 after the first login and 2 after the
    // second. A list remembered from the first session would keep it at 1.
    for (int logins : {1, 2}) {
        visit()->Close();
        EXPECT_EQ(std::ranges::count(sent, ReqTradeMyListUpdate::kind, &practice::Packet::kind), logins);
    }
}

TEST_F(TradeMarket, MarksAreKept) {
    visit();
    EXPECT_TRUE(shows(market, "0/50"));
    chooseTab(MarketTab::Etc);
    tap(lines()[0]->MarkButton);
    chooseTab(MarketTab::Main);
    EXPECT_TRUE(shows(market, "1/50"));
    EXPECT_EQ(*me.saved.TradeBookMarkData, R"({"MarkList":[)" + std::to_string(ore) + "]}");
}

TEST_F(TradeMarket, APriceIsOnlyToldToWhoStillWaitsForIt) {
    const ItemKey ores = stack(ore, 30);
    visit();
    const auto selling = turnTo<UITradeMarkGroup_Sell>(UITradeMarketPanel::eTab::Sell);
    // The price of the ore is being looked up when he leaves for the buy tab, so the answer must
    // not open the calculator there.
    play->onWebCall = [this](const WebQuery& query, WebAnswer&) {
        if (query.address.ends_with("dblist")) market->ToggleTab->OnEventClickToggle(0);
    };
    tapSlot(selling->Inventory, ores);
    EXPECT_FALSE(selling->object()->activeInHierarchy());
    EXPECT_FALSE(findOne<UITradeCalculatorPanel>());
}

TEST_F(TradeMarket, OffersAreSoldSettledAndWithdrawn) {
    const ItemKey sword = piece(soldierSword), ores = stack(ore, 30);
    visit();
    const auto selling = turnTo<UITradeMarkGroup_Sell>(UITradeMarketPanel::eTab::Sell);
    tapSlot(selling->Inventory, ores);
    auto price = findOne<UITradeCalculatorPanel>();
    ASSERT_TRUE(price);
    EXPECT_EQ(price->MarketMinMoney->GetItemCount(), 16u);
    tap(price->CountButton);
    // The digits make 49, but he owns 30 ores, so the count stops at 30.
    for (int digit : {4, 9}) tap(price->Calculator->AddButtonLists[size_t(digit)]);
    EXPECT_EQ(price->CountLabel->text(), "30");
    tap(price->CostButton);
    // The 1000 is asked for all 30 ores together, which is why settling later yields 1000 - 50 =
    // 950 and not a multiple of it.
    for (int digit : {1, 0, 0, 0}) tap(price->Calculator->AddButtonLists[size_t(digit)]);
    tap(price->Calculator->ConfirmButton);
    EXPECT_FALSE(price);
    EXPECT_EQ(me.count(ore), 0u);
    tapSlot(selling->Inventory, sword);
    price = findOne<UITradeCalculatorPanel>();
    tap(price->Calculator->ConfirmButton);
    EXPECT_EQ(selling->CountLabel->text(), "2/20");
    const auto withdrawn = findAll<UITradeMarkGroup_SellItem>();
    for (const auto& row : withdrawn)
        if (row->ItemIcon->ItemName == "Soldier's sword") tap(row->CancelButton);
    confirm();
    EXPECT_EQ(selling->CountLabel->text(), "1/20");
    EXPECT_EQ(me.saved.listEquipmentInfo.size(), 1u);

    // Marks his one remaining offer, the ores, as sold directly in the practice server's list, as
    // if somebody had bought it.
    for (practice::Offer& offer : practice::marketOffers(server))
        if (offer.seller == me.cuid()) offer.isSold = true, offer.completed = practice::Server::date();
    pass(11);
    const auto settling = turnTo<UITradeMarkGroup_Calculate>(UITradeMarketPanel::eTab::Calculate);
    // Turning the tabs again must not add the proceeds up a second time.
    tap(market->ToggleTab->ToggleDatas[1].Button);
    tap(market->ToggleTab->ToggleDatas[2].Button);
    EXPECT_EQ(settling->TotalMoney->GetItemCount(), 950u);
    tap(settling->CalculateButton);
    EXPECT_EQ(findOne<UIPopupQuestion>()->TitleLabel->text(), "Confirm");
    confirm();
    frames(5);
    EXPECT_EQ(me.count(gold), 950u);
    EXPECT_TRUE(shows(market, "There are no proceeds to collect."));
}

TEST_F(TradeMarket, FeesAndStates) {
    // The announced fee is 5 percent rounded down, but at least 1: 999 gives 49.95 and so 49,
    // while 19 gives 0.95 and so 1. The net price knows no such minimum: 19 - 0 = 19, and 999 - 49
    // = 950.
    for (const auto& [price, announced, net] :
         {std::tuple(1000u, 50u, 950u), std::tuple(19u, 1u, 19u), std::tuple(999u, 49u, 950u)}) {
        EXPECT_EQ(announcedCommission(price), announced);
        EXPECT_EQ(netPriceOf({.ullPurchasePrice = price}), net);
    }
    // No offers still make one page, and the 26th offer begins the second.
    for (const auto& [offers, pages] : {std::pair(0u, 1u), std::pair(25u, 1u), std::pair(26u, 2u)})
        EXPECT_EQ(pagesOf(offers), pages);
    const auto day = [](double days) { return practice::Server::date(days * 86400); };
    // An offer registered four days ago has ended even though its selling date has come. At one
    // day old it sells, or waits as long as that date lies ahead.
    EXPECT_EQ(stateOf({.trade_reg_dt = day(-4), .trade_possible_dt = day(-4)}), OfferState::EndTime);
    EXPECT_EQ(stateOf({.trade_reg_dt = day(-1), .trade_possible_dt = day(1)}), OfferState::Waiting);
    EXPECT_EQ(stateOf({.trade_reg_dt = day(-1), .trade_possible_dt = day(-0.9)}), OfferState::Selling);
}

}  // namespace halvard
