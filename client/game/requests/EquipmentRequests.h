/*
 * Declares the calls that improve equipment, jewels and accessories. Each takes a callback without
 * a default, so the caller must pass one.
 */
#pragma once

// Improving equipment and jewels.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/equipment.h"
#include "client/net/protocol/forward/jewels.h"

namespace halvard::MClient {

// Empty places, 0, are left out.
void EquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEthereal,
                      OnReply<ResEquipEnchant> callback);
// Zeros in Gsns are dropped here as well, so a caller can pass its places unfiltered.
void JewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, OnReply<ResJewelEnchant> callback);

// If a Gsn cannot be narrowed, the callback runs with an empty reply before this returns.
void AccessoryEnchant(uint64_t MainGsn, std::span<const uint64_t> SubGsns,
                      OnReply<ResAccessoryEnchant> callback);
void EquipmentElementEnchant(uint64_t Gsn, uint32_t UseItemId, OnReply<ResEquipmentElementEnchant> callback);
void EquipmentElementChange(uint64_t Gsn, uint32_t SelectType, OnReply<ResEquipmentElementChange> callback);
// Can also answer at once with an empty reply, when Gsn cannot be narrowed.
void EquipmentAwaken(uint64_t Gsn, uint32_t SelectLevel, OnReply<ResEquipmentAwaken> callback);
void AwakenEquipmentChange(uint64_t Gsn, OnReply<ResAwakenEquipmentChange> callback);

}  // namespace halvard::MClient
