/*
 * Shows stored prizes beside the inventory and lets the player gather some of them to take or
 * sell. Taps, the add buttons and the grade ticks change choice_, and UpdateCenterSlotData then
 * redraws the chosen things, their proceeds and the stored grid from it. Taking and selling first
 * check for a refusal, then ask the player, then send the records of choice_. The update event of
 * the storage leads to Refresh, which drops the choice and reads the lists again.
 */
#include "client/ui/gacha/UIShopGachaStorage.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/gacha/GachaStorageCalls.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/ItemNameBanner.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UITwoMoneyPanel.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"

namespace halvard {

static UiBox gradeTick(int grade) {
    using namespace hint;
    constexpr uint32_t firstGradeText = 2102;
    const UiBox square = stack({stack("mark").look(theme::tick).hidden()}).size(26).look(theme::sunken);
    // The names count from 0, while ReleaseAll gives the boxes grades from 1: Grade_0 has text
    // 2102 and ticks grade 1, Grade_5 has text 2107 and ticks grade 6.
    return row("Grade_" + std::to_string(grade), {square, caption(firstGradeText + uint32_t(grade)).font(14)})
        .as("GradeCheckBoxs")
        .size(108, 28)
        .gap(5)
        .touchable();
}

static UiBox prizesPage() {
    using namespace hint;
    constexpr uint32_t storageText = 91345021, shopText = 91345022, takeText = 91345023, sellText = 91345011,
                       allText = 91210003, gearText = 91210004, suppliesText = 91210005, otherText = 91210006,
                       jewelsText = 91210007;
    constexpr int grades = 6, mostCurrencies = 2;
    UiBoxes ticks;
    for (int grade = 0; grade < grades; ++grade) ticks.push_back(gradeTick(grade));
    auto side = [](const UiBox& top, std::string_view grid, std::string_view banner) {
        return column({top.height(48), part(grid).fill()})
            .width(ItemGrid::kWidth)
            .holding({part(banner).layer().hidden().at(Pivot::Top)});
    };
    const UiBox stored =
        row({caption(storageText).tint(theme::gold), label("GachaItemCountLabel").tint(theme::gold).width(60),
             smallButton("ButtonGachaShop", shopText).width(130)});
    UiBoxes subTabs;
    for (uint32_t text : {allText, gearText, suppliesText, otherText, jewelsText})
        subTabs.push_back(tab(subTabs.size(), {caption(text).font(theme::smallFont).centered()}));
    const UiBox middle = column(
        {column("Chosen", chosenThings(PrizeChoice::kMostEntries, {"+10", "+100", addAllText}, 5)).gap(8),
         grid(3, ticks).gap(3), space(),
         column(times(mostCurrencies, part("Price_{0}").as("SellItems").scaled(0.85f).size(320, 32))).gap(0),
         row({button("ButtonSell", sellText).width(0).fill(),
              mainButton("ButtonGet", takeText).width(0).fill()})
             .height(theme::iconButtonSize)});
    return row({side(stored, "GachaStorageGrid", "StoredName"), middle.gap(6).fill(),
                side(row("NormalInvenTabs", subTabs).gap(3), "InventoryGrid", "CarriedName")})
        .gap(theme::wideGap);
}

static constexpr int glowDepth = 740;

SCREEN(UIShopGachaStorage, "Popup/Shop/UIShopGachaStorage")
HINTS(UIShopGachaStorage, prizesPage())

void UIShopGachaStorage::onWake() {
    GachaStorageGrid->Init(bind<&UIShopGachaStorage::FillStored>(this),
                           bind<&UIShopGachaStorage::TapStored>(this));
    InventoryGrid->Init(bind<&UIShopGachaStorage::FillCarried>(this),
                        bind<&UIShopGachaStorage::TapCarried>(this));
    NormalInvenTabs->Init(0, bind<&UIShopGachaStorage::ShowCarried>(this));
    Chosen->Init(bind<&UIShopGachaStorage::AddMore>(this),
                 bind(this,
                      [this](size_t entry) {
                          choice_.remove(entry);
                          UpdateCenterSlotData();
                      }),
                 bind<&UIShopGachaStorage::ReleaseAll>(this));
    onClick(ButtonGet, "UI_InvenOpen", bind<&UIShopGachaStorage::Take>(this));
    onClick(ButtonSell, eUISoundCommon::Confirm, bind<&UIShopGachaStorage::OnItemSell>(this));
    onClick(ButtonGachaShop, eUISoundCommon::Confirm, &UIShopPanel::OnSpawnTabShotCut);
    // The two events differ in reach: a change of the storage drops the choice, a change of the
    // bag lists only the carried side again and leaves the choice alone.
    onEvent<&UIShopGachaStorage::Refresh>(this, OnUpdateGachaStorage);
    onEvent<&UIShopGachaStorage::OnBagUpdate>(this, InventoryUpdateEvent);
}

void UIShopGachaStorage::OnInit() {
    using enum eServerContentsOpenFlag;
    using UIContentsDefineSetting::IsOpenContents;
    // One of the two jewel contents being open is enough for this tab.
    NormalInvenTabs->ActiveTab(InventoryFilter::Jewels,
                               IsOpenContents(Jewel) || IsOpenContents(EquipmentJewel));
    Refresh();
}

void UIShopGachaStorage::Refresh() {
    NormalInvenTabs->VisualSet(0);
    ShowCarried(0);
    // The choice is emptied before the prizes are read again, so the new list is not drawn with
    // counts chosen from the old one.
    ReleaseAll();
    ShowPrizes();
}

void UIShopGachaStorage::ShowPrizes() {
    prizes_ = storedPrizes();
    GachaItemCountLabel->setText(formatText("({0})", prizes_.size()));
    UpdateCenterSlotData();
}

void UIShopGachaStorage::ShowCarried(int32_t tab) {
    // OnBagUpdate passes tab_ itself, so a bag update on the same tab does not make the grid start
    // over.
    if (std::exchange(tab_, tab) != tab) InventoryGrid->StartOver();
    // The new list may put another item in the lit cell, so the light goes out; -1 stands for no
    // cell.
    lit_ = -1;
    carried_ = carriedThings({.tab = InventoryTab::Normal, .subTab = tab});
    std::ranges::stable_sort(carried_, StorageSort());
    const auto unlocked = size_t(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item));
    InventoryGrid->Show(
        ItemGrid::cellsFor(carried_.size(), unlocked, slotsOnSale(InventoryTab::Normal).buyable));
}

