
/*
 * Keeps the held party in step with the server, from invitation to leaving, and shares targets
 * within a party or guild raid. Answers to the player's own requests are mostly empty, because the
 * change itself arrives as a notice. Handlers change PartyStore first and then fire a party event
 * that says what happened. Joining a party ends a guild raid, so the raid is dropped before the
 * party is stored. Notices about members do nothing while no party is held.
 */
#include "client/base/EventListner.h"
#include "client/data/FieldStages.h"
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/requests/PartyRequests.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/handlers/News.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

// Writes the target to the group it is shared with; a suid and stage of 0 clear it.
void shareTarget(ETargetShareType with, uint32_t suid, uint32_t stage) {
    auto give = [&](const auto& group) {
        if (!group) return;
        group->uiTargetShareSuid = suid;
        group->uiTargetShareStageID = stage;
    };
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo;
    if (with == ETargetShareType::eTST_Party) give(PartyStore::instance()->m_PartyInfo);
    if (with == ETargetShareType::eTST_GuildRaid) give(raid);
    // Within a raid, just the party that lists the player's own character gets the target, and the
    // other parties keep theirs.
    if (with != ETargetShareType::eTST_GuildRaidParty || !raid) return;
    for (const auto& party : raid->sGuildRaidPartyInfoList)
        if (findBy(party->PartyPlayerInfoList, &PartyPlayerInfo::Cuid,
                   NetData::instance()->MainUserInfo->Cuid))
            give(party);
}

namespace PartyText {
constexpr uint32_t hasJoined = 10004202, hasLeft = 10004203, isMaster = 10004204, youJoined = 10004207,
                   youWereKicked = 10004209, raidEnded = 10004933, followMaster = 19000640;
}

// Null while the character is in no party.
Rec<PartyInfo> heldParty() {
    return PartyStore::instance()->m_PartyInfo;
}

void tellOfPartyMember(uint32_t text, const Rec<PartyPlayerInfo>& member) {
    // The lookup of a member may give null, and then nothing is said. Tags in the name are escaped
    // so that it shows as plain text.
    if (member) announce(GetLocale(text, escapeTags(member->NickName)));
}

// False if the character is in no raid.
bool leaveRaidForParty() {
    const auto guild = GuildStore::instance();
    if (!guild->m_sGuildRaidInfo) return false;
    // Dropped before the event, so listeners no longer find a raid.
    guild->DropGuildRaid();
    fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnLeave);
    return true;
}

void joinParty(const Rec<PartyInfo>& party) {
    PartyStore::instance()->join(party);
    UIPanelCloser::Close<UIPartyNoticePopup>();  // of somebody else, whom the player can follow no more
}

void offerMastersChannel(uint32_t channel) {
    // The question makes sense only if the player's last stage is baltStage and the master is on
    // another channel. With both on channel 3, nothing is asked.
    if (NetData::instance()->MainUserInfo->LastStageId != baltStage) return;
    if (StageStore::instance()->StageChannelId == channel) return;
    askPlayer(GetLocale(PartyText::followMaster), &MClient::PartyMoveToMasterChannel);
}

}  // namespace

// What these have changed comes as a notice.
HANDLER(OnInvitationCreateParty, ResInvitationCreateParty) {}
HANDLER(OnInvitationCreatePartyRefusal, ResInvitationCreatePartyRefusal) {}
HANDLER(OnInvitationParty, ResInvitationParty) {}
HANDLER(OnInvitationPartyRefusal, ResInvitationPartyRefusal) {}
HANDLER(OnSetPartyItemDistributionType, ResSetPartyItemDistributionType) {}
HANDLER(OnPartyMemberKick, ResPartyMemberKick) {}
HANDLER(OnPartyMasterDelegate, ResPartyMasterDelegate) {}

// Ways in

HANDLER(OnNotiInvitationCreateParty, NotiInvitationCreateParty) {
    fire(InvitationCreateParty, message);
}

HANDLER(OnNotiInvitationParty, NotiInvitationParty) {
    fire(InvitationParty, message);
}

HANDLER(OnInvitationCreatePartyAccept, ResInvitationCreatePartyAccept) {
    offerMastersChannel(message->PartyMasterChannel);
}

HANDLER(OnNotiCreateParty, NotiCreateParty) {
    if (!message->Partyinfo) return;
    // The chat line appears only if there was a raid to end.
    if (leaveRaidForParty()) ChatStore::instance()->AddSystemChatting(GetLocale(PartyText::raidEnded));
    // Taken before the record is handed to the store, so the greetings below do not depend on what
    // joining does to the list.
    const auto founders = message->Partyinfo->PartyPlayerInfoList;
    joinParty(message->Partyinfo);
    for (const auto& member : founders) tellOfPartyMember(PartyText::hasJoined, member);
    fire(CreateParty);
}

