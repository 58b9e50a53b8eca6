/*
 * Sends the raid requests of the guild to the server through MClient, with replyTo turning the
 * answer into the caller's callback. The UILogic functions are given the guild's number or a
 * raider's place, while the UIGuildHelper ones look into GuildStore themselves and return
 * silently, without a callback, if there is no guild. Leaving takes the longest path:
 * askToLeaveRaid puts the question, leaveRaid finds the guild, and ServerGuildRaiderLeavey refuses
 * or sends the request.
 */
#include "client/game/rules/guild/GuildRaidCalls.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildRaidRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"

namespace halvard {

void UILogic::ServerGuildRaidCreate(uint64_t ullGuildGsn, Action<bool> SuccessCB) {
    MClient::GuildRaidCreate(ullGuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildRaidInvitation(uint64_t ullGuildGsn, Action<bool> SuccessCB) {
    MClient::GuildRaidInvitation(ullGuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildRaidDestroy(uint64_t ullGuildGsn, Action<bool> SuccessCB) {
    MClient::GuildRaidDestroy(ullGuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildRaiderEnter(uint64_t ullGuildGsn, Action<bool> SuccessCB) {
    MClient::GuildRaiderEnter(ullGuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildRaiderLeavey(uint64_t ullGuildGsn, Action<bool> SuccessCB) {
    constexpr uint32_t notInTheDungeon = 10004813;
    // Decided before anything is sent: the player is told why, and the callback gets its false
    // before this function returns.
    if (UIGuildHelper::IsGuildDungeonStage()) {
        tellPlayer(notInTheDungeon);
        return SuccessCB(false);
    }
    // Holds its own copy of the callback, because the reply can arrive after this function has
    // returned.
    const auto left = [SuccessCB](const AnyOutcome& outcome) {
        // That raid may have ended while the line was broken: a login tells.
        if (outcome.error && GuildStore::instance()->m_sGuildRaidInfo) {
            // The raid is dropped before the event fires, so that listeners who read the store no
            // longer find it.
            GuildStore::instance()->DropGuildRaid();
            fire(GuildRaidUpdateEvent, eGuildRaidEvent::OnLeave);
            signInSoon(true);
        }
        // Runs after a failure too, and after the store was put in order, so the caller sees the
        // final state.
        SuccessCB(outcome);
    };
    MClient::GuildRaiderLeave(ullGuildGsn, replyTo(left));
}

void UILogic::ServerGuildRaiderMove(uint64_t ullFromCuid, uint32_t fromParty, uint32_t fromSlot,
                                    uint64_t ullToCuid, uint32_t toParty, uint32_t toSlot,
                                    Action<bool> SuccessCB) {
    // Each side is a character, a party and a slot, first the from side, then the to side.
    MClient::GuildRaiderMove(ullFromCuid, fromParty, fromSlot, ullToCuid, toParty, toSlot,
                             replyTo(SuccessCB));
}

void UILogic::ServerGuildRaidSetPartyItemDistributionType(uint32_t party, EPartyItemDistributionType rule,
                                                          Action<> SuccessCb) {
    MClient::GuildRaidSetPartyItemDistributionType(party, rule, replyTo(SuccessCb));
}

void UILogic::ServerGuildRaidPartyMemberKick(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                             Action<> SuccessCb) {
    MClient::GuildRaidPartyMemberKick(ullCuid, party, slot, replyTo(SuccessCb));
}

void UILogic::ServerGuildRaidPartyMasterDelegate(uint64_t ullCuid, uint32_t party, uint32_t slot,
                                                 Action<> SuccessCb) {
    MClient::GuildRaidPartyMasterDelegate(ullCuid, party, slot, replyTo(SuccessCb));
}

void UILogic::ServerGuildRaidMemberTeleport(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                            Action<> SuccessCb) {
    // Party and slot come before the character here and in ServerGuildRaidMasterDelegate, but
    // after it in the kick and the party master's request. All are integers, so the compiler
    // accepts a wrong order without an error.
    MClient::GuildRaidMemberTeleport(party, slot, ullCuid, replyTo(SuccessCb));
}

void UILogic::ServerGuildRaidMasterDelegate(uint32_t party, uint32_t slot, uint64_t ullCuid,
                                            Action<> SuccessCb) {
    MClient::GuildRaidMasterDelegate(party, slot, ullCuid, replyTo(SuccessCb));
}

void UIGuildHelper::ServerGuildRaiderEnter(Action<> SuccessCB) {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // A guild whose number is 0 counts as no guild.
    if (!guild || guild->GuildGsn == 0) return;
    MClient::GuildRaiderEnter(guild->GuildGsn, UILogic::replyTo(SuccessCB, UILogic::Wait::Unchecked));
}

void UIGuildHelper::ServerGuildRaidMasterUsurp() {
    const auto store = GuildStore::instance();
    // Needs a raid in the store as well as a guild; otherwise no request goes out.
    if (!store->m_GuildInfo || store->m_GuildInfo->GuildGsn == 0 || !store->m_sGuildRaidInfo) return;
    MClient::GuildRaidMasterUsurp(UILogic::replyTo(Action<>(), UILogic::Wait::Unchecked));
}

void UIGuildHelper::leaveRaid(Action<> left) {
    constexpr uint32_t leftText = 10004933;
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (!guild) return;
    // A refusal inside a guild dungeon arrives here as false too, so neither the chat line nor the
    // callback follows. After a success the chat line is written first.
    UILogic::ServerGuildRaiderLeavey(guild->GuildGsn, [left](bool hasLeft) {
        if (!hasLeft) return;
        ChatStore::instance()->AddSystemChatting(GetLocale(leftText));
        left();
    });
}

void UIGuildHelper::askToLeaveRaid() {
    constexpr uint32_t questionText = 10004935;
    // This call sends nothing itself; leaving starts from the callback handed to askPlayer.
    askPlayer(GetLocale(questionText), [] { leaveRaid({}); });
}

}  // namespace halvard
