#pragma once

// Effects of the table on units.

#include <cstdint>

#include "engine/objects/Object.h"

namespace halvard {

class Unit;

namespace UILogic {

// At its socket, for 2.5 seconds. Nothing happens without a row or a unit.
void OnShowUnitEffect(uint32_t effectTid, const Ref<Unit>& target);

}  // namespace UILogic
}  // namespace halvard
