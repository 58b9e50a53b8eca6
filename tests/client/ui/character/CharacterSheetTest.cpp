/*
 * Checks the lines of the character's sheet without opening a screen. The tests put bonuses into
 * NetData, wear items or hang buffs on a unit, and replace rows of the game's tables with a few of
 * their own. They then call the functions that build the lists and compare the result joined into
 * one string. That way the order of the lines and the absence of a line are tested along with the
 * numbers.
 */
#include "client/ui/character/CharacterSheet.h"

#include "client/data/tables/CharacterLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/character/StatSources.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "tests/client/game/rules/stats/StatsTest.h"

namespace halvard {

using namespace UIFormula;

struct CharacterSheet : StatsTest {
    // Picks the row of the classes table below, so class 2 and its strength of 18 lie under every
    // sum in these tests.
    CharacterSheet() { net->MainUserInfo->CharacterTid = 102; }

    static std::string written(const SheetLines& lines) {
        return join(lines, ", ", [](const auto& line) { return line.NameStr + "=" + line.ValueStr; });
    }
    // The second argument stands for points that are tried on but not confirmed; they are added to
    // the player's own.
    static std::string sourcesOf(uint32_t stat, uint32_t unconfirmed = 0) {
        return join(GetStatDetailList(stat, unconfirmed, false), ", ",
                    [](const auto& line) { return formatText("{0} {1}", line.StatName, line.StatValue); });
    }

    Ref<NetData> net = NetData::instance();
    TestRows classes{CharacterLowData::CharacterInfoList,
                     R"([{"TID_ui": 102, "ClassType_ui": 2, "Strength_ui": 18}])"};
};

TEST_F(CharacterSheet, TellsWhereAStatComesFrom) {
    EXPECT_EQ(sourcesOf(strength), "Class 18");
    net->MainUserInfo->StrStat = 2;
    setJewel(wear(sword, eEquipSlotType::Sword), ruby);
    setJewel(wear(ring, eEquipSlotType::Ring), ruby, 1);
    // The first counts for every stat and the second for strength alone, so strength gets 1 + 3 =
    // 4 while wisdom, further down, gets 1.
    net->PetCollectionStatusDic[all] = 1, net->ItemCollectionStatusDic[strength] = 3;
    const auto rune = wearRune(fours + 1, 1);
    rune->MainOptionId = plainOption, rune->SubOptionId_1 = 1, rune->SubOptionValue_1 = 4;
    wearRune(fours + 1, 2);
    // Points are 2 confirmed and 1 tried on. The jewels and runes are worn already but have no
    // line until their contents are open.
    EXPECT_EQ(sourcesOf(strength, 1), "Class 18, Points 3, Gear 7, Accessories 5, Collections 4");

    UIContentsDefineSetting::AddServerContentsOpenFlag(~0u);
    EXPECT_EQ(sourcesOf(strength),
              "Class 18, Points 2, Gear 7, Accessories 5, Jewel 12, Rune 104, Collections 4");
    wearRune(fours + 1, 3), wearRune(fours + 2, 4);
    // Entry 5 is the line of the runes, after class, points, gear, accessories and jewels. The
    // bonus of the set comes in with the fourth rune, not before.
    EXPECT_EQ(GetStatDetailList(strength, 0, true)[5].StatValue, 104 + 41) << "the set takes four";
    EXPECT_EQ(sourcesOf(wisdom), "Accessories 2, Collections 1");
}

// Buff 2 is marked for display and refers to both values, 5 - 2 = 3. Buff 1 has no such mark; if
// it counted, its 5 would make the sum 8.
TEST_F(CharacterSheet, CountsOnlyListedBuffs) {
    TestRows buffs(SkillLowData::BuffInfoList, R"([{"TID_ui": 1, "BuffFunctionValue_j": [1]},
        {"TID_ui": 2, "BuffListDisplayType_b": 1, "BuffFunctionValue_j": [1, 2]}])");
    TestRows values(SkillLowData::BuffStatValueInfoList,
                    R"([{"TID_ui": 1, "StatType_ui": 1, "StatValue_i": 5},
                                                             {"TID_ui": 2, "StatType_ui": 2, "StatValue_i": -2}])");
    const auto hero = CharacterMgr::instance()->MainPlayer = SceneObject::create("hero")->add<Unit>();
    hero->buffController = std::make_shared<BuffController>(*hero);
    for (auto row : SkillLowData::BuffInfoList)
        hero->buffController->Buffs.push_back({.m_BuffTableInfo = row});
    EXPECT_EQ(sourcesOf(strength), "Class 18, Buffs 3");
    // The buffs hold rows of the test's table, so they go while that table is still in place.
    hero->buffController->Buffs.clear();
}

