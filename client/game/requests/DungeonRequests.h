#pragma once

// Dungeons and the infinity tower.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResDungeonInfoList;
struct ResGetInfinityTowerRanking;
struct ResGetInfinityTowerReward;
struct ResGetUnitDungeonInfos;
struct ResLeaveSingleGame;

namespace MClient {

// The character's time left in each dungeon.
void GetUnitDungeonInfos(OnReply<ResGetUnitDungeonInfos> = {});
// Once the list is held, this succeeds at once with it.
void DungeonInfoList(OnReply<ResDungeonInfoList> = {});

// Of a floor that was cleared.
void GetInfinityTowerReward(uint32_t lv, OnReply<ResGetInfinityTowerReward> = {});
void GetInfinityTowerRanking(OnReply<ResGetInfinityTowerRanking> = {});

void LeaveSingleGame(OnReply<ResLeaveSingleGame> callback);

}  // namespace MClient
}  // namespace halvard
