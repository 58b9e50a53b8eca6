/*
 * Checks how a loaded sheet orders its rows, finds them by id and serves lookups built on other
 * keys. Each test loads rows through TestRows, which clears the sheet again when it goes out of
 * scope, so the tests share the global sheets without seeing each other's rows. Some checks go to
 * the sheets themselves, others through the LowDataMgr lookups or indexes made on the spot.
 */
#include "client/data/Sheet.h"

#include <gtest/gtest.h>

#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

using namespace ConfigLowData;
using namespace MonsterLowData;

// Both sheets get the same text. Looking up each id in the unsorted one as well shows that finding
// does not depend on sorted rows.
TEST(Sheet, SortsByIdOnlyWhereTheSheetSaysSo) {
    const char* text = R"([{"TID_ui": 30}, {"TID_ui": 10}, {"TID_ui": 20}])";
    TestRows sorted(MonsterInfoList, text);
    TestRows asWritten(MonsterAIInfoList, text);
    EXPECT_EQ(ids(MonsterInfoList), (Ids{10, 20, 30}));
    EXPECT_EQ(ids(MonsterAIInfoList), (Ids{30, 10, 20}));
    for (uint32_t id : {10, 20, 30}) {
        EXPECT_EQ(MonsterInfoList.find(id)->TID, id);
        EXPECT_EQ(MonsterAIInfoList.find(id)->TID, id);
    }
    EXPECT_FALSE(MonsterInfoList.find(11));
}

// Which of two equal ids is found depends on the sheet: the first for MonsterAIInfoList, the last
// for ConfigInfoList. Neither row is dropped, as the size of 2 shows.
TEST(Sheet, FindsOneOfSeveralRowsWithTheSameId) {
    TestRows first(MonsterAIInfoList, R"([{"TID_ui": 5, "AIGroup_ui": 1}, {"TID_ui": 5, "AIGroup_ui": 2}])");
    EXPECT_EQ(MonsterAIInfoList.find(5)->AIGroup, 1);

    TestRows last(ConfigInfoList,
                  R"([{"TID_ui": 5, "ConfigValue_l": 1}, {"TID_ui": 5, "ConfigValue_l": 2}])");
    EXPECT_EQ(ConfigInfoList.find(5)->ConfigValue, 2);
    EXPECT_EQ(ConfigInfoList.size(), 2);

    TestRows unique(QuestLowData::QuestRewardInfoList, R"([
        {"TID_ui": 7}, {"TID_ui": 5, "ItemID_ui": 1}, {"TID_ui": 5, "ItemID_ui": 2}, {"TID_ui": 5}])");
    EXPECT_EQ(LowDataMgr::GetQuestRewardInfo(5)->ItemID, 1);
    EXPECT_EQ(LowDataMgr::GetQuestRewardInfo(7)->TID, 7);
    // Id 5 has three rows but is listed once, and the ids come in ascending order although 7 was
    // written first.
    EXPECT_EQ(ids(LowDataMgr::GetQuestRewardListInfo(0)), (Ids{5, 7}));
}

TEST(Sheet, GroupsKeepTheOrderOfTheSheet) {
    // Asking before any rows are loaded makes sure that an empty result from then is not kept once
    // the sheet has been filled.
    EXPECT_TRUE(LowDataMgr::GetMonsterCoreDropList(1).empty());
    TestRows drops(MonsterCoreDropInfoInfoList, R"([
        {"TID_ui": 9, "CoreDropInfoGroup_ui": 2},
        {"TID_ui": 8, "CoreDropInfoGroup_ui": 1},
        {"TID_ui": 3, "CoreDropInfoGroup_ui": 2}])");
    EXPECT_EQ(ids(LowDataMgr::GetMonsterCoreDropList(2)), (Ids{9, 3}));
    EXPECT_TRUE(LowDataMgr::GetMonsterCoreDropList(7).empty());
}

TEST(Sheet, IndexesTakeTextsPairsAndLists) {
    TestRows rows(ConfigInfoList, R"([
        {"TID_ui": 1, "ConfigName_c": "a", "ConfigValue_l": 5, "ConfigArrangementValue_j": [7, 8]},
        {"TID_ui": 2, "ConfigName_c": "b", "ConfigValue_l": 5, "ConfigArrangementValue_j": [8]}])");
    // The indexes are static and so outlive the rows, which go at the end of the test.
    static const Index byName(ConfigInfoList, &ConfigInfo::ConfigName);
    static const Index byNameAndValue(
        ConfigInfoList, [](const ConfigInfo& row) { return std::pair(row.ConfigName, row.ConfigValue); });
    // A key function that returns a vector files the row under each element: row 1 is found by 7
    // and by 8, row 2 by 8 alone.
    static const Index byElement(ConfigInfoList, [](const ConfigInfo& row) {
        std::vector<uint32_t> keys;
        for (int i = 0; i < row.ConfigArrangementValue.Count(); ++i)
            keys.push_back(row.ConfigArrangementValue.GetUint(i));
        return keys;
    });
    EXPECT_EQ(ids(byName.all("b")), Ids{2});
    EXPECT_EQ(ids(byNameAndValue.all({"a", 5})), Ids{1});
    EXPECT_FALSE(byNameAndValue.first({"a", 6}));
    EXPECT_EQ(ids(byElement.all(8)), (Ids{1, 2}));
}

}  // namespace
}  // namespace halvard
