// Ways into a guild, ranks and legions, and ways out.

#include "client/data/ConfigLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/server.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Teleports.h"

namespace halvard::practice {
namespace {

using enum eGuildMemberNotiMsgType;

// What the guild sees of its applications and invitations
Records<GuildRequireInfoForGuild>& applicationsTo(Guild& guild) {
    return guild.extra<ResGuildRequireInfo>().listGuildRequireInfoForGuild;
}
// As with applications, the other half is in the guest's saved.listGuildInvitationInfo.
Records<GuildInvitationInfoForGuild>& invitationsOf(Guild& guild) {
    return guild.extra<ResGuildInvitationInfo>().listGuildInvitationInfoForGuild;
}

// The cuid lies one record deeper, out of reach of a plain member pointer; findBy and removeBy
// take this function in its place.
uint64_t applicantOf(const GuildRequireInfoForGuild& entry) {
    return entry.guildRequireInfo->unit_gsn;
}
uint64_t guestOf(const GuildInvitationInfoForGuild& entry) {
    return entry.guildInvitationInfo->unit_gsn;
}

// An application or invitation, with what the character may see of the guild.
template <class Entry>
Rec<Entry> prospect(const Guild& guild, const Character& who) {
    // Fits both kinds of entry, as their fields have the same names. The describe below sets
    // last_upd_dt to now, which the callers then copy as the date of application or invitation.
    const auto entry = makeRec<Entry>();
    entry->guild_gsn = guild.gsn();
    entry->unit_gsn = who.cuid();
    entry->JoinType = guild.info().JoinType;
    describe(guild, *entry);
    return entry;
}

template <class User>
Rec<User> portrait(const Character& who) {
    const auto user = makeRec<User>();
    user->strNickName = who.name;
    user->uiCid = who.tid;
    user->ullExp = who.user().ullExp;
    user->iTendency = who.user().iTendency;
    // Somebody who is playing has no last connection to show, so the date is unset.
    user->LastConnDT = who.client ? UILogic::unsetDate : *who.user().LastConnDT;
    return user;
}

// A newcomer starts in the reserve without a rank; admit raises it to master if it is the first
// member.
Rec<GuildMemberInfo> memberRecord(const Character& me) {
    constexpr double threeDays = 3 * 86400;  // nobody may attend or donate on the day when it joins
    const auto member = makeRec<GuildMemberInfo>();
    member->unit_gsn = me.cuid();
    member->guild_legion = uint32_t(eGuildLegion::Reserve);
    member->guild_position = uint32_t(eGuildPosition::NoAssign);
    // Dated back, so that the rule above does not keep a newcomer from attending or donating
    // today.
    member->guild_join_dt = Server::date(-threeDays);
    member->AttendanceDT = UILogic::unsetDate;
    member->LastConnDT = Server::date();
    member->cid = me.tid;
    member->nickname = me.name;
    member->playerlv = me.level();
    // A character without a client can be admitted too, and then counts as away.
    member->gameplay = me.client != nullptr;
    return member;
}

// Those of the guild's members who are in a numbered legion.
size_t membersOf(const Guild& guild, eGuildLegion legion) {
    return size_t(std::ranges::count_if(guild.data.listGuildMemberInfo, [&](const auto& member) {
        return eGuildLegion(*member->guild_legion) == legion;
    }));
}

// MemberCnt repeats the size of the list for the clients, so call this after every change to the
// list, as admit and removeMember do.
void count(Guild& guild) {
    guild.info().MemberCnt = guild.data.listGuildMemberInfo.size();
}

// Rank and legion go together: the reserve has no ranks, and hasPlace keeps to the same rule.
void demote(GuildMemberInfo& member) {
    member.guild_position = uint32_t(eGuildPosition::NoAssign);
    member.guild_legion = uint32_t(eGuildLegion::Reserve);
}

// From the master before to this member. The others hear of it.
template <class Reply>
void handOver(Character& me, Guild& guild, const Rec<GuildMemberInfo>& heir) {
    Reply reply;
    // Before setMaster, which overwrites the MasterGsn that guild.master() looks up. The old
    // master drops to the reserve without a rank. If the guild has no such member any more, only
    // the heir is reported.
    if (const auto before = guild.master()) demote(*before), reply.listGuildMemberInfo.push_back(before);
    setMaster(guild, *heir);
    reply.listGuildMemberInfo.push_back(heir);
    reply.Guildinfo = guild.data.Guildinfo;
    me.send(reply);
    guild.sendAll(NotiGuildInfoAndMemberInfo{.Guildinfo = reply.Guildinfo,
                                             .listGuildMemberInfo = reply.listGuildMemberInfo},
                  &me);
}

// Clears only the applicant's half and tells it. The guild's half is left to the caller, which
// lets ReqGuildDestroy call this while it walks through that list.
void turnDown(const Guild& guild, uint64_t applicant) {
    Character* who = guild.server.character(applicant);
    if (!who) return;
    removeBy(who->saved.listGuildRequireInfo, &GuildRequireInfo::guild_gsn, guild.gsn());
    who->send(NotiGuildRequireDecline{.ullGuildGsn = guild.gsn()});
}

// The same for an invitation: the guest's half goes here, the guild's half is up to the caller.
void takeBackInvitation(const Guild& guild, uint64_t guest) {
    Character* who = guild.server.character(guest);
    if (!who) return;
    removeBy(who->saved.listGuildInvitationInfo, &GuildInvitationInfo::guild_gsn, guild.gsn());
    who->send(NotiGuildInvitationInfoDel{.ullGuildGsn = guild.gsn()});
}

// Whoever gets into a guild has no more use for its other applications and invitations, so both
// halves of all of them go and the leaders of each guild hear of it.
void forgetProspects(Character& me) {
    // The list is taken out first, so the character's half is empty at once and the loop runs over
    // the old entries. A guild that no longer exists is skipped.
    for (const auto& open : std::exchange(me.saved.listGuildRequireInfo, {}))
        if (Guild* guild = findGuild(me.server, *open->guild_gsn)) {
            removeBy(applicationsTo(*guild), &applicantOf, me.cuid());
            guild->sendLeaders(NotiGuildRequireDel{.ullCuid = me.cuid()});
        }
    for (const auto& open : std::exchange(me.saved.listGuildInvitationInfo, {}))
        if (Guild* guild = findGuild(me.server, *open->guild_gsn)) {
            removeBy(invitationsOf(*guild), &guestOf, me.cuid());
            guild->sendLeaders(NotiGuildInvitationDel{.ullCuid = me.cuid()});
        }
}

// Into a guild that has room. None, and the request is refused, if it cannot be.
Rec<GuildInfoData> join(Character& me, Guild* guild) {
    // A guild that was not found arrives here as null, so callers need not check for it. The comma
    // refuses the request and then gives none.
    if (!guild || guildOf(me) || guild->isFull()) return me.refuse(), nullptr;
    admit(*guild, me, &me);
    // After admit, so that the data already includes the newcomer.
    return guildDataFor(*guild, me);
}

// Only the character's side; its record in the guild is left to removeMember or dissolve. The mark
// is shown last, when GuildGsn is already 0, so that the plate changes with it.
void leave(Character& me) {
    leaveRaid(me);
    me.user().GuildGsn = 0;
    showMark(me);
}

// The member that a leader's request is about; none, and it is refused, if he may not.
Rec<GuildMemberInfo> memberUnder(Character& me, uint64_t cuid) {
    // Refuses by itself if the rank is too low, so none is returned without a second refusal.
    const Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return nullptr;
    const auto mine = guild->member(me.cuid()), member = guild->member(cuid);
    // A master may deal with everyone, a Commander with its own legion and the reserve: one who
    // leads legion 2 can appoint or expel there, but not in legion 3.
    const bool isHis =
        member && (rankOf(me) == eGuildPosition::Master || member->guild_legion == mine->guild_legion ||
                   eGuildLegion(*member->guild_legion) == eGuildLegion::Reserve);
    // Nobody can do this to himself, and the master cannot be touched this way at all. A cuid from
    // outside the guild gives no member and ends in the refusal too.
    if (isHis && member != mine && eGuildPosition(*member->guild_position) != eGuildPosition::Master)
        return member;
    return me.refuse(), nullptr;
}

// Whether the member could hold this rank in this legion. In the reserve only NoAssign will do.
bool hasPlace(const Guild& guild, const GuildMemberInfo& member, eGuildPosition rank, eGuildLegion legion) {
    if (legion == eGuildLegion::Reserve) return rank == eGuildPosition::NoAssign;
    const auto level = guild.level();
    const uint32_t number = uint32_t(legion) - uint32_t(eGuildLegion::Reserve);
    // Legions are numbered from the reserve on. With a GuildLegionCount of 3, numbers 1 to 3 pass
    // and 4 does not. A value below Reserve wraps round to a huge unsigned number and is refused
    // as well.
    if (number < 1 || number > level->GuildLegionCount) return false;
    // A Master counts as a leader too. Since setMaster puts it in Legion1, nobody can be appointed
    // Commander there.
    const bool isLed = std::ranges::any_of(guild.data.listGuildMemberInfo, [&](const auto& other) {
        return eGuildLegion(*other->guild_legion) == legion &&
               eGuildPosition(*other->guild_position) >= eGuildPosition::Commander;
    });
    if (rank == eGuildPosition::Commander && isLed) return false;
    // Whoever is in the legion already takes no further place. With a limit of 10 and 10 members,
    // one of them can still change rank, but nobody else can come in.
    return eGuildLegion(*member.guild_legion) == legion ||
           membersOf(guild, legion) < level->GuildLegionMemberCount;
}

}  // namespace

// Keeps the member's record and the guild's info in step, as both name the master. It does not
// demote the one before; handOver does that first.
void setMaster(Guild& guild, GuildMemberInfo& member) {
    member.guild_position = uint32_t(eGuildPosition::Master);
    member.guild_legion = uint32_t(eGuildLegion::Legion1);
    guild.info().MasterGsn = member.unit_gsn;
    guild.info().MasterNickName = member.nickname;
}

// The one way into a guild, for founders, applicants and guests alike. As it clears all open
// applications and invitations, an open application also shows that its character has no guild
// yet.
Rec<GuildMemberInfo> admit(Guild& guild, Character& newcomer, const Character* toldAlready) {
    forgetProspects(newcomer);
    const auto member = guild.data.listGuildMemberInfo.emplace_back(memberRecord(newcomer));
    // Checked after the newcomer is in the list, so a size of 1 means it is the founder, who
    // becomes master.
    if (guild.data.listGuildMemberInfo.size() == 1) setMaster(guild, *member);
    count(guild);
    newcomer.user().GuildGsn = guild.gsn();
    showMark(newcomer);
    const NotiGuildMemberAdd notice{.AddGuildMemberInfo = member,
                                    .NotiMsgType = eGuildMemberNotiMsgType_GuildJoin};
    // The newcomer gets the whole guild from its own reply or notice, and toldAlready has the new
    // record in its reply; the rest learn of it here.
    for (Character* other : guild.playing())
        if (other != &newcomer && other != toldAlready) other->send(notice);
    countForQuests(newcomer, eQuestCompleteType_EnterGuild);
    return member;
}

void removeMember(Guild& guild, uint64_t cuid) {
    removeBy(guild.data.listGuildMemberInfo, &GuildMemberInfo::unit_gsn, cuid);
    count(guild);
    // A record with nothing but the cuid tells the clients that this member is gone.
    const auto gone = makeRec<GuildMemberInfo>();
    gone->unit_gsn = cuid;
    guild.sendAll(
        NotiGuildInfoAndMemberInfo{.Guildinfo = guild.data.Guildinfo, .listGuildMemberInfo = {gone}});
}

// Used wherever a character gets its whole guild: on joining, on being accepted and at login.
Rec<GuildInfoData> guildDataFor(const Guild& guild, const Character& member) {
    beginWeek(guild);
    // A copy, because the attendance set below is this one member's and must not end up in the
    // guild's shared data.
    const auto data = makeRec<GuildInfoData>(guild.data);
    const auto record = guild.member(member.cuid());
    data->GuildAttendanceinfo = makeRec<GuildAttendanceInfo>();
    data->GuildAttendanceinfo->guild_gsn = guild.gsn();
    data->GuildAttendanceinfo->unit_gsn = member.cuid();
    // Whoever has no record in the guild gets the unset date.
    data->GuildAttendanceinfo->attendance_ymd = record ? *record->AttendanceDT : UILogic::unsetDate;
    return data;
}

// Founding and dissolving

ON_REQUEST(ReqGuildCreate) {
    constexpr auto kNameIsTaken = NetError(14002);
    // Everything that can be wrong with the request is checked before the payment, so that a
    // refused founding costs nothing. The guild is made only once the cost is paid.
    if (guildOf(me) || request.GuildName->empty()) return me.refuse();
    if (findGuild(me.server, *request.GuildName)) return me.refuse(kNameIsTaken);
    ResGuildCreate reply;
    reply.UseItemInfo = me.spend(uint32_t(LowDataMgr::GetConfigValue("GuildCreationCostItemID")),
                                 uint64_t(LowDataMgr::GetConfigValue("GuildCreationCostItemCount")));
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    Guild& guild = foundGuild(me.server, request.GuildName);
    GuildInfo& info = guild.info();
    // Filled in before admit, so that the mark is there when admit shows it on the founder's
    // plate.
    info.JoinType = request.JoinType;
    info.MarkIconId = request.MarkIconId;
    info.MarkBackId = request.MarkBackId;
    info.GuildNoticeMsg = request.NoticeMsg;
    info.Introduce = request.IntroduceMsg;
    // The guild has no members until now, so this makes the founder its master.
    reply.GuildMemberinfo = admit(guild, me);
    reply.Guildinfo = guild.data.Guildinfo;
    me.send(reply);
    me.send(NotiGuildAttendanceCntInfo{.GuildAttendanceCntinfo = guild.data.GuildAttendanceCntinfo});
}

ON_REQUEST(ReqGuildDestroy) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    // The master has to be the last one left; the others must withdraw or be expelled first.
    if (guild->data.listGuildMemberInfo.size() > 1) return me.refuse();
    // Applicants and guests are told while the guild still exists, as their entries are found by
    // its gsn. The guild's own lists go with it.
    for (const auto& open : applicationsTo(*guild)) turnDown(*guild, applicantOf(*open));
    for (const auto& open : invitationsOf(*guild)) takeBackInvitation(*guild, guestOf(*open));
    // The guild is not to be used after this; what follows needs only the character.
    dissolve(*guild);
    leave(me);
    me.send(ResGuildDestroy{.Success = true});
}

