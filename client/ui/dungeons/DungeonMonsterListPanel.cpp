/*
 * Shows the floors of a dungeon as tabs, the monsters of the chosen floor as a list, and the facts
 * and drops of the chosen monster. Control runs one way: Show stores the floors and builds the
 * tabs, a tab leads to OnClickFloorStep, which fills the monster list, and that ends in Choose,
 * which fills the details. The two panels at the end differ only in how they find their floors and
 * whether the tabs carry numbers.
 */
#include "client/ui/dungeons/DungeonMonsterListPanel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/ui/dungeons/CoreDrops.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t nobodyText = 91320002;

COMPONENT(DungeonMonsterItem)
HINTS(DungeonMonsterItem, stack({label("DescLabel"), highlight("SelectSprite")})
                              .size(300, 50)
                              .pad(14, 4)
                              .look(theme::raised)
                              .touchable())

COMPONENT(DungeonFloorsPanel)
HINTS(DungeonFloorsPanel,
      popup({1120, 640},
            {header(title("DungeonName"), "CloseButton"), scrollingTabs("FloorTabs"),
             row({stack({scroll("MonsterView", {list<DungeonMonsterItem>("MonsterList")}),
                         note("NotSpawnMonsterInfo", nobodyText).centered()})
                      .width(312),
                  well({column({list<UICommonNameValueItem>("SimpleInfoList", 1, Pivot::TopLeft, 5)})})
                      .width(370),
                  column({caption(dropsText).tint(theme::gold), coreDrops("RewardList").fill()}).fill()})
                 .fill()
                 .gap(theme::wideGap)},
            "CloseButton2"))

SCREEN(DungeonMonsterListPanel, "Popup/Dungeon/DungeonMonsterListPanel")
SCREEN(UIWorldMapDungeonListPanel, "Popup/Map/UIWorldMapDungeonListPanel")

void DungeonMonsterItem::AddMonsterList(uint32_t monster) {
    // Kept even if the lookup below finds nothing, because the selection mark compares this id.
    monster_ = monster;
    const auto row = LowDataMgr::GetEnemyInfo(monster);
    DescLabel->setText(row ? GetLocale(row->Name) : "");
}

// Each row decides for itself by comparing ids, so the same call marks the new choice and clears
// the old one.
void DungeonMonsterItem::OnActiveSelectSprite(uint32_t chosen) {
    SelectSprite->setActive(monster_ == chosen);
}

void DungeonFloorsPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&DungeonFloorsPanel::Close>(this));
}

// With hasNumbers, a floor of step 3 gets the tab "3" followed by the floor text; otherwise each
// tab carries the same general text.
void DungeonFloorsPanel::Show(const std::string& name, Floors floors, bool hasNumbers) {
    constexpr uint32_t floorText = 10000524;
    DungeonName->setText(name);
    // Stored before any tab can be chosen, because OnClickFloorStep uses the tab number as an
    // index into this list.
    CurrentDungeonStageList = std::move(floors);
    std::vector<std::string> tabs;
    for (const auto& floor : CurrentDungeonStageList)
        tabs.push_back(hasNumbers ? std::to_string(floor->StageFloorStep) + GetLocale(floorText)
                                  : GetLocale(texts::all));
    OnClickFloorStep(-1);  // a dungeon without floors shows nothing of the one before
    FloorTabs->InitDefault(tabs, bind<&DungeonFloorsPanel::OnClickFloorStep>(this));
}

void DungeonFloorsPanel::OnClickFloorStep(int32_t floor) {
    // The cast turns -1 into the largest size_t, so this one comparison refuses negative numbers
    // as well as those past the end.
    const bool exists = size_t(floor) < CurrentDungeonStageList.size();
    const auto monsters =
        exists ? monstersOn(*CurrentDungeonStageList[size_t(floor)]) : std::vector<uint32_t>();
    NotSpawnMonsterInfo->setActive(monsters.empty());
    MonsterList->Show(monsters, &DungeonMonsterItem::AddMonsterList);
    const auto rows = MonsterList->GetItemList<DungeonMonsterItem>();
    // The rows come in the order of monsters, so index i fits both. The handlers are set again on
    // each change of floor, and each holds its own copy of the id, since the local vector is gone
    // by the time of a click.
    for (size_t i = 0; i < rows.size(); ++i)
        onClick(rows[i]->object(), eUISoundCommon::Tab,
                bind(this, [this, tid = monsters[i]] { Choose(tid); }));
    MonsterView->resetPosition();
    // The first monster is chosen at once. On an empty floor 0 is passed on, so the details are
    // renewed there too and don't stay with the floor before.
    Choose(monsters.empty() ? 0 : monsters.front());
}

void DungeonFloorsPanel::Choose(uint32_t monster) {
    for (const auto& row : MonsterList->GetItemList<DungeonMonsterItem>()) row->OnActiveSelectSprite(monster);
    const auto shown = LowDataMgr::GetEnemyInfo(monster);
    showFacts(SimpleInfoList, shown);
    RewardList->Show(shown);
}

void DungeonMonsterListPanel::Opened(const Arguments& asked) {
    const Floors floors = floorsOf(*asked.dungeon);
    // Show gets a copy of floors, so the size can still be read below. It also has to come first,
    // because it builds the tabs that are clicked there.
    Show(GetLocale(asked.dungeon->DungeonName), floors, true);
    // Floors count from 1 and tabs from 0, so floor 3 clicks tab 2. Floor 1, 0 or a number above
    // the last floor leaves the choice made by InitDefault.
    if (asked.floor > 1 && asked.floor <= floors.size()) FloorTabs->OnEventClick(int32_t(asked.floor) - 1);
}

void UIWorldMapDungeonListPanel::Opened(const Arguments& asked) {
    constexpr uint32_t singleFloors = 2;  // a DungeonGroup
    const auto stage = LowDataMgr::GetStageInfoInfo(asked.stage);
    const auto dungeon = stage ? LowDataMgr::GetDungeonInfo_StageGroup(stage->StageGroup) : nullptr;
    const Floors floors = dungeon ? floorsOfPlace(*dungeon) : Floors();
    // The list is also empty if the stage or its dungeon was not found, so past this line dungeon
    // is not null.
    if (floors.empty()) return Close();
    Show(GetLocale(dungeon->WorldPlaceLocale), floors, dungeon->DungeonGroup != singleFloors);
}

}  // namespace halvard
