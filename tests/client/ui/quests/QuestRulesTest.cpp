/*
 * Checks the quest rules by their return values, without opening a screen. Each test puts small
 * JSON rows into the low data lists, writes records into the client's stores and then asks
 * UIQuestHelper or GetQuestEpisodes for the outcome. The state of the main line, set by the
 * fixture and changed through mainLine(), decides which quests are past, present or still to come.
 * Tests with several cases rewrite the same records in a loop, so a case must set every value it
 * depends on.
 */
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/rules/quests/QuestEpisodes.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/quests.h"
#include "practice/server/features/Quests.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

using namespace UIQuestHelper;

constexpr uint32_t pelt = 5;

struct QuestRules : ScreenTest {
    QuestRules() {
        // Replaces the whole list, so the main line at level 2 is at index 0, where mainLine()
        // expects it.
        QuestStore::instance()->QuestNormalInfos = {practice::questLine(uint32_t(eQuestGroup::Main), 2)};
    }

    static QuestNormalInfo& mainLine() { return *QuestStore::instance()->QuestNormalInfos[0]; }
    // Reads the first objective alone. A quest without objectives gives 0 too, so a 0 doesn't tell
    // a missing objective from one not yet begun.
    static uint64_t progress(uint32_t questTid, uint32_t slot = 0) {
        const auto objectives = GetQuestObjectiveInfos(questTid, slot);
        return objectives.empty() ? 0 : objectives[0].CurrentProgress;
    }
};

// The line's level is compared with QuestNo: at level 2, quest 1 is past, quest 2 is present, and
// quests 3 and 4 are to come. Quests 5 and 6 share number 2 but fail otherwise: 5 names an
// objective group without rows, and 6 opens at level 9. Quest 7 is of another type and has no
// record.
TEST_F(QuestRules, StateOfAQuestFollowsItsLine) {
    using enum eQuestState;
    TestRows quests(QuestLowData::QuestInfoList, R"([
        {"TID_ui": 1, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 1, "Objective_ui": 1},
        {"TID_ui": 2, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 2, "Objective_ui": 1},
        {"TID_ui": 3, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 3, "Objective_ui": 1},
        {"TID_ui": 4, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 4, "Objective_ui": 1},
        {"TID_ui": 5, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 2, "Objective_ui": 9},
        {"TID_ui": 6, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 2, "Objective_ui": 1, "OpenLv_b": 9},
        {"TID_ui": 7, "QuestType_b": 11, "Objective_ui": 1}])");
    // Both rows belong to group 1, so a quest needs 2 from quest_progress_1 and also 3 of item 5
    // from the inventory.
    TestRows objectives(QuestLowData::QuestObjectiveInfoList, R"([
        {"TID_ui": 1, "ObjectiveGroup_ui": 1, "Value_ui": 2},
        {"TID_ui": 2, "ObjectiveGroup_ui": 1, "Value_ui": 3, "ObjectiveType_ui": 19, "Item_ui": 5}])");
    // One kill with 3 pelts, or 2 kills with 2 pelts, leaves quest 2 at NowQuest; 2 and 3 make it
    // NowComplete. A completion date outweighs the counts: with no pelts left, quest 2 is Complete
    // and quest 3 moves up to PrevAccept.
    const struct {
        uint32_t kills, pelts;
        const char* completed;
        std::vector<eQuestState> states;  // of the quests 1 to 7
    } cases[] = {
        {1, 3, UILogic::unsetDate, {Complete, NowQuest, NextQuest, NextQuest, None, NextQuest, Complete}},
        {2, 2, UILogic::unsetDate, {Complete, NowQuest, NextQuest, NextQuest, None, NextQuest, Complete}},
        {2, 3, UILogic::unsetDate, {Complete, NowComplete, NextQuest, NextQuest, None, NextQuest, Complete}},
        {2,
         0,
         "2024-03-04 10:00:00",
         {Complete, Complete, PrevAccept, NextQuest, None, NextQuest, Complete}}};
    for (const auto& test : cases) {
        mainLine().quest_progress_1 = test.kills;
        mainLine().quest_complete_dt = test.completed;
        // Without this, pelts from the case before would still be in the inventory.
        InventoryStore::instance()->ItemInfos.clear();
        InventoryStore::instance()->AddItem(pelt, test.pelts);
        for (uint32_t tid = 1; tid <= test.states.size(); ++tid)
            EXPECT_EQ(GetQuestState(tid), test.states[tid - 1])
                << tid << " with " << test.kills << test.pelts;
    }
    EXPECT_EQ(GetQuestState(99), None);
}

