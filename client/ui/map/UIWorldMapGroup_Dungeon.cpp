/*
 * Shows a single dungeon stage on a MapView, with its name, a way back and its marks. ChangeTab
 * hands the stage to Map, and the other methods ask Map->stage() for it, so the map is the one
 * place that knows which dungeon is on view. Each lookup may come back empty: the title then stays
 * blank, and the back and info buttons do nothing. Zooming and party events go through IconUpdate,
 * which builds the marks from scratch.
 */
#include "client/ui/map/UIWorldMapGroup_Dungeon.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/map/MapMarks.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/dungeons/DungeonMonsterListPanel.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/map/MapView.h"
#include "client/ui/map/UIWorldMapGroup_Continent.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

// The box names repeat those in FIELDS, so a renamed field needs the same new name here.
static UiBox dungeonMap() {
    using namespace hint;
    const UiBox back = row("BackButton", {icon("Arrow", theme::leftArrow, 26), label("BackNameLabel")})
                           .size(220, 50)
                           .pad(12, 4)
                           .look(theme::plainFace)
                           .touchable();
    const UiBox tools =
        column({roundButton("MyPositionButton", "hud_pin", 50), roundButton("PlusButton", theme::plus, 50),
                roundButton("MinusButton", theme::minus, 50)});
    const UiBox controls =
        stack("Controls",
              {heading("TitleLabel").centered().outlined().size(500, 40).at(Pivot::Top, 10),
               column({back, button("DungeonInfoButton", monstersText).width(220)}).at(Pivot::TopLeft, 10),
               tools.at(Pivot::BottomRight, 10)});
    return stack({part("Map").over(), controls.over().layer()});
}

COMPONENT(UIWorldMapGroup_Dungeon)
HINTS(UIWorldMapGroup_Dungeon, dungeonMap())

void UIWorldMapGroup_Dungeon::onWake() {
    using enum eUISoundCommon;
    onClick(BackButton, "UI_MapClose", bind<&UIWorldMapGroup_Dungeon::GoBack>(this));
    onClick(DungeonInfoButton, Click, bind<&UIWorldMapGroup_Dungeon::OpenFloors>(this));
    // Goes through ChangeTab and not just the map, so that the title, the name on the back button
    // and the marks follow to the stage of the player.
    onClick(MyPositionButton, Click,
            bind(this, [this] { ChangeTab(NetData::instance()->MainUserInfo->LastStageId, 0, true); }));
    onClick(PlusButton, "UI_ZoomIn", bind(this, [this] { Zoom(1); }));
    onClick(MinusButton, "UI_ZoomOut", bind(this, [this] { Zoom(-1); }));
}

// The tab with the continent that a dungeon belongs to, by the group of its areas.
static UIWorldMapPanelNew::eTabType tabAbove(Row<StageLowData::StageAreaInfo> area) {
    constexpr uint32_t lastOuterGroup = 4, baltGroup = 5;
    using enum UIWorldMapPanelNew::eTabType;
    // An area without a row counts as group 0 and so ends at WorldMap. Group 3 gives OuteryMap, 5
    // gives BaltMap, 6 gives WorldMap again.
    const uint32_t group = area ? area->StageAreaGroup : 0;
    if (group == baltGroup) return BaltMap;
    return group >= 1 && group <= lastOuterGroup ? OuteryMap : WorldMap;
}

void UIWorldMapGroup_Dungeon::ChangeTab(uint32_t stage, uint32_t /*area*/, bool /*isAtPlayer*/) {
    constexpr uint32_t names[] = {16141, 16143, 16142};  // by eTabType
    Map->Show(stage);
    const auto row = LowDataMgr::GetStageInfoInfo(Map->stage());
    TitleLabel->setText(row ? GetLocale(row->Name) : "");
    // tabAbove never returns Max, so the index stays within the three names.
    BackNameLabel->setText(
        GetLocale(names[size_t(tabAbove(LowDataMgr::GetStageAreaInfo_StageInfoId(Map->stage())))]));
    IconUpdate();
}

void UIWorldMapGroup_Dungeon::IconUpdate() {
    std::vector<UIWorldMapIcon::Data> icons;
    // A gate gets no AreaTid, and with 0 there UIWorldMapIcon turns its ClickObject off: gates are
    // seen but not tapped.
    for (const Gate& gate : gatesOf(Map->stage()))
        icons.push_back(
            {.IconType = UIWorldMapIcon::eIconType::Portal, .IconPos = gate.place, .sprite = gate.picture});
    addCompanions(icons, Map->stage());
    Map->ShowIcons(icons);
}

void UIWorldMapGroup_Dungeon::Zoom(int32_t steps) {
    // If the map does not take the step, the marks and the position stay as they are.
    if (!Map->Zoom(steps)) return;
    IconUpdate();
    Map->ResetPosition();
}

void UIWorldMapGroup_Dungeon::GoBack() {
    // The panel shows a dungeon under the tab Max, which tabAbove never returns, so
    // OnEventChangeTab does not drop this as a change to the same tab.
    if (const auto area = LowDataMgr::GetStageAreaInfo_StageInfoId(Map->stage()))
        findOne<UIWorldMapPanelNew>()->OnEventChangeTab(tabAbove(area), area->WorldMapSelectArea, true);
}

void UIWorldMapGroup_Dungeon::OpenFloors() {
    const auto stage = LowDataMgr::GetStageInfoInfo(Map->stage());
    // Two steps lead to the list: the stage gives its StageGroup, and the group gives the dungeon.
    // StageFloorStep goes along to tell the panel the floor.
    const auto dungeon = stage ? LowDataMgr::GetDungeonInfo_StageGroup(stage->StageGroup) : nullptr;
    if (dungeon) UIMgr::Open<DungeonMonsterListPanel>({dungeon, stage->StageFloorStep});
}

}  // namespace halvard
