/*
 * Shows what the character carries on two main tabs, and serves other screens as their side list
 * through link_. Tab taps, a new link and some of the store events lead to CreateInven, which
 * reads the things for the tab, sub tab, rune set and link filter into things_; FillSlot then
 * turns an index of that list into a slot. tab_ and subTabs_ have to be set before CreateInven
 * runs. LateInit begins a visit, and Leave ends it once, whichever way out was taken.
 */
#include "client/ui/inventory/InventoryPanel.h"

#include "client/base/Collections.h"
#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/inventory/RuneTools.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/ItemNameBanner.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

using UIContentsDefineSetting::IsOpenContents;

// With isShown set, None leaves the character page as it is, and a tab other than Rune opens the
// equipment page.
static void showCharacterPage(bool isShown, InventoryTab tab) {
    using enum CharacterInfoPanel::eTab;
    if (!isShown) return UIPanelCloser::Hide<CharacterInfoPanel>();
    if (tab != InventoryTab::None) CharacterInfoPanel::OpenAt(tab == InventoryTab::Rune ? Rune : Equip);
}

static void openDecomposition() {
    UIPanelCloser::OnCloseHudFrontSimplePanels();
    UIMgr::Open<DecompositionPanel_New>();
}

void InventoryPanel::Init() {
    using enum eUISoundCommon;
    easedParts = {TweenPositionObj};
    MainTabs->InitNoSound(0, bind<&InventoryPanel::TapMainTab>(this));
    for (const InventoryTapGroup& group : TabGroups) {
        group.SubTabs->Init(0, bind<&InventoryPanel::ChangeSubTabGroup>(this));
        group.Slots->Init(bind<&InventoryPanel::FillSlot>(this), bind<&InventoryPanel::TapSlot>(this));
    }
    // A change in the rune tools goes through ChangeSubTabGroup rather than straight to
    // CreateInven, so that Forget runs and the list starts from the top again.
    RuneTools->Init(bind(this, [this] { ChangeSubTabGroup(subTabs_[size_t(tab_)]); }));
    onClick(CloseButton, eUISoundCommon::Close, bind<&InventoryPanel::OnEventCloseButton>(this));
    onClick(SortButton, Confirm, bind<&InventoryPanel::Sort>(this));
    onClick(DecomposeButton, Confirm, &openDecomposition);
    onClick(EquipButton, Confirm, bind<&InventoryPanel::UseChosen>(this));
    onClick(TooltipButton, Confirm, bind(this, [this] { UIMgr::Open<ItemInfoPopup>({chosen_.find()}); }));
    onClick(WeightTipButton, Confirm,
            bind(this, [this] { WeightTipInfoButton->setActive(!WeightTipInfoButton->activeSelf()); }));
    onClick(WeightTipInfoButton, eUISoundCommon::Close,
            bind(this, [this] { WeightTipInfoButton->setActive(false); }));

    onEvent<&InventoryPanel::CreateInven>(this, InventoryUpdateEvent);
    onEvent<&InventoryPanel::OnPresetUpdate>(this, PresetUpdateEvent);
    onEvent<&InventoryPanel::RedrawStacks>(this, InventoryItemInfoUpdateEvent);
    onEvent<&InventoryPanel::OnPieceUpdate>(this, EquipmentDataUpdateEvent, RuneDataUpdateEvent);
    onEvent<&InventoryPanel::ShowWeight>(this, InvenWeightUpdateEvent);
    onEvent<&InventoryPanel::OnQuickSlotUpdate>(this, QuickSlotUpdateEvent);
}

void InventoryPanel::onEnable() {
    subTabs_[0] = subTabs_[1] = InventoryFilter::All;
    GlobalData::instance().QuickSlotData.SetShowingPanel(eShowingPanel::Inventory);
}

void InventoryPanel::LateInit() {
    using enum eServerContentsOpenFlag;
    UIBasePanel::LateInit();
    // Arms Leave again. Without this a second visit would end without closing the linked screen or
    // the character page.
    hasLeft_ = false;
    MainTabs->ActiveTab(int32_t(eMainTabType::Rune), IsOpenContents(UIRune));
    TabGroups[0].SubTabs->ActiveTab(InventoryFilter::Jewels,
                                    IsOpenContents(Jewel) || IsOpenContents(EquipmentJewel));
    ItemNamePanel->Hide();
    RedDotManager::OnEventInventoryPanelOpen();
    if (parameters.empty()) ShowMainTab(eMainTabType::Normal);  // the player has come back to it
    fire(ForcePressSlotStop);
}

void InventoryPanel::Opened(const Arguments& asked) {
    ShowMainTab(asked.tab);
    if (asked.withCharacter) showCharacterPage(*asked.withCharacter, asked.tab);
}

// Tabs and slots

