/*
 * Carries out what the player can do with friends and watched players. Each action first checks
 * what can be known here, such as whether the friend is online, and says why it refuses. Those
 * that delete or travel then ask the player, and only the answer sends the request. The toasts
 * that confirm them wait for the reply to the request.
 */
#include "client/ui/friends/FriendActions.h"

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/FriendRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/friends/FriendLogic.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/friends.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/hero/Hindrances.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

using UILogic::replyTo;

constexpr auto kUnchecked = UILogic::Wait::Unchecked;

// For what only somebody who is online can be asked.
bool isThere(const FriendInfo& who, uint32_t refusal) {
    // The refusal is told here, so callers simply stop on false.
    if (!who.GamePlaying) refuseWith(refusal);
    return who.GamePlaying;
}

// A request that is confirmed with a toast.
auto tells(uint32_t success) {
    return replyTo([success] { tellPlayer(success); }, kUnchecked);
}

// The order of the members matters: tid and name are initialised from row, so it must stay first.
// Without a row, tid is 0 and the name falls back to a fixed word.
struct TeleportScroll {
    const Row<ItemLowData::ItemInfoInfo> row = LowDataMgr::GetItemInfo_ItymType(30311);
    const uint32_t tid = row ? row->TID : 0;
    const std::string name = row ? GetLocale(row->ItemName) : "주문서";
};

void travel(uint64_t cuid) {
    constexpr uint32_t needed = 19000410, arrives = 10004121;
    const TeleportScroll scroll;
    // This runs after the player's answer, because what allowed the journey when the question
    // opened may have changed since.
    if (!UILogic::isActionPossibleCheck_Move(true, true) || !UILogic::mayTeleport()) return;
    if (InventoryStore::instance()->GetItemCount(scroll.tid) == 0) return refuseWith(needed, scroll.name);
    const auto confirm = [] {
        tellPlayer(arrives);
        // The pause begins with the reply and not with the sending; travelTo does nothing while it
        // lasts.
        UILogic::startTeleportPause();
    };
    MClient::FriendTeleport(cuid, scroll.tid, replyTo(confirm, kUnchecked));
}

}  // namespace

void askForFriendship(const std::string& nickname) {
    constexpr uint32_t isBlocked = 19000223;
    // A blocked name is refused here, and no request goes out.
    if (ChatStore::instance()->isBlocked(nickname)) return refuseWith(isBlocked);
    UILogic::Server_FriendRequireAdd(nickname, {});
}

void endFriendship(const FriendInfo& who) {
    constexpr uint32_t enoughToday = 10004112, question = 10004108, ended = 19000216;
    const auto counts = FriendStore::instance()->FriendInfoDatainfo;
    const int64_t limit = LowDataMgr::GetConfigValue("FirendDeleteDailyCount");
    // Without the day's counts the limit cannot be checked, so nothing happens.
    if (!counts) return;
    // The limit itself is already too many: with a limit of 5, a player who has ended 4
    // friendships today may end one more, and after 5 is refused.
    if (counts->TodayDeleteCnt >= limit) return refuseWith(enoughToday);
    // The name is escaped so that tags in it are not read as markup. The answer keeps a copy of
    // the id, since who is only a reference and may be gone when the player replies.
    askPlayer(
        GetLocale(question, escapeTags(who.NickName), *counts->TodayDeleteCnt, limit),
        [cuid = *who.Gsn] { MClient::FriendDelete(cuid, tells(ended)); }, GetLocale(texts::notice));
}

void inviteToParty(const FriendInfo& who) {
    constexpr uint32_t isAway = 19000521;
    if (isThere(who, isAway)) UILogic::PartyInvitation(who.NickName);
}

void whisperTo(const FriendInfo& who) {
    constexpr uint32_t isAway = 19000218;
    if (isThere(who, isAway)) UIMgr::Open<ChattingPanel>({*who.NickName});
}

void travelTo(const FriendInfo& who) {
    constexpr uint32_t isAway = 19000522, title = 10000447, question = 10004120;
    // An absent friend is told with a toast, while a running pause ends the tap silently.
    if (!isThere(who, isAway) || UILogic::isTeleportPaused()) return;
    askPlayer(
        GetLocale(question, TeleportScroll().name), [cuid = *who.Gsn] { travel(cuid); }, GetLocale(title));
}

void watch(const std::string& nickname) {
    // The reply has nothing to do here, so no toast of success comes from this call.
    MClient::AlertUserAdd(nickname, replyTo([] {}, kUnchecked));
}

void stopWatching(const AlertUserInfo& who) {
    constexpr uint32_t question = 10004111, stopped = 10004122;
    // As with ending a friendship, the name is escaped and the id copied for the later answer.
    askPlayer(
        GetLocale(question, escapeTags(who.NickName)),
        [cuid = *who.Cuid] { MClient::AlertUserDelete(cuid, tells(stopped)); }, GetLocale(texts::notice));
}

}  // namespace halvard
