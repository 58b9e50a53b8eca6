#pragma once

// Where in the world the main character is.

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/stage.h"
#include "engine/core/Math.h"

namespace halvard {

struct StageStore : Store<StageStore> {
    uint32_t StageChannelId = 0;
    Records<StageChannelInfo> StageChannelInfos;  // as last asked for
    uint32_t MyStageAreaInfoTid = 0;
    bool isInfinityTowerPlaying = false;
    Vec3 PrevPos{0};  // as last reported

    // The grid of cells by which moves are reported, in world units. There is none if PacketRange is 0.
    float StageRealStartX = 0, StageRealStartZ = 0, PacketRange = 0, AddPacketGridRange = 0;
};

}  // namespace halvard
