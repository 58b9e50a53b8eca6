/*
 * Starts motions on a unit's player and loads them with the facts of the attack they show. Both
 * ways of starting go through playerOf, and the one by name ends in the one by motion. That one
 * stops the player, writes attacker, skill, targets and flight time into the motion's spec and
 * launchers, and only then plays it. The spec stays with the motion, so missWithAttack can still
 * change the outcome while the motion runs.
 */
#include "client/world/motion/TimelineMotionUtility.h"

#include <glm/geometric.hpp>

#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/hits/EnemyHitProcessor.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/motion/ActorExtensionProvider.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "client/world/units/Unit.h"

namespace halvard::TimelineMotionUtility {
namespace {

std::string placeText(Vec3 place) {
    return formatText("({0}, {1}, {2})", place.x, place.y, place.z);
}

// Derives one flight time for all launchers of the motion. MoveSpeed counts hundredths of a unit
// per second: at 1500 a target 30 away is reached in 30 / 15 = 2 seconds. The first ability the
// projectile calls goes into the motion even if no time can be worked out.
void timeShots(const Unit& unit, TimelineMotion& motion, const SceneObject& aim) {
    const auto row = GetProjectileInfo(unit.UseSkillTid);
    if (!row) return;
    if (const auto abilities = row->CallAbilityID.ids(); !abilities.empty())
        motion.SetExtensionData(abilities.front());
    const float distance = glm::distance(aim.position(), unit.position());
    // Without a speed or a distance the launchers keep the empty FlightTime that describeAttack
    // has left them.
    if (!row->MoveSpeed || distance == 0) return;
    const float seconds = distance / (float(row->MoveSpeed) * 0.01f);
    // A flight that is too long is only reported; the launchers get it all the same.
    if (seconds > ProjectileLauncher::longestFlight)
        Logger::MessageFormat(
            "[Project] Flight Time is too long(FlightTime:{0}, Attacker:{1}, AttackerPosition:{2}, "
            "TargetName:{3}, TargetPosition:{4})",
            seconds, unit.object()->name(), placeText(unit.position()), aim.name(),
            placeText(aim.position()));
    for (const auto& launcher : motion.GetProjectiles()) launcher->FlightTime = seconds;
}

// Overwrites whatever the last attack left in the motion, since the same motion object is played
// again and again. Given targets win; without them the unit's own target is used, and only that
// way are the shots timed.
void describeAttack(const Ref<Unit>& unit, TimelineMotion& motion, int32_t direction,
                    TimelineMotion::Objects targets) {
    ActorExtensionProvider& spec = *motion.GetExtensionSpec();
    spec.primitivePayload = direction;
    spec.Attacker = unit;
    spec.isCritical = unit->AttackCri;
    spec.isMiss = false;
    spec.mid = unit->UseSkillTid;
    spec.Payload = 0;
    spec.hitCallbacks.clear();
    motion.SetTarget(nullptr);
    for (const auto& launcher : motion.GetProjectiles()) launcher->FlightTime.reset();

    // Empty entries get no callback, but they still count as given targets: a list of nothing but
    // empty ones does not fall back to the unit's own target.
    for (const auto& target : targets)
        if (target) spec.hitCallbacks.push_back(MakeItTarget(*target));
    if (!targets.empty()) return motion.SetTargets(targets);

    const auto victim = unit->targets.GetTargetUnit();
    if (!victim) return;
    spec.hitCallbacks.push_back(MakeItTarget(*victim->object()));
    // A motion without launchers aims at the victim's object itself, one with launchers at the
    // point its body offers to projectiles. The distance for the flight time is measured to that
    // same point.
    if (motion.GetProjectiles().empty()) return motion.SetTarget(victim->object());
    const auto aim = victim->body.GetProjectileTarget();
    motion.SetTarget(aim);
    timeShots(*unit, motion, *aim);
}

// None for a unit that is not to be seen, or has no body yet.
Ref<TimelineMotionPlayer> playerOf(const Ref<Unit>& unit) {
    if (!unit) Logger::Warning("[TimelineMotionUtility::PlayTimelineMotion] Unit is NULL");
    const auto player = unit && unit->look.IsVisible() ? unit->body.GetTimelineMotionPlayer() : nullptr;
    return player && player->object()->activeInHierarchy() ? player : nullptr;
}

}  // namespace

Ref<TimelineMotionPlayer> PlayTimelineMotion(const Ref<Unit>& unit, const Ref<TimelineMotion>& motion,
                                             float playbackSpeed, int32_t attackDirection,
                                             std::span<const Ref<SceneObject>> targets) {
    if (!motion) Logger::Warning("[TimelineMotionUtility::PlayTimelineMotion] Motion is NULL");
    const auto player = playerOf(unit);
    // Leaves before StopMotion, so a loop that is asked for again runs on undisturbed, and the
    // caller gets none although the motion is playing.
    if (!player || !motion || (motion->IsLooping() && motion->isPlaying())) return nullptr;
    player->StopMotion();  // first, since a motion that stops forgets its targets
    // Loops, and motions that are not optimized, start without attack data; targets passed along
    // with them go unused.
    if (!motion->IsLooping() && motion->IsOptimized())
        describeAttack(unit, *motion, attackDirection, targets);
    player->PlaybackSpeed = playbackSpeed;
    player->PlayMotion(motion);
    return player;
}

Ref<TimelineMotionPlayer> PlayTimelineMotion(const Ref<Unit>& unit, std::string_view motionName,
                                             float playbackSpeed, int32_t attackDirection) {
    if (motionName.empty()) {
        Logger::Error("[TimelineMotionUtility::PlayTimelineMotion] motionName is null or empty.");
        return nullptr;
    }
    const auto player = playerOf(unit);
    // A name that is not found reaches the other overload as an empty motion, which warns and
    // returns none.
    return player ? PlayTimelineMotion(unit, player->FindMotion(motionName), playbackSpeed, attackDirection)
                  : nullptr;
}

// The miss is told in two places: to the ProjectileManager for this pair, and to the spec of the
// main motion if that is still playing.
void missWithAttack(const Ref<Unit>& attacker, const Unit& victim) {
    const Ref<CollisionHitCallback> receiver = victim.object()->get<EnemyHitProcessor>();
    const auto& player = attacker->body.GetTimelineMotionPlayer();
    if (!receiver || !player) return;
    ProjectileManager::Instance().miss(attacker, receiver);
    if (!player->IsMotionPlaying()) return;
    ActorExtensionProvider& spec = *player->PlayingMotion->GetExtensionSpec();
    // isMiss holds for the whole attack, so it is set only when this victim is the sole target.
    // With two callbacks it stays as it was, and a miss noted earlier is never taken back.
    spec.isMiss |= spec.hitCallbacks.size() == 1 && spec.hitCallbacks.front() == receiver;
}

// Can be called for each attack on the same object: the component is added once and then reused,
// so missWithAttack finds the same receiver that describeAttack has stored.
Ref<EnemyHitProcessor> MakeItTarget(SceneObject& object) {
    const auto receiver = object.getOrAdd<EnemyHitProcessor>();
    receiver->Initialize();  // the unit may have another body by now
    receiver->CollisionScope = CollisionCheckScope::ENEMY;
    return receiver;
}

Row<SkillLowData::ProjectTileInfo> GetProjectileInfo(uint32_t skillTid) {
    constexpr uint32_t launchesProjectile = 10001;
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    if (!skill) return nullptr;
    // The first launching ability that has a value decides, and its value 0 is the id of the
    // projectile's row. Later ones are not looked at, even if that row is not found.
    for (uint32_t id : skill->SkillAbilityID.ids()) {
        const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
        if (ability && ability->AbilityType == launchesProjectile && ability->AbilityValue.Count() > 0)
            return LowDataMgr::GetProjectTileInfo(ability->AbilityValue.GetUint(0));
    }
    return nullptr;
}

}  // namespace halvard::TimelineMotionUtility