void UIShopGachaStorage::FillStored(size_t index, InvenObject& slot) {
    // The grid has more cells than prizes, and the larger bound keeps the index below the count
    // handed over: cell 150 with 40 prizes passes 151.
    slot.Init(int32_t(index), int32_t(std::max(index + 1, prizes_.size())),
              index < prizes_.size() ? prizes_[index] : ItemObject(), InvenObject::eInitState::None);
    // Empty cells stop here. Otherwise they could look selected while picked_ is 0, the value for
    // no prize.
    if (index >= prizes_.size()) return;
    slot.UseClassCheck();
    const uint32_t tid = slot.lowMainObject.TID();
    slot.SetSelect(tid == picked_);
    if (const auto* chosen = choice_.find(tid)) slot.InitSelectItemData(chosen);
    // Read after InitSelectItemData, so the check sees the count as that call leaves it.
    slot.SetEmptyItemCountCheck(slot.Cnt == 0);
}

void UIShopGachaStorage::FillCarried(size_t index, InvenObject& slot) {
    slot.Init(int32_t(index), UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item),
              index < carried_.size() ? carried_[index] : ItemObject(), InvenObject::eInitState::None);
    slot.UseClassCheck();
    slot.SetSelect(slot.Slot == lit_);
}

void UIShopGachaStorage::TapStored(InvenObject& slot) {
    // The first tap on a prize picks it, and a further tap adds one. Tapping A, A, B picks A, adds
    // one A, then picks B. A prize with a count of 0 can be picked but not added by a tap, and an
    // empty cell sets picked_ back to 0.
    const uint32_t tid = slot.lowMainObject.TID(), before = std::exchange(picked_, tid);
    const bool isLeft = tid != 0 && slot.Cnt != 0;
    // Add redraws the grid through UpdateCenterSlotData, so only the other branch has to ask for
    // it.
    if (isLeft && tid == before)
        Add(1);
    else
        GachaStorageGrid->Redraw();
    if (tid != 0 && tid != before) StoredName->ShowFor(slot);
    if (isLeft) glowOn(slot.object(), glowDepth);
}

void UIShopGachaStorage::TapCarried(InvenObject& slot) {
    // A tap on a locked cell offers more slots instead, and leaves the lit cell as it was.
    if (slot.LockSprite->activeSelf())
        return offerBagSlots(InventoryTab::Normal, bind<&UIShopGachaStorage::OnBagUpdate>(this));
    lit_ = slot.Slot;
    InventoryGrid->Redraw();
    if (slot.lowMainObject.IsEmpty()) return;
    CarriedName->ShowFor(slot);
    glowOn(slot.object(), glowDepth);
}

// Choosing

