/*
 * Keeps account of which guild holds each relic, and pays that guild for the time it has held it.
 * The holdings stored with the server are what counts; the holder on a unit is a copy that is
 * renewed on every tick of its stage. A relic that is struck down, or given back by its guild,
 * goes through one function that changes the holding, restarts its date and tells everybody
 * online. That date and the guild's last claim then decide how much time a reward covers.
 */
#include "practice/server/features/Relics.h"

#include "client/data/GuildLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/rules/relics/RelicRewards.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/relics.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/GuildStorage.h"

namespace halvard::practice {
namespace {

using Relic = HolyThingLowData::HolyThingInfoInfo;
// The value is sent to the client as a number, so the order counts: Released goes out as 5, and a
// new entry in the middle would shift those after it.
enum class News : uint32_t { Occupied = 1, Attacked, Fallen, Appeared, Released };

struct Holding {
    uint32_t relic = 0;
    uint64_t guild = 0;  // 0 for none
    std::string since = UILogic::unsetDate;
    FIELDS(Holding, relic, guild, since)
};
struct Holdings {
    std::vector<Holding> all;
    FIELDS(Holdings, all)
};

// A relic that is asked for the first time gets an entry without a guild. Adding one can move the
// whole vector, so do not keep the reference across a call for another relic.
Holding& holdingOf(Server& server, uint32_t relic) {
    auto& all = server.extra<Holdings>().all;
    const auto found = std::ranges::find(all, relic, &Holding::relic);
    return found == all.end() ? all.emplace_back(Holding{.relic = relic}) : *found;
}

Rec<HolyThingInfo> describe(Server& server, uint32_t relic) {
    const Holding& holding = holdingOf(server, relic);
    const auto info = makeRec<HolyThingInfo>();
    info->hallows_id = relic;
    info->occupation_reg_dt = info->last_upd_dt = holding.since;
    const Guild* guild = holding.guild ? findGuild(server, holding.guild) : nullptr;
    // A relic without a holder, or whose guild is no longer found, is described by its id and
    // dates alone.
    if (!guild) return info;
    info->guild_gsn = guild->gsn();
    info->guild_name = guild->info().GuildName;
    info->mark_icon_id = guild->info().MarkIconId;
    info->mark_back_id = guild->info().MarkBackId;
    return info;
}

void tellAll(Server& server, const auto& notice) {
    for (Character* one : server.online()) one->send(notice);
}

void tellNews(Server& server, News news, uint32_t relic, const std::string& guild = {}) {
    tellAll(server, NotiGuildHolyThingMessage{
                        .MessageType = uint32_t(news), .HolyThingId = relic, .TargetGuildName = guild});
}

// Guild 0 sets the relic free. The holding is changed before it is described, so that the notice
// carries the new holder, and the new date starts the time for rewards from the beginning.
void pass(Server& server, uint32_t relic, uint64_t guild) {
    Holding& holding = holdingOf(server, relic);
    holding.guild = guild;
    holding.since = Server::date();
    tellAll(server,
            NotiChangeGuildHolyThing{.HolyThinginfo = describe(server, relic), .ChangeGuild = guild != 0});
}

// Claims are kept by grade and not by relic, so two relics of one grade held by the same guild
// share the date and the minutes of their last claim.
Rec<HolyThingRewardInfo> lastClaimOf(Guild& guild, uint32_t grade) {
    auto& claims = guild.data.listHolyThingRewardInfo;
    if (const auto known = findBy(claims, &HolyThingRewardInfo::hallows_grade, grade)) return known;
    const auto claim = claims.emplace_back(makeRec<HolyThingRewardInfo>());
    claim->guild_gsn = guild.gsn();
    claim->hallows_grade = grade;
    claim->last_reward_dt = UILogic::unsetDate;
    return claim;
}

RelicHold holdSince(DateTime occupied, const HolyThingRewardInfo& last) {
    const DateTime now = UILogic::GetDate(Server::date()), claim = UILogic::GetDate(*last.last_reward_dt);
    // Time counts from the later of the two dates: occupied at 10:00, claimed at 12:00 and asked
    // at 13:30 gives 5400 seconds. The second value is what was already claimed today, turned from
    // minutes into seconds, and is 0 if the last claim was on another day.
    return {int64_t((now - std::max(occupied, claim)).totalSeconds()),
            isOfToday(*last.last_reward_dt) ? int64_t(*last.reward_minute) * 60 : 0};
}

// What has happened to each relic
struct Watch {
    // The health seen on the tick before. It begins at 0, so the first look at a relic cannot be
    // taken for a blow.
    int32_t hp = 0;
    double calmAt = 0;  // a minute after the last blow
};
struct Watches {
    std::map<uint32_t, Watch> all;
};

void tend(Unit& relic, uint32_t tid) {
    constexpr double kMinute = 60;
    Server& server = relic.stage->server;
    Watch& watch = server.extra<Watches>().all[tid];
    relic.holder = holdingOf(server, tid).guild;
    // Blows are noticed by the loss of health since the last tick. The news goes out only if the
    // relic was calm: blows at 100 and 130 tell it once and move the calm to 190, and one at 200
    // tells it again.
    if (relic.hp < watch.hp) {
        if (server.time() >= watch.calmAt) tellNews(server, News::Attacked, tid);
        watch.calmAt = server.time() + kMinute;
    }
    // This follows the blow, which has just moved calmAt, so a relic under attack is not healed at
    // once. The health is remembered after the healing, as the next tick compares with it.
    if (server.time() >= watch.calmAt) relic.hp = relic.maxHp;
    watch.hp = relic.hp;
}

}  // namespace

Row<Relic> relicOf(const Unit& unit) {
    return unit.type == eUnitType::Enemy ? LowDataMgr::GetHolyThingInfoInfoByMonsterCid(unit.tid) : nullptr;
}

std::vector<Unit*> relicsIn(Server& server) {
    std::vector<Unit*> relics;
    for (const auto row : HolyThingLowData::HolyThingInfoInfoList)
        for (Unit* unit :
             server.stage(MonsterLowData::MonsterInfoList.find(row->HolyThing)->SpawnStageID).units())
            if (relicOf(*unit) == row) relics.push_back(unit);
    return relics;
}

ON(stageTicked, tendRelics, Stage& stage, float) {
    for (Unit* unit : stage.units())
        if (const auto relic = relicOf(*unit)) tend(*unit, relic->TID);
}

ON(overcome, passRelic, Unit& attacker, Unit& fallen) {
    constexpr double kShield = 60;
    // This comes before the checks, so the fallen one is back at full health even if the attacker
    // has no guild or may not take the relic.
    fallen.hp = fallen.maxHp;
    const auto relic = relicOf(fallen);
    const Guild* guild =
        attacker.type == eUnitType::Player ? guildOf(static_cast<Character&>(attacker)) : nullptr;
    if (!relic || !guild) return;
    const uint32_t lowestRank = relic->OccupationGuildLowestRanking;
    // A higher number is a worse rank: with a limit of 5 a guild ranked 10 gets nothing. A limit
    // of 0 admits every guild.
    if (lowestRank && guild->info().totalranking > lowestRank) return;
    Server& server = fallen.stage->server;
    fallen.invincibleUntil = Server::date(kShield);
    // The holding itself changes in pass. Setting the copy here spares readers of the unit from
    // seeing the old holder until the next tick.
    fallen.holder = guild->gsn();
    tellAll(server, NotiGuildHolyThingDestroy{.Suid = fallen.suid, .Cid = fallen.tid});
    pass(server, relic->TID, guild->gsn());
    tellNews(server, News::Occupied, relic->TID, guild->info().GuildName);
}

ON(loggingIn, tellOfRelics, Character& me, ResCharacterLogin& reply) {
    for (const auto relic : HolyThingLowData::HolyThingInfoInfoList)
        reply.listHolyThingInfo.push_back(describe(me.server, relic->TID));
    if (const Guild* guild = guildOf(me)) reply.listHolyThingRewardInfo = guild->data.listHolyThingRewardInfo;
}

ON_REQUEST(ReqGuildGetHolyThingMonsterData) {
    ResGuildGetHolyThingMonsterData reply;
    for (const Unit* relic : relicsIn(me.server))
        reply.listMonsterHpInfo.push_back(
            makeRec<MonsterHpInfo>(MonsterHpInfo{.Cid = relic->tid,
                                                 .MaxHp = uint32_t(relic->maxHp),
                                                 .CurrentHp = uint32_t(relic->hp),
                                                 .BattleActiveDT = UILogic::unsetDate,
                                                 .InvincibilityActiveDT = relic->invincibleUntil,
                                                 .pos_x = relic->position.x,
                                                 .pos_y = relic->position.y,
                                                 .pos_z = relic->position.z}));
    me.send(reply);
}

ON_REQUEST(ReqGuildHolyThingReturn) {
    const Guild* guild = guildLedBy(me);
    if (!guild) return;
    const uint32_t relic = request.HolyThingId;
    // Only the guild that holds the relic can give it back. The unit still shows the old holder
    // until its stage ticks again.
    if (holdingOf(me.server, relic).guild != guild->gsn()) return me.refuse();
    pass(me.server, relic, 0);
    me.send(ResGuildHolyThingReturn{.HolyThinginfo = describe(me.server, relic)});
    tellNews(me.server, News::Released, relic);
}

ON_REQUEST(ReqGuildGetHolyThingReward) {
    using enum eWarPossessionRewardType;
    Guild* guild = guildLedBy(me);
    if (!guild) return;
    const auto relic = LowDataMgr::GetHolyThingInfoInfo(request.HolyThingId);
    if (!relic || holdingOf(me.server, relic->TID).guild != guild->gsn()) return me.refuse();
    const auto last = lastClaimOf(*guild, relic->Grade);
    const RelicHold hold = holdSince(UILogic::GetDate(holdingOf(me.server, relic->TID).since), *last);

    std::vector<GuildGood> goods;
    int64_t counted = 0;
    for (const auto type : {Reward1, Reward2}) {
        // The two rewards can stack for different lengths of time, so the longer one is recorded
        // as claimed. A reward that has not yet reached a count of 1 is left out.
        counted = std::max(counted, stackedSeconds(*relic, type, hold));
        if (const uint64_t count = stackedReward(*relic, type, hold))
            goods.push_back({eItemType::eItemType_Item, rewardOf(*relic, type).item, count});
    }
    // Refusing comes before the claim is dated, so asking too early does not cost the time
    // gathered so far.
    if (goods.empty()) return me.refuse();
    // With 3600 seconds claimed earlier today and 5400 now, 150 minutes are recorded. The old
    // value must be read through hold, since the date is overwritten next.
    last->reward_minute = uint32_t((hold.claimedToday + counted) / 60);
    last->last_reward_dt = last->last_upd_dt = Server::date();
    const auto gained = awaitReceipt(*guild, relic->HolyThing, goods);
    me.send(ResGuildGetHolyThingReward{.HolyThingRewardinfo = last, .listGuildStorageAcquireInfo = gained});
    guild->sendAll(NotiGuildStorageAcquireInfoList{.GuildStorageAcquireInfolist = gained}, &me);
}

}  // namespace halvard::practice
