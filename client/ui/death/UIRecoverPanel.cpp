/*
 * Shows the losses of one type, experience or items, in numbered slots, and offers to buy the
 * selected one back. Init wires the buttons and events, and LateInit draws for the first time.
 * From then on clicks, loss events and a timer lead to Refresh, which rebuilds tabs, rows and
 * offer from the stores. The shared state is the open tab and the selected slot; losses are looked
 * up anew by slot. Buying back goes through a popup that calls Recover, and a click on a locked
 * slot opens the purchase of more slots.
 */
#include "client/ui/death/UIRecoverPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/DeathRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/storage.h"
#include "client/services/Toasts.h"
#include "client/ui/death/UIRecoverPopup.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t expText = 91470006, itemText = 91470007;

// One row of the list. The four states lie on top of each other and must stay in the order of
// eItemState, because SetData picks one by that number. Free and locked slots have a fixed text
// here, while for losses the two labels are filled in.
static UiBox lossBoxes() {
    using namespace hint;
    constexpr uint32_t freeSlotText = 91470003, buySlotText = 91470004;
    constexpr float side = 48;
    const auto sign = [](std::string_view sprite, float size) {
        return stack({blank().size(size).look(sprite).at(Pivot::Center)}).size(side);
    };
    const auto state = [](std::string_view name, const UiBox& face, const UiBoxes& text) {
        return row(name, UiBoxes{face}).holding(text).gap(14).as("StateObjects");
    };
    const auto saying = [](uint32_t text) { return UiBoxes{caption(text).tint(theme::dim)}; };
    const UiBox states = stack({state("None", sign(theme::slot, side), saying(freeSlotText)),
                                state("Exp", sign("exp", 44), {space()}),
                                state("Item", part("ItemIcon").scaled(side / theme::slotSize), {space()}),
                                state("Lock", sign(theme::padlock, 32), saying(buySlotText))});
    const UiBox texts = column({label("NameLabel"), note("RemainDTLabel")}).gap(0).centered();
    return stack({states.over(6), highlight("SelectObject"), row({blank().size(side), texts}).gap(14).pad(6)})
        .height(side + 12)
        .look(theme::sunken)
        .touchable();
}

// The window with its tabs, list and bottom bar. The four boxes of the bar are picked by
// eSelectState and the tabs by eLossType, so a change of either order must be made in the enum
// too.
static UiBox recoveryBoxes() {
    using namespace hint;
    constexpr float width = 500, height = 522;  // no button of the HUD is cut
    constexpr uint32_t recoveryText = 91470001, chooseText = 91470002, buyBackText = 91470005;
    const auto way = [](std::string_view name, const UiBoxes& content) {
        return row(name, content).as("SelectButtons").gap(theme::wideGap);
    };
    const auto price = [](std::string_view field) {
        return row({part(field)}).pad(12, 6).look(theme::sunken).fill();
    };
    const UiBox ways =
        stack({way("None", {label("Hint", chooseText).noField().tint(theme::dim).centered()}),
               way("Free", {label("FreeCntLabel"), mainButton("FreeButton", buyBackText)}),
               way("Cash", {price("CashMoneyIcon"), mainButton("CashButton", buyBackText)}),
               way("Florin", {price("FlorinMoneyIcon"), mainButton("FlorinButton", buyBackText)})})
            .height(56);
    const UiBox all = window({header(title(recoveryText), "CloseButton"),
                              tabs("ToggleTab", {expText, itemText}, ERedDotPoints::HUD_MENU_RECOVER_TAB),
                              scroll("LossView", {list<UIRecoverItem>("SimpleList")}), divider(), ways})
                          .named("TweenObject")
                          .size(width, height);
    // The shift of 520 is more than the width of 500 and the padding of 8, so the window starts
    // wholly outside the screen's edge.
    return anchored("Anchor_TR", Pivot::TopRight, {sliding(all, {width + 20, 0})}).pad(8);
}

COMPONENT(UIRecoverItem)
HINTS(UIRecoverItem, lossBoxes())
SCREEN(UIRecoverPanel, "Popup/Recover/UIRecoverPanel")
HINTS(UIRecoverPanel, recoveryBoxes(), set(&UIRecoverPanel::closeDelayTime, hint::slideTime))

