/*
 * Runs the world map page: three groups of which one is visible, and three tabs above them. Opened
 * picks the start through StartSetting, while taps on tabs and calls from the groups come in
 * through OnEventChangeTab. Both end in Show, which notes the tab and the group, makes the group
 * visible and passes it the stage and area. The noted group is also the one that gets IconUpdate
 * when a party or guild raid event arrives.
 */
#include "client/ui/map/UIWorldMapPanelNew.h"

#include "client/base/EventListner.h"
#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/FieldStages.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/Toasts.h"
#include "client/ui/map/UIWorldMapGroup_Continent.h"
#include "client/ui/map/UIWorldMapGroup_Dungeon.h"
#include "client/ui/map/UIWorldMapGroup_WorldMap.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

constexpr uint32_t mapTitle = 91310001, overviewTab = 91310002, baltTab = 91310003, outerTab = 91310004;

static UiBox worldMapPage() {
    using namespace hint;
    const UiBox lock = icon("OuteryLockObject", theme::padlock, 22);
    // The groups must stand in the order of eGroupType, because Show and IconUpdate use its values
    // as indexes into WorldMapGroups.
    return page(title(mapTitle), "CloseButton",
                {stack({part<UIWorldMapGroup_WorldMap>("WorldMap").as("WorldMapGroups").over(),
                        part<UIWorldMapGroup_Continent>("Continent").as("WorldMapGroups").over(),
                        part<UIWorldMapGroup_Dungeon>("Dungeon").as("WorldMapGroups").over()})
                     .fill()},
                {stack({tabs("ToggleTab", {overviewTab, baltTab, outerTab}), lock.at(Pivot::Right, 8)})});
}

SCREEN(UIWorldMapPanelNew, "Popup/Map/UIWorldMapPanelNew")
HINTS(UIWorldMapPanelNew, worldMapPage())

void UIWorldMapPanelNew::Init() {
    closeSound = "UI_MapClose";
    endsNpcFunction = false;
    onClick(CloseButton, bind<&UIWorldMapPanelNew::Close>(this));
    ToggleTab->Init_NoChangeInit(0, bind<&UIWorldMapPanelNew::OnEventToggleTab>(this));
    // The marks show companions, so these events redraw them while the map is open.
    onEvent<&UIWorldMapPanelNew::IconUpdate>(this, CreateParty, UpdateParty, GuildRaidUpdateEvent);
}

static bool isOuterWorldOpen() {
    // One continent speaks for the whole outer tab.
    return GlobalData::instance().WorldMapData.GetIsOpenArea(eContinentType::Redisse);
}

static uint32_t defaultBaltArea() {
    return uint32_t(LowDataMgr::GetConfigValue("BaltWorldMapDefaultPoint"));
}

void UIWorldMapPanelNew::Opened(const Arguments& asked) {
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {CallBackConditionFunction::OnCloseHUDFrondPanels});
    // All groups are brought up to date before one is shown, so that a later change of tab finds
    // them ready too.
    for (const auto& group : WorldMapGroups) group->LateInit();
    OuteryLockObject->setActive(!isOuterWorldOpen());
    const uint32_t here = NetData::instance()->MainUserInfo->LastStageId;
    // Stage 0 means where the player is. Without an area the map goes to the player, even if a
    // stage was asked for: {0, 12} gives the present stage at area 12 with isAtPlayer false.
    StartSetting(asked.stage ? asked.stage : here, asked.area, asked.area == 0);
}

void UIWorldMapPanelNew::Close() {
    // The popups opened over the map leave with it, before the page itself closes.
    UIPanelCloser::Leave(
        {"UIWorldMapNpcListPanel", "UIWorldMapMonsterListPanel", "UIWorldMapDungeonListPanel"});
    UIPage::Close();
}

void UIWorldMapPanelNew::StartSetting(uint32_t stage, uint32_t area, bool isAtPlayer) {
    using enum eTabType;
    const auto row = LowDataMgr::GetStageInfoInfo(stage);
    // The two stages with continent maps are tested by id before the map type is looked at. Other
    // fields and unknown stages lead to the overview, and what remains is drawn as a dungeon under
    // Max, which is no tab.
    if (stage == outerStage)
        Show(OuteryMap, eGroupType::Continent, stage, area, isAtPlayer);
    else if (stage == baltStage)
        Show(BaltMap, eGroupType::Continent, stage, area ? area : defaultBaltArea(), isAtPlayer);
    else if (!row || eMapType(row->MapType) == eMapType::Field)
        Show(WorldMap, eGroupType::WorldMap, stage, area, isAtPlayer);
    else
        Show(Max, eGroupType::Dungeon, stage, area, isAtPlayer);
}

void UIWorldMapPanelNew::OnEventToggleTab(int32_t tab) {
    constexpr uint32_t isLocked = 81000004;
    using enum eTabType;
    // A tap on the outer tab while it is already current passes this test and is then dropped by
    // OnEventChangeTab.
    if (eTabType(tab) == OuteryMap && CurrentTabState != OuteryMap && !isOuterWorldOpen())
        return refuseWith(isLocked);
    OnEventChangeTab(eTabType(tab), eTabType(tab) == BaltMap ? defaultBaltArea() : 0, true);
}

void UIWorldMapPanelNew::OnEventChangeTab(eTabType tab, uint32_t area, bool isAtPlayer) {
    // The same tab again does nothing, even with another area. StartSetting does not pass through
    // here, so an opening always shows its target.
    if (tab == CurrentTabState) return;
    const bool isOverview = tab == eTabType::WorldMap;
    // The overview has no stage of its own and gets 0.
    Show(tab, isOverview ? eGroupType::WorldMap : eGroupType::Continent,
         isOverview                 ? 0
         : tab == eTabType::BaltMap ? baltStage
                                    : outerStage,
         area, isAtPlayer);
}

void UIWorldMapPanelNew::Show(eTabType tab, eGroupType group, uint32_t stage, uint32_t area,
                              bool isAtPlayer) {
    // Noted before ChangeTab, so that whatever the group calls back from there already meets the
    // new state.
    CurrentTabState = tab;
    CurrentGroupType = group;
    // A dungeon belongs to none of the tabs, so -1 goes to the bar in place of an index.
    ToggleTab->VisualSet(tab == eTabType::Max ? -1 : int32_t(tab));
    UILogic::showOnly(WorldMapGroups, group);
    WorldMapGroups[size_t(group)]->ChangeTab(stage, area, isAtPlayer);
}

void UIWorldMapPanelNew::IconUpdate() {
    WorldMapGroups[size_t(CurrentGroupType)]->IconUpdate();
}

}  // namespace halvard
