/*
 * Puts two rune pages, one that enchants and one that mixes, beside a shared list of runes. The
 * tab in tab_ selects the page, and that page answers for the list: which runes it holds, how a
 * cell is marked and what a tap does. The rune tools, the piece tabs and the bag's update event
 * lead to CreateInven, which asks the page again and lays out the cells; FillSlot and TapSlot then
 * pass single cells on. Init binds the parts, and LateInit shows the first page.
 */
#include "client/ui/runes/RuneEnchantPopupPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/services/RedDotManager.h"
#include "client/ui/character/BesideCharacter.h"
#include "client/ui/inventory/RuneTools.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/runes/RuneEnchantPopup_Enchant.h"
#include "client/ui/runes/RuneEnchantPopup_Mix.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/BagWeight.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"

namespace halvard {
namespace {

struct RuneTabInfo {
    uint32_t name, title, help;
};
// By eRuneEnchantType: ShowHelp indexes it with tab_ and runeLayout names the main tabs in this
// order, so the enum and RuneEnchantBases have to keep the same one.
constexpr RuneTabInfo kRuneTabs[] = {{91420006, 10003501, 10003512}, {10003525, 10003525, 10003513}};

UiBox runeLayout() {
    using namespace hint;
    const UiBox top = row({tabs("MainTabs", {kRuneTabs[0].name, kRuneTabs[1].name}).fill(),
                           roundButton("HelpButton", theme::help, 44), closeButton("CloseButton")});
    const UiBox pages =
        stack({part<RuneEnchantPopup_Enchant>("Enchant").as("RuneEnchantBases").over().hidden(),
               part<RuneEnchantPopup_Mix>("Mix").as("RuneEnchantBases").over().hidden()});
    UiBoxes slots;
    for (const Caption& text : {Caption(texts::all), Caption("I"), Caption("II"), Caption("III"),
                                Caption("IV"), Caption("V"), Caption("VI")}) {
        UiBoxes face{caption(text).font(theme::smallFont).centered()};
        if (!slots.empty()) face.push_back(badge(ERedDotPoints::HUD_MENU_RUNEENCHANT_TAB_SUB, slots.size()));
        slots.push_back(tab(slots.size(), face));
    }
    return besideCharacter(top, pages,
                           {row("PieceTabs", slots).height(38).gap(3), part("Slots").fill(),
                            part("RuneTools"), part<BagWeight>("Weight")});
}

}  // namespace

SCREEN(RuneEnchantPopupPanel, "Popup/Rune/RuneEnchantPopupPanel")
HINTS(RuneEnchantPopupPanel, runeLayout(), set(&RuneEnchantPopupPanel::closeDelayTime, hint::slideTime))

Ref<RuneEnchantPopupPanel> RuneEnchantPopup_Base::host() const {
    return object()->inParents<RuneEnchantPopupPanel>();
}

void RuneEnchantPopupPanel::Init() {
    using enum eServerContentsOpenFlag;
    easedParts = {TweenObject};
    RuneTools->Init(bind<&RuneEnchantPopupPanel::CreateInven>(this));
    RuneTools->Suspend(false);
    Slots->Init(bind<&RuneEnchantPopupPanel::FillSlot>(this), bind<&RuneEnchantPopupPanel::TapSlot>(this));
    MainTabs->Init_NoChangeInit(
        0, bind(this, [this](int32_t tab) { OnClickButtonRuneTab(eRuneEnchantType(tab)); }));
    MainTabs->ActiveTab(int32_t(eRuneEnchantType::Mix), UIContentsDefineSetting::IsOpenContents(RuneMix));
    PieceTabs->Init(0, bind(this, [this](int32_t slot) {
                        // The tab number is the rune slot itself, 0 for all and 3 for III. It is
                        // stored first because CreateInven reads it through runesOfPage.
                        slot_ = slot;
                        CreateInven();
                    }));
    onClick(CloseButton, "UI_RuneStrClose", bind<&RuneEnchantPopupPanel::DelayedClose>(this));
    onClick(HelpButton, eUISoundCommon::Tab, bind<&RuneEnchantPopupPanel::ShowHelp>(this));
    onEvent<&RuneEnchantPopupPanel::OnCallCurrentPagingCallBack>(this, PresetUpdateEvent);
    onEvent<&RuneEnchantPopupPanel::OnBagUpdate>(this, InventoryUpdateEvent);
}

void RuneEnchantPopupPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    IsNotOpenSleepPanel = true;
    RedDotManager::OnEventEnchantRunePanelOpen();
    ShowTab(eRuneEnchantType::Enchant);
}