static uint32_t openSlots(eLossType type) {
    // Slots that the terms include plus those bought: 3 included and 2 bought make 5. The slot
    // information must be held before this is called.
    const auto& bought = *InventoryStore::instance()->m_UnitSlotInfo;
    return RecoveryTerms::of(type).slots +
           (type == eLossType::Exp ? bought.RestoreExpSlotCnt : bought.RestoreEquipSlotCnt);
}

// Experience is named by its amount and its share of the level, without trailing zeros, as in
// "1,200 (2.5%)". An item has its graded name in colour.
static std::string nameOf(const Loss& loss) {
    if (loss.type == eLossType::Exp)
        return formatText("{0} ({1:0.##}%)", UILogic::GetCommaCount(loss.exp), percentOfLevel(loss.exp));
    const auto piece = InventoryStore::instance()->GetEquipment(loss.equipment);
    const auto name = UILogic::gradedNameOf(eItemType::eItemType_Equipment, piece->Tid, piece->Enchant);
    return name ? name->colored() : "";
}

static std::string timeLeftText(const Loss& loss) {
    // Counts from the time of death, with the whole time that the terms grant for this type of
    // loss, in seconds.
    return UILogic::GetRemainDate(loss.death.text("yyyy-MM-dd HH:mm:ss"),
                                  int64_t(RecoveryTerms::of(loss.type).wholeTime.totalSeconds()));
}

void UIRecoverItem::SetData(const Data& data, uint32_t selectedSlot, Action<const Data&> click) {
    UILogic::showOnly(StateObjects, data.StateType);
    // Slots count from 1, so a selected slot of 0 marks no row.
    SelectObject->setActive(data.SlotId == selectedSlot);
    // Cleared first, so that a row that showed a loss before does not keep its texts when the slot
    // is free or locked.
    NameLabel->setText("");
    RemainDTLabel->setText("");
    if (data.loss) {
        NameLabel->setText(nameOf(*data.loss));
        RemainDTLabel->setText(timeLeftText(*data.loss));
        if (const auto piece = InventoryStore::instance()->GetEquipment(data.loss->equipment))
            ItemIcon->Init({.Tid = piece->Tid, .Enchant = piece->Enchant, .Tabletype = 1});
    }
    // The icon takes touches of its own, so it gets the same handler as the row. The handler holds
    // copies of the data and the action, as both arguments may be gone by the time of the click.
    for (const auto& area : {object(), ItemIcon->object()})
        onClick(area, "UI_Tab", [data, click] { click(data); });
}

void UIRecoverPanel::Init() {
    closeSound = "UI_CloseBtn";
    easedParts = {TweenObject};
    onClick(CloseButton, bind<&UIRecoverPanel::DelayedClose>(this));
    // Each button hands over its own way of paying, which is compared with the current offer on
    // the click.
    const auto buyBack = [this](eSelectState way) {
        return bind(this, [this, way] { OnEventRecoverButton(way); });
    };
    onClick(FreeButton, "UI_ConfirmBtn", buyBack(eSelectState::OnlyFree));
    onClick(CashButton, "UI_ConfirmBtn", buyBack(eSelectState::OnlyCash));
    onClick(FlorinButton, "UI_ConfirmBtn", buyBack(eSelectState::GoldFlorin));
    ToggleTab->Init(int32_t(CurrentMenuType), bind<&UIRecoverPanel::OnEventToggleTab>(this));
    onEvent<&UIRecoverPanel::OnLosses>(this, RecoverUpdate);
    fire(RecoverUpdate, eRecoverEvent::OpenRecoverPanel);
}

void UIRecoverPanel::LateInit() {
    UIBasePanel::LateInit();
    Deselect();  // also for the tabs, which have their plain names until now
}

void UIRecoverPanel::Close() {
    // The two popups hold actions that call back into this panel, so they go first.
    UIPanelCloser::Close<UIRecoverPopup, AddSlotPanel>();
    UIBasePanel::Close();
}