// Applications

ON_REQUEST(ReqGuildJoin) {
    constexpr uint32_t kOpenToAll = 0;
    Guild* guild = findGuild(me.server, *request.GuildGsn);
    // An unknown guild passes here and is refused in join, together with a full one.
    if (guild && guild->info().JoinType != kOpenToAll) return me.refuse();
    if (const auto data = join(me, guild)) me.send(ResGuildJoin{.GuildinfoData = data});
}

ON_REQUEST(ReqGuildRequireAdd) {
    Guild* guild = findGuild(me.server, *request.ullGuildGsn);
    // One open application to a guild at a time. Whether there is room is not asked until a leader
    // accepts.
    if (!guild || guildOf(me) ||
        findBy(me.saved.listGuildRequireInfo, &GuildRequireInfo::guild_gsn, *request.ullGuildGsn))
        return me.refuse();
    const auto open = me.saved.listGuildRequireInfo.emplace_back(prospect<GuildRequireInfo>(*guild, me));
    open->require_reg_dt = open->last_upd_dt;
    const auto entry = applicationsTo(*guild).emplace_back(makeRec<GuildRequireInfoForGuild>());
    // Both lists refer to the same record, which the entry for the leaders wraps together with a
    // portrait of the applicant.
    entry->guildRequireInfo = open;
    entry->guildRequireUserInfo = portrait<GuildRequireUserInfo>(me);
    me.send(ResGuildRequireAdd{.GuildRequireinfo = open});
    guild->sendLeaders(NotiGuildRequireAdd{.guildRequireInfoForGuild = entry});
}

