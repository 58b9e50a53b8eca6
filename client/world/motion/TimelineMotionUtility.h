#pragma once

// How units start motions: with their target, and with the outcome that the server has told.

#include <span>
#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/objects/Object.h"

namespace halvard {

class EnemyHitProcessor;
class SceneObject;
class TimelineMotion;
class TimelineMotionPlayer;
class Unit;

namespace TimelineMotionUtility {

// Give the unit's player if the motion was started: not for a unit that is out of view, nor for a loop that
// is playing. Without targets it aims at the unit's own.
Ref<TimelineMotionPlayer> PlayTimelineMotion(const Ref<Unit>& unit, const Ref<TimelineMotion>& motion,
                                             float playbackSpeed, int32_t attackDirection,
                                             std::span<const Ref<SceneObject>> targets = {});
Ref<TimelineMotionPlayer> PlayTimelineMotion(const Ref<Unit>& unit, std::string_view motionName,
                                             float playbackSpeed, int32_t attackDirection);

// The server tells of a miss while the attack is shown: what has not landed of it yet will show nothing.
void missWithAttack(const Ref<Unit>& attacker, const Unit& victim);

Ref<EnemyHitProcessor> MakeItTarget(SceneObject& object);
Row<SkillLowData::ProjectTileInfo> GetProjectileInfo(uint32_t skillTid);  // none if it shoots nothing

}  // namespace TimelineMotionUtility
}  // namespace halvard
