#pragma once

// Dungeons and the infinity tower.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/dungeons.h"
#include "client/net/protocol/forward/infinity_tower.h"

namespace halvard::MClient {

// The character's time left in each dungeon.
void GetUnitDungeonInfos(OnReply<ResGetUnitDungeonInfos> = {});
// Once the list is held, this succeeds at once with it.
void DungeonInfoList(OnReply<ResDungeonInfoList> = {});

// Of a floor that was cleared.
void GetInfinityTowerReward(uint32_t lv, OnReply<ResGetInfinityTowerReward> = {});
void GetInfinityTowerRanking(OnReply<ResGetInfinityTowerRanking> = {});

void LeaveSingleGame(OnReply<ResLeaveSingleGame> callback);

}  // namespace halvard::MClient
