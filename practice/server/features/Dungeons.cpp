// The lists of dungeons and bosses, and the time that some dungeons count.

#include "practice/server/features/Dungeons.h"

#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/bosses.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/dungeons.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

// Keeps the daily and the charged time of timed dungeons, and answers for the lists of dungeons
// and bosses. Nearly all of the time goes through timeOf, which finds or creates a character's
// record and refills it on a new day, so even a question such as hasTimeFor can change what is
// saved. The tick of a stage spends the seconds, and items that a dungeon lists add to them.
// Deaths of bosses are kept on the server instead, shared by everybody, and supply the dates that
// clients ask for.
constexpr uint32_t kHourglass = 903100001;

// second carries the part of a second that is not yet spent from one tick to the next.
struct DungeonClock {
    float second = 0, sinceNotice = 0;
};

// A later kill overwrites the date, and nothing here takes an entry out once the boss is back.
struct BossReturns {
    std::map<uint32_t, std::string> dates;  // of those that were defeated, by their Tid
};

// Null for an unknown stage, for one without a dungeon row and for a dungeon without TimeUse, so
// that callers treat all three as untimed.
Row<StageLowData::DungeonInfoInfo> timedDungeonOf(uint32_t stageTid) {
    const auto stage = StageLowData::StageInfoInfoList.find(stageTid);
    const auto dungeon = stage ? StageLowData::DungeonInfoInfoList.find(stage->UseDungeonTID) : nullptr;
    return dungeon && dungeon->TimeUse ? dungeon : nullptr;
}

// With the free time of the day.
Rec<UnitDungeonInfo> timeOf(Character& me, const StageLowData::DungeonInfoInfo& dungeon) {
    auto& records = me.saved.listUnitDungeonInfo;
    auto record = findBy(records, &UnitDungeonInfo::dungeon_id, dungeon.DungeonGroup);
    if (!record) record = records.emplace_back(makeRec<UnitDungeonInfo>());
    // The key is the group, not the TID: dungeons of one group draw on the same record.
    record->dungeon_id = dungeon.DungeonGroup;
    // This must come before the date is renewed below, or each record would pass for today's.
    // Charged time is left alone and carries over to the next day.
    if (!isOfToday(*record->last_upd_dt)) record->free_duration_sec = dungeon.PersonalUseTime;
    record->last_upd_dt = Server::date();
    return record;
}

// Free seconds go first, charged ones only when those are at 0. Nothing is taken from an empty
// count, so it cannot fall below zero.
void spend(UnitDungeonInfo& time) {
    auto& running = time.free_duration_sec ? time.free_duration_sec : time.charge_duration_sec;
    if (running) running -= 1;
}

void countTime(Character& me, const StageLowData::DungeonInfoInfo& dungeon, float seconds) {
    constexpr float kBetweenNotices = 60;
    constexpr uint32_t kTimeIsUp = 31001;
    DungeonClock& clock = me.extra<DungeonClock>();
    clock.sinceNotice += seconds;
    const auto time = timeOf(me, dungeon);
    // Only whole seconds are spent: 0.7 left over and a tick of 0.5 make 1.2, which costs one
    // second and keeps 0.2.
    for (clock.second += seconds; clock.second >= 1; --clock.second) spend(*time);
    const bool isOver = time->free_duration_sec + time->charge_duration_sec == 0;
    if (isOver || clock.sinceNotice >= kBetweenNotices) {
        clock.sinceNotice = 0;
        me.send(NotiUnitDungeonInfoUpdate{.listUnitDungeonInfo = {time}});
    }
    // The dead are not moved. isOver is worked out on each tick, so someone revived here with no
    // time left is sent home by the next one.
    if (!isOver || !me.alive()) return;
    me.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
    me.send(NotiSendSystemMsg{.SystemMsgTid = kTimeIsUp});
}

}  // namespace

// Free and charged time count together, so one charged second is enough. A new day's refill
// happens inside timeOf, before the sum is taken.
bool hasTimeFor(Character& me, uint32_t stageTid) {
    const auto dungeon = timedDungeonOf(stageTid);
    const auto time = dungeon ? timeOf(me, *dungeon) : nullptr;
    return !time || time->free_duration_sec + time->charge_duration_sec > 0;
}

