// Targets, attacks, the use of skills, recovery and revival.

#include "client/data/tables/SkillLowData.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/skills.h"
#include "practice/server/Combat.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

// Runs the fights on a stage. Requests to attack set only target and state; strikeOnTime then goes
// through all units at each tick and strikes for those in the attack state whose next hit is due.
// A skill takes over the state instead: checkSkill allows it, the cost is paid at once, and two
// timers land the hit and give the state back. Recovery runs on the server's own tick for the
// characters online, and revival on request.
constexpr float kLeeway = 1.5f;  // a client sees a unit where it was a moment ago

// Server times by skill TID. A skill not yet used gets 0 from the map's operator[] and so counts
// as ready.
struct SkillTimes {
    std::map<uint32_t, double> readyAt;
};

struct Recovery {
    double next = 0;
};

// The first check that fails gives the error. The test for a missing skill has to lead, since all
// later ones read its row.
eUseSkillError checkSkill(Character& me, Row<SkillLowData::SkillInfoInfo> skill, const Unit* foe) {
    using enum eUseSkillError;
    if (!skill || !me.alive() || me.state == UnitState_Skill) return eUseSkillError_NotUsable;
    if (me.extra<SkillTimes>().readyAt[skill->TID] > me.server.time()) return eUseSkillError_CoolTime;
    if (me.mp < int32_t(skill->NeedMp)) return eUseSkillError_Mp;
    // Equal is not enough here, unlike with MP: a skill that costs 100 HP is refused at 100, so
    // the cost cannot kill.
    if (me.hp <= int32_t(skill->NeedHP)) return eUseSkillError_Hp;
    if (!skill->NeedTarget) return eUseSkillError_None;
    if (!foe) return eUseSkillError_Target;
    // The table gives hundredths: a range of 350 is 3.5, and 5 with the leeway.
    return me.reaches(*foe, float(skill->TargetRange) / 100 + kLeeway) ? eUseSkillError_None
                                                                       : eUseSkillError_Dis;
}

// Each ability hits the target, or all monsters within its radius too. Buffs are left to Hooks::skillLanded.
void landSkill(Character& me, const SkillLowData::SkillInfoInfo& skill, uint32_t aimedAt) {
    constexpr float kStrength = 2.5f;
    // For buffs the list is empty, so nothing is struck and only the hook runs.
    for (uint32_t id : skill.IsBuff ? std::vector<uint32_t>() : skill.SkillAbilityID.ids()) {
        const auto ability = SkillLowData::SkillAbilityInfoList.find(id);
        const float radius = ability ? float(ability->Radius) / 100 : 0;
        // Looked up again by its id because the target may have left since the skill began;
        // without it nothing is hit. Skills that need no target spread from the character.
        const Unit* middle = skill.NeedTarget ? me.stage->find(aimedAt) : &me;
        for (Unit* unit : me.stage->units())
            if (middle && foeOf(me, unit->suid) && middle->reaches(*unit, radius) &&
                (unit == middle || unit->type != eUnitType::Player))
                strike(me, *unit, kStrength, skill.TID, id);
    }
    Hooks::skillLanded(me, skill.TID);
}

}  // namespace

ON_STAGE_REQUEST(ReqSetTargetTest) {
    constexpr int32_t kDead = -99;
    const Unit* unit = me.stage->find(request.TargetSuid);
    // An id of 0 is a request for no target, not a target that is gone, and gets a good result.
    const bool isGone = request.TargetSuid && !(unit && unit->alive());
    // Compared before the target is overwritten. A new target ends the attack until
    // ReqAttackTarget starts it again.
    if (me.state == UnitState_Attack && me.target != request.TargetSuid) me.state = UnitState_Idle;
    me.target = isGone ? 0 : *request.TargetSuid;
    ResSetTargetTest reply;
    reply.Result = !isGone;
    reply.TargetSuid = request.TargetSuid;
    reply.ResultCode = isGone ? kDead : 0;
    me.send(reply);
}

ON_STAGE_REQUEST(ReqAttackTarget) {
    constexpr int32_t kRefused = -2;
    const bool may = me.alive() && foeOf(me, request.TargetSuid);
    if (may) me.target = request.TargetSuid;
    // During a skill only the target changes, so that the pending hit, which needs the skill
    // state, still lands.
    if (may && me.state != UnitState_Skill) me.state = UnitState_Attack;
    me.send(ResAttackTarget{.TargetSuid = request.TargetSuid, .ResultCode = may ? 0 : kRefused});
}

ON_STAGE_REQUEST(ReqCheckAttackTarget) {
    constexpr int32_t kDead = -1;
    const Unit* unit = me.stage->find(request.CurrentClientAttackTargetSuid);
    ResCheckAttackTarget reply;
    reply.CurrentServerAttackTargetSuid = me.target;
    reply.CurrentServerState = uint32_t(me.state);
    reply.ClientTargetSuid = int32_t(request.CurrentClientAttackTargetSuid);
    reply.ResultCode = unit && unit->alive() ? 0 : kDead;
    me.send(reply);
}

