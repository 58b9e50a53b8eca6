/*
 * Moves things between the bag and the storage, with the stored things on the left, the choice in
 * the middle and the inventory beside them. A first tap on a thing picks it and a second adds it
 * to the choice of its side. Only one side is chosen from at a time, as told by mode_, and
 * Transfer sends that choice. After a change to the choice UpdateCenterSlotData redraws the
 * screen, and after an answered request CreateItems reads the stored things again first.
 */
#include "client/ui/storage/StoragePanel.h"

#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/game/rules/storage/StorageOrder.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/storage/StorageAutoSettingPopup.h"
#include "client/ui/storage/StorageRules.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t kDepositText = 10004501, kWithdrawText = 10004502;

static UiBox storedThingsBox() {
    using namespace hint;
    constexpr uint32_t storageText = 91210011, autoText = 91210012;
    const UiBox top = row({title(storageText).left(), label("LeftCountLabel").right().tint(theme::gold),
                           closeButton("CloseButton")});
    return column(
               {top.gap(12), part("LeftGrid").fill(),
                row({button("AutoSaveButton", autoText).size(0, theme::iconButtonSize).fill(),
                     iconButton("AutoSaveSettingButton", "bag_rules"), iconButton("SortButton", "bag_sort")})
                    .gap(6)})
        .size(ItemGrid::kWidth + 36, 616)
        .pad(18, 16)
        .gap(10)
        .look(theme::window)
        .touchable();
}

// The two confirming buttons lie on top of each other; UpdateCenterSlotData shows the one that
// fits the mode.
static UiBox storageChoiceBox() {
    using namespace hint;
    constexpr uint32_t feeText = 91210015;
    auto confirms = [](std::string_view name, uint32_t text) {
        return mainButton(name, text).size(0, theme::iconButtonSize);
    };
    return column({heading("TitleLabel").centered().height(36),
                   column("Chosen", chosenThings(ItemChoice::kMostEntries)).gap(9),
                   row("FeeObject", {caption(feeText).font(18).tint(theme::dim), part("FeeIcon")}), space(),
                   stack({confirms("SuccesstButton", kDepositText),
                          confirms("SuccesstButton_2", kWithdrawText)})})
        .size(308, 616)
        .pad(18, 16)
        .gap(9)
        .look(theme::window)
        .touchable();
}

SCREEN(StoragePanel, "Popup/StoragePanel")
HINTS(StoragePanel, anchored("Anchor_TL", Pivot::TopLeft, {storedThingsBox()}).pad(8),
      anchored("Anchor_T", Pivot::Top, {storageChoiceBox()}).pad(8),
      part("AutoSettingPopup").over().layer().hidden())

void StoragePanel::Init() {
    using enum eUISoundCommon;
    showsWorld = true;
    LeftGrid->Init(bind<&StoragePanel::FillSlot>(this), bind<&StoragePanel::StorageObjectClk>(this));
    Chosen->Init(bind<&StoragePanel::AddMore>(this), bind<&StoragePanel::CenterSlotClk>(this),
                 bind<&StoragePanel::RemoveAll>(this));
    // Both buttons lead to the same method, which tells them apart by mode_. They get no sound
    // here, because Transfer plays it itself once it knows that no request is running.
    onClick(SuccesstButton, bind<&StoragePanel::Transfer>(this));
    onClick(SuccesstButton_2, bind<&StoragePanel::Transfer>(this));
    onClick(SortButton, Click, bind<&StoragePanel::Sort>(this));
    onClick(AutoSaveButton, Confirm, bind<&StoragePanel::AutoSave>(this));
    onClick(AutoSaveSettingButton, Confirm, bind(this, [this] {
                UIMgr::OnShowPanel(*this);  // in front of the inventory
                AutoSettingPopup->Show();
            }));
    onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] {
                this->Close();
                UIPanelCloser::Hide<InventoryPanel>();
            }));
    onEvent<&StoragePanel::OnBagUpdate>(this, InventoryUpdateEvent, InventoryItemInfoUpdateEvent,
                                        EquipmentDataUpdateEvent, RuneDataUpdateEvent, PresetUpdateEvent);
}

void StoragePanel::LateInit() {
    UIPage::LateInit();
    // Mode and choices are set before CreateItems, which draws from them. The inventory is opened
    // only afterwards, so inventory_ may still be null during that first drawing.
    ChangeStorageType(eStorageType::ADD);
    CreateItems();
    // The inventory gets the same deposit choice that this panel edits, so both work on one
    // object.
    inventory_ = InventoryPanel::Beside({.screen = this,
                                         .lists = isStorable,
                                         .choice = deposit_,
                                         .tapped = bind<&StoragePanel::InvenObjectClk>(this),
                                         .givesRuneSetBack = true});
    fire(HUD_UIChange, eHUD_UIChangeType::Storage);
}

