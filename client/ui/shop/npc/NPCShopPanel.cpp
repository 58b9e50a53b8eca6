/*
 * Runs a merchant's shop window: table rows become products_, a tab picks shown_ out of them, and
 * Refresh draws those as tiles. A first tap on a ware chooses it; further taps or the basket's
 * buttons add units. In the setting mode the tiles edit the counts to keep instead, which are
 * saved when the mode is left, and AutoSelectButton turns them into a basket. The product flags
 * decide what is listed, so Opened asks for them before anything is shown.
 */
#include "client/ui/shop/npc/NPCShopPanel.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/shop/ProductConditions.h"
#include "client/game/rules/shop/ProductFlags.h"
#include "client/game/store/ShopStore.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/shop/npc/BasketBox.h"
#include "client/ui/shop/npc/CountPad.h"
#include "client/ui/shop/npc/NPCShopItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t kMerchantText = 10004322, kSettingsText = 10004305, kSaveText = 10004321;

// AutoSelectButton and AutoSelectInitButton share one place in the bottom row. The second starts
// hidden, and OnClickAutoSelectSettingButton swaps them.
static UiBox waresBox() {
    using namespace hint;
    constexpr uint32_t restockText = 91345002, resetText = 91210014, emptyText = 19000575;
    auto wide = [](const UiBox& button) { return button.size(0, theme::iconButtonSize); };
    return column({row({title(kMerchantText).left(),
                        list<HUDPanel_SubMoneyItem>("CurrencyList", 2, Pivot::Right).scaled(0.75f),
                        closeButton("CloseButton")}),
                   scroll("TabView", {part("ShopTabList")}).sideways().height(50),
                   stack({paging<NPCShopItem>("ScrollPanel", "Grid"),
                          heading("EmptyLabel", emptyText).centered().tint(theme::dim).hidden()})
                       .fill(),
                   row({stack({wide(button("AutoSelectButton", restockText)),
                               wide(button("AutoSelectInitButton", resetText)).hidden()}),
                        wide(button("AutoSelectSettingButton", byCode("SettingLabel", kSettingsText)))})
                       .gap(6)})
        .size(ItemGrid::kWidth + 36, 616)
        .pad(18, 16)
        .gap(10)
        .look(theme::window)
        .touchable();
}

SCREEN(NPCShopPanel, "Popup/Npc/NPCShopPanel")
HINTS(NPCShopPanel, anchored("Anchor_TL", Pivot::TopLeft, {waresBox()}).pad(8),
      anchored("Anchor_T", Pivot::Top,
               {column("Basket", basketBox({"+10", "+100", "+1000", "60%", "90%"}))
                    .size(308, 616)
                    .pad(18, 16)
                    .gap(8)
                    .look(theme::window)
                    .touchable()})
          .pad(8),
      part("Pad").over())

void NPCShopPanel::Init() {
    using enum eUISoundCommon;
    showsWorld = true;
    // The texts of the basket's buttons are given in the layout above; AddMore gets the position
    // of the pressed one, so their order and its arrays must agree.
    Basket->Init({.empty = 10004316, .question = 19000591, .bought = 10000520},
                 bind<&NPCShopPanel::AddMore>(this), bind(this, [this] {
                     chosen_ = {};
                     Refresh();
                 }));
    list_ = UIPaging::Create<NPCShopItem>(ScrollPanel, Grid);
    onClick(AutoSelectButton, Confirm, bind<&NPCShopPanel::OnClickAutoSelectButton>(this));
    onClick(AutoSelectSettingButton, Confirm, bind<&NPCShopPanel::OnClickAutoSelectSettingButton>(this));
    onClick(AutoSelectInitButton, Confirm, bind<&NPCShopPanel::OnAutoSelectInit>(this));
    // The button hides the inventory too, whereas Close by itself only unlinks it.
    onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] {
                this->Close();
                UIPanelCloser::Hide<InventoryPanel>();
            }));
}

void NPCShopPanel::LateInit() {
    UIPage::LateInit();
    InventoryPanel::Beside({.screen = this});
    fire(HUD_UIChange, eHUD_UIChangeType::NpcShop);
    Basket->Show();
    start(KeepUpToDate());
}

void NPCShopPanel::Close() {
    // ListProducts can also close the panel, from a late answer, so a second call has to end here
    // before it unlinks and fires the event again.
    if (!alive()) return;
    InventoryPanel::Unlink(*this);
    UIPage::Close();
    fire(HUD_UIChangeEnd);
}

