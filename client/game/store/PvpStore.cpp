/*
 * Keeps one record for each fight serial and raises a badge the first time a serial turns up.
 */
#include "client/game/store/PvpStore.h"

#include "client/net/protocol/pvp.h"
#include "client/services/RedDotManager.h"

namespace halvard {

PvpStore::PvpStore() : m_PvpInfo(makeRec<PvpInfo>()) {}

void PvpStore::AddPvpListInfo(const Rec<PvpListInfo>& fight) {
    if (!fight || fight->pvp_list_gsn == 0) return;
    // merge gives back the listed record, which is this very one only if it was appended; an
    // update to a known fight raises no badge.
    if (merge(PvpListInfos, fight, &PvpListInfo::pvp_list_gsn) == fight)
        RedDotManager::AddEventAction(ERedDotEvents::NEW_PVP_RECORD, ERedDotPoints::HUD_MENU_PVP_TAB_SLOT,
                                      fight->pvp_list_gsn);
}

}  // namespace halvard
