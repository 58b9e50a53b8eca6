#pragma once

// What the character has registered in item collections, and what it could.

#include <cstdint>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

// The collections with a free slot for spare equipment or items, in the order of the inventory.
std::vector<uint32_t> GetCollectionCanRegisteList();

// Whether the character owns what a condition asks for; by its id a substitute counts too.
bool IsGetCollectionItem(uint32_t conditionId);
bool IsGetCollectionItem(Row<ItemCollectionLowData::ItemCollectionConditionInfo> condition);

bool IsRegisteCollectionItem(uint32_t collectionId, uint32_t conditionId);
uint32_t filledSlotsOf(uint32_t collectionId);
bool IsRegisteCollection(uint32_t collectionId);  // it is complete

}  // namespace halvard::UILogic
