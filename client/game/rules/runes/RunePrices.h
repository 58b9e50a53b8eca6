#pragma once

#include <cstdint>
#include <vector>

namespace halvard::UIMgr {

// What enchanting a rune costs while a bonus makes it cheaper: one of these, or else of those that run now.
uint32_t GetRuneEnchantHotTimeResultCost(uint32_t defaultCost, const std::vector<uint32_t>& bonusHours);
uint32_t GetRuneEnchantHotTimeResultCost(uint32_t defaultCost);

}  // namespace halvard::UIMgr
