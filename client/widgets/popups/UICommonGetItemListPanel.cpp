/*
 * Lists the contents of an item with an icon and a name for each entry. Init creates one paging
 * list over the grid; Opened looks up the item, picks its contents and hands them to that list,
 * which fills its entries through SetData. If either lookup finds nothing, the popup closes
 * itself.
 */
#include "client/widgets/popups/UICommonGetItemListPanel.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/BoxContents.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UICommonGetItemListItem, "Popup/Common/UICommonGetItemListItem")
HINTS(UICommonGetItemListItem,
      row({part("ItemIcon"), label("ItemName").font(22)}).pad(6).gap(12).look(theme::sunken))
SCREEN(UICommonGetItemListPanel, "Popup/Common/UICommonGetItemListPanel")
HINTS(UICommonGetItemListPanel, popup({820, 560},
                                      {header(title("TitleLabel"), "CloseButton"),
                                       paging<UICommonGetItemListItem>("ScrollPanel", "ItemGrid", 2)},
                                      "BlockObject"))

void UICommonGetItemListItem::SetData(const UIItemIcon::Data& data) {
    // The icon has to be set first, since the name is read back from it.
    ItemIcon->Init(data);
    ItemName->setText(ItemIcon->GetItemName());
}

void UICommonGetItemListPanel::Init() {
    // The click handlers below pass no sound of their own.
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, bind<&UICommonGetItemListPanel::Close>(this));
    onClick(BlockObject, bind<&UICommonGetItemListPanel::Close>(this));
    list_ = UIPaging::Create<UICommonGetItemListItem>(ScrollPanel, ItemGrid);
}

void UICommonGetItemListPanel::Opened(const Arguments& asked) {
    const auto item = LowDataMgr::GetItemInfo(asked.item);
    if (!item) return Close();
    // The caller's flag decides which lookup is used; the item itself is not asked.
    auto contents = asked.isGacha ? gachaContents(*item) : contentsOf(*item);
    if (!contents) return Close();
    TitleLabel->setText(GetLocale(contents->title));
    list_->ShowFromStart(std::move(contents->items), &UICommonGetItemListItem::SetData);
}

}  // namespace halvard
