/*
 * Runs the enchanting screen: seven pages, one of them visible, beside a list of the bag. Opened
 * or a tapped tab leads to TurnTo, which sets tab_ and subMenu_, and then to Refresh, where the
 * page checks its choice and ListThings asks it what to list. Slots calls FillSlot to draw a cell,
 * and TapSlot hands a tapped item back to the page. While the page's EventActive is set, taps,
 * changes of tab, bag events, the close button and the back key are held off.
 */
#include "client/ui/enchant/EquipmentEnchantPanel.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EnchantOptionList.h"
#include "client/ui/enchant/EquipmentEnchant_Attr.h"
#include "client/ui/enchant/EquipmentEnchant_Awaken.h"
#include "client/ui/enchant/EquipmentEnchant_ItemMix.h"
#include "client/ui/enchant/EquipmentEnchant_Multi.h"
#include "client/ui/enchant/EquipmentEnchant_Single.h"
#include "client/ui/enchant/EquipmentEnchant_SkillBook.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/BagWeight.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/world/hero/PlayerController.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

using enum eEnchantSubMenu;
using UIContentsDefineSetting::IsOpenContents;

// What sets one main tab apart from the others; a tab that says nothing more starts with the Equip
// list, no material list and no badge.
struct TabInfo {
    uint32_t title, help;
    eEnchantSubMenu list = Equip;  // at first
    void (*opened)() = nullptr;    // its badge looks again
    bool hasMaterials = false;     // the bag has a second list
    // The largest value means no badge, because 0 is the index of a real one.
    uint64_t badge = UINT64_MAX;
};
// Read by position, so the rows have to keep the order of eMainMenuType, which is also the order
// of the pages in enchantPage.
constexpr TabInfo kTabs[] = {{10003401, 10003427, Equip, RedDotManager::OnEventEnchantEquipTab, true, 0},
                             {10003406, 10003428, Equip, RedDotManager::OnEventEnchantAttributeTab, true, 1},
                             {10003417, 10003429, Equip, nullptr, true},
                             {10003421, 10003430, AccessoryEquip, RedDotManager::OnEventEnchantAccesTab},
                             {10021049, 10021059},
                             {10021060, 10021078, Equip, nullptr, false, 6},
                             {10003422, 10003433, SkillBook}};

// The index is not checked, so a number from outside has to be tested first, as OnChangPanelTab
// does.
const TabInfo& infoOf(EquipmentEnchantPanel::eMainMenuType tab) {
    return kTabs[size_t(tab)];
}

UiBox mainTabs() {
    using namespace hint;
    UiBoxes boxes;
    for (const TabInfo& info : kTabs) {
        UiBoxes face{caption(info.title).font(17).centered()};
        if (info.badge != UINT64_MAX) face.push_back(badge(ERedDotPoints::HUD_MENU_ENCHANT_TAB, info.badge));
        // The number of boxes so far is the index of the new tab, which keeps the tabs in step
        // with kTabs.
        boxes.push_back(tab(boxes.size(), face));
    }
    return row("CenterTabGroup", boxes).gap(4).with<Grid>().height(46);
}

UiBox sideList() {
    using namespace hint;
    constexpr uint32_t piecesText = 91360004, scrollsText = 10000153, booksText = 10003422;
    const auto list = [](size_t index, uint32_t text) {
        return tab(index, {caption(text).font(17).centered()});
    };
    // TapSubTab and ShowSubTabs rely on these indices: 0 for pieces, 1 for materials, 2 for books.
    return column({row("TabGroup", {list(0, piecesText), list(1, scrollsText), list(2, booksText)})
                       .gap(4)
                       .with<Grid>()
                       .height(42),
                   part("Slots").fill(), part<BagWeight>("Weight")})
        .width(ItemGrid::kWidth + 24)
        .pad(12)
        .look(theme::sunken);
}