ON_REQUEST(ReqGuildRequireCancel) {
    if (!removeBy(me.saved.listGuildRequireInfo, &GuildRequireInfo::guild_gsn, *request.ullGuildGsn))
        return me.refuse();
    me.send(ResGuildRequireCancel{.ullGuildGsn = uint32_t(*request.ullGuildGsn)});
    // The application is withdrawn and confirmed even if the guild has been dissolved; then there
    // are no leaders to tell.
    Guild* guild = findGuild(me.server, *request.ullGuildGsn);
    if (!guild) return;
    removeBy(applicationsTo(*guild), &applicantOf, me.cuid());
    guild->sendLeaders(NotiGuildRequireDel{.ullCuid = me.cuid()});
}

ON_REQUEST(ReqGuildRequireInfo) {
    if (Guild* guild = guildLedBy(me, eGuildPosition::Commander))
        me.send(ResGuildRequireInfo{.listGuildRequireInfoForGuild = applicationsTo(*guild)});
}

ON_REQUEST(ReqGuildRequireAccept) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    Character* applicant = me.server.character(*request.ullTargetCuid);
    // Only somebody whose application is still open can be taken in. It may have been withdrawn,
    // or have ended because another guild was faster.
    if (!applicant || guild->isFull() || !findBy(applicationsTo(*guild), &applicantOf, applicant->cuid()))
        return me.refuse();
    ResGuildRequireAccept reply;
    // The leader gets the new member in the reply and is left out of the notice. The applicant,
    // who made no request just now, gets its guild by NotiGuildInfoAdd.
    reply.AddGuildMemberInfo = admit(*guild, *applicant, &me);
    reply.Guildinfo = guild->data.Guildinfo;
    me.send(reply);
    applicant->send(NotiGuildInfoAdd{.GuildInfoData = guildDataFor(*guild, *applicant)});
}