// ClassStatView_b is read as bits: class 2 is found in 3 and 2 but not in 5, which drops the third
// row. The smaller order comes first, so critical (2) precedes strength (9), and order 1000 puts
// defence on the second list. Critical is kept in hundredths of a percent, and defence loses its
// fraction.
TEST_F(CharacterSheet, ListsTheStatsOfTheClassInItsOrder) {
    TestRows places(StatInfoLowData::CharacterStatInfoInfoList, R"([
        {"TID_ui": 1, "StatType_ui": 2, "ClassStatView_b": 3, "WarriorStatOrder_ui": 9, "PaladinStatOrder_ui": 1},
        {"TID_ui": 2, "StatType_ui": 32, "ClassStatView_b": 2, "WarriorStatOrder_ui": 2},
        {"TID_ui": 3, "StatType_ui": 3, "ClassStatView_b": 5, "WarriorStatOrder_ui": 3},
        {"TID_ui": 4, "StatType_ui": 37, "ClassStatView_b": 2, "WarriorStatOrder_ui": 1000}])");
    net->PlayerStatusDic = {{critical, 1550.7f}, {defence, 12.9f}};
    EXPECT_EQ(written(GetCharacterInfoDetailStat(1)), "Critical=15.5%, Strength=0");
    EXPECT_EQ(written(GetCharacterInfoDetailStat(2)), "Defence=12");
}

TEST_F(CharacterSheet, ListsWornRunesOnceForEachOption) {
    // The plain option is worn twice but gets one heading. Headings are lines with an empty value.
    for (uint32_t option : {skillOption, plainOption, plainOption}) {
        const auto rune = wearRune(pairs + 1, serial + 1);
        rune->MainOptionId = option, rune->SubOptionId_2 = 2, rune->SubOptionValue_2 = 50;
    }
    EXPECT_EQ(written(GetRuneInfoDetailStat(1)), "Skill: Lightning=, Attack=2.5%, General=, Strength=100");
    EXPECT_EQ(written(GetRuneInfoDetailStat(2)), "Critical=1.5%");
}

TEST_F(CharacterSheet, PreviewMarksWhatPointsWouldChange) {
    TestRows rules(StatInfoLowData::StatDistributionInfoInfoList, R"([
        {"TID_ui": 1, "BaseStatType_ui": 2, "SubStatType_ui": 32, "Statvalue_f": 5, "PerValueNeedTranceInt_b": 1},
        {"TID_ui": 2, "BaseStatType_ui": 2, "SubStatType_ui": 37, "Statvalue_f": 0.5}])");
    // Strength goes from 35 to 37. Critical is 5 * 35 = 175 and then 185, which both show as 1% in
    // whole numbers, so it stays unmarked. Defence goes from 17.5 to 18.5, shown as 17 and 18, so
    // the new value is coloured.
    EXPECT_EQ(written(GetCharacterDistributionInfo(eCharacterStat::STR, 35, 37)),
              "Critical=1%, Defence=[00ff00]18[-]");
}

}  // namespace halvard
