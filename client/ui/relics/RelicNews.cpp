/*
 * Decides whether the state of the relics must be fetched from the server, and answers the caller
 * at once when it need not or may not be.
 */
#include "client/ui/relics/RelicNews.h"

#include "client/game/requests/ServerCall.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/RelicStore.h"
#include "client/ui/teleport/TeleportLogic.h"

namespace halvard {

void WarPossessionHelper::OnGetServerHolyThingList(uint32_t RefreshSecond, Action<bool> CallBack) {
    if (!isContentsOpen() || !isPossibleWarPossessionGuildLevel() || UILogic::IsInterServer())
        return CallBack(false);
    const bool isHeld = !RelicStore::instance()->listMonsterHpInfo.empty();
    // An empty monster list is never fresh: the request then goes out even if GetRefreshTime
    // raises no flag.
    if (!UILogic::GetRefreshTime(RefreshSecond, "OnGetServerHolyThingList").isFlag && isHeld)
        return CallBack(true);
    MClient::GuildGetHolyThingMonsterData(UILogic::replyTo(CallBack));
}

}  // namespace halvard
