#pragma once

// Whether the main character may use a skill, and its request. The server decides; these checks only keep
// back what would fail, or what automatic play should not do.

#include <cstdint>

#include "engine/objects/Action.h"

namespace halvard {

class JsonCustomData;

namespace SkillLogic {

// A refused press may show a toast, automatic use never does. inIsBuff: it is used while its buff is missing.
bool IsUseSkill(uint32_t inSkillId, bool isAutoUse, bool& inIsBuff);
bool IsUseSkill(uint32_t inSkillId, bool isAutoUse);

// True if the request was sent. inAction is called when the server has accepted it.
bool ServerUseSkill(uint32_t inSkilId, uint32_t inTargetSuid, bool inIsAuto, uint32_t inSlotId,
                    bool inIsUseCheck, Action<> inAction = {});

bool IsCheckWall(uint32_t inSkillId, uint32_t inTargetSuid);  // false if a wall hides a target that it needs
// Whether these abilities would give the main character a buff that it lacks.
bool IsBuffCheck(const JsonCustomData& abilities);
constexpr bool IsAreaSkillAbility(int32_t applyTargetType) {
    return applyTargetType >= 2 && applyTargetType <= 5;  // eEnemy_Range to eGuild
}
int32_t GetBehaviorStopStateTransitionTime();  // seconds after which it counts as long idle

}  // namespace SkillLogic
}  // namespace halvard
