/*
 * Replays quest, event and item packets and checks how the stores merge them with what they
 * already hold. Some tests go through the handlers, others call a store directly, and both work on
 * the same store instances. The recurring question is whether news updates an entry in place, adds
 * one, removes one or is left out. Packets are therefore sent twice, or with zeros in some fields,
 * to show what must survive.
 */
#include "client/data/tables/StageLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/quests.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

struct QuestNews : SocialTest {
    static Rec<QuestNormalInfo> step(uint32_t chain, uint32_t level) {
        return record<QuestNormalInfo>(
            [&](auto& quest) { quest.quest_group = chain, quest.quest_level = level; });
    }
    // Each stack is of item 5, so added and deleted stacks work on a single count.
    static Rec<ItemInfo> stack(uint64_t count) {
        return record<ItemInfo>([&](auto& item) { item.Tid = 5, item.Cnt = count; });
    }

    Rec<QuestStore> quests = QuestStore::instance();
};

TEST_F(QuestNews, CompletionBringsRewardsAndTheNextSteps) {
    // Both steps belong to chain 1, and a chain has one entry, so the list ends with one quest and
    // not two.
    quests->AddQuestNormalInfo({step(1, 9), step(1, 1)});
    ASSERT_EQ(quests->QuestNormalInfos.size(), 1u);
    // Taken before the reply, so that the level check below proves the entry was updated in place
    // and not swapped for another.
    const auto shown = quests->QuestNormalInfos[0];
    me->ullExp = 10;
    hear(QuestUpdateAndAddEvent, QuestUpdateEvent, ExpUpdate, QuestCompleteEvent);
    receiveAs<ResQuestComplete>([](auto& m) {
        // Chain 1 moves on to level 2 in its old entry, and chain 2 is new, which makes two
        // entries and two QuestUpdateAndAddEvent calls.
        m.AddQuestNormalInfo = {step(1, 2), step(2, 1)};
        m.AddItemInfo = {stack(3)};
        m.DeleteItemInfo = {stack(1)};
        // 10 plus the largest value would wrap round to 9; the experience has to stop at the
        // maximum.
        m.ullAddUnitExp = UINT64_MAX;
    });
    EXPECT_EQ(called,
              "QuestUpdateAndAddEvent QuestUpdateAndAddEvent QuestUpdateEvent ExpUpdate QuestCompleteEvent ");
    EXPECT_EQ(shown->quest_level, 2u);
    EXPECT_EQ(quests->QuestNormalInfos.size(), 2u);
    // 3 added and 1 deleted leave 2.
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(5), 2u);
    EXPECT_EQ(me->ullExp, UINT64_MAX);
}

TEST_F(QuestNews, DoubledAcceptanceGivesItsEquipmentOnce) {
    hear(QuestUpdateEvent);
    for (int i = 0; i < 2; ++i)
        receiveAs<ResQuestAccept>([](auto& m) {
            m.listEquipmentInfo = {record<EquipmentInfo>([](auto& piece) { piece.Gsn = 8; })};
        });
    // The piece is known by its Gsn 8, so the second reply finds it there already.
    EXPECT_EQ(InventoryStore::instance()->EquipmentInfos.size(), 1u);
    EXPECT_TRUE(InventoryStore::instance()->GetEquipment(8));
    // The replies carry equipment but no quest, so no quest update is announced.
    EXPECT_EQ(called, "");
}

TEST_F(QuestNews, ProgressKeepsTheSlotAndTheDailyMission) {
    for (uint32_t slot : {3, 0})
        receiveAs<NotiQuestUpdate>([&](auto& m) {
            m.listQuestMissionInfo = {record<QuestMissionInfo>([&](auto& quest) {
                // The first round sends slot 3 with progress 6, the second slot 0 with progress 9.
                // The progress is taken over, but a slot of 0 must not overwrite the 3.
                quest.quest_id = 7, quest.slot_id = slot, quest.quest_progress_1 = 9 - slot;
            })};
            m.QuestWorldDailyMissioninfo =
                record<QuestWorldDailyMissionInfo>([&](auto& daily) { daily.mission_id = slot; });
        });
    EXPECT_EQ(quests->QuestMissionInfos.at(0)->slot_id, 3u);
    EXPECT_EQ(quests->QuestMissionInfos.at(0)->quest_progress_1, 9u);
    EXPECT_EQ(quests->m_QuestWorldDailyMissionInfo->mission_id, 3u);
}

