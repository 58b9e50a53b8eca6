/*
 * Applies server replies and notices about friend requests, friends and the alert list to
 * FriendStore, and passes the changes on through events, toasts and chat lines. A request becomes
 * a friend through beginFriendship, which also takes the answered request away, and a friendship
 * ends in endFriendship, which keeps the counters in step. Presence notices run through noteFriend
 * or noteAlertUser into notePresence, which serves both lists. Records are changed before an event
 * goes out, so a listener reads the new state.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/friends.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "engine/text/Text.h"

namespace halvard {

namespace {

void tellOfRequest(uint32_t text, const FriendReadyInfo& request) {
    // Players choose their nicknames, so tags in them are escaped before the name is put into the
    // toast text.
    const std::string name = escapeTags(request.NickName);
    UIMgr::ShowToastInfoMessagePanel(GetLocale(text, name), true);
}

// A null record changes nothing, so the request stays listed. The second argument picks the
// request to remove: Received when this player accepted, Sent when the other side did.
void beginFriendship(const Rec<FriendInfo>& newFriend, FriendRequest answered) {
    if (!newFriend) return;
    FriendStore::instance()->AddFriendInfo(newFriend);
    FriendStore::instance()->removeRequest(newFriend->Gsn, answered);
}

void endFriendship(uint64_t cuid, bool byPlayer) {
    const auto friends = FriendStore::instance();
    // Leaving here for an unlisted player keeps the counters right: a second message about the
    // same friend finds no entry and cannot lower FriendCnt twice.
    if (!removeBy(friends->FriendInfos, &FriendInfo::Gsn, cuid)) return;
    const auto counts = friends->FriendInfoDatainfo;
    counts->FriendCnt = saturatingAdd(*counts->FriendCnt, -1);
    // Only the player's own deletions count towards today's total. When the other side ends it,
    // FriendCnt alone goes down.
    if (byPlayer) {
        counts->TodayDeleteCnt = saturatingAdd(*counts->TodayDeleteCnt, 1);
        counts->LastDeleteDT = NetData::instance()->ServerTime().text();
    }
    fire(FriendUpdateEvent);
}

// None for a stranger, and for somebody whose entry has ended.
template <class Player>
Rec<Player> watchedPlayer(const Records<Player>& list, auto key, uint64_t cuid) {
    const auto player = findBy(list, key, cuid);
    return player && player->StateType == 0 ? player : nullptr;
}

Rec<FriendInfo> watchedFriend(uint64_t cuid) {
    return watchedPlayer(FriendStore::instance()->FriendInfos, &FriendInfo::Gsn, cuid);
}

void notePresence(const auto& player, bool isOnline, const Event<>& event, uint32_t title, bool tellsInChat) {
    if (!player) return;
    player->GamePlaying = isOnline;
    // Stamped on leaving only, and from the server's time rather than the local clock.
    if (!isOnline) player->LastConnDT = NetData::instance()->ServerTime().text();
    fire(event);
    // The setting silences the chat line alone; the record and the event have already been dealt
    // with.
    if (!tellsInChat) return;
    if (isOnline)
        ChatStore::instance()->AddEnterUserChatting(GetLocale(title), player->NickName);
    else
        ChatStore::instance()->DelEnterUserChatting(GetLocale(title), player->NickName);
}

void noteFriend(uint64_t cuid, bool isOnline) {
    constexpr uint32_t title = 10000035;
    // The chat line is on while the setting is 0; another value turns it off.
    notePresence(watchedFriend(cuid), isOnline, FriendUpdateEvent, title, get(Setting::ConnectNotice1) == 0);
}

void noteAlertUser(uint64_t cuid, bool isOnline) {
    constexpr uint32_t title = 10002228;
    // Alert entries are matched by Cuid, friends by Gsn, though both are compared with the cuid of
    // the notice.
    const auto player = watchedPlayer(FriendStore::instance()->AlertUserInfos, &AlertUserInfo::Cuid, cuid);
    notePresence(player, isOnline, AlertUpdateEvent, title, get(Setting::ConnectNotice2) == 0);
}

}  // namespace

// Requests

HANDLER(OnFriendRequireAdd, ResFriendRequireAdd) {
    constexpr uint32_t sent = 19000297;
    FriendStore::instance()->AddFriendReadyInfo(message->FriendReadyinfo);
    if (message->FriendReadyinfo) tellOfRequest(sent, *message->FriendReadyinfo);
}

HANDLER(OnFriendRequireCancel, ResFriendRequireCancel) {
    FriendStore::instance()->AddFriendReadyInfo(message->FriendReadyinfo);
}

HANDLER(OnFriendRequireDecline, ResFriendRequireDecline) {
    FriendStore::instance()->AddFriendReadyInfo(message->FriendReadyinfo);
}

HANDLER(OnNotiUpdateFriendRequireInfo, NotiUpdateFriendRequireInfo) {
    constexpr uint32_t open = 0, declined = 3;  // StateType
    constexpr uint32_t asksYou = 10004102, hasDeclined = 10004113;
    const auto& request = message->FriendReadyinfo;
    if (!request) return;
    FriendStore::instance()->AddFriendReadyInfo(request);
    // A request in a state other than these two is stored without a toast.
    if (request->StateType == open) tellOfRequest(asksYou, *request);
    if (request->StateType == declined) tellOfRequest(hasDeclined, *request);
}

// Friends

HANDLER(OnFriendRequireAccept, ResFriendRequireAccept) {
    beginFriendship(message->Friendinfo, FriendRequest::Received);
}

HANDLER(OnNotiUpdateFriendInfo, NotiUpdateFriendInfo) {
    beginFriendship(message->Friendinfo, FriendRequest::Sent);
}

HANDLER(OnFriendDelete, ResFriendDelete) {
    endFriendship(message->TargetGsn, true);
}

HANDLER(OnNotiFriendDelete, NotiFriendDelete) {
    endFriendship(message->ullTargetCuid, false);
}

HANDLER(OnFriendTeleport, ResFriendTeleport) {
    UIPanelCloser::OnCloseHUDFrontPanels();
    spend(message->UseItemInfo);
}

HANDLER(OnNotiEnterFriendGameUser, NotiEnterFriendGameUser) {
    noteFriend(message->ullCuid, true);
}

HANDLER(OnNotiExitFriendGameUser, NotiExitFriendGameUser) {
    noteFriend(message->ullCuid, false);
}

HANDLER(OnNotiEnterFriendGameUserList, NotiEnterFriendGameUserList) {
    // The flag is set directly instead of through notePresence, so ten friends online cost one
    // event and no chat lines. Strangers are skipped, and friends missing from the list keep their
    // state.
    for (uint64_t cuid : message->ullCuidList)
        if (const auto online = watchedFriend(cuid)) online->GamePlaying = true;
    fire(FriendUpdateEvent);
}

// The alert list

HANDLER(OnAlertUserAdd, ResAlertUserAdd) {
    FriendStore::instance()->AddAlertUserInfo(message->AlertUserinfo);
}

HANDLER(OnAlertUserDelete, ResAlertUserDelete) {
    FriendStore::instance()->DelAlertUserInfo(message->ullTargetCuid);
}

HANDLER(OnNotiEnterAlertGameUser, NotiEnterAlertGameUser) {
    noteAlertUser(message->ullCuid, true);
}

HANDLER(OnNotiExitAlertGameUser, NotiExitAlertGameUser) {
    noteAlertUser(message->ullCuid, false);
}

}  // namespace halvard