void StoragePanel::Close() {
    // Closing a panel that is already gone does nothing, so the order isn't saved again.
    if (!alive()) return;
    InventoryPanel::Unlink(*this);
    UIPage::Close();
    if (!LateInitLode) return;  // it has listed nothing, which is no order to save
    fire(HUD_UIChangeEnd);
    SaveStorageData(things_);
}

// What it shows

void StoragePanel::CreateItems() {
    things_ = storedThings();
    UpdateCenterSlotData();
}

// Potions are drunk and gear is worn from the quick slots meanwhile.
void StoragePanel::OnBagUpdate() {
    // Bag changes matter only to a deposit; what is chosen for withdrawal lies in the storage.
    if (deposit_->empty()) return;
    keepCarried(*deposit_,
                [](const LowMainObject& thing) { return isStorable(thing) && !refusalToChoose(thing); });
    UpdateCenterSlotData();
}

// Redraws everything that depends on the mode, the choice or the stored things, so it has to
// follow each change to them.
void StoragePanel::UpdateCenterSlotData() {
    const bool isDeposit = mode_ == eStorageType::ADD;
    SuccesstButton->setActive(isDeposit);
    SuccesstButton_2->setActive(!isDeposit);
    TitleLabel->setText(GetLocale(isDeposit ? kDepositText : kWithdrawText));
    // The change in carried weight. One of the two choices is always empty, so withdrawing a
    // weight of 30 gives 30 - 0 = 30, and depositing 12 gives 0 - 12 = -12.
    Chosen->Show(choice().things(), weightOf(withdrawal_.things()) - weightOf(deposit_->things()));
    const CommissionCostInfo fee = CalcurateStorageCommissionCostInfo(withdrawal_);
    FeeObject->setActive(!isDeposit);
    // Without a cost item the icon falls back to gold, so it has something to show even when
    // CostID is 0.
    FeeIcon->Init(fee.CostID ? fee.CostID : GlobalValue::G_GOLDITEM_TID, fee.CostCount,
                  UIMoneyIcon::PivotType::Right, UIMoneyIcon::MoneyMark::None, !fee.isAffordable, 0);
    LeftCountLabel->setText(formatText("{0}/{1}", things_.size(), unlockedStorageSlots()));
    // The grid has room for the stored things, the free slots and those that can still be bought.
    LeftGrid->Show(ItemGrid::cellsFor(things_.size(), unlockedStorageSlots(), storageSlotsOnSale().buyable));
    if (inventory_) inventory_->RefreshCurrentUIPaging();
}

void StoragePanel::FillSlot(size_t index, InvenObject& slot) {
    // With 12 things, 50 unlocked slots and 10 on sale, indices 0 to 11 hold things, 12 to 49 are
    // free and 50 to 59 are for sale. Past the things, the slot gets an empty object, which also
    // keeps the index within things_.
    const auto unlocked = int32_t(unlockedStorageSlots());
    slot.InitStorage(int32_t(index), int32_t(things_.size()),
                     unlocked + int32_t(storageSlotsOnSale().buyable), unlocked,
                     index < things_.size() ? things_[index] : ItemObject());
    slot.UseClassCheck();
    // The key is checked first, because an empty slot would otherwise equal an empty picked_ and
    // look selected.
    slot.SetSelect(slot.key() && slot.MainObject == picked_);
    slot.ShowChoice(withdrawal_);
}

void StoragePanel::Sort() {
    // Things that the order treats as equal keep their places, so sorting twice changes nothing.
    // Redrawing the grid is enough, as neither the choice nor the count has changed.
    std::ranges::stable_sort(things_, StorageSort());
    LeftGrid->Redraw();
    SaveStorageData(things_);
}

// Choosing

void StoragePanel::StorageObjectClk(InvenObject& slot) {
    constexpr uint32_t buySlotsText = 10004518;
    // A locked slot offers the purchase; the key check below then ends the call for slots without
    // a thing.
    if (slot.LockSprite->activeSelf())
        offerSlots(storageSlotsOnSale(), buySlotsText, bind<&StoragePanel::BuySlots>(this));
    if (!slot.key()) return;
    // The second tap on the same thing adds one of it. The first one only marks it and clears the
    // inventory's mark, so that one thing at most is picked on either side.
    if (slot.MainObject == picked_) return AddPicked(1);
    if (inventory_) inventory_->ClearSelectSlotDatasInfos();
    picked_ = slot.MainObject;
    pickedSide_ = eStorageType::GET;
    LeftGrid->Redraw();
}