void UIShopGachaStorage::AddMore(size_t button) {
    if (picked_ == 0) return refuseWith(uint32_t(PrizeRefusal::NothingToTake));
    // The button's number is used directly as an index, so the labels given to chosenThings must
    // stay in the order of kAdditions.
    Add(ItemChoice::kAdditions[button]);
}

void UIShopGachaStorage::Add(uint64_t count) {
    // Entries are matched by TID, so each stored entry with the picked one gets the addition. When
    // add declines, the player is told of the maximum, and the display is still brought up to
    // date.
    for (const ItemObject& prize : prizes_)
        if (LowMainObject(prize).TID() == picked_ && !choice_.add(prize, count)) refuseWith(texts::isMaximum);
    // The counts are noted before the redraw and compared after it, so that just the slots whose
    // count changed glow.
    std::vector<uint64_t> before;
    for (const auto& slot : Chosen->Slots) before.push_back(slot->Cnt);
    UpdateCenterSlotData();
    for (size_t i = 0; i < before.size(); ++i)
        if (Chosen->Slots[i]->Cnt != before[i]) glowOn(Chosen->Slots[i]->object(), glowDepth);
}

void UIShopGachaStorage::TickGrade(uint32_t grade, bool isOn) {
    // A tick acts on a whole grade, so the single pick is dropped; the add buttons refuse until a
    // prize is tapped again.
    picked_ = 0;
    isOn ? choice_.addGrade(grade) : choice_.removeGrade(grade);
    UpdateCenterSlotData();
}

void UIShopGachaStorage::ReleaseAll() {
    picked_ = 0;
    choice_.clear();
    for (uint32_t grade = 1; const auto& box : GradeCheckBoxs) {
        // The handler is off while the tick is cleared. Otherwise setValue could play the sound
        // and call TickGrade in the middle of the reset.
        box->onChange = {};
        box->setValue(false);
        // The grade is captured by value, so each box keeps its own number while the loop counts
        // on.
        box->onChange = bind(this, [this, grade, box] {
            SoundMgr::PlayUISound(eUISoundCommon::CheckBox);
            TickGrade(grade, box->value());
        });
        ++grade;
    }
    UpdateCenterSlotData();
}

// Changes to choice_ must be followed by this call, since the middle column and the stored grid
// are both drawn from it.
void UIShopGachaStorage::UpdateCenterSlotData() {
    constexpr size_t fewestSlots = 200;
    const auto things = choice_.things();
    Chosen->Show(things, weightOf(things));
    showProceeds(SellItems, things);
    // The grid keeps at least 200 cells: 30 prizes give 200, and 250 prizes give 250.
    GachaStorageGrid->Show(std::max(prizes_.size(), fewestSlots));
}

// Taking and selling. The reply lists everything anew.

void UIShopGachaStorage::Take() {
    constexpr uint32_t question = 10004418, takenText = 10004419;
    if (const auto refusal = refusalToTake(choice_)) return refuseWith(uint32_t(*refusal));
    askPlayer(GetLocale(question), bind(this, [this] {
                  // The records are read when the player agrees, not when the question opens. The
                  // reply handler captures nothing of the page, so it does not depend on the page
                  // still being there.
                  UILogic::OnServerGetGachaStorage(choice_.records(), [](bool isTaken) {
                      if (isTaken) tellPlayer(takenText);
                  });
              }));
}

void UIShopGachaStorage::OnItemSell() {
    constexpr uint32_t question = 10004312, preciousQuestion = 10004413, sellText = 10000220,
                       cancelText = 10000002;
    if (const auto refusal = refusalToSell(choice_)) return refuseWith(uint32_t(*refusal));
    const Action<> sell = bind<&UIShopGachaStorage::OnSellCompleteItem>(this);
    // A choice with a high grade is asked about twice: the popup's confirmation opens this second
    // question, and only its consent sells.
    const Action<> sellPrecious = [sell] { askPlayer(GetLocale(preciousQuestion), sell); };
    // If the popup does not open, nothing is sold.
    if (const auto popup = UIMgr::Open<UITwoMoneyPanel>())
        popup->OnGoldBuyShowPopup(proceedsOf(choice_.things()), GetLocale(question), GetLocale(sellText),
                                  GetLocale(cancelText), choice_.hasHighGrade() ? sellPrecious : sell, {});
}

void UIShopGachaStorage::OnSellCompleteItem() {
    constexpr uint32_t soldText = 10004319;
    UILogic::OnServerSellGachaStorage(choice_.records(), [](bool isSold) {
        if (isSold) tellPlayer(soldText);
    });
}

}  // namespace halvard
