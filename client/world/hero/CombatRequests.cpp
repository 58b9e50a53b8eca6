#include "client/world/hero/CombatRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/skills.h"
#include "client/net/protocol/units.h"
#include "client/services/Hud.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

void MClient::SetTarget(uint32_t TargetSuid, bool isAuto, OnReply<ResSetTargetTest> callback) {
    unmarkNpc();
    const Action<> tell = [=] {
        ask(ReqSetTargetTest{.TargetSuid = TargetSuid, .isAuto = isAuto}, callback);
    };
    const auto hero = usableHero();
    Action<>& kept = PlayerController::instance()->keptSelection;
    kept = hero && isInSkillOrStun(*hero) ? tell : nullptr;
    if (!kept) tell();
}

void MClient::RequestAttackTarget(uint32_t targetSuid, OnReply<ResAttackTarget> callback) {
    if (!CharacterMgr::instance()->MainPlayer) return callback({});
    ask(ReqAttackTarget{.TargetSuid = targetSuid}, callback);
}

void MClient::CheckAttackTarget(uint32_t TargetSuid, UnitState CurrentState) {
    ask<ResCheckAttackTarget>(ReqCheckAttackTarget{.CurrentClientAttackTargetSuid = TargetSuid,
                                                   .CurrentclientState = uint32_t(CurrentState)},
                              {});
}

void MClient::ChangeState(UnitState state, uint32_t TargetSuid) {
    send(ReqChangeState{.ChangeState = uint32_t(state), .TargetSuid = TargetSuid});
}

void MClient::UseSkill(uint32_t SkillGroup, const std::vector<uint32_t>& TargetSuid, bool UseAutoSkill,
                       uint32_t Slot, OnReply<ResUseSkill> callback) {
    ReqUseSkill request{.SkillSgroup = SkillGroup, .AutoUseSkill = UseAutoSkill, .Slot = Slot};
    for (uint32_t suid : TargetSuid)
        if (!PlayerController::CheckWall(CharacterMgr::instance()->GetUnit(suid)))
            request.TargetSuid.push_back(suid);
    ask(request, callback, IfLost::Repeat);
}

void MClient::ReqRayTest() {
    const auto player = CharacterMgr::instance()->MainPlayer;
    const auto unit = player ? player->targets.TargetUnit() : nullptr;
    if (!unit) return;
    const Vec3 target = unit->object()->position();
    const PositionInfo position{.x = target.x, .y = target.y, .z = target.z};
    send(halvard::ReqRayTest{.TargetPositionInfo = makeRec<PositionInfo>(position)});
}

}  // namespace halvard
