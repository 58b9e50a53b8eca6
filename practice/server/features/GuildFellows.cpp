// What companions do in a guild: they look for that of a player, take part in it, and greet.

#include <set>

#include "client/data/ConfigLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Strangers.h"

namespace halvard::practice {
namespace {

// Kept in a companion's extra<Fellow>(): playFellows reads and sets the time, joinGuild adds to
// the shunned guilds, and lookForGuild passes those over.
struct Fellow {
    // In server.time(); 0 means that playFellows has not seen this companion yet.
    double nextDeed = 0;
    std::set<uint64_t> shunned;  // guilds that do not want it
};

// The line goes in as a request from the companion's own client, so it takes the same way as a
// player's chat. Without a client nothing is said.
void say(Character& me, const std::string& line) {
    if (me.client)
        me.client->receive(ReqSendChatting{.eChattingType = EChattingType::EChattingType_Guild, .Msg = line});
}

bool hasPlayer(const Guild& guild) {
    return std::ranges::any_of(guild.playing(), isPlayed);
}

// Sends at most one request, to the first guild in the list that passes: a player is in it now, it
// has room, it has not turned this companion away, and no application to it is open.
void lookForGuild(Character& me) {
    for (const Guild& guild : guildsOf(me.server)) {
        const uint64_t gsn = guild.gsn();
        if (!hasPlayer(guild) || guild.isFull() || me.extra<Fellow>().shunned.contains(gsn) ||
            findBy(me.saved.listGuildRequireInfo, &GuildRequireInfo::guild_gsn, gsn))
            continue;
        // ReqGuildJoin is refused for any JoinType but 0, so every other guild gets an application
        // instead.
        if (guild.info().JoinType == 0u) return me.client->receive(ReqGuildJoin{.GuildGsn = gsn});
        return me.client->receive(ReqGuildRequireAdd{.ullGuildGsn = gsn});
    }
}

// As little as possible, so that a player's own gifts count.
void donate(Character& me) {
    // Relies on the table having a row and listing the smallest donation first; the rows are not
    // compared here.
    const auto smallest = GuildLowData::GuildDonationInfoList.rows().front();
    me.client->receive(ReqGuildDonation{.SelectTid = smallest->TID});
}

// One place for each companion, as the name is the key: "Mira" saves "Miras camp", and does
// nothing while a place of that name exists. The rank is checked first because the request would
// be refused below Commander.
void savePlaceForAll(Character& me, const Guild& guild) {
    const auto& places = guild.data.listGuildMemoryPositionInfo;
    const std::string name = me.name + "s camp";
    if (rankOf(me) < eGuildPosition::Commander || findBy(places, &GuildMemoryPositionInfo::place_name, name))
        return;
    // The slot after those in the list: with two places saved, it asks for slot 2.
    me.client->receive(ReqAddGuildMemoryPosition{.Slot = uint32_t(places.size()), .TItle = name});
}

bool hasCompany(Character& me) {
    return isInRaid(me) || !partyOf(me).empty();
}

// One roll picks the deed: 0 to 3 attends, 4 to 6 donates, 7 or 8 saves a place, 9 may send it
// away, and higher rolls do nothing. Nothing is remembered about earlier deeds, since the request
// handlers refuse a second attendance or a donation over the daily limit.
void takePart(Character& me, const Guild& guild) {
    constexpr double shortRest = 25;  // seconds
    const int32_t mood = me.server.roll(0, 11);
    if (mood < 4) return me.client->receive(ReqGuildAttendance{.GuildGsn = guild.gsn()});
    if (mood < 7) return donate(me);
    if (mood < 9) return savePlaceForAll(me, guild);
    const bool mayLeave = me.name != "Mira" && rankOf(me) != eGuildPosition::Master && !hasCompany(me);
    // Even on a 9, only one result of the second roll sends it away, and never a master or one in
    // a raid or party.
    if (mood == 9 && mayLeave && me.server.roll(1, 20) == 1) sendAway(me, shortRest);
}

}  // namespace

ON(ticked, playFellows, Server& server, float) {
    for (Character* one : companionsOf(server)) {
        Fellow& fellow = one->extra<Fellow>();
        // Must be read before nextDeed is set below. The first tick only sets a time, 10 to 30
        // seconds ahead, so that the companions do not all act at once when the server starts.
        const bool isFirst = fellow.nextDeed == 0;
        if (server.time() < fellow.nextDeed) continue;
        fellow.nextDeed = server.time() + server.roll(10, 30);
        if (isFirst) continue;
        const Guild* guild = guildOf(*one);
        if (!guild)
            lookForGuild(*one);
        else if (hasPlayer(*guild))
            takePart(*one, *guild);
    }
}

ON(companionHears, joinGuild, Character& me, const Rec<Message>& message) {
    // Every invitation is accepted, even from a shunned guild; the handler refuses it if the
    // companion already has a guild.
    if (const auto invitation = messageAs<NotiGuildInvitationInfoAdd>(message))
        me.client->receive(ReqGuildInvitationAccept{.GuildGsn = invitation->guildInvitationinfo->guild_gsn});
    // One message for each way in: an accepted application, an open guild, and an accepted
    // invitation.
    if (messageAs<NotiGuildInfoAdd>(message) || messageAs<ResGuildJoin>(message) ||
        messageAs<ResGuildInvitationAccept>(message))
        say(me, "Thank you for having me!");
    // Also sent to open applicants when a guild is dissolved, as that goes through turnDown too.
    if (const auto refusal = messageAs<NotiGuildRequireDecline>(message))
        me.extra<Fellow>().shunned.insert(refusal->ullGuildGsn);
    if (const auto farewell = messageAs<NotiGuildMemberKick>(message))
        me.extra<Fellow>().shunned.insert(farewell->ullGuildGsn);
}

ON(companionHears, greetMembers, Character& me, const Rec<Message>& message) {
    const Guild* guild = guildOf(me);
    if (!guild) return;
    if (const auto notice = messageAs<NotiGuildMemberAdd>(message)) {
        // The same notice also reports a change of rank, which calls for no welcome.
        if (notice->NotiMsgType == eGuildMemberNotiMsgType::eGuildMemberNotiMsgType_GuildJoin)
            say(me, "Welcome, " + *notice->AddGuildMemberInfo->nickname + "!");
    } else if (const auto arrival = messageAs<NotiEnterGuildGameUser>(message)) {
        const Character* other = me.server.character(*arrival->ullCuid);
        // Companions are not greeted, or they would keep greeting one another.
        if (other && !isCompanion(*other)) say(me, "Good to see you, " + other->name + "!");
    }
}

// A master admits whoever applies, after some thought; and one who has just become it soon tires of it.
ON(companionHears, leadGuild, Character& me, const Rec<Message>& message) {
    constexpr double thought = 8, enthusiasm = 15, sulk = 600;  // seconds
    if (const auto wish = messageAs<NotiGuildRequireAdd>(message)) {
        // The companion may have lost its client by the time this runs. Whether it still leads,
        // the guild has room and the application is open is checked again by the handler of
        // ReqGuildRequireAccept.
        me.server.after(thought, [&me, cuid = *wish->guildRequireInfoForGuild->guildRequireInfo->unit_gsn] {
            if (me.client) me.client->receive(ReqGuildRequireAccept{.ullTargetCuid = cuid});
        });
    } else if (const auto change = messageAs<NotiGuildInfoAndMemberInfo>(message)) {
        // Donations and comments send this notice as well, so it counts only if it holds the
        // companion's own record with the rank of Master, as handOver sends it.
        const auto mine = findBy(change->listGuildMemberInfo, &GuildMemberInfo::unit_gsn, me.cuid());
        if (!mine || eGuildPosition(*mine->guild_position) != eGuildPosition::Master) return;
        me.server.after(enthusiasm, [&me] {
            // Asked again after the 15 seconds, because the rank may have passed on or a raid or
            // party may have begun meanwhile.
            if (rankOf(me) == eGuildPosition::Master && !hasCompany(me)) sendAway(me, sulk);
        });
    }
}

}  // namespace halvard::practice
