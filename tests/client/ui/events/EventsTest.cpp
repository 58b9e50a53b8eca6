/*
 * Plays through the live events: quests by day, levels, payments, the store review and the season
 * box. Tests set up the server's account or the client's stores, open UIEventPopUp at one event
 * and tap through its page. What was claimed shows on the page, in EventStore, in the bag and in
 * the badges of EventRedDotMgr, and tests check several of these together. Changes made with
 * fulfil reach the client through a later logIn, while pay writes straight into the client's
 * ShopStore.
 */
#include "client/data/EventLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/events/CustomEventMgr.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PurchaseSuccessInfo.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/quests.h"
#include "client/services/Waiting.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/events/UISeasonBox.h"
#include "client/ui/events/pages/DayQuestPage.h"
#include "client/ui/events/pages/EventDayTab.h"
#include "client/ui/events/pages/FirstPaymentPage.h"
#include "client/ui/events/pages/LevelPage.h"
#include "client/ui/events/pages/PaymentPage.h"
#include "client/ui/events/pages/StoreReviewPage.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Sprite.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

// Where an event has several days or steps, this is the id of the first, and the following ones
// count up from it, as in comeback + 1.
constexpr uint32_t feast = 48001, gifts = 48011, comeback = 48021, hunt = 48031, climb = 48041, vault = 48051,
                   stars = 48071;
constexpr uint32_t moonstone = 903400010, potion = 901000001, supplies = 902100051;

struct LiveEvents : PlayTest {
    LiveEvents() : PlayTest({}, {.gifts = true, .creatures = false, .companion = false}) {
        gallery::mountContent(UIMgr::UITexturesPrefabName);
    }

    template <class Page>
    Ref<Page> openPage(uint32_t event) {
        open<UIEventPopUp>({event});
        return findOne<Page>();
    }
    // On the server, and told at the next login.
    void fulfil(uint32_t event) {
        for (uint32_t tid : LowDataMgr::GetEventInfo(event)->EventQuest.ids()) {
            const auto quest = LowDataMgr::GetQuestInfo(tid);
            // Sets the server's progress to the very value the objective asks for. The record is
            // used unchecked, so the account must already hold each quest of the event.
            findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, quest->QuestGroup)
                ->quest_progress_1 = LowDataMgr::GetQuestObjectiveInfo(quest->Objective)->Value;
        }
    }
    void getAll(const Ref<EventStepPage>& page) {
        tap(page->AllGetButton);
        // The waiting sign goes when the answers are in; the two frames after it give the page
        // time to follow.
        until([] { return !UIMgr::IsShowIndicator(); });
        frames(2);
    }
    static void pay(uint32_t stones, uint32_t store = 0, const char* date = "2024-06-01 10:00:00") {
        ShopStore::instance()->listPurchaseSuccessInfo.push_back(makeRec<PurchaseSuccessInfo>(
            PurchaseSuccessInfo{.purchase_reg_dt = date, .market_type = store, .vantu_stone_cnt = stones}));
    }
    static bool isLit(uint32_t group) { return EventRedDotMgr::instance().NormalEventLogic.isLit(group); }
};

TEST_F(LiveEvents, ThreeDaysOfQuestsEndWithTheirLastReward) {
    for (uint32_t day : {comeback, comeback + 1, comeback + 2}) fulfil(day);
    logIn();
    const uint64_t before = me.count(supplies);
    const auto page = openPage<EventPopupObject3>(comeback);
    ASSERT_TRUE(page);
    for (size_t day : {0, 1, 2}) {
        page->DayTab->OnEventClick(int32_t(day));
        // The badge must stay lit until the last day is claimed, since each day left still holds a
        // reward.
        EXPECT_TRUE(isLit(comeback));
        getAll(page);
        EXPECT_EQ(toast(), "Your rewards are in your bag.");
    }
    until([&] { return EventStore::instance()->EndEventCheck(comeback + 2); });
    EXPECT_TRUE(page->ClearGroup->activeSelf());
    EXPECT_EQ(me.count(supplies), before + 1);
    frames(2);
    EXPECT_FALSE(isLit(comeback));
}