ON_REQUEST(ReqGuildRequireDecline) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    // The guild's half goes here and the applicant's in turnDown. If there is none, somebody else
    // has dealt with it already, and the request is refused.
    if (!removeBy(applicationsTo(*guild), &applicantOf, *request.ullTargetCuid)) return me.refuse();
    me.send(ResGuildRequireDecline{.ullTargetCuid = request.ullTargetCuid});
    guild->sendLeaders(NotiGuildRequireDel{.ullCuid = request.ullTargetCuid}, &me);
    turnDown(*guild, request.ullTargetCuid);
}

// Invitations

Rec<GuildInvitationInfoForGuild> inviteToGuild(Guild& guild, Character& guest) {
    const auto open =
        guest.saved.listGuildInvitationInfo.emplace_back(prospect<GuildInvitationInfo>(guild, guest));
    open->invite_reg_dt = open->last_upd_dt;
    const auto entry = invitationsOf(guild).emplace_back(makeRec<GuildInvitationInfoForGuild>());
    entry->guildInvitationInfo = open;
    entry->guildInvitationUserInfo = portrait<GuildInvitationUserInfo>(guest);
    guest.send(NotiGuildInvitationInfoAdd{.guildInvitationinfo = open});
    return entry;
}

ON_REQUEST(ReqGuildInvitation) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    Character* guest = me.server.character(*request.TargetNickName);
    if (!guest) return me.refuse(kNobodyOfThatName);
    // The guild's own list is searched, so a second invitation is refused whichever leader sent
    // the first.
    if (guildOf(*guest) || findBy(invitationsOf(*guild), &guestOf, guest->cuid())) return me.refuse();
    const auto entry = inviteToGuild(*guild, *guest);
    me.send(ResGuildInvitation{.guildInvitationInfoForGuild = entry});
    guild->sendLeaders(NotiGuildInvitationAdd{.guildInvitationinfoForGuild = entry}, &me);
}