// Times run out and prices fall while the player looks on.
void UIRecoverPanel::onEnable() {
    start(every(1, [this] { Refresh(); }));
}

void UIRecoverPanel::OnLosses(eRecoverEvent event) {
    // Init fires this event itself, before the panel is ready to draw; LateInit does that.
    if (event == eRecoverEvent::OpenRecoverPanel) return;
    // If the selected loss is gone, the selection goes too. Otherwise a later loss in the same
    // slot would be selected without a click.
    if (!selectedLoss()) SelectSlot = 0;
    Refresh();
}

void UIRecoverPanel::Deselect() {
    SelectSlot = 0;
    Refresh();
}

void UIRecoverPanel::Refresh() {
    constexpr uint32_t countText = 10000618;
    // Both tabs are renamed, not just the open one, since either count can change: 2 losses in 5
    // open slots pass 2 and 5 to the text.
    for (const auto& [type, name] : {std::pair(eLossType::Exp, expText), {eLossType::Item, itemText}})
        ToggleTab->SetName(int32_t(type), GetLocale(name) + " " +
                                              GetLocale(countText, openLosses(type).size(), openSlots(type)));
    SimpleList->Show(GetDatas(), &UIRecoverItem::SetData, SelectSlot,
                     bind<&UIRecoverPanel::OnEventClickItem>(this));
    ShowOffer();
}

// Losses come first, and slots that are not bought last.
std::vector<UIRecoverItem::Data> UIRecoverPanel::GetDatas() const {
    using enum UIRecoverItem::eItemState;
    // Starts with a row for every slot that can ever be had, then puts the losses in. With 3 slots
    // included, 2 on sale and 1 bought, slots 1 to 4 are free and slot 5 is locked.
    const auto terms = RecoveryTerms::of(CurrentMenuType);
    std::vector<UIRecoverItem::Data> rows;
    for (uint32_t slot = 1; slot <= terms.slots + terms.slotsOnSale; ++slot)
        rows.push_back({slot, slot <= openSlots(CurrentMenuType) ? None : Lock, {}});
    // Slot 0 wraps around to a huge index here, so it is passed over just like a slot beyond the
    // last row.
    for (const Loss& loss : openLosses(CurrentMenuType))
        if (loss.slot - 1 < rows.size())
            rows[loss.slot - 1] = {loss.slot, loss.type == eLossType::Exp ? Exp : Item, loss};
    // The sort is stable, so slots keep their order within each group: with a loss in slot 2
    // alone, the rows run 2, 1, 3, 4, 5.
    std::ranges::stable_sort(rows, {}, [](const auto& row) {
        return row.loss ? 0 : row.StateType == None ? 1 : 2;
    });
    return rows;
}

// Returns a copy, which callers can keep while the list of losses changes. It is empty when
// nothing is selected or the slot holds no loss.
std::optional<Loss> UIRecoverPanel::selectedLoss() const {
    const auto losses = openLosses(CurrentMenuType);
    const auto selected = std::ranges::find(losses, SelectSlot, &Loss::slot);
    return selected == losses.end() ? std::nullopt : std::optional(*selected);
}

void UIRecoverPanel::ShowOffer() {
    constexpr uint32_t freeText = 10002802;
    const auto loss = selectedLoss();
    // Without a selected loss, a default offer decides which box shows.
    const auto [state, price, freeLeft] = loss ? offerFor(*loss) : RecoveryOffer();
    UILogic::showOnly(SelectButtons, state);
    FreeCntLabel->setText(GetLocale(freeText, freeLeft));
    // Both icons get the price, because showOnly has already hidden the box that does not apply.
    for (const auto& icon : {CashMoneyIcon, FlorinMoneyIcon})
        icon->SetPrice(price.item, price.count, UIMoneyIcon::PivotType::Left);
}

void UIRecoverPanel::OnEventToggleTab(int32_t tab) {
    // A click on the open tab keeps the selection. A real change drops it, because the same slot
    // number means another loss there.
    if (eLossType(tab) == CurrentMenuType) return;
    CurrentMenuType = eLossType(tab);
    Deselect();
}

