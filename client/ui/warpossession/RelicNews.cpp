/*
 * Gets the list of holy things from the server, unless the player may not take part or the list
 * held will still do.
 */
#include "client/game/requests/HolyThingRequests.h"
#include "client/game/rules/shared/RefreshTime.h"
#include "client/game/rules/shared/ServerCall.h"
#include "client/game/rules/warpossession/WarPossessionHelper.h"
#include "client/game/store/HolyThingStore.h"
#include "client/net/protocol/holy_things.h"
#include "client/ui/teleport/TeleportLogic.h"

namespace halvard {

void WarPossessionHelper::OnGetServerHolyThingList(uint32_t RefreshSecond, Action<bool> CallBack) {
    if (!isContentsOpen() || !isPossibleWarPossessionGuildLevel() || UILogic::IsInterServer())
        return CallBack(false);
    const bool isHeld = !HolyThingStore::instance()->listMonsterHpInfo.empty();
    // GetRefreshTime comes before isHeld in the condition, so it is called even with an empty
    // store. With nothing held a request goes out whatever the flag says.
    if (!UILogic::GetRefreshTime(RefreshSecond, "OnGetServerHolyThingList").isFlag && isHeld)
        return CallBack(true);
    MClient::GuildGetHolyThingMonsterData(UILogic::replyTo(CallBack));
}

}  // namespace halvard