void StoragePanel::InvenObjectClk(const ItemObject& thing, bool isSecond) {
    // A thing that can't be deposited is not kept as picked, and a second tap doesn't add it. The
    // reason is told last, after the old mark in the grid is gone.
    const auto refusal = refusalToChoose(LowMainObject(thing));
    picked_ = refusal ? ItemObject() : thing;
    pickedSide_ = eStorageType::ADD;
    if (isSecond && !refusal) return AddPicked(1);
    LeftGrid->Redraw();
    if (refusal) tell(*refusal);
}

void StoragePanel::AddPicked(uint64_t count) {
    // Adding from the other side drops what was chosen so far, because a request goes in one
    // direction only.
    if (mode_ != pickedSide_) ChangeStorageType(pickedSide_);
    // A failed add means that the choice has no room for another entry.
    if (!choice().add(picked_, count)) tell(StorageRefusal::TooManyEntries);
    UpdateCenterSlotData();
}

void StoragePanel::AddMore(size_t button) {
    // The button's index selects the amount, so it must lie within kAdditions. Things that don't
    // stack are added by tapping alone.
    if (ItemKey::of(picked_).isStack()) AddPicked(ItemChoice::kAdditions[button]);
}

void StoragePanel::CenterSlotClk(size_t index) {
    // The index counts the entries as shown, while removal goes by key.
    choice().remove(choice().entries()[index].key);
    UpdateCenterSlotData();
}

// Clears both choices even if the mode stays the same, which Forget relies on to empty them.
void StoragePanel::ChangeStorageType(eStorageType mode) {
    mode_ = mode;
    deposit_->clear();
    withdrawal_.clear();
}

// Drops the pick, the inventory's mark and the choices but draws nothing, so callers have to
// redraw afterwards.
void StoragePanel::Forget() {
    picked_ = {};
    if (inventory_) inventory_->ClearSelectSlotDatasInfos();
    ChangeStorageType(mode_);
}

void StoragePanel::RemoveAll() {
    Forget();
    UpdateCenterSlotData();
}

void StoragePanel::AutoSave() {
    // Without the flag the call ends before anything changes, so the current choice survives.
    if (!UILogic::GetRefreshTime(1, "OnAddAutoSettingDataListCoolTime").isFlag) return;
    // The mode has to be set before Forget, which passes mode_ on; the other way round the choice
    // would be cleared but the mode would change without it.
    mode_ = eStorageType::ADD;
    Forget();
    const auto chosen = automaticDeposit();
    // Copies into the existing object instead of replacing it, because the inventory was given
    // that same one.
    if (chosen) *deposit_ = *chosen;
    UpdateCenterSlotData();
    if (!chosen) tell(StorageRefusal::NoRule);
}

// Requests

void StoragePanel::Transfer() {
    constexpr uint32_t depositedText = 10004514, withdrawnText = 10004515;
    if (isStorageBusy()) return;
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    const bool isDeposit = mode_ == eStorageType::ADD;
    // A refused request is never sent, and the choice stays as it is for the player to correct.
    if (const auto refusal = isDeposit ? refusalOfDeposit(choice()) : refusalOfWithdrawal(choice()))
        return tell(*refusal);
    (isDeposit ? deposit : withdraw)(choice(), bind(this, [this, isDeposit] {
                                         // Uses the direction captured when the request was sent,
                                         // since mode_ may have changed before the answer arrives.
                                         // Forget then empties the choice, and CreateItems does
                                         // the redraw that it leaves out.
                                         tellPlayer(isDeposit ? depositedText : withdrawnText);
                                         Forget();
                                         CreateItems();
                                     }));
}

void StoragePanel::BuySlots(uint32_t count) {
    constexpr uint32_t noneText = 10002817, boughtText = 10004513;
    // A count of zero is turned down with a message before any request is made.
    if (count == 0) return refuseWith(noneText);
    if (isStorageBusy()) return;
    buyStorageSlots(count, bind(this, [this] {
                        tellPlayer(boughtText);
                        // The stored things and the slot count are shown anew, while the pick and
                        // the choice stay.
                        CreateItems();
                    }));
}

}  // namespace halvard