HANDLER(OnInvitationPartyAccpet, ResInvitationPartyAccpet) {
    // Without a party the request fails before the raid is given up.
    if (!message->Partyinfo) return RecvHandler::failRequest();
    leaveRaidForParty();
    joinParty(message->Partyinfo);
    fire(UpdateParty, ePartyEvent::OnInvitationPartyAccpet);
    // After a reconnect the party is restored and redrawn, but the player is neither greeted nor
    // asked to follow the master again.
    if (UILogic::IsReconnectTrying()) return;  // who is in it still
    ChatStore::instance()->AddSystemChatting(GetLocale(PartyText::youJoined));
    offerMastersChannel(message->PartyMasterChannel);
}

HANDLER(OnNotiEnterParty, NotiEnterParty) {
    if (!heldParty() || !message->PartyPlayerinfo) return;
    PartyStore::instance()->addMember(message->PartyPlayerinfo, message->PartyPlayerBuffinfo);
    tellOfPartyMember(PartyText::hasJoined, message->PartyPlayerinfo);
    fire(UpdateParty, ePartyEvent::OnNotiEnterParty);
}

// Ways out

HANDLER(OnLeaveParty, ResLeaveParty) {
    PartyStore::instance()->DropParty();
    fire(UpdateParty, ePartyEvent::OnLeaveParty);
}

HANDLER(OnNotiDestroyParty, NotiDestroyParty) {
    PartyStore::instance()->DropParty();
    fire(UpdateParty, ePartyEvent::OnNotiDestroyParty);
}

HANDLER(OnNotiLeaveParty, NotiLeaveParty) {
    const auto store = PartyStore::instance();
    if (!store->m_PartyInfo) return;
    store->m_PartyInfo->ullPartyMasterCuid = message->ullPartyMasterCuid;
    // Told before the removal, because the name comes from the member's record in the store.
    tellOfPartyMember(PartyText::hasLeft, store->member(message->ullCuid));
    store->removeMember(message->ullCuid);
    fire(UpdateParty, ePartyEvent::OnNotiLeaveParty);
}

HANDLER(OnNotiPartyMemberKick, NotiPartyMemberKick) {
    // If the player is the one kicked, the whole party is dropped; otherwise one member is
    // removed. The event at the end serves both cases.
    if (message->ullCuid == NetData::instance()->MainUserInfo->Cuid) {
        PartyStore::instance()->DropParty();
        tellPlayer(PartyText::youWereKicked);
    } else {
        if (!heldParty()) return;
        PartyStore::instance()->removeMember(message->ullCuid);
    }
    fire(UpdateParty, ePartyEvent::OnNotiPartyMemberKick);
}

// In a party

HANDLER(OnNotiUpdatePartyPlayerInfo, NotiUpdatePartyPlayerInfo) {
    const auto& state = message->PartyPlayerinfo;
    if (!heldParty() || !state) return;
    // A known member is updated in part: the stage is always taken, while points and position are
    // replaced only if the notice has them, so a missing record does not wipe the last known one.
    // An unknown member is added, without buffs.
    if (const auto member = PartyStore::instance()->member(state->Cuid)) {
        member->StageId = state->StageId;
        if (state->CurrentHpinfo) member->CurrentHpinfo = state->CurrentHpinfo;
        if (state->Positioninfo) member->Positioninfo = state->Positioninfo;
    } else {
        PartyStore::instance()->addMember(state, nullptr);
    }
    fire(UpdateParty, ePartyEvent::OnNotiUpdatePartyPlayerInfo);
    // Listeners get the record from the notice, which may lack the points or the position that the
    // store still holds.
    fire(OnPartyPlayerInfoUnitUpdate, state);
}

HANDLER(OnPartyMemberTeleport, ResPartyMemberTeleport) {
    spend(message->UseItemInfo);
}

HANDLER(OnNotiSetPartyItemDistributionType, NotiSetPartyItemDistributionType) {
    const EPartyItemDistributionType rule = message->ePartyItemDistributionType;
    const auto party = heldParty();
    // A repeated notice of the same rule stays silent, so the player is not told twice.
    if (!party || party->ePartyItemDistributionType == rule) return;
    party->ePartyItemDistributionType = rule;
    tellLootRule(rule);
    fire(UpdateParty, ePartyEvent::OnNotiUpdatePartyPlayerInfo);  // which redraws
}

HANDLER(OnNotiPartyMasterDelegate, NotiPartyMasterDelegate) {
    const auto party = heldParty();
    if (!party) return;
    // The new master is stored even if the member is not found; just the announcement is left out
    // then.
    party->ullPartyMasterCuid = message->ullCuid;
    tellOfPartyMember(PartyText::isMaster, PartyStore::instance()->member(message->ullCuid));
    fire(UpdateParty, ePartyEvent::OnNotiPartyMasterDelegate);
}

HANDLER(OnNotiTargetShare, NotiTargetShare) {
    // Stored before the event, so listeners can read the target from the group as well as from the
    // message.
    shareTarget(message->eTargetShareType, message->uiSuid, message->uiStageID);
    fire(TargetShareUpdateEvent, message);
}

HANDLER(OnNotiTargetShareDie, NotiTargetShareDie) {
    // Zeros clear the shared target, since it is dead.
    shareTarget(message->eTargetShareType, 0, 0);
    fire(TargetShareDieUpdateEvent, message);
}
HANDLER(OnTargetShare, ResTargetShare) {}

}  // namespace halvard