void InventoryPanel::TapMainTab(int32_t tab) {
    if (link_.screen) SoundMgr::PlayUISound(eUISoundCommon::Tab);
    // A tap on the tab that is already shown changes no list, but it still brings the character
    // page back, or hides it beside a linked screen.
    showCharacterPage(!link_.screen, eMainTabType(tab));
    ChangeMainTabGroup(eMainTabType(tab));
}

void InventoryPanel::ChangeMainTabGroup(eMainTabType tab) {
    if (tab != tab_ && tab != eMainTabType::None) ShowMainTab(tab);
}

void InventoryPanel::ShowMainTab(eMainTabType tab) {
    const bool isRunes = tab == eMainTabType::Rune;
    // tab_ is the index into TabGroups and subTabs_, so None is turned into Normal here and must
    // not be stored.
    tab_ = isRunes ? tab : eMainTabType::Normal;
    MainTabs->VisualSet(isRunes);
    TabGroups[0].Page->setActive(!isRunes);
    TabGroups[1].Page->setActive(isRunes);
    ChangeSubTabGroup(subTabs_[isRunes]);
    isRunes ? RedDotManager::OnEventInventoryTabRune() : RedDotManager::OnEventInventoryTabNormal();
}

void InventoryPanel::ChangeSubTabGroup(int32_t subTab) {
    // Stored first because CreateInven reads it. Forget and StartOver also come before the
    // listing, so that the new slots are not filled with the old choice in force.
    subTabs_[size_t(tab_)] = subTab;
    TabGroups[size_t(tab_)].SubTabs->VisualSet(subTab);
    ItemNamePanel->Hide();
    Forget();
    shownGrid()->StartOver();
    CreateInven();
}

void InventoryPanel::CreateInven() {
    using UILogic::eInventoryType;
    things_ = GetInvenItemList({tab_, subTabs_[size_t(tab_)], RuneTools->runeSet(), link_.lists});
    // Puts the searched thing in front and keeps the order of the rest: with the tids 5, 7, 9, 7
    // and a search for 7 the list becomes 7, 7, 5, 9. Beside a linked screen the order is left
    // alone.
    if (TutorialSelectItem && !link_.screen)
        std::ranges::stable_partition(
            things_, [&](auto& thing) { return LowMainObject(thing).TID() == TutorialSelectItem; });
    // The thing touched last may have been used up or filtered out. This is settled before the
    // grid draws, so that the slots are not marked for a thing that has left the list.
    if (lit_ && std::ranges::none_of(things_, [&](auto& thing) { return ItemKey::of(thing) == lit_; })) {
        Forget();
        Pause();
    }

    // Both counters are written whichever tab is shown, items first, in step with NumLabels and
    // tab_. A negative slot count becomes 0 in unlocked_, as the cast to size_t further down would
    // turn -1 into a huge number.
    for (size_t tab = 0; const auto bag : {eInventoryType::Item, eInventoryType::Rune}) {
        const int32_t slots = UILogic::GetInventoryMaxSlotCount(bag);
        if (tab == size_t(tab_)) unlocked_ = std::max(slots, 0);
        NumLabels[tab++]->setText(formatText("{0}/{1}", UILogic::GetInventoryItemSlotCount(bag), slots));
    }
    shownGrid()->Show(ItemGrid::cellsFor(things_.size(), size_t(unlocked_), slotsOnSale(tab_).buyable));
    DecomposeButton->setActive(tab_ == eMainTabType::Normal && !link_.screen &&
                               IsOpenContents(eServerContentsOpenFlag::UIItemDecomposition));
    ShowChosen();
    ShowWeight();
    RedDotManager::OnEventCreateInventory();
}

// Indexes past the end of the list get an empty ItemObject: with 12 things, index 11 shows the
// last one and index 12 none.
void InventoryPanel::FillSlot(size_t index, InvenObject& slot) {
    using enum InvenObject::eInitState;
    slot.Init(int32_t(index), unlocked_, index < things_.size() ? things_[index] : ItemObject(),
              link_.screen ? Storage : Inventory);
    slot.UseClassCheck();
    if (link_.choice) slot.ShowChoice(*link_.choice);
    Mark(slot);
}

void InventoryPanel::RefreshCurrentUIPaging() {
    shownGrid()->Redraw();
}

// Using one may begin the cool time of others.
void InventoryPanel::RedrawStacks() {
    for (const auto& slot : shownGrid()->slots())
        if (slot->key().kind == eItemType::eItemType_Item) FillSlot(size_t(slot->Slot), *slot);
}

void InventoryPanel::OnPresetUpdate() {
    Forget();
    CreateInven();
}

void InventoryPanel::ShowWeight() {
    WeightLabel->setText(formatText("{0}%", UILogic::InventoryWeightPercent()));
    WeightLabel->color = UILogic::InventoryWeightColor();
    WeightTipLabel->setText(UILogic::InventoryWeightNoticeText());
}

