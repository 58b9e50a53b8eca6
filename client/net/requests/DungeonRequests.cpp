/*
 * Asks for dungeon, boss and infinity tower data. Apart from the reward request, the calls take
 * only a callback, so their request field is a constant. DungeonInfoList is the one that may
 * answer without the server.
 */
#include "client/net/requests/DungeonRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/bosses.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/store/DungeonStore.h"

namespace halvard {

void MClient::GetUnitDungeonInfos(OnReply<ResGetUnitDungeonInfos> callback) {
    ReqGetUnitDungeonInfos request;
    request.Cuid = 0;
    ask(request, callback);
}

void MClient::DungeonInfoList(OnReply<ResDungeonInfoList> callback) {
    const auto held = makeRec<ResDungeonInfoList>();
    // Wraps the stored list in the reply type, so callers handle both ways alike.
    held->DungeonInfoList = DungeonStore::instance()->m_DungeonInfoList;
    // Here the callback runs before the method returns. An empty store leads to a request.
    if (!held->DungeonInfoList.empty()) return callback(held);
    ReqDungeonInfoList request;
    request.b = true;
    ask(request, callback);
}

void MClient::GetBossSpawnDT(OnReply<ResGetBossSpawnDT> callback) {
    ReqGetBossSpawnDT request;
    request.StageGroup = 0;
    ask(request, callback);
}

void MClient::GetInfinityTowerReward(uint32_t lv, OnReply<ResGetInfinityTowerReward> callback) {
    ReqGetInfinityTowerReward request;
    request.Lv = lv;
    ask(request, callback);
}

void MClient::GetInfinityTowerRanking(OnReply<ResGetInfinityTowerRanking> callback) {
    ReqGetInfinityTowerRanking request;
    request.Cnt = 1;
    ask(request, callback);
}

}  // namespace halvard
