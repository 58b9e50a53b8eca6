/*
 * Compares what the character owns with the slots of the item collections.
 * GetCollectionCanRegisteList turns the stored slots into bit sets for each collection, then looks
 * up which collections ask for each unlocked piece or stack. The other functions answer for a
 * single condition or collection. Equipment counts only while it is in the inventory and in no
 * preset.
 */
#include "client/game/rules/collection/CollectionRules.h"

#include <bitset>
#include <unordered_map>

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/items.h"

namespace halvard {
namespace {

bool isSpareEquipment(const EquipmentInfo& piece) {
    return isInInventory(piece) && !UILogic::IsEquipAllPreset(piece.Gsn);
}

// Of one collection, a bit for each slot.
struct CollectionProgress {
    using Slots = std::bitset<256>;  // CollectionCount is a byte
    // recorded has a bit for each slot that the store lists, holdingItem only for those with an
    // item id. Equipment is checked against the first and stacks against the second, so a slot
    // listed without an item is closed to equipment but still free for a stack.
    Slots recorded, holdingItem;
    bool isListed = false;
};

}  // namespace

std::vector<uint32_t> UILogic::GetCollectionCanRegisteList() {
    using Slots = CollectionProgress::Slots;
    const auto registered = CollectionStore::instance();
    // The number only sets the count of buckets; the map starts empty.
    std::unordered_map<uint32_t, CollectionProgress> progress(registered->ItemCollectionInfos.size());
    for (const auto& slot : registered->ItemCollectionInfos) {
        // bitset::set throws for a position past its end, so slots from 256 up are left out.
        if (slot->slot_id >= Slots().size()) continue;
        auto& collection = progress[slot->collection_id];
        collection.recorded.set(slot->slot_id);
        if (slot->item_id != 0) collection.holdingItem.set(slot->slot_id);
    }

    std::vector<uint32_t> collections;
    auto offer = [&](uint32_t tid, uint32_t enchant, Slots CollectionProgress::*taken) {
        for (const auto [id, slot] : LowDataMgr::ItemCollectionDic(tid, enchant)) {
            // A collection with no stored slot gets an empty entry here, so all its slots count as
            // free.
            auto& collection = progress[id];
            // isListed keeps a collection from being offered twice when several things fit it. The
            // range test must come before the subscript, which a bitset does not check.
            if (collection.isListed || slot >= Slots().size() || (collection.*taken)[slot]) continue;
            collection.isListed = true;
            collections.push_back(id);
        }
    };
    const auto owned = InventoryStore::instance();
    for (const auto& piece : owned->EquipmentInfos)
        if (piece->LockType == 0 && isSpareEquipment(*piece))
            offer(piece->Tid, piece->Enchant, &CollectionProgress::recorded);
    for (const auto& stack : owned->ItemInfos)
        if (stack->LockType == 0 && stack->Cnt != 0) offer(stack->Tid, 0, &CollectionProgress::holdingItem);
    return collections;
}

bool UILogic::IsGetCollectionItem(uint32_t conditionId) {
    const auto condition = LowDataMgr::GetItemCollectionConditionInfo(conditionId);
    // An unknown id ends here with false and a condition met directly with true; only an unmet one
    // goes on to its substitutes.
    if (!condition || IsGetCollectionItem(condition)) return bool(condition);
    return std::ranges::any_of(condition->SubstitutionConditionID.ids(), [](uint32_t substitute) {
        // Substitutes are checked by row and not by id, so their own substitutes do not count, and
        // two that name each other cannot recurse without end.
        return IsGetCollectionItem(LowDataMgr::GetItemCollectionConditionInfo(substitute));
    });
}

bool UILogic::IsGetCollectionItem(Row<ItemCollectionLowData::ItemCollectionConditionInfo> condition) {
    using std::ranges::any_of;
    if (!condition) return false;
    const auto owned = InventoryStore::instance();
    // The enchant must be equal, not just reached: a piece at 5 does not meet a condition that
    // asks for 3.
    auto fits = [&](const auto& piece, uint32_t enchant) {
        return piece->Tid == condition->ConditionItemID && enchant == condition->ConditionEquipEnchant &&
               isInInventory(*piece);
    };
    switch (eItemType(condition->TableType)) {
        case eItemType::eItemType_Item:
            return owned->GetItemCount(condition->ConditionItemID) != 0;
        case eItemType::eItemType_Equipment:
            return any_of(owned->EquipmentInfos, [&](auto& piece) {
                return fits(piece, piece->Enchant) && isSpareEquipment(*piece);
            });
        case eItemType::eItemType_Rune:
            return any_of(owned->RuneInfos, [&](auto& rune) { return fits(rune, rune->EnchantGrade); });
        case eItemType::eItemType_Jewel:
            return any_of(owned->JewelInfos, [&](auto& jewel) {
                return fits(jewel, jewel->EnchantGrade) && jewel->EquipmentGsn == 0;
            });
        default:
            return false;
    }
}

bool UILogic::IsRegisteCollectionItem(uint32_t collectionId, uint32_t conditionId) {
    const auto collection = LowDataMgr::GetItemCollectionInfo(collectionId);
    if (!collection || conditionId == 0) return false;
    const auto conditions = collection->CollectionConditionID.ids();
    // The position of a condition in the list is its slot, so the third id has slot 2. An id that
    // is not in the list gives the size, which the test at the end turns down.
    const auto slot = uint32_t(std::ranges::find(conditions, conditionId) - conditions.begin());
    const auto record = CollectionStore::instance()->GetItemCollectionInfo(collectionId, slot);
    return slot < conditions.size() && record && IsDateYear1970(record->item_reg_dt);
}

uint32_t UILogic::filledSlotsOf(uint32_t collectionId) {
    auto counts = [&](const auto& slot) { return slot->collection_id == collectionId && isFilled(*slot); };
    return uint32_t(std::ranges::count_if(CollectionStore::instance()->ItemCollectionInfos, counts));
}

bool UILogic::IsRegisteCollection(uint32_t collectionId) {
    const auto collection = LowDataMgr::GetItemCollectionInfo(collectionId);
    const uint32_t filled = filledSlotsOf(collectionId);
    // The test for 0 keeps a collection without slots, or one with nothing filled, from counting
    // as complete.
    return collection && filled != 0 && filled == collection->CollectionCount;
}

}  // namespace halvard
