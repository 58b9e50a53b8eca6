/*
 * Asks the server for dungeon records and the list of dungeons, and hands the caller's callback on
 * to the reply.
 */
#include "client/game/rules/dungeons/DungeonCalls.h"

#include "client/game/requests/DungeonRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/store/DungeonStore.h"

namespace halvard {

void UILogic::UnitDungeonInfoList(Action<bool> callback) {
    MClient::GetUnitDungeonInfos(replyTo(callback));
}

void UILogic::ServerGetDungeonInfoList(Action<bool> SuccessCb) {
    // With a list at hand the callback runs before this function returns.
    if (!DungeonStore::instance()->m_DungeonInfoList.empty()) return SuccessCb(true);
    MClient::DungeonInfoList(replyTo(SuccessCb, Wait::Unchecked));
}

}  // namespace halvard
