/*
 * Starts the motion of a blow or a skill when a unit enters the state. Both states look up an
 * animation row from the skill and the unit's animation list, then hand it to playMotion, which
 * finds the motion, works out its speed and notes what was played. AttackState looks the row up by
 * combo step, SkillState by animation name. While attacking, each frame also handles the magic
 * bullet and keeps the unit from standing without an animation.
 */
#include "client/base/Logger.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/TimelineMotionUtility.h"
#include "client/world/states/States.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

bool hasMotion(const EffectLowData::AniFXInfo& fx) {
    return !fx.MotionFile.empty() && !equalIgnoringCase(fx.MotionFile, "None");
}

// Timed as one kind of animation, and remembered as another.
void playMotion(Unit& unit, const EffectLowData::AniFXInfo& fx, eAnimName timedAs, eAnimName rememberedAs) {
    constexpr float framesPerSecond = 30;
    const auto& motions = unit.body.GetTimelineMotionPlayer();
    const auto motion = motions ? motions->FindMotion(fx.MotionFile) : nullptr;
    if (!motion) return;
    // The standard value is in frames at 30 a second, so 45 becomes 1.5 seconds before it is
    // compared with the motion's own length.
    const float speed = UnitAnimation::CalculateAnimationSpeed(
        timedAs, unit.MyUnitInfo->AttackSpeed, float(fx.AniActionStandardValue) / framesPerSecond,
        motion->duration);
    if (!TimelineMotionUtility::PlayTimelineMotion(&unit, motion, speed, fx.SkillDirectionType)) return;
    // Noted only after the motion has really started, and only if it names an animation state.
    if (const auto state = motion->GetAnimationStateName(); !state.empty())
        unit.animation.UpdateLastTimeToPlay(rememberedAs, state);
}

}  // namespace

void AttackState::enter() {
    Attack();
    const auto target = unit().targets.TargetUnit();
    // The main player keeps a list of who attacks; DyingState takes the unit off it again.
    if (target && target->IsMain) target->targets.addAttacker(unit().Suid);
}

void AttackState::onFrame() {
    Unit& self = unit();
    const auto& animator = self.body.UnitAnimator();
    if (!animator || !self.Usable()) return;
    // The reload waits until more than 80 percent of the animation has passed. Clearing the flag
    // keeps it to one reload per shot, since this runs every frame.
    if (self.IsMagicBulletUsed && self.isPlayer() &&
        self.EquipMagicBulletTid() == uint32_t(eMagicBulletType::ATTACK) &&
        animator->state().normalizedTime() > 0.8f) {
        self.ReloadMagicBullet();
        self.IsMagicBulletUsed = false;
    }
    keepFighting();
}

void AttackState::keepFighting() {
    unit().animation.CheckPlayingIfNotPlayDefaultState(0.05f);
}

void AttackState::Attack() {
    turnTo(unit().targets.TargetUnit());
    if (!CheckAvailableAttack()) return;
    playBlow();
}

// A small monster first gets half through its flinch.
bool AttackState::CheckAvailableAttack() const {
    const Unit& self = unit();
    if (!self.isEnemy() || self.isBoss() || !self.animation.CheckDamageAnimation()) return true;
    const auto& animator = self.body.UnitAnimator();
    // Without an animator the progress of the flinch is unknown, and the blow is withheld.
    return animator && animator->state().normalizedTime() > 0.5f;
}

void AttackState::playBlow() {
    constexpr uint32_t criticalStep = 4;
    Unit& self = unit();
    if (self.UseSkillTid == 0) return;  // it has just appeared, and its next blow tells the skill
    const auto skill = LowDataMgr::GetSkillInfoInfo(self.UseSkillTid);
    const auto animations = self.animation.MyUnitAniListInfo;
    if (!skill || !animations)
        return Logger::WarningFormat("[Attack] SkillInfoInfo is not found({0})", self.UseSkillTid);
    // A critical blow has the fixed step 4. Others count from 1 while the combo counts from 0, so
    // combo 2 takes step 3.
    const uint32_t step = self.AttackCri ? criticalStep : GetCombo() + 1;
    const auto fx = LowDataMgr::GetAniFXInfo(skill->AniFxGroup, step, animations->TID);
    // A skill has no blows: the player has just tapped it, and its own state follows.
    if (!fx && self.IsMain && skill->SkillType == LowDataMgr::LowActiveType) return;
    if (!fx)
        return Logger::WarningFormat("_AniFXInfo == null(unit tid:{0}, skill tid:{1}, animation list:{2})",
                                     *self.MyUnitInfo->Cid, self.UseSkillTid, animations->TID);
    if (!hasMotion(*fx))
        return logError(formatText("[CustomMsg] [AttackState::Attack] Motion File name is null or empty({0})",
                                   self.UseSkillTid));
    // The speed follows the present attack animation, but the state is remembered under
    // Attack_01_01 for every step of the combo.
    playMotion(self, *fx, self.GetAttackAniName(), eAnimName::Attack_01_01);
}

void SkillState::enter() {
    Unit& self = unit();
    const uint32_t tid = self.UseSkillTid;
    const auto skill = LowDataMgr::GetSkillActionInfo(tid);
    if (!skill) return Logger::ErrorFormat("[SkillState::OnEnter] SkillInfoInfo is not found({0})", tid);
    // Turning comes before the animation lookups, so the unit faces its target even when no row is
    // found.
    if (skill->NeedTarget == 1) turnTo(self.targets.SkillTargetUnit());
    const auto animations = self.animation.MyUnitAniListInfo;
    if (!animations)
        return Logger::ErrorFormat("[SkillState::OnEnter] MyUnitAniListInfo is NULL(skill tid:{0})", tid);
    const auto name = self.animation.GetAniStr(animationOfSkill(skill->SkillAniType));
    // The row is found by the name of the animation, not by a step as for a blow.
    const auto fx = LowDataMgr::GetAniFXInfo(skill->AniFxGroup, name, animations->TID);
    if (!fx)
        return Logger::ErrorFormat(
            "[SkillState::OnEnter] _AniFXInfo is NULL(skill tid:{0}, AniFxGroup:{1}, ani:{2})", tid,
            skill->AniFxGroup, name);
    if (hasMotion(*fx))
        playMotion(self, *fx, eAnimName::Skill_01_Action, eAnimName::Skill_01_Action);
    else
        Logger::Error("[SkillState::OnEnter] There is no MotionFile.");
    // The path is dropped even if the row has no motion file, but not after the early returns
    // above.
    self.movement.ClearPath();
}

}  // namespace halvard
