#pragma once

// Whom the main character fights, and how.

#include <vector>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/combat.h"
#include "client/net/protocol/forward/skills.h"

namespace halvard {

enum class UnitState;

namespace MClient {

// 0 for none. During a skill or stun it waits for the end of that.
void SetTarget(uint32_t TargetSuid, bool isAuto, OnReply<ResSetTargetTest> callback = {});
void RequestAttackTarget(uint32_t targetSuid, OnReply<ResAttackTarget> callback = {});
void CheckAttackTarget(uint32_t TargetSuid, UnitState CurrentState);
void ChangeState(UnitState state, uint32_t TargetSuid = 0);
// Targets that are gone or behind a wall are left out.
void UseSkill(uint32_t SkillGroup, const std::vector<uint32_t>& TargetSuid, bool UseAutoSkill, uint32_t Slot,
              OnReply<ResUseSkill> callback = {});

void ReqRayTest();  // for testers: toward the target of the main player, if it has one

}  // namespace MClient
}  // namespace halvard
