/*
 * Fills single tables with made-up rows and checks which of them the lookups pick. The rows go
 * through TestRows into lists that the whole program shares, the lookups read those lists, and the
 * tests compare mostly TIDs, in the order in which they come back. Several tests first ask with no
 * rows in place, so they count on their tables being empty at the start. The rows are chosen so
 * that a near miss, such as another type, a repeated id or an unreadable number, would change the
 * answer.
 */
#include "client/data/Lookups.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "client/data/ChatLookups.h"
#include "client/data/EventLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/QuestLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/AmbLowData.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ChattingLowData.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/GuildLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ItemMixLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/RankingLowData.h"
#include "client/data/tables/SeasonLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/data/tables/StageLowData.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

using namespace LowDataMgr;
// 0 for an empty row.
uint32_t id(auto row) {
    // A row without a TID would look the same as no row, so the test of experience compares Level
    // instead.
    return row ? row->TID : 0;
}

TEST(Lookups, FindRowsByColumns) {
    TestRows dungeons(StageLowData::DungeonInfoInfoList, R"([
        {"TID_ui": 30, "StageGroup_ui": 7, "DungeonType_b": 1, "DungeonCategory_b": 2},
        {"TID_ui": 10, "StageGroup_ui": 7, "DungeonType_b": 1, "DungeonCategory_b": 2},
        {"TID_ui": 20, "StageGroup_ui": 7, "DungeonType_b": 1, "DungeonCategory_b": 3}])");
    // The list comes back by TID, although 30 stands before 10 in the text. The lookup of a single
    // row by its group takes the first row of the text, hence 30.
    EXPECT_EQ(ids(GetDungeonInfoList(1, 2)), (Ids{10, 30}));
    EXPECT_TRUE(GetDungeonInfoList(1, 4).empty());
    // Cut to one byte, 257 would become 1 and match rows 10 and 30, so the argument has to be
    // compared at its full width.
    EXPECT_TRUE(GetDungeonInfoList(257, 2).empty()) << "the column holds one byte";
    EXPECT_EQ(id(GetDungeonInfo_StageGroup(7)), 30);
    EXPECT_FALSE(GetDungeonInfo_StageGroup(8));

    TestRows runes(SoulLowData::SoulEnchantInfoList, R"([
        {"TID_ui": 5, "ItemGrade_b": 2, "EnchantStep_b": 1, "NextEnchantStep_b": 2},
        {"TID_ui": 4, "ItemGrade_b": 2, "EnchantStep_b": 1, "NextEnchantStep_b": 3}])");
    // Both rows have grade 2 and step 1. The first in the text wins, not the one with the smaller
    // TID; only the next step tells them apart.
    EXPECT_EQ(id(GetSoulEnchantInfo(2, 1)), 5);
    EXPECT_EQ(id(GetSoulNextEnchantInfo(2, 3)), 4);

    TestRows motions(EffectLowData::AniFXInfoList, R"([
        {"TID_ui": 1, "AniFxGroup_ui": 9, "AniName_c": "hit", "UnitAniListID_ui": 3, "NormalAttackConditionNum_ui": 1},
        {"TID_ui": 2, "AniFxGroup_ui": 9, "AniName_c": "hit", "UnitAniListID_ui": 3, "NormalAttackConditionNum_ui": 1}])");
    // The two rows differ in nothing but their TID. The hit direction takes the first match and
    // GetAniFXInfo the last, whether the motion is given by name or by its attack number. Names
    // are compared with their case.
    EXPECT_EQ(id(GetHitDirectionInfo("hit")), 1);
    EXPECT_EQ(id(GetAniFXInfo(9, "hit", 3)), 2);
    EXPECT_EQ(id(GetAniFXInfo(9, 1, 3)), 2);
    EXPECT_FALSE(GetAniFXInfo(9, "Hit", 3));
}

TEST(Lookups, FindRowsForAListOfIds) {
    TestRows npcs(NpcLowData::NpcInfoInfoList, R"([{"TID_ui": 3}, {"TID_ui": 7}])");
    // The result follows the ids asked for, not the table: 99 has no row and is left out, and 7
    // comes twice because it was asked for twice.
    EXPECT_EQ(ids(GetNpcInfoInfoList(Ids{7, 99, 3, 7})), (Ids{7, 3, 7}));
}

