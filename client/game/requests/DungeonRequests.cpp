/*
 * Asks about dungeons and the infinity tower, handing each reply to the caller's callback. The
 * dungeon list is the exception to a plain round trip, because it is answered from DungeonStore
 * when the store already has one. Several requests carry a fixed value in their single field,
 * since the caller has nothing to choose.
 */
#include "client/game/requests/DungeonRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/store/DungeonStore.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/infinity_tower.h"

namespace halvard {

void MClient::GetUnitDungeonInfos(OnReply<ResGetUnitDungeonInfos> callback) {
    ask(ReqGetUnitDungeonInfos{.Cuid = 0}, callback);
}

void MClient::DungeonInfoList(OnReply<ResDungeonInfoList> callback) {
    // The stored list is wrapped in the same reply type that the server's answer has, so a
    // callback need not know where the list came from.
    const auto held = makeRec<ResDungeonInfoList>();
    held->DungeonInfoList = DungeonStore::instance()->m_DungeonInfoList;
    // A held list is answered before this function returns, so a caller must be ready for its
    // callback to run at once. An empty list counts as not held and goes to the server, again on
    // each call while it stays empty.
    if (!held->DungeonInfoList.empty()) return callback(held);
    ask(ReqDungeonInfoList{.b = true}, callback);
}

void MClient::GetInfinityTowerReward(uint32_t lv, OnReply<ResGetInfinityTowerReward> callback) {
    ask(ReqGetInfinityTowerReward{.Lv = lv}, callback);
}

void MClient::GetInfinityTowerRanking(OnReply<ResGetInfinityTowerRanking> callback) {
    ask(ReqGetInfinityTowerRanking{.Cnt = 1}, callback);
}

void MClient::LeaveSingleGame(OnReply<ResLeaveSingleGame> callback) {
    ask(ReqLeaveSingleGame{.tid = 0}, callback);
}

}  // namespace halvard