TEST_F(QuestRules, EachKindOfRecordCounts) {
    TestRows quests(QuestLowData::QuestInfoList, R"([
        {"TID_ui": 11, "QuestType_b": 11, "Objective_ui": 1}, {"TID_ui": 15, "QuestType_b": 15, "Objective_ui": 1},
        {"TID_ui": 61, "QuestType_b": 61, "Objective_ui": 1}, {"TID_ui": 71, "QuestType_b": 71, "Objective_ui": 1},
        {"TID_ui": 72, "QuestType_b": 72, "Objective_ui": 2}, {"TID_ui": 31, "QuestType_b": 31, "Objective_ui": 2}])");
    TestRows objectives(QuestLowData::QuestObjectiveInfoList, R"([
        {"TID_ui": 1, "ObjectiveGroup_ui": 1, "Value_ui": 9},
        {"TID_ui": 2, "ObjectiveGroup_ui": 2, "Value_ui": 9, "ObjectiveType_ui": 20, "Item_ui": 5}])");
    const auto store = QuestStore::instance();
    // Appends an empty record of the list's own type and hands it back, so that the caller can
    // fill in the progress field, whose name differs between the types.
    const auto add = []<class T>(Records<T>& records, uint32_t quest) {
        const auto record = records.emplace_back(makeRec<T>());
        record->quest_id = quest;
        return record;
    };
    add(store->QuestMissionInfos, 11)->quest_progress_1 = 1;
    // Same quest, other slot: progress(11) must find the first record, slot 2 this one, and slot 3
    // none.
    const auto second = add(store->QuestMissionInfos, 11);
    second->slot_id = 2, second->quest_progress_1 = 2;
    add(store->QuestEventInfos, 15)->quest_progress_1 = 3;
    add(store->QuestAreaInfos, 61)->quest_progress = 4;
    add(store->QuestRepeatInfos, 71)->quest_progress_1 = 20;
    // Quests 72 and 31 share the item objective and have no record. The six pelts count for 72 but
    // not for 31.
    InventoryStore::instance()->AddItem(pelt, 6);
    EXPECT_EQ(progress(11), 1u);
    EXPECT_EQ(progress(11, 2), 2u);
    EXPECT_EQ(progress(11, 3), 0u);
    EXPECT_EQ(progress(15), 3u);
    EXPECT_EQ(progress(61), 4u);
    EXPECT_EQ(progress(71), 9u);  // never more than asked for
    EXPECT_EQ(progress(72), 6u);
    EXPECT_EQ(progress(31), 0u);  // the guild counts for itself
}

// The episode with the present quest comes first, then unfinished ones, then finished ones. Within
// an episode the present quest leads, the coming ones follow and the finished ones close the list.
TEST_F(QuestRules, EpisodesShowThePresentFirst) {
    TestRows quests(QuestLowData::QuestInfoList, R"([
        {"TID_ui": 1, "QuestNo_ui": 1}, {"TID_ui": 2, "QuestNo_ui": 2}, {"TID_ui": 3, "QuestNo_ui": 3},
        {"TID_ui": 4, "QuestNo_ui": 4}, {"TID_ui": 5, "QuestNo_ui": 5}])");
    // The numbers 97, 98 and 99 have no quest row and are left out, so page 3 counts three quests
    // and page 4, left with none, disappears. Page 5 is of another QuestType.
    TestRows pages(QuestLowData::QuestUIInfoList, R"([
        {"TID_ui": 1, "QuestType_b": 1, "Quest1_j": "[1]"},
        {"TID_ui": 2, "QuestType_b": 1, "Quest1_j": "[5, 99]"},
        {"TID_ui": 3, "QuestType_b": 1, "Quest1_j": "[98, 2, 3, 4]"},
        {"TID_ui": 4, "QuestType_b": 1, "Quest1_j": "[97]"},
        {"TID_ui": 5, "QuestType_b": 2, "Quest1_j": "[1]"}])");
    // At level 3, page 3 has finished quest 2 and reads "3(1/3) 3 4 2". Once quest 3 has a
    // completion date it reads "3(2/3) 4 2 3", with quest 4 in front. At level 1, page 1 is the
    // present one and leads.
    const struct {
        uint32_t level;
        const char* completed;
        std::string episodes;
    } cases[] = {{3, UILogic::unsetDate, "3(1/3) 3 4 2; 2(0/1) 5; 1(1/1) 1; "},
                 {3, "2024-03-04 10:00:00", "3(2/3) 4 2 3; 2(0/1) 5; 1(1/1) 1; "},
                 {1, UILogic::unsetDate, "1(0/1) 1; 2(0/1) 5; 3(0/3) 2 3 4; "}};
    for (const auto& test : cases) {
        mainLine().quest_level = test.level;
        mainLine().quest_complete_dt = test.completed;
        std::string episodes;
        for (const QuestEpisode& episode : GetQuestEpisodes(eQuestGroup::Main)) {
            episodes += formatText("{0}({1}/{2})", episode.row->TID, episode.finished, episode.quests.size());
            for (const auto quest : episode.quests) episodes += " " + std::to_string(quest->TID);
            episodes += "; ";
        }
        EXPECT_EQ(episodes, test.episodes);
    }
    // The fixture's store holds a main line only.
    EXPECT_TRUE(GetQuestEpisodes(eQuestGroup::Sub).empty());
}

