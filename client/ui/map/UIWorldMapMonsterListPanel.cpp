/*
 * Lists the monsters of an area in a popup, and has a separate row for one monster with buttons
 * for its details and for travel. Opened collects the rows in monsters_ and hands the monster of
 * the first to Choose, which redraws the list, the facts, the drops and the position button
 * together. Each tap on a row comes back to Choose. From the popup, ShowPosition passes the chosen
 * monster to the continent map. A monster id of 0 stands for none throughout.
 */
#include "client/ui/map/UIWorldMapMonsterListPanel.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/services/Popups.h"
#include "client/ui/dungeons/CoreDrops.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/map/UIWorldMapGroup_Continent.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t whereText = 91310012, detailsText = 91320013;

COMPONENT(UIWorldMapMonsterListItem)
HINTS(UIWorldMapMonsterListItem,
      stack({row("TitleObject", {label("NumLabel").tint(theme::gold).centered().width(30),
                                 label("TitleLabel").tint(theme::gold)}),
             stack("DescObject", {label("DescLabel"), highlight("SelectSprite")})
                 .pad(14, 4)
                 .look(theme::raised)
                 .touchable()})
          .size(300, 50))

SCREEN(UIWorldMapMonsterListPanel, "Popup/Map/UIWorldMapMonsterListPanel")
HINTS(UIWorldMapMonsterListPanel,
      popup({1120, 600},
            {header(title("TitleLabel"), "CloseButton"),
             row({stack({scroll("View", {list<UIWorldMapMonsterListItem>("MonsterList")})}).width(312),
                  column({well({list<UICommonNameValueItem>("InfoList", 1, Pivot::TopLeft, 5)}), space(),
                          mainButton("TargetPositionButton", whereText).width(0)})
                      .width(370),
                  column({caption(dropsText).tint(theme::gold), coreDrops("RewardList").fill()}).fill()})
                 .fill()
                 .gap(theme::wideGap)},
            "CloseButton2"))

SCREEN(UIWorldMapMonsterItem, "Common/UIWorldMapMonsterItem")
HINTS(UIWorldMapMonsterItem,
      row({stack("ClickButton", {label("TitleLabel"), highlight("SelectSprite")})
               .pad(14, 4)
               .height(50)
               .look(theme::raised)
               .fill(),
           smallButton("InfoButton", detailsText), smallButton("ImmediateButton", teleportText)})
          .width(560))

void UIWorldMapMonsterListItem::SetData(const Data& data, uint32_t chosen) {
    // MonsterTid decides what the row is: with 0 it is the title of a floor and AreaTid is looked
    // up, otherwise it is a monster and AreaTid is not used.
    const auto monster = LowDataMgr::GetEnemyInfo(data.MonsterTid);
    const auto area = data.MonsterTid ? nullptr : LowDataMgr::GetStageAreaInfo(data.AreaTid);
    const auto first = area ? LowDataMgr::GetStageAreaInfo(area->StageTID) : nullptr;
    TitleObject->setActive(!data.MonsterTid);
    DescObject->setActive(data.MonsterTid != 0);
    // The first test keeps titles from lighting up when nothing is chosen and both ids are 0.
    SelectSprite->setActive(data.MonsterTid && data.MonsterTid == chosen);
    DescLabel->setText(monster ? GetLocale(monster->Name) : "");
    TitleLabel->setText(area ? GetLocale(area->AreaName) : "");
    // The number of a floor is its distance from the StageAreaGroup: a StageTID of 20103 in group
    // 20100 gives 3. The cast makes the subtraction signed, so a smaller StageTID would give a
    // negative number and not wrap around.
    NumLabel->setText(first ? std::to_string(int64_t(area->StageTID) - first->StageAreaGroup) : "");
}

void UIWorldMapMonsterListPanel::Init() {
    IsNotOpenSleepPanel = true;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, "UI_CloseBtn", bind<&UIWorldMapMonsterListPanel::Close>(this));
    onClick(TargetPositionButton, "UI_ConfirmBtn", bind<&UIWorldMapMonsterListPanel::ShowPosition>(this));
}

