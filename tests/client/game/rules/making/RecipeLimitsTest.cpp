/*
 * Checks when a recipe is closed to the player, by guild position and by end date. Each case
 * changes a few fields of an otherwise zeroed recipe through isOpen, which asks limitsOf for the
 * verdict.
 */
#include "client/game/rules/making/RecipeLimits.h"

#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/time/Dates.h"
#include "tests/client/game/GuildTest.h"

namespace halvard {
namespace {

struct RecipeLimitsTest : GuildTest {
    static bool isOpen(const auto& change) {
        MakeItemLowData::MakeItemInfoInfo recipe{};
        // Type 1 admits everyone, so the date cases do not depend on the guild. The change runs
        // afterwards and may overwrite it.
        recipe.MakeLimitPlayerType = 1;
        change(recipe);
        return !limitsOf(recipe).isClosed;
    }
};

TEST_F(RecipeLimitsTest, WhoMayMakeIt) {
    // The values are bits that add up: leaders is 2 + 4, and members is 2 + 4 + 8. Unlike anyone,
    // members leaves out a player without a guild.
    enum { nobody = 0, anyone = 1, masters = 2, commanders = 4, leaders = 6, members = 14 };
    const struct {
        uint32_t makers;
        std::vector<uint32_t> positions;  // of those who may: 0 has no guild, 4 is its master
    } cases[] = {{nobody, {}},      {anyone, {0, 1, 2, 3, 4}}, {masters, {4}},
                 {commanders, {3}}, {leaders, {3, 4}},         {members, {1, 2, 3, 4}}};
    for (const auto& test : cases) {
        std::vector<uint32_t> admitted;
        for (uint32_t position = 0; position <= 4; ++position) {
            guild->GuildMemberInfos = {member(1, "Me", position)};
            if (isOpen([&](auto& recipe) { recipe.MakeLimitPlayerType = test.makers; }))
                admitted.push_back(position);
        }
        EXPECT_EQ(admitted, test.positions) << test.makers;
    }
}

TEST_F(RecipeLimitsTest, UntilWhen) {
    // Both dates are taken from the server time, so the cases hold on whatever day the test runs.
    const std::string tomorrow = (UILogic::serverTime() + TimeSpan::fromDays(1)).text(),
                      yesterday = (UILogic::serverTime() - TimeSpan::fromDays(1)).text();
    // An empty date, "0" and "1970-01-01" all mean that there is no end, although the last one is
    // in the past. FurtherNotice must not change any result.
    const struct {
        std::string end;
        bool isOpen;
    } cases[] = {{"", true}, {"0", true}, {"1970-01-01", true}, {tomorrow, true}, {yesterday, false}};
    for (const auto& test : cases)
        for (uint32_t furtherNotice : {0, 1})
            EXPECT_EQ(isOpen([&](auto& recipe) {
                          recipe.EndDate = test.end;
                          recipe.FurtherNotice = furtherNotice;
                      }),
                      test.isOpen)
                << test.end;
}

}  // namespace
}  // namespace halvard
