// What a guild is, how it is kept, and the ranking.

#include "practice/server/features/Guild.h"

#include "client/data/GuildLookups.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "engine/data/Json.h"
#include "engine/text/LowerCase.h"
#include "practice/server/Feature.h"
#include "practice/server/features/GuildRivals.h"

namespace halvard::practice {
namespace {

// A guild as it is written down. Its data is already turned into text by toSaved, and its extras
// are saved next to it.
struct SavedGuild {
    std::string data;
    Extras::Texts extras;
    FIELDS(SavedGuild, data, extras)
};

struct Guilds {
    // A list, because references and pointers to guilds are handed out, and in a list they stay
    // valid while other guilds are founded or dissolved.
    std::list<Guild> all;
    bool isOpen = false;  // what was saved has been read, and the rivals are there

    std::string save() const {
        // If nobody asked for the guilds since the start, they were not read. Writing the empty
        // list would lose them, so the old text is returned unchanged.
        if (!isOpen) return saved_;
        std::vector<SavedGuild> guilds;
        for (const Guild& guild : all) guilds.push_back({toSaved(guild.data), guild.saveExtras()});
        return toJson(guilds);
    }
    // Only keeps the text. Reading it takes the server, which open receives later.
    void restore(const std::string& text) { saved_ = text; }

