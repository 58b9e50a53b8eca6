/*
 * Lists the gacha storage as views and keeps the player's choice from it, which is then checked
 * and turned into records for a request. A choice holds one entry for each row id, so adding the
 * same kind again raises its count. The refusals are asked about a finished choice and give the
 * first reason found, or none if it may go ahead.
 */
#include "client/game/rules/gacha/StoredPrizes.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/gacha.h"

namespace halvard {

using enum eItemType;

// A stored prize has no serial, so add() puts its row id where the serial would be.
static uint32_t tidOf(const SelectItemData& entry) {
    return uint32_t(entry.ItemGsn);
}

static bool maySell(const LowMainObject& thing) {
    return !thing.isLimitUseType(eLimitedUse::Sell) && !thing.isLimitUseType(eLimitedUse::SellToo);
}

std::vector<ItemObject> storedPrizes() {
    std::vector<ItemObject> prizes;
    for (const auto& stored : GachaStore::instance()->GachaStorageInfoList) {
        if (stored->ullItemCount == 0) continue;
        const bool isPiece = bool(LowDataMgr::GetEquipInfo(stored->item_id));
        prizes.push_back(makeRec<ViewLowDataInfo>(
            ViewLowDataInfo{.Tid = stored->item_id,
                            .CurrentItemType = isPiece ? eItemType_Equipment : eItemType_Item,
                            .ItemCount = stored->ullItemCount,
                            .isViewItemCount = true}));
    }
    std::ranges::stable_sort(prizes, StorageSort());
    return prizes;
}

bool PrizeChoice::add(const ItemObject& prize, uint64_t count) {
    const ViewLowDataInfo view = LowMainObject(prize).CurrentData;
    // A kind already chosen is looked for before the limit counts. With 20 entries, more of any of
    // them still goes in, while a 21st kind is refused.
    const auto known = std::ranges::find(entries_, view.Tid, tidOf);
    if (known != entries_.end())
        known->setItemCnt(saturatingAdd(known->ItemCnt(), count));
    else if (entries_.size() >= kMostEntries)
        return false;
    else
        entries_.emplace_back(view.CurrentItemType, view.Tid, count, makeRec<ViewLowDataInfo>(view));
    return true;
}

// Puts in the whole stored count of each kind. What add() refuses because the choice is full is
// left out silently.
void PrizeChoice::addGrade(uint32_t grade) {
    for (const ItemObject& prize : storedPrizes())
        if (const LowMainObject thing(prize); thing.ItemGrade() == grade && maySell(thing))
            add(prize, thing.ItemCount());
}

void PrizeChoice::removeGrade(uint32_t grade) {
    std::erase_if(entries_,
                  [=](auto& entry) { return LowMainObject(entry.MainObject).ItemGrade() == grade; });
}

// The pointer leads into the entries, so it holds only until the choice is changed.
const SelectItemData* PrizeChoice::find(uint32_t tid) const {
    const auto found = std::ranges::find(entries_, tid, tidOf);
    return found == entries_.end() ? nullptr : &*found;
}

std::vector<ItemObject> PrizeChoice::things() const {
    std::vector<ItemObject> things;
    for (const SelectItemData& entry : entries_) things.push_back(entry.MainObject);
    return things;
}

bool PrizeChoice::hasHighGrade() const {
    constexpr uint8_t highGrade = 3;
    return std::ranges::any_of(
        entries_, [](auto& entry) { return LowMainObject(entry.MainObject).ItemGrade() >= highGrade; });
}

Records<TargetSelectItemInfo> PrizeChoice::records() const {
    Records<TargetSelectItemInfo> records;
    for (const SelectItemData& entry : entries_)
        records.push_back(makeRec<TargetSelectItemInfo>(
            TargetSelectItemInfo{.item_id = tidOf(entry), .ullItemCount = entry.ItemCnt()}));
    return records;
}

std::optional<PrizeRefusal> refusalToTake(const PrizeChoice& choice) {
    using enum PrizeRefusal;
    if (choice.empty()) return NothingToTake;
    const auto owned = InventoryStore::instance();
    int64_t slots = 0;
    for (const ItemObject& object : choice.things()) {
        const LowMainObject thing(object);
        const auto item = thing.LowItemInfo();
        // Each piece needs a slot of its own, while an item stacks and needs one only if it is
        // shown and none is owned yet. Three swords and 50 of a new potion make 3 + 1 = 4 slots.
        if (!item)
            slots = saturatingAdd(slots, thing.ItemCount());
        else
            slots += item->InventoryHide != 1 && owned->GetItemCount(item->TID) == 0;
    }
    if (!UILogic::hasRoomFor(slots, 0)) return BagFull;
    // A load that comes exactly to the limit is still accepted.
    if (owned->InvenTotalWeight < owned->InvenWeight + weightOf(choice.things())) return TooHeavy;
    return std::nullopt;
}

std::optional<PrizeRefusal> refusalToSell(const PrizeChoice& choice) {
    if (choice.empty()) return PrizeRefusal::NothingToSell;
    // One thing that can't be sold refuses the whole choice. addGrade() leaves such things out,
    // but add() doesn't look.
    for (const ItemObject& object : choice.things())
        if (!maySell(LowMainObject(object))) return PrizeRefusal::NotForSale;
    return std::nullopt;
}

}  // namespace halvard