void RuneEnchantPopupPanel::Opened(const Arguments& asked) {
    if (asked.rune) SetRuneData(asked.rune);
}

void RuneEnchantPopupPanel::SetRuneData(uint64_t gsn) {
    // ShowTab resets the page through its LateInit, so it has to come before the rune is set, or
    // the choice would be lost. It also makes the cast below fit, as page() follows tab_.
    if (tab_ != eRuneEnchantType::Enchant) ShowTab(eRuneEnchantType::Enchant);
    cast<RuneEnchantPopup_Enchant>(page())->SetRuneData(gsn);
}

void RuneEnchantPopupPanel::OnClickButtonRuneTab(eRuneEnchantType tab) {
    // A tap on the open tab is ignored, since ShowTab would clear the page's choice and stop its
    // run.
    if (tab != tab_) ShowTab(tab);
}

void RuneEnchantPopupPanel::ShowTab(eRuneEnchantType tab) {
    tab_ = tab;
    MainTabs->VisualSet(int32_t(tab));
    UILogic::showOnly(RuneEnchantBases, tab);
    // Reset before listing: the mixing page lists by its main rune, so a leftover choice would
    // filter the new list.
    page()->LateInit();
    CreateInven();
}

void RuneEnchantPopupPanel::ShowHelp() {
    const RuneTabInfo& info = kRuneTabs[size_t(tab_)];
    UIMgr::Open<HelpPanel>({GetLocale(info.title), GetLocale(info.help)});
}

// The list

Runes RuneEnchantPopupPanel::runesOfPage() const {
    return page()->GetItemLists(uint32_t(RuneTools->runeSet()), uint32_t(slot_));
}

// The player stays where he is. A run lists its outcome by itself, after its presentation.
void RuneEnchantPopupPanel::OnBagUpdate() {
    if (page()->isBusy()) return;
    // Set before CreateInven, which then finds no difference and leaves the list where it is
    // instead of starting over.
    runes_ = runesOfPage();
    CreateInven();
}

// It counts the slots of the general bag.
void RuneEnchantPopupPanel::CreateInven() {
    if (!LateInitLode) return;
    Runes listed = runesOfPage();
    if (listed != runes_) Slots->StartOver();
    runes_ = std::move(listed);
    // A negative count is raised to 0, because the cast to size_t below would turn -1 into a huge
    // number of slots.
    unlocked_ = std::max(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item), 0);
    Slots->Show(
        ItemGrid::cellsFor(runes_.size(), size_t(unlocked_), slotsOnSale(InventoryTab::Normal).buyable));
}

void RuneEnchantPopupPanel::OnCallCurrentPagingCallBack() {
    Slots->Redraw();
}

void RuneEnchantPopupPanel::FillSlot(size_t index, InvenObject& slot) {
    // Cells beyond the runes get an empty ItemObject: with 12 runes, index 11 shows the last one
    // and 12 is empty. The page is asked only about cells that have a key.
    slot.Init(int32_t(index), unlocked_, index < runes_.size() ? ItemObject(runes_[index]) : ItemObject(),
              page()->SlotState());
    if (slot.key()) page()->InvenObjectUpdate(slot);
}

void RuneEnchantPopupPanel::TapSlot(InvenObject& slot) {
    if (slot.key()) page()->InvenObjectClk(slot);
}

}  // namespace halvard