ON_REQUEST(ReqSetAutoPlay) {
    me.send(ResSetAutoPlay{.AutoActive = request.AutoActive});
}

ON_STAGE_REQUEST(ReqUseSkill) {
    constexpr double kUntilHit = 0.4, kUntilEnd = 0.9;  // seconds
    const auto skill = SkillLowData::SkillInfoInfoList.find(request.SkillSgroup);
    // Only the first id counts; without any, the present target is used.
    const Unit* foe = foeOf(me, request.TargetSuid.empty() ? me.target : request.TargetSuid[0]);
    ResUseSkill reply;
    reply.SkillTid = request.SkillSgroup;
    reply.SkillErrorCode = uint32_t(checkSkill(me, skill, foe));
    me.send(reply);
    if (reply.SkillErrorCode) return;

    NotiUseSkillInfo cost;
    cost.SkillTid = skill->TID;
    me.mp -= cost.UseMp.edit() = int32_t(skill->NeedMp);
    me.hp -= cost.UseHp.edit() = int32_t(skill->NeedHP);
    cost.SkillCoolTime = float(skill->CoolTime) / 1000;
    // The cooldown runs from the start of the skill, not from its hit: 8000 in the table is 8
    // seconds from now.
    me.extra<SkillTimes>().readyAt[skill->TID] = me.server.time() + cost.SkillCoolTime;
    me.send(cost);

    me.state = UnitState_Skill;
    me.skill = skill->TID;
    if (foe) me.target = foe->suid;
    me.stage->synchronise();
    // The foe's id is kept, not its pointer, as the unit may be gone after the delay. If the
    // character has left the skill state by then, there is no hit.
    me.server.after(kUntilHit, [&me, skill, aimedAt = foe ? foe->suid : 0] {
        if (me.state == UnitState_Skill) landSkill(me, *skill, aimedAt);
    });
    // The TID is compared too, so that this timer does not end a different skill begun in the
    // meantime.
    me.server.after(kUntilEnd, [&me, skill] {
        if (me.state == UnitState_Skill && me.skill == skill->TID) me.state = UnitState_Idle;
    });
}

ON_STAGE_REQUEST(ReqRevival) {
    // The living are neither healed nor moved, but still get the reply with their present values.
    if (!me.alive()) {
        me.revive();
        me.position = startOf(me.stage->tid);
    }
    ResRevival reply;
    NotiRevival notice;
    notice.Suid = me.suid;
    notice.CurrentHp = reply.CurrentHp = me.hp;
    notice.CurrentMp = reply.CurrentMp = me.mp;
    notice.Positioninfo = reply.Positioninfo = positionInfo(me.position);
    me.send(reply);
    me.stage->sendAll(notice, &me);
    me.shown.erase(eUnitSyncFlagType_Position);
}

// A client reports no single hits.
ON(stageTicked, strikeOnTime, Stage& stage, float seconds) {
    constexpr double kWindUp = 0.3;  // seconds
    const double now = stage.server.time();
    for (Unit* unit : stage.units()) {
        Unit* foe = foeOf(*unit, unit->target);
        if (unit->state == UnitState_Attack && !foe) unit->state = UnitState_Idle;
        // Whoever is not attacking has the next hit kept at least 0.3 seconds away, which gives
        // the first blow its wind-up. The max preserves a longer wait from the last blow.
        if (unit->state != UnitState_Attack) unit->nextHit = std::max(unit->nextHit, now + kWindUp);
        // Those who watch see a blow each time that they are told of the state.
        const double swing = unit->nextHit - kWindUp;
        // The start of the swing falls within the span of one tick, so the state is told again
        // once for each blow.
        if (unit->state == UnitState_Attack && swing <= now && swing > now - seconds)
            unit->shown.erase(eUnitSyncFlagType_CurrentState);
        // The first test also guards foe: a unit without one was set idle above, and its next hit
        // then lies after now. A unit out of reach keeps its due hit and strikes as soon as it is
        // near enough.
        if (unit->nextHit > now || !unit->reaches(*foe, unit->reach + kLeeway)) continue;
        // An attack speed of 1000 gives 2 seconds between blows.
        unit->nextHit = now + 2000 / unit->attackSpeed;
        strike(*unit, *foe);
    }
}

ON(ticked, recover, Server& server, float) {
    constexpr double kPause = 4;  // seconds
    constexpr int32_t kSteps = 25;
    double& next = server.extra<Recovery>().next;
    // next holds the time of the last recovery, so the pause is added here.
    if (server.time() < next + kPause) return;
    next = server.time();
    for (Character* me : server.online()) {
        if (!me->alive()) continue;
        // A maximum of 1000 gives 40 every 4 seconds, cut at the top. The division drops
        // fractions; the extra 1 for MP lets even a maximum below 25 recover.
        me->hp = std::min(me->hp + me->maxHp / kSteps, me->maxHp);
        me->mp = std::min(me->mp + me->maxMp / kSteps + 1, me->maxMp);
    }
}

}  // namespace halvard::practice