UiBox enchantPage() {
    using namespace hint;
    constexpr uint32_t enchantTitle = 91360001;
    // Binds each page to the next place in SubMenuBase. They lie over one another, all hidden
    // until TurnTo shows one.
    const auto one = [](const UiBox& page) { return page.as("SubMenuBase").over().hidden(); };
    const UiBox pages =
        stack({one(part<EquipmentEnchant_Single>("Single")), one(part<EquipmentEnchant_Attr>("Attr")),
               one(part<EquipmentEnchant_Multi>("Multi")), one(part<EquipmentEnchant_Accessory>("Accessory")),
               one(part<EquipmentEnchant_ItemMix>("Mix")), one(part<EquipmentEnchant_Awaken>("Awaken")),
               one(part<EquipmentEnchant_SkillBook>("SkillBook"))});
    const UiBox signs = row({roundButton("EnchantOptionInfoButton", "enchant_levels", 44),
                             roundButton("InfomationButton", theme::help, 44)})
                            .at(Pivot::TopRight);
    return page(title(enchantTitle), "CloseButton",
                {blank(),  // below the HUD's strip of mileage
                 row({column({mainTabs(), stack({pages.over(), signs}).fill()}).fill(), sideList()})
                     .gap(theme::wideGap)
                     .fill(),
                 part("EnchantOptionInfoList").layer().at(Pivot::Center).hidden()});
}

}  // namespace

SCREEN(EquipmentEnchantPanel, "Popup/EquipmentEnchantPanel")
HINTS(EquipmentEnchantPanel, enchantPage())

void EquipmentEnchantPanel::Init() {
    using enum eUISoundCommon;
    // Taps on these tabs come back as an index, which the two handlers turn into a page or a list.
    CenterTabGroup->Init_NoChangeInit(0, bind<&EquipmentEnchantPanel::OnChangPanelTab>(this));
    TabGroup->Init_NoChangeInit(0, bind<&EquipmentEnchantPanel::TapSubTab>(this));
    Slots->Init(bind<&EquipmentEnchantPanel::FillSlot>(this), bind<&EquipmentEnchantPanel::TapSlot>(this));
    onClick(CloseButton, "UI_EquipStrClose", bind(this, [this] {
                if (!isBusy()) Hide();
            }));
    onClick(InfomationButton, Confirm, bind<&EquipmentEnchantPanel::OnClickInfomationButton>(this));
    // The page is looked up at the moment of the tap, so the list always shows the piece chosen on
    // the current one.
    onClick(EnchantOptionInfoButton, Confirm,
            bind(this, [this] { EnchantOptionInfoList->Show(page()->SelectInvenPiece); }));
    onEvent<&EquipmentEnchantPanel::OnBagUpdate>(this, InventoryUpdateEvent);
}

void EquipmentEnchantPanel::LateInit() {
    using enum CallBackConditionFunction;
    using enum eServerContentsOpenFlag;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    IsNotOpenSleepPanel = true;
    // Leave sets the sound layer back, so the two belong together.
    SoundMgr::SetLayer(eSoundLayer::UI, false, true);
    if (IsOpenContents(Jewel) || IsOpenContents(EquipmentJewel)) OnSettingMileageItem();
    if (parameters.empty()) Opened({});  // the HUD has opened it, or the player has come back to it
}

void EquipmentEnchantPanel::Opened(const Arguments& asked) {
    // A step under way belongs to the current page, and turning away would leave it behind.
    if (isBusy()) return;
    TurnTo(asked.tab);
    // A stack is known by its item id, while a single piece is kept by its whole key.
    const bool isScroll = asked.chosen.isStack();
    if (isScroll)
        page()->SelectInvenItemTid = uint32_t(asked.chosen.number);
    else
        page()->SelectInvenPiece = asked.chosen;
    // With a piece chosen, what is needed next is a material, so the list moves on to Item. This
    // has to follow TurnTo, which sets subMenu_ to the first list of the tab.
    if (asked.listsScrolls || page()->SelectInvenPiece) subMenu_ = Item;
    Refresh(true);
}

void EquipmentEnchantPanel::OnSettingMileageItem() {
    UILogic::SetHudSubMoneyAdd(ePanelType::EquipmentEnchantPanel, 0,
                               {102060008, 102060009, 102060010, 102060011});
}

// Tabs

bool EquipmentEnchantPanel::isBusy() const {
    // Asks only the current page. That is enough as long as no tab is changed during a step, which
    // the callers of TurnTo see to.
    return page()->EventActive;
}

void EquipmentEnchantPanel::OnChangPanelTab(int32_t tab) {
    // Also turns down an index without a page, before it is cast and used to look into kTabs.
    if (isBusy() || tab < 0 || size_t(tab) >= SubMenuBase.size()) return;
    TurnTo(eMainMenuType(tab));
    Refresh(true);
}

