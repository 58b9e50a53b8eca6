/*
 * Ignores the suid, invokes NOT_BUILT and has null as its only result.
 */
#include "client/net/store/UnitStore.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Rec<UnitInfo> UnitStore::GetPlayerUnitInfo(uint32_t) const {
    NOT_BUILT("NetData.GetPlayerUnitInfo");
    return nullptr;
}

}  // namespace halvard
