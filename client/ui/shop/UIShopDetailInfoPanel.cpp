/*
 * Fills a popup that tells what one shop product holds. Opened turns the product into a list of
 * items, adds one more entry when its only content is a box with an extra gift, and hands the list
 * to the paging, which calls back to fill the rows. A row shows an icon and a name and, for some
 * boxes, a button that opens the box's own list in another panel. List and description are both
 * filled on opening, so ShowTab only has to show one and hide the other.
 */
#include "client/ui/shop/UIShopDetailInfoPanel.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/boot/Auth.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/BoxContents.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonGetItemListPanel.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr uint8_t kItemTable = 2;

// The box that gives something besides, if it is all that the product holds.
Row<ItemLowData::ItemInfoInfo> boxWithExtra(const ShopLowData::ShopInfoInfo& product) {
    constexpr uint32_t boxWithExtraType = 37000;
    const auto ids = product.ProductList.ids();
    // Two entries, or none, give null here, and the null then runs through the next two steps to
    // the result.
    const auto only = ids.size() == 1 ? LowDataMgr::GetProductListInfo(ids[0]) : nullptr;
    const auto box = only && only->TableType == kItemTable ? LowDataMgr::GetItemInfo(only->ItemID) : nullptr;
    // Null means that there is no extra, so a caller has to test the result before using it.
    return box && box->ItemType == boxWithExtraType && box->SubCallFunctionLocale ? box : nullptr;
}

void openContents(uint32_t box, bool isGacha) {
    UIMgr::Open<UICommonGetItemListPanel>({box, isGacha});
}

}  // namespace

SCREEN(UIShopDetailInfoItem, "Popup/Shop/UIShopDetailInfoItem")
HINTS(UIShopDetailInfoItem,
      row({part("ItemIcon"), label("ItemName"), iconButton("DetailInfoButton", theme::help)})
          .pad(6)
          .gap(12)
          .look(theme::sunken))
SCREEN(UIShopDetailInfoPanel, "Popup/Shop/UIShopDetailInfoPanel")
HINTS(UIShopDetailInfoPanel,
      popup({820, 580},
            {header(title("TitleLabel"), "CloseButton"), tabs("ToggleTab", {91340007, 91340008}),
             stack({stack("ListObject", {paging<UIShopDetailInfoItem>("ScrollPanel", "ItemGrid", 2)}),
                    paragraph("InfoLabel").lines(12)})
                 .fill()},
            "BlockObject"))

void UIShopDetailInfoItem::SetData(const UIItemIcon::Data& data) {
    ItemIcon->Init(data);
    ItemName->setText(ItemIcon->GetItemName());
    // Tid is looked up as an item only when the entry comes from the item table. An entry of
    // another table leaves box null and so gets no button.
    const auto box = data.Tabletype == kItemTable ? LowDataMgr::GetItemInfo(data.Tid) : nullptr;
    DetailInfoButton->setActive(box && box->ProductDetailInfo != 0);
    onClick(DetailInfoButton, "UI_ConfirmBtn", [box = data.Tid] { openContents(box, false); });
}

void UIShopDetailInfoItem::SetSubCallFunctionItemData(const ItemLowData::ItemInfoInfo& box) {
    ItemIcon->Init({.Tid = box.TID, .Count = 1, .Tabletype = kItemTable, .IsShowCount = false});
    ItemName->setText(GetLocale(box.SubCallFunctionLocale));
    // One entry in SubCallFunctionID leaves the button hidden. With two it shows, provided that
    // ProductDetailInfo is set.
    DetailInfoButton->setActive(box.ProductDetailInfo != 0 && box.SubCallFunctionID.Count() > 1);
    // The capture copies the id, so a later click does not depend on the reference that was passed
    // in.
    onClick(DetailInfoButton, "UI_ConfirmBtn", [box = box.TID] { openContents(box, true); });
}

void UIShopDetailInfoPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIShopDetailInfoPanel::Close>(this));
    onClick(BlockObject, bind<&UIShopDetailInfoPanel::Close>(this));
    list_ = UIPaging::Create<UIShopDetailInfoItem>(ScrollPanel, ItemGrid);
    ToggleTab->Init(0, bind<&UIShopDetailInfoPanel::ShowTab>(this));
    // Puts list and text into a definite state before the player taps a tab.
    ShowTab(0);
}

void UIShopDetailInfoPanel::Opened(const Arguments& asked) {
    // Has to come first, for everything below reads the product.
    if (!asked.product) return Close();
    BoxContents contents = contentsOf(*asked.product);
    TitleLabel->setText(GetLocale(asked.product->ProductIconName));
    InfoLabel->setText(GetLocale(asked.product->DetaileDescription));
    ToggleTab->SetName(0, GetLocale(contents.title));
    // The second tab needs a description to show, and stays away while HideMenu is set.
    ToggleTab->ActiveTab(1, asked.product->DetaileDescription && !Auth::instance().HideMenu);
    const auto extra = boxWithExtra(*asked.product);
    // IsShowCount being off is also the mark by which the callback below knows this entry. The
    // other entries must have it on, because extra is read for each one that has it off.
    if (extra) contents.items.push_back({.IsShowCount = false});  // for what it gives besides
    list_->ShowFromStart(std::move(contents.items),
                         [extra](UIShopDetailInfoItem& row, const UIItemIcon::Data& item) {
                             item.IsShowCount ? row.SetData(item) : row.SetSubCallFunctionItemData(*extra);
                         });
}

void UIShopDetailInfoPanel::ShowTab(int32_t tab) {
    ListObject->setActive(tab == 0);
    InfoLabel->object()->setActive(tab != 0);
}

}  // namespace halvard
