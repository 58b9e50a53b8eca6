// Founding a party, joining it and leaving it.

#include "practice/server/features/Party.h"

#include "client/net/protocol/party.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

constexpr size_t kPartySize = 5;

struct Party {
    uint32_t serial;
    std::vector<Character*> members;
};

struct Membership {
    std::shared_ptr<Party> party;
    Character* invitedBy = nullptr;
};

std::shared_ptr<Party>& partyWith(Character& character) {
    return character.extra<Membership>().party;
}

Rec<PartyInfo> partyInfo(const Party& party) {
    auto info = makeRec<PartyInfo>();
    info->uiPartyGsn = party.serial;
    info->ucMaxPartyPlayerCount = kPartySize;
    info->ullPartyMasterCuid = party.members[0]->cuid();
    for (const Character* member : party.members) {
        const auto player = makeRec<PartyPlayerInfo>();
        player->Cuid = member->cuid();
        player->NickName = member->name;
        player->Cid = member->tid;
        player->StageId = member->user().LastStageId;
        player->PartySlot = info->PartyPlayerInfoList.size();
        player->Positioninfo = positionInfo(member->position);
        CurrentHpInfo& health = *(player->CurrentHpinfo = makeRec<CurrentHpInfo>());
        health.CurrentHp = member->hp, health.CurrentMaxHp = member->maxHp;
        health.CurrentMp = member->mp, health.CurrentMaxMp = member->maxMp;
        info->PartyPlayerInfoList.push_back(player);
        info->PartyPlayerBuffInfoList.push_back(makeRec<PartyPlayerBuffInfo>());
    }
    return info;
}

template <class Reply, class Notice>
void invite(Character& me, std::string_view name, Notice notice) {
    Character* other = onlineOther(me, name);
    if (!other) return me.refuse(kNobodyOfThatName);
    if (partyWith(*other)) return me.refuse();
    other->extra<Membership>().invitedBy = &me;
    notice.ullSenderCuid = me.cuid();
    notice.strSenderNickName = me.name;
    other->send(notice);
    Reply reply;
    reply.Success = true;
    me.send(reply);
}

// Into the party of whoever has invited it, which is founded if need be. None, and refused, if that cannot
// be.
Party* joinInviter(Character& me) {
    Character* inviter = std::exchange(me.extra<Membership>().invitedBy, nullptr);
    if (!inviter || !inviter->client || partyWith(me) || partyOf(*inviter).size() >= kPartySize)
        return me.refuse(), nullptr;
    auto& party = partyWith(*inviter);
    if (!party) party = std::make_shared<Party>(Party{me.server.newSerial(), {inviter}});
    party->members.push_back(&me);
    return (partyWith(me) = party).get();
}

}  // namespace

Character* onlineOther(Character& me, std::string_view name) {
    Character* other = me.server.character(name);
    return other && other->client && other != &me ? other : nullptr;
}

std::vector<Character*> partyOf(Character& me) {
    return partyWith(me) ? partyWith(me)->members : std::vector<Character*>();
}

ON_REQUEST(ReqInvitationCreateParty) {
    if (partyWith(me)) return me.refuse();
    NotiInvitationCreateParty notice;
    notice.uiMaxPartyMemberCont = kPartySize;
    invite<ResInvitationCreateParty>(me, request.strTargetNickName, notice);
}

ON_REQUEST(ReqInvitationParty) {
    if (!partyWith(me)) return me.refuse();
    NotiInvitationParty notice;
    notice.uiPartyGsn = partyWith(me)->serial;
    invite<ResInvitationParty>(me, request.strTargetNickName, notice);
}

ON_REQUEST(ReqInvitationCreatePartyAccept) {
    const Party* party = joinInviter(me);
    if (!party) return;
    ResInvitationCreatePartyAccept reply;
    reply.Success = true;
    reply.PartyMasterChannel = 1;
    me.send(reply);
    NotiCreateParty notice;
    notice.Partyinfo = partyInfo(*party);
    for (Character* member : party->members) member->send(notice);
}

ON_REQUEST(ReqInvitationPartyAccpet) {
    const Party* party = joinInviter(me);
    if (!party) return;
    ResInvitationPartyAccpet reply;
    reply.Partyinfo = partyInfo(*party);
    reply.PartyMasterChannel = 1;
    me.send(reply);
    NotiEnterParty notice;
    notice.uiPartyGsn = party->serial;
    notice.PartyPlayerinfo = reply.Partyinfo->PartyPlayerInfoList.back();
    notice.PartyPlayerBuffinfo = makeRec<PartyPlayerBuffInfo>();
    for (Character* member : party->members)
        if (member != &me) member->send(notice);
}

ON(loggedOut, leaveParty, Character& me) {
    const auto party = std::exchange(partyWith(me), nullptr);
    if (!party) return;
    std::erase(party->members, &me);
    NotiLeaveParty left;
    NotiDestroyParty ended;
    left.uiPartyGsn = ended.uiPartyGsn = party->serial;
    left.ullCuid = me.cuid();
    left.ullPartyMasterCuid = party->members[0]->cuid();
    for (Character* member : party->members) member->send(left);
    if (party->members.size() > 1) return;
    party->members[0]->send(ended);
    partyWith(*party->members[0]) = nullptr;
}

ON_REQUEST(ReqLeaveParty) {
    if (!partyWith(me)) return me.refuse();
    ResLeaveParty reply;
    reply.uiPartyGsn = partyWith(me)->serial;
    leaveParty(me);
    me.send(reply);
}

}  // namespace halvard::practice
