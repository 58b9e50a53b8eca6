#pragma once

// Guilds. What a feature keeps of one lies in its extra<T>(), and outlasts a restart.

#include "client/data/tables/Forward.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/net/protocol/forward/guild_members.h"
#include "client/net/protocol/guild_records.h"
#include "practice/server/Server.h"

namespace halvard::practice {

class Guild : public Extras {
public:
    explicit Guild(Server& server) : server(server) {}

    Server& server;
    GuildInfoData data;  // as its members get it at login

    GuildInfo& info() const { return *data.Guildinfo; }
    uint64_t gsn() const { return info().GuildGsn; }
    Rec<GuildMemberInfo> member(uint64_t cuid) const;  // none if it has no such member
    Rec<GuildMemberInfo> master() const { return member(info().MasterGsn); }
    Row<GuildLowData::GuildLevelInfo> level() const;
    bool isFull() const;
    void gainExp(uint64_t exp);

    // Its members who are playing, or those of them from a rank on.
    std::vector<Character*> playing(eGuildPosition atLeast = eGuildPosition::NoAssign) const;
    template <class T>
    void sendAll(const T& notice, const Character* except = nullptr) const {
        for (Character* member : playing())
            if (member != except) member->send(notice);
    }
    template <class T>
    void sendLeaders(const T& notice, const Character* except = nullptr) const {
        for (Character* leader : playing(eGuildPosition::Commander))
            if (leader != except) leader->send(notice);
    }
};

// Fills in what outsiders may know of it: for applications, invitations and hostile guilds.
template <class Entry>
void describe(const Guild& guild, Entry& entry) {
    const GuildInfo& info = guild.info();
    entry.last_upd_dt = Server::date();
    entry.MarkIconId = info.MarkIconId;
    entry.MarkBackId = info.MarkBackId;
    entry.GuildRanking = info.totalranking;
    entry.ullExp = info.ullExp;
    entry.MemberCnt = info.MemberCnt;
    entry.GuildName = info.GuildName;
    entry.MasterNickName = info.MasterNickName;
    entry.InfoMsg = info.Introduce;
}

std::list<Guild>& guildsOf(Server& server);  // with companions, there are a dozen rivals from the start
Guild* findGuild(Server& server, uint64_t gsn);
Guild* findGuild(Server& server, std::string_view name);
Guild& foundGuild(Server& server, const std::string& name);  // without members
void dissolve(Guild& guild);

Guild* guildOf(const Character& me);
eGuildPosition rankOf(const Character& me);
// None, and the request is refused, unless the character has this rank or a higher one in its guild.
Guild* guildLedBy(Character& me, eGuildPosition atLeast = eGuildPosition::Master);

void setMaster(Guild& guild, GuildMemberInfo& member);
void embody(const Guild& guild, GuildMemberInfo& member, Character& who);  // of somebody whom nobody played
// Gives what its members have to know.
Rec<GuildAlertInfo> setHostile(Guild& guild, const Guild& other, bool isHostile);
// The others hear of it. Its open applications and invitations are over.
Rec<GuildMemberInfo> admit(Guild& guild, Character& newcomer, const Character* toldAlready = nullptr);
void removeMember(Guild& guild, uint64_t cuid);
Rec<GuildInvitationInfoForGuild> inviteToGuild(Guild& guild, Character& guest);
// Contributions of an earlier week do not count for this one.
void beginWeek(const Guild& guild);
// All it is told of its guild, with its own attendance.
Rec<GuildInfoData> guildDataFor(const Guild& guild, const Character& member);
void showMark(Character& me);  // on its plate, for all who see it

}  // namespace halvard::practice
