/*
 * Checks the rules for relics that a guild holds: how time becomes rewards and bonuses, who may
 * claim and when, when a relic may be given up, and which badges light. The fixture gives relic 1
 * to the player's guild with the player as its master. The tests then set the server time and
 * small tables and ask the helpers, which read the stores and the configuration.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/relics/RelicRewards.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/relics.h"
#include "client/services/RedDotManager.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/GuildTest.h"

namespace halvard {

using namespace WarPossessionHelper;
using enum eWarPossessionRewardType;

struct RelicRules : GuildTest {
    RelicRules() {
        // With the clock standing still, the server time stays exactly where setClock puts it, so
        // limits can be checked to the second. The destructor lets the clock go again.
        setUtcNow(DateTime(2030, 1, 1));  // the clock stands
        // The store holds this very record, so a test changes the relic by writing to it.
        store->listHolyThingInfo = {relic};
        relic->hallows_id = 1;
        relic->guild_gsn = oak;
        guild->AddGuildMemberInfo(member(1, "Me", uint32_t(eGuildPosition::Master)));
    }
    ~RelicRules() override { setUtcNow({}); }
    static void setClock(const char* time) { NetData::instance()->SetServerTime(*DateTime::parse(time)); }
    // Replaces all claims with one for the player's guild. Its grade 2 matches Grade_ui in the
    // first test's row, which ties the claim to the relic.
    void claimedAt(const char* time, uint32_t minutes) {
        store->listHolyThingRewardInfo = {record<HolyThingRewardInfo>([&](auto& claim) {
            claim.guild_gsn = oak;
            claim.hallows_grade = 2;
            claim.last_reward_dt = time;
            claim.reward_minute = minutes;
        })};
    }

    const Rec<RelicStore> store = RelicStore::instance();
    const Rec<HolyThingInfo> relic = makeRec<HolyThingInfo>();
};

TEST_F(RelicRules, TimeStacksInWholeTermsUpToTheDaysLimit) {
    // Ninety minutes hold one whole term of 3600 seconds, though all 90 count for the day.
    // Eighteen hours are cut to the limit of 21600 seconds, or 360 minutes. In the third case 300
    // minutes are already claimed, so of the 11 hours since then only 60 minutes, or 3600 seconds,
    // still count.
    const struct {
        const char *occupied, *now, *claim;
        uint32_t claimedMinutes;
        int64_t seconds, today;
    } cases[] = {{"2024-03-04 10:00", "2024-03-04 11:30", "1970-01-01", 0, 3600, 90},
                 {"2024-03-04 10:00", "2024-03-05 04:00", "1970-01-01", 0, 21600, 360},
                 {"2024-03-04 06:00", "2024-03-04 23:00", "2024-03-04 12:00", 300, 3600, 360},
                 {"2024-03-04 06:00", "2024-03-05 06:30", "2024-03-05 04:30", 300, 7200, 120},
                 {"2024-03-04 10:00", "2024-03-04 09:59", "1970-01-01", 0, 0, 0},
                 {"1970-01-01 09:00:01", "2024-03-04 10:00", "1970-01-01", 0, 0, 0},
                 {"", "2024-03-04 10:00", "1970-01-01", 0, 0, 0}};
    const TestRows rows(HolyThingLowData::HolyThingInfoInfoList, R"([{"TID_ui": 1, "Grade_ui": 2,
        "OccupationLimitTime_ui": 21600, "OccupationRewardChargeTerm1_ui": 3600, "OccupationRewardItemValue1_ui": 3,
        "OccupationRewardItemValue2_ui": 3}])");
    // In the fourth case the day turns after the claim, so its 300 minutes no longer use up the
    // limit and 04:30 to 06:30 gives the full 7200 seconds. A start that lies ahead, is empty or
    // falls at the very beginning of 1970 gives 0.
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.occupied) + " to " + one.now);
        setClock(one.now);
        relic->occupation_reg_dt = one.occupied;
        claimedAt(one.claim, one.claimedMinutes);
        EXPECT_EQ(GetStackRewardSecond(Reward1, relic), one.seconds);
        EXPECT_EQ(GetHolyThingLimitOccupationMinute(relic), one.today);
        // The row has a value for Reward2 but no charge term, so the result must be 0 and not a
        // division by zero.
        EXPECT_EQ(GetStackRewardValue(Reward2, relic), 0u) << "without a term";
    }
}

TEST_F(RelicRules, WhatFollowsALongTimeBringsMore) {
    const TestRows rows(
        HolyThingLowData::HolyThingInfoInfoList,
        R"([{"TID_ui": 1, "OccupationRewardChargeTerm1_ui": 1800, "OccupationRewardItemValue1_ui": 3}])");
    const auto after = [&](int64_t seconds) {
        relic->occupation_reg_dt = "2024-03-04 06:00";
        NetData::instance()->SetServerTime(*DateTime::parse("2024-03-04 06:00") +
                                           TimeSpan{seconds * TimeSpan::perSecond});
        return GetStackRewardValue(Reward1, relic);
    };
    {
        // These rows live only inside this block, so the last check below runs without them.
        const TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10900003, "ConfigValue_l": 7200},
                                                                 {"TID_ui": 10900004, "ConfigValuePer_f": 10}])");
        // 7200 seconds are four terms of 1800 at 3 each, which makes 12.
        EXPECT_EQ(after(7200), 12u);
        EXPECT_EQ(GetBonusPercentageStr(relic), "+0%") << "only what is longer counts";
        // Only the part past 7200 seconds earns the bonus: two terms give 6, raised by 10% to 6.6
        // and cut to 6, so 12 + 6 is 18.
        EXPECT_EQ(after(10800), 18u);
        EXPECT_EQ(GetBonusPercentageStr(relic), "+10%");
        // Ten terms past the limit give 30, raised to 33, and 12 + 33 is 45. A rounding error that
        // cut 33 to 32 would show here.
        EXPECT_EQ(after(7200 + 10 * 1800), 45u) << "1.1 * 30 is 33";
    }
    EXPECT_EQ(after(10800), 18u) << "without configuration there is no bonus";
}

TEST_F(RelicRules, OnlyTheMasterClaimsAndNotWhileADayBegins) {
    const TestRows rows(HolyThingLowData::HolyThingInfoInfoList,
                        R"([{"TID_ui": 1, "OccupationRewardChargeTerm1_ui": 60}])");
    const TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10900005, "ConfigValue_l": 3600}])");
    relic->occupation_reg_dt = "2024-03-03 12:00";
    // The configured 3600 seconds lie around 05:00, half before and half after. Both ends, 04:30
    // and 05:30, still belong to the closed time.
    for (const auto& [now, isAllowed] : {std::pair("2024-03-04 04:29:59", true),
                                         {"2024-03-04 04:30", false},
                                         {"2024-03-04 05:30", false},
                                         {"2024-03-04 05:30:01", true}}) {
        setClock(now);
        EXPECT_EQ(isPossibleRewardGetTime(relic, false), isAllowed) << now;
    }
    // The clock still stands at 05:30:01 from the loop, outside the closed time. The relic has
    // been held for one second, less than its term of 60, so there is nothing to claim.
    relic->occupation_reg_dt = "2024-03-04 05:30";
    EXPECT_FALSE(isPossibleRewardGetTime(relic, true));
    EXPECT_EQ(refusal(), text(10021033));

    EXPECT_TRUE(isGetRewardPossible(relic, false));
    // Adding a member with the same id replaces the entry, so the player is no longer the master.
    guild->AddGuildMemberInfo(member(1, "Me", uint32_t(eGuildPosition::Commander)));
    EXPECT_FALSE(isGetRewardPossible(relic, true));
    EXPECT_EQ(refusal(), text(10021030));
    // The player is still no master, yet the message is now about the owner, so ownership is
    // checked before the position.
    relic->guild_gsn = oak + 1;
    EXPECT_FALSE(isGetRewardPossible(relic, true));
    EXPECT_EQ(refusal(), text(10021029));
}

TEST_F(RelicRules, ARelicIsGivenUpHealthyAndWithoutItsShield) {
    const TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10900002, "ConfigValuePer_f": 30}])");
    setClock("2024-03-04 12:00");
    // The shield must have ended before now; an end exactly at now is still too early. Health of
    // exactly 30% is enough, 299 of 1000 is 29.9% and is not, and 0 of 0 must count as no health.
    const DateTime now(2024, 3, 4, 12), before = now - TimeSpan{TimeSpan::perSecond};
    EXPECT_TRUE(isGiveUpTime(relic, before, GetHolyThingHpPer(30, 100)));
    EXPECT_FALSE(isGiveUpTime(relic, before, GetHolyThingHpPer(299, 1000)));
    EXPECT_FALSE(isGiveUpTime(relic, before, GetHolyThingHpPer(0, 0)));
    EXPECT_FALSE(isGiveUpTime(relic, now, 1));
}

TEST_F(RelicRules, BadgesShowWhatThePlayerHasNotSeen) {
    using enum ERedDotPoints;
    using RedDotManager::IsShowRedDot;
    const TestRows rows(HolyThingLowData::HolyThingInfoInfoList, R"([{"TID_ui": 1}, {"TID_ui": 2}])");
    const TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10900001, "ConfigValue_l": 1}])");
    guild->m_GuildInfo->Level = 1;
    const auto inMenu = [] { return IsShowRedDot(HUD_MENU_WARPOSSESSION, 0); };

    // With the content closed the tab item is marked all the same, but the menu badge stays dark.
    UIContentsDefineSetting::AddServerContentsOpenFlag(0);
    RedDotManager::Init();
    EXPECT_TRUE(IsShowRedDot(HUD_MENU_WARPOSSESSION_RELIC_TAB_ITEM, 2));
    EXPECT_FALSE(inMenu()) << "nobody could put it out";
    RedDotManager::Clear();

    UIContentsDefineSetting::AddServerContentsOpenFlag(~0u);
    RedDotManager::Init();
    EXPECT_TRUE(inMenu());
    EXPECT_TRUE(IsShowRedDot(HUD_MENU_WARPOSSESSION_OCCUPATION_TAB_ITEM, 1));
    // Both rules light the menu, so both have to be put out before it goes dark.
    RedDotManager::DisableEvent(ERedDotEvents::WARPOSSESSION_RELIC);
    RedDotManager::DisableEvent(ERedDotEvents::WARPOSSESSION_OCCUPATION);
    EXPECT_FALSE(inMenu());

    // The notice names no guild, so relic 1 is no longer held: its occupation badge stays out
    // while the menu lights again for the change.
    receiveAs<NotiChangeGuildHolyThing>([](auto& notice) {
        notice.HolyThinginfo = record<HolyThingInfo>([](auto& thing) { thing.hallows_id = 1; });
    });
    EXPECT_TRUE(inMenu());
    EXPECT_FALSE(IsShowRedDot(HUD_MENU_WARPOSSESSION_OCCUPATION_TAB_ITEM, 1));
    // The menu badge follows only once the event tells the rules that the guild data has changed.
    guild->m_GuildInfo = nullptr;
    fire(GuildDataUpdateEvent);
    EXPECT_FALSE(inMenu()) << "only guilds get there";
    RedDotManager::Clear();
}

}  // namespace halvard
