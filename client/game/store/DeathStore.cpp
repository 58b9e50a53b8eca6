/*
 * Keeps lost experience and equipment by SlotId, so that newer data for a slot overwrites the
 * older.
 */
#include "client/game/store/DeathStore.h"

#include "client/net/protocol/death.h"

namespace halvard {

// Both start as default records, not null, so they can be read before a death was reported.
DeathStore::DeathStore()
    : m_RestoreExpCountInfo(makeRec<RestoreExpCountInfo>()), LastRestoreExpInfo(makeRec<RestoreExpInfo>()) {}

void DeathStore::AddRestoreExpInfo(const Rec<RestoreExpInfo>& slot) {
    merge(RestoreExpInfos, slot, &RestoreExpInfo::SlotId);
}

void DeathStore::AddRestoreEquipInfo(const Rec<RestoreEquipInfo>& slot) {
    merge(RestoreEquipInfos, slot, &RestoreEquipInfo::SlotId);
}

}  // namespace halvard
