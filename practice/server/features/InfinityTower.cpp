// The infinity tower: a countdown, a fight against the clock, the reward and the ranking.

#include "practice/server/features/InfinityTower.h"

#include "client/data/ItemLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/infinity_tower.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// Takes a character through a floor of the tower: enterFloor checks the conditions and takes the
// price, arrival empties the stage and starts a countdown, beginFight brings in the monsters, and
// endClimb reports a win or a timeout. Climb ties these steps together: the delayed callbacks
// remember its run number and do nothing once it has moved on. What was achieved is kept in the
// saved floor records, and the ranking is worked out from them anew each time it is asked for. In
// those records this date stands for "not yet", both for the win and for the reward.
constexpr const char* kNever = "1970-01-01 00:00:00";

struct Climb {
    uint64_t run = 0;  // counts them, so that an old timer ends nothing
    // Server time in seconds when the fight began, not the countdown; endClimb gets the clear time
    // from it.
    double start = 0;
    bool isFighting = false;
    uint32_t paidStage = 0;  // until he has arrived there
};

// Null for an unknown stage as well as for one of another kind, so callers use it both as a test
// and to get the row.
Row<StageLowData::StageInfoInfo> floorIn(uint32_t stageTid) {
    constexpr uint8_t kTower = 9;  // MapType
    const auto stage = StageLowData::StageInfoInfoList.find(stageTid);
    return stage && stage->MapType == kTower ? stage : nullptr;
}

// Adds a record if there is none, so it is not for merely asking. A new one has both dates at
// kNever and thus counts as neither won nor rewarded.
Rec<InfinityTowerInfo> recordOf(Character& me, uint32_t floor) {
    auto& records = me.saved.listInfinityTowerInfo;
    if (const auto known = findBy(records, &InfinityTowerInfo::floor_num, floor)) return known;
    const auto record = records.emplace_back(makeRec<InfinityTowerInfo>());
    record->floor_num = floor;
    record->clear_dt = record->reward_receive_dt = kNever;
    return record;
}

// A missing record counts as not won, so the result of findBy can be passed in directly.
bool isWon(const Rec<InfinityTowerInfo>& record) {
    return record && record->clear_dt != kNever;
}

// Floors that were entered but not won are skipped; null if he has won none.
Rec<InfinityTowerInfo> highestOf(Character& who) {
    Rec<InfinityTowerInfo> highest;
    for (const auto& record : who.saved.listInfinityTowerInfo)
        if (isWon(record) && (!highest || record->floor_num > highest->floor_num)) highest = record;
    return highest;
}

// Companions have climbed before the first player comes. Whoever is offline keeps his place.
Records<InfinityRankingInfo> ranking(Server& server) {
    const auto companions = companionsOf(server);
    // A companion without a win gets floor 1 or 2 in turn, cleared one hour earlier than the one
    // before: the first three get floors 1, 2 and 1, cleared one, two and three hours ago. On the
    // next call they have a win and keep it.
    for (size_t i = 0; i < companions.size(); ++i)
        if (!highestOf(*companions[i]))
            recordOf(*companions[i], 1 + uint32_t(i % 2))->clear_dt = Server::date(-3600 * double(i + 1));
    Records<InfinityRankingInfo> places;
    for (Character* who : server.characters()) {
        const auto highest = highestOf(*who);
        if (!highest) continue;
        const auto place = places.emplace_back(makeRec<InfinityRankingInfo>());
        place->unit_gsn = uint32_t(who->cuid());
        place->nick_name = who->name;
        place->cid = who->tid;
        place->floor_num = highest->floor_num;
        place->clear_dt = highest->clear_dt;
    }
    // The highest floor comes first, as 7 becomes -7 and sorts before -5. On the same floor the
    // earlier date wins. The signed cast is what allows the negation.
    std::ranges::sort(places, {}, [](const auto& place) {
        return std::pair(-int64_t(*place->floor_num), *place->clear_dt);
    });
    for (size_t i = 0; i < places.size(); ++i) places[i]->ranking = uint32_t(i + 1);
    return places;
}