TEST_F(LiveEvents, LockedDayChangesNothing) {
    const auto page = openPage<EventPopupObject3>(hunt);
    page->DayTab->OnEventClick(2);
    page->DayTab->OnEventClick(3);
    // Index 3 is locked, so the tab stays on 2 and the list keeps its two quests.
    EXPECT_EQ(page->DayTab->SelectIndex(), 2);
    EXPECT_EQ(page->listEventQuestSlot->GetItemList<EventQuestSlot>().size(), 2u);
}

TEST_F(LiveEvents, RefusedClaimIsNoSuccess) {
    fulfil(hunt);
    logIn();
    const auto page = openPage<EventPopupObject3>(hunt);
    for (int i = 0; i < 3; ++i) refuse<ReqQuestComplete>();
    // The client logged in with these quests fulfilled and so has reason to claim them. The
    // server's own records now go back to 0, which leaves it no ground to grant them.
    findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, 48031u)->quest_progress_1 = 0;
    findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, 48032u)->quest_progress_1 = 0;
    findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, 48033u)->quest_progress_1 = 0;
    getAll(page);
    EXPECT_NE(toast(), "Your rewards are in your bag.");
    EXPECT_TRUE(isLit(hunt));

    getAll(openPage<EventPopupObject5>(vault));
    EXPECT_EQ(refusal(), "There's nothing to claim yet.");
}

TEST_F(LiveEvents, LevelsArePaidForAndThenClaimed) {
    setLevel(12);
    const auto page = openPage<EventPopupObject4>(climb);
    // A step not yet claimed shows the level as it is, 12 of 5. Once claimed it shows 5/5, while
    // the next step, still out of reach, shows 12/20.
    EXPECT_TRUE(shows(page, "12/5"));
    EXPECT_FALSE(page->AllGetButton->activeSelf());
    const uint64_t stones = InventoryStore::instance()->GetItemCount(moonstone);
    tap(page->Button_Open);
    until([&] { return page->AllGetButton->activeSelf(); });
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(moonstone), stones - 100);
    getAll(page);
    EXPECT_TRUE(shows(page, "5/5"));
    EXPECT_TRUE(shows(page, "12/20"));
}

TEST_F(LiveEvents, PaymentsCountInTheirTimeAndTheirStore) {
    pay(1000);
    pay(2500, 25);
    pay(9000, 25, "2099-01-01 00:00:00");
    const auto total = [](uint32_t event) {
        return UIEventHelper::GetDiamondTotalPaymentCount(*LowDataMgr::GetEventInfo(event));
    };
    // Vault counts both stores, 1000 + 2500 = 3500, and leaves out the 9000 dated 2099. Event
    // 48061 counts just store 25, which leaves 2500.
    EXPECT_EQ(total(vault), 3500u);
    EXPECT_EQ(total(48061), 2500u);
    const auto page = openPage<EventPopupObject5>(vault);
    getAll(page);
    EXPECT_TRUE(EventStore::instance()->EndEventCheck(vault));
    EXPECT_TRUE(EventStore::instance()->EndEventCheck(vault + 1));
    // 3500 is enough for the first two steps but not for the third.
    EXPECT_FALSE(EventStore::instance()->EndEventCheck(vault + 2));
}

TEST_F(LiveEvents, FirstPaymentOpensOneDayAtATime) {
    auto page = openPage<EventPopupObject2>(gifts);
    EXPECT_FALSE(page->RewardGetButton->activeSelf());
    pay(10);
    page = openPage<EventPopupObject2>(gifts);
    tap(page->RewardGetButton);
    // The item is in the server's account before the page has taken in the answer, so the two are
    // waited for one after the other.
    until([&] { return me.count(904800001) == 1; });
    until([&] { return !page->RewardGetButton->activeSelf(); });
    EXPECT_EQ(page->RewardButtonLabel->text(), "Claimed");
    page->DayTab->OnEventClick(1);
    EXPECT_FALSE(page->RewardGetButton->activeSelf());
}

