/*
 * Builds a shop page from a bar of main tabs, a bar of sub tabs and two product lists, of which at
 * most one is in view. The main tabs are built only once the product flags have come from the
 * server. Choosing a main tab rebuilds the sub tabs, and choosing a sub tab fills a list. The
 * selected keys and the goods last read as on sale are shared by these steps. Derived classes
 * supply the goods, the tiles and further tabs.
 */
#include "client/ui/shop/ShopScreen.h"

#include "client/base/EventListner.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/shop/ProductFlags.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/ShopTile.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

using LowDataMgr::kNoSubCategory;

UiBox ShopScreen::boxWith(uint32_t titleText, const ClassInfo& tile, const UiBoxes& overProducts,
                          const UiBoxes& otherTabs) {
    using namespace hint;
    const auto products = [&](std::string_view field) {
        return column(field, {paging("View", "Grid", tile, 4)}).fill();
    };
    UiBoxes pages{
        stack("DefaultObject", {products("DefaultList")}),
        column("HasSubTabObject",
               {scrollingTabs("SubTab"), stack({products("HasSubTabList")}).holding(overProducts).fill()})};
    // The further pages share the space of the two product pages. ShowProducts switches only those
    // two on and off, so a derived class has to switch its own, for which it has OnShown.
    pages.insert(pages.end(), otherTabs.begin(), otherTabs.end());
    return page(title(titleText), "CloseButton", {scrollingTabs("MainTab"), stack(pages).fill()});
}

void ShopScreen::Init() {
    using enum CallBackConditionFunction;
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    UIPanelCloser::Leave({"NPCPurchaseShopPanel", "NPCShopPanel", "StoragePanel", "MakingItemPanel"});
    // Close takes this layer back with PrevShopLayer, so the two calls belong together.
    SoundMgr::SetShopLayer(eSoundLayer::UI);

    onClick(CloseButton, bind<&ShopScreen::Close>(this));
    // The order matters: ShowProducts picks the list by whether there are sub tabs, so DefaultList
    // must land at 0 and HasSubTabList at 1.
    for (size_t i = 0; const ProductGroup& group : {DefaultList, HasSubTabList})
        lists_[i++] = kind().listIn(group.View, group.Grid);
    // The tabs are built whatever the reply says, since the flag it brings is not looked at.
    UILogic::ServerGetShopInfoProductFlagList(bind(this, [this](bool) { CreateMainTab(); }));
}

void ShopScreen::Opened(const Arguments& asked) {
    if (asked.category) ShotCut(asked.category, asked.subCategory);
}

void ShopScreen::Close() {
    // A panel that is no longer alive must not get further, or the sound layer would be taken back
    // once too often.
    if (!alive()) return;
    UIPanelCloser::Close<UIShopItemBuyPanel, UIShopCoinItemBuyPanel>();
    UILogic::SetHudSubMoneyClose(kind().panel);
    SoundMgr::PrevShopLayer();
    fire(RefreshMagicBulletPanelInfo);
    UIBasePanel::Close();
}

// Tabs

void ShopScreen::CreateMainTab() {
    TabDicList = ProductsOnSale();
    std::vector<UIDynamicTab::TabInfo> tabs;
    // Only the last tab is compared, so the groups of a category must stand next to each other:
    // categories 1, 1, 2 give two tabs, but 1, 2, 1 would give three. The name is that of the
    // first product, so no group may be empty.
    for (const auto& tab : TabDicList)
        if (tabs.empty() || tabs.back().Index != int32_t(tab.CategoryNum))
            tabs.push_back({int32_t(tab.CategoryNum), GetLocale(tab.Products.front()->CategoryName)});
    for (auto& tab : OtherTabs()) tabs.push_back(std::move(tab));
    MainTab->Init(tabs, bind<&ShopScreen::OnEventMainTabClick>(this));
    MainTab->SetReddotObject(kind().badges);
    // This has to follow the Init of the bar, because ShotCut looks for the category among its
    // items.
    if (wanted_.category) ShotCut(wanted_.category, wanted_.subCategory);
}

