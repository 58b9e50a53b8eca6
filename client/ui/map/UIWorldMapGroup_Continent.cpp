/*
 * Joins the map, the list of areas and the popup around one chosen area. Taps, buttons and
 * ChangeTab alter the stored choice first and then call Refresh, which picks the stage, rebuilds
 * the list and the marks, and shows the choice on all three. Dragging and zooming skip Refresh and
 * update only what they affect. The zoom step is kept in WorldMapData, so it outlasts a change of
 * stage, and so are the marks of areas.
 */
#include "client/ui/map/UIWorldMapGroup_Continent.h"

#include "client/base/EventListner.h"
#include "client/data/FieldStages.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/map/MapMarks.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/map/AreaList.h"
#include "client/ui/map/BookMarkButton.h"
#include "client/ui/map/MapView.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/map/UIWorldMapSelectPopup.h"
#include "client/ui/relics/RelicNews.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

constexpr uint32_t areasText = 91310005, marksText = 91310006;

static UiBox continentMap() {
    using namespace hint;
    const UiBox list =
        column({row({tabButton("NormalListButton", areasText, "NormalListSelect").width(0).fill(),
                     tabButton("MarkListButton", marksText, "MarkListSelect").width(0).fill()})
                    .gap(4),
                stack("ListObject", {part("Areas")}).pad(8).look(theme::glass).fill()});
    const UiBox tools =
        column({roundButton("RuneDropShow", "hud_rune", 50).holding({highlight("RuneSelectObject")}),
                roundButton("MyPositionNoticeButton", "hud_pin", 50),
                roundButton("PlusButton", theme::plus, 50), roundButton("MinusButton", theme::minus, 50)});
    return stack(
        {part("Map").over(),
         stack("Controls", {list.width(348).gap(6).pad(8).at(Pivot::Left).height(540),
                            part("SelectPopup").at(Pivot::TopRight, 10), tools.at(Pivot::BottomRight, 10)})
             .over()
             .layer()});
}

COMPONENT(UIWorldMapGroup_Continent)
HINTS(UIWorldMapGroup_Continent, continentMap())

void UIWorldMapGroup_Continent::onWake() {
    // The map and the list share one handler, so a tap on either has the same effect.
    const Action<uint32_t> choose = bind<&UIWorldMapGroup_Continent::OnEventClickCallBack>(this);
    Map->OnClickAction = Areas->OnClickAction = choose;
    // A drag drops the chosen area; exchange gives the old id, so nothing is redrawn when none was
    // chosen.
    Map->OnDragStart = bind(this, [this] {
        // The end of a long list of runes is dragged into view.
        if (!IsRuneDropShow && std::exchange(SelectAreaTid, 0)) ShowSelection(false);
    });
    onClick(NormalListButton, bind(this, [this] { ToggleList(eListType::NormalList); }));
    onClick(MarkListButton, bind(this, [this] { ToggleList(eListType::MarkList); }));
    onClick(PlusButton, "UI_ZoomIn", bind(this, [this] { Zoom(1); }));
    onClick(MinusButton, "UI_ZoomOut", bind(this, [this] { Zoom(-1); }));
    onClick(MyPositionNoticeButton, "UI_ConfirmBtn", bind<&UIWorldMapGroup_Continent::GoToPlayer>(this));
    onClick(RuneDropShow, "UI_ConfirmBtn", bind(this, [this] {
                IsRuneDropShow = !IsRuneDropShow;
                Refresh();
            }));
    // BookMarkButton fires this after a change, and an area that lost its mark then leaves the
    // list of marks.
    onEvent<&UIWorldMapGroup_Continent::Refresh>(this, WorldMapUpdateEvent);
}

// An area of 0 or one that is unknown falls back to the second argument.
static uint32_t stageOf(uint32_t area, uint32_t otherwise) {
    const auto row = LowDataMgr::GetStageAreaInfo(area);
    return row ? row->StageTID : otherwise;
}

// The stage of a known area wins over the stage that was passed. The choice is stored before
// Refresh, which reads it.
void UIWorldMapGroup_Continent::ChangeTab(uint32_t stage, uint32_t area, bool isAtPlayer) {
    constexpr float untilItStands = 0.5f;
    SelectAreaTid = area;
    SelectMonsterTid = 0;
    CurrentListType = eListType::NormalList;
    // Called even if the stage is already shown, as it also resets zoom and position; Refresh
    // would skip it then.
    Map->Show(stageOf(area, stage), GlobalData::instance().WorldMapData.ExpentionStep);
    Refresh();
    const bool showsPlayer = isAtPlayer && Map->hasPlayer();
    // Centring waits half a second. It runs under a name so that a tap or the closing of the map
    // can cancel it and the view does not jump afterwards.
    after(untilItStands, "centre", [this, showsPlayer] {
        // The area is centred only if the character is not going to be.
        ShowSelection(!showsPlayer);
        if (showsPlayer) Map->CentreOnPlayer();
    });
}

