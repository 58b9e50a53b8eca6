/*
 * Lets the player give an owned thing to a collection slot or, in list mode, just see what the
 * slot takes. Opened turns the slot into a condition, gathers the candidates and calls Refresh,
 * which draws the rows through the pager and switches the button pair. A click on a row reaches
 * Pick, which changes picked_ and draws again. OnEventRegisterItem finds the picked thing anew by
 * its key, checks it and sends it to the server; the panel then closes once the server has agreed.
 */
#include "client/ui/collections/UIItemCollectionRegisterPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/collections/CollectionCalls.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox registerBoxes() {
    using namespace hint;
    constexpr uint32_t emptyText = 91440012, registerText = 91440008;
    const UiBox things = stack({paging<UIItemCollectionRegisterItem>("ItemView", "ItemGrid"),
                                paragraph("EmptyLabel", emptyText).tint(theme::dim)});
    // Both register buttons are stacked in one spot, so no more than one of them may be active at
    // a time; Refresh sees to that.
    return popup({620, 600},
                 {header(title("TitleLabel"), "CloseButton"), well({things.fill()}).fill(),
                  footer({stack({mainButton("RegisterButton", registerText),
                                 button("RegisterButton_Off", registerText).tint(theme::dim)})})},
                 "BlockButton");
}

SCREEN(UIItemCollectionRegisterItem, "Popup/ItemCollection/UIItemCollectionRegisterItem")
HINTS(UIItemCollectionRegisterItem,
      row({stack({part("InvenItem").scaled(0.8f), part("ItemIcon").scaled(0.8f)}), label("ItemName")})
          .holding({highlight("SelectObject")})
          .pad(8, 5)
          .gap(14)
          .look(theme::sunken)
          .touchable())
SCREEN(UIItemCollectionRegisterPanel, "Popup/ItemCollection/UIItemCollectionRegisterPanel")
HINTS(UIItemCollectionRegisterPanel, registerBoxes())

void UIItemCollectionRegisterItem::Show(const ItemObject& thing, bool isSelected, Action<> click) {
    const LowMainObject item(thing);
    const bool isOwned = item.isNetData();
    // The two icons share a stack as well: the owned thing is drawn by InvenItem, a row of the
    // tables by ItemIcon, and the other one is switched off.
    InvenItem->object()->setActive(isOwned);
    ItemIcon->object()->setActive(!isOwned);
    if (isOwned)
        InvenItem->Init(0, 1, thing, InvenObject::eInitState::None);
    else
        ItemIcon->Init({.Tid = item.TID(),
                        .Enchant = item.EnchantGrade(),
                        .Tabletype = uint8_t(item.CurrentData.CurrentItemType)});
    const auto name =
        UILogic::gradedNameOf(item.CurrentData.CurrentItemType, item.TID(), item.EnchantGrade());
    // A thing without a name clears the label, so no earlier text stays in the row.
    ItemName->setText(name ? name->colored() : "");
    SelectObject->setActive(isSelected);
    // The owned icon gets the same click as the row, so that touching the picture picks the thing
    // too.
    for (const auto& area : {object(), InvenItem->object()}) onClick(area, click);
}

void UIItemCollectionRegisterPanel::Init() {
    constexpr uint32_t nothingPicked = 10003805;
    closeSound = "UI_CloseBtn";
    for (const auto& closer : {CloseButton, BlockButton})
        onClick(closer, bind<&UIItemCollectionRegisterPanel::Close>(this));
    // The dimmed button still answers a click, by telling the player that nothing is picked.
    onClick(RegisterButton_Off, [] { refuseWith(nothingPicked); });
    onClick(RegisterButton, bind<&UIItemCollectionRegisterPanel::OnEventRegisterItem>(this));
    list_ = UIPaging::Create<UIItemCollectionRegisterItem>(ItemView, ItemGrid);
}

// The slot's own thing comes first, then its substitutes.
static std::vector<ItemObject> allThatFit(uint32_t conditionId) {
    std::vector<ItemObject> things;
    for (auto condition : ItemCollections::alternativesTo(conditionId))
        things.push_back(
            makeRec<ViewLowDataInfo>(ViewLowDataInfo{.Tid = condition->ConditionItemID,
                                                     .CurrentItemType = eItemType(condition->TableType),
                                                     .EnchantGrade = condition->ConditionEquipEnchant}));
    return things;
}

