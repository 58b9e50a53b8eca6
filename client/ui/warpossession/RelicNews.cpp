#include "client/game/requests/HolyThingRequests.h"
#include "client/game/rules/shared/RefreshTime.h"
#include "client/game/rules/shared/ServerCall.h"
#include "client/game/rules/warpossession/WarPossessionHelper.h"
#include "client/ui/teleport/TeleportLogic.h"

namespace halvard {

void WarPossessionHelper::OnGetServerHolyThingList(uint32_t RefreshSecond, Action<bool> CallBack) {
    if (!isContentsOpen() || !isPossibleWarPossessionGuildLevel() || UILogic::IsInterServer())
        return CallBack(false);
    if (!UILogic::GetRefreshTime(RefreshSecond, "OnGetServerHolyThingList").isFlag) return CallBack(true);
    MClient::GuildGetHolyThingMonsterData(UILogic::replyTo(CallBack));
}

}  // namespace halvard
