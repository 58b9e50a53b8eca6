/*
 * Keeps a choice of pieces in step with what can be decomposed, and sends the serial numbers of
 * that choice to the server. A tap, a grade box or a removal changes choice_ and then calls
 * SelectItemUpdate, which rebuilds the list, the choice and the prices together; events from the
 * inventory merely raise a flag for the next late frame. Begin refreshes once more before the
 * derived screen's Decompose may ask the player and send. The two derived screens supply the
 * candidates, prices and texts, and the reply to a request leads to Reset.
 */
#include "client/ui/making/DecompositionPanels.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/MakingRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemSelection.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/making/Decomposition.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/PlaceGlow.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

using UILogic::replyTo;
using UILogic::Wait;

// The comparison with it is strict: a piece of grade 3 goes through without a question about its
// grade, one of grade 4 does not.
constexpr uint32_t kHighestUsualGrade = 3;
// Whether this child is active is what tells a ticked box from an empty one; no other field holds
// it.
constexpr std::string_view kMark = "CheckSprite";  // of a grade

// Both screens share this layout and differ in the part at the top, a title in one and tabs in the
// other.
UiBox decompositionBoxes(const UiBox& top) {
    using namespace hint;
    constexpr uint32_t bagText = 91385021, priceText = 91385003, startText = 91385023, firstGrade = 2102;
    constexpr float height = 616, mainWidth = 400, bagWidth = ItemGrid::kWidth + 36;
    constexpr int grades = 4, currencies = 2;
    UiBoxes gradeBoxes;
    // Names count from 1 and texts from firstGrade: i = 0 gives CheckBox_1 with text 2102, i = 3
    // gives CheckBox_4 with 2105.
    for (int i = 0; i < grades; ++i)
        gradeBoxes.push_back(checkBox("CheckBox_" + std::to_string(i + 1), firstGrade + uint32_t(i))
                                 .as("ItemGraceCheckBoxList")
                                 .size(176, 36));
    const auto windowOf = [](std::string_view name, float width, const UiBoxes& content) {
        return column(name, content).size(width, height).pad(18, 16).gap(10).look(theme::window).touchable();
    };
    const UiBox price =
        row({caption(priceText).font(18).tint(theme::dim).width(60),
             stack({row(times(currencies, part("Cost_{0}").as("Costs").scaled(0.8f))).at(Pivot::Left),
                    label("CostLabel", "0")})
                 .fill()})
            .height(34);
    const UiBox chosen = column("Chosen", chosenThings(ItemChoice::kMostEntries, {}, 5, 0.63f,
                                                       {part<PlaceGlow>("Glow").over()}))
                             .holding({unseen("AddButtons")})
                             .gap(8);
    const UiBox main = windowOf("TweenObject_Main", mainWidth,
                                {top, grid(2, gradeBoxes).gap(4), chosen, space(), price,
                                 mainButton("StartButton", startText).width(0)});
    const UiBox bag =
        windowOf("TweenObject_Inven", bagWidth,
                 {row({title(bagText).left(), closeButton("CloseButtonInven")}), part("Slots").fill()});
    // The main window stands to the left of the bag, so its slide covers both widths, while the
    // bag's covers its own.
    return anchored("Anchor_TR", Pivot::TopRight,
                    {row({sliding(main, {mainWidth + bagWidth, 0}), sliding(bag, {bagWidth, 0})}).gap(4)})
        .pad(8);
}

}  // namespace

SCREEN(DecompositionPanel_New, "Popup/DecompositionPanel_New")
HINTS(DecompositionPanel_New, decompositionBoxes(hint::title(91220003).height(44)),
      set(&DecompositionPanel_New::closeDelayTime, slideTime))
SCREEN(DecompositionPanel, "Popup/DecompositionPanel")
HINTS(DecompositionPanel, decompositionBoxes(hint::tabs("TabGroup", {91360004, 91210002})),
      set(&DecompositionPanel::closeDelayTime, slideTime))

