/*
 * Declares adding a single item to a collection slot and removing whole collections by list, each
 * with a callback that has to be given.
 */
#pragma once

// What is given into collections.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/collections.h"

namespace halvard::MClient {

void AddItemCollection(uint32_t Tid, uint32_t Slot, uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemId,
                       OnReply<ResAddItemCollection> callback);
void RemoveItemCollection(const std::vector<uint32_t>& collections,
                          OnReply<ResRemoveItemCollection> callback);

}  // namespace halvard::MClient