TEST_F(QuestNews, ActiveQuestOfAnAreaIsTheLatest) {
    TestRows areas(StageLowData::StageAreaInfoList, R"([{"TID_ui": 4, "AreaQuestList_j": [1, 2, 3]}])");
    for (const char* day : {"2024-03-09", "2024-3-10", "no date", "2024-12-01"})
        quests->AddQuestAreaInfo({record<QuestAreaInfo>([&](auto& quest) {
            // The id is the list's size before adding plus one, so the four dates get the quests 1
            // to 4.
            quest.quest_id = uint32_t(quests->QuestAreaInfos.size() + 1), quest.quest_active_dt = day;
        })});
    // Quest 4 has the latest date but is not in the area's list, and quest 3 has no readable date.
    // Of 1 and 2, the tenth of March is later, though its month has a single digit.
    EXPECT_EQ(quests->GetAcitveAreaQuest(4)->quest_id, 2u);
    // Area 5 has no row, so there is no quest to return.
    EXPECT_FALSE(quests->GetAcitveAreaQuest(5));
}

TEST_F(QuestNews, EventsReplaceWhatWasHeld) {
    const auto store = EventStore::instance();
    store->HotTimeEventList = {1};
    receiveAs<NotiHotTimeEvent>([](auto& m) {
        for (uint64_t tid : {2, 3})
            m.hotTimeEventList.push_back(
                record<HotTimeEventInfo>([&](auto& e) { e.eventTID = tid, e.isRunning = tid == 3; }));
    });
    // Event 1 goes because the notice does not name it, and event 2 because it is not running.
    EXPECT_EQ(store->HotTimeEventList, std::vector<uint32_t>{3});

    auto stack = [](uint32_t item, int64_t count) {
        return record<SeasonCarryoverItemInfo>([&](auto& s) { s.item_id = item, s.item_cnt = count; });
    };
    store->list_season_carryover_item = {stack(7, 5), stack(8, 1)};
    // All 5 of item 7 were sent, so its entry goes and the inventory gains 5. None of item 8 was
    // sent, so its entry stays.
    receiveAs<ResRecvSeasonCarryOverItem>([&](auto& m) { m.sended_item_info = {stack(7, 5), stack(8, 0)}; });
    ASSERT_EQ(store->list_season_carryover_item.size(), 1u);
    EXPECT_EQ(store->list_season_carryover_item[0]->item_id, 8u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(7), 5u);

    receive(ResEventGetFinalReward());
    EXPECT_FALSE(store->EndEventCheck(0));
}

TEST_F(QuestNews, DungeonTimeIsRefreshedOnlyWhereItIsCountedDown) {
    const auto dungeons = DungeonStore::instance();
    auto tell = [&](uint32_t dungeon) {
        dungeons->AddUnitDungeonInfo(record<UnitDungeonInfo>([&](auto& time) {
            time.dungeon_id = dungeon, time.free_duration_sec = 60, time.charge_duration_sec = 5;
        }));
        return dungeons->IsRemainUnitDungeonInfo(dungeon);
    };
    dungeons->SetRemainUnitDungeonInfo(1, 10);
    // The first news of a dungeon leaves its running countdown at 10. Only the second sets it to
    // the free and charged time together, 60 + 5 = 65.
    EXPECT_EQ(tell(1), 10u);
    EXPECT_EQ(tell(1), 65u);
    tell(2);
    // No countdown was set for dungeon 2, so even repeated news must not start one.
    EXPECT_EQ(tell(2), std::nullopt);
}

}  // namespace
}  // namespace halvard
