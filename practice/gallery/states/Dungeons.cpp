// Dungeons, field bosses and the infinity tower.

#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/dungeons/DungeonFloors.h"
#include "client/game/rules/dungeons/InfinityTower.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/quests.h"
#include "client/services/HUDPanel.h"
#include "client/spare/ui/dungeons/ExpTower.h"
#include "client/ui/dungeons/DungeonMonsterListPanel.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/DungeonQuestPanel.h"
#include "client/ui/dungeons/FieldBossPanel.h"
#include "client/ui/dungeons/FieldBossRewardPanel.h"
#include "client/ui/dungeons/InfinityTowerHudPanel.h"
#include "client/ui/dungeons/InfinityTowerRankingPanel.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/dungeons/InfinityTowerRewardPopup.h"
#include "client/ui/dungeons/TimeLimitDGPanels.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// The cave supplies the monsters and their drops, the hunt the floors and the charging; the boss
// serves both of its reward states.
constexpr uint32_t bossTid = 14004, cave = 31001, hunt = 31002, firstFloor = 3001;

// The tab is a template argument, so that showDungeonTab<2> is a routine without parameters which
// a state can take as it is. The states use 1 to 3.
template <int32_t Tab>
Routine showDungeonTab() {
    const auto hub = open<DungeonPanel>();
    co_await seconds(0.3f);
    hub->MainTab->OnEventClick(Tab);
}

Routine showBossRewards() {
    const auto details = open<FieldBossRewardPanel>({LowDataMgr::GetEnemyInfo(bossTid)});
    // One frame lets the panel finish opening before its tabs are toggled; toggled at once, the
    // choice could be overwritten by the panel's own start.
    co_await nextFrame();
    details->Tabs->OnEventClickToggle(1);
}

// Makes one row of the ranking. Date and class are the same for everyone, so rows differ in rank,
// name, floor and change, and the change may be negative.
Rec<InfinityRankingInfo> place(uint32_t rank, const char* name, uint32_t floor, int32_t change) {
    const auto place = makeRec<InfinityRankingInfo>();
    place->ranking = rank;
    place->nick_name = name;
    place->floor_num = floor;
    place->clear_dt = "2024-05-17 21:04:09";
    place->cid = eCharacterClassType::ARCHER;
    place->ranking_change_value = change;
    return place;
}

void showRanking() {
    const auto ranking = RankingStore::instance();
    // The player's own row is kept in a variable of the store and put into the list as the same
    // record, so the two can't disagree. The rows are given in order of rank, as nothing here
    // sorts them.
    ranking->MyInfinityRankingInfo = place(3, "Hero", 2, 1);
    ranking->listInfinityRankingInfo = {place(1, "Wolfhart", 3, 0), place(2, "Mira", 3, -2),
                                        ranking->MyInfinityRankingInfo, place(4, "Bea", 1, 12)};
    open<InfinityTowerRankingPanel>();
}

// Both outcomes share the time and the floor. A ranking entry is added just for a win, so a loss
// leaves that field as makeRec made it.
void showTowerResult(bool isWon) {
    const auto result = makeRec<NotiInfinityGameClear>();
    result->Success = isWon;
    result->ClearTime = 71;
    result->AddInfinityTowerInfo = makeRec<InfinityTowerInfo>();
    result->AddInfinityTowerInfo->floor_num = 1;
    if (isWon) result->AddInfinityRankingInfo = place(3, "Hero", 1, -2);
    // The result doesn't carry the stage the player stands on, so the store is told before the
    // panel opens.
    NetData::instance()->MainUserInfo->LastStageId = firstFloor;
    open<InfinityTowerResultPanel>({result});
}

// What shows so many seconds after the stage has loaded.
Routine enterStage(uint32_t stage, float later) {
    practice::Character& me = practice::Play::instance()->me();
    // The move isn't done when teleport returns. The loop waits for the new stage, testing for no
    // stage at all first, and the extra seconds count from the arrival: 2 show the countdown and 8
    // the fight.
    me.teleport(stage, practice::startOf(stage));
    while (!me.stage || me.stage->tid != stage) co_await nextFrame();
    co_await seconds(later);
}

void showQuests() {
    // The two groups have the same numbers as the cave and the hunt above. They get one quest
    // each, with progress 20 and 0.
    constexpr uint32_t caveGroup = 3, cleared = 31001, open = 31002;
    for (const uint32_t group : {cleared, open}) {
        const auto quest = QuestStore::instance()->QuestNormalInfos.emplace_back(makeRec<QuestNormalInfo>());
        quest->quest_group = group;
        quest->quest_level = 1;
        quest->quest_progress_1 = group == cleared ? 20 : 0;
        // Both get the first moment of Unix time, so the progress alone tells the cleared quest
        // from the open one.
        quest->quest_complete_dt = "1970-01-01 00:00:00";
    }
    // The namespace has to be written out, because the local constant open hides the function of
    // that name.
    gallery::open<DungeonQuestPanel>({caveGroup});
}

