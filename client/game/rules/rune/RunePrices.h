#pragma once

#include <cstdint>

namespace halvard::UIMgr {

// What enchanting a rune costs while a bonus makes it cheaper.
uint32_t GetRuneEnchantHotTimeResultCost(uint32_t defaultCost);

}  // namespace halvard::UIMgr
