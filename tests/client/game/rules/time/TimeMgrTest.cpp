/*
 * Checks what TimeMgr does as the server's clock moves: it announces hours, resets daily and
 * weekly progress and purchase counts, closes dungeon screens and runs alarms. A test logs in at
 * one time with logIn, which sets the starting point, then jumps to another with look and examines
 * what changed in the stores. The clock stands still between jumps, while frames supply the
 * running time that makes TimeMgr look at it.
 */
#include "client/game/rules/time/TimeMgr.h"

#include "client/base/EventListner.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/shop.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/rules/time/ServerClock.h"

namespace halvard {
namespace {

// The rows decide what gets reset: quest 1 differs from quest 2 only in its type, and products 1
// and 4 differ only in the hour of their reset, 5 and 12. Product 2 has no cycle.
struct Clock : ServerClock {
    TestRows quests{QuestLowData::QuestInfoList, R"([{"TID_ui": 1, "QuestType_b": 71},
                                                     {"TID_ui": 2, "QuestType_b": 70}])"};
    TestRows products{ShopLowData::ShopInfoInfoList,
                      R"([{"TID_ui": 1, "BuyResetCycle_ui": 1, "BuyResetTime_b": 5}, {"TID_ui": 2},
                          {"TID_ui": 4, "BuyResetCycle_ui": 1, "BuyResetTime_b": 12}])"};
    Ref<TimeMgr> timeMgr = TimeMgr::instance();
    std::string hours;  // as announced

    Clock() {
        EventListner::instance().RegisterListner(
            UpdateTimeEvent, [this](int32_t hour) { hours += std::to_string(hour) + " "; });
    }
    // The clock must be set before TimeMgrInit, which takes the present time as the start;
    // otherwise the hours between the old time and the new would be announced. This also lets a
    // test go back to an earlier date.
    void logIn(std::string_view time) {
        setTime(time);
        timeMgr->TimeMgrInit();
        NetData::instance()->MainUserInfo->Cuid = 1;
    }
    // What is announced when the clock is looked at next.
    std::string look(std::string_view time) {
        hours.clear();
        setTime(time);
        // 16 frames of 0.33 seconds are about 5.3 seconds, long enough for TimeMgr to look at the
        // clock again.
        frames(16, 0.33f);
        return hours;
    }
};

TEST_F(Clock, TellsEachHourOnce) {
    logIn("2024-03-04 22:59:58");
    EXPECT_EQ(look("2024-03-04 22:59:59"), "");
    EXPECT_EQ(look("2024-03-04 23:00:03"), "23 ");
    EXPECT_EQ(look("2024-03-04 22:59:59"), "");  // the clock was set back
    EXPECT_EQ(look("2024-03-04 23:00:08"), "");
    EXPECT_EQ(look("2024-03-05 01:10:00"), "0 1 ");  // after a sleep
    // A gap of a day and ten minutes yields 24 announcements, each hour passed, in order, and not
    // just the latest.
    EXPECT_EQ(look("2024-03-06 01:20:00"), "2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20 21 22 23 0 1 ");
    logIn("2024-06-02 09:00:01");  // what it brought needs no reset
    EXPECT_EQ(look("2024-06-02 09:00:06"), "");
    NetData::instance()->MainUserInfo =
        makeRec<UserInfo>();  // logged out: the time is that of the device again
    EXPECT_EQ(look("2024-06-02 18:00:10"), "");
}

TEST_F(Clock, ServersDayBeginsWhatIsCountedByTheDay) {
    auto net = NetData::instance();
    auto& missions = QuestStore::instance()->QuestRepeatInfos;
    // Quest 3 has no row in the table, so the reset has to get past a mission it can't look up.
    for (uint32_t quest : {1, 2, 3}) {
        missions.push_back(makeRec<QuestRepeatInfo>());
        missions.back()->quest_id = quest;
    }
    GuildStore::instance()->GuildQuestInfos = {makeRec<GuildQuestInfo>()};
    GuildStore::instance()->GuildQuestInfos[0]->quest_type = 2;
    auto daily = missions[0], other = missions[1];
    auto guild = GuildStore::instance()->GuildQuestInfos[0];

    // What counts is whether a reset at 05:00 lies between the two times. From 5 March 04:59:58 to
    // 6 March 04:30:00 there is one, on the 5th. From Saturday to Wednesday the Monday reset is
    // passed as well, so the week turns too. A login at exactly 05:00:00 is already in the new
    // day.
    const struct {
        const char *before, *after;
        bool day, week;
    } cases[] = {
        {"2024-03-05 04:59:58", "2024-03-05 05:00:03", true, false},
        {"2024-03-05 05:00:03", "2024-03-05 06:00:00", false, false},
        {"2024-03-04 04:59:58", "2024-03-04 05:00:03", true, true},  // a Monday
        {"2024-03-05 04:59:58", "2024-03-06 04:30:00", true, false},
        {"2024-03-02 20:00:00", "2024-03-06 12:00:00", true, true},
        {"2024-03-04 05:00:00", "2024-03-05 04:59:59", false, false},
    };
    for (const auto& step : cases) {
        SCOPED_TRACE(step.after);
        // Progress is put back before each step, as an earlier step may have cleared it.
        daily->quest_progress_1 = other->quest_progress_1 = guild->quest_progress_1 = 3;
        logIn(step.before);
        look(step.after);
        EXPECT_EQ(daily->quest_progress_1, step.day ? 0 : 3);
        EXPECT_EQ(guild->quest_progress_1, step.week ? 0 : 3);
        EXPECT_EQ(other->quest_progress_1, 3);
    }
    EXPECT_EQ(daily->quest_complete_dt, "1970-01-01 09:00:01");
    // This is the clock of the fifth step; the sixth passes no reset and leaves the date alone.
    EXPECT_EQ(daily->last_upd_dt, "2024-03-06 12:00:00");
}