// Pairs the cave's floors with their monsters, turning the monster ids into table records, since
// the panel is given records and not ids.
void showDrops() {
    std::vector<TimeLimitDGRewardPanel::FloorMonsters> floors;
    for (const auto floor : allFloorsOf(*LowDataMgr::GetDungeonInfoInfo(cave))) {
        // The reference points into the last element and holds until the next emplace_back, so it
        // may not be kept beyond this turn of the loop.
        auto& monsters = floors.emplace_back(TimeLimitDGRewardPanel::FloorMonsters{floor, {}}).monsters;
        for (const uint32_t tid : monstersOn(*floor)) monsters.push_back(LowDataMgr::GetEnemyInfo(tid));
    }
    open<TimeLimitDGRewardPanel>({floors});
}

void showFloors() {
    // The lookup is dereferenced without a test, so the hunt has to be in the dungeon table; the
    // cave above has the same need.
    open<TimeLimitDGEnterPanel>({allFloorsOf(*LowDataMgr::GetDungeonInfoInfo(hunt))});
}

void showCharge() {
    open<TimeLimitDGChagePanel>({LowDataMgr::GetDungeonInfoInfo(hunt)});
}

void showExpFloor() {
    // The item takes the floor's position from zero and towerFloor its number from one, so
    // position 2 goes with floor 3. The floor reached is 3 as well.
    constexpr int32_t third = 2, reached = 3;
    alone<ExpTowerItem>()->InitTower(third, reached, *towerFloor(third + 1));
}

}  // namespace

// States without a world draw on the tables alone. The plus before some lambdas turns them into
// plain function pointers, which works because they capture nothing. Those lambdas aren't
// coroutines themselves: they hand on the routine of enterStage, which keeps its own copies of the
// stage and the seconds.
GALLERY(Dungeons, state<DungeonPanel>("open", showDungeonTab<1>).in(practice::loggedIn),
        state<DungeonPanel>("timed", showDungeonTab<2>).in(practice::loggedIn),
        state<DungeonPanel>("tower", showDungeonTab<3>).in(practice::loggedIn),
        state<FieldBossPanel>("").in(practice::loggedIn),
        state<FieldBossRewardPanel>("skills",
                                    [] { open<FieldBossRewardPanel>({LowDataMgr::GetEnemyInfo(bossTid)}); }),
        state<FieldBossRewardPanel>("rewards", showBossRewards),
        state<DungeonMonsterListPanel>(
            "", [] { open<DungeonMonsterListPanel>({LowDataMgr::GetDungeonInfoInfo(cave)}); }),
        state<UIWorldMapDungeonListPanel>("", [] { open<UIWorldMapDungeonListPanel>({3u}); }),
        state<DungeonQuestPanel>("", showQuests).in(practice::loggedIn),
        state<TimeLimitDGEnterPanel>("", showFloors).in(practice::loggedIn),
        state<TimeLimitDGChagePanel>("", showCharge).in(practice::loggedIn),
        state<TimeLimitDGRewardPanel>("", showDrops), state<ExpTowerItem>("", showExpFloor),
        state<ExpTowerRewardItem>("",
                                  [] {
                                      constexpr uint32_t boots = 902100012;
                                      // The item stands on its own without the tower's panel, so
                                      // its reward is added by hand.
                                      alone<ExpTowerRewardItem>()->AddItemTypeInfo(eRewardType::Equip, boots);
                                  }),
        state<HUDPanel>(
            "timed dungeon", +[] { return enterStage(311, 2); })
            .in(village),
        state<InfinityTowerHudPanel>(
            "countdown", +[] { return enterStage(firstFloor, 2); })
            .in(village),
        state<InfinityTowerHudPanel>(
            "fight", +[] { return enterStage(firstFloor, 8); })
            .in(village),
        state<InfinityTowerRankingPanel>("", showRanking).in(practice::loggedIn),
        state<InfinityTowerResultPanel>("won", [] { showTowerResult(true); }).in(practice::loggedIn),
        state<InfinityTowerResultPanel>("lost", [] { showTowerResult(false); }).in(practice::loggedIn),
        state<InfinityTowerRewardPopup>("", [] {
            // The popup wants something to call as well as the floor; an empty action fills the
            // place.
            open<InfinityTowerRewardPopup>({firstFloor, Action<>()});
        }).in(practice::loggedIn))

}  // namespace halvard::gallery
