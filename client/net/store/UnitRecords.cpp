/*
 * Takes a unit's records, reads none of them and only invokes NOT_BUILT.
 */
#include "client/net/store/UnitRecords.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void SetUnitInfoData(const Rec<UnitInfo>&, const Rec<UnitSyncGroupInfo>&, const Ref<Unit>&) {
    NOT_BUILT("NetData.SetUnitInfoData");
}

}  // namespace halvard