void ShopScreen::OnEventMainTabClick(int32_t key) {
    // The exchange gives back the old flag while setting it. ShotCut also reads the flag, to tell
    // whether a page can be turned to yet.
    if (std::exchange(IsMainTabInit, true)) SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    TabDicList = ProductsOnSale();
    MainTabIdx = key;
    // Without this reset, a category that has no sub tabs would still be filtered by the sub tab
    // of the one before it.
    SubTabIdx = 0;
    std::vector<UIDynamicTab::TabInfo> tabs;
    for (const auto& [category, subCategory, products] : TabDicList) {
        // A sub category of 0 gets no tab, and its goods go to the list without a bar.
        // kNoSubCategory does get one, under the name of the category.
        if (int32_t(category) != key || subCategory == 0) continue;
        const auto& first = *products.front();
        tabs.push_back(
            {int32_t(subCategory),
             GetLocale(subCategory == kNoSubCategory ? first.CategoryName : first.SubCategoryName)});
    }
    SubTab->Init(tabs, bind<&ShopScreen::OnEventSubTabClick>(this));
    // No sub tab will be clicked here, so the products are shown at once. This also serves the
    // tabs of derived classes: no group matches their key, and the default page is hidden.
    if (tabs.empty()) ShowProducts(true);
}

void ShopScreen::OnEventSubTabClick(int32_t key) {
    if (std::exchange(IsSubTabInit, true)) SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    SubTabIdx = key;
    ShowProducts(true);
}

void ShopScreen::ShotCut(uint32_t CategoryNum, uint32_t SubCategoryNum) {
    if (!IsMainTabInit) {
        wanted_ = {CategoryNum, SubCategoryNum};
        return;
    }
    const auto has = [](const Ref<UIDynamicTab>& bar, uint32_t key) {
        return std::ranges::any_of(bar->GetItemList(), [key](const auto& tab) {
            return tab->object()->activeSelf() && tab->GetTabIndex() == int32_t(key);
        });
    };
    if (!has(MainTab, CategoryNum)) return;
    MainTab->OnEventEnable(int32_t(CategoryNum));
    // The sub tab is looked for only after the main tab has been turned to, because the bar holds
    // the sub tabs of one category at a time. If it is not there, the main tab stays chosen.
    if (has(SubTab, SubCategoryNum)) SubTab->OnEventEnable(int32_t(SubCategoryNum));
}

ShopScreen::Arguments ShopScreen::pageOf(uint32_t product) {
    const auto row = LowDataMgr::GetShopInfoInfo(product);
    return row ? Arguments{row->CategoryNum, row->SubCategoryNum} : Arguments();
}

// Products

void ShopScreen::Refresh() {
    if (GlobalGachaEventManager::EventActive()) return;  // it tells of changes when it ends
    // The bars stay as they are and only the goods under the selected tabs are renewed. The list
    // is not sent back to its start, so the player keeps the place.
    TabDicList = ProductsOnSale();
    ShowProducts(false);
}

void ShopScreen::ShowProducts(bool isTurned) {
    std::vector<Row<ShopLowData::ShopInfoInfo>> shown;
    for (const auto& [category, subCategory, products] : TabDicList)
        if (int32_t(category) == MainTabIdx && int32_t(subCategory) == SubTabIdx)
            std::ranges::copy_if(products, std::back_inserter(shown),
                                 [](auto product) { return ProductOffer(*product).isListed; });
    const bool hasProducts = !shown.empty(), hasSubTabs = SubTabIdx != 0;
    DefaultObject->setActive(hasProducts && !hasSubTabs);
    HasSubTabObject->setActive(hasSubTabs);
    const auto& list = lists_[hasSubTabs];
    if (isTurned) list->StartOver();
    list->Show(shown, &ShopTile::SetData);
    OnAddSubMoney(shown);
    OnShown(isTurned);
}

void ShopScreen::OnAddSubMoney(const std::vector<Row<ShopLowData::ShopInfoInfo>>& shown) const {
    // Main tab 3 with sub tab 2 gives 32. The sum is done unsigned, so that large keys wrap around
    // instead of overflowing a signed number.
    const auto page = int32_t(uint32_t(SubTabIdx) + uint32_t(MainTabIdx) * 10);
    std::vector<uint32_t> currencies;
    // In the item shop gold comes first, even on an empty page. Then follow the currencies of the
    // first product alone, without those already listed.
    if (kind().panel == ePanelType::ShopPanel) currencies = {GlobalValue::G_GOLDITEM_TID};
    if (!shown.empty())
        for (uint32_t item : shown[0]->CurrencyInfo.ids())
            if (!std::ranges::count(currencies, item)) currencies.push_back(item);
    UILogic::SetHudSubMoneyAdd(kind().panel, page, currencies);
}

}  // namespace halvard