void UIRecoverPanel::OnEventClickItem(const UIRecoverItem::Data& row) {
    // The locked slot is also selected below. It holds no loss, so no offer appears for it.
    if (row.StateType == UIRecoverItem::eItemState::Lock) ExtendSlot();
    SelectSlot = row.SlotId;
    Refresh();
}

// Buying back

static std::pair<std::string, std::string> titleAndText(const Loss& loss, RecoveryOffer::eSelectState way) {
    using enum RecoveryOffer::eSelectState;
    constexpr uint32_t cashTitle = 10002812, florinTitle = 10002813, freeTitle = 10002816, expInfo = 10002808,
                       itemInfo = 10002809, freeInfo = 10002815;
    // An item goes by its own name however it is paid for; for experience the title depends on the
    // way.
    if (loss.type == eLossType::Item) return {nameOf(loss), GetLocale(itemInfo)};
    if (way == OnlyFree) return {GetLocale(freeTitle), GetLocale(freeInfo)};
    return {GetLocale(way == OnlyCash ? cashTitle : florinTitle), GetLocale(expInfo)};
}

void UIRecoverPanel::OnEventRecoverButton(eSelectState way) {
    const auto loss = selectedLoss();
    if (!loss) return;
    // The offer is worked out again on the click, since the one on screen can be up to a second
    // old.
    const auto offer = offerFor(*loss);
    if (offer.state != way) return Refresh();  // its time has passed meanwhile
    const auto [title, text] = titleAndText(*loss, way);
    // Keeps the loss itself rather than its slot, so that Recover can tell whether the slot still
    // holds the same one.
    const Action<> recover = bind(this, [this, loss, way] { Recover(*loss, way); });
    UIMgr::Open<UIRecoverPopup>({title, text, offer.price.item, offer.price.count, recover});
}

void UIRecoverPanel::Recover(const Loss& loss, eSelectState way) {
    if (!std::ranges::count(openLosses(loss.type), loss)) return;  // another death has taken its slot
    // At most one of the two is true; both false asks for the free way.
    const bool florin = way == eSelectState::GoldFlorin, cash = way == eSelectState::OnlyCash;
    // The reply changes nothing here: the rows follow the store through RecoverUpdate and the
    // timer.
    const auto done = UILogic::replyTo([] {}, UILogic::Wait::Unchecked);
    if (loss.type == eLossType::Exp)
        MClient::RestoreExp(loss.slot, florin, cash, done);
    else
        MClient::RestoreEquipment(loss.slot, florin, cash, done);
}

// More slots

void UIRecoverPanel::ExtendSlot() {
    constexpr uint32_t soldOutText = 10002817, expSlotsText = 10002810, itemSlotsText = 10002811,
                       boughtText = 10002814;
    const bool isExp = CurrentMenuType == eLossType::Exp;
    const auto terms = RecoveryTerms::of(CurrentMenuType);
    // Undoes the sum in openSlots: 5 open less 3 included are 2 bought, so with 4 on sale the
    // player can add 2 more.
    const uint32_t bought = openSlots(CurrentMenuType) - terms.slots;
    if (bought >= terms.slotsOnSale) return refuseWith(soldOutText);
    // The type is fixed when the popup opens, so the purchase does not depend on the tab that is
    // open later.
    const Action<uint32_t> buy = bind(this, [this, isExp](uint32_t count) {
        using enum eUnitSlotType;
        UILogic::Server_AddUnitSlot(isExp ? eUnitSlotType_RestoreExp : eUnitSlotType_RestoreEquip, count,
                                    bind(this, [this](const Rec<ResAddUnitSlot>&) {
                                        tellPlayer(boughtText);
                                        // The click that led here selected the locked slot. This
                                        // clears it and redraws the list with the new slots.
                                        Deselect();
                                    }));
    });
    UIMgr::Open<AddSlotPanel>({GetLocale(isExp ? expSlotsText : itemSlotsText), terms.slotPrice.item,
                               uint32_t(terms.slotPrice.count), terms.slotsOnSale - bought, buy,
                               kHeldAmount});
}

}  // namespace halvard
