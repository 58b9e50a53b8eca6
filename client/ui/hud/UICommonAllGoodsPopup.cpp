/*
 * Lists the player's currencies in a small popup, one row for each with picture and amount.
 * ownedGoods picks the item ids, the popup's OnInit makes as many rows and fits the background to
 * them, and each row's OnInit fills itself. The popup fills itself on MoneyUpdate, so amounts
 * follow the store; closing only deactivates the object.
 */
#include "client/ui/hud/UICommonAllGoodsPopup.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(UICommonAllGoodsItem)
HINTS(UICommonAllGoodsItem,
      row({picture("ItemSprite", 40), label("ItemCountLabel").font(22).right()}).height(48))
// It hangs down from its place.
SCREEN(UICommonAllGoodsPopup, "Popup/Common/UICommonAllGoodsPopup")
HINTS(UICommonAllGoodsPopup, stack({stack("BgSprite").look(theme::window).pivot(Pivot::Top).over(),
                                    row({list<UICommonAllGoodsItem>("GoodsGrid"), closeButton("CloseButton")})
                                        .align(Pivot::TopLeft)
                                        .gap(theme::wideGap)})
                                 .pad(theme::margin)
                                 .width(400))

// Gold, and the others of which the player has some.
static std::vector<uint32_t> ownedGoods() {
    // Gold goes in unchecked, so the list is never empty and gold comes first even at an amount of
    // 0.
    std::vector<uint32_t> goods = {GlobalValue::G_GOLDITEM_TID};
    for (uint32_t config : {21000006, 21000007})
        if (auto row = LowDataMgr::GetConfigInfo(config))
            for (uint32_t item : row->ConfigArrangementValue.ids())
                if (InventoryStore::instance()->GetItemCount(item)) goods.push_back(item);
    return goods;
}

void UICommonAllGoodsPopup::onWake() {
    auto close = bind(this, [this] { object()->setActive(false); });
    // The background closes the popup just as the button does, which is why OnInit also keeps its
    // touch area up to date.
    onClick(BgSprite->object(), close);
    onClick(CloseButton, close);
    onEvent<&UICommonAllGoodsPopup::OnInit>(this, MoneyUpdate);
}

void UICommonAllGoodsPopup::OnInit() {
    constexpr int frame = 50;
    const auto goods = ownedGoods();
    auto rows = GoodsGrid->Refresh<UICommonAllGoodsItem>(goods.size());
    for (size_t i = 0; i < rows.size(); ++i)
        rows[i]->OnInit(goods[i], InventoryStore::instance()->GetItemCount(goods[i]));
    // One cell for each row plus 50 for the frame: three goods at a cell height of 48 give 3 * 48
    // + 50 = 194.
    BgSprite->setHeight(int(goods.size()) * int(GoodsGrid->Grid->cellHeight) + frame);
    // The touch area does not follow the sprite here, so it gets the new size and centre after the
    // height is set. As OnInit runs again and again, an existing area is reused.
    auto area = BgSprite->object()->getOrAdd<TouchArea>();
    area->setSize(BgSprite->rect().size());
    area->setCenter(BgSprite->rect().center());
}

void UICommonAllGoodsItem::OnInit(uint32_t ItemId, uint64_t ItemCount) {
    auto item = LowDataMgr::GetItemInfo(ItemId);
    // The amount is grouped in thousands without decimals, as in 1,234,567. An item missing from
    // the tables gets an empty text and no picture.
    ItemCountLabel->setText(item ? formatText("{0:N0}", ItemCount) : "");
    if (!item) return;
    UIMgr::SimpleSetSprite(ItemSprite, item->Icon);
    // The id is captured, not the item, so the store is asked at the moment of the tap.
    onClick(ItemSprite->object(),
            [ItemId] { UIMgr::Open<ItemInfoPopup>({InventoryStore::instance()->GetItem(ItemId)}); });
}

}  // namespace halvard
