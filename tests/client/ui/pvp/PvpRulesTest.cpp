/*
 * Checks the rules behind the PvP screens without opening them: grade, colour and bar of a
 * tendency, the bands of ranks that earn a reward, and what the prison changes. Small tables take
 * the place of the game's data, so the expected values follow from the rows in the test.
 */
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/PVPLowData.h"
#include "client/data/tables/RankingLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/ui/pvp/PvpCalls.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/pvp/UIPVPHelper.h"
#include "client/world/units/Unit.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {

using namespace UIPVPHelper;
using PvpRules = SocialTest;

TEST_F(PvpRules, TendencyHasAGradeAColourAndABar) {
    // The third grade runs downwards, from -1 to -200, so its maximum is the lower number. A
    // search that expects the minimum to be the smaller one would miss it.
    TestRows grades(PVPLowData::TendencyInfoInfoList, R"([
        {"TID_ui": 1, "TendencyType_b": 0, "MinTendencyPoint_i": 10, "MaxTendencyPoint_i": 100},
        {"TID_ui": 2, "TendencyType_b": 1, "MinTendencyPoint_i": 0, "MaxTendencyPoint_i": 9},
        {"TID_ui": 3, "TendencyType_b": 2, "MinTendencyPoint_i": -1, "MaxTendencyPoint_i": -200}])");
    TestRows config(
        ConfigLowData::ConfigInfoList,
        R"([{"TID_ui": 10000033, "ConfigValue_l": 1}, {"TID_ui": 10000034, "ConfigValue_l": 3}])");
    const struct {
        int32_t tendency;
        uint32_t grade;
        Color colour;
        // The bar is the tendency divided by the grade's maximum: 50 of 100 fills 0.5, and -100 of
        // -200 does too. Values past the end keep the outermost grade and are not cut off, so 150
        // gives 1.5 and -400 gives 2. Zero has a full bar.
        float fill;
    } cases[] = {{150, 1, rgb(70, 90, 255), 1.5f},
                 {50, 1, rgb(162, 172, 255), 0.5f},
                 {0, 2, rgb(255, 255, 255), 1},
                 {-100, 3, rgb(255, 142, 142), 0.5f},
                 {-400, 3, rgb(255, 30, 30), 2}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.tendency);
        const auto grade = GetTendencyInfo(one.tendency);
        EXPECT_EQ(grade->TID, one.grade);
        EXPECT_EQ(GetTendencyColorType(one.tendency, grade), one.colour);
        EXPECT_FLOAT_EQ(GetTendencyGraphFillAmountValue(grade, one.tendency), one.fill);
    }
}

TEST_F(PvpRules, RewardsComeInBandsOfRanks) {
    // Covers a single rank, a pair, no ranks and three numbers.
    TestRows rewards(RankingLowData::RankingRewardInfoList, R"([
        {"TID_ui": 1, "RankingType_b": 6, "Ranking_j": [5]}, {"TID_ui": 2, "RankingType_b": 6, "Ranking_j": [11, 20]},
        {"TID_ui": 3, "RankingType_b": 6}, {"TID_ui": 4, "RankingType_b": 6, "Ranking_j": [21, 30, 40]}])");
    std::string bands;
    for (const auto& band : GetPVPRankingBuffInfoList())
        bands += std::to_string(band.RankMin) + "-" + std::to_string(band.RankMax) + " ";
    // A pair is read as first and last rank. A single number is a band of its own, a row without
    // ranks is left out, and of three numbers only the first counts, hence 21-21.
    EXPECT_EQ(bands, "5-5 11-20 21-21 ");
}

TEST_F(PvpRules, ThePrisonHidesNamesAndForbidsRevenge) {
    TestRows stages(StageLowData::StageInfoInfoList, R"([{"TID_ui": 9, "StageType_b": 2}])");
    const auto other = SceneObject::create("other")->add<Unit>();
    other->MyUnitInfo = record<UnitInfo>([](auto& unit) { unit.NickName = "Ann"; });
    // Sets both tendencies before asking, so a case depends on nothing but its own two numbers and
    // the stage.
    const auto nameFor = [&](int32_t mine, int32_t theirs) {
        me->iTendency = mine;
        other->MyUnitInfo->iTendency = theirs;
        return GetPrisonTargetNameStr(other);
    };
    EXPECT_EQ(nameFor(-1, 0), "Ann");
    // Moves the player to the prison stage from the table. There a player below zero sees no
    // names: others are hunters, or prisoners if they are below zero too. A player at zero still
    // sees the name.
    me->LastStageId = 9;
    EXPECT_EQ(nameFor(-1, 0), "Hunter");
    EXPECT_EQ(nameFor(-1, -1), "Prisoner");
    EXPECT_EQ(nameFor(0, -1), "Ann");

    UILogic::ServerPvpRevenge(1, [&](bool ok) { called = ok ? "ok" : "failed"; });
    // The callback runs at once with a failure, and no request leaves the client.
    EXPECT_EQ(called, "failed");
    EXPECT_TRUE(sent.empty());
}

}  // namespace halvard