// Gathers owned things condition by condition, so those for the slot's own condition precede those
// for its substitutes.
static std::vector<ItemObject> heldThingsThatFit(uint32_t conditionId) {
    std::vector<ItemObject> things;
    for (auto condition : ItemCollections::alternativesTo(conditionId))
        std::ranges::copy(ItemCollections::thingsFor(condition), std::back_inserter(things));
    return things;
}

void UIItemCollectionRegisterPanel::Opened(const Arguments& asked) {
    constexpr uint32_t registerTitle = 91440013, listTitle = 91440009, noSuchSlotText = 10003810;
    slot_ = asked.slot;
    isList_ = asked.isList;
    const uint32_t condition = ItemCollections::conditionOf(slot_);
    // A slot without a condition takes nothing: the player is told, and the panel closes before
    // any candidate is gathered.
    if (condition == 0) {
        UIMgr::ShowPopupPanel("경고", GetLocale(noSuchSlotText), {});
        return Close();
    }
    TitleLabel->setText(GetLocale(isList_ ? listTitle : registerTitle));

    things_ = isList_ ? allThatFit(condition) : heldThingsThatFit(condition);
    // A single candidate is picked in advance, so one click registers it. With two or more the
    // player has to choose, and in list mode nothing is ever picked.
    picked_ = !isList_ && things_.size() == 1 ? ItemKey::of(things_.front()) : ItemKey();
    list_->StartOver();
    Refresh();
}

void UIItemCollectionRegisterPanel::Refresh() {
    EmptyLabel->object()->setActive(things_.empty());
    list_->Show(things_, bind<&UIItemCollectionRegisterPanel::ShowThing>(this));
    // List mode hides both buttons. Otherwise exactly one shows, depending on whether picked_
    // holds a key.
    RegisterButton->setActive(!isList_ && picked_);
    RegisterButton_Off->setActive(!isList_ && !picked_);
}

void UIItemCollectionRegisterPanel::ShowThing(UIItemCollectionRegisterItem& row, const ItemObject& thing) {
    const ItemKey key = ItemKey::of(thing);
    // The first test keeps a thing with an empty key from looking selected while picked_ is empty
    // too.
    row.Show(thing, key && key == picked_, bind(this, [this, key] { Pick(key); }));
}

void UIItemCollectionRegisterPanel::Pick(const ItemKey& key) {
    if (isList_) return;
    // Clicking the picked row again clears the pick, unless it is the sole candidate. With three
    // things, two clicks on the same row leave nothing picked; with one thing it stays picked.
    picked_ = key == picked_ && things_.size() > 1 ? ItemKey() : key;
    Refresh();
}

// Why a thing cannot be given away now; 0 if it can.
static uint32_t refusalOf(const LowMainObject& thing) {
    constexpr uint32_t goneText = 19000506, inSocketText = 10003806, hasJewelsText = 82000010,
                       inPresetText = 10003807;
    // The order decides which reason the player hears: a thing that is both locked and in a preset
    // is reported as locked. Emptiness comes first because the later checks need a thing to look
    // at.
    if (thing.IsEmpty()) return goneText;
    if (thing.isEquipJewel()) return inSocketText;
    if (thing.LockType() == eLockType::Lock) return texts::unlockFirst;
    if (UILogic::IsEquipmentJewelEquiped(thing.NetEquipmentInfo)) return hasJewelsText;
    return thing.EquipPresetCheck() ? inPresetText : 0;
}

void UIItemCollectionRegisterPanel::OnEventRegisterItem() {
    // Looked up at the click and not kept from the drawing, since the thing may have left the
    // inventory while the panel was open.
    const LowMainObject thing(picked_.find());
    if (const uint32_t refusal = refusalOf(thing)) return refuseWith(refusal);
    // A stack is sent with 0 in place of a GSN, so its kind and TID have to identify it.
    UILogic::ServerAddItemCollection(slot_.CollectionTid, slot_.Slot, uint32_t(picked_.kind),
                                     picked_.isStack() ? 0 : thing.GSN(), thing.TID(),
                                     bind(this, [this](bool isRegistered) {
                                         // After a refusal the panel stays open with its pick, so
                                         // the player can try again or choose another thing.
                                         if (!isRegistered) return;
                                         Close();
                                         RedDotManager::UpdateEvent(ERedDotEvents::ITEMCOLLECTION_COMPLETE);
                                     }));
}

}  // namespace halvard
