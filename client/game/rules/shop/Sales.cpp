/*
 * Fills a sale by the player's saved choices, picks the question to ask before it and sends it to
 * the server. An ItemChoice carries the things through all of this: addAutomaticSale adds to it,
 * saleQuestion reads it and sell turns its entries into records. refusalOfSale is applied here
 * only while filling automatically, so whoever adds things by hand has to call it first.
 */
#include "client/game/rules/shop/Sales.h"

#include "client/game/requests/ServerCall.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/net/protocol/inventory.h"

namespace halvard {

using enum eItemType;

static bool isSoldAutomatically(const LowMainObject& thing) {
    using enum eNpcPurchaseShopSaveType;
    const eItemType kind = thing.CurrentData.CurrentItemType;
    // Jewels and plain items share the settings of ETC.
    const auto type = kind == eItemType_Equipment ? Equip : kind == eItemType_Rune ? Rune : ETC;
    const uint32_t grade = thing.ItemGrade();
    // The settings count grades from 0 and things from 1, so grade 3 asks for place 2. The test
    // for 0 comes first, as 0 - 1 would wrap to a huge place.
    return grade != 0 && ServerSaveConfigLogic::GetNpcPurchaseShopAutoGrade(type, grade - 1);
}

std::optional<SaleRefusal> refusalOfSale(const LowMainObject& thing) {
    if (thing.EquipPresetCheck()) return SaleRefusal::InPreset;
    if (UILogic::IsEquipmentJewelEquiped(thing.NetEquipmentInfo)) return SaleRefusal::HasJewels;
    return std::nullopt;
}

uint32_t saleQuestion(const ItemChoice& sale) {
    constexpr uint32_t plain = 10004312, ofHighGrade = 10004309, enchanted = 10004310, both = 10004311;
    constexpr uint8_t highGrade = 4;
    bool hasHighGrade = false, hasEnchanted = false;
    for (const auto& entry : sale.entries()) {
        const LowMainObject thing(entry.MainObject);
        hasHighGrade |= thing.ItemGrade() >= highGrade;
        hasEnchanted |= thing.EnchantGrade() != 0;
    }
    // An empty sale gets the plain question.
    if (hasHighGrade) return hasEnchanted ? both : ofHighGrade;
    return hasEnchanted ? enchanted : plain;
}

void addAutomaticSale(ItemChoice& sale) {
    const auto things = GetInvenItemList({.tab = InventoryTab::Normal, .lists = isSellable}),
               runes = GetInvenItemList({.tab = InventoryTab::Rune, .lists = isSellable});
    // The order of kinds matters because the first thing that the choice does not take ends the
    // filling: equipment goes first and runes are the first to be left out. Runes come from a list
    // of their own, the other kinds from passes over the same one.
    for (eItemType kind : {eItemType_Equipment, eItemType_Item, eItemType_Jewel, eItemType_Rune})
        for (const ItemObject& object : kind == eItemType_Rune ? runes : things)
            if (const LowMainObject thing(object); thing.CurrentData.CurrentItemType == kind &&
                                                   isSoldAutomatically(thing) && !refusalOfSale(thing))
                if (!sale.add(object, ItemChoice::kAll)) return;
}

void sell(const ItemChoice& sale, Action<> sold) {
    Records<SellItemInfo> list;
    for (const auto& entry : sale.entries()) {
        SellItemInfo& record = *list.emplace_back(makeRec<SellItemInfo>());
        record.ItemType = uint32_t(entry.key.kind);
        record.ullItemCnt = entry.ItemCnt();
        // A stack is named by its table id and anything else by its own number; the record has a
        // separate field for each, and just one of them is set here.
        if (entry.key.isStack())
            record.ItemTid = uint32_t(entry.key.number);
        else
            record.ullItemGsn = entry.key.number;
    }
    MClient::SellItem(list, UILogic::replyTo(sold));
}

}  // namespace halvard
