// Now and then two members of another guild go for a relic, most of all for one that players hold.

#include "client/data/Codes.h"
#include "client/game/store/Records.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Relics.h"
#include "practice/server/features/Strangers.h"

namespace halvard::practice {
namespace {

// An empty list of raiders means that no raid is on. The relic is kept by its Suid and looked up
// again on every tick of a raid, so one that has left the stage is noticed. Times are seconds of
// the server's clock; the first raid waits until 240.
struct RelicRaid {
    std::vector<Character*> raiders;
    Stage* stage = nullptr;
    uint32_t relic = 0;  // its Suid
    double nextAt = 240, endsAt = 0;
};

bool isHeldByPlayers(Server& server, const Unit& relic) {
    const Guild* holder = relic.holder ? findGuild(server, relic.holder) : nullptr;
    return holder && std::ranges::any_of(holder->playing(), isPlayed);
}

// None if the name belongs to somebody else.
Character* bringRaider(Guild& guild, GuildMemberInfo& member, const Unit& relic, float side) {
    Server& server = guild.server;
    const Character* known = server.character(*member.nickname);
    if (known && known->cuid() != *member.unit_gsn) return nullptr;
    Character& raider = server.bringIn(member.nickname, member.cid, relic.stage->tid);
    embody(guild, member, raider);
    showMark(raider);
    raider.position = relic.position + Vec3(side, 0, 1);
    raider.face(relic.position);
    return &raider;
}

void begin(RelicRaid& raid, Server& server) {
    constexpr const char* kGuilds[] = {"Ironvale", "Stormsong"};
    const auto relics = relicsIn(server);
    if (relics.empty()) return;
    const auto wanted =
        std::ranges::find_if(relics, [&](const Unit* relic) { return isHeldByPlayers(server, *relic); });
    const Unit& relic =
        wanted == relics.end() ? *relics[size_t(server.roll(0, int32_t(relics.size()) - 1))] : **wanted;
    Guild* guild = findGuild(server, std::string_view(kGuilds[0]));
    // A guild does not raid its own relic: if Ironvale holds it, Stormsong goes.
    if (guild && guild->gsn() == relic.holder) guild = findGuild(server, std::string_view(kGuilds[1]));
    if (!guild) return;
    raid.stage = relic.stage;
    raid.relic = relic.suid;
    const auto& members = guild->data.listGuildMemberInfo;
    // The members at 1 and 2 go, so the guild needs at least three in its list; the one at 0 stays
    // behind. They arrive on opposite sides of the relic.
    for (size_t i = 1; i <= 2; ++i)
        if (Character* raider = bringRaider(*guild, *members[i], relic, i == 1 ? 1.6f : -1.6f))
            raid.raiders.push_back(raider);
}

// Together they need more than a minute.
void fight(Character& raider, const Unit& relic) {
    constexpr int32_t kBlows = 150;
    raider.client->outbox.clear();
    // A relic of 300000 gives an attack of 2000, so that it takes about 150 blows if nothing else
    // changes the damage.
    raider.attack = relic.maxHp / kBlows;
    raider.target = relic.suid;
    raider.state = UnitState_Attack;
}

}  // namespace

bool isRaider(const Character& who) {
    return std::ranges::count(who.server.extra<RelicRaid>().raiders, &who) > 0;
}

ON(ticked, raidRelics, Server& server, float) {
    constexpr double kLongest = 180;
    if (!server.settings.companion) return;
    auto& raid = server.extra<RelicRaid>();
    if (raid.raiders.empty()) {
        if (server.time() < raid.nextAt) return;
        begin(raid, server);
        raid.endsAt = server.time() + kLongest;
        // The times are set even if nobody could be brought in. The next attempt is then 180 + 120
        // to 180 + 420 seconds away, rather than on the next tick.
        raid.nextAt = raid.endsAt + server.roll(120, 420);
        return;
    }
    const Unit* relic = raid.stage->find(raid.relic);
    std::erase_if(raid.raiders, [&](Character* raider) {
        // The missing relic is tested first because the holder is read from it further on. A raid
        // also ends for a raider once his own guild holds the relic, whoever struck the last blow.
        const bool isOver = !relic || !raider->alive() || relic->holder == raider->user().GuildGsn ||
                            server.time() >= raid.endsAt;
        if (isOver && raider->client) raider->client->close();
        if (raider->client) fight(*raider, *relic);
        // Having no client is what takes a raider off the list, so one who lost it in another way
        // goes as well. The next raid can begin only when the list is empty.
        return !raider->client;
    });
}

}  // namespace halvard::practice
