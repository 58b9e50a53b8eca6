#pragma once

// What the server tells of units, into their records and the units themselves.

#include <vector>

#include "client/net/protocol/forward/unit_sync.h"
#include "client/net/protocol/forward/units.h"
#include "engine/objects/Object.h"

namespace halvard {

class Unit;

// Applies the entries in their order. A value that is missing, no number or out of its range changes nothing.
// The speeds go into the record's WalkSpeed and MoveSpeed, in hundredths of a world unit per second.
void SetUnitInfoData(const Rec<UnitInfo>& record, const Rec<UnitSyncGroupInfo>& group,
                     const Ref<Unit>& ParentUnit = {});

// Appends the record, if there is one, and puts those nearest to the main character first.
void AddUnifInfo(const Rec<UnitInfo>& record, std::vector<Rec<UnitInfo>>& list);

}  // namespace halvard
