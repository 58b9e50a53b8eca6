/*
 * Shows one chosen item in a slot and unfolds a list above it to pick another. The base does the
 * drawing, the opening and the taps; derived classes say which items there are, which one is
 * chosen, and what choosing and clearing do. Everything shown goes through Refresh, which asks
 * them again each time and so holds no copy of the choice.
 */
#include "client/ui/hud/field/HudItemSlot.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Details.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Shared by the slot, the width of the delete button and the distance by which the list is raised,
// so that they stay in line.
static constexpr float itemSlotSize = 62;

COMPONENT(HudSlotItem)
HINTS(HudSlotItem,
      stack({picture("IconSprite", 48), highlight("SelectObject"),
             stack("ExpSprite").look(theme::whiteBar).size(50, 4).at(Pivot::Top, 5).hidden(),
             hudLabel("CntLabel", 15).right().at(Pivot::Bottom, 4),
             icon("LevelUpObject", theme::upArrow, 20).tint(theme::good).at(Pivot::TopRight, 6).hidden()})
          .size(itemSlotSize)
          .look(theme::slot))

void HudSlotItem::SetData(uint32_t tid, bool isMarked) {
    // An id without an item row gets an empty text in place of a count.
    const auto item = LowDataMgr::GetItemInfo(tid);
    ItemTid = tid;
    showItemSprite(IconSprite, tid);
    CntLabel->setText(item ? UILogic::GetCountToString(InventoryStore::instance()->GetItemCount(tid)) : "");
    SelectObject->setActive(isMarked);
}

UiBox HudItemSlot::layout(std::string_view emptySprite, const UiBoxes& over) {
    using namespace hint;
    const UiBox slot =
        stack("ChangeButton",
              {part("Chosen"), icon("EmptySprite", emptySprite, 36).tint({0.6f, 0.65f, 0.75f, 0.45f})})
            .holding(over)
            .holding(
                {icon("ArrowSprite", theme::upArrow, 18).at(Pivot::Top, -13), flashRing(theme::whiteFrame)});
    const UiBox choices =
        column("OpenGroup", {list<HudSlotItem>("SimpleList", 1, Pivot::Bottom),
                             iconButton("DeleteButton", theme::cross).size(itemSlotSize, 44)});
    return stack({slot, choices.at(Pivot::Bottom).moved(0, itemSlotSize + theme::gap).layer().hidden()});
}

// Keeps the order of the configuration. Ids without an item row are skipped, and a missing
// configuration row gives an empty list.
std::vector<uint32_t> HudItemSlot::itemsOf(std::string_view configName) {
    std::vector<uint32_t> items;
    if (const auto config = LowDataMgr::GetConfigInfo(configName))
        for (uint32_t tid : config->ConfigArrangementValue.ids())
            if (LowDataMgr::GetItemInfo(tid)) items.push_back(tid);
    return items;
}

void HudItemSlot::onWake() {
    onClick(ChangeButton, "UI_Tab", bind(this, [this] {
                flash(ChangeButton);
                setOpen(!OpenGroup->activeSelf());
            }));
    onClick(DeleteButton, "UI_CloseBtn", bind(this, [this] {
                setOpen(false);
                clear();
            }));
    onEvent<&HudItemSlot::Refresh>(this, ItemDataUpdateEvent, UIQuickSlotUpdateEvent, PresetUpdateEvent);
}

void HudItemSlot::setOpen(bool open) {
    // Must come before Refresh, which fills the rows just when it finds the group active.
    OpenGroup->setActive(open);
    ArrowSprite->setActive(!open);
    Refresh();
}

Ref<SceneObject> HudItemSlot::rowOf(uint32_t tid) const {
    for (const auto& row : SimpleList->GetItemList<HudSlotItem>())
        if (row->ItemTid == tid) return row->object();
    return nullptr;
}

void HudItemSlot::Refresh() {
    const uint32_t tid = chosen();
    // The mark in the slot needs a stock: a chosen item of which none is left still shows, but
    // unmarked. In the list below, being the chosen one is enough.
    Chosen->SetData(tid, tid != 0 && InventoryStore::instance()->GetItemCount(tid) > 0);
    decorate(*Chosen);
    EmptySprite->setActive(tid == 0);
    if (!OpenGroup->activeSelf()) return;

    const auto items = choices();
    const auto rows = SimpleList->Refresh<HudSlotItem>(items.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->SetData(items[i], items[i] == tid);
        decorate(*rows[i]);
        // The id is captured by value, since the vector is gone when the tap comes. Closing
        // refreshes the slot while the old item is still chosen; what choose changes shows with a
        // later Refresh, such as the one on the item and quick slot events.
        onClick(rows[i]->object(), bind(this, [this, item = items[i]] {
                    setOpen(false);
                    choose(item);
                }));
        // The count is read at the press, so it may be newer than the one in the row.
        LongPress::on(rows[i]->object()).Bind([item = items[i]] {
            ShowDetails(makeRec<ViewLowDataInfo>(
                ViewLowDataInfo{.Tid = item,
                                .CurrentItemType = eItemType::eItemType_Item,
                                .ItemCount = InventoryStore::instance()->GetItemCount(item)}));
        });
    }
}

}  // namespace halvard
