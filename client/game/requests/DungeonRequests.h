#pragma once

// Dungeons, field bosses and the infinity tower.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResDungeonInfoList;
struct ResGetBossSpawnDT;
struct ResGetInfinityTowerRanking;
struct ResGetInfinityTowerReward;
struct ResGetUnitDungeonInfos;

namespace MClient {

// The character's time left in each dungeon.
void GetUnitDungeonInfos(OnReply<ResGetUnitDungeonInfos> = {});
// Once the list is held, this succeeds at once with it.
void DungeonInfoList(OnReply<ResDungeonInfoList> = {});

void GetBossSpawnDT(OnReply<ResGetBossSpawnDT> = {});

// Of a floor that was cleared.
void GetInfinityTowerReward(uint32_t lv, OnReply<ResGetInfinityTowerReward> = {});
void GetInfinityTowerRanking(OnReply<ResGetInfinityTowerRanking> = {});

}  // namespace MClient
}  // namespace halvard
