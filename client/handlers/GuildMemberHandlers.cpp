// Applications, invitations, and the members of the guild.

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/handlers/News.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/RedDotManager.h"
#include "engine/text/Text.h"

namespace halvard {

namespace {

// Applications and invitations are known by their guild and their character. Those of the guild's own lists
// come wrapped, together with what is known of the character.
struct GuildAndCharacter {
    // A default pair is all zeros. Character 0 then stands for a wrapper with nothing inside, and
    // the guild's lists refuse such entries.
    uint64_t guild = 0, character = 0;
    // Both fields count, so one character with two guilds gives two different keys.
    bool operator==(const GuildAndCharacter&) const = default;
};

// Gives the same kind of key for wrapped and plain entries, so that one set of list helpers serves
// all four lists. The entry's type picks the branch at compile time, and a plain entry must have
// guild_gsn and unit_gsn itself or the code will not build.
constexpr auto joinKey = []<class Entry>(const Entry& entry) {
    const auto keyOf = [](const auto* inner) {
        // A wrapper whose inner record is null yields {0, 0} here and is not dereferenced.
        return inner ? GuildAndCharacter{inner->guild_gsn, inner->unit_gsn} : GuildAndCharacter();
    };
    if constexpr (std::same_as<Entry, GuildRequireInfoForGuild>)
        return keyOf(entry.guildRequireInfo.get());
    else if constexpr (std::same_as<Entry, GuildInvitationInfoForGuild>)
        return keyOf(entry.guildInvitationInfo.get());
    else
        return keyOf(&entry);
};
// The character alone is enough to find an entry in the guild's own lists, where the messages name
// a character and no guild.
constexpr auto joinCharacter = [](const auto& entry) { return joinKey(entry).character; };

// Needed after a change to either of the guild's own lists: the event refreshes listeners, the
// second call brings the red dot up to date.
void tellCandidatesChanged() {
    fire(GuildDataUpdateEvent);
    RedDotManager::OnEventGuildJoinRequest();
}

void addCandidate(auto& list, const auto& entry) {
    // The pointer is tested before it is dereferenced. A null or hollow entry is not stored, yet
    // the event and the red dot still follow.
    if (entry && joinCharacter(*entry) != 0) replace(list, entry, joinKey);
    tellCandidatesChanged();
}

void removeCandidate(auto& list, uint64_t cuid) {
    removeBy(list, joinCharacter, cuid);
    tellCandidatesChanged();
}

// Replaces the whole list, so entries that the server no longer sends disappear. Hollow wrappers
// are weeded out afterwards by their character of 0. The entry pointers themselves must not be
// null, since the test dereferences them.
void setCandidates(auto& list, const auto& entries) {
    list = entries;
    std::erase_if(list, [](const auto& entry) { return joinCharacter(*entry) == 0; });
    // Only the red dot is refreshed; unlike adding or removing a single candidate, this fires no
    // GuildDataUpdateEvent.
    RedDotManager::OnEventGuildJoinRequest();
}

void addProspect(auto& list, const auto& entry) {
    // Keyed by guild and character together, so an entry for a second guild does not displace the
    // one for the first.
    replace(list, entry, joinKey);
    fire(GuildDataUpdateEvent);
}

template <class Entry>
void removeProspect(Records<Entry>& list, uint64_t guildGsn) {
    // These lists hold plain entries, so the guild's field can be used as the key directly,
    // without joinKey. The guild alone is enough, because the list concerns one player.
    removeBy(list, &Entry::guild_gsn, guildGsn);
    fire(GuildDataUpdateEvent);
}

// Moves a character from candidate to member: the record goes to the store and the character
// leaves both candidate lists, whichever way it came in. No event is fired here, so the caller
// must do that once its own changes are complete.
void admitMember(const Rec<GuildMemberInfo>& member) {
    if (!member) return;
    const auto guild = GuildStore::instance();
    guild->AddGuildMemberInfo(member);
    removeBy(guild->GuildRequireInfoForGuildList, joinCharacter, member->unit_gsn);
    removeBy(guild->GuildInvitationInfoForGuildList, joinCharacter, member->unit_gsn);
}

// The info may be null, as it is for replies that carry only a member. Listeners get one event
// after the last member, not one for each.
void updateMembers(const Rec<GuildInfo>& info, const Records<GuildMemberInfo>& members) {
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(info);
    for (const auto& member : members) guild->AddGuildMemberInfo(member);
    fire(GuildDataUpdateEvent);
}

}  // namespace

// The player's applications

HANDLER(OnGuildRequireAdd, ResGuildRequireAdd) {
    addProspect(GuildStore::instance()->MyGuildRequireInfoList, message->GuildRequireinfo);
}

HANDLER(OnGuildRequireCancel, ResGuildRequireCancel) {
    removeProspect(GuildStore::instance()->MyGuildRequireInfoList, message->ullGuildGsn);
}

HANDLER(OnNotiGuildRequireDecline, NotiGuildRequireDecline) {
    // A refusal by the guild ends the application just as the player's own cancellation does.
    removeProspect(GuildStore::instance()->MyGuildRequireInfoList, message->ullGuildGsn);
}

// Invitations to the player

HANDLER(OnNotiGuildInvitationInfoAdd, NotiGuildInvitationInfoAdd) {
    addProspect(GuildStore::instance()->MyGuildInvitationInfoList, message->guildInvitationinfo);
}

HANDLER(OnGuildInvitationDecline, ResGuildInvitationDecline) {
    removeProspect(GuildStore::instance()->MyGuildInvitationInfoList, message->ullGuildGsn);
}

HANDLER(OnNotiGuildInvitationInfoDel, NotiGuildInvitationInfoDel) {
    removeProspect(GuildStore::instance()->MyGuildInvitationInfoList, message->ullGuildGsn);
}

// Applications to the guild

HANDLER(OnGuildRequireInfo, ResGuildRequireInfo) {
    setCandidates(GuildStore::instance()->GuildRequireInfoForGuildList,
                  message->listGuildRequireInfoForGuild);
}

HANDLER(OnNotiGuildRequireAdd, NotiGuildRequireAdd) {
    addCandidate(GuildStore::instance()->GuildRequireInfoForGuildList, message->guildRequireInfoForGuild);
}

HANDLER(OnGuildRequireDecline, ResGuildRequireDecline) {
    removeCandidate(GuildStore::instance()->GuildRequireInfoForGuildList, message->ullTargetCuid);
}

HANDLER(OnNotiGuildRequireDel, NotiGuildRequireDel) {
    removeCandidate(GuildStore::instance()->GuildRequireInfoForGuildList, message->ullCuid);
}

HANDLER(OnGuildRequireAccept, ResGuildRequireAccept) {
    const auto guild = GuildStore::instance();
    guild->AddGuildInfo(message->Guildinfo);
    // This also takes the applicant off the guild's lists, so removeCandidate is not called. The
    // red dot must be refreshed after it, or it would still count the applicant.
    admitMember(message->AddGuildMemberInfo);
    takeIfPresent(guild->GuildAttendanceCntInfo_, message->GuildAttendanceCntinfo);
    // Both events wait until guild, member and attendance are stored, so listeners see them
    // together.
    fire(GuildDataUpdateEvent, UpdateGuildLevelOpenContents);
    RedDotManager::OnEventGuildJoinRequest();
}

// The guild's invitations

HANDLER(OnGuildInvitationInfo, ResGuildInvitationInfo) {
    setCandidates(GuildStore::instance()->GuildInvitationInfoForGuildList,
                  message->listGuildInvitationInfoForGuild);
}

HANDLER(OnGuildInvitation, ResGuildInvitation) {
    addCandidate(GuildStore::instance()->GuildInvitationInfoForGuildList,
                 message->guildInvitationInfoForGuild);
}

HANDLER(OnNotiGuildInvitationAdd, NotiGuildInvitationAdd) {
    addCandidate(GuildStore::instance()->GuildInvitationInfoForGuildList,
                 message->guildInvitationinfoForGuild);
}

HANDLER(OnGuildInvitationCancel, ResGuildInvitationCancel) {
    removeCandidate(GuildStore::instance()->GuildInvitationInfoForGuildList, message->ullCuid);
}

HANDLER(OnNotiGuildInvitationDel, NotiGuildInvitationDel) {
    removeCandidate(GuildStore::instance()->GuildInvitationInfoForGuildList, message->ullCuid);
}

// Members

HANDLER(OnNotiGuildMemberAdd, NotiGuildMemberAdd) {
    using enum eGuildMemberNotiMsgType;
    // Text ids for the two kinds of notice that are announced.
    constexpr uint32_t hasJoined = 19000060, hasNewStatus = 19000061;
    const auto& member = message->AddGuildMemberInfo;
    const auto type = *message->NotiMsgType;
    admitMember(member);
    // A notice of another type still stores the member, but says nothing. The null test is
    // repeated because admitMember only skips a missing member and does not stop this handler.
    if (member &&
        (type == eGuildMemberNotiMsgType_GuildJoin || type == eGuildMemberNotiMsgType_ChangeStatus)) {
        // GuildJoin picks 19000060; ChangeStatus, the only other type let through, picks 19000061.
        const uint32_t format = type == eGuildMemberNotiMsgType_GuildJoin ? hasJoined : hasNewStatus;
        // A nickname is text chosen by a player, so its tags are escaped before it goes into the
        // message.
        announceInTurn(GetLocale(format, escapeTags(member->nickname)));
    }
    tellCandidatesChanged();
}

HANDLER(OnGuildMemberAppoint, ResGuildMemberAppoint) {
    updateMembers(nullptr, {message->GuildMemberinfo});
}

HANDLER(OnGuildCommentModify, ResGuildCommentModify) {
    updateMembers(nullptr, {message->GuildMemberinfo});
}

HANDLER(OnGuildMasterDelegate, ResGuildMasterDelegate) {
    updateMembers(message->Guildinfo, message->listGuildMemberInfo);
}

HANDLER(OnGuildMasterChange, ResGuildMasterChange) {
    updateMembers(message->Guildinfo, message->listGuildMemberInfo);
}

HANDLER(OnNotiGuildInfoAndMemberInfo, NotiGuildInfoAndMemberInfo) {
    updateMembers(message->Guildinfo, message->listGuildMemberInfo);
}

HANDLER(OnGuildMemberKick, ResGuildMemberKick) {
    // The kicked member is not erased here: its returned record goes through AddGuildMemberInfo
    // like any other.
    updateMembers(message->Guildinfo, {message->GuildMemberinfo});
    fire(UpdateGuildLevelOpenContents);
}

HANDLER(OnNotiGuildMemberLevelUp, NotiGuildMemberLevelUp) {
    // Writes straight into the held record. For an unknown character nothing is changed, though
    // the event still fires.
    if (const auto member = GuildStore::instance()->GetGuildMemberInfo(message->ullCuid))
        member->playerlv = message->uiLevel;
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildLegionMemberAllRelease, ResGuildLegionMemberAllRelease) {}

HANDLER(OnNotiGuildLegionMemberAllRelease, NotiGuildLegionMemberAllRelease) {
    // An empty list changes nothing, so no event is fired either.
    if (message->ullGuildMemberCuidList.empty()) return;
    for (uint64_t cuid : message->ullGuildMemberCuidList) {
        const auto member = GuildStore::instance()->GetGuildMemberInfo(cuid);
        // Characters missing from the store are passed over, and the rest are still reset. Legion
        // and position are changed together, so that nobody keeps a position in a legion already
        // left.
        if (!member) continue;
        member->guild_legion = uint32_t(EGuildLegion::eGL_Reserve);
        member->guild_position = uint32_t(EGuildPosition::eGP_NoAssign);
    }
    fire(GuildDataUpdateEvent, GuildLegionDataUpdateEvent);
}

HANDLER(OnNotiEnterGuildGameUser, NotiEnterGuildGameUser) {
    constexpr uint32_t guildMember = 10000339;
    const auto member = GuildStore::instance()->GetGuildMemberInfo(message->ullCuid);
    if (!member) return;
    member->gameplay = true;
    fire(GuildDataUpdateEvent);
    // The chat line appears only while the setting is 0. The member is marked as playing and the
    // event fires whatever its value.
    if (get(Setting::ConnectNotice3) == 0)
        ChatStore::instance()->AddEnterUserChatting(GetLocale(guildMember), member->nickname);
}

HANDLER(OnNotiExitGuildGameUser, NotiExitGuildGameUser) {
    const auto member = GuildStore::instance()->GetGuildMemberInfo(message->ullCuid);
    if (!member) return;
    member->gameplay = false;
    // Both fields get the same text, taken from the server's clock and not from the device's.
    member->LastConnDT = member->last_upd_dt = NetData::instance()->ServerTime().text();
    fire(GuildDataUpdateEvent);
}

HANDLER(OnGuildMemberTeleport, ResGuildMemberTeleport) {
    spend(message->UseItemInfo);
}

}  // namespace halvard
