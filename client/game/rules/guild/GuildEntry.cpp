/*
 * Turns each of five server records about a guild into one common GuildEntry. Every constructor
 * starts from the fields that commonEntry copies and then adds what its own record holds under
 * other names. Three of the records differ only in the name of the guild's number, so
 * outsidersEntry does all the work for them. What a record does not fill keeps the default of the
 * header: PrevRank stays 0 unless the entry comes from a ranking record.
 */
#include "client/game/rules/guild/GuildEntry.h"

#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {

// What the records call the same
static GuildEntry commonEntry(const auto& guild) {
    // The parameter is auto, so a record that lacks one of these fields fails to compile.
    GuildEntry entry;
    entry.MarkBackId = guild.MarkBackId;
    entry.Exp = guild.ullExp;
    entry.GuildName = guild.GuildName;
    entry.MasterNickName = guild.MasterNickName;
    return entry;
}

// What is sent of a guild to those outside it
static GuildEntry outsidersEntry(const auto& guild, uint64_t gsn) {
    GuildEntry entry = commonEntry(guild);
    // Passed in, since the records call it guild_gsn or alert_guild_gsn.
    entry.GuildGsn = gsn;
    entry.Ranking = guild.GuildRanking;
    entry.MarkIconId = guild.MarkIconId;
    entry.MemberCnt = guild.MemberCnt;
    entry.InfoMsg = guild.InfoMsg;
    return entry;
}

GuildEntry::GuildEntry(const GuildRankingInfo& guild) : GuildEntry(commonEntry(guild)) {
    GuildGsn = guild.GuildGsn;
    Ranking = guild.Ranking;
    PrevRank = guild.PrevRanking;
    MarkIconId = guild.BackIconId;
    JoinType = guild.JoinType;
    MemberCnt = guild.GuildMemberCnt;
    InfoMsg = guild.InfoMsg;
}

GuildEntry::GuildEntry(const GuildInfo& guild) : GuildEntry(commonEntry(guild)) {
    GuildGsn = guild.GuildGsn;
    Ranking = guild.totalranking;
    MarkIconId = guild.MarkIconId;
    JoinType = guild.JoinType;
    MemberCnt = guild.MemberCnt;
    InfoMsg = guild.Introduce;
}

GuildEntry::GuildEntry(const GuildRequireInfo& guild) : GuildEntry(outsidersEntry(guild, guild.guild_gsn)) {}
GuildEntry::GuildEntry(const GuildInvitationInfo& guild)
    : GuildEntry(outsidersEntry(guild, guild.guild_gsn)) {}
GuildEntry::GuildEntry(const GuildAlertInfo& guild)
    : GuildEntry(outsidersEntry(guild, guild.alert_guild_gsn)) {}

}  // namespace halvard