// Null as long as he has won no floor. The place is made afresh by ranking, so the caller may
// change it without touching saved data.
Rec<InfinityRankingInfo> rankOf(Character& me) {
    return findBy(ranking(me.server), &InfinityRankingInfo::unit_gsn, uint32_t(me.cuid()));
}

// Needs the character to be on a floor of the tower, since the row found for his stage is used
// without a check.
void endClimb(Character& me, bool success) {
    Climb& climb = me.extra<Climb>();
    climb.isFighting = false;
    const auto record = recordOf(me, floorIn(me.stage->tid)->StageFloorStep);
    // Has to be taken before the clear date is set below, because the ranking is read from the
    // live records and the old place would be lost.
    const auto before = success ? rankOf(me) : nullptr;
    // A floor won again keeps its first date, so a repeated win does not cost him his place among
    // equals.
    if (success && !isWon(record)) record->clear_dt = Server::date();
    NotiInfinityGameClear result;
    result.Success = success;
    result.ClearTime = uint32_t(me.server.time() - climb.start);
    result.AddInfinityTowerInfo = record;
    result.AddInfinityRankingInfo = rankOf(me);
    if (const auto& place = result.AddInfinityRankingInfo) {
        // True only for the very first win of any floor. After a defeat there is no earlier place
        // to compare with either, hence the test for success.
        place->status_type = success && !before;
        // New place minus old one: going from 5th to 3rd gives -2.
        if (before) place->ranking_change_value = int32_t(*place->ranking) - int32_t(*before->ranking);
    }
    me.send(result);
    if (success) countForQuests(me, eQuestCompleteType_InfinityTowerClear);
}

void beginFight(Character& me, const StageLowData::StageInfoInfo& floor) {
    Climb& climb = me.extra<Climb>();
    climb.start = me.server.time();
    climb.isFighting = true;
    me.stage->populate(true);
    me.send(NotiInfinityGameStart{.GameStartDT = Server::date()});
    // Nothing cancels this timer after a win. It finds isFighting false then, or a different run
    // if he has died, left or arrived anew, and does nothing.
    me.server.after(floor.ClearLimitTime, [&me, run = climb.run] {
        const Climb& now = me.extra<Climb>();
        if (now.run == run && now.isFighting && me.stage) endClimb(me, false);  // else he is leaving
    });
}

// A list of its own, so the caller can remove units from the stage while going through it. Dead
// monsters that are still on the stage are included.
std::vector<Unit*> monstersIn(const Stage& stage) {
    std::vector<Unit*> monsters = stage.units();
    std::erase_if(monsters, [](const Unit* unit) { return unit->type != eUnitType::Enemy; });
    return monsters;
}

// Raising the number disarms a pending countdown and time limit alike. No result is sent and no
// record changes.
void stopClimb(Character& me) {
    ++me.extra<Climb>().run;
    me.extra<Climb>().isFighting = false;
}

}  // namespace

bool isFloor(uint32_t stageTid) {
    return bool(floorIn(stageTid));
}

bool enterFloor(Character& me, const StageLowData::StageInfoInfo& stage) {
    const auto floor = floorIn(stage.TID);
    uint32_t& paidStage = me.extra<Climb>().paidStage;
    // Other stages are none of the tower's business. A floor already paid for is let through, so
    // asking again before arrival neither charges twice nor counts another try.
    if (!floor || paidStage == stage.TID) return true;
    const uint32_t step = floor->StageFloorStep;
    // The first floor is open to everyone, any other only after the one below it: floor 5 needs a
    // win on floor 4.
    const bool isOpen =
        step == 1 || isWon(findBy(me.saved.listInfinityTowerInfo, &InfinityTowerInfo::floor_num, step - 1));
    if (!isOpen || me.level() < floor->EntranceLevel || !partyOf(me).empty()) return me.refuse(), false;
    // Comes after all other conditions, so that a refusal costs nothing. A count of zero means the
    // floor is free.
    if (floor->ActiveConditionItemCount &&
        !me.take(floor->ActiveConditionItem, floor->ActiveConditionItemCount))
        return me.refuse(NetError::NotItemCnt), false;
    const auto record = recordOf(me, step);
    record->try_cnt += 1;
    record->last_enter_dt = Server::date();
    paidStage = stage.TID;
    return true;
}