// Limits end, and so do offers.
Routine NPCShopPanel::KeepUpToDate() {
    for (;;) {
        co_await seconds(5);
        // Skipped in the setting mode, where a redraw would set up the sliders anew under the
        // player's finger.
        if (!isAutoSelectSetting) Refresh();
    }
}

// What it sells

void NPCShopPanel::Opened(const Arguments& asked) {
    // The answer comes later, so the arguments are captured by value. A shopGroup of 0 lists
    // nothing.
    if (asked.shopGroup)
        UILogic::ServerGetShopInfoProductFlagList(bind(this, [this, asked](bool) { ListProducts(asked); }));
}

void NPCShopPanel::ListProducts(const Arguments& asked) {
    const auto rows = LowDataMgr::GetNpcShopInfoInfos(asked.shopType, asked.shopGroup);
    if (rows.empty()) {
        Logger::Message("Not Search NPCShop Item == (itemCount 0)");
        return Close();
    }
    // Holds the counts for other merchants as well. They have to stay in the map, because saving
    // hands over the whole of it.
    keepCounts_ = ServerSaveConfigLogic::GetNpcShopItemAutoSetting();
    products_.clear();
    std::vector<UIDynamicTab::TabInfo> tabs;
    currencies_.clear();
    for (auto row : rows) {
        // A row whose flag is off gives no product, but its tab and currencies are still added
        // below. A tab can therefore be empty, for which ShowCategory has EmptyLabel.
        if (ShopStore::instance()->m_ShopInfoProductFlagList.Get(row->ProductOnFlagIndex))
            products_.emplace_back(row);
        // Tabs stand in the order in which their categories first appear: rows of categories 2, 1,
        // 2 give the tabs 2 and 1.
        if (!std::ranges::count(tabs, int32_t(row->CategoryNum), &UIDynamicTab::TabInfo::Index))
            tabs.push_back(
                {int32_t(row->CategoryNum), GetLocale(row->CategoryName ? row->CategoryName : texts::all)});
        for (uint32_t item : row->CurrencyInfo.ids())
            if (item != 0 && !std::ranges::count(currencies_, item)) currencies_.push_back(item);
    }
    // One ware with a most above 0 is enough. Otherwise the two buttons are only dimmed and still
    // take clicks, so their handlers test this flag themselves.
    isAutoSettingUse = std::ranges::any_of(rows, [](auto row) { return row->NPCShopAutoBuyMaxCount != 0; });
    for (const auto& button : {AutoSelectButton, AutoSelectSettingButton})
        button->get<Widget>()->setAlpha(isAutoSettingUse ? 1 : 0.45f);
    ShopTabList->Init(tabs, bind<&NPCShopPanel::ShowCategory>(this));
}

void NPCShopPanel::ShowCategory(int32_t category) {
    // The choice may belong to the former tab, so it is dropped before the new one is drawn.
    chosen_ = {};
    shown_.clear();
    for (const ShopProduct& product : products_)
        if (product && int32_t(product.info->CategoryNum) == category) shown_.push_back(product);
    EmptyLabel->setActive(shown_.empty());
    list_->StartOver();
    Refresh();
}

// Draws from shown_ as it stands, without filtering again, so it suits both the timer and every
// change of choice or count.
void NPCShopPanel::Refresh() {
    CurrencyList->Show(currencies_, &HUDPanel_SubMoneyItem::SetData, false);
    list_->Show(shown_, bind<&NPCShopPanel::ShowProduct>(this));
}

void NPCShopPanel::ShowProduct(NPCShopItem& ware, const ShopProduct& product) {
    // Show comes first because it resets the tile to its price; ShowKeepCount then replaces that
    // where a count is edited.
    ware.Show(product, product == chosen_);
    // The icon gets the same handler as the tile, so a tap on either counts. The handlers outlive
    // this call and therefore hold a copy of the product.
    for (const auto& area : {ware.object(), ware.InvenObj->object()})
        onClick(area, eUISoundCommon::Tab, bind(this, [=, this] { TapProduct(product); }));
    const auto most = int32_t(product.info->NPCShopAutoBuyMaxCount);
    // Wares with a most of 0 keep showing their price in the setting mode. This also keeps the
    // tile from dividing by 0.
    if (!isAutoSelectSetting || most == 0) return;
    ware.ShowKeepCount(keepCount(product), most,
                       bind(this, [=, this](int32_t count) { savedCount(product) = count; }));
    onClick(ware.CountLabelButton, eUISoundCommon::Confirm,
            bind(this, [=, this] { OnCalculatorPanel(product); }));
}