TEST_F(QuestRules, MonstersAreKnownByWhatAnObjectiveNames) {
    TestRows monsters(MonsterLowData::MonsterInfoList, R"([
        {"TID_ui": 7, "UnitKind_b": 1, "MonsterGrade_b": 2, "AttributeType_b": 3, "SpawnStageID_ui": 4,
         "SpawnStageArea_j": "[5, 6]"}])");
    const auto wolf = MonsterLowData::MonsterInfoList.find(7);
    // Each type looks at its own columns. For 1009, [4, 6] matches through area 6, while [4] fails
    // because 4 is the wolf's stage and not one of its areas. For 1202 a Monster list narrows the
    // area further, so [6] rules the wolf out. Type 2 doesn't match even though it names monster
    // 7.
    const struct {
        std::string columns;
        bool isAskedFor;
    } cases[] = {{R"("ObjectiveType_ui": 1001, "Monster_j": "[6, 7]")", true},
                 {R"("ObjectiveType_ui": 1001, "Monster_j": "[6]")", false},
                 {R"("ObjectiveType_ui": 1105)", true},
                 {R"("ObjectiveType_ui": 1002, "UnitKind_b": 1)", true},
                 {R"("ObjectiveType_ui": 1103, "MonsterGrade_b": 1)", false},
                 {R"("ObjectiveType_ui": 1004, "AttributeType_b": 3)", true},
                 {R"("ObjectiveType_ui": 1008, "Stage_j": "[4]")", true},
                 {R"("ObjectiveType_ui": 1009, "StageArea_j": "[4, 6]")", true},
                 {R"("ObjectiveType_ui": 1009, "StageArea_j": "[4]")", false},
                 {R"("ObjectiveType_ui": 1202, "StageArea_j": "[5]")", true},
                 {R"("ObjectiveType_ui": 1202, "StageArea_j": "[5]", "Monster_j": "[6]")", false},
                 {R"("ObjectiveType_ui": 2, "Monster_j": "[7]")", false}};
    for (const auto& test : cases) {
        // Built anew for each case, so that find(1) returns the row with this case's columns.
        TestRows objectives(QuestLowData::QuestObjectiveInfoList, R"([{"TID_ui": 1, )" + test.columns + "}]");
        EXPECT_EQ(IsCurrentQuestMonster(*QuestLowData::QuestObjectiveInfoList.find(1), *wolf),
                  test.isAskedFor)
            << test.columns;
    }
}

TEST_F(QuestRules, WorldMissionChangesEachDay) {
    TestRows quests(QuestLowData::QuestInfoList, R"([
        {"TID_ui": 11, "QuestGroup_ui": 8, "QuestNo_ui": 1}, {"TID_ui": 12, "QuestGroup_ui": 8, "QuestNo_ui": 2},
        {"TID_ui": 13, "QuestGroup_ui": 8, "QuestNo_ui": 3}])");
    const auto mission = QuestStore::instance()->m_QuestWorldDailyMissionInfo;
    mission->mission_id = 8;
    mission->mission_start_dt = "2024-03-04 09:00:00";
    // With 5 passed in, the day turns at 05:00. The mission starts on 4 March, so 04:59 on the 5th
    // is still day 0 and gives quest 11, and a minute later day 1 gives 12. 7 March is day 3, and
    // 3 modulo 3 quests leads back to 11. Before the start there is no quest, hence 0.
    const struct {
        const char* now;
        uint32_t quest;
    } cases[] = {{"2024-03-05 04:59:00", 11},
                 {"2024-03-05 05:00:00", 12},
                 {"2024-03-07 07:00:00", 11},
                 {"2024-02-02 07:00:00", 0}};
    for (const auto& test : cases) {
        NetData::instance()->SetServerTime(*DateTime::parse(test.now));
        EXPECT_EQ(GetWorldDailyMissionInfoQuestTid(5), test.quest) << test.now;
    }
}

}  // namespace
}  // namespace halvard