// Those of a field, or of all floors of a dungeon below their titles.
static std::vector<UIWorldMapMonsterListItem::Data> monstersOf(uint32_t areaTid) {
    std::vector<UIWorldMapMonsterListItem::Data> monsters;
    const auto add = [&](const StageLowData::MapPointInfoInfo& point) {
        for (const uint32_t tid : point.AppearMonsterList.ids()) monsters.push_back({point.TID, tid});
    };
    // The same id is looked up as a map point here and as a stage area in Opened.
    const auto point = LowDataMgr::GetMapPointInfoInfo(areaTid);
    const auto stage = point ? LowDataMgr::GetStageInfoInfo(point->StageInfoID) : nullptr;
    // A field needs only its own point, so its monsters are added before the stage is asked for.
    if (point && eAreaKind(point->AreaKind) == eAreaKind::Field) add(*point);
    // Without a point there is no stage either, so the first test also guards the use of point in
    // the second.
    if (!stage || eAreaKind(point->AreaKind) != eAreaKind::Dungeon) return monsters;
    // Floors without monsters are left out, title and all. Floors with 3, 0 and 2 monsters make 1
    // + 3 + 1 + 2 = 7 rows.
    for (const auto floor : LowDataMgr::GetStageGroupInfo(stage->StageGroup))
        if (const auto level = LowDataMgr::GetMapPointInfoInfo(floor->TID);
            level && level->AppearMonsterList.IsVaild()) {
            monsters.push_back({level->TID, 0});
            add(*level);
        }
    return monsters;
}

void UIWorldMapMonsterListPanel::Opened(const Arguments& asked) {
    const auto area = LowDataMgr::GetStageAreaInfo(asked.area);
    TitleLabel->setText(area ? GetLocale(area->AreaName) : "");
    // Must be filled before Choose, which draws from it.
    monsters_ = monstersOf(asked.area);
    Choose(monsters_.empty() ? 0 : monsters_.front().MonsterTid);
}

void UIWorldMapMonsterListPanel::Choose(uint32_t tid) {
    SelectMonsterTid = tid;
    // The list passes tid on to SetData of each row as chosen, so a new choice draws all rows
    // again.
    MonsterList->Show(monsters_, &UIWorldMapMonsterListItem::SetData, tid);
    const auto rows = MonsterList->GetItemList<UIWorldMapMonsterListItem>();
    // Rows and monsters_ run in step, so index i means the same in both. The handler copies the
    // monster id and does not look into monsters_ later. Titles get a handler too, but their
    // DescObject is hidden.
    for (size_t i = 0; i < rows.size(); ++i)
        onClick(rows[i]->DescObject, "UI_Tab",
                bind(this, [this, other = monsters_[i].MonsterTid] { Choose(other); }));
    const auto monster = LowDataMgr::GetEnemyInfo(tid);
    showFacts(InfoList, monster);
    RewardList->Show(monster);
    // Without a monster, or for one with no area on the world map, there is no place to show and
    // the button goes away.
    TargetPositionButton->setActive(monster && monster->WorldMapArea.IsVaild());
}

void UIWorldMapMonsterListPanel::ShowPosition() {
    // The popup can be open without the map. Then nothing happens and the popup stays; otherwise
    // it closes after the map has been told, so that the place can be seen.
    const auto map = findOne<UIWorldMapPanelNew>();
    const auto continent = map ? map->group<UIWorldMapGroup_Continent>() : nullptr;
    if (!continent) return;
    continent->ShowTargetMonsterPosition(SelectMonsterTid);
    Close();
}

void UIWorldMapMonsterItem::onWake() {
    // The handlers are set once and read the ids at the tap, so SetData can change the monster
    // without binding them again.
    onClick(ClickButton, bind(this, [this] { ClickAction(MonsterTid); }));
    onClick(InfoButton, bind(this, [this] {
                if (AreaTid) UIMgr::Open<UIWorldMapMonsterListPanel>({AreaTid});
            }));
    onClick(ImmediateButton, bind<&UIWorldMapMonsterItem::AskForTeleport>(this));
}

void UIWorldMapMonsterItem::SetData(uint32_t monster, uint32_t area) {
    const auto row = LowDataMgr::GetEnemyInfo(monster);
    // A monster that the tables do not know clears both ids, which also stops the details, the
    // highlight and the teleport.
    MonsterTid = row ? monster : 0;
    AreaTid = row ? area : 0;
    TitleLabel->setText(row ? GetLocale(row->Name) : "");
}

void UIWorldMapMonsterItem::SetSelect(uint32_t chosen) {
    SelectSprite->setActive(MonsterTid && MonsterTid == chosen);
}

void UIWorldMapMonsterItem::AskForTeleport() {
    const auto monster = LowDataMgr::GetEnemyInfo(MonsterTid);
    if (!monster) return;
    // The TeleportID is copied into the question, so the answer needs neither this item nor its
    // present monster.
    askPlayer(GetLocale(texts::travelThere), [way = monster->TeleportID] {
        UILogic::teleportTo(way, [](bool success) {
            // The map closes only when the teleport succeeds; after a failure the player still has
            // it open.
            if (success) UIPanelCloser::Close<UIWorldMapPanelNew>();
        });
    });
}

}  // namespace halvard
