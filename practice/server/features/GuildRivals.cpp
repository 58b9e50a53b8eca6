/*
 * Fills the server with guilds that nobody plays, each with a master, invented members and an
 * emblem, and sets the others hostile to one of them. foundRivals walks a fixed table and leaves
 * the members to fill. When a character is created under the name of one of two masters,
 * takeUpOffice gives it that member's place through embody; a newcomer is invited to another of
 * the guilds. takeUpOffice takes it for granted that its guilds exist, so foundRivals has to run
 * first.
 */
#include "practice/server/features/GuildRivals.h"

#include "client/data/Codes.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Records.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"

namespace halvard::practice {
namespace {

struct Rival {
    const char *name, *master;
    uint64_t exp;
    // Counts the master too: Thistle's 2 are Corin and one name out of kNames.
    size_t members;
    uint32_t emblem, back;
    const char* introduction;
    bool isOpen = false;
};

constexpr Rival kRivals[] = {
    {"Ironvale", "Hadric", 980, 14, 40001, 40101, "We hold the pass, and we hold it together."},
    {"Stormsong", "Ylva", 815, 12, 40003, 40102, "Loud songs and sharp blades."},
    {kHostileGuild, "Sigrun", 640, 9, 40004, 40104, "What you carry is ours."},
    {"Tidebound", "Marrec", 520, 11, 40005, 40103, "Sailors far from the sea."},
    {kInvitingGuild, "Isolde", 410, 8, 40002, 40105, "Young and old, all are welcome at our fire."},
    {"Embers", "Cassian", 330, 7, 40006, 40104, "Small, but hot."},
    {kChoosyGuild, "Osric", 260, 5, 40003, 40101, "Tell us who you are, and we'll see."},
    {"Hearthside", "Berengar", 205, 6, 40001, 40105, "After the hunt there is soup."},
    {kOpenGuild, "Rowena", 150, 4, 40005, 40101, "Come as you are, leave when you like.", true},
    {"Mossfoot", "Tibalt", 90, 3, 40002, 40103, "Slow and steady."},
    {"Dawnwatch", "Aveline", 45, 3, 40003, 40102, "First up, last to bed."},
    {"Thistle", "Corin", 10, 2, 40006, 40103, "Don't step on us."}};

// Given out in turn from guild to guild, starting over after the twentieth. Ironvale's 13 run from
// Alric to Maren, so Stormsong begins with Nerys and comes round to Alric after Tarn. A guild with
// more than 20 members besides its master would get a name twice.
constexpr const char* kNames[] = {"Alric",  "Brenna", "Cedany", "Derwin", "Elspeth", "Fenric", "Gisela",
                                  "Hollis", "Ingrid", "Jorund", "Keira",  "Lothar",  "Maren",  "Nerys",
                                  "Orla",   "Perrin", "Quill",  "Rurik",  "Selma",   "Tarn"};

// Somebody whom nobody plays.
Rec<GuildMemberInfo> absentMember(Server& server, const std::string& name) {
    using namespace eCharacterClassType;
    constexpr uint32_t kClasses[] = {WARRIOR, ARCHER, PALADIN, SORCERESS};
    constexpr int kDay = 86400;
    const auto member = makeRec<GuildMemberInfo>();
    member->unit_gsn = server.newSerial();
    member->nickname = name;
    member->cid = kClasses[size_t(server.roll(0, std::size(kClasses) - 1))];
    member->playerlv = uint32_t(server.roll(20, 60));
    member->guild_legion = uint32_t(eGuildLegion::Reserve);
    member->guild_position = uint32_t(eGuildPosition::NoAssign);
    member->weekly_contribution = uint32_t(server.roll(0, 40));
    member->total_contribution = member->weekly_contribution + uint32_t(server.roll(0, 400));
    member->total_donation_contribution = uint32_t(server.roll(0, 200));
    member->guild_join_dt = Server::date(-30 * kDay);
    member->AttendanceDT = UILogic::unsetDate;
    // Between an hour and nine days ago, and so later than the joining date above.
    member->LastConnDT = Server::date(-server.roll(kDay / 24, 9 * kDay));
    return member;
}

// The member list has to be empty on entry, because its first record becomes the master.
void fill(Guild& guild, const Rival& rival, size_t& nextName) {
    auto& members = guild.data.listGuildMemberInfo;
    members.push_back(absentMember(guild.server, rival.master));
    setMaster(guild, *members[0]);
    while (members.size() < rival.members)
        members.push_back(absentMember(guild.server, kNames[nextName++ % std::size(kNames)]));
    guild.info().MemberCnt = members.size();
}

}  // namespace

void embody(const Guild& guild, GuildMemberInfo& member, Character& who) {
    member.unit_gsn = who.cuid();
    member.cid = who.tid;
    who.user().GuildGsn = guild.gsn();
}

void foundRivals(Server& server) {
    size_t nextName = 0;
    for (const Rival& rival : kRivals) {
        Guild& guild = foundGuild(server, rival.name);
        guild.gainExp(rival.exp);
        guild.info().JoinType = uint32_t(!rival.isOpen);
        guild.info().MarkIconId = rival.emblem;
        guild.info().MarkBackId = rival.back;
        guild.info().Introduce = guild.info().GuildNoticeMsg = rival.introduction;
        fill(guild, rival, nextName);
    }
    // Looked up after the loop, so that the guilds founded before Nightfang are covered as well as
    // those after it.
    Guild* hostile = findGuild(server, kHostileGuild);
    for (Guild& guild : guildsOf(server))
        if (&guild != hostile) setHostile(guild, *hostile, true);
}

// Two of the masters are companions.
ON(created, takeUpOffice, Character& me) {
    if (!me.server.settings.companion) return;
    for (const char* name : {kChoosyGuild, kHostileGuild}) {
        Guild& guild = *findGuild(me.server, name);
        const auto master = guild.master();
        // The second test leaves the office with the first character to take it: from then on the
        // master's serial belongs to a character on the server.
        if (master->nickname != me.name || me.server.character(*master->unit_gsn)) continue;
        embody(guild, *master, me);
        // Needed again because embody has changed the master's serial, by which the guild's info
        // knows its master.
        setMaster(guild, *master);
    }
}

ON(gifts, inviteNewcomer, Character& me) {
    constexpr uint32_t kHallKey = 904000001;  // opens an emblem
    me.gain(kHallKey, 1);
    Guild* guild = findGuild(me.server, kInvitingGuild);
    // A character that already has a guild still gets the key above, but no invitation.
    if (guild && !guildOf(me)) inviteToGuild(*guild, me);
}

}  // namespace halvard::practice
