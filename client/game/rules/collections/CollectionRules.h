#pragma once

// What the character has registered in item collections, and what it could.

#include <bitset>
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "client/data/ItemLookups.h"
#include "client/game/rules/items/LowMainObject.h"
#include "engine/core/Rec.h"

namespace halvard {

using CollectionRow = Row<ItemCollectionLowData::ItemCollectionInfo>;
using ConditionRow = Row<ItemCollectionLowData::ItemCollectionConditionInfo>;
using LowDataMgr::ItemCollectionSlot;

// What the slots of all collections hold now, read in one pass over their records.
class CollectionProgress {
public:
    CollectionProgress();

    bool isFilled(const ItemCollectionSlot& slot) const;
    uint32_t filledSlots(uint32_t collection) const;
    bool isComplete(CollectionRow collection) const;
    bool isEarned(CollectionRow collection) const;  // the same, and no slot beside them has been emptied

private:
    using Slots = std::bitset<256>;  // CollectionCount is a byte
    struct Held {
        Slots recorded, filled;
    };
    const Held& of(uint32_t collection) const;

    std::unordered_map<uint32_t, Held> collections_;
};

namespace ItemCollections {

bool isRunning(CollectionRow collection);  // it has slots, and its time is not over

uint32_t conditionOf(const ItemCollectionSlot& slot);  // 0 if there is no such slot
// The condition itself, then its substitutes; none without its row.
std::vector<ConditionRow> alternativesTo(uint32_t conditionId);
// What the character can spare for a condition. It may be locked, or a rune of another preset.
std::vector<ItemObject> thingsFor(ConditionRow condition);

// Whether an unlocked spare piece or stack would fill a free slot of a running collection.
bool isWanted(const EquipmentInfo& piece);
bool isWanted(const ItemInfo& stack);

// What fills slots of these collections, each kind of thing with its count.
std::vector<ViewLowDataInfo> registeredThings(const std::vector<uint32_t>& collections);

}  // namespace ItemCollections

namespace UILogic {

// The collections with a free slot for spare equipment or items, in the order of the inventory.
std::vector<uint32_t> GetCollectionCanRegisteList(const CollectionProgress& progress = {});

// Whether the character owns what a condition asks for; by its id a substitute counts too.
bool IsGetCollectionItem(uint32_t conditionId);
bool IsGetCollectionItem(ConditionRow condition);

bool IsRegisteCollectionItem(uint32_t collectionId, uint32_t conditionId);
bool IsRegisteCollection(uint32_t collectionId);  // it is complete

}  // namespace UILogic
}  // namespace halvard
