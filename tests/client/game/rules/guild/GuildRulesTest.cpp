/*
 * Checks the guild helpers that turn member records, quest shares, level rows and the server clock
 * into texts, rates and permissions. GuildTest supplies the guild, and the tests change its member
 * records or add to them before calling the helpers. Which day a moment belongs to, who leads and
 * who contributed the most are all worked out from that shared state, so the record or clock has
 * to be set first.
 */
#include "client/data/tables/GuildLowData.h"
#include "client/net/protocol/guild_quests.h"
#include "client/ui/guild/GuildTexts.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/GuildTest.h"

namespace halvard {

using namespace UIGuildHelper;

struct GuildRules : GuildTest {
    // The parsed value is dereferenced unchecked, so the text has to be a valid date; "never" may
    // stand in a member's record but not here.
    static void setClock(const char* time) { NetData::instance()->SetServerTime(*DateTime::parse(time)); }
};

TEST_F(GuildRules, DaysBeginAtTheResetHour) {
    // The day changes at 05:00: 04:59 on the 5th still belongs to the 4th. A month later the same
    // day number is a different day, and a day can run across the end of the year. A join date
    // that cannot be read counts as today.
    const struct {
        const char *then, *now;
        bool mayAttend, joinedToday;
    } cases[] = {{"2024-03-04 06:00", "2024-03-04 23:00", false, true},
                 {"2024-03-04 06:00", "2024-03-05 04:59", false, true},
                 {"2024-03-04 06:00", "2024-03-05 05:00", true, false},
                 {"2024-03-04 03:00", "2024-03-04 04:00", true, true},
                 {"2024-03-04 03:00", "2024-03-04 05:00", false, false},
                 {"2024-03-04 06:00", "2024-04-04 06:00", true, false},
                 {"2023-12-31 06:00", "2024-01-01 01:00", false, true},
                 {"never", "2024-03-04 06:00", false, true}};
    const auto mine = guild->GetGuildMemberInfo(1);
    for (const auto& one : cases) {
        SCOPED_TRACE(std::string(one.then) + " to " + one.now);
        setClock(one.now);
        mine->guild_join_dt = mine->last_happy_donation_dt = one.then;
        mine->happy_donation_cnt = 2;
        EXPECT_EQ(IsAttendanceDate(one.then), one.mayAttend);
        EXPECT_EQ(IsJoinDayCheck(), one.joinedToday);
        // The stored count of 2 is valid just for the day of the last donation; on a later day the
        // helper reports 0.
        EXPECT_EQ(GetGuildDonationCurrentCnt(), one.joinedToday ? 2u : 0u);
    }
}

TEST_F(GuildRules, RanksAreNamed) {
    const struct {
        uint32_t legion, position;
        const char* name;
        bool leads;
    } ranks[] = {{0, 4, "No rank", true},
                 {1, 3, "Reservist", true},
                 {3, 2, "2 Soldier", false},
                 {7, 3, "0 Commander", true},
                 {2, 5, "ERROR", false}};
    for (const auto& rank : ranks) {
        // Adding member 1 again has to take effect over the earlier record, since IsGuildLeader()
        // reads the player's own entry. In these rows positions 3 and 4 lead, whatever the legion.
        guild->AddGuildMemberInfo(member(1, "Me", rank.position, rank.legion));
        EXPECT_EQ(GetLegionPosition(rank.legion, rank.position), rank.name);
        EXPECT_EQ(IsGuildLeader(), rank.leads) << rank.name;
    }
}

TEST_F(GuildRules, ExperienceFillsItsLevel) {
    TestRows levels(GuildLowData::GuildLevelInfoList,
                    R"([{"TID_ui": 1}, {"TID_ui": 2, "GuildTotalExp_ul": 100},
                                                          {"TID_ui": 3, "GuildTotalExp_ul": 300}])");
    // The rate is the share of the step between two levels: 250 gives (250 - 100) / (300 - 100) =
    // 0.75. Reaching a level starts again at 0, except at the last one, which keeps measuring from
    // the step before it. So 300 gives 1 and 500 gives 2, without a cap.
    const std::pair<uint64_t, float> rates[] = {{0, 0},       {50, 0.5f}, {100, 0},
                                                {250, 0.75f}, {300, 1},   {500, 2}};
    for (const auto& [exp, rate] : rates) EXPECT_FLOAT_EQ(GetGuildExpRate(exp), rate) << exp;
}

TEST_F(GuildRules, TheFirstOfTheBestContributorsIsNamed) {
    const auto give = [&](uint64_t cuid, uint32_t progress) {
        guild->AddGuildQuestMemberInfo(record<GuildQuestMemberInfo>([&](auto& share) {
            share.unit_gsn = cuid;
            share.quest_progress_2 = progress;
        }));
        return GetQuestContributionStr(0, 0, 36);
    };
    // A share without progress does not make its member a contributor.
    EXPECT_EQ(give(1, 0), "None");
    // Progress 9 against the 36 passed in gives 25.00.
    EXPECT_TRUE(give(2, 9).starts_with("Reservist | Ann | 25.00"));
    // The third member equals the second, and the one found first keeps the place.
    EXPECT_TRUE(give(3, 9).starts_with("Reservist | Ann"));
}

TEST_F(GuildRules, AllRequestsShareOneCoolTime) {
    using enum ECooltimeDefine;
    // The steps add up to 5 seconds, enough for a wait left from earlier to run out.
    frames(20, 0.25f);
    EXPECT_FALSE(IsCoolTime(eCTD_TargetShareCoolTimeSeconds));
    // The question answered with false started the wait, and it holds for a different request too.
    // After 2.5 seconds it still runs; 0.75 seconds later it is over, so being told to wait does
    // not start it anew.
    frames(10, 0.25f);
    EXPECT_TRUE(IsCoolTime(eCTD_GuildRequireInfoCoolTimeSeconds));
    frames(3, 0.25f);
    EXPECT_FALSE(IsCoolTime(eCTD_GuildRequireInfoCoolTimeSeconds));
}

}  // namespace halvard
