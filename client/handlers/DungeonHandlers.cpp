// Dungeons and the infinity tower.

#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/core/Log.h"

namespace halvard {

HANDLER(OnDungeonInfoList, ResDungeonInfoList) {
    auto& held = DungeonStore::instance()->m_DungeonInfoList;
    // The list is taken once. While one is held, later answers are ignored, so a changed list
    // needs the held one emptied first.
    if (held.empty()) held = message->DungeonInfoList;
}

HANDLER(OnGetUnitDungeonInfos, ResGetUnitDungeonInfos) {
    // Entries are merged one by one, so dungeons that the answer leaves out keep what is held for
    // them.
    for (const auto& time : message->listUnitDungeonInfo) DungeonStore::instance()->AddUnitDungeonInfo(time);
    fire(AddUnitDungeonInfoUpdate);
}

HANDLER(OnNotiUnitDungeonInfoUpdate, NotiUnitDungeonInfoUpdate) {
    for (const auto& time : message->listUnitDungeonInfo) DungeonStore::instance()->AddUnitDungeonInfo(time);
    // Stored like an answer to a request, but the event carries the changed entries, so that its
    // listeners need not search the store.
    fire(UnitDungeonInfoLowLevelUpdate, message->listUnitDungeonInfo);
}

HANDLER(OnNotiInfinityGameCountDownStart, NotiInfinityGameCountDownStart) {
    // The event takes a signed number, so a large count is capped before the cast: 3000000000
    // becomes 2147483647 instead of turning negative.
    fire(InfinityTowerEffectCountDown, int32_t(std::min<uint32_t>(message->Cnt, INT32_MAX)));
}

HANDLER(OnNotiInfinityGameStart, NotiInfinityGameStart) {
    logMessage(">>>>>>>>>>>> OnNotiInfinityGameStart");
    // The hero leaves the ready state before auto play starts. The run begins even if there is no
    // hero to mark.
    if (const auto me = CharacterMgr::instance()->MainPlayer) me->ReadyActive = false;
    MClient::SetAutoPlay(true);
    fire(InfinityTowerEffectStart);
}

HANDLER(OnNotiInfinityGameClear, NotiInfinityGameClear) {
    // The open panel is also the sign by which the death handler knows that the run is decided and
    // opens no second result.
    UIMgr::Open<InfinityTowerResultPanel>({message});
    RankingStore::instance()->MyInfinityRankingInfo = message->AddInfinityRankingInfo;
    DungeonStore::instance()->AddInfinityTowerInfo(message->AddInfinityTowerInfo);
    fire(InfinityTowerEndGame, message->Success);
}

HANDLER(OnGetInfinityTowerReward, ResGetInfinityTowerReward) {
    DungeonStore::instance()->AddInfinityTowerInfo(message->AddInfinityTowerInfo);
    gain(message->listAddItemInfo);
    for (const auto& piece : message->listAddEquipmentInfo) gain(piece);
}

HANDLER(OnGetInfinityTowerRanking, ResGetInfinityTowerRanking) {
    // The ranking is replaced as a whole. The player's own entry is the same field that a finished
    // run overwrites.
    RankingStore::instance()->listInfinityRankingInfo = message->listInfinityRankingInfo;
    RankingStore::instance()->MyInfinityRankingInfo = message->MyInfinityRankingInfo;
}

}  // namespace halvard
