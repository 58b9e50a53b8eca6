#pragma once

// What the server tells of units, into their records and the units themselves.

#include "engine/core/Object.h"

namespace halvard {

class Unit;
struct UnitInfo;
struct UnitSyncGroupInfo;

void SetUnitInfoData(const Rec<UnitInfo>& record, const Rec<UnitSyncGroupInfo>& group,
                     const Ref<Unit>& ParentUnit = {});

}  // namespace halvard
