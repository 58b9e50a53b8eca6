/*
 * Shows a paged list of drops, two to a row, with the monster's name, its area and a map icon. The
 * panel makes its paging once in Init, and Opened hands it the caller's drops together with
 * OnInit, which fills one entry. OnInit looks up monster and map point separately, so an entry can
 * show one without the other.
 */
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/ui/map/MapIcons.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t kDropsTitle = 10000558;

SCREEN(ItemInfoLinkMonsterItem, "Item/ItemInfoLinkMonsterItem")
HINTS(ItemInfoLinkMonsterItem,
      row({picture("IconSprite", 52),
           column({label("TitleNameLabel"), note("ContentsNameLabel")}).gap(0).centered()})
          .pad(12, 8)
          .gap(12)
          .look(theme::sunken))

SCREEN(ItemInfoLinkPanel, "Popup/ItemInfoLinkPanel")
HINTS(ItemInfoLinkPanel, popup({720, 480},
                               {header(title("TitleLabel", kDropsTitle), "CloseButton"),
                                paging<ItemInfoLinkMonsterItem>("DropMonsterScrollView", "Grid", 2)},
                               "CloseButton2"))

void ItemInfoLinkMonsterItem::OnInit(Row<DropLowData::DropLocationInfoInfo> drop) {
    // Entries are filled again with other drops. Whatever the lookups below do not find stays
    // empty and keeps nothing of the drop before.
    OnClear();
    if (const auto monster = LowDataMgr::GetEnemyInfo(drop->DropMonsterID)) {
        // Relies on the order of the enum: FieldBoss and all grades above it count as bosses and
        // get the colour of the Hero grade.
        const bool isBoss = eMonsterGrade(monster->MonsterGrade) >= eMonsterGrade::FieldBoss;
        TitleNameLabel->setText(GetLocale(monster->Name));
        TitleNameLabel->color = UILogic::GetGradeFontColor(int32_t(isBoss ? eGrade::Hero : eGrade::None));
    }
    const auto point = LowDataMgr::GetMapPointInfoInfo(drop->MapPointInfo);
    // Without a map point there is no area to look for, and the label stays empty as OnClear left
    // it.
    if (const auto area = point ? LowDataMgr::GetStageAreaInfo(point->StageAreaID) : nullptr)
        ContentsNameLabel->setText(formatText("[b4b4b4]{0}[-]", GetLocale(area->AreaName)));
    // A drop without a point is treated as Field, and so is a kind that comes after Dungeon in the
    // enum.
    const auto kind = point ? eAreaKind(point->AreaKind) : eAreaKind::Field;
    UILogic::SetMapIcon(kind <= eAreaKind::Dungeon ? kind : eAreaKind::Field, IconSprite);
    // An icon has been set in any case, so this hides it for an entry that names neither monster
    // nor point. The ids count here, not whether their rows were found.
    IconSprite->object()->setActive(drop->DropMonsterID || drop->MapPointInfo);
}

void ItemInfoLinkMonsterItem::OnClear() {
    IconSprite->object()->setActive(false);
    TitleNameLabel->setText("");
    ContentsNameLabel->setText("");
}

void ItemInfoLinkPanel::Init() {
    IsNotOpenSleepPanel = true;
    AddCallBackConditionFunction(
        CallBackConditionType::Immediately,
        {CallBackConditionFunction::OnCloseTargetSelect, CallBackConditionFunction::OnCloseNpcFunction});
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&ItemInfoLinkPanel::Close>(this));
    MyPaging = UIPaging::Create<ItemInfoLinkMonsterItem>(DropMonsterScrollView, Grid);
}

void ItemInfoLinkPanel::Opened(const Arguments& asked) {
    // Each opening begins at the start of the list, wherever the last one ended.
    MyPaging->ShowFromStart(asked.drops, &ItemInfoLinkMonsterItem::OnInit);
}

}  // namespace halvard