TEST(Lookups, FindRowsByAPartOfACell) {
    TestRows sounds(AmbLowData::AMBInfoInfoList, R"([
        {"TID_ui": 1, "AMBType_b": 1, "AMBTargetTID_j": [10, 11], "AMBSound_c": "wind"},
        {"TID_ui": 2, "AMBType_b": 4, "AMBTargetTID_j": [10], "AMBSound_c": "growl"},
        {"TID_ui": 3, "AMBType_b": 5, "AMBTargetTID_j": [12]},
        {"TID_ui": 4, "AMBType_b": 1, "AMBTargetTID_j": 0}])");
    // Type and target must both match. Target 10 stands in rows 1 and 2, and type 4 selects the
    // second; target 11 belongs to type 1 only, so type 4 gets an empty name.
    EXPECT_EQ(GetSoundFilename(1, 11), "wind");
    EXPECT_EQ(GetSoundFilename(4, 10), "growl");
    EXPECT_EQ(GetSoundFilename(4, 11), "");
    // Row 3 has exactly this type and target, and still no row is expected for type 5.
    EXPECT_FALSE(GetAmbSoundInfo(5, 12));

    TestRows words(ChattingLowData::ChatFilterInfoList, R"([
        {"TID_ui": 1, "Text_c": "바보"}, {"TID_ui": 2, "Text_c": ""}, {"TID_ui": 3, "Text_c": "바지"}])");
    // Words are grouped by their first whole character, not by their first byte, so both words
    // that begin with it are found.
    EXPECT_EQ(ids(ChatFilterInfoDic(U'바')), (Ids{1, 3}));
    EXPECT_TRUE(ChatFilterInfoDic(U'\0').empty()) << "masking an empty word would never end";

    // A page is found by its first list only.
    TestRows quests(QuestLowData::QuestInfoList,
                    R"([{"TID_ui": 7, "QuestType_b": 1, "QuestGroup_ui": 4, "QuestNo_ui": 3}])");
    TestRows pages(QuestLowData::QuestUIInfoList, R"([
        {"TID_ui": 1, "QuestType_b": 1, "Quest1_j": [6, 7]},
        {"TID_ui": 2, "QuestType_b": 1, "Quest1_j": [7], "Quest2_j": [8]},
        {"TID_ui": 3, "QuestType_b": 1, "Quest1_j": [7, "x"]}])");
    // Pages 1, 2 and 3 all name quest 7 in their first list. By TID the first page wins; by type,
    // group and number, which are those of quest 7, page 2 is expected, so the two lookups can't
    // replace each other.
    EXPECT_EQ(id(GetQuestUIInfoByQuestTid(7)), 1);
    EXPECT_EQ(id(GetQuestUIInfo(1, 4, 3)), 2);
    EXPECT_FALSE(GetQuestUIInfoByQuestTid(8));
    // The "x" of page 3 counts as 0 when read as a number, so a search for quest 0 must not end at
    // that page.
    EXPECT_FALSE(GetQuestUIInfoByQuestTid(0));
    EXPECT_FALSE(GetQuestUIInfo(2, 4, 3));
}

TEST(Lookups, LevelOfExperience) {
    // With no rows the level is still 1, but there is no row to go with it.
    EXPECT_EQ(GetLevel(5), 1);
    EXPECT_FALSE(GetExpInfo(5));
    TestRows levels(ExpLowData::ExpInfoList, R"([
        {"Level_ui": 1, "TotalExp_ul": 0, "NeedExp_ul": 100, "GetStatType1_ui": 5, "GetStatValue1_s": 30000},
        {"Level_ui": 2, "TotalExp_ul": 150, "NeedExp_ul": 150, "GetStatType2_ui": 5, "GetStatValue2_s": 30000},
        {"Level_ui": 3, "TotalExp_ul": 300, "NeedExp_ul": 18446744073709551615, "GetStatValue3_s": 9}])");
    // Level 1 covers 0 to 99 and level 2 starts at 150, so 120 keeps level 1 but has no row. For
    // level 3 the sum 300 + 18446744073709551615 would wrap round to 299, and the largest
    // experience must still find its row. The stats of all levels reached add up: 30000 + 30000 =
    // 60000, more than a signed 16-bit number can hold. The value 9 of level 3 has no stat type
    // and is left out.
    const struct {
        uint64_t exp;
        uint32_t level, row;
        int32_t stat;
    } cases[] = {{0, 1, 1, 30000},   {99, 1, 1, 30000},  {120, 1, 0, 30000},       {150, 2, 2, 60000},
                 {299, 2, 2, 60000}, {300, 3, 3, 60000}, {UINT64_MAX, 3, 3, 60000}};
    for (const auto& [exp, level, row, stat] : cases) {
        auto found = GetExpInfo(exp);
        EXPECT_EQ(GetLevel(exp), level) << exp;
        EXPECT_EQ(found ? found->Level : 0, row) << exp;
        EXPECT_EQ(GetCurrentTotalExpStatDic(exp), (std::map<uint32_t, int32_t>{{5, stat}})) << exp;
    }
}