void InventoryPanel::Sort() {
    if (!UILogic::GetRefreshTime(2, "InventorySortClickButtonEvent").isFlag)
        return refuseWith(texts::waitAMoment);
    // Saved before the relisting, so that CreateInven works from the new order.
    GlobalData::instance().InventoryData.SaveData(tab_, true);
    CreateInven();
}

// For the tutorial

Ref<SceneObject> InventoryPanel::GetSearchItem(uint32_t tid) {
    if (tid == 0) return nullptr;
    TutorialSelectItem = tid;
    shownGrid()->StartOver();
    CreateInven();
    // Looks just at the slots the grid has now. A thing that the tab, the sub tab or the link
    // leaves out yields none.
    for (const auto& slot : shownGrid()->slots())
        if (slot->lowMainObject.TID() == tid) return slot->object();
    return nullptr;
}

Ref<SceneObject> InventoryPanel::GetEquipWeapon() {
    const uint64_t weapon = PresetStore::instance()->GetEquipPartTypeGsn(ePresetType::ePresetType_Equipment,
                                                                         uint32_t(eEquipSlotType::Sword), 0);
    // 0 means that no weapon is worn. Unlike GetSearchItem, this moves nothing to the front, so a
    // weapon without a slot in the grid yields none.
    if (weapon == 0) return nullptr;
    shownGrid()->StartOver();
    CreateInven();
    const auto slot = shownGrid()->slotOf({eItemType::eItemType_Equipment, weapon});
    return slot ? slot->object() : nullptr;
}

void InventoryPanel::OpenAt(eMainTabType tab) {
    UIMgr::Open<InventoryPanel>({.tab = tab});
    UIPanelCloser::OnCloseHudPopupList(eHudButton::InventoryButton);
}

// Beside another screen

Ref<InventoryPanel> InventoryPanel::Beside(const InventoryLink& link) {
    auto inventory = findOne<InventoryPanel>();
    // A panel on its way out can still be found, but its Leave has already run, so it is opened
    // again before it gets the link.
    if (!inventory || inventory->hasLeft_) inventory = UIMgr::Open<InventoryPanel>();
    if (inventory) inventory->SetLink(link);
    return inventory;
}

void InventoryPanel::Unlink(const UIBasePanel& screen) {
    const auto inventory = UIMgr::GetUI<InventoryPanel>();
    // The screens are compared by identity, since another one may have taken over the inventory in
    // the meantime. Its link has to survive when the earlier screen closes.
    if (inventory && inventory->link_.screen.get() == &screen) inventory->SetLink({});
}

void InventoryPanel::SetLink(const InventoryLink& link) {
    link_ = link;
    // RuneTools changes first because the relisting below asks it for the rune set.
    link_.screen ? RuneTools->Suspend(link_.givesRuneSetBack) : RuneTools->Resume();
    WeightTipInfoButton->setActive(false);
    if (LateInitLode && running()) ChangeSubTabGroup(subTabs_[size_t(tab_)]);
}

// Ways out

void InventoryPanel::OnEventCloseButton() {
    WeightTipInfoButton->setActive(false);
    DelayedHide();
}

void InventoryPanel::Hide() {
    UIBasePanel::Hide();
    Leave(true);
}

void InventoryPanel::HideAndNotCloseCharacterPanel() {
    UIBasePanel::Hide();
    Leave(false);
}

void InventoryPanel::DelayedHide() {
    // Leaves before the delay begins, so the linked screen closes at once and Beside can tell from
    // hasLeft_ that this panel is going.
    Leave(true);
    UIBasePanel::DelayedHide();
}

void InventoryPanel::Close() {
    UIBasePanel::Close();
    Leave(true);
}

void InventoryPanel::Leave(bool withCharacter) {
    // Several ways out can follow one another, and closing the linked screen may lead back here.
    // The flag is set before anything closes, so the work is done once per visit, and the first
    // caller decides about the character page.
    if (std::exchange(hasLeft_, true)) return;
    TutorialSelectItem = 0;
    if (withCharacter) UIPanelCloser::DelayedHide<CharacterInfoPanel>();
    UIPanelCloser::Hide<ItemInfoPopup>();
    // The local copy holds on to the screen while it closes, even if a call to Unlink empties
    // link_ meanwhile.
    if (const auto linked = link_.screen; linked && linked->running()) linked->Close();
    link_ = {};
    // Close runs the base first, so the panel may no longer be alive here.
    if (alive()) RuneTools->Resume();
    RedDotManager::OnEventInventoryPanelClose();
}

void InventoryPanel::onDisable() {
    if (WeightTipInfoButton) WeightTipInfoButton->setActive(false);
    QuickSlotGlobalData& quickSlots = GlobalData::instance().QuickSlotData;
    // Another panel may have claimed the quick slots by now, and its claim is left in place.
    if (quickSlots.GetShowingPanel() == eShowingPanel::Inventory)
        quickSlots.SetShowingPanel(eShowingPanel::None);
}

}  // namespace halvard