ON_REQUEST(ReqGuildInvitationInfo) {
    if (Guild* guild = guildLedBy(me, eGuildPosition::Commander))
        me.send(ResGuildInvitationInfo{.listGuildInvitationInfoForGuild = invitationsOf(*guild)});
}

ON_REQUEST(ReqGuildInvitationCancel) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    if (!removeBy(invitationsOf(*guild), &guestOf, *request.ullCuid)) return me.refuse();
    me.send(ResGuildInvitationCancel{.ullCuid = request.ullCuid});
    guild->sendLeaders(NotiGuildInvitationDel{.ullCuid = request.ullCuid}, &me);
    takeBackInvitation(*guild, request.ullCuid);
}

ON_REQUEST(ReqGuildInvitationAccept) {
    // An open invitation is needed, but JoinType is not asked: it opens guilds that ReqGuildJoin
    // refuses. If the guild is full, join refuses and the invitation stays open; on success admit
    // clears it.
    if (!findBy(me.saved.listGuildInvitationInfo, &GuildInvitationInfo::guild_gsn, *request.GuildGsn))
        return me.refuse();
    if (const auto data = join(me, findGuild(me.server, *request.GuildGsn)))
        me.send(ResGuildInvitationAccept{.GuildInfoData = data});
}

ON_REQUEST(ReqGuildInvitationDecline) {
    if (!removeBy(me.saved.listGuildInvitationInfo, &GuildInvitationInfo::guild_gsn, *request.ullGuildGsn))
        return me.refuse();
    me.send(ResGuildInvitationDecline{.ullGuildGsn = request.ullGuildGsn});
    // As with a withdrawn application, the guest's half is gone and confirmed even if the guild no
    // longer exists.
    Guild* guild = findGuild(me.server, *request.ullGuildGsn);
    if (!guild) return;
    removeBy(invitationsOf(*guild), &guestOf, me.cuid());
    guild->sendLeaders(NotiGuildInvitationDel{.ullCuid = me.cuid()});
}

