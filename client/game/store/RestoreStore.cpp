/*
 * Keeps lost experience and equipment in two lists, one record for each SlotId, where a later
 * record overwrites the one in its slot. The two single records start out empty, not null.
 */
#include "client/game/store/RestoreStore.h"

#include "client/net/protocol/death.h"

namespace halvard {

RestoreStore::RestoreStore()
    : m_RestoreExpCountInfo(makeRec<RestoreExpCountInfo>()), LastRestoreExpInfo(makeRec<RestoreExpInfo>()) {}

void RestoreStore::AddRestoreExpInfo(const Rec<RestoreExpInfo>& slot) {
    merge(RestoreExpInfos, slot, &RestoreExpInfo::SlotId);
}

void RestoreStore::AddRestoreEquipInfo(const Rec<RestoreEquipInfo>& slot) {
    merge(RestoreEquipInfos, slot, &RestoreEquipInfo::SlotId);
}

}  // namespace halvard
