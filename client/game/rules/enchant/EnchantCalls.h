#pragma once

// Requests of the enchanting screens.

#include <cstdint>
#include <vector>

#include "engine/objects/Action.h"

namespace halvard {

struct SendSkillBookData;

namespace UILogic {

// Without the wait indicator: the screen has a presentation of its own.
void ServerEquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEtheral,
                            Action<bool> callback = {});
void ServerJewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, Action<bool> callback = {});

void ServerAccessoryEnchant(uint64_t MainGsn, const std::vector<uint64_t>& SubGsns,
                            Action<bool> callback = {});
void ServerSkillBookMix(const std::vector<SendSkillBookData>& list, Action<bool> callback = {});

}  // namespace UILogic
}  // namespace halvard