TEST(Lookups, HairOfAnotherColour) {
    TestRows styles(CharacterLowData::CharacterCustomizingInfoList, R"([
        {"TID_ui": 1, "RaceType_b": 1, "PartsOrder_ui": 1, "HairColorNum_ui": 1},
        {"TID_ui": 2, "RaceType_b": 2, "PartsOrder_ui": 1, "HairColorNum_ui": 2},
        {"TID_ui": 3, "RaceType_b": 1, "PartsOrder_ui": 2, "HairColorNum_ui": 2},
        {"TID_ui": 4, "RaceType_b": 1, "PartsOrder_ui": 1, "HairColorNum_ui": 2},
        {"TID_ui": 5, "RaceType_b": 1, "PartsOrder_ui": 2, "HairColorNum_ui": 1, "ConditionFaceID_ui": 8},
        {"TID_ui": 6, "RaceType_b": 1, "PartsOrder_ui": 9, "HairColorNum_ui": 2, "ConditionFaceID_ui": 8}])");
    // Row 4 shares race and order with row 1. Row 2 has the right colour and order but another
    // race.
    EXPECT_EQ(id(GetCharacterCustomizingInfo_HairColor(1, 2)), 4);
    // Row 3 has the race, order and colour that fit row 5, but not its face, so row 6 is taken
    // although its order is 9 and not 2.
    EXPECT_EQ(id(GetCharacterCustomizingInfo_HairColor(5, 2)), 6) << "goes with the same face";
    // Rows 3 and 5 both have race 1 and order 2; only row 5 also has the colour number of row 1.
    EXPECT_EQ(ids(GetCharacterCustomizingInfo_HairList(1, 2)), Ids{5});
    EXPECT_TRUE(GetCharacterCustomizingInfo_HairList(99, 1).empty());
}

TEST(Lookups, SkillsOfAMonster) {
    EXPECT_TRUE(GetMonsterSkillTIDList(1).empty());
    TestRows patterns(MonsterLowData::MonsterAIInfoList, R"([
        {"TID_ui": 1, "AIGroup_ui": 1, "UseSkill_j": [0, 5]},
        {"TID_ui": 2, "AIGroup_ui": 1, "UseSkill_j": [6, 5]},
        {"TID_ui": 3, "AIGroup_ui": 1, "UseSkill_j": [7, 6]}])");
    // Row 1 starts with 0 and adds nothing, otherwise its 5 would come first. Row 2 gives 6 and 5,
    // row 3 adds 7, and its 6 is already there.
    EXPECT_EQ(GetMonsterSkillTIDList(1), (Ids{6, 5, 7}));
}

TEST(Lookups, EnchantLevelOfEquipment) {
    TestRows equips(EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "EquipEnchantOption_j": [11, 12, "x"]}, {"TID_ui": 2, "EquipEnchantOption_j": [0]}])");
    TestRows steps(EquipLowData::EquipEnchantInfoList,
                   R"([{"TID_ui": 11, "EquipOption_ui": 21}, {"TID_ui": 12, "EquipOption_ui": 22}])");
    TestRows options(EquipLowData::EquipOptionInfoList, R"([{"TID_ui": 21}, {"TID_ui": 22}])");
    // The level is a position in the option list: level 1 of equipment 1 gives step 12, which
    // leads to option 22. Level 2 hits the "x", which is no id, and level 3 is past the end. The
    // largest level would turn into -1 as a signed index, and JsonCustomData throws for an index
    // out of range, so the lookup has to check it first. Equipment 2 has no real step and
    // equipment 3 has no row.
    const struct {
        uint32_t equip, level, option;
    } cases[] = {{1, 0, 21}, {1, 1, 22}, {1, 2, 0}, {1, 3, 0}, {1, UINT32_MAX, 0}, {2, 0, 0}, {3, 0, 0}};
    for (const auto& [equip, level, option] : cases)
        EXPECT_EQ(id(GetEquipOptionInfoByEquipTid(equip, level)), option) << equip << " at " << level;
}

