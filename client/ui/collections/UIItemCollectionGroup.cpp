/*
 * Draws one collection as a row of item slots with its title, end date, progress, bonus and
 * bookmark star. UIItemCollectionGroup::SetData refreshes the slots, has each one work out its
 * state from the CollectionProgress, counts the filled ones and passes the count to ShowProgress.
 * A tap on a slot goes back to the owner through the click action, while the star changes the
 * bookmark in GlobalData by itself. The components keep no collection data in fields of their own,
 * so SetData must be called again when progress or selection changes.
 */
#include "client/ui/collections/UIItemCollectionGroup.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/collections/CollectionLists.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/Dates.h"
#include "client/ui/collections/CollectionColors.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

// Applied to the icon and to the slot's size alike, so that the icon fits its slot.
static constexpr float kSlotScale = 0.78f;

static UiBox slotBoxes() {
    using namespace hint;
    const auto veil = stack("NoInvenItem").look(theme::white).tint({0.03f, 0.04f, 0.06f, 0.62f});
    return stack({part("ItemIcon").scaled(kSlotScale), veil.over(2),
                  icon("RegisteObject", theme::tick, 26).at(Pivot::BottomRight, 3),
                  icon("RedDotObject", theme::badge, 16).at(Pivot::TopRight, 1), highlight("SelectObject")})
        .size(theme::slotSize * kSlotScale);
}

static UiBox groupBoxes() {
    using namespace hint;
    // The dim star stays visible; BookMarkOn lies over it and is switched by BookMarkUpdate.
    const UiBox star =
        stack("BookMarkButton", {stack("Star").look("map_star").tint({0.4f, 0.45f, 0.55f}).over(2),
                                 stack("BookMarkOn").look("map_star").over(2)})
            .size(34)
            .touchable();
    // The count and the tick share one narrow place, as ShowProgress shows one or the other.
    return row({column({row({heading("TitleLabel").left(), note("EventScheduleLocaleLabel").right().fill(),
                             stack({label("PercentLabel").right(),
                                    icon("CompletePercentObject", theme::tick, 28).at(Pivot::Right)})
                                 .width(52),
                             star})
                            .height(34),
                        scroll("ItemView", {list<UIItemCollectionItem>("ItemList", 0)}).sideways().height(70),
                        label("StatLabel").font(17)})
                    .gap(3)})
        .pad(12, 5)
        .height(143)
        .look(theme::sunken);
}

COMPONENT(UIItemCollectionItem)
HINTS(UIItemCollectionItem, slotBoxes())
COMPONENT(UIItemCollectionGroup)
HINTS(UIItemCollectionGroup, groupBoxes())

UIItemCollectionItem::eState UIItemCollectionItem::stateOf(const ItemCollectionSlot& slot,
                                                           const CollectionProgress& progress) {
    // Filled is asked first, so a filled slot stays IsRegiste even if the character has another
    // such item.
    if (progress.isFilled(slot)) return eState::IsRegiste;
    return UILogic::IsGetCollectionItem(ItemCollections::conditionOf(slot)) ? eState::HasItem : eState::None;
}

void UIItemCollectionItem::SetData(const ItemCollectionSlot& slot, const CollectionProgress& progress,
                                   bool isSelected, Action<const ItemCollectionSlot&> click) {
    const auto condition = LowDataMgr::GetItemCollectionConditionInfo(ItemCollections::conditionOf(slot));
    if (condition)
        ItemIcon->Init({.Tid = condition->ConditionItemID,
                        .Enchant = condition->ConditionEquipEnchant,
                        .Tabletype = condition->TableType,
                        .IsShowCount = false});
    else
        ItemIcon->ClearData();
    // The state decides which one of the tick, the red dot and the veil is on.
    const eState state = stateOf(slot, progress);
    RegisteObject->setActive(state == eState::IsRegiste);
    RedDotObject->setActive(state == eState::HasItem);
    NoInvenItem->setActive(state == eState::None);
    SelectObject->setActive(isSelected);
    // The slot is captured by value, because the group passes a variable of its loop that is gone
    // when the tap comes.
    onClick(ItemIcon->object(), "UI_ConfirmBtn", [slot, click] { click(slot); });
}

void UIItemCollectionGroup::SetData(CollectionRow collection, const CollectionProgress& progress,
                                    const std::optional<ItemCollectionSlot>& selected,
                                    Action<const ItemCollectionSlot&> click) {
    uint32_t filled = 0;
    const auto slots =
        ItemList->Refresh<UIItemCollectionItem>(collection->CollectionConditionID.ids().size());
    for (uint32_t i = 0; i < slots.size(); ++i) {
        const ItemCollectionSlot slot{collection->TID, i};
        // With nothing selected the optional equals no slot, so none is highlighted.
        slots[i]->SetData(slot, progress, slot == selected, click);
        filled += progress.isFilled(slot);
    }
    ShowProgress(collection, filled, uint32_t(slots.size()));

    BookMarkUpdate(collection->TID);
    // The row is reused for other collections, so the handler is set anew with the id of this one.
    // After toggling, the star is read back from the stored bookmarks.
    onClick(BookMarkButton, "UI_CheckBox", bind(this, [this, tid = collection->TID] {
                GlobalData::instance().ItemCollectionData.ToggleBookMark(tid);
                BookMarkUpdate(tid);
            }));
}

void UIItemCollectionGroup::ShowProgress(CollectionRow collection, uint32_t filled, uint32_t slots) {
    constexpr uint32_t untilText = 1100002;
    // 4 of 4 shows the tick, 3 of 4 shows "3/4"; a collection without slots is not complete and
    // shows "0/0".
    const bool isComplete = slots != 0 && filled == slots;
    TitleLabel->setText(GetLocale(collection->CollectionName));
    TitleLabel->color = UILogic::GetGradeFontColor(collection->CollectionGrade);
    const DateTime end = UILogic::GetDate(collection->ExpireTime);
    // A default or unset date means no end, and the label is left empty.
    const bool ends = end != DateTime() && !UILogic::isUnset(end);
    EventScheduleLocaleLabel->setText(ends ? GetLocale(untilText) + end.text("yyyy.MM.dd HH:mm:ss") : "");
    CompletePercentObject->setActive(isComplete);
    PercentLabel->setText(isComplete ? "" : formatText("{0}/{1}", filled, slots));
    StatLabel->setText(UILogic::collectionBonusText(collection->RewardOption, isComplete));
    StatLabel->color = UILogic::GetCollectionValueColor(isComplete);
}

void UIItemCollectionGroup::BookMarkUpdate(uint32_t collection) {
    BookMarkOn->setActive(GlobalData::instance().ItemCollectionData.IsBookMark(collection));
}

}  // namespace halvard