// Ranks

ON_REQUEST(ReqGuildMemberAppoint) {
    // It gives a member only if the character leads in a guild, so guildOf can be dereferenced
    // below.
    const auto member = memberUnder(me, request.TargetCuid);
    if (!member) return;
    Guild& guild = *guildOf(me);
    const auto rank = eGuildPosition(*request.Position);
    // There is one master, so that rank is only passed on by handOver and cannot be given here.
    if (rank >= eGuildPosition::Master || !hasPlace(guild, *member, rank, eGuildLegion(*request.Legion)))
        return me.refuse();
    member->guild_position = request.Position;
    member->guild_legion = request.Legion;
    me.send(ResGuildMemberAppoint{.GuildMemberinfo = member});
    // The same notice as for a newcomer; ChangeStatus tells the clients that the member was there
    // before.
    guild.sendAll(
        NotiGuildMemberAdd{.AddGuildMemberInfo = member, .NotiMsgType = eGuildMemberNotiMsgType_ChangeStatus},
        &me);
}

ON_REQUEST(ReqGuildMasterDelegate) {
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto heir = guild->member(request.TargetCuid);
    if (!heir || heir->unit_gsn == me.cuid()) return me.refuse();
    handOver<ResGuildMasterDelegate>(me, *guild, heir);
}

// Any member can claim the lead from a master who stays away, and a Commander waits by a different
// setting than the rest.
ON_REQUEST(ReqGuildMasterChange) {
    Guild* guild = guildLedBy(me, eGuildPosition::NoAssign);
    if (!guild) return;
    const char* patience = rankOf(me) == eGuildPosition::Commander ? "GuildMasterAutoDelegationTime1"
                                                                   : "GuildMasterAutoDelegationTime2";
    const auto master = guild->master();
    // A master who is playing keeps the lead. Otherwise the last connection must be older than the
    // wait: with 86400 seconds, 10 hours away is refused and 30 hours is enough. The dates are
    // compared as text, which relies on later ones sorting higher. A guild without a master can be
    // claimed at once.
    if (master && (*master->gameplay ||
                   *master->LastConnDT > Server::date(-double(LowDataMgr::GetConfigValue(patience)))))
        return me.refuse();
    handOver<ResGuildMasterChange>(me, *guild, guild->member(me.cuid()));
}

ON_REQUEST(ReqGuildLegionMemberAllRelease) {
    Guild* guild = guildLedBy(me, eGuildPosition::Commander);
    if (!guild) return;
    const auto legion = uint32_t(*request.EGuildLegion);
    // A Commander may only clear its own legion, a master any of them.
    if (rankOf(me) != eGuildPosition::Master && guild->member(me.cuid())->guild_legion != legion)
        return me.refuse();
    NotiGuildLegionMemberAllRelease notice;
    for (const auto& member : guild->data.listGuildMemberInfo) {
        // Leaders keep their place: a legion with a Commander and four others loses the four.
        if (member->guild_legion != legion ||
            eGuildPosition(*member->guild_position) >= eGuildPosition::Commander)
            continue;
        demote(*member);
        notice.ullGuildMemberCuidList.push_back(member->unit_gsn);
    }
    me.send(ResGuildLegionMemberAllRelease{.bIsSuccess = true});
    // Goes to the requester too, as its reply only says that it worked and does not name who was
    // released.
    guild->sendAll(notice);
}