TEST(Lookups, MixOfPoints) {
    TestRows mixes(ItemMixLowData::ItemMixInfoList, R"([
        {"TID_ui": 1, "PointRange_j": [5]}, {"TID_ui": 2, "PointRange_j": [0, 10]},
        {"TID_ui": 3, "PointRange_j": [10, 20]}, {"TID_ui": 4, "PointRange_j": [21, 30, 40]}])");
    // Both ends belong to a range, and where two ranges share the 10 the earlier row wins. A list
    // of one or three numbers is no range: 5 goes to row 2, not row 1, and 21 finds nothing.
    const std::pair<uint32_t, uint32_t> cases[] = {{0, 2}, {5, 2}, {10, 2}, {11, 3}, {20, 3}, {21, 0}};
    for (auto [points, mix] : cases) EXPECT_EQ(id(GetItemMixInfo(points)), mix) << points;
}

TEST(Lookups, CurrenciesOfSales) {
    TestRows items(ItemLowData::ItemInfoInfoList,
                   R"([{"TID_ui": 1, "SellPriceItem_ui": 5}, {"TID_ui": 2, "SellPriceItem_ui": 3}])");
    TestRows jewels(JewelLowData::JewelEnchantInfoList,
                    R"([{"TID_ui": 1, "SellPriceItem_ui": 5}, {"TID_ui": 2, "SellPriceItem_ui": 0}])");
    // Currencies of items and jewels are merged in rising order, each of them once; 0 means no
    // currency and is dropped.
    EXPECT_EQ(GetCachingSellPriceItemTids(), (Ids{3, 5}));
}

TEST(Lookups, CollectionSlotsOfAnItem) {
    TestRows conditions(ItemCollectionLowData::ItemCollectionConditionInfoList, R"([
        {"TID_ui": 1, "ConditionItemID_ui": 40, "SubstitutionConditionID_j": [3]},
        {"TID_ui": 2, "ConditionItemID_ui": 40},
        {"TID_ui": 3, "ConditionItemID_ui": 41, "ConditionEquipEnchant_b": 5}])");
    TestRows collections(ItemCollectionLowData::ItemCollectionInfoList, R"([
        {"TID_ui": 90, "CollectionConditionID_j": [1, 99, 2, 1]}, {"TID_ui": 91, "CollectionConditionID_j": [3]}])");
    using Slots = std::vector<ItemCollectionSlot>;
    // Conditions 1 and 2 ask for item 40. A slot is the position in the collection's list, so the
    // unknown condition 99 still takes up slot 1, and condition 1 gives both slot 0 and slot 3.
    EXPECT_EQ(ItemCollectionDic(40, 0), (Slots{{90, 0}, {90, 2}, {90, 3}}));
    // Item 41 meets condition 3, which may also stand in for condition 1, so it fills the slots of
    // condition 1 in collection 90 as well. This doesn't work the other way round: item 40 gets no
    // slot in collection 91.
    EXPECT_EQ(ItemCollectionDic(41, 5), (Slots{{90, 0}, {90, 3}, {91, 0}}));
    // Condition 3 wants enchant 5, so 4 gives nothing, while a call without an enchant finds the
    // same slots as 5.
    EXPECT_EQ(ItemCollectionDic(41, 4), Slots());
    EXPECT_EQ(ItemCollectionDic(41), ItemCollectionDic(41, 5));
}

TEST(Lookups, MainOptionsOfAClass) {
    TestRows options(SoulLowData::SoulMainOptionGroupInfoList, R"([
        {"TID_ui": 1, "GroupID_ui": 5, "ClassType_ui": 4}, {"TID_ui": 2, "GroupID_ui": 5},
        {"TID_ui": 3, "GroupID_ui": 5, "ClassType_ui": 1}, {"TID_ui": 4, "GroupID_ui": 6}])");
    // Row 2 names no class and serves all of them. In the list it comes before the row of the
    // class itself, against the order of the text.
    EXPECT_EQ(ids(GetSoulMainOptionGroupInfoList_GroupID(5, eClassType::Archer)), (Ids{2, 1}));
    EXPECT_EQ(ids(GetSoulMainOptionGroupInfoList_GroupID(5, eClassType::None)), Ids{2});
    // The lookup of a single row prefers the class's own row and falls back to the general one, as
    // for the Paladin.
    EXPECT_EQ(id(GetSoulMainOptionGroupInfo_GroupID(5, eClassType::Archer)), 1);
    EXPECT_EQ(id(GetSoulMainOptionGroupInfo_GroupID(5, eClassType::Paladin)), 2);
}

