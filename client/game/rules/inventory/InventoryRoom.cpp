/*
 * Works out how full the inventory is, by slots and by weight, and what the player is told about
 * it. Slots are counted from the store at each call, and their limit is a configuration value plus
 * what was bought. hasRoomFor and IsInventoryCanAddSlot compare the two. The weight, its limit and
 * the penalty level are read from the store as they are; only the texts, colors and shares are
 * derived here.
 */
#include "client/game/rules/inventory/InventoryRoom.h"

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/InventoryLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/ItemTimes.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/storage.h"

namespace halvard {
namespace {

// The numbers are the Tids under which valueOf looks up the configuration values.
enum class BagSetting : uint32_t {
    ItemSlots = 10000301,
    RuneSlots = 10000401,
    HeavyFrom = 10000305,  // in ten-thousandths of the limit
    OverloadedFrom = 10000306
};

int64_t valueOf(BagSetting setting) {
    return LowDataMgr::GetConfigValue(uint32_t(setting));
}

Color penaltyColor(uint32_t level) {
    constexpr Color colors[] = {rgb(255, 255, 255), rgb(255, 165, 0), rgb(249, 76, 58), rgb(0, 255, 0)};
    // Levels past the end share the last color: 3 and 7 both give the fourth.
    return colors[std::min<size_t>(level, std::size(colors) - 1)];
}

}  // namespace

int32_t UILogic::GetInventoryItemSlotCount(eInventoryType InType) {
    using std::ranges::count_if;
    const auto owned = InventoryStore::instance();
    auto isCarried = [](const auto& piece) { return isInInventory(*piece); };
    if (InType == eInventoryType::Rune) return int32_t(count_if(owned->RuneInfos, isCarried));

    // Counts what carriedThings would list: a jewel in a piece of equipment takes no slot of its
    // own.
    auto isLoose = [](const auto& jewel) { return isInInventory(*jewel) && jewel->EquipmentGsn == 0; };
    auto isListed = [](const auto& stack) { return isUsePossibleNetDataItemInfo(*stack, {}); };
    auto isAlive = [now = serverTime()](const auto& item) {
        return item->state_type == 0 && GetDate(item->item_expire_dt) >= now;
    };
    return int32_t(count_if(owned->EquipmentInfos, isCarried) + count_if(owned->JewelInfos, isLoose) +
                   count_if(owned->ItemInfos, isListed) + count_if(owned->UniqueItemInfos, isAlive));
}

int32_t UILogic::GetInventoryMaxSlotCount(eInventoryType InType) {
    if (InType == eInventoryType::Jewel) return 0;
    const auto bought = InventoryStore::instance()->m_UnitSlotInfo;
    const int64_t slots = InType == eInventoryType::Rune
                              ? valueOf(BagSetting::RuneSlots) + bought->RuneSlotCnt
                              : valueOf(BagSetting::ItemSlots) + bought->InvenSlotCnt;
    // The sum is made in 64 bits and capped, so a huge configuration value cannot turn negative in
    // the cast.
    return int32_t(std::min<int64_t>(slots, INT32_MAX));
}

bool UILogic::hasRoomFor(int64_t itemSlots, int64_t runeSlots) {
    auto free = [](eInventoryType bag) {  // loot may have overfilled it
        // With 105 of 100 slots taken the difference is -5. Raised to 0, it still lets a request
        // pass that needs no slot in that bag.
        return std::max(GetInventoryMaxSlotCount(bag) - GetInventoryItemSlotCount(bag), 0);
    };
    return itemSlots <= free(eInventoryType::Item) && runeSlots <= free(eInventoryType::Rune);
}

bool UILogic::IsInventoryCanAddSlot(eInventoryType InType, eItemType inItemType, uint32_t inItemId) {
    const bool joinsStack =
        inItemType == eItemType::eItemType_Item && InventoryStore::instance()->GetItemCount(inItemId) != 0;
    // An item that is already held joins its stack and needs no slot. At 100 of 100 it still fits,
    // while a new one would make 101. In an overfilled bag neither does.
    return GetInventoryItemSlotCount(InType) + (joinsStack ? 0 : 1) <= GetInventoryMaxSlotCount(InType);
}

// Asks for a single piece, whatever amount is to come. A rune adds no weight, but the answer is
// still false if the limit is already exceeded.
bool UILogic::IsInventoryWeightCheck(eItemType inItemType, uint32_t inItemId) {
    const LowMainObject thing(ViewLowDataInfo{.Tid = inItemId, .CurrentItemType = inItemType});
    const float weight = inItemType == eItemType::eItemType_Rune ? 0 : thing.ItemWeight();
    const auto owned = InventoryStore::instance();
    return owned->InvenWeight + weight <= owned->InvenTotalWeight;
}

bool UILogic::isUsePossibleNetDataItemInfo(const ItemInfo& netItemInfo, eNetItemPossibleCheckInvenType type) {
    using enum eNetItemPossibleCheckInvenType;
    // A used up stack is treated like one without a row, and both are refused before the row is
    // read.
    const auto row = netItemInfo.Cnt != 0 ? LowDataMgr::GetItemInfo(netItemInfo.Tid) : nullptr;
    if (!row || row->InventoryHide == 1 || isExpiredEndDate(row)) return false;
    const auto category = eItemCategory(row->CategoryType);
    // These three types show consumables only. None takes any category, and each remaining type
    // takes Goods and Etc.
    if (type == GachaStorage_All || type == Inventory_All || type == TradeMarket_All)
        return category == eItemCategory::Consumable;
    return type == None || category == eItemCategory::Goods || category == eItemCategory::Etc;
}

float UILogic::InventoryWeightFillAmount() {
    const auto owned = InventoryStore::instance();
    // A limit of 0, as before the store is filled, must not be divided by. The result may pass 1:
    // 1200 of 1000 gives 1.2.
    const float amount = owned->InvenTotalWeight > 0 ? owned->InvenWeight / owned->InvenTotalWeight : 0;
    return amount > 0 ? amount : 0;  // also for what is no number
}

int32_t UILogic::InventoryWeightPercent() {
    constexpr float most = 1e9f;
    // Capped before the cast, since converting a float that int32_t cannot hold is undefined. The
    // fraction is cut off, so a share of 0.999 shows as 99.
    return int32_t(std::min(InventoryWeightFillAmount() * 100, most));
}

std::string UILogic::InventoryWeightNoticeText() {
    // The first row for the current penalty level gives the text; a level without a row shows a
    // dash.
    for (auto penalty : InventoryLowData::WeightPenaltyInfoInfoList)
        if (penalty->WeightStep == InventoryStore::instance()->InvenPenaltyLv)
            return GetLocale(penalty->WeightPenaltyLocale);
    return "-";
}

Color UILogic::InventoryWeightColor() {
    return penaltyColor(InventoryStore::instance()->InvenPenaltyLv);
}

Color UILogic::InventoryWeightColor(float inPercent) {
    // Despite its name inPercent is a share, in which 1 is the full limit: a setting of 5000 is
    // reached at 0.5. The result of InventoryWeightPercent would be a hundred times too large.
    auto reaches = [&](BagSetting limit) { return inPercent >= float(valueOf(limit)) * 0.0001f; };
    // The overload limit is asked first, because a weight that reaches it normally reaches the
    // lower one as well.
    return penaltyColor(reaches(BagSetting::OverloadedFrom) ? 2 : reaches(BagSetting::HeavyFrom) ? 1 : 0);
}

}  // namespace halvard
