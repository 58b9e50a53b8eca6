/*
 * Takes an item, a name or a source line and opens the screen that deals with it. Conditions such
 * as the level, an open shop or a refusal are tested before other screens are closed, so a refused
 * request leaves the display as it was. Screens are opened in two manners: openAlone closes the
 * others and reuses the wanted screen if it is still there, while openInFront opens it and runs
 * the panel closer only on success. openSource picks among the openers for drops, recipes and
 * products.
 */
#include "client/ui/iteminfo/ItemShortcuts.h"

#include "client/data/ItemLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "client/ui/bullets/MagicBulletUpgradePanel.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/collections/UIItemCollectionPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/trade/UITradeMarketPanel.h"
#include "client/widgets/frame/UIMgr.h"

namespace halvard::UIItemInfoHelper {
namespace {

using UILogic::hasLevelFor;

// The wanted screen may outlive the closing, hence the search before opening. The result can be
// null, so callers test it before use.
template <class Screen>
Ref<Screen> openAlone() {
    UIMgr::OnCloseAllPanel<Screen>();
    const auto shown = findOne<Screen>();
    return shown ? shown : UIMgr::Open<Screen>();
}

template <class Screen>
Ref<Screen> openInFront(ArgumentsOf<Screen> arguments = {}) {
    auto screen = UIMgr::Open<Screen>(std::move(arguments));
    if (screen) UIPanelCloser::OnClickItemInfoButton<Screen>();
    return screen;
}

bool openRuneEnchanting(uint64_t gsn) {
    UIPanelCloser::OnClosePanels_RuneEnchantToolTipClick();
    if (!UIMgr::Open<RuneEnchantPopupPanel>({gsn})) return false;
    CharacterInfoPanel::OpenAt(CharacterInfoPanel::eTab::Rune);
    return true;
}

void openDrops(const std::vector<uint32_t>& groups) {
    // The groups are joined in their order into one list; a place that occurs in two groups
    // appears twice.
    std::vector<Row<DropLowData::DropLocationInfoInfo>> drops;
    for (uint32_t group : groups)
        for (auto drop : LowDataMgr::GetDropLocationInfoList(group)) drops.push_back(drop);
    UIMgr::Open<ItemInfoLinkPanel>({drops});
}

void openRecipe(uint32_t recipe) {
    if (!hasLevelFor(eHudButton::MakingItemButton)) return;
    UIMgr::OnCloseAllPanel<MakingItemPanel>();
    // A recipe screen that is still there is told the recipe, a new one gets it as its argument.
    if (const auto screen = findOne<MakingItemPanel>())
        screen->SetLateInit(recipe);
    else
        UIMgr::Open<MakingItemPanel>({recipe});
}

void openProduct(uint32_t productTid) {
    const auto product = LowDataMgr::GetShopInfoInfo(productTid);
    if (!product || !UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop)) return;
    if (const auto shop = openAlone<UIShopPanel>())
        shop->ShotCut(product->CategoryNum, product->SubCategoryNum);
}

}  // namespace

bool isMagicBullet(const LowMainObject& item) {
    constexpr uint32_t attack = 31001, defence = 31002;
    // The type counts only together with NetItemInfo, so an item known merely from the tables
    // doesn't match.
    return item.NetItemInfo && (item.ItemTypeValue() == attack || item.ItemTypeValue() == defence);
}

void searchTradeMarket(const std::string& itemName, bool checksLevel) {
    if (checksLevel && !hasLevelFor(eHudButton::TradeMarketButton)) return;
    UILogic::SetHudSubMoneyCloseAll();
    if (const auto market = openAlone<UITradeMarketPanel>()) market->SetShotCut(itemName);
}

void searchCollections(const std::string& itemName) {
    if (const auto collections = openAlone<UIItemCollectionPanel>()) collections->SetShotCut(itemName);
}

bool openEnchanting(const LowMainObject& item) {
    if (!item.isNetData()) return false;
    // The order decides: bullets are sorted out first, then runes, and what is left goes to the
    // equipment panel. Jewels go there too, but without the level test for equipment.
    if (isMagicBullet(item))
        return hasLevelFor(eHudButton::MagicBulletButton) && openInFront<MagicBulletUpgradePanel>();
    if (item.NetRuneInfo) return hasLevelFor(eHudButton::RuneUpgradeButton) && openRuneEnchanting(item.GSN());
    if (!item.NetJewelInfo && !hasLevelFor(eHudButton::EquipmentUpgradeButton)) return false;

    const bool isBook = eItemKind(item.CategoryKind()) == eItemKind::SkillBook;
    // A skill book opens the panel with no item chosen. The result is then false and the inventory
    // stays, as the book hasn't been handed over.
    const ItemKey chosen = isBook ? ItemKey() : ItemKey::of(item);
    if (!openInFront<EquipmentEnchantPanel>({.chosen = chosen}) || isBook) return false;
    UIPanelCloser::Hide<InventoryPanel>();
    return true;
}

bool openDecomposing(const LowMainObject& item) {
    constexpr uint32_t inPresetText = 19000530, hasJewelsText = 19000531;
    // A place in a preset outranks inserted jewels, so a single reason is told. 0 stands for no
    // refusal; what isn't equipment then returns false without a message.
    const uint32_t refusal = item.EquipPresetCheck()                                   ? inPresetText
                             : UILogic::IsEquipmentJewelEquiped(item.NetEquipmentInfo) ? hasJewelsText
                                                                                       : 0;
    if (refusal) refuseWith(refusal);
    if (refusal || !item.NetEquipmentInfo) return false;
    UIPanelCloser::OnCloseHUDFrontPanels();
    if (const auto screen = UIMgr::Open<DecompositionPanel_New>()) screen->OnItemAddSetting(item.GSN());
    return true;
}

bool openSockets(const LowMainObject& item) {
    // A jewel goes by the equipment type it applies to, any other item by its own type.
    const auto jewel = item.LowJewelInfo();
    const auto pieces = jewel ? UILogic::GetJewelOpenType(jewel->ApplyEqupType)
                              : UILogic::GetJewelOpenType(item.ItemTypeValue());
    if (UILogic::isOpenPossibleJewelOpenType(pieces))
        UIMgr::Open<JewelEquipPopupPanel>({pieces, item.NetEquipmentInfo});
    return true;
}

void openSource(const ItemLabelInfo& line) {
    // The first source that is set wins: with a recipe 5 and a product 7 the recipe opens. Drops
    // outrank both, and a line without a source does nothing.
    if (!line.DropLocationInfos.empty())
        openDrops(line.DropLocationInfos);
    else if (line.MakeItemTid)
        openRecipe(line.MakeItemTid);
    else if (line.ShopTid)
        openProduct(line.ShopTid);
}

}  // namespace halvard::UIItemInfoHelper