TEST(Lookups, GuildLevelOfExperience) {
    EXPECT_FALSE(GetGuildLevelInfo(5));
    TestRows levels(GuildLowData::GuildLevelInfoList, R"([
        {"TID_ui": 1, "GuildTotalExp_ul": 10}, {"TID_ui": 2, "GuildTotalExp_ul": 1000},
        {"TID_ui": 3, "GuildTotalExp_ul": 5000}])");
    // A level holds from its own total up to the next one. Experience below the first total, 10,
    // still gets the first level, and experience beyond the last total keeps the last.
    const std::pair<uint64_t, uint32_t> cases[] = {{0, 1},    {999, 1},  {1000, 2},
                                                   {4999, 2}, {5000, 3}, {1000000, 3}};
    for (auto [exp, level] : cases) EXPECT_EQ(id(GetGuildLevelInfo(exp)), level) << exp;
}

TEST(Lookups, RewardOfARank) {
    TestRows rewards(RankingLowData::RankingRewardInfoList, R"([
        {"TID_ui": 1, "RankingType_b": 6, "Ranking_j": 0}, {"TID_ui": 2, "RankingType_b": 6, "Ranking_j": [1]},
        {"TID_ui": 6, "RankingType_b": 6, "Ranking_j": [20, "x"]}, {"TID_ui": 3, "RankingType_b": 6, "Ranking_j": [2, 3]},
        {"TID_ui": 4, "RankingType_b": 6, "Ranking_j": [10, 0]}, {"TID_ui": 5, "RankingType_b": 7, "Ranking_j": [11]}])");
    // Rank 4 is named in no list and shares the reward of rank 10. Rank 0 finds nothing although
    // rows 1 and 4 contain a 0, and rank 11 finds nothing because row 5 belongs to another type
    // and row 6 has an unreadable end.
    const std::pair<uint32_t, uint32_t> cases[] = {{0, 0}, {1, 2}, {2, 3}, {3, 3}, {4, 4}, {10, 4}, {11, 0}};
    for (auto [rank, reward] : cases) EXPECT_EQ(id(GetRankingReward(6, rank)), reward) << rank;
}

TEST(Lookups, SeasonAtADate) {
    TestRows seasons(SeasonLowData::SeasonInfoList, R"([
        {"TID_ui": 1, "StartDate_j": [2021, 1, 1]}, {"TID_ui": 2, "StartDate_j": [2021, 6, 1], "StartTime_ui": 12},
        {"TID_ui": 3, "StartDate_j": [2021, 2, 30]}, {"TID_ui": 4, "StartDate_j": ["soon", 1, 1]},
        {"TID_ui": 5, "StartDate_j": [2021]}, {"TID_ui": 6, "StartDate_j": [2021, 4294967295, 4294967295]}])");
    // The season is the last one that has begun. Season 2 starts at 12 o'clock, so a minute
    // earlier season 1 still runs. Rows 3 to 6 have a day that doesn't exist, a word, a date cut
    // short and numbers far out of range; they must be passed over without stopping the search.
    const std::pair<DateTime, uint32_t> cases[] = {
        {{2020, 12, 31}, 0}, {{2021, 1, 1}, 1}, {{2021, 6, 1, 11, 59}, 1}, {{2021, 6, 1, 12}, 2}};
    for (auto [date, season] : cases) EXPECT_EQ(id(GetSeasonInfoByDateTime(date)), season) << date.text();
}

