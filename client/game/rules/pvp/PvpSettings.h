/*
 * Gives names to the ids of configuration rows; the points, costs and limits themselves stand in
 * those rows, not here.
 */
#pragma once

// The rows of the configuration that fights between players depend on.

#include <cstdint>

namespace halvard::UIPVPHelper {

inline constexpr uint32_t LastAttack_PVPPointTID = 10000008, Support1_PVPPointTID = 10000009,
                          Support2_PVPPointTID = 10000010, Support3_PVPPointTID = 10000011,
                          Death_PVPPointTID = 10000012;
inline constexpr uint32_t CrimePointMaxTID = 10000013;
// The ids do not form an unbroken run: 10000031, 10000033 and 10000034 have no name here, so none
// should be derived by counting on from another.
inline constexpr uint32_t PVPTeaseCostItemTID = 10000029, PVPTeaseCostCountTID = 10000030,
                          PVPTeasePauseTID = 10000032, PVPTeaseLimitTimeTID = 10000035;
inline constexpr uint32_t PVPRevengeCostItemTID = 10000019, PVPRevengeCostCountTID = 10000020,
                          PVPRevengeUseCountTID = 10000021, PVPRevengeUseLimitTimeTID = 10000022;

}  // namespace halvard::UIPVPHelper
