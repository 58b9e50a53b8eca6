#pragma once

// Small questions about items and their stats.

#include <cstdint>

namespace halvard {

struct StatInfoTextInfo;

namespace UILogic {

// Whether two sets of bits share one.
constexpr bool GetLimitedUseType(uint32_t inOrgType, uint32_t inTargetType) {
    return (inOrgType & inTargetType) != 0;
}

// For a stable sort: physical defence first, then magic defence.
bool EquipPhysicalDefenseCompare(const StatInfoTextInfo& x, const StatInfoTextInfo& y);

}  // namespace UILogic
}  // namespace halvard