// One full dungeon among those that take the item is enough for true, even if another still has
// room.
bool wouldWaste(Character& me, uint32_t item) {
    return std::ranges::any_of(StageLowData::DungeonInfoInfoList, [&](const auto dungeon) {
        return std::ranges::count(dungeon->TimeChargeItemID.ids(), item) &&
               timeOf(me, *dungeon)->charge_duration_sec >= dungeon->LimitMaxChargeTime;
    });
}

ON(gifts, giveHourglasses, Character& me) {
    me.gain(kHourglass, 3);
}

ON_REQUEST(ReqDungeonInfoList) {
    ResDungeonInfoList reply;
    for (const auto dungeon : StageLowData::DungeonInfoInfoList) {
        const auto info = reply.DungeonInfoList.emplace_back(makeRec<DungeonInfo>());
        info->uiDungeonTID = dungeon->TID;
        // Counts the table's stages of the same group, whatever the character has reached.
        info->uiUIOpenFloor =
            uint32_t(std::ranges::count_if(StageLowData::StageInfoInfoList, [&](const auto stage) {
                return stage->StageGroup == dungeon->StageGroup;
            }));
    }
    me.send(reply);
}

ON_REQUEST(ReqGetUnitDungeonInfos) {
    ResGetUnitDungeonInfos reply;
    for (const auto dungeon : StageLowData::DungeonInfoInfoList)
        if (dungeon->TimeUse) reply.listUnitDungeonInfo.push_back(timeOf(me, *dungeon));
    me.send(reply);
}

ON(arrived, tellDungeonTime, Character& me) {
    if (const auto dungeon = timedDungeonOf(me.stage->tid))
        me.send(NotiUnitDungeonInfoUpdate{.listUnitDungeonInfo = {timeOf(me, *dungeon)}});
}

ON(stageTicked, countDungeonTime, Stage& stage, float seconds) {
    const auto dungeon = timedDungeonOf(stage.tid);
    if (!dungeon) return;
    for (Character* character : stage.characters()) countTime(*character, *dungeon, seconds);
}

// One item charges each dungeon that lists it, with a notice for each.
ON(itemUsed, chargeDungeonTime, Character& me, const ItemLowData::ItemInfoInfo& item) {
    constexpr uint32_t kCharge = 1800;  // seconds
    for (const auto dungeon : StageLowData::DungeonInfoInfoList) {
        if (!std::ranges::count(dungeon->TimeChargeItemID.ids(), item.TID)) continue;
        const auto time = timeOf(me, *dungeon);
        // What goes over the limit is lost: at a limit of 3600, 2400 + 1800 = 4200 becomes 3600.
        time->charge_duration_sec =
            std::min(time->charge_duration_sec + kCharge, dungeon->LimitMaxChargeTime);
        me.send(NotiUnitDungeonInfoUpdate{.listUnitDungeonInfo = {time}});
    }
}

ON(killed, awaitBoss, Character& me, const Unit& monster) {
    Server& server = me.server;
    const auto row = MonsterLowData::MonsterInfoList.find(monster.tid);
    if (std::ranges::none_of(MonsterLowData::BossInfoInfoList, [&](const auto group) {
            return std::ranges::count(group->Boss.ids(), monster.tid) != 0;
        }))
        return;
    server.extra<BossReturns>().dates[monster.tid] = Server::date(row->RespawnTime);
    // The Tid is copied because the monster need not exist any more when the delay is over.
    server.after(row->RespawnTime, [&server, boss = monster.tid] {
        for (Character* character : server.online()) character->send(NotiSpawnBoss{.Tid = boss});
    });
}

ON_REQUEST(ReqGetBossSpawnDT) {
    ResGetBossSpawnDT reply;
    const auto& returns = me.server.extra<BossReturns>().dates;
    for (const auto group : MonsterLowData::BossInfoInfoList)
        for (const uint32_t boss : group->Boss.ids()) {
            const auto info = reply.listBossSpawnDTInfo.emplace_back(makeRec<BossSpawnDTInfo>());
            info->Tid = boss;
            // A boss without an entry gets the moment at which the server's clock stood at zero, a
            // date already past.
            info->SpawnDT = returns.contains(boss) ? returns.at(boss) : Server::date(-me.server.time());
        }
    me.send(reply);
}

}  // namespace halvard::practice
