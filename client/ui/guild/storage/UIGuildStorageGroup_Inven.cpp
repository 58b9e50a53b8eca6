/*
 * Shows the guild's stock as a grid of slots filtered by tab, and lets the master sell, divide or
 * discard the chosen good. Refresh takes a new slot list from the helper, then redraws the grid,
 * the count and the buttons from it. The choice is kept as a key, and chosen() looks it up in the
 * current list on each use. Slot clicks, tab changes and accepted offers set chosen_ first and
 * call Refresh after. Actions that run later hold a copy of the good, since the list may have been
 * replaced by then.
 */
#include "client/ui/guild/storage/UIGuildStorageGroup_Inven.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/storage/UIGuildDivisonPanel.h"
#include "client/ui/guild/storage/UIGuildStorageSellCalculatorPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIDeletePanel.h"
#include "engine/ui/Label.h"

namespace halvard {

using eUISoundCommon::Confirm;

SCREEN(UIGuildStorageGroup_InvenItem, "Popup/Guild/UIGuildStorageGroup_InvenItem")
HINTS(UIGuildStorageGroup_InvenItem,
      stack({part("ItemIcon"), stack("VeilObject").look(theme::sunken).over().hidden(),
             icon("LockObject", theme::padlock), badge("RedDotObjectPaging")})
          .size(theme::slotSize)
          .look(theme::slot)
          .touchable())

static UIItemIcon::Data iconOf(const StockSlot& good) {
    return {.Tid = good.ItemTid,
            .Count = good.ItemCnt,
            .Enchant = good.Enchant,
            .Tabletype = uint8_t(good.key.kind),
            .ElementType = uint8_t(good.ElementId),
            .ElementGrade = uint8_t(good.ElementEnchant)};
}

static ERedDotPoints badgeOf(eItemType kind) {
    using enum ERedDotPoints;
    // Indexed by the value of kind, so the order has to follow eItemType: 0 gives no badge, 1 the
    // one for equipment, 4 the one for jewels. A new kind needs an entry here.
    constexpr ERedDotPoints badges[] = {
        NONE, HUD_MENU_GUILD_STORAGE_INVENSLOT_EQUIP, HUD_MENU_GUILD_STORAGE_INVENSLOT_ITEM,
        HUD_MENU_GUILD_STORAGE_INVENSLOT_RUNE, HUD_MENU_GUILD_STORAGE_INVENSLOT_JEWEL};
    return badges[size_t(kind)];
}

void UIGuildStorageGroup_InvenItem::SetData(const StockSlot& slot, bool isChosen) {
    ItemIcon->object()->setActive(slot.holdsGood());
    VeilObject->setActive(slot.state == StockSlot::State::NoTarget);
    LockObject->setActive(slot.state == StockSlot::State::Lock);
    // Turned off before the early return below, or a cell that held a good and is now empty would
    // keep the old badge.
    RedDotObjectPaging->DisableRedDot();
    // An empty slot keeps the icon's old content, which does no harm as the icon was hidden above.
    if (!slot.holdsGood()) return;
    ItemIcon->Init(iconOf(slot));
    ItemIcon->SetSelectSprite(isChosen);
    RedDotObjectPaging->Init(badgeOf(slot.key.kind), slot.key.number);
}

static constexpr size_t kSlotsInLine = 10;

static UiBox stockBox() {
    using namespace hint;
    constexpr uint32_t allText = 91400201, equipmentText = 91400202, runesText = 91400203,
                       othersText = 91400204, slotsText = 91400205, sellText = 91400206,
                       divideText = 91400207, discardText = 91400208, sortText = 91400209;
    const auto wide = [](UiBox button) { return button.width(0); };
    // Selling and dividing share one place in the column, because UpdateSelectItemButton shows at
    // most one of the two. The discard button has its own stack of fixed height, so the column
    // does not shift when it is hidden.
    return row({column({sideTabs("InvenTabToggle", {allText, equipmentText, runesText, othersText}), space(),
                        row({caption(slotsText).tint(theme::dim), label("SlotCountLabel").right()}),
                        wide(button("InvenSortButton", sortText)),
                        stack({wide(mainButton("SellButton", sellText)),
                               wide(mainButton("DivisionButton", divideText))})
                            .height(theme::buttonSize.y),
                        stack({wide(dangerButton("SelectItemDeleteButton", discardText))})
                            .height(theme::buttonSize.y)})
                    .width(theme::buttonSize.x),
                well({paging<UIGuildStorageGroup_InvenItem>("InvenScrollView", "InvenGrid", kSlotsInLine)})
                    .fill()})
        .gap(theme::wideGap);
}

COMPONENT(UIGuildStorageGroup_Inven)
HINTS(UIGuildStorageGroup_Inven, stockBox())

void UIGuildStorageGroup_Inven::Init() {
    InvenTabToggle->Init(int32_t(CurrentInvenTab), bind(this, [this](int32_t tab) {
                             // Stores the new tab and compares it with the old one in a single
                             // step; a tap on the tab already shown ends here and keeps the
                             // choice.
                             if (std::exchange(CurrentInvenTab, StockFilter(tab)) == StockFilter(tab)) return;
                             chosen_ = {};
                             // The new tab starts from the top, since the old scroll position
                             // belongs to a different list.
                             InvenPaging->StartOver();
                             Refresh();
                         }));
    onClick(SellButton, Confirm, bind<&UIGuildStorageGroup_Inven::OnEventSellButton>(this));
    onClick(SelectItemDeleteButton, Confirm,
            bind<&UIGuildStorageGroup_Inven::OnEventSelectItemDeleteButton>(this));
    // No sort order is kept here. The button only takes the list anew, and the slots come in the
    // order the helper gives them.
    onClick(InvenSortButton, Confirm, bind<&UIGuildStorageGroup_Inven::Refresh>(this));
    onClick(DivisionButton, Confirm, bind(this, [this] {
                // Looked up at the time of the click, so no panel opens when the good is no longer
                // there to choose.
                if (const auto* good = chosen()) UIMgr::Open<UIGuildDivisonPanel>({good->ItemTid});
            }));
    // The tab action above uses this, so it must not run with a new tab before this line. A call
    // with the starting tab would be harmless, because it returns early.
    InvenPaging = UIPaging::Create<UIGuildStorageGroup_InvenItem>(InvenScrollView, InvenGrid);
}

std::string UIGuildStorageGroup_Inven::TabName() const {
    constexpr uint32_t stockText = 10000226;
    return GetLocale(stockText);
}

void UIGuildStorageGroup_Inven::OnChange(bool inFlag) {
    // Only forgets the choice. The mark and the buttons change with the next Refresh.
    if (inFlag) chosen_ = {};
}

void UIGuildStorageGroup_Inven::Refresh() {
    constexpr uint32_t countText = 10004838;
    slots_ = UIGuildHelper::stockSlots(CurrentInvenTab);
    // Has to come after the new list is taken, as chosen() searches that list, and before the grid
    // is shown, as ShowSlot compares with chosen_. A good that was sold out or is no longer open
    // to choice is dropped here.
    if (!chosen()) chosen_ = {};
    InvenPaging->Show(slots_, bind<&UIGuildStorageGroup_Inven::ShowSlot>(this));
    // The first number counts the goods in the list of the current tab, while the second is asked
    // for without the tab. With 3 goods under a tab and 40 open slots the text gets 3 and 40.
    SlotCountLabel->setText(GetLocale(countText, std::ranges::count_if(slots_, &StockSlot::holdsGood),
                                      UIGuildHelper::openStockSlots()));
    UpdateSelectItemButton();
}

const StockSlot* UIGuildStorageGroup_Inven::chosen() const {
    const auto slot = std::ranges::find(slots_, chosen_, &StockSlot::key);
    // The test of chosen_ is needed because an empty key could match a slot that has no key. The
    // result points into slots_ and holds only until the next Refresh replaces that list.
    return chosen_ && slot != slots_.end() && slot->state == StockSlot::State::Vailed ? &*slot : nullptr;
}

void UIGuildStorageGroup_Inven::UpdateSelectItemButton() {
    // For members other than the master the good counts as none, which hides all three buttons.
    // For the master a divisible good shows the divide button and hides the sell button, and
    // discarding is decided separately.
    const auto* good = IsMaster() ? chosen() : nullptr;
    const bool isDivisible = good && UIGuildHelper::isDivisible(*good);
    DivisionButton->setActive(isDivisible);
    SellButton->setActive(good && !isDivisible);
    SelectItemDeleteButton->setActive(good && UIGuildHelper::isDiscardable(*good));
}

void UIGuildStorageGroup_Inven::ShowSlot(UIGuildStorageGroup_InvenItem& row, const StockSlot& slot) {
    // Holds the slot by value, since a reference into slots_ would dangle once Refresh assigns a
    // new list.
    const Action<> click = bind(this, [this, slot] { OnClickInvenItem(slot); });
    // Without the first test, slots with an empty key would be marked as chosen while nothing is.
    row.SetData(slot, chosen_ && slot.key == chosen_);
    onClick(row.object(), click);
    onClick(row.ItemIcon->object(), click);
}

void UIGuildStorageGroup_Inven::OnClickInvenItem(const StockSlot& slot) {
    // A second click on the chosen good does nothing. The test of slot.key lets slots without a
    // key through, or a locked one would equal the empty choice and never reach the offer to
    // extend.
    if (slot.key && slot.key == chosen_) return;
    const bool isOffered = slot.state == StockSlot::State::Vailed;
    // A click on a slot that cannot be chosen clears the choice, so the buttons go away with the
    // Refresh below.
    chosen_ = isOffered ? slot.key : ItemKey();
    if (isOffered) SoundMgr::PlayUISound(Confirm);
    RedDotManager::OnEventGuildStorageInvenItemClick(eRewardType(slot.key.kind), slot.gsn(), slot.ItemTid);
    Refresh();
    if (slot.state == StockSlot::State::Lock) ShowSlotExtend();
}

// The storage itself pays.
void UIGuildStorageGroup_Inven::ShowSlotExtend() {
    constexpr uint32_t questionText = 10004839, onlyMaster = 19000046;
    SoundMgr::PlayTableSound("UI_LockBtnon", eSoundLayer::All);
    // The sound is played for everyone, but only the master gets past this line to the panel.
    if (!IsMaster()) return refuseWith(onlyMaster);
    const auto currency = uint32_t(LowDataMgr::GetConfigValue("GuildStorageSlotBuyCostItemID"));
    const auto price = uint32_t(LowDataMgr::GetConfigValue("GuildStorageSlotBuyCostItemCount"));
    const Action<uint32_t> buy = [](uint32_t count) { UILogic::ServerGuildStorageAddSlot(count, {}); };
    UIMgr::Open<AddSlotPanel>({GetLocale(questionText), currency, price, UIGuildHelper::stockSlotsForSale(),
                               buy, UIGuildHelper::balanceOf(currency)});
}

void UIGuildStorageGroup_Inven::OnEventSellButton() {
    constexpr uint32_t highestPriceRow = 10001248, noPrice = 10005028, noCount = 10005027;
    const auto* good = chosen();
    if (!good) return;
    // Takes a copy of the good, as the panel may call this long after slots_ has changed.
    const Action<int64_t, int64_t> offer = bind(this, [this, good = *good](int64_t count, int64_t price) {
        // Both values are signed until they pass these tests. Without them a count of -1 would be
        // sent as 18446744073709551615. When both are missing, the price is the one complained
        // about.
        if (price < 1) return refuseWith(noPrice);
        if (count < 1) return refuseWith(noCount);
        UILogic::ServerGuildStorageItemSell(uint32_t(good.key.kind), good.gsn(), good.ItemTid,
                                            uint64_t(count), uint64_t(price),
                                            bind(this, [this](bool isOffered) {
                                                // A refused offer leaves the panel open and the
                                                // choice as it was, so the master can try again.
                                                if (!isOffered) return;
                                                chosen_ = {};
                                                UIPanelCloser::Close<UIGuildStorageSellCalculatorPanel>();
                                                Refresh();
                                            }));
    });
    UIMgr::Open<UIGuildStorageSellCalculatorPanel>(
        {iconOf(*good), int64_t(good->ItemCnt), LowDataMgr::GetConfigValue(highestPriceRow), offer});
}

void UIGuildStorageGroup_Inven::OnEventSelectItemDeleteButton() {
    const auto* good = chosen();
    if (!good) return;
    const Action<uint64_t> discard = [good = *good](uint64_t count) {
        UILogic::ServerGuildStorageItemDelete(uint32_t(good.key.kind), good.gsn(), good.ItemTid, count,
                                              [](bool isGone) {
                                                  // The choice is not cleared here. If the good is
                                                  // gone, chosen() no longer finds it and the next
                                                  // Refresh drops the key.
                                                  if (isGone) UIPanelCloser::Close<UIDeletePanel>();
                                              });
    };
    UIMgr::Open<UIDeletePanel>({iconOf(*good), good->ItemCnt, discard});
}

}  // namespace halvard