TEST(Lookups, AreaAtAPosition) {
    TestRows areas(StageLowData::StageAreaInfoList, R"([
        {"TID_ui": 1}, {"TID_ui": 2}, {"TID_ui": 3, "AreaType_b": 1}, {"TID_ui": 4}])");
    MapAreaDataDic[7] = {{.AreaTID = 1, .Radius = 10},
                         {.AreaTID = 2, .Radius = 10, .CenterPos_X = 10},
                         {.AreaTID = 3, .Radius = 2, .CenterPos_X = 20},
                         {.AreaTID = 4, .Radius = 0, .CenterPos_X = 50},
                         {.AreaTID = 9, .Radius = 1, .CenterPos_X = 2}};
    // The nearest centre wins among the areas that contain the point, and the height of 500
    // doesn't count. At 5 areas 1 and 2 are equally near and the first is kept; at 6 area 2 is
    // nearer. At 2 the centre of area 9 is nearest, but that area has no row. The edge belongs to
    // the area, as at 18 and -10, and a radius of 0 contains nothing, not even its centre.
    const std::pair<float, uint32_t> cases[] = {{0, 1},  {2, 1},  {5, 1},   {6, 2},  {18, 3},
                                                {20, 3}, {50, 0}, {-10, 1}, {-11, 0}};
    for (auto [x, area] : cases) EXPECT_EQ(id(GetStageAreaInfo(7, Vec3(x, 500, 0))), area) << x;
    EXPECT_FALSE(GetStageAreaInfo(8, Vec3(0)));
    // The areas were put in by hand and not through TestRows, so they have to be removed by hand
    // too.
    MapAreaDataDic.clear();
}

TEST(Lookups, TabsOfAShop) {
    TestRows products(ShopLowData::ShopInfoInfoList, R"([
        {"TID_ui": 1, "CategoryNum_ui": 5, "SubCategoryNum_ui": 2, "ProductOnFlagIndex_ui": 9},
        {"TID_ui": 2, "CategoryNum_ui": 4, "SubCategoryNum_ui": 1, "ProductOnFlagIndex_ui": 8},
        {"TID_ui": 3, "CategoryNum_ui": 5, "SubCategoryNum_ui": 2, "ProductOnFlagIndex_ui": 7},
        {"TID_ui": 4, "CategoryNum_ui": 5, "SubCategoryNum_ui": 2, "ProductOnFlagIndex_ui": 9},
        {"TID_ui": 5, "CategoryNum_ui": 5, "SubCategoryNum_ui": 2, "ProductOnFlagIndex_ui": 8,
         "ConditoinPrePurchasedProduct_ui": 1, "ConditionPrePurchasedProductCount_ui": 3},
        {"TID_ui": 6, "ShopType_b": 3, "CategoryNum_ui": 5, "SubCategoryNum_ui": 4, "ProductOnFlagIndex_ui": 8},
        {"TID_ui": 7, "CategoryNum_ui": 5, "SubCategoryNum_ui": 1, "ProductOnFlagIndex_ui": 8},
        {"TID_ui": 8, "CategoryNum_ui": 5, "SubCategoryNum_ui": 1, "ProductOnFlagIndex_ui": 16}])");
    const ShopInfoProductFlagList onSale{{0, 0b11}};  // 8 and 9
    // The shop asks for this count through a lambda that holds it by reference, so a new value
    // takes effect at the next call. Product 5 needs three purchases of product 1: two hide it,
    // three show it.
    uint32_t bought = 2;
    // Turns the tabs into plain tuples with the TIDs of their products, which can be compared and
    // printed.
    auto list = [](const std::vector<ShopTab>& tabs) {
        std::vector<std::tuple<uint32_t, uint32_t, Ids>> found;
        for (const ShopTab& tab : tabs)
            found.emplace_back(tab.CategoryNum, tab.SubCategoryNum, ids(tab.Products));
        return found;
    };
    using Tabs = decltype(list({}));
    auto mainShop = [&] { return list(GetShopLowDic(onSale, [&](uint32_t) { return bought; })); };
    // Tabs of one category stay together: product 2 stands before product 7 in the text, but its
    // tab comes after both tabs of category 5. Products 3 and 8 are missing because their flags
    // aren't set, and product 6 because it belongs to shop type 3.
    EXPECT_EQ(mainShop(), (Tabs{{5, 2, {1, 4}}, {5, 1, {7}}, {4, 1, {2}}}));
    bought = 3;
    EXPECT_EQ(mainShop(), (Tabs{{5, 2, {1, 4, 5}}, {5, 1, {7}}, {4, 1, {2}}}));
    // A dungeon shop has no second level of tabs, so the subcategory 4 of product 6 gives way to
    // kNoSubCategory.
    EXPECT_EQ(list(GetDungeonShopInfoData(3, onSale)), (Tabs{{5, kNoSubCategory, {6}}}));
    EXPECT_EQ(list(GetDungeonShopInfoData(3, {})), Tabs());
}

}  // namespace
}  // namespace halvard