TEST_F(LiveEvents, ReviewIsRewardedOnceTheStoreWasVisited) {
    const auto page = openPage<EventPopupObject6>(stars);
    tap(page->Button_GetAllReward);
    // The first tap sends no request, because the store has not been visited yet. The call below
    // stands for that visit.
    EXPECT_FALSE(lastSent<ReqGetAppStoreReviewReward>());
    UIEventHelper::GetAppStoreReviewReward_ViewLinkComplete();
    tap(page->Button_GetAllReward);
    until([] { return EventStore::instance()->EndEventCheck(stars); });
    EXPECT_TRUE(page->Button_Lock_SpriteObj->activeSelf());
    frames(2);
    EXPECT_FALSE(isLit(stars));
    // The finish has to outlast a new login.
    logIn();
    until([] { return EventStore::instance()->EndEventCheck(stars); });
}

TEST_F(LiveEvents, BadgeGoesOutWhereNothingWaits) {
    EXPECT_TRUE(isLit(feast));
    open<UIEventPopUp>({feast});
    // Opening an event puts its badge out when there is nothing to claim, and leaves the badge of
    // another event alone.
    EXPECT_FALSE(isLit(feast));
    EXPECT_TRUE(isLit(hunt));
}

TEST_F(LiveEvents, QuestOfALockedDayLightsNoBadge) {
    // This is the day behind the locked tab. Its quest is fulfilled, but opening the event still
    // puts the badge out, since the reward can't be claimed yet.
    fulfil(hunt + 3);
    logIn();
    open<UIEventPopUp>({hunt});
    frames(2);
    EXPECT_FALSE(isLit(hunt));
}

TEST_F(LiveEvents, SeveralLevelsLightAllThatTheyOpen) {
    // Levels 2 and 4 are passed in one go on the way to 5, level 9 is not reached, and the fourth
    // event names no level at all. So just the first two light up.
    const TestRows rows(EventLowData::EventInfoList, R"([
        {"TID_ui": 1, "EventGroup_ui": 1, "EventOpenType_b": 1, "EventActiveLevel_b": 2},
        {"TID_ui": 2, "EventGroup_ui": 2, "EventOpenType_b": 1, "EventActiveLevel_b": 4},
        {"TID_ui": 3, "EventGroup_ui": 3, "EventOpenType_b": 1, "EventActiveLevel_b": 9},
        {"TID_ui": 4, "EventGroup_ui": 4, "EventOpenType_b": 0}])");
    logIn();
    EXPECT_FALSE(CustomEventMgr::isPossibleNormalEvent());
    me.gainExp(ExpLowData::ExpInfoList.find(5)->TotalExp);
    pass(0.5f);
    NetData::instance()->SetServerTime(UILogic::serverTime() + TimeSpan::fromSeconds(4));
    pass(1.5f);
    EXPECT_TRUE(isLit(1));
    EXPECT_TRUE(isLit(2));
    EXPECT_FALSE(isLit(3));
    EXPECT_FALSE(isLit(4));
}

TEST_F(LiveEvents, SeasonBoxEmptiesIntoTheBag) {
    const uint64_t potions = InventoryStore::instance()->GetItemCount(potion);
    const auto box = open<UISeasonBox>();
    tap(box->AccepetBtn);
    until([&] { return !box; });
    // The account may already hold potions, so the 40 from the box are counted on top of what was
    // there before.
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), potions + 40);
    EXPECT_TRUE(EventStore::instance()->list_season_carryover_item.empty());
}

}  // namespace
}  // namespace halvard