// Switches the page without filling the bag list or asking whether a step is running; both callers
// check first and call Refresh afterwards.
void EquipmentEnchantPanel::TurnTo(eMainMenuType tab) {
    using enum eServerContentsOpenFlag;
    const TabInfo& info = infoOf(tab);
    // page() goes by tab_, so this has to be set before anything below asks for the page.
    tab_ = tab;
    subMenu_ = info.list;
    if (info.opened) info.opened();
    UILogic::showOnly(SubMenuBase, tab);
    // These tabs have no way of their own: others lead to them.
    for (const auto hidden : {eMainMenuType::Accessory, eMainMenuType::SkillBook})
        CenterTabGroup->ActiveTab(int32_t(hidden), tab == hidden);
    // Looked up on each turn, so a tab appears or goes away once its contents open or close.
    CenterTabGroup->ActiveTab(int32_t(eMainMenuType::Mix), IsOpenContents(ItemMix));
    CenterTabGroup->ActiveTab(int32_t(eMainMenuType::Awaken), IsOpenContents(EquipmentAwakening));
    CenterTabGroup->VisualSet(int32_t(tab));
    ShowHelpButtons(true, false);
    // Last, so that what the page sets up here is not overwritten by the defaults above.
    page()->Init();
}

// The tab first: it also forgets what it can't use any more.
void EquipmentEnchantPanel::Refresh(bool isFromStart) {
    page()->SelectItemUpdate();
    ListThings(isFromStart);
}

void EquipmentEnchantPanel::ShowHelpButtons(bool hasHelp, bool hasOptions) {
    InfomationButton->setActive(hasHelp);
    EnchantOptionInfoButton->setActive(hasOptions);
    // The list of options would otherwise stay open after the button that belongs to it has gone.
    if (!hasOptions) EnchantOptionInfoList->object()->setActive(false);
}

void EquipmentEnchantPanel::OnClickInfomationButton() {
    if (isBusy()) return;
    UIMgr::Open<HelpPanel>({GetLocale(infoOf(tab_).title), GetLocale(infoOf(tab_).help)});
}

// The bag

void EquipmentEnchantPanel::TapSubTab(int32_t tab) {
    const auto first = tab_ == eMainMenuType::Accessory ? AccessoryEquip : Equip;
    // Piece lists differ by page: tab 0 means AccessoryEquip on the accessory page and Equip on
    // the rest.
    OnChangInvenTab(tab == 0 ? first : tab == 1 ? Item : SkillBook);
}

void EquipmentEnchantPanel::OnChangInvenTab(eEnchantSubMenu list) {
    // Stores the new list and compares the old one in a single step. From Equip to Item lists the
    // bag again; Item to Item does nothing and keeps the scroll position.
    if (std::exchange(subMenu_, list) != list) ListThings(true);
}

// Unlike OnChangInvenTab, this refreshes even when the list stays the same, and lets the page
// check its choice as well.
void EquipmentEnchantPanel::OnUpdateInvenTab(eEnchantSubMenu list) {
    subMenu_ = list;
    Refresh(true);
}

void EquipmentEnchantPanel::ShowSubTabs() {
    constexpr uint32_t stonesText = 10000154, scrollsText = 10000153;
    const bool isOfBooks = tab_ == eMainMenuType::SkillBook;
    // The attribute page uses stones where the others use scrolls, so the same tab is renamed.
    TabGroup->SetName(1, GetLocale(tab_ == eMainMenuType::Attr ? stonesText : scrollsText));
    TabGroup->ActiveTab(0, !isOfBooks);
    TabGroup->ActiveTab(1, infoOf(tab_).hasMaterials);
    TabGroup->ActiveTab(2, isOfBooks);
    // The reverse of TapSubTab: Equip and AccessoryEquip both light up tab 0.
    TabGroup->VisualSet(subMenu_ == SkillBook ? 2 : subMenu_ == Item ? 1 : 0);
}

// A step lists its outcome by itself, after its presentation.
void EquipmentEnchantPanel::OnBagUpdate() {
    if (!isBusy()) ListThings(false);
}

void EquipmentEnchantPanel::CreateInven() {
    // On the Multi page the list keeps its place; on the others it goes back to the top.
    Refresh(tab_ != eMainMenuType::Multi);
}

