// Entering a stage, seeing its units and moving in it.

#include "client/data/tables/StageLowData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/stage.h"
#include "practice/server/Arrival.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Channels.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/InfinityTower.h"
#include "practice/server/features/Steering.h"

namespace halvard::practice {

// The request counts in thousandths, so an x of 12500 becomes 12.5. The division comes after the
// conversion to floats and keeps the fraction.
static Vec3 reportedPlace(const MovePositionInfo& thousandths) {
    return Vec3(*thousandths.x, *thousandths.y, *thousandths.z) / 1000.0f;
}

ON_REQUEST(ReqEnterStage) {
    const auto stage = StageLowData::StageInfoInfoList.find(request.StageId);
    if (!stage) return me.refuse();
    // When enterFloor says no, this handler adds no refusal of its own, unlike the checks around
    // it.
    if (!enterFloor(me, *stage)) return;
    if (!mayEnterRaid(me, *stage)) return me.refuse();
    // The checks stand before this line, so a refused character stays in the world it was in.
    me.leaveWorld();
    // Kept before the revival, because alive() can no longer tell afterwards that the character
    // came in dead.
    const bool isRevived = !me.alive();
    if (isRevived) me.revive();
    // The old position counts only for a living character that comes back to its last stage, and
    // only if that is no floor. LastStageId must therefore still hold the old stage here.
    if (isRevived || isFloor(request.StageId) || request.StageId != me.user().LastStageId)
        me.position = startOf(request.StageId);
    me.position = freePlace(me, request.StageId, me.position);
    me.user().LastStageId = request.StageId;
    ResEnterStage reply;
    reply.StageId = me.user().LastStageId;
    reply.StageChannel = request.StageChannel;
    reply.EnterStageinfo = me.entry();
    me.send(reply);
}

ON_REQUEST(ReqLoadingComplete) {
    if (!me.stage) {  // else it has teleported within the stage
        me.seen.clear();
        destinationOf(me).add(me);
    }
    me.send(ResLoadingComplete{.Suid = me.suid, .listBuffInfo = me.buffs});
    me.refreshStats();
    me.tellWeight();
    Hooks::arrived(me);
}

ON_STAGE_REQUEST(ReqGetUnitSyncData) {
    for (uint64_t suid : request.listSuid) {
        const Unit* unit = me.stage->find(uint32_t(suid));
        if (!unit || unit == &me) continue;
        me.seen.insert(unit->suid);
        me.send(ResGetUnitSyncData{.StageTid = me.stage->tid, .UnitSyncGroupinfo = unit->fullGroup()});
    }
}

ON_STAGE_REQUEST(ReqCheckValidUnit) {
    ResCheckValidUnit reply;
    // Only the missing ones are named; an empty list means that the stage still has every unit
    // asked about.
    for (uint32_t suid : request.listTargetSuid)
        if (!me.stage->find(suid)) reply.NotUnitSuid.push_back(suid);
    me.send(reply);
}

ON_STAGE_REQUEST(ReqSetMoveTarget) {
    if (!me.alive() || me.state == UnitState_Skill) return;
    me.face(reportedPlace(*request.infoPosition));
    me.state = UnitState_Move;
}

ON_STAGE_REQUEST(ReqNextMovePosition) {
    const Vec3 place = reportedPlace(*request.NowPosition);
    // A place that seeSteered claims is not taken over, and the dead do not move.
    if (me.alive() && !seeSteered(me, place)) me.position = place;
}

ON_STAGE_REQUEST(ReqChangeState) {
    const auto state = eUnitState(*request.ChangeState);
    // Skill lies within the range but is left out, so a client can neither set that state nor end
    // it here.
    const bool isClients =
        state <= UnitState_MoveToSkill && state >= UnitState_Idle && state != UnitState_Skill;
    if (!isClients || !me.alive() || me.state == UnitState_Skill) return;
    constexpr int32_t kRefused = -10;
    // Only an attack looks for its target. One that is gone or dead passes the check below, while
    // a living one that is no foe is refused.
    const Unit* target = state == UnitState_Attack ? me.stage->find(request.TargetSuid) : nullptr;
    if (target && target->alive() && !foeOf(me, target->suid))
        return me.send(ResChangeState{.ResultCode = kRefused});
    me.state = state;
    // Without a target in the request the earlier one stays.
    if (state == UnitState_Attack && request.TargetSuid) me.target = request.TargetSuid;
}

}  // namespace halvard::practice