// A marked area may lie on the other map.
void UIWorldMapGroup_Continent::Refresh() {
    // With no area chosen the shown stage stays. The stage must be settled first, because list,
    // marks and runes all depend on it.
    const uint32_t stage = stageOf(SelectAreaTid, Map->stage());
    if (stage != Map->stage()) Map->Show(stage, GlobalData::instance().WorldMapData.ExpentionStep);
    const bool hasRunes = Map->stage() == outerStage &&
                          UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::UIRune);
    // Moving to a map without runes turns them off, and they stay off on the way back.
    IsRuneDropShow = IsRuneDropShow && hasRunes;
    RuneDropShow->setActive(hasRunes);
    RuneSelectObject->setActive(IsRuneDropShow);
    ShowList();
    IconUpdate();
    // Has to follow ShowList and IconUpdate, since it looks for the area among the new rows and
    // marks. It does not centre, so a refresh leaves the map in place.
    ShowSelection(false);
    AskForRelics();
}

// The answer leaves alone what the player has scrolled or chosen meanwhile.
void UIWorldMapGroup_Continent::AskForRelics() {
    constexpr uint32_t secondsFresh = 10;
    // The chosen area is read when the answer comes, not when it is asked for. After a failure the
    // list and popup stay as they are.
    WarPossessionHelper::OnGetServerHolyThingList(secondsFresh, bind(this, [this](bool success) {
                                                      if (!success) return;
                                                      Areas->Redraw();
                                                      SelectPopup->SetData(SelectAreaTid);
                                                  }));
}

// The groups of areas on a map: one for the home continent, and one for each open outer one.
static std::vector<uint32_t> groupsOn(uint32_t stage) {
    constexpr uint32_t baltGroup = 5;
    if (stage == baltStage) return {baltGroup};
    std::vector<uint32_t> groups;
    // The number of a continent is also that of its group of areas. On any stage other than the
    // two maps the loop does not run and the result is empty.
    for (uint32_t continent = 1; stage == outerStage && continent < uint32_t(eContinentType::Max);
         ++continent)
        if (GlobalData::instance().WorldMapData.GetIsOpenArea(int32_t(continent)))
            groups.push_back(continent);
    return groups;
}

void UIWorldMapGroup_Continent::ShowList() {
    ListObject->setActive(CurrentListType != eListType::None);
    NormalListSelect->setActive(CurrentListType == eListType::NormalList);
    MarkListSelect->setActive(CurrentListType == eListType::MarkList);
    std::vector<AreaListEntry> entries;
    if (CurrentListType == eListType::MarkList) {
        // Marks keep their stored order, have no titles and may lie on either map; an id without a
        // table row is skipped.
        for (const uint32_t tid : GlobalData::instance().WorldMapData.GetData().AreaTidList)
            if (const auto area = LowDataMgr::GetStageAreaInfo(tid)) entries.push_back({area});
    } else {
        for (const uint32_t group : groupsOn(Map->stage())) {
            const auto areas = shownAreasOf(group);
            // A title borrows the first area of its group to get at the name, so a group with no
            // shown areas has no title.
            if (!areas.empty()) entries.push_back({areas.front(), true});
            for (const auto& area : areas) entries.push_back({area});
        }
    }
    // Depends on setActive above. A closed list is not given the entries and keeps its old ones
    // until it opens.
    if (ListObject->activeSelf()) Areas->Show(std::move(entries));
}

void addCompanions(std::vector<UIWorldMapIcon::Data>& icons, uint32_t stage) {
    using enum UIWorldMapIcon::eIconType;
    // The order must follow the values of CompanionKind, which serve as the index: a kind of 1
    // looks like GuildParty.
    constexpr UIWorldMapIcon::eIconType looks[] = {Party, GuildParty, GuildRaid};  // by CompanionKind
    for (const Companion& companion : companionsIn(stage))
        icons.push_back({.IconType = looks[size_t(companion.kind)], .IconPos = companion.place});
}

