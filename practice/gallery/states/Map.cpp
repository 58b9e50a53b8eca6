// The world map and the lists that it opens.

#include "client/data/MapAreas.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/spare/ui/map/WorldViewPanel.h"
#include "client/ui/map/UIWorldMapGroup_Continent.h"
#include "client/ui/map/UIWorldMapMonsterListPanel.h"
#include "client/ui/map/UIWorldMapNpcListPanel.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "engine/ui/Finger.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// The first four are area ids and monsterTid is a monster id, although its number falls in the
// same range. The world map takes an area as its second argument, after the stage, while the two
// list panels take an area alone.
constexpr uint32_t alderVillage = 14001, windyMeadow = 14002, boarWallow = 14025, ringOfStones = 14026,
                   monsterTid = 14004;
constexpr uint32_t meadowStage = 200, caveStage = 3;

// The main quests have opened the first two outer continents.
void openWorld() {
    // front() needs a list that isn't empty, so the quests must be in the store before this runs.
    // It also has to come before open, so that the map finds the changed quest when it is built.
    QuestStore::instance()->QuestNormalInfos.front()->quest_level = 6;
}

Routine showOverview() {
    openWorld();
    const auto map = open<UIWorldMapPanelNew>();
    // The tab is switched through the panel's own handler, after a pause that lets the panel
    // finish opening.
    co_await seconds(0.1f);
    map->OnEventChangeTab(UIWorldMapPanelNew::eTabType::WorldMap, 0, false);
}

void showArea() {
    openWorld();
    open<UIWorldMapPanelNew>({meadowStage, boarWallow});
}

Routine showRunes() {
    openWorld();
    const auto map = open<UIWorldMapPanelNew>({meadowStage, ringOfStones});
    co_await seconds(0.1f);
    // The group is looked up after the pause, not straight after open, because the click needs the
    // button to be there.
    click(map->group<UIWorldMapGroup_Continent>()->RuneDropShow);
}

Routine showHaunts() {
    openWorld();
    // The area table is loaded before the map opens, so it is in place when
    // ShowTargetMonsterPosition looks for the monster.
    LowDataMgr::LoadMapAreas();
    const auto map = open<UIWorldMapPanelNew>({meadowStage});
    co_await seconds(0.1f);
    map->group<UIWorldMapGroup_Continent>()->ShowTargetMonsterPosition(monsterTid);
}

void showMonsterRow() {
    const auto row = alone<UIWorldMapMonsterItem>();
    // The row stands alone without its list, so it gets its monster and area by hand. SetSelect
    // then receives the same monster id, which makes this row the chosen one.
    row->SetData(monsterTid, ringOfStones);
    row->SetSelect(monsterTid);
}

}  // namespace

GALLERY(Map, state<UIWorldMapPanelNew>("", [] { open<UIWorldMapPanelNew>(); }).in(practice::loggedIn),
        state<UIWorldMapPanelNew>("overview", showOverview).in(practice::loggedIn),
        state<UIWorldMapPanelNew>("area", showArea).in(practice::loggedIn),
        state<UIWorldMapPanelNew>("runes", showRunes).in(practice::loggedIn),
        state<UIWorldMapPanelNew>("haunts", showHaunts).in(practice::loggedIn),
        state<UIWorldMapPanelNew>("dungeon", [] { open<UIWorldMapPanelNew>({caveStage}); })
            .in(practice::loggedIn),
        state<UIWorldMapNpcListPanel>("", [] { open<UIWorldMapNpcListPanel>({alderVillage}); })
            .in(practice::loggedIn),
        state<UIWorldMapMonsterListPanel>("", [] { open<UIWorldMapMonsterListPanel>({windyMeadow}); })
            .in(practice::loggedIn),
        state<UIWorldMapMonsterItem>("", showMonsterRow).in(practice::loggedIn), state<WorldViewPanel>(""))

}  // namespace halvard::gallery
