/*
 * Answers questions about the party from the stores and passes the player's wishes to the server.
 * An invitation runs from PartyInvitation, which checks what the client can know, through
 * inviteOrFoundParty, which chooses between inviting and founding, to ServerInviteParty or
 * ServerCreateParty, which look at the stage before they send. None of these functions changes a
 * store itself; the Server functions send a request and hand the callback to replyTo.
 */
#include "client/game/rules/party/PartyLogic.h"

#include "client/data/Locale.h"
#include "client/game/requests/PartyRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/units.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"

namespace halvard::UILogic {

namespace {

constexpr uint32_t cannotInviteHere = 10004811, cannotAcceptHere = 10004812;

// True means that the caller must stop; the player has already been told the reason.
bool isRefusedHere(uint32_t reason) {
    if (!UIGuildHelper::IsGuildDungeonStage()) return false;
    tellPlayer(reason);
    return true;
}

}  // namespace

bool IsPartyLeader() {
    const auto party = PartyStore::instance()->m_PartyInfo;
    return party && party->ullPartyMasterCuid == NetData::instance()->MainUserInfo->Cuid;
}

// An id of 0 is turned away before any list is searched. The guild's list counts only while
// m_GuildInfo is there.
bool IsPartyGuildMemberCheck(uint64_t inCuid) {
    if (inCuid == 0) return false;
    if (PartyStore::instance()->member(inCuid)) return true;
    const auto guild = GuildStore::instance();
    return guild->m_GuildInfo && findBy(guild->GuildMemberInfos, &GuildMemberInfo::unit_gsn, inCuid);
}

void PartyInvitation(const std::string& inTarget) {
    constexpr uint32_t notOneself = 10004213, onlyTheMaster = 10004214, isBlocked = 19000290,
                       invited = 10004222;
    if (NetData::instance()->MyUnitInfo->NickName == inTarget) return tellPlayer(notOneself);
    // IsPartyLeader is false without a party too, so the party is checked first; otherwise a
    // player without one could never found it this way.
    if (PartyStore::instance()->m_PartyInfo && !IsPartyLeader()) return refuseWith(onlyTheMaster);
    if (ChatStore::instance()->isBlocked(inTarget)) return refuseWith(isBlocked);

    inviteOrFoundParty(inTarget, [] { tellPlayer(invited); });
}

void inviteOrFoundParty(const std::string& nickname, Action<> callback) {
    constexpr uint8_t partySize = 5;
    constexpr uint32_t leaveRaidQuestion = 10004934;
    // Holds copies of the nickname and the callback, so it can still run after this function has
    // returned. Whether there is a party is looked up only when it runs, so a party joined while
    // the question was open gets an invitation instead of a second founding.
    const auto invite = [=] {
        if (PartyStore::instance()->m_PartyInfo)
            ServerInviteParty(nickname, callback);
        else
            ServerCreateParty(partySize, EPartyItemDistributionType::ePIDT_Sequential, nickname, callback);
    };
    // Inside a guild dungeon the question would be pointless: both server calls refuse there, so
    // the invitation goes straight on to that refusal.
    if (GuildStore::instance()->m_sGuildRaidInfo && !UIGuildHelper::IsGuildDungeonStage())
        askPlayer(GetLocale(leaveRaidQuestion), invite);
    else
        invite();
}

void ServerCreateParty(uint8_t ucMaxPartyMemberCount, EPartyItemDistributionType rule,
                       const std::string& strTargetNickName, Action<> callback) {
    if (isRefusedHere(cannotInviteHere)) return;
    MClient::InvitationCreateParty(ucMaxPartyMemberCount, rule, strTargetNickName,
                                   replyTo(callback, Wait::Unchecked));
}

void ServerCreatePartyAccept(uint64_t SenderCuid, Action<> callback) {
    if (isRefusedHere(cannotAcceptHere)) return;
    MClient::InvitationCreatePartyAccept(SenderCuid, replyTo(callback, Wait::Unchecked));
}

void ServerInviteParty(const std::string& TargetNickName, Action<> callback) {
    if (isRefusedHere(cannotInviteHere)) return;
    MClient::InvitationParty(TargetNickName, replyTo(callback, Wait::Unchecked));
}

void ServerInvitePartyAccept(uint32_t PartyGsn, Action<> callback) {
    if (isRefusedHere(cannotAcceptHere)) return;
    MClient::InvitationPartyAccpet(PartyGsn, replyTo(callback, Wait::Unchecked));
}

// Unlike accepting, refusing is not held back in a guild dungeon, so an invitation can still be
// turned down there.
void ServerCreatePartyRefusal(uint64_t SenderCuid, Action<> callback) {
    MClient::InvitationCreatePartyRefusal(SenderCuid, replyTo(callback, Wait::Unchecked));
}

void ServerInvitePartyRefusal(uint32_t PartyGsn, Action<> callback) {
    MClient::InvitationPartyRefusal(PartyGsn, replyTo(callback, Wait::Unchecked));
}

void ServerLeaveParty(Action<> callback) {
    // Outside a party the callback does not run either, so a caller must not wait for it.
    if (const auto party = PartyStore::instance()->m_PartyInfo)
        MClient::LeaveParty(party->uiPartyGsn, replyTo(callback, Wait::Unchecked));
}

void ServerPartyMemberTeleport(uint64_t ullPartyMembeCuid, Action<> callback) {
    MClient::PartyMemberTeleport(ullPartyMembeCuid, replyTo(callback));
}

void ServerSetPartyItemDistributionType(uint32_t uiPartyGsn, EPartyItemDistributionType rule,
                                        Action<> callback) {
    MClient::SetPartyItemDistributionType(uiPartyGsn, rule, replyTo(callback));
}

void ServerPartyMemberKick(uint32_t uiPartyGsn, uint64_t ullCuid, Action<> callback) {
    MClient::PartyMemberKick(uiPartyGsn, ullCuid, replyTo(callback));
}

void ServerPartyMasterDelegate(uint32_t uiPartyGsn, uint64_t ullCuid, Action<> callback) {
    MClient::PartyMasterDelegate(uiPartyGsn, ullCuid, replyTo(callback));
}

}  // namespace halvard::UILogic