// Collects the marks afresh from tables, companions and the present choice. Areas, relics and
// companions come from the shown stage.
std::vector<UIWorldMapIcon::Data> UIWorldMapGroup_Continent::icons() const {
    using enum UIWorldMapIcon::eIconType;
    const auto middleOf = [](const MapAreaData& circle) {
        return Vec2(circle.CenterPos_X, circle.CenterPos_Z);
    };
    std::vector<UIWorldMapIcon::Data> icons;
    for (const uint32_t group : groupsOn(Map->stage()))
        for (const auto& area : shownAreasOf(group)) {
            // With runes switched on, an area without a valid main rune still gets its normal
            // mark.
            const bool showsRunes = IsRuneDropShow && area->AreaMainRune.IsVaild();
            icons.push_back({.IconType = showsRunes ? Rune : Normal, .AreaTid = area->TID});
        }
    // Each circle in which the chosen monster is found becomes a mark of its own with its radius;
    // without a known monster there are none.
    if (const auto monster = LowDataMgr::GetEnemyInfo(SelectMonsterTid))
        for (const MapAreaData& circle : hauntsOf(*monster))
            icons.push_back({.IconType = Monster, .IconPos = middleOf(circle), .Radius = circle.Radius});
    addCompanions(icons, Map->stage());
    for (const RelicPlace& place : relicsIn(Map->stage()))
        icons.push_back({.IconType = HolyThing,
                         .AreaTid = place.area,
                         .IconPos = middleOf(place.circle),
                         .sprite = place.relic->HolyThingIcon});
    return icons;
}

void UIWorldMapGroup_Continent::IconUpdate() {
    // The choice is not applied here; Refresh and Zoom do that afterwards.
    Map->ShowIcons(icons());
}

// Passes the choice on to list, map and popup alike, 0 included, so that they do not differ. Only
// the map heeds isCentred.
void UIWorldMapGroup_Continent::ShowSelection(bool isCentred) {
    Areas->ShowSelectItem(SelectAreaTid);
    Map->ShowSelectIcon(SelectAreaTid, isCentred);
    SelectPopup->SetData(SelectAreaTid);
}

void UIWorldMapGroup_Continent::OnEventClickCallBack(uint32_t area) {
    SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    // Otherwise the centring that ChangeTab has put off could still move the view after this tap.
    cancel("centre");
    // Must stand before the next line changes SelectAreaTid. Only a second tap on the same area
    // drops the monster; choosing another keeps its marks.
    if (SelectAreaTid == area) SelectMonsterTid = 0;
    // With 7 chosen, a tap on 7 gives 0 and a tap on 9 gives 9.
    SelectAreaTid = SelectAreaTid == area ? 0 : area;
    Refresh();
    // Refresh has shown the choice without centring; this moves the map to it, or nowhere if the
    // choice was undone.
    Map->ShowSelectIcon(SelectAreaTid, true);
}

void UIWorldMapGroup_Continent::ToggleList(eListType list) {
    // A press on the button of the open list closes it, and a press on the other button changes
    // lists.
    const bool opens = CurrentListType != list;
    SoundMgr::PlayTableSound(opens ? "UI_Liston" : "UI_listoff", eSoundLayer::All);
    // Opening a list drops the chosen area, while closing one keeps it.
    if (opens) SelectAreaTid = 0;
    CurrentListType = opens ? list : eListType::None;
    Refresh();
}

void UIWorldMapGroup_Continent::Zoom(int32_t steps) {
    const auto step = Map->Zoom(steps);
    // At the end of the range nothing has changed, so the stored step stays as well.
    if (!step) return;
    GlobalData::instance().WorldMapData.ExpentionStep = *step;
    // Marks were placed with the old scale and must be placed again before the choice is shown on
    // them.
    IconUpdate();
    Map->ShowSelectIcon(SelectAreaTid, false);
}

void UIWorldMapGroup_Continent::GoToPlayer() {
    // If the character is on another stage, the whole panel is started again there, with no area
    // and with the view at the character.
    if (!Map->hasPlayer())
        return findOne<UIWorldMapPanelNew>()->StartSetting(NetData::instance()->MainUserInfo->LastStageId, 0,
                                                           true);
    // Cleared before Refresh, which would otherwise show the choice again.
    SelectAreaTid = 0;
    Refresh();
    Map->CentreOnPlayer();
}

void UIWorldMapGroup_Continent::ShowTargetMonsterPosition(uint32_t monster) {
    // The chosen area stays. The marks last until ChangeTab or a second tap on the chosen area
    // resets the monster.
    SelectMonsterTid = monster;
    Refresh();
}

}  // namespace halvard
