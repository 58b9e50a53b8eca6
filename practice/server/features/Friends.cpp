// Friends, requests to become one, and players who are watched.

#include "client/net/protocol/friends.h"
#include "client/game/store/FriendStore.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Teleports.h"

namespace halvard::practice {
namespace {

using Wish = FriendRequest;

// How a request ended, written to StateType as it leaves the list. The numbers travel to the
// client inside the record: Withdrawn is 2 and Declined follows it as 3.
enum State : uint32_t { Open, Withdrawn = 2, Declined };

constexpr uint32_t kTravelScroll = 303110011;

// A request is held twice, once in each player's list, and only the kind tells the two apart: Sent
// with the one who asked, Received with the one who was asked. So a search needs the kind as well
// as the cuid.
Rec<FriendReadyInfo> wishOf(Character& me, uint64_t cuid, Wish wish) {
    for (const auto& open : me.saved.listFriendReadyInfo)
        if (open->Gsn == cuid && open->RelationState == uint32_t(wish)) return open;
    return nullptr;
}

// Writes one side only. Whoever makes a request calls this twice, with the players swapped and the
// opposite kind, and checks for duplicates beforehand, as none are looked for here.
Rec<FriendReadyInfo> noteWish(Character& me, const Character& other, Wish wish) {
    const auto info = me.saved.listFriendReadyInfo.emplace_back(makeRec<FriendReadyInfo>());
    info->Gsn = other.cuid();
    info->NickName = other.name;
    info->RelationState = uint32_t(wish);
    info->RequireDT = Server::date();
    return info;
}

// The record outlives its place in the list, because `closed` still holds it. That lets the reply
// and the notice carry it with its final state.
Rec<FriendReadyInfo> closeWish(Character& me, uint64_t cuid, Wish wish, State state) {
    const auto closed = wishOf(me, cuid, wish);
    if (!closed) return nullptr;
    std::erase(me.saved.listFriendReadyInfo, closed);
    closed->StateType = state;
    return closed;
}

// Ends an open request on both sides. None, and this request is refused, if there is none.
Rec<FriendReadyInfo> endWish(Character& me, uint64_t cuid, Wish mine, State state) {
    // The caller's own side closes first. If it holds no such request, the refusal goes out here
    // and the other player's list stays untouched.
    const auto closed = closeWish(me, cuid, mine, state);
    if (!closed) return me.refuse(), nullptr;
    Character* other = me.server.character(cuid);
    NotiUpdateFriendRequireInfo notice;
    // What one side sent, the other received, so the kind is flipped. A decline closes a Received
    // request here and looks for a Sent one in the other player's list; a cancel does the reverse.
    notice.FriendReadyinfo =
        other ? closeWish(*other, me.cuid(), mine == Wish::Sent ? Wish::Received : Wish::Sent, state)
              : nullptr;
    if (notice.FriendReadyinfo) other->send(notice);
    return closed;
}

// Serves both friends and watched players, whose records share these fields. It is a snapshot: it
// ages until updateFriends takes it again at the next login.
void describe(auto& entry, const Character& other) {
    entry.NickName = other.name;
    entry.Cid = other.tid;
    entry.GamePlaying = other.client != nullptr;
    entry.LastConnDT = other.user().LastConnDT;
}

FriendInfoDataInfo& countsOf(Character& me) {
    auto& counts = me.saved.FriendInfoDatainfo;
    if (!counts) counts = makeRec<FriendInfoDataInfo>();
    return *counts;
}

// Makes the friendship in one list only, so accepting calls it once for each side. Requests with
// that player are dropped whatever their direction, and FriendCnt rises together with the list.
Rec<FriendInfo> befriend(Character& me, const Character& other) {
    std::erase_if(me.saved.listFriendReadyInfo, [&](const auto& wish) { return wish->Gsn == other.cuid(); });
    const auto info = me.saved.listFriendInfo.emplace_back(makeRec<FriendInfo>());
    info->Gsn = other.cuid();
    describe(*info, other);
    countsOf(me).FriendCnt += 1;
    return info;
}

// The count falls only when an entry was really removed, so asking twice to delete the same friend
// does not lower it twice.
bool unfriend(Character& me, uint64_t cuid) {
    if (!removeBy(me.saved.listFriendInfo, &FriendInfo::Gsn, cuid)) return false;
    countsOf(me).FriendCnt -= 1;
    return true;
}

// To all who list this character as a friend, and to all who watch it.
template <class ToFriends, class ToWatchers>
void announce(Character& me) {
    ToFriends toFriends;
    ToWatchers toWatchers;
    toFriends.ullCuid = toWatchers.ullCuid = me.cuid();
    // The lists searched are those of the others, not the character's own, since watching goes one
    // way and the watched player holds no record of it. Someone who is a friend and also watches
    // gets both notices.
    for (Character* other : me.server.online()) {
        if (findBy(other->saved.listFriendInfo, &FriendInfo::Gsn, me.cuid())) other->send(toFriends);
        if (findBy(other->saved.listAlertUserInfo, &AlertUserInfo::Cuid, me.cuid())) other->send(toWatchers);
    }
}

}  // namespace

ON_REQUEST(ReqFriendRequireAdd) {
    Character* other = me.server.character(*request.TargetNickName);
    if (!other || other == &me) return me.refuse(kNobodyOfThatName);
    // A request in either direction blocks a new one. If the other has already asked, the way to
    // friendship is to accept that request, not to send one back.
    if (findBy(me.saved.listFriendReadyInfo, &FriendReadyInfo::Gsn, other->cuid()) ||
        findBy(me.saved.listFriendInfo, &FriendInfo::Gsn, other->cuid()))
        return me.refuse();
    me.send(ResFriendRequireAdd{.FriendReadyinfo = noteWish(me, *other, Wish::Sent)});
    other->send(NotiUpdateFriendRequireInfo{.FriendReadyinfo = noteWish(*other, me, Wish::Received)});
}

ON_REQUEST(ReqFriendRequireAccept) {
    Character* other = me.server.character(*request.TargetGsn);
    // Only a received request can be accepted, so the sender cannot accept in the other's place.
    if (!other || !wishOf(me, request.TargetGsn, Wish::Received)) return me.refuse();
    // befriend also removes the request from the list it changes, so no endWish is needed here.
    // Each player is sent the record from their own list, which describes the other one.
    me.send(ResFriendRequireAccept{.Friendinfo = befriend(me, *other)});
    other->send(NotiUpdateFriendInfo{.Friendinfo = befriend(*other, me)});
}

ON_REQUEST(ReqFriendRequireDecline) {
    ResFriendRequireDecline reply;
    reply.FriendReadyinfo = endWish(me, request.TargetGsn, Wish::Received, Declined);
    // Without a record endWish has already refused, and a reply here would be a second answer to
    // the same request.
    if (reply.FriendReadyinfo) me.send(reply);
}

ON_REQUEST(ReqFriendRequireCancel) {
    ResFriendRequireCancel reply;
    reply.FriendReadyinfo = endWish(me, request.TargetGsn, Wish::Sent, Withdrawn);
    if (reply.FriendReadyinfo) me.send(reply);
}

ON_REQUEST(ReqFriendDelete) {
    if (!unfriend(me, request.TargetGsn)) return me.refuse();
    FriendInfoDataInfo& counts = countsOf(me);
    // Must read LastDeleteDT before it is overwritten below. If the last deletion was yesterday
    // and TodayDeleteCnt stood at 4, it goes to 0 and then to 1; a second deletion today makes it
    // 2.
    if (!isOfToday(*counts.LastDeleteDT)) counts.TodayDeleteCnt = 0;
    counts.TodayDeleteCnt += 1;
    counts.LastDeleteDT = Server::date();
    me.send(ResFriendDelete{.TargetGsn = request.TargetGsn});
    Character* other = me.server.character(*request.TargetGsn);
    // The reply has gone out by now, so an entry lacking on the other side is no error; there is
    // just nobody to notify.
    if (!other || !unfriend(*other, me.cuid())) return;
    other->send(NotiFriendDelete{.ullTargetCuid = me.cuid()});
}

ON_REQUEST(ReqFriendTeleport) {
    const Character* other = me.server.character(*request.FriendGsn);
    if (!other || !findBy(me.saved.listFriendInfo, &FriendInfo::Gsn, other->cuid()) || !mayFollow(me, *other))
        return me.refuse();
    ResFriendTeleport reply;
    // Payment comes after the checks and before the move: a teleport refused above costs nothing,
    // and one that cannot be paid for moves nobody.
    reply.UseItemInfo = me.spend(request.UseItemId, 1);
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport(other->stage->tid, other->position);
}

ON_REQUEST(ReqAlertUserAdd) {
    const Character* other = me.server.character(*request.TargetNickName);
    if (!other || other == &me) return me.refuse(kNobodyOfThatName);
    if (findBy(me.saved.listAlertUserInfo, &AlertUserInfo::Cuid, other->cuid())) return me.refuse();
    ResAlertUserAdd reply;
    // The reply and the saved list share this record, so filling it in through the reply also
    // fills in what is kept.
    reply.AlertUserinfo = me.saved.listAlertUserInfo.emplace_back(makeRec<AlertUserInfo>());
    reply.AlertUserinfo->Cuid = other->cuid();
    describe(*reply.AlertUserinfo, *other);
    me.send(reply);
}

ON_REQUEST(ReqAlertUserDelete) {
    if (!removeBy(me.saved.listAlertUserInfo, &AlertUserInfo::Cuid, request.ullTargetCuid))
        return me.refuse();
    me.send(ResAlertUserDelete{.ullTargetCuid = request.ullTargetCuid});
}

ON(loggingIn, updateFriends, Character& me, ResCharacterLogin&) {
    // The key is a pointer to a member, so one loop serves both lists although their ids have
    // different names. Players the server cannot find keep the description they had.
    const auto update = [&](auto& players, auto key) {
        for (const auto& player : players)
            if (const Character* other = me.server.character(uint64_t((*player).*key)))
                describe(*player, *other);
    };
    update(me.saved.listFriendInfo, &FriendInfo::Gsn);
    update(me.saved.listAlertUserInfo, &AlertUserInfo::Cuid);
    announce<NotiEnterFriendGameUser, NotiEnterAlertGameUser>(me);
}

ON(loggedOut, leaveFriends, Character& me) {
    announce<NotiExitFriendGameUser, NotiExitAlertGameUser>(me);
}

ON(gifts, giveTravelScrolls, Character& me) {
    me.gain(kTravelScroll, 5);
}

}  // namespace halvard::practice