void DecompositionScreen::Init() {
    using enum eUISoundCommon;
    easedParts = {TweenObject_Main, TweenObject_Inven};
    Slots->Init(bind<&DecompositionScreen::FillSlot>(this), bind<&DecompositionScreen::TapSlot>(this));
    Chosen->Init({}, bind<&DecompositionScreen::Remove>(this), bind<&DecompositionScreen::Reset>(this));
    for (size_t i = 0; i < ItemGraceCheckBoxList.size(); ++i)
        onClick(ItemGraceCheckBoxList[i], CheckBox, bind(this, [this, i] {
                    const auto mark = ItemGraceCheckBoxList[i]->child(kMark);
                    mark->setActive(!mark->activeSelf());
                    // The mark has just been flipped, so this passes on the new state. Grades
                    // start at 1, hence box 0 stands for grade 1.
                    AutoSelectUpdate(mark->activeSelf(), uint32_t(i) + 1);
                }));
    onClick(StartButton, Confirm, bind<&DecompositionScreen::Begin>(this));
    onClick(CloseButtonInven, eUISoundCommon::Close, bind<&DecompositionScreen::DelayedClose>(this));
    // Handlers do no work beyond raising isOutdated_, so ten events in one frame cost one rebuild.
    onEvent<&DecompositionScreen::Outdate>(this, InventoryUpdateEvent, EquipmentDataUpdateEvent,
                                           RuneDataUpdateEvent, PresetUpdateEvent, MoneyUpdate);
}

void DecompositionScreen::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    IsNotOpenSleepPanel = true;
    SelectItemUpdate();
}

// A decomposition tells of each piece by itself.
void DecompositionScreen::onLateFrame() {
    // SelectItemUpdate lowers the flag itself, so a tap that has already refreshed the screen in
    // this frame spares the second pass.
    if (isOutdated_) SelectItemUpdate();
}

// The one place where the list, the choice and the prices are brought into line. Whoever changes
// choice_ must call it afterwards, or the checks and prices stay as they were.
void DecompositionScreen::SelectItemUpdate() {
    isOutdated_ = false;
    things_ = candidates();
    // The choice starts again from empty and takes back what still qualifies, in the same order.
    // Whatever is not added again has thereby been dropped.
    const ItemChoice before = std::exchange(choice_, ItemChoice());
    for (const auto& entry : before.entries()) {
        // Looks the piece up anew by its key, so that the choice holds its present state and not
        // the one from when it was chosen.
        const ItemObject thing = entry.key.find();
        if (std::ranges::count(things_, thing) &&
            !UILogic::IsEquipmentJewelEquiped(recordIn<EquipmentInfo>(thing)))
            choice_.add(thing);
    }
    const auto chosen = choice_.things();
    // The weight goes in negated because these pieces would leave the bag: a total of 30 is passed
    // as -30.
    Chosen->Show(chosen, -weightOf(chosen));
    for (const auto& slot : Chosen->Slots) slot->object()->child("Glow")->get<PlaceGlow>()->Show(*slot);
    ShowPrices();
    // A negative count would turn into a huge number when cast to size_t, so it is raised to 0
    // first.
    const auto unlocked =
        size_t(std::max(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item), 0));
    Slots->Show(ItemGrid::cellsFor(things_.size(), unlocked, slotsOnSale(InventoryTab::Normal).buyable));
}

// Icons beyond the prices get an empty Price, which overwrites what they showed before. With one
// price and two icons, the first shows it and the second is given the empty one.
void DecompositionScreen::ShowPrices() {
    const auto all = prices();
    CostLabel->object()->setActive(all.empty());
    for (size_t i = 0; i < Costs.size(); ++i) {
        const Price price = i < all.size() ? all[i] : Price();
        Costs[i]->SetPrice(price.item, price.count, UIMoneyIcon::PivotType::Left);
    }
}

// Also serves as the callback that whenDone hands to the requests. The marks go out together with
// the choice, or a box would stay ticked with nothing chosen.
void DecompositionScreen::Reset() {
    for (const auto& box : ItemGraceCheckBoxList) box->child(kMark)->setActive(false);
    choice_.clear();
    SelectItemUpdate();
}

// Choosing

