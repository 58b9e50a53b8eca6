/*
 * Declares the calls that add to and remove from item collections; both return nothing, so a
 * result reaches the caller only through the callback.
 */
#pragma once

// Requests of the collection screens.

#include <cstdint>
#include <vector>

#include "engine/objects/Action.h"

namespace halvard::UILogic {

void ServerAddItemCollection(uint32_t Tid, uint32_t Slot, uint32_t ItemType, uint64_t ItemGsn,
                             uint32_t ItemId, Action<bool> callback = {});
void ServerRemoveItemCollection(const std::vector<uint32_t>& collections, Action<bool> callback = {});

}  // namespace halvard::UILogic
