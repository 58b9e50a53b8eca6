// Founding a party, joining it, running it and leaving it. All members hear of every change by notices.

#include "practice/server/features/Party.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Teleports.h"

namespace halvard::practice {
namespace {

// Runs parties from invitation to end. Each member's Membership points to the shared Party, while
// open invitations wait in one list of the server. invite adds to that list, and joinInviter or
// declineInvitation takes from it; a party is founded only when the first guest accepts. Twice a
// second the tick compares what members look like with what was last told and sends the
// differences. Leaving and kicking both end in removeFrom and endIfAlone, which dissolves a party
// of one.
constexpr size_t kMostMembers = 5;

// Owned jointly by the Memberships of its members and gone with the last of them. Code that
// removes members must hold its own pointer meanwhile.
struct Party {
    uint32_t serial;
    std::vector<Character*> members;  // its leader first
    EPartyItemDistributionType lootRule{};
    // A target of 0 means that none is shared.
    uint32_t sharedTarget = 0, sharedStage = 0;
    // Only ever grows; whoseTurn takes it modulo the number of members.
    size_t turn = 0;  // counts what was found in turn

    template <class T>
    void sendAll(const T& notice, const Character* except = nullptr) const {
        for (Character* member : members)
            if (member != except) member->send(notice);
    }
};

// Stays open until it is answered or its sender leaves through leaveParty.
struct Invitation {
    Character *from, *to;
    uint32_t party;  // 0 for one that is still to be founded
};

struct Invitations {
    std::vector<Invitation> open;  // the newest last
};

struct Membership {
    std::shared_ptr<Party> party;
    double keptUntil = 0;   // while it is offline
    std::string toldState;  // as the others know it
    std::vector<Rec<BuffInfo>> toldBuffs;
};

// A reference, so that callers can found or clear a party through it.
std::shared_ptr<Party>& partyWith(Character& character) {
    return character.extra<Membership>().party;
}

bool leads(Character& me) {
    return partyWith(me) && partyWith(me)->members[0] == &me;
}

// None if there is none in the party of a character who leads it; the request is refused then.
Character* partyMemberUnder(Character& me, uint64_t cuid) {
    // Sends the refusal itself, so callers just return on null. The leader never finds itself here
    // and so cannot be kicked or made leader again.
    if (leads(me))
        for (Character* member : partyWith(me)->members)
            if (member != &me && member->cuid() == cuid) return member;
    return me.refuse(), nullptr;
}

Rec<PartyInfo> partyInfo(const Party& party) {
    auto info = makeRec<PartyInfo>();
    info->uiPartyGsn = party.serial;
    info->ucMaxPartyPlayerCount = kMostMembers;
    info->ullPartyMasterCuid = party.members[0]->cuid();
    info->ePartyItemDistributionType = party.lootRule;
    info->uiTargetShareSuid = party.sharedTarget;
    info->uiTargetShareStageID = party.sharedStage;
    for (const Character* member : party.members) {
        const auto player = info->PartyPlayerInfoList.emplace_back(playerInfo(*member));
        // Counted after the insertion, so the leader gets slot 0. The list of buffs is filled in
        // the same order.
        player->PartySlot = info->PartyPlayerInfoList.size() - 1;
        info->PartyPlayerBuffInfoList.push_back(buffInfo(*member));
    }
    return info;
}

// Whoever has sent the invitation that is answered now: the newest, unless the answer names another one.
Character* answeredInviter(Character& me, uint64_t sender, uint32_t party) {
    auto& open = me.server.extra<Invitations>().open;
    const auto isMeant = [&](const Invitation& one) {
        // A sender or party of 0 fits any invitation, as each kind of answer knows only one of the
        // two.
        return one.to == &me && (!sender || one.from->cuid() == sender) && (!party || one.party == party);
    };
    const auto found = std::find_if(open.rbegin(), open.rend(), isMeant);
    if (found == open.rend()) return nullptr;
    Character* inviter = found->from;
    // Drops all invitations from this inviter to this character, but keeps those of others. The
    // inviter is read before, since erasing makes the found position invalid.
    std::erase_if(open, [&](const Invitation& one) { return one.to == &me && one.from == inviter; });
    return inviter;
}

// The caller fills in what is particular to its notice; the sender is added here. The notice goes
// to the invited one, the reply to the inviter.
template <class Reply, class Notice>
void invite(Character& me, std::string_view name, Notice notice) {
    Character* other = onlineOther(me, name);
    if (!other) return me.refuse(kNobodyOfThatName);
    if (partyWith(*other)) return me.refuse();
    me.server.extra<Invitations>().open.push_back({&me, other, partyWith(me) ? partyWith(me)->serial : 0});
    notice.ullSenderCuid = me.cuid();
    notice.strSenderNickName = me.name;
    other->send(notice);
    Reply reply;
    reply.Success = true;
    me.send(reply);
}

// Into the party of whoever has invited it, which is founded if need be. None, and refused, if that cannot
// be.
Party* joinInviter(Character& me, uint64_t sender, uint32_t invitedTo) {
    // Uses up the invitation even if joining is refused below.
    Character* inviter = answeredInviter(me, sender, invitedTo);
    // An inviter without a party counts 0 members and passes. Four members leave room for one
    // more, five do not.
    if (!inviter || !inviter->client || isInRaidDungeon(*inviter) || partyWith(me) ||
        partyOf(*inviter).size() >= kMostMembers)
        return me.refuse(), nullptr;
    // Nobody is in a raid and a party at once by this way, so both leave theirs first.
    for (Character* member : {inviter, &me}) leaveRaid(*member);
    auto& party = partyWith(*inviter);
    // The party is a reference into the inviter's Membership, so this also enrols the inviter, as
    // leader.
    if (!party) party = std::make_shared<Party>(Party{me.server.newSerial(), {inviter}});
    party->members.push_back(&me);
    return (partyWith(me) = party).get();
}

// Since the invitation the inviter's party may have ended, or begun.
void tellOfNewcomer(const Character& me, const Party& party) {
    const auto info = partyInfo(party);
    // Two members mean that the party was founded just now, so the inviter needs all of it, not
    // only the newcomer.
    if (party.members.size() == 2) return party.members[0]->send(NotiCreateParty{.Partyinfo = info});
    NotiEnterParty notice;
    notice.uiPartyGsn = party.serial;
    // joinInviter appends, so the newcomer is last.
    notice.PartyPlayerinfo = info->PartyPlayerInfoList.back();
    notice.PartyPlayerBuffinfo = buffInfo(me);
    party.sendAll(notice, &me);
}

template <class Reply>
void declineInvitation(Character& me, uint64_t sender, uint32_t party) {
    // The result is ignored: declining an invitation that is gone succeeds too.
    answeredInviter(me, sender, party);
    Reply reply;
    reply.Success = true;
    me.send(reply);
}

template <class Reply>
void confirm(Character& me) {
    Reply reply;
    reply.bIsSuccess = true;
    me.send(reply);
}

// Forgets the told state and buffs along with the party. This may release the party, so the caller
// must hold a pointer to it.
void removeFrom(Party& party, Character& member) {
    std::erase(party.members, &member);
    member.extra<Membership>() = {};
}

void endIfAlone(const Party& party) {
    if (party.members.size() > 1) return;
    // Sent before the pointer is cleared, as the notice needs the remaining member still listed.
    party.sendAll(NotiDestroyParty{.uiPartyGsn = party.serial});
    partyWith(*party.members[0]) = nullptr;
}

void tellOfState(Character& member, const Party& party) {
    NotiUpdatePartyPlayerInfo notice;
    notice.uiPartyGsn = party.serial;
    notice.PartyPlayerinfo = playerInfo(member);
    // Comparing the packed bytes covers every field of the notice at once. The party's serial is
    // among them, so a new party always hears the state afresh.
    const std::string state = Packet::of(notice, notice.kind).bytes;
    if (std::exchange(member.extra<Membership>().toldState, state) != state) party.sendAll(notice, &member);
}

void tellOfBuffs(Character& member, const Party& party) {
    NotiBuffToParty notice;
    notice.ullCuid = member.cuid();
    // What is told now becomes the base of the next comparison. If A and B were told and the
    // member now has B and C, A goes out as ended and C as new, while B is left out.
    const auto before = std::exchange(member.extra<Membership>().toldBuffs, member.buffs);
    for (const auto& buff : before) {
        if (std::ranges::count(member.buffs, buff)) continue;
        // A copy, so that marking it as ended leaves the old record unchanged.
        const auto ended = notice.listBuffInfo.emplace_back(makeRec<BuffInfo>(*buff));
        ended->ActiveType = false;
        ended->BuffEndDT = Server::date(-1);  // the client's clock may be behind
    }
    for (const auto& buff : member.buffs)
        if (!std::ranges::count(before, buff)) notice.listBuffInfo.push_back(buff);
    if (!notice.listBuffInfo.empty()) party.sendAll(notice, &member);
}

// Also one who has joined.
void dropDeadTarget(Party& party, Server& server) {
    // The stage is looked up only if something is shared. A target no longer found there counts as
    // dead.
    const Unit* target =
        party.sharedTarget ? server.stage(party.sharedStage).find(party.sharedTarget) : nullptr;
    const bool isMember =
        std::ranges::any_of(party.members, [&](const Character* member) { return member == target; });
    // Stays shared only while it lives and is no member.
    if (!party.sharedTarget || (target && target->alive() && !isMember)) return;
    NotiTargetShareDie notice;
    notice.eTargetShareType = ETargetShareType::eTST_Party;
    // Cleared while being reported. The tick calls this once for each online member, and the next
    // call must find nothing left to tell.
    notice.uiSuid = std::exchange(party.sharedTarget, 0);
    notice.uiStageID = std::exchange(party.sharedStage, 0);
    party.sendAll(notice);
}

}  // namespace

Character* onlineOther(Character& me, std::string_view name) {
    // Null for an unknown name, for someone offline and for the character itself.
    Character* other = me.server.character(name);
    return other && other->client && other != &me ? other : nullptr;
}

// A copy, so callers may loop over it while the party changes. Empty without a party.
std::vector<Character*> partyOf(Character& me) {
    return partyWith(me) ? partyWith(me)->members : std::vector<Character*>();
}

Character& whoseTurn(Character& killer) {
    const auto party = partyWith(killer);
    if (!party || party->lootRule != EPartyItemDistributionType::ePIDT_Sequential) return killer;
    for (size_t i = 0; i < party->members.size(); ++i) {
        // Of three members with the turn at 0, the second is asked first, then the third, then the
        // leader. Those who are dead or in another stage are passed over and lose their turn.
        // After one full round without anyone fit, the killer gets it.
        Character& next = *party->members[++party->turn % party->members.size()];
        if (next.stage == killer.stage && next.alive()) return next;
    }
    return killer;
}

Rec<PartyPlayerInfo> playerInfo(const Character& member) {
    const auto player = makeRec<PartyPlayerInfo>();
    player->Cuid = member.cuid();
    player->NickName = member.name;
    player->Cid = member.tid;
    // Taken from the saved user, not from the stage, so it also works for a member who is in none.
    player->StageId = member.user().LastStageId;
    player->Positioninfo = positionInfo(member.position);
    CurrentHpInfo& health = *(player->CurrentHpinfo = makeRec<CurrentHpInfo>());
    health.CurrentHp = member.hp, health.CurrentMaxHp = member.maxHp;
    health.CurrentMp = member.mp, health.CurrentMaxMp = member.maxMp;
    return player;
}

Rec<PartyPlayerBuffInfo> buffInfo(const Character& member) {
    const auto buffs = makeRec<PartyPlayerBuffInfo>();
    buffs->BuffInfoList = member.buffs;
    return buffs;
}

ON(ticked, tellGroupsOfMembers, Server& server, float) {
    constexpr double kPause = 0.5;
    struct Clock {
        double next = 0;
    };
    double& next = server.extra<Clock>().next;
    if (server.time() < next) return;
    next = server.time() + kPause;
    for (Character* member : server.online()) {
        // Stands before the check for a party, so that characters without one are covered as well.
        tellRaidOfState(*member);
        const auto party = partyWith(*member);
        if (!party) continue;
        tellOfState(*member, *party);
        tellOfBuffs(*member, *party);
        dropDeadTarget(*party, server);
    }
}

// Ways in

ON_REQUEST(ReqInvitationCreateParty) {
    // Whoever has a party already must invite into it by the other request, which is for leaders.
    if (partyWith(me)) return me.refuse();
    NotiInvitationCreateParty notice;
    notice.uiMaxPartyMemberCont = kMostMembers;
    invite<ResInvitationCreateParty>(me, request.strTargetNickName, notice);
}

ON_REQUEST(ReqInvitationParty) {
    if (!leads(me)) return me.refuse();
    NotiInvitationParty notice;
    notice.uiPartyGsn = partyWith(me)->serial;
    invite<ResInvitationParty>(me, request.strTargetNickName, notice);
}

ON_REQUEST(ReqInvitationCreatePartyAccept) {
    const Party* party = joinInviter(me, request.ullSenderCuid, 0);
    if (!party) return;
    me.send(ResInvitationCreatePartyAccept{.Success = true, .PartyMasterChannel = Server::kChannel});
    // The newcomer gets the whole party after the reply; the others are told separately.
    me.send(NotiCreateParty{.Partyinfo = partyInfo(*party)});
    tellOfNewcomer(me, *party);
}

ON_REQUEST(ReqInvitationPartyAccpet) {
    // This answer names the party and not the sender, so any inviter of that party will do.
    const Party* party = joinInviter(me, 0, request.uiPartyGsn);
    if (!party) return;
    ResInvitationPartyAccpet reply;
    reply.Partyinfo = partyInfo(*party);
    reply.PartyMasterChannel = Server::kChannel;
    me.send(reply);
    tellOfNewcomer(me, *party);
}

ON_REQUEST(ReqInvitationCreatePartyRefusal) {
    declineInvitation<ResInvitationCreatePartyRefusal>(me, request.ullSenderCuid, 0);
}

ON_REQUEST(ReqInvitationPartyRefusal) {
    declineInvitation<ResInvitationPartyRefusal>(me, 0, request.uiPartyGsn);
}

// Ways out

void leaveParty(Character& me) {
    // Done even without a party, since an invitation may be open before one is founded.
    std::erase_if(me.server.extra<Invitations>().open,
                  [&](const Invitation& one) { return one.from == &me; });
    // Holds the party while removeFrom clears the Membership.
    const auto party = partyWith(me);
    if (!party) return;
    removeFrom(*party, me);
    NotiLeaveParty left;
    left.uiPartyGsn = party->serial;
    left.ullCuid = me.cuid();
    // Read after the removal: if A leaves A, B, C, the others learn that B leads now.
    left.ullPartyMasterCuid = party->members[0]->cuid();
    party->sendAll(left);
    endIfAlone(*party);
}

// A lost connection may come back.
ON(loggedOut, keepPlaceInParty, Character& me) {
    constexpr double kPatience = 120;  // seconds
    if (!partyWith(me)) return;
    me.extra<Membership>().keptUntil = me.server.time() + kPatience;
    me.server.after(kPatience, [&me] {
        // Each logout moves the deadline, which disarms older timers. Gone at 0, back at 50 and
        // gone again at 100, the timer of 120 finds a deadline of 220 and does nothing.
        if (!me.client && me.server.time() >= me.extra<Membership>().keptUntil) leaveParty(me);
    });
}

ON(loggingIn, comeBackToParty, Character& me, ResCharacterLogin&) {
    for (Character* other : me.account.characters)
        if (other != &me) leaveParty(*other);
    // Put off so that it does not run while the login reply is still being filled. The party is
    // looked up again then, as it may have ended.
    me.server.after(0, [&me] {
        if (!partyWith(me)) return;
        me.send(ResInvitationPartyAccpet{.Partyinfo = partyInfo(*partyWith(me))});
    });
}

ON_REQUEST(ReqLeaveParty) {
    if (!partyWith(me)) return me.refuse();
    ResLeaveParty reply;
    // Read first, because leaving clears the party.
    reply.uiPartyGsn = partyWith(me)->serial;
    leaveParty(me);
    me.send(reply);
}

ON_REQUEST(ReqPartyMemberKick) {
    Character* member = partyMemberUnder(me, request.ullCuid);
    if (!member) return;
    confirm<ResPartyMemberKick>(me);
    NotiPartyMemberKick notice;
    notice.ullCuid = member->cuid();
    const auto party = partyWith(me);
    // Sent before the removal so that the kicked member hears of it too.
    party->sendAll(notice);
    removeFrom(*party, *member);
    endIfAlone(*party);
}

// In a party

ON_REQUEST(ReqPartyMasterDelegate) {
    Character* member = partyMemberUnder(me, request.ullCuid);
    if (!member) return;
    auto& members = partyWith(me)->members;
    // The leader is whoever stands first, so a swap is enough: A, B, C with C chosen becomes C, B,
    // A.
    std::iter_swap(members.begin(), std::ranges::find(members, member));
    confirm<ResPartyMasterDelegate>(me);
    partyWith(me)->sendAll(NotiPartyMasterDelegate{.ullCuid = member->cuid()});
}

ON_REQUEST(ReqSetPartyItemDistributionType) {
    if (!leads(me)) return me.refuse();
    NotiSetPartyItemDistributionType notice;
    notice.ePartyItemDistributionType = partyWith(me)->lootRule = request.ePartyItemDistributionType;
    confirm<ResSetPartyItemDistributionType>(me);
    partyWith(me)->sendAll(notice);
}

ON_REQUEST(ReqPartyMemberTeleport) {
    const auto party = partyOf(me);
    // Without a party the list is empty and the search ends in a refusal.
    const auto member = std::ranges::find(party, *request.ullPartyMembeCuid, &Character::cuid);
    if (member == party.end() || *member == &me) return me.refuse();
    if (!(*member)->stage) return me.refuse(kNotOnline);
    if (!mayFollow(me, **member)) return me.refuse();
    ResPartyMemberTeleport reply;
    // Charged after all checks, so a refused teleport costs nothing.
    reply.UseItemInfo = me.spend(uint32_t(LowDataMgr::GetConfigValue("PartyTeleportCostItemID")),
                                 uint64_t(LowDataMgr::GetConfigValue("PartyTeleportCostItemCount")));
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport((*member)->stage->tid, me.server.placeNear((*member)->position, 2));
}

ON_REQUEST(ReqTargetShare) {
    const auto party = partyWith(me);
    // Must come before the check for a leader, as raid members may have no party. Below that check
    // the party is known to exist.
    if (request.eTargetShareType != ETargetShareType::eTST_Party) return shareRaidTarget(me, request);
    if (!leads(me)) return me.refuse();
    confirm<ResTargetShare>(me);
    NotiTargetShare notice;
    notice.eTargetShareType = request.eTargetShareType;
    // Remembered so that dropDeadTarget can withdraw it later.
    notice.uiSuid = party->sharedTarget = request.uiSuid;
    notice.uiStageID = party->sharedStage = request.uiStageID;
    party->sendAll(notice);
}

void teachMates(const Character& killer, const std::vector<Character*>& mates, const Unit& monster) {
    NotiMonsterDrop lesson;
    lesson.MonsterSuid = monster.suid;
    // Each mate gets the full experience of the monster; it is not divided.
    lesson.ullAddExp = lesson.ullDefaultAddExp = MonsterLowData::MonsterInfoList.find(monster.tid)->Exp;
    for (Character* mate : mates) {
        // The killer is left out here. Mates must be alive and in the same stage to learn or to
        // have the kill counted for their quests.
        if (mate == &killer || mate->stage != killer.stage || !mate->alive()) continue;
        lesson.PlayerSuid = mate->suid;
        mate->send(lesson);
        mate->gainExp(lesson.ullAddExp);
        countKill(*mate, monster);
    }
}

ON(killed, teachParty, Character& me, const Unit& monster) {
    // Without a party the list is empty and nobody is taught.
    teachMates(me, partyOf(me), monster);
}

ON_REQUEST(ReqPartyMoveToMasterChannel) {}  // there is only one

}  // namespace halvard::practice