// Filling the basket

void NPCShopPanel::TapProduct(const ShopProduct& product) {
    constexpr uint32_t notForSale = 19000276;
    // In the setting mode a tap neither chooses nor buys.
    if (isAutoSelectSetting) return;
    if (!UILogic::isForSale(*product.info)) return refuseWith(notForSale);
    // The first tap chooses, and each further tap on the same ware adds one unit.
    if (product == chosen_) return Basket->Add(product, 1);
    chosen_ = product;
    Refresh();
}

// Buttons 0 to 2 add fixed counts, and the next two fill up to a share of the weight: button 3
// gives shares[3 - 3], just under 60%.
void NPCShopPanel::AddMore(size_t button) {
    constexpr uint64_t counts[] = {10, 100, 1000};
    constexpr double shares[] = {0.599999, 0.899999};  // of the capacity: short of the limits
    Basket->Add(chosen_, button < std::size(counts)
                             ? counts[button]
                             : Basket->basket.unitsUpToWeight(chosen_, shares[button - std::size(counts)]));
}

// What is kept in stock

int32_t& NPCShopPanel::savedCount(const ShopProduct& product) {
    // Index 0 means that the ware has no place in the saved settings, so its count is kept by TID
    // and lasts as long as the panel. Looking up an unknown ware inserts a 0, and the returned
    // reference writes straight into the map.
    const uint32_t index = product.info->NPCShopAutoBuyIndex;
    return index ? keepCounts_[index] : unsavedCounts_[product.info->TID];
}

int32_t NPCShopPanel::keepCount(const ShopProduct& product) {
    // A saved count may exceed today's most: 200 with a most of 100 is used as 100, while the
    // saved number stays. A most of 0 gives 0, which OnClickAutoSelectButton skips.
    return std::clamp(savedCount(product), 0, int32_t(product.info->NPCShopAutoBuyMaxCount));
}

void NPCShopPanel::OnCalculatorPanel(const ShopProduct& product) {
    Pad->Ask(uint64_t(keepCount(product)), product.info->NPCShopAutoBuyMaxCount,
             bind(this, [=, this](uint64_t count) {
                 savedCount(product) = int32_t(count);
                 // The tile has its own copy of the count, so it must be drawn again to show the
                 // one from the pad.
                 Refresh();
             }));
}

void NPCShopPanel::OnClickAutoSelectButton() {
    constexpr uint32_t nothingSet = 10004314, nothingMissing = 10004315;
    if (!isAutoSettingUse) return;
    bool isAnySet = false;
    // The restock replaces what was in the basket. The lines are added without drawing, and Show
    // below draws them once.
    Basket->basket.clear();
    // Goes through products_, not shown_, so wares of the other tabs are restocked too.
    for (const ShopProduct& product : products_) {
        const int32_t wanted = product ? keepCount(product) : 0;
        if (wanted == 0 || !UILogic::isForSale(*product.info)) continue;
        isAnySet = true;
        Basket->basket.add(product, product.missing(uint64_t(wanted)));
    }
    Basket->Show();
    // Two different answers to an empty basket: no count is set for a ware on sale, or counts are
    // set but nothing is missing.
    if (!isAnySet) return refuseWith(nothingSet);
    if (Basket->basket.lines().empty()) refuseWith(nothingMissing);
}

void NPCShopPanel::OnClickAutoSelectSettingButton() {
    if (!isAutoSettingUse) return;
    // One button enters and leaves the mode; leaving it is what saves.
    isAutoSelectSetting = !isAutoSelectSetting;
    AutoSelectButton->setActive(!isAutoSelectSetting);
    AutoSelectInitButton->setActive(isAutoSelectSetting);
    SettingLabel->setText(GetLocale(isAutoSelectSetting ? kSaveText : kSettingsText));
    chosen_ = {};
    if (!isAutoSelectSetting) {
        // savedCount leaves a 0 for each ware that was merely looked at, and a reset one is 0 as
        // well. Neither needs saving.
        std::erase_if(keepCounts_, [](const auto& kept) { return kept.second == 0; });
        ServerSaveConfigLogic::SaveNpcShopItemAutoSetting(keepCounts_);
    }
    Refresh();
}

void NPCShopPanel::OnAutoSelectInit() {
    // Resets the wares of the shown tab only. The zeros are saved when the mode is left.
    for (const ShopProduct& product : shown_) savedCount(product) = 0;
    Refresh();
}

}  // namespace halvard
