/*
 * Works out how many more slots can be bought for the bags and the storage, and carries out the
 * purchase for the bags. The limit and the price come from configuration rows, the number already
 * bought from the stores, and saleOf joins them into one offer. offerSlots only asks for a count
 * and hands it to the given action; offerBagSlots supplies an action that calls the server and
 * reports back after its reply.
 */
#include "client/ui/inventory/SlotPurchase.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/storage.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/AddSlotPanel.h"
#include "client/widgets/items/UIMoneyIcon.h"

namespace halvard {
namespace {

// Rows of the configuration
struct SlotRows {
    uint32_t mostBought, costItem, costOfOne;
};
// The two bags share the row for the limit, yet each is measured against its own number of bought
// slots.
constexpr SlotRows kItemSlotRows{10000302, 10000303, 10000304}, kRuneSlotRows{10000302, 10000403, 10000404},
    kStorageSlotRows{10000502, 10000503, 10000504};
constexpr uint32_t kFirstStorageSlotsRow = 10000501;

uint32_t slotSetting(uint32_t row) {
    // Without the lower bound, a setting of -5 would turn into 4294967291 in the cast.
    return uint32_t(std::clamp<int64_t>(LowDataMgr::GetConfigValue(row), 0, UINT32_MAX));
}

SlotsOnSale saleOf(const SlotRows& rows, uint32_t bought) {
    const uint32_t most = slotSetting(rows.mostBought);
    // The subtraction is unsigned and must not go below zero. With a limit of 100, 30 bought slots
    // leave 70, and 120 leave 0.
    return {most - std::min(most, bought), slotSetting(rows.costItem), slotSetting(rows.costOfOne)};
}

uint32_t boughtStorageSlots() {
    const auto bought = NetData::instance()->m_AccountSlotInfo;
    // As long as there is no account record, nothing counts as bought.
    return bought ? *bought->StorageSlotCnt : 0;
}

}  // namespace

SlotsOnSale slotsOnSale(InventoryTab bag) {
    const auto bought = InventoryStore::instance()->m_UnitSlotInfo;
    return bag == InventoryTab::Rune ? saleOf(kRuneSlotRows, bought->RuneSlotCnt)
                                     : saleOf(kItemSlotRows, bought->InvenSlotCnt);
}

SlotsOnSale storageSlotsOnSale() {
    return saleOf(kStorageSlotRows, boughtStorageSlots());
}

uint32_t unlockedStorageSlots() {
    // The slots that everyone starts with plus the bought ones: 30 and 10 make 40.
    return slotSetting(kFirstStorageSlotsRow) + boughtStorageSlots();
}

void offerSlots(const SlotsOnSale& sale, uint32_t titleText, Action<uint32_t> buy) {
    if (sale.buyable == 0) return;
    UIPanelCloser::Close<ItemInfoPopup>();
    UIMgr::Open<AddSlotPanel>(
        {GetLocale(titleText), sale.costItem, sale.costOfOne, sale.buyable, buy, kHeldAmount});
}

void offerBagSlots(InventoryTab bag, Action<> bought) {
    constexpr uint32_t titleText = 10002502, boughtText = 19000564;
    const auto type =
        bag == InventoryTab::Rune ? eUnitSlotType::eUnitSlotType_Rune : eUnitSlotType::eUnitSlotType_Inven;
    // Runs when the panel hands over its count, so the type and the callback are captured by
    // value. A count of 0 ends here and causes no call to the server.
    offerSlots(slotsOnSale(bag), titleText, [=](uint32_t count) {
        if (count == 0) return UIMgr::ShowToastErrorMessagePanel("BuyCount is Zero");
        UILogic::Server_AddUnitSlot(type, count, [bought](const Rec<ResAddUnitSlot>&) {
            tellPlayer(boughtText);
            bought();
        });
    });
}

}  // namespace halvard
