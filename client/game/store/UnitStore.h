#pragma once

// What is known of units beside their records, which CharacterMgr has.

#include <unordered_map>
#include <vector>

#include "client/game/store/Store.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class eCastingType {
    eCastingType_None,
    eCastingType_UseReturnItem,
    eCastingType_WorldMapTeleport,
    eCastingType_QuestTeleport
};

struct PlayerCastingData {
    eCastingType CurrentCastingType{};
    DateTime CastingStartDT;
    uint32_t CastingEndTime = 0;  // seconds after the start
};

struct UnitStore : Store<UnitStore> {
    PlayerCastingData CurrentPlayerCastingData;            // the latest cast of the main character
    std::unordered_map<uint32_t, uint32_t> TargetSuidDic;  // the targets of units that are not made yet

    // Units that the server has named without describing them: until when each counts as asked for, and those
    // for which CharacterMgr is still to ask.
    std::unordered_map<uint32_t, double> GetSyncDataReadyLists;
    std::vector<uint32_t> GetSyncDataSendLists;
};

}  // namespace halvard
