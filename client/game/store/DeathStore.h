#pragma once

// The experience and equipment that the character has lost at its deaths, and can still buy back.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/death.h"

namespace halvard {

class DeathStore : public Store<DeathStore> {
public:
    DeathStore();

    Records<RestoreExpInfo> RestoreExpInfos;  // one for each slot
    Records<RestoreEquipInfo> RestoreEquipInfos;
    Rec<RestoreExpCountInfo> m_RestoreExpCountInfo;

    // What the latest death has cost.
    Rec<RestoreExpInfo> LastRestoreExpInfo;
    Records<RestoreEquipInfo> LastRestoreEquipInfos;

    void AddRestoreExpInfo(const Rec<RestoreExpInfo>& slot);
    void AddRestoreEquipInfo(const Rec<RestoreEquipInfo>& slot);
};

}  // namespace halvard
