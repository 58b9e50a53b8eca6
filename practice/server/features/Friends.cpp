// Asking for friendship, and granting it.

#include "client/net/protocol/friends.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {
namespace {

enum class Wish : uint32_t { Sent, Received };

bool lists(const auto& records, const Character& other) {
    return std::ranges::any_of(records, [&](const auto& record) { return record->Gsn == other.cuid(); });
}

Rec<FriendReadyInfo> noteWish(Character& me, const Character& other, Wish wish) {
    const auto info = me.saved.listFriendReadyInfo.emplace_back(makeRec<FriendReadyInfo>());
    info->Gsn = other.cuid();
    info->NickName = other.name;
    info->RelationState = uint32_t(wish);
    info->RequireDT = Server::date();
    return info;
}

Rec<FriendInfo> befriend(Character& me, const Character& other) {
    std::erase_if(me.saved.listFriendReadyInfo, [&](const auto& wish) { return wish->Gsn == other.cuid(); });
    const auto info = me.saved.listFriendInfo.emplace_back(makeRec<FriendInfo>());
    info->Gsn = other.cuid();
    info->NickName = other.name;
    info->Cid = other.tid;
    info->GamePlaying = other.client != nullptr;
    info->LastConnDT = other.user().LastConnDT;
    return info;
}

}  // namespace

ON_REQUEST(ReqFriendRequireAdd) {
    Character* other = me.server.character(*request.TargetNickName);
    if (!other || other == &me) return me.refuse(kNobodyOfThatName);
    if (lists(me.saved.listFriendReadyInfo, *other) || lists(me.saved.listFriendInfo, *other))
        return me.refuse();
    ResFriendRequireAdd reply;
    reply.FriendReadyinfo = noteWish(me, *other, Wish::Sent);
    me.send(reply);
    NotiUpdateFriendRequireInfo notice;
    notice.FriendReadyinfo = noteWish(*other, me, Wish::Received);
    other->send(notice);
}

ON_REQUEST(ReqFriendRequireAccept) {
    Character* other = me.server.character(*request.TargetGsn);
    const auto isAsked = [&](const auto& wish) {
        return wish->Gsn == request.TargetGsn && wish->RelationState == uint32_t(Wish::Received);
    };
    if (!other || std::ranges::none_of(me.saved.listFriendReadyInfo, isAsked)) return me.refuse();
    ResFriendRequireAccept reply;
    reply.Friendinfo = befriend(me, *other);
    me.send(reply);
    NotiUpdateFriendInfo notice;
    notice.Friendinfo = befriend(*other, me);
    other->send(notice);
}

}  // namespace halvard::practice