void DecompositionScreen::FillSlot(size_t index, InvenObject& slot) {
    const int32_t unlocked = UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item);
    // Cells past the end of things_ get an empty object: with 30 things, cell 30 is the first of
    // these.
    slot.Init(int32_t(index), unlocked, index < things_.size() ? things_[index] : ItemObject(),
              InvenObject::eInitState::None);
    // Asked after Init, so that the key belongs to the new content of the cell.
    slot.SetUseCheck(choice_.find(slot.key()) != nullptr);
    slot.UseItemCheckLabel->setText(wording().chosen);
}

void DecompositionScreen::TapSlot(InvenObject& slot) {
    constexpr uint32_t hasJewelsText = 19000531;
    constexpr int glowDepth = 460;
    // A cell without a key holds nothing to choose.
    if (!slot.key()) return;
    // The same rule by which SelectItemUpdate silently drops a piece. Here the player has tapped
    // it, so he is told why it is refused.
    if (UILogic::IsEquipmentJewelEquiped(slot.lowMainObject.NetEquipmentInfo))
        return refuseWith(hasJewelsText);
    glowOn(slot.object(), glowDepth);
    if (choice_.find(slot.key()))
        choice_.remove(slot.key());
    else
        choice_.add(slot.MainObject);
    SelectItemUpdate();
}

// The place counts along the entries of choice_, which are shown in that same order; it must lie
// within them.
void DecompositionScreen::Remove(size_t place) {
    choice_.remove(choice_.entries()[place].key);
    SelectItemUpdate();
}

void DecompositionScreen::OnItemAddSetting(uint64_t equipmentGsn) {
    // Serial number 0 stands for no piece: the player is told so and the screen closes.
    if (equipmentGsn == 0) {
        UIMgr::ShowToastErrorMessagePanel(wording().unknown);
        return Close();
    }
    choice_.add(ItemKey{eItemType::eItemType_Equipment, equipmentGsn}.find());
    // This also tests the new entry: a piece that is no candidate, or that has jewels in it, falls
    // out again.
    SelectItemUpdate();
}

// Ticking a grade adds its pieces to the choice, and clearing it removes them, even those that
// were tapped one by one. Pieces with jewels are passed over without a message.
void DecompositionScreen::AutoSelectUpdate(bool isOn, uint32_t grade) {
    if (!choosesByGrade()) return;
    for (const ItemObject& thing : things_) {
        if (LowMainObject(thing).ItemGrade() != grade) continue;
        const ItemKey key = ItemKey::of(thing);
        if (!isOn)
            choice_.remove(key);
        else if (!choice_.find(key) && !UILogic::IsEquipmentJewelEquiped(recordIn<EquipmentInfo>(thing)))
            choice_.add(thing);
    }
    SelectItemUpdate();
}

// The numbers carry no type, so a choice must hold equipment or runes and not both. ShowTab sees
// to that by emptying it on a change of tab.
std::vector<uint64_t> DecompositionScreen::serials() const {
    std::vector<uint64_t> numbers;
    for (const auto& entry : choice_.entries()) numbers.push_back(entry.key.number);
    return numbers;
}

bool DecompositionScreen::isAnyOfGradeAbove(uint32_t grade) const {
    return std::ranges::any_of(choice_.things(), [grade](const ItemObject& thing) {
        return LowMainObject(thing).ItemGrade() > grade;
    });
}

// Refreshing first means that Decompose gets a choice of pieces that still qualify, and the test
// after it keeps the promise that this choice is not empty.
void DecompositionScreen::Begin() {
    SelectItemUpdate();
    if (choice_.empty()) return UIMgr::ShowToastErrorMessagePanel(wording().nothingChosen);
    Decompose();
}

// The screen that menus open

DecompositionScreen::Wording DecompositionPanel_New::wording() const {
    return {GetLocale(10000171), GetLocale(10003602), GetLocale(19000648)};
}

std::vector<ItemObject> DecompositionPanel_New::candidates() const {
    return decomposableEquipment();
}

std::vector<Price> DecompositionPanel_New::prices() const {
    return meltingPrices(choice_);
}