ON(arrived, countDownToFight, Character& me) {
    constexpr uint32_t kCount = 5;  // seconds
    stopClimb(me);
    // The payment is good for one arrival, wherever that is; the next entry has to be paid for
    // again.
    me.extra<Climb>().paidStage = 0;
    const auto floor = floorIn(me.stage->tid);
    if (!floor) return;
    for (Unit* monster : monstersIn(*me.stage)) me.stage->remove(*monster);
    me.send(NotiInfinityGameCountDownStart{.Cnt = kCount});
    me.server.after(kCount, [&me, floor, run = me.extra<Climb>().run] {
        // He may have left, died or arrived again during the count; only the latest arrival leads
        // to a fight.
        if (me.extra<Climb>().run == run && me.stage && me.alive()) beginFight(me, *floor);
    });
}

ON(killed, winFloor, Character& me, const Unit&) {
    // Kills during the countdown or outside the tower decide nothing.
    if (!me.extra<Climb>().isFighting) return;
    if (std::ranges::none_of(monstersIn(*me.stage), &Unit::alive)) endClimb(me, true);
}

// The client shows the defeat by itself.
ON(dying, loseFloor, Character& me, NotiDeathPenalty&) {
    stopClimb(me);
}

// Nobody comes back into the middle of a fight, but whoever has paid for a floor gets there.
ON(loggedOut, leaveTower, Character& me) {
    stopClimb(me);
    const uint32_t stage = me.user().LastStageId;
    if (!floorIn(stage) || me.extra<Climb>().paidStage == stage) return;
    me.user().LastStageId = Server::kHomeStage;
    me.position = startOf(Server::kHomeStage);
}

// Also once more, if the first answer was lost.
ON_REQUEST(ReqLeaveSingleGame) {
    if (me.stage && !floorIn(me.stage->tid)) return me.refuse();
    stopClimb(me);
    me.send(ResLeaveSingleGame{.Success = true});
    if (!me.alive()) me.revive();
    me.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
}

ON_REQUEST(ReqGetInfinityTowerReward) {
    constexpr uint32_t kEquipment = 1;
    const auto record = findBy(me.saved.listInfinityTowerInfo, &InfinityTowerInfo::floor_num, request.Lv);
    const auto floor = std::ranges::find_if(StageLowData::StageInfoInfoList, [&](const auto stage) {
        return floorIn(stage->TID) && stage->StageFloorStep == request.Lv;
    });
    // Covers a floor never entered, one not won and one already rewarded. The date is set before
    // anything is handed out, so each record pays once.
    if (!isWon(record) || record->reward_receive_dt != kNever) return me.refuse();
    record->reward_receive_dt = Server::date();
    ResGetInfinityTowerReward reply;
    reply.AddInfinityTowerInfo = record;
    // Entries with the same index belong together. The count matters for items only; equipment is
    // given as a single piece.
    const auto types = (*floor)->ClearRewardListType.ids(), things = (*floor)->ClearRewardList.ids(),
               counts = (*floor)->ClearRewardListCount.ids();
    for (size_t i = 0; i < things.size(); ++i)
        if (types[i] == kEquipment)
            reply.listAddEquipmentInfo.push_back(gainPiece(me, things[i]));
        else
            reply.listAddItemInfo.push_back(me.gain(things[i], counts[i]));
    me.send(reply);
}

ON_REQUEST(ReqGetInfinityTowerRanking) {
    ResGetInfinityTowerRanking reply;
    reply.listInfinityRankingInfo = ranking(me.server);
    // Stays null for someone who has not won a floor yet.
    reply.MyInfinityRankingInfo = rankOf(me);
    me.send(reply);
}

}  // namespace halvard::practice
