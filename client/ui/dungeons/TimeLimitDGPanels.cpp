/*
 * Fills and runs the popups around a dungeon with a time limit. The entry popup lists floors, and
 * each row checks quest, level and price before it teleports. The charge popup offers the held
 * items that add time, remembers the tapped one by its key and uses it on confirmation. The drop
 * popup flattens floors, monsters and drops into one list of cells for a grid of two columns,
 * where captions and drops share a cell type. In each popup Init binds the close buttons and
 * Opened fills in what the caller passes.
 */
#include "client/ui/dungeons/TimeLimitDGPanels.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/QuestLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/DungeonPanel.h"
#include "client/ui/dungeons/PlaceTexts.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/teleport/Travel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/world/hero/Hindrances.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(TimeLimitDGEnterItem)
HINTS(TimeLimitDGEnterItem, row({label("DungeonName").lines(2), part("Cost").width(130),
                                 mainButton("EnterButton", enterText).width(140).with<UISimpleWidgetColor>()})
                                .width(720)
                                .pad(14, 8)
                                .gap(theme::wideGap)
                                .look(theme::raised))

SCREEN(TimeLimitDGEnterPanel, "Popup/Dungeon/TimeLimitDGEnterPanel")
HINTS(TimeLimitDGEnterPanel, popup({780, 460},
                                   {header(title(floorsText), "CloseButton"),
                                    scroll("View", {list<TimeLimitDGEnterItem>("EnterList")})},
                                   "CloseButton2"))

SCREEN(TimeLimitDGChagePanel, "Popup/Dungeon/TimeLimitDGChagePanel")
HINTS(TimeLimitDGChagePanel, popup(560,
                                   {header(title("TitleLabel"), "CloseButton"),
                                    well({list<InvenObject>("ChargeItemList", 5, Pivot::Top)}),
                                    footer({mainButton("ConfirmButton", chargeText)})},
                                   "CloseButton2"))

SCREEN(TimeLimitDGRewardItem, "Common/TimeLimitDGRewardItem")
HINTS(
    TimeLimitDGRewardItem,
    stack({row("RewardObject", {part("RewardIcon").scaled(0.6f), label("ItemNameLabel").lines(2)})
               .pad(8, 4)
               .look(theme::sunken),
           stack("MonsterNameObj", {label("MonsterNameLabel").tint(theme::gold).lines(2)}).pad(8, 0).over()})
        .height(64))

SCREEN(TimeLimitDGRewardPanel, "Popup/Dungeon/TimeLimitDGRewardPanel")
HINTS(TimeLimitDGRewardPanel, popup({820, 580},
                                    {header(title(dropsText), "CloseButton"),
                                     paging<TimeLimitDGRewardItem>("DropView", "DropGrid", 2)},
                                    "CloseButton2"))

// The way in

// A stage may open with a quest.
static bool isOpened(const StageLowData::StageInfoInfo& floor) {
    // Quest group 0 means that the floor asks for no quest.
    if (floor.ConditionCompleteQuestGroup == 0) return true;
    const auto key = LowDataMgr::GetQuestInfo_QuestGroup(floor.ConditionCompleteQuestGroup);
    // A group without a quest row is looked up as quest 0. No objectives, or a first one still
    // incomplete, keep the floor shut; later objectives are not looked at.
    const auto objectives = UIQuestHelper::GetQuestObjectiveInfos(key ? key->TID : 0);
    return !objectives.empty() && objectives.front().IsComplete;
}

void TimeLimitDGEnterItem::InitItem(Row<StageLowData::StageInfoInfo> floor) {
    constexpr uint32_t fromLevelText = 10000523;
    StageInfo = floor;
    const bool isOpen = isOpened(*floor), isExperienced = UILogic::CharacterLv() >= floor->EntranceLevel;
    const std::string level = GetLocale(fromLevelText, floor->EntranceLevel);
    // The level is added only if it alone bars the way: with level 45 required, a level 40
    // character sees it once the quest is done, but not before.
    DungeonName->setText(GetLocale(floor->Name) + (isOpen && !isExperienced ? " " + level : ""));
    EnterButton->get<TouchArea>()->setEnabled(isOpen && isExperienced);
    EnterButton->get<UISimpleWidgetColor>()->SetOnOffColor(isOpen && isExperienced);
    onClick(EnterButton, eUISoundCommon::Confirm, bind<&TimeLimitDGEnterItem::OnStartEnterDungeon>(this));

    const auto way = LowDataMgr::GetTelelportInfo(floor->TeleportID);
    Cost->SetPrice(way ? way->PriceItemID : 0, way ? way->PriceItemCount : 0);
}

// The first check that fails ends the attempt: whether moving is possible now, whether the price
// can be paid, and whether the stage group belongs to a dungeon. Only then is the teleport
// requested.
void TimeLimitDGEnterItem::OnStartEnterDungeon() {
    constexpr uint32_t tooExpensive = 19000320, noDungeon = 19000548;
    if (!UILogic::isActionPossibleCheck_Move(true, true)) return;
    if (!Cost->GetHasMoney()) return refuseWith(tooExpensive);
    if (!LowDataMgr::GetDungeonInfoByStageGroup(StageInfo->StageGroup)) return refuseWith(noDungeon);
    // Both panels stay open if the teleport fails, so the player can choose again.
    UILogic::teleportTo(StageInfo->TeleportID, [](bool success) {
        if (success) UIPanelCloser::Close<DungeonPanel, TimeLimitDGEnterPanel>();
    });
}

void TimeLimitDGEnterPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&TimeLimitDGEnterPanel::Close>(this));
}

void TimeLimitDGEnterPanel::Opened(const Arguments& asked) {
    EnterList->Show(asked.floors, &TimeLimitDGEnterItem::InitItem);
}

// More time

void TimeLimitDGChagePanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&TimeLimitDGChagePanel::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&TimeLimitDGChagePanel::OnConfirmButton>(this));
}

void TimeLimitDGChagePanel::Opened(const Arguments& asked) {
    constexpr uint32_t titleText = 10005158;
    TitleLabel->setText(GetLocale(titleText, GetLocale(asked.dungeon->DungeonName)));
    std::vector<Rec<ItemInfo>> items;
    // Ids that the player does not hold, or holds with a count of 0, get no slot, so an empty list
    // means there is nothing to charge with.
    for (const uint32_t tid : asked.dungeon->TimeChargeItemID.ids())
        if (const auto held = InventoryStore::instance()->GetItem(tid); held && held->Cnt > 0u)
            items.push_back(held);
    const auto slots = ChargeItemList->Refresh<InvenObject>(items.size());
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Init(int32_t(i), int32_t(items.size()), items[i], InvenObject::eInitState::None);
        // The handler keeps a copy of the key, not the loop index or the record, and
        // OnConfirmButton looks the item up again by it.
        onClick(slots[i]->object(), eUISoundCommon::Click,
                bind(this, [this, key = slots[i]->key()] { Choose(key); }));
    }
    // Nothing is preselected; this also drops the choice of an earlier opening.
    Choose({});
}

void TimeLimitDGChagePanel::Choose(const ItemKey& item) {
    chosen_ = item;
    for (const auto& slot : ChargeItemList->GetItemList<InvenObject>()) slot->SetSelect(slot->key() == item);
}

void TimeLimitDGChagePanel::OnConfirmButton() {
    constexpr uint32_t nothingHeld = 19000579, chooseFirst = 19000547, isCharged = 10000173;
    if (ChargeItemList->GetItemList<InvenObject>().empty()) return refuseWith(nothingHeld);
    // Searched anew, because the stack may have gone since the tap; that case is refused like no
    // choice at all.
    const ItemObject item = chosen_.find();
    const auto stack = recordIn<ItemInfo>(item);
    if (!stack) return refuseWith(chooseFirst);
    if (!UILogic::isActionPossibleCheck_ItemUse(true, stack->Tid)) return;
    // The answer comes when the popup has gone.
    UILogic::UseItem(eActionType::Use, item, [](bool success) {
        if (success) tellPlayer(isCharged);
    });
    Close();
}

// What drops there

void TimeLimitDGRewardItem::AddMonsterInfo(const UIDungeonHelper::DungeonItemInfo& drop) {
    // Three kinds of cell pass through here: a drop with an id, a caption with a monster name, and
    // an empty filler with neither, for which both halves are hidden.
    RewardObject->setActive(drop.TID != 0);
    MonsterNameObj->setActive(!drop.MonsterName.empty());
    MonsterNameLabel->setText(formatText("{0}({1})", drop.MonsterName, drop.StageName));
    // Captions and fillers stop here, since they have no item to draw an icon or take a name from.
    if (drop.TID == 0) return;
    RewardIcon->Init({.Tid = drop.TID, .Tabletype = uint8_t(drop.ItemType), .IsShowCount = false});
    // The name is read from the icon, so the icon has to be initialised first.
    ItemNameLabel->setText(RewardIcon->GetItemName());
}

void TimeLimitDGRewardPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&TimeLimitDGRewardPanel::Close>(this));
    DungeonPage = UIPaging::Create<TimeLimitDGRewardItem>(DropView, DropGrid);
}

// Two columns: the caption of a monster has a line for itself.
void TimeLimitDGRewardPanel::Opened(const Arguments& asked) {
    using enum eRewardType;
    std::vector<UIDungeonHelper::DungeonItemInfo> entries;
    for (const auto& [floor, monsters] : asked.floors)
        for (const auto& monster : monsters) {
            std::vector<UIDungeonHelper::DungeonItemInfo> drops;
            for (const auto& [type, tids] : {std::pair(Equip, monster->CoreDropEquipInfo),
                                             {Item, monster->CoreDropItemInfo},
                                             {Rune, monster->CoreDropSoulInfo},
                                             {Jewel, monster->CoreDropJewelInfo}})
                UIDungeonHelper::GetDungeonItemInfoList(drops, type, tids);
            // A monster without drops gets no caption either.
            if (drops.empty()) continue;
            // Fills up the row so that the next caption starts on the left. A monster with three
            // drops takes caption, filler and drops, five cells in all; one more filler makes six,
            // and the next caption lands at index 6.
            if (entries.size() % 2) entries.emplace_back();
            entries.push_back({GetLocale(monster->Name), floor ? GetLocale(floor->Name) : ""});
            // The cell beside the caption stays empty, so the drops begin in a new row.
            entries.emplace_back();
            std::ranges::move(drops, std::back_inserter(entries));
        }
    DungeonPage->ShowFromStart(entries, &TimeLimitDGRewardItem::AddMonsterInfo);
}

}  // namespace halvard
