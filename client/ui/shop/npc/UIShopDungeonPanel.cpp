/*
 * Runs the dungeon shop: two rows of tabs narrow the table down to products_, and a basket
 * collects what the player picks. LateInit asks for the product flags, ShowShop builds the main
 * tabs, OnClickMainTab the sub tabs, and OnClickSubTab the products and the coin they cost. From
 * then on a tap or a basket button changes chosen_ or the basket, and Refresh redraws the tiles
 * and the coins held.
 */
#include "client/ui/shop/npc/UIShopDungeonPanel.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/shop/ProductFlags.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/characters.h"
#include "client/services/Toasts.h"
#include "client/ui/shop/npc/BasketBox.h"
#include "client/ui/shop/npc/CountPad.h"
#include "client/ui/shop/npc/UIShopDungeonItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ChosenThings.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/HelpPanel.h"

namespace halvard {

static constexpr uint8_t kDungeonShop = 3;
static constexpr uint32_t kNoCoin = 19000507;

static UiBox dungeonShopPage() {
    using namespace hint;
    constexpr uint32_t titleText = 10004081, mostText = 91345003, countText = 91345004;
    auto tabBar = [](std::string_view view, std::string_view bar) {
        return scroll(view, {part(bar)}).sideways().height(50);
    };
    const UiBox products = column({tabBar("MainTabs", "MainTabList"), tabBar("SubTabs", "SubTabList"),
                                   paging<UIShopDungeonItem>("ProductItemListGrid", "Grid", 2)});
    // AddMore tells these buttons apart by position, and Refresh takes the last one for the button
    // that asks for a count. Keep the order in step with both.
    const UiBox basket = column("Basket", basketBox({"+10", "+50", mostText, countText}));
    return page(title(titleText), "CloseButton",
                {row({products, basket.width(308).gap(8).pad(18, 10).look(theme::sunken)}).gap(12).fill()},
                {part("MyItemCountInfo"), iconButton("InfomationButton", theme::help)});
}

SCREEN(UIShopDungeonPanel, "Popup/ShopDungeon/UIShopDungeonPanel")
HINTS(UIShopDungeonPanel, dungeonShopPage(), part("Pad").over())

void UIShopDungeonPanel::Init() {
    closeSound = "UI_CloseBtn";
    Basket->Init({.empty = 19000512, .question = 10000150, .bought = 10000151},
                 bind<&UIShopDungeonPanel::AddMore>(this), bind<&UIShopDungeonPanel::Refresh>(this));
    list_ = UIPaging::Create<UIShopDungeonItem>(ProductItemListGrid, Grid);
    onClick(CloseButton, bind<&UIShopDungeonPanel::Close>(this));
    onClick(InfomationButton, eUISoundCommon::Confirm, [] {
        constexpr uint32_t heading = 10005601, body = 10005602;
        UIMgr::Open<HelpPanel>({GetLocale(heading), GetLocale(body)});
    });
    onEvent<&UIShopDungeonPanel::ShowCoins>(this, UpdateAreaPoint);
}

void UIShopDungeonPanel::LateInit() {
    UIPage::LateInit();
    Basket->Clear();
    // The tabs are filtered by these flags, so they are built only when the answer is here.
    UILogic::ServerGetShopInfoProductFlagList(bind(this, [this](bool) { ShowShop(); }));
}

// Tabs

void UIShopDungeonPanel::ShowShop() {
    tabs_ =
        LowDataMgr::GetDungeonShopInfoData(kDungeonShop, ShopStore::instance()->m_ShopInfoProductFlagList);
    std::vector<UIDynamicTab::TabInfo> infos;
    // Compares with the last tab only, so rows of one category must stand together: 1, 1, 2 gives
    // two tabs, but 1, 2, 1 would give three.
    for (const auto& tab : tabs_)
        if (infos.empty() || infos.back().Index != int32_t(tab.CategoryNum))
            infos.push_back({int32_t(tab.CategoryNum), GetLocale(tab.Products.front()->CategoryName)});
    const auto area = LowDataMgr::GetDungeonShopCostInfoInfo(NetData::instance()->MainUserInfo->LastStageId);
    // The area of the player's last stage may have no entry, or one whose category isn't on sale
    // now. Then no tab is asked for, which -1 stands for.
    const bool isListed =
        area && std::ranges::count(infos, int32_t(area->CategoryNum), &UIDynamicTab::TabInfo::Index);
    // Must be set before MainTabList gets its callback, because OnClickMainTab reads it to pick
    // the sub tab.
    firstSubTab_ = isListed ? int32_t(area->SubCategoryNum) : -1;
    MainTabList->Init(infos, bind<&UIShopDungeonPanel::OnClickMainTab>(this),
                      isListed ? int32_t(area->CategoryNum) : -1);
}

void UIShopDungeonPanel::OnClickMainTab(int32_t category) {
    constexpr float tabsInSight = 8.05f;
    category_ = category;
    std::vector<UIDynamicTab::TabInfo> infos;
    for (const auto& tab : tabs_) {
        if (int32_t(tab.CategoryNum) != category) continue;
        const auto first = tab.Products.front();
        // A category that isn't divided still gets one sub tab, which bears the name of the
        // category itself.
        infos.push_back(
            {int32_t(tab.SubCategoryNum),
             GetLocale(tab.SubCategoryNum == LowDataMgr::kNoSubCategory ? first->CategoryName
                                                                        : first->SubCategoryName)});
    }
    // The wanted sub tab counts once: the exchange resets it to -1, so later clicks on a main tab
    // don't jump to the area again.
    const auto start =
        std::ranges::find(infos, std::exchange(firstSubTab_, -1), &UIDynamicTab::TabInfo::Index);
    const bool isListed = start != infos.end();
    SubTabList->Init(infos, bind<&UIShopDungeonPanel::OnClickSubTab>(this), isListed ? start->Index : -1);
    // Scrolls so that the tab before the wanted one is in sight too. Of 12 tabs 3.95 are out of
    // sight; for the one at position 3, before is 2 and the drag 2 / 3.95, about 0.51. With 8 tabs
    // or fewer, hidden is negative and nothing is scrolled.
    const float hidden = float(infos.size()) - tabsInSight, before = float(start - infos.begin()) - 1;
    SubTabList->SetDragAmount(isListed && hidden > 0 ? std::clamp(before / hidden, 0.f, 1.f) : 0, 0);
}

void UIShopDungeonPanel::OnClickSubTab(int32_t subCategory) {
    products_.clear();
    for (const auto& tab : tabs_)
        if (int32_t(tab.CategoryNum) == category_ && int32_t(tab.SubCategoryNum) == subCategory)
            for (auto row : tab.Products)
                if (const ShopProduct product(row); product && product.price) products_.push_back(product);
    coin_ = LowDataMgr::GetDungeonShopCostItemInfo(kDungeonShop, uint32_t(category_), uint32_t(subCategory));
    chosen_ = {};
    // Each sub tab has its own coin_, so neither choice nor basket is carried over from another.
    Basket->Clear();
    list_->StartOver();
    Refresh();
}

void UIShopDungeonPanel::Refresh() {
    list_->Show(products_, bind<&UIShopDungeonPanel::ShowProduct>(this));
    const auto& countButton = Basket->Chosen->AddButtons.back();
    // Dimmed under the same condition on which AskHowMany does nothing. The button itself still
    // takes clicks.
    countButton->get<Widget>()->setAlpha(chosen_ && chosen_.isStack() ? 1 : 0.45f);
    ShowCoins();
}

void UIShopDungeonPanel::ShowProduct(UIShopDungeonItem& tile, const ShopProduct& product) {
    tile.OnInit(product, product == chosen_);
    // Tile and icon share the handler, which keeps its own copy of the product because it runs
    // after this call.
    for (const auto& area : {tile.object(), tile.ItemIcon->object()})
        onClick(area, eUISoundCommon::Tab, bind(this, [=, this] { ProductItemClk(product); }));
}

// Red once the area gives no more of them.
void UIShopDungeonPanel::ShowCoins() {
    MyItemCountInfo->object()->setActive(bool(coin_));
    if (!coin_) return;
    // The first row for this coin with a limit other than 0 wins; 0 means that no limit was found.
    uint64_t limit = 0;
    for (auto currency : StageLowData::StageAreaCurrencyInfoInfoList)
        if (limit == 0 && currency->ItemID == coin_->TID)
            limit = shownCount(coin_->TID, currency->ReserveLimitCount);
    const uint64_t held = shownCount(coin_->TID, InventoryStore::instance()->GetItemCount(coin_->TID));
    // Without a limit, limit - 1 wraps round to the largest number, and the false before it says
    // that there is none.
    MyItemCountInfo->Init(coin_->TID, held, UIMoneyIcon::PivotType::Right, UIMoneyIcon::MoneyMark::Comma,
                          limit != 0, limit - 1);
}

// Choosing

void UIShopDungeonPanel::ProductItemClk(const ShopProduct& product) {
    // As in the merchant's shop, the first tap chooses and the next ones add a unit each.
    if (product == chosen_) return Add(1);
    chosen_ = product;
    Refresh();
}

void UIShopDungeonPanel::AddMore(size_t button) {
    // With nothing chosen, the response is left to Add and the basket. This also keeps AddAll and
    // AskHowMany from working on an empty choice.
    if (!chosen_) return Add(0);
    if (button == 0) return Add(10);
    if (button == 1) return Add(50);
    button == 2 ? AddAll() : AskHowMany();
}

void UIShopDungeonPanel::Add(uint64_t units) {
    coin_ ? Basket->Add(chosen_, units) : refuseWith(kNoCoin);
}

// That the player may buy and can pay.
void UIShopDungeonPanel::AddAll() {
    // Takes the least of what may be bought and what each price allows, rounded down. With 20
    // buyable, 100 coins at 8 allow 12, and 9 of a second item at 1 allow 9. If 4 are in the
    // basket, 5 are added.
    uint64_t units = chosen_.buyable();
    for (auto [item, amount] : chosen_.prices())
        units = std::min(units, InventoryStore::instance()->GetItemCount(item) / amount);
    // The min keeps the unsigned difference from wrapping when the basket already holds more than
    // units: 9 with 12 in the basket adds 0.
    Add(units - std::min(units, Basket->basket.unitsOf(chosen_)));
}

void UIShopDungeonPanel::AskHowMany() {
    if (!chosen_.isStack()) return;
    // The pad starts from the units in the basket, so its answer replaces them through Set and
    // isn't added. The product is captured by value, so the answer goes to the one asked about
    // even if the choice has changed.
    Pad->Ask(Basket->basket.unitsOf(chosen_), chosen_.buyable(),
             bind(this, [this, product = chosen_](uint64_t units) { Basket->Set(product, units); }));
}

}  // namespace halvard