ON_REQUEST(ReqGuildMemberTeleport) {
    constexpr uint32_t kTravelScroll = 303110011;
    const Guild* guild = guildOf(me);
    const Character* other = me.server.character(*request.ullGuildMembeCuid);
    // The other must be in the same guild and mayFollow must agree, all before the scroll is
    // spent.
    if (!guild || !other || !guild->member(other->cuid()) || !mayFollow(me, *other)) return me.refuse();
    ResGuildMemberTeleport reply;
    reply.UseItemInfo = me.spend(kTravelScroll, 1);
    if (!reply.UseItemInfo) return me.refuse(NetError::NotItemCnt);
    me.send(reply);
    me.teleport(other->stage->tid, me.server.placeNear(other->position, 2));
}

// Ways out

ON_REQUEST(ReqGuildWithdraw) {
    Guild* guild = guildOf(me);
    // A guild must not lose its master this way; he has to hand over first, or dissolve it.
    if (!guild || rankOf(me) == eGuildPosition::Master) return me.refuse();
    // The guild was looked up before this, since leave sets the character's GuildGsn to 0.
    leave(me);
    me.send(ResGuildWithdraw{.Success = true});
    removeMember(*guild, me.cuid());
}

ON_REQUEST(ReqGuildMemberKick) {
    const auto member = memberUnder(me, request.TargetCuid);
    if (!member) return;
    Guild& guild = *guildOf(me);
    // The expelled one loses the guild on its own side and hears why, before the others are told
    // by removeMember.
    if (Character* expelled = me.server.character(*member->unit_gsn)) {
        leave(*expelled);
        expelled->send(NotiGuildMemberKick{.ullGuildGsn = guild.gsn()});
        expelled->send(
            NotiNotice{.contents = "You have been expelled from " + *guild.info().GuildName + "."});
    }
    // The member variable holds on to the record, so its cuid can still be read below after the
    // list has let go of it.
    removeMember(guild, member->unit_gsn);
    const auto gone = makeRec<GuildMemberInfo>();
    gone->unit_gsn = member->unit_gsn;
    me.send(ResGuildMemberKick{.Guildinfo = guild.data.Guildinfo, .GuildMemberinfo = gone});
}

// Coming and going

ON(loggingIn, comeBackToGuild, Character& me, ResCharacterLogin& reply) {
    const Guild* guild = guildOf(me);
    // Before the check, so that it is also done for a character without a guild.
    showMark(me);
    if (!guild) return;
    const auto member = guild->member(me.cuid());
    // Brought up to date before guildDataFor, so that the character sees itself as present and at
    // its present level.
    member->gameplay = true;
    member->playerlv = me.level();
    reply.GuildInfoData = guildDataFor(*guild, me);
    guild->sendAll(NotiEnterGuildGameUser{.ullCuid = me.cuid(), .ullGuildGsn = guild->gsn()}, &me);
}

ON(loggedOut, leaveGuildAlone, Character& me) {
    const Guild* guild = guildOf(me);
    if (!guild) return;
    const auto member = guild->member(me.cuid());
    member->gameplay = false;
    // ReqGuildMasterChange measures a master's absence from this moment.
    member->LastConnDT = Server::date();
    guild->sendAll(NotiExitGuildGameUser{.ullCuid = me.cuid(), .ullGuildGsn = guild->gsn()});
}

ON(levelled, tellGuildOfLevel, Character& me) {
    const Guild* guild = guildOf(me);
    if (!guild) return;
    // The record keeps a level of its own, which would otherwise stay behind until the next login.
    guild->member(me.cuid())->playerlv = me.level();
    guild->sendAll(NotiGuildMemberLevelUp{.ullCuid = me.cuid(), .uiLevel = me.level()}, &me);
}

}  // namespace halvard::practice