TEST_F(Clock, DayBeginsAtTheConfiguredHour) {
    EXPECT_EQ(TimeMgr::ResetTimeH(), 5);
    // Zero is a valid hour, midnight, and mustn't be mistaken for a value that isn't set.
    TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 800, "ConfigValue_l": 0}])");
    EXPECT_EQ(TimeMgr::ResetTimeH(), 0);
}

TEST_F(Clock, PurchasesAreCountedAnew) {
    // The date of the purchase decides, not merely that 05:00 was passed: the one from 05:30
    // already belongs to the new day and keeps its count, although the login was before the reset.
    const struct {
        uint32_t product;
        const char* bought;
        bool reset;
    } cases[] = {
        {1, "2024-03-05 04:00:00", true},  {1, "2024-03-05 05:30:00", false}, {1, "", true},
        {2, "2024-03-01 04:00:00", false},  // never
        {3, "2024-03-01 04:00:00", false},  // unknown
    };
    logIn("2024-03-05 04:59:00");
    for (const auto& [product, bought, reset] : cases) {
        SCOPED_TRACE(bought);
        auto purchase = makeRec<ShopBuyInfo>();
        purchase->product_id = product;
        purchase->buy_cnt = 2;
        purchase->last_buy_dt = bought;
        ShopStore::instance()->ShopBuyinfos = {purchase};
        logIn("2024-03-05 04:59:00");
        look("2024-03-05 05:40:00");
        EXPECT_EQ(purchase->buy_cnt, reset ? 0 : 2);
    }
}

TEST_F(Clock, AProductIsCountedAnewAtItsOwnHour) {
    const auto purchase = makeRec<ShopBuyInfo>();
    purchase->product_id = 4, purchase->buy_cnt = 2, purchase->last_buy_dt = "2024-03-05 10:00:00";
    ShopStore::instance()->ShopBuyinfos = {purchase};
    logIn("2024-03-05 11:00:00");
    // The purchase at 10:00 came after the general reset at 05:00, so only the product's own hour,
    // 12, can clear it.
    look("2024-03-05 11:59:59");
    EXPECT_EQ(purchase->buy_cnt, 2);
    look("2024-03-05 12:00:03");
    EXPECT_EQ(purchase->buy_cnt, 0);
}

TEST_F(Clock, DungeonScreensCloseWhenTheirTimesChange) {
    const auto dungeons = UIMgr::Open<DungeonPanel>();
    logIn("2024-03-05 04:59:58");
    // One second before the reset the screen must still be open, which shows that looking at the
    // clock alone doesn't close it.
    look("2024-03-05 04:59:59");
    EXPECT_TRUE(UIMgr::GetUI<DungeonPanel>());
    look("2024-03-05 05:00:04");
    EXPECT_FALSE(dungeons);
    EXPECT_TRUE(findOne<ToastPanel>());
}

TEST_F(Clock, MinutesAreToldInTurns) {
    std::string turns;
    timeMgr->AddCoreSightAddItemInfo([&](bool first) { turns += first ? "A" : "B"; });
    logIn("2024-03-04 10:00:00");
    // 520 frames of 0.25 seconds are 130 seconds, two full minutes. The server's clock stands
    // still meanwhile, so the minutes are counted from the frames.
    frames(4 * 130, 0.25f);
    EXPECT_EQ(turns, "AB");
    // A call by hand uses the turn that is next, A, without using it up, so the minute that
    // follows is A again.
    timeMgr->CallCurrentCoreSightAlarmCallBack();
    frames(4 * 60, 0.25f);
    EXPECT_EQ(turns, "ABAA");
}

TEST_F(Clock, AlarmsRunUntilTheyAreRemoved) {
    int calls = 0;
    // The callback changes the set of alarms while it runs: it removes itself, hence the single
    // call, and adds one that fails.
    timeMgr->AddTimeAlarmEvent("hud", [&] {
        ++calls;
        timeMgr->RemoveTimeAlarmEvent("hud");
        timeMgr->AddTimeAlarmEvent("broken", [] { raiseMissing("test"); });
    });
    timeMgr->RemoveTimeAlarmEvent("unknown");
    logIn("2024-03-04 10:59:58");
    look("2024-03-04 10:59:59");
    expectLog("missing test");
    // The failure of the added alarm is logged and doesn't keep the hour from being announced.
    EXPECT_EQ(look("2024-03-04 11:00:04"), "11 ");
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace halvard