void EquipmentEnchantPanel::ListThings(bool isFromStart) {
    // The page decides what belongs in the list. FillSlot reads things_ by index, so it has to be
    // replaced before the slots are shown.
    things_ = page()->Listed(subMenu_);
    // Moves the item the tutorial points at to the front and leaves the rest in order: ids 5, 7,
    // 9, 7 with 7 wanted become 7, 7, 5, 9. This goes on for each listing while the id is set.
    if (TutorialSelectId)
        std::ranges::stable_partition(
            things_, [this](auto& thing) { return LowMainObject(thing).TID() == TutorialSelectId; });
    ShowSubTabs();
    // A negative count becomes 0, since the cast to size_t below would turn -1 into a huge number
    // of cells.
    unlocked_ = std::max(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item), 0);
    if (isFromStart) Slots->StartOver();
    // The number of cells depends on the items, the unlocked slots and those that can still be
    // bought, so there can be more cells than items.
    Slots->Show(
        ItemGrid::cellsFor(things_.size(), size_t(unlocked_), slotsOnSale(InventoryTab::Normal).buyable));
}

// Redraws the cells without asking for a new list: enough when only the choice has changed and the
// bag has not.
void EquipmentEnchantPanel::OnPagingCallBackRefresh() {
    page()->SelectItemUpdate();
    Slots->Redraw();
}

void EquipmentEnchantPanel::FillSlot(size_t index, InvenObject& slot) {
    constexpr uint32_t chosenText = 10000513;
    // Cells past the last item are given an empty one, which also clears what a reused slot showed
    // before. With 12 items, index 11 is the last that holds something.
    slot.Init(int32_t(index), unlocked_, index < things_.size() ? things_[index] : ItemObject(),
              page()->SlotState());
    // An empty cell has nothing the page could have chosen.
    if (!slot.key()) return;
    page()->SelectCheck(slot);
    slot.UseItemCheckLabel->setText(GetLocale(chosenText));
}

void EquipmentEnchantPanel::TapSlot(InvenObject& slot) {
    constexpr uint32_t notEnchantedTypes[] = {20211, 20212}, notEnchantedText = 10003453;
    if (isBusy() || !slot.key()) return;
    // These two item types are turned down here with a message, so no page gets to see them by a
    // tap.
    if (std::ranges::count(notEnchantedTypes, slot.lowMainObject.ItemTypeValue()))
        return refuseWith(notEnchantedText);
    page()->InvenObjectClk(slot, subMenu_);
}

// For the tutorial

Ref<SceneObject> EquipmentEnchantPanel::GetPagingItemObject(uint32_t tid) const {
    // Looks only through the slots of the grid, so an item can be in things_ and still not be
    // found. An id of 0 matches nothing.
    for (const auto& slot : Slots->slots())
        if (tid != 0 && slot->lowMainObject.TID() == tid) return slot->object();
    return nullptr;
}

Ref<SceneObject> EquipmentEnchantPanel::GetPagingItemObject_Sub(uint32_t tid) {
    if (tid == 0) return nullptr;
    // The id has to be set before listing, because ListThings uses it to bring the item to the
    // front. Starting from the top then puts it among the slots that are searched.
    TutorialSelectId = tid;
    ListThings(true);
    return GetPagingItemObject(tid);
}

Ref<SceneObject> EquipmentEnchantPanel::GetUpgradeButton() const {
    return page()->UpgradeButton;
}

// The fight behind it goes on, but tells nothing.
static void setFightTells(bool tells) {
    // There may be no controller at the moment, and then there is nothing to silence.
    if (const auto controller = PlayerController::instance()) controller->showsRefusals = tells;
}

void EquipmentEnchantPanel::onEnable() {
    // The main camera rests while the panel is enabled. onDisable has to undo both steps, or the
    // game would come back without its camera or its messages.
    OnMainCameraEnable(false);
    setFightTells(false);
}

void EquipmentEnchantPanel::onDisable() {
    OnMainCameraEnable(true);
    setFightTells(true);
}

// Ways out

PrevReturnType EquipmentEnchantPanel::Prev() {
    // During a step the back key is used up without effect.
    return isBusy() ? PrevReturnType::Not : UIBasePanel::Prev();
}

void EquipmentEnchantPanel::Hide() {
    UIBasePanel::Hide();
    // Hide and Close both end in Leave, as either may take the panel away.
    Leave();
}

void EquipmentEnchantPanel::Close() {
    UIBasePanel::Close();
    Leave();
}

void EquipmentEnchantPanel::Leave() {
    // Undoes what LateInit has set: the sound layer goes back to the game and the strip of mileage
    // is closed.
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    UILogic::SetHudSubMoneyClose(ePanelType::EquipmentEnchantPanel);
}

}  // namespace halvard