void DecompositionPanel_New::Decompose() {
    constexpr uint32_t valuableText = 10003607;
    // Either condition is enough for a question: a piece of grade 2 with an enchant grade of 1
    // asks, one of grade 3 with 0 does not.
    const bool isEnchanted = std::ranges::any_of(
        choice_.things(), [](const ItemObject& thing) { return LowMainObject(thing).EnchantGrade() != 0; });
    if (!isEnchanted && !isAnyOfGradeAbove(kHighestUsualGrade)) return OnStartEquipDecomposition();
    askPlayer(GetLocale(valuableText), ifStillOpen(this, [this] { OnStartEquipDecomposition(); }));
}

void DecompositionPanel_New::OnStartEquipDecomposition() {
    constexpr uint32_t tooDearText = 19000352;
    // The bag may have changed while the question was open, so the choice is refreshed before its
    // prices are compared with what the player holds.
    SelectItemUpdate();
    // An empty list of prices passes this test. If the refresh has emptied the choice, the next
    // line sends nothing.
    if (!std::ranges::all_of(prices(), &Price::isHeld)) return refuseWith(tooDearText);
    if (!choice_.empty()) MClient::EquipDecomposition(serials(), replyTo(whenDone(), Wait::Unchecked));
}

// The one with tabs

void DecompositionPanel::Init() {
    // The base must come first: ShowTab below ends in SelectItemUpdate, which fills the grid and
    // the strip set up there.
    DecompositionScreen::Init();
    // The index of a tab is cast straight to the enum, so the tabs must stand in its order: 0 for
    // Equip, 1 for Rune.
    TabGroup->Init(0, bind(this, [this](int32_t tab) { ShowTab(eMainMenuType(tab)); }));
    ShowTab(eMainMenuType::Equip);
}

void DecompositionPanel::LateInit() {
    DecompositionScreen::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {CallBackConditionFunction::OnCloseHudFrontSimple});
}

void DecompositionPanel::onEnable() {
    fire(HUD_UIChange, eHUD_UIChangeType::Storage);
}

void DecompositionPanel::onDisable() {
    fire(HUD_UIChangeEnd);
}

void DecompositionPanel::OnItemAddSetting(uint64_t equipmentGsn) {
    // Must precede the choosing, because ShowTab empties the choice and a piece of equipment is no
    // candidate in the rune tab.
    if (CurrentMainMenuType != eMainMenuType::Equip) TabGroup->OnEventClickToggle(0);
    DecompositionScreen::OnItemAddSetting(equipmentGsn);
}

void DecompositionPanel::ShowTab(eMainMenuType tab) {
    // Set before Reset, since candidates and prices look at it while the screen is rebuilt.
    CurrentMainMenuType = tab;
    ItemGraceCheckBoxList.back()->setActive(tab == eMainMenuType::Rune);
    Slots->StartOver();
    Reset();
}

DecompositionScreen::Wording DecompositionPanel::wording() const {
    return {"선택", "재료로 사용할 장비를 선택해주세요", "해당 아이템 정보가 없습니다."};
}

std::vector<ItemObject> DecompositionPanel::candidates() const {
    return CurrentMainMenuType == eMainMenuType::Equip ? decomposableEquipment() : decomposableRunes();
}

std::vector<Price> DecompositionPanel::prices() const {
    // Without prices, ShowPrices puts CostLabel where the icons would be.
    return CurrentMainMenuType == eMainMenuType::Equip ? meltingPrices(choice_) : std::vector<Price>();
}

void DecompositionPanel::Decompose() {
    // Runes go out without a question, whatever their grade. The other branches are thus left with
    // equipment.
    if (CurrentMainMenuType == eMainMenuType::Rune)
        MClient::RuneDecomposition(serials(), replyTo(whenDone(), Wait::Unchecked));
    else if (isAnyOfGradeAbove(kHighestUsualGrade))
        askPlayer("영웅등급 이상의 장비가 있습니다. \n분해를 계속 하시겠습니까?",
                  ifStillOpen(this, [this] { OnStartEquipDecomposition(); }), "경고");
    else
        OnStartEquipDecomposition();
}

void DecompositionPanel::OnStartEquipDecomposition() {
    // This may run long after Begin, once the question is answered, so both the refresh and the
    // test for an empty choice are repeated.
    SelectItemUpdate();
    if (!choice_.empty()) MClient::EquipDecomposition(serials(), replyTo(whenDone(), Wait::Unchecked));
}

}  // namespace halvard