    void open(Server& server) {
        // Set before anything else: founding a guild calls guildsOf, which would otherwise open
        // everything a second time.
        isOpen = true;
        const auto guilds =
            saved_.empty() ? std::nullopt : fromJson<std::vector<SavedGuild>>(saved_, "the saved guilds");
        for (const SavedGuild& saved : guilds.value_or(std::vector<SavedGuild>())) {
            Guild& guild = all.emplace_back(server);
            fromSaved(saved.data, guild.data);
            guild.restoreExtras(saved.extras);
        }
        // Rivals are founded only where no guild could be read, so they are not added again on a
        // later start.
        if (all.empty() && server.settings.companion) foundRivals(server);
    }

private:
    std::string saved_;
};

// A place in the ranking, and the one before.
GuildRankingInfo& placeOf(Guild& guild) {
    return guild.extra<GuildRankingInfo>();
}

// Starts from a copy of the kept place, which brings the present and previous rank, and fills in
// the rest from the guild as it is now. The kept record is not changed.
Rec<GuildRankingInfo> rankingEntry(Guild& guild) {
    const GuildInfo& info = guild.info();
    const auto entry = makeRec<GuildRankingInfo>(placeOf(guild));
    entry->ullExp = info.ullExp;
    entry->GuildMemberCnt = info.MemberCnt;
    entry->MasterNickName = info.MasterNickName;
    entry->BackIconId = info.MarkIconId;
    entry->MarkBackId = info.MarkBackId;
    entry->InfoMsg = info.Introduce;
    entry->GuildGsn = uint32_t(info.GuildGsn);
    entry->JoinType = info.JoinType;
    entry->GuildName = info.GuildName;
    return entry;
}

void rankGuilds(Server& server) {
    std::vector<Guild*> order;
    for (Guild& guild : guildsOf(server)) order.push_back(&guild);
    // Most experience first, and equal guilds keep their order in the list. With 50, 80 and 50 the
    // ranks are 2, 1 and 3.
    std::ranges::stable_sort(order, std::greater(), [](const Guild* guild) { return *guild->info().ullExp; });
    for (uint32_t rank = 0; Guild * guild : order) {
        // The old rank must be saved before the next line overwrites it.
        placeOf(*guild).PrevRanking = placeOf(*guild).Ranking;
        placeOf(*guild).Ranking = guild->info().totalranking = ++rank;
    }
}

}  // namespace

Rec<GuildMemberInfo> Guild::member(uint64_t cuid) const {
    return findBy(data.listGuildMemberInfo, &GuildMemberInfo::unit_gsn, cuid);
}

Row<GuildLowData::GuildLevelInfo> Guild::level() const {
    return LowDataMgr::GetGuildLevelInfo(info().ullExp);
}

bool Guild::isFull() const {
    return data.listGuildMemberInfo.size() >= level()->GuildMemberCount;
}

// The experience has to be added first, as level() looks the level up from it. A gain of 0 is of
// use too: foundGuild sets the first level that way.
void Guild::gainExp(uint64_t exp) {
    info().ullExp += exp;
    // Stores the new level and compares the old one with it. Members' stats depend on the level
    // alone, so they are refreshed only if it changed.
    if (std::exchange(info().Level, level()->GuildLevel) == level()->GuildLevel) return;
    for (Character* member : playing()) member->refreshStats();
}

// Leaves out members the server does not know and those without a client. The rank test compares
// numbers, so a higher position must have a higher value.
std::vector<Character*> Guild::playing(eGuildPosition atLeast) const {
    std::vector<Character*> members;
    for (const auto& member : data.listGuildMemberInfo)
        if (Character* one = server.character(*member->unit_gsn);
            one && one->client && eGuildPosition(*member->guild_position) >= atLeast)
            members.push_back(one);
    return members;
}

std::list<Guild>& guildsOf(Server& server) {
    Guilds& guilds = server.extra<Guilds>();
    // Opened on first use. rankGuilds calls this function again, which works because open has set
    // isOpen by then.
    if (!guilds.isOpen) guilds.open(server), rankGuilds(server);
    return guilds.all;
}

Guild* findGuild(Server& server, uint64_t gsn) {
    for (Guild& guild : guildsOf(server))
        if (guild.gsn() == gsn) return &guild;
    return nullptr;
}

Guild* findGuild(Server& server, std::string_view name) {
    for (Guild& guild : guildsOf(server))
        if (guild.info().GuildName == name) return &guild;
    return nullptr;
}

Guild& foundGuild(Server& server, const std::string& name) {
    Guild& guild = guildsOf(server).emplace_back(server);
    GuildInfo& info = *(guild.data.Guildinfo = makeRec<GuildInfo>());
    info.GuildGsn = server.newSerial();
    info.GuildName = name;
    info.GuildCreateDT = Server::date();
    // Sets the level that belongs to no experience. The guild stays unranked, with totalranking
    // unset, until rankGuilds runs next.
    guild.gainExp(0);
    guild.data.GuildAttendanceCntinfo = makeRec<GuildAttendanceCntInfo>();
    return guild;
}

void dissolve(Guild& guild) {
    // Compares addresses, so exactly this guild goes. The reference passed in is dead afterwards.
    guildsOf(guild.server).remove_if([&](const Guild& other) { return &other == &guild; });
}

Guild* guildOf(const Character& me) {
    const uint64_t gsn = me.user().GuildGsn;
    // A gsn of 0 means no guild. A character may also still carry the gsn of a dissolved one,
    // which finds nothing and gives null as well.
    return gsn ? findGuild(me.server, gsn) : nullptr;
}

// Being in the guild's member list is what counts: a character with the guild's gsn but without an
// entry there has the rank None.
eGuildPosition rankOf(const Character& me) {
    const Guild* guild = guildOf(me);
    const auto member = guild ? guild->member(me.cuid()) : nullptr;
    return member ? eGuildPosition(*member->guild_position) : eGuildPosition::None;
}

Guild* guildLedBy(Character& me, eGuildPosition atLeast) {
    // The refusal is sent here, so a caller that gets null has to return without answering again.
    if (rankOf(me) < atLeast) return me.refuse(), nullptr;
    return guildOf(me);
}

// To be called after the character's guild or its mark changed. Without a guild the icons become 0
// and the name empty, which wipes the old mark from the looks.
void showMark(Character& me) {
    const Guild* guild = guildOf(me);
    const uint32_t icon = guild ? *guild->info().MarkIconId : 0, back = guild ? *guild->info().MarkBackId : 0;
    const std::string name = guild ? *guild->info().GuildName : "";
    me.looks[eUnitSyncFlagType_GuildData] = {{double(back), double(icon)}, name};
    if (me.stage) me.refreshStats();  // its level strengthens the members
    // On a stage everyone there has to see the change; elsewhere the player alone is told.
    const auto tell = [&](const auto& notice) { me.stage ? me.stage->sendAll(notice) : me.send(notice); };
    if (guild)
        tell(NotiEnterGuild{
            .uiSuid = me.suid, .strGuildName = name, .uiMarkIconId = icon, .uiMarkBackId = back});
    else
        tell(NotiLeaveGuild{.uiSuid = me.suid});
}

// The ranking

ON_REQUEST(ReqGuildGetTotalRanking) {
    ResGuildGetTotalRanking reply;
    for (Guild& guild : guildsOf(me.server)) reply.listGuildRankingInfo.push_back(rankingEntry(guild));
    me.send(reply);
}

ON_REQUEST(ReqGuildGetRecommendation) {
    ResGuildGetRecommendation reply;
    constexpr uint32_t kGrand = 4;  // the first ranks do not wait for newcomers
    for (Guild& guild : guildsOf(me.server)) {
        const uint32_t rank = guild.info().totalranking;
        // Rank 0 belongs to a guild founded since the last ranking, so it is recommended too. Full
        // guilds are left out.
        if (!guild.isFull() && (rank == 0 || rank > kGrand))
            reply.listGuildRankingInfo.push_back(rankingEntry(guild));
    }
    me.send(reply);
}

ON_REQUEST(ReqGuildSearch) {
    ResGuildSearch reply;
    // Finds the text anywhere in the name, whatever the case. An empty search therefore lists
    // every guild.
    for (const Guild& guild : guildsOf(me.server))
        if (lowerCase(guild.info().GuildName).find(lowerCase(request.GuildName)) != std::string::npos)
            reply.listGuildInfo.push_back(guild.data.Guildinfo);
    me.send(reply);
}

ON(stats, strengthenMembers, Character& me, Stats& stats) {
    constexpr uint32_t kHealthPerLevel = 20;
    // The first level adds nothing: level 1 gives 0 health, level 3 gives (3 - 1) * 20 = 40.
    if (const Guild* guild = guildOf(me))
        stats[UnitStat_MaxHealthPoint] += float((guild->level()->GuildLevel - 1) * kHealthPerLevel);
}

// The rivals do not sleep.
ON(ticked, playRanking, Server& server, float) {
    constexpr double kSeason = 60;  // seconds
    struct Season {
        double end = kSeason;
    };
    Season& season = server.extra<Season>();
    if (server.time() < season.end) return;
    // Counts on from the planned end, not from the present time, so a late tick does not shift
    // later seasons. After a long pause the missed ones are made up, one on each tick.
    season.end += kSeason;
    // Guilds led by a character of this server earn nothing here. The others gain 0 to 4 at
    // random, and the ranking follows once all have theirs.
    for (Guild& guild : guildsOf(server))
        if (!server.character(*guild.info().MasterGsn)) guild.gainExp(uint64_t(server.roll(0, 4)));
    rankGuilds(server);
}

}  // namespace halvard::practice
