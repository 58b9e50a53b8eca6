/*
 * Lists the goods on offer, one row per sale record. A tap on a row opens the buying panel with
 * the good, the sale number and the price as they were when the row was filled, and clears the
 * badge of that offer. Tab name and rows both draw on offersOfStorage, so they count the same
 * offers.
 */
#include "client/ui/guild/storage/UIGuildStorageGroup_Sell.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildStorage.h"
#include "client/game/rules/items/Price.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/RedDotManager.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/ui/guild/storage/UIGuildStorageBuyPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/ui/Label.h"

namespace halvard {

// Shared by the titles and the rows: the four columns have to stay in the order of the four cells
// below.
static constexpr ListColumn kOfferColumns[] = {
    {56}, {0, 91400215}, {200, 91400213, true}, {200, 91400212, true}};

SCREEN(UIGuildStorageGroup_SellItem, "Popup/Guild/UIGuildStorageGroup_SellItem")
HINTS(UIGuildStorageGroup_SellItem,
      inColumns(kOfferColumns, {stack({part("ItemIcon").scaled(0.6f)}), label("ItemNameLabel"),
                                part("PerPrice"), part("SellPrice")})
          .holding({badge("RedDotObjectPaging").moved(-6, -6)})
          .height(64)
          .look(theme::sunken)
          .touchable())

void UIGuildStorageGroup_SellItem::SetData(const Rec<GuildStorageSellInfo>& sale) {
    constexpr auto point = ERedDotPoints::HUD_MENU_GUILD_STORAGE_SELLITEM;
    const uint64_t gsn = sale->guild_storage_sell_gsn;
    const UIItemIcon::Data good{.Tid = sale->item_id,
                                .Count = sale->ullItemCount,
                                .Enchant = sale->enchant_grade,
                                .Tabletype = uint8_t(*sale->item_type)};
    // Has to come before the name is set, because the name is read from the icon.
    ItemIcon->Init(good);
    ItemNameLabel->setText(ItemIcon->GetItemName());
    PerPrice->Init(sale->purchase_item_id, unitPrice(*sale));
    SellPrice->Init(sale->purchase_item_id, sale->ullPurchasePrice);
    RedDotObjectPaging->Init(point, gsn);
    // Copies the values it needs and does not hold the record, so the panel gets the good and
    // price that this row shows.
    const Action<> tap =
        bind(this, [this, good, gsn, price = Price{sale->purchase_item_id, sale->ullPurchasePrice}] {
            UIMgr::Open<UIGuildStorageBuyPanel>({good, gsn, price});
            // The event is removed before the badge is set up again with the same point and
            // number, so the badge is worked out without it. The other way round it could stay lit
            // until the next SetData.
            RedDotManager::RemoveEventAction(ERedDotEvents::GUILD_STORAGE_SELLITEM, point, gsn);
            RedDotObjectPaging->Init(point, gsn);
        });
    // The row and its icon get the same action, so a tap on either opens the panel.
    onClick(object(), eUISoundCommon::Click, tap);
    onClick(ItemIcon->object(), eUISoundCommon::Click, tap);
}

static UiBox offersBox() {
    constexpr uint32_t noneText = 91400217;
    return storageList(columnTitles(kOfferColumns), classInfo<UIGuildStorageGroup_SellItem>(), noneText);
}

COMPONENT(UIGuildStorageGroup_Sell)
HINTS(UIGuildStorageGroup_Sell, offersBox())

std::string UIGuildStorageGroup_Sell::TabName() const {
    constexpr uint32_t offersText = 10004841;
    // Asked from the helper each time, so the count does not wait for the rows to be refreshed.
    return GetLocale(offersText, UIGuildHelper::offersOfStorage().size());
}

Records<GuildStorageSellInfo> UIGuildStorageGroup_Sell::Entries() const {
    return UIGuildHelper::offersOfStorage();
}

}  // namespace halvard
