#include "client/base/Logger.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/TimelineMotionUtility.h"
#include "client/world/states/States.h"
#include "engine/objects/Time.h"
#include "engine/world/Animator.h"

namespace halvard {
namespace {

void turnTo(Unit& unit, const Ref<Unit>& target) {
    constexpr float turnSpeed = 20;
    if (target) unit.movement.LookAtPosition(target->position(), turnSpeed);
}

bool hasMotion(const EffectLowData::AniFXInfo& fx) {
    return !fx.MotionFile.empty() && !equalIgnoringCase(fx.MotionFile, "None");
}

// Timed as one kind of animation, and remembered as another.
void playMotion(Unit& unit, const EffectLowData::AniFXInfo& fx, eAnimName timedAs, eAnimName rememberedAs) {
    constexpr float framesPerSecond = 30;
    const auto& motions = unit.body.GetTimelineMotionPlayer();
    const auto motion = motions ? motions->FindMotion(fx.MotionFile) : nullptr;
    if (!motion) return;
    const float speed = UnitAnimation::CalculateAnimationSpeed(
        timedAs, unit.MyUnitInfo->AttackSpeed, float(fx.AniActionStandardValue) / framesPerSecond,
        motion->duration);
    if (!TimelineMotionUtility::PlayTimelineMotion(&unit, motion, speed, fx.SkillDirectionType)) return;
    if (const auto state = motion->GetAnimationStateName(); !state.empty())
        unit.animation.UpdateLastTimeToPlay(rememberedAs, state);
}

}  // namespace

void AttackState::enter() {
    Unit& self = unit();
    m_iCombo = 0;
    Attack();
    if (!self.IsMain) {
        const auto target = self.targets.TargetUnit();
        if (target && target->IsMain) target->targets.addAttacker(self.Suid);
        return;
    }
    NextAttackTime = 0;  // the next frame brings another blow
    if (self.CurrentState() != UnitState::Attack) return;
    self.movement.ClearPath();
    MClient::NextMovePosition(self.position(), self.position());
    ServerTargetUsableCheckDelay = Time::now() + 1.5;
    if (!self.targets.TargetUnit()) giveUpTarget(self);
}

void AttackState::onFrame() {
    Unit& self = unit();
    const auto& animator = self.body.UnitAnimator();
    if (!animator || !self.Usable()) return;
    if (self.IsMagicBulletUsed && self.isPlayer() &&
        self.EquipMagicBulletTid() == uint32_t(eMagicBulletType::ATTACK) &&
        animator->state().normalizedTime() > 0.8f) {
        self.ReloadMagicBullet();
        self.IsMagicBulletUsed = false;
    }
    if (self.IsMain)
        keepFighting();
    else
        self.animation.CheckPlayingIfNotPlayDefaultState(0.05f);
}

void AttackState::keepFighting() {
    Unit& hero = unit();
    if (!hero.targets.IsTargetUnit()) return giveUpTarget(hero);
    NextAttackTime -= Time::frame();
    Attack();
    if (Time::now() < ServerTargetUsableCheckDelay) return;
    ServerTargetUsableCheckDelay = Time::now() + 3;
    MClient::CheckAttackTarget(hero.targets.TargetUnitSuid, UnitState::Attack);
}

void AttackState::Attack() {
    constexpr float blowASecond = 2000;  // as an attack speed
    Unit& self = unit();
    if (self.IsMain && NextAttackTime > 0) return;
    turnTo(self, self.targets.TargetUnit());
    if (!CheckAvailableAttack()) return;
    if (self.IsMain) {
        const bool isTooHeavy = !PlayerController::instance()->IsWeightAttackAble();
        if (isTooHeavy) self.targets.SetAttackTargetUnit(nullptr);  // or it would attack again at once
        if (isTooHeavy || !self.targets.CheckAttackRange()) return changeAndReport(self, UnitState::Idle);
        const float speed = self.MyUnitInfo->AttackSpeed;
        NextAttackTime = speed > 0 ? blowASecond / speed : 1;
    }
    playBlow();
}

// A small monster first gets half through its flinch.
bool AttackState::CheckAvailableAttack() const {
    const Unit& self = unit();
    if (!self.isEnemy() || self.isBoss() || !self.animation.CheckDamageAnimation()) return true;
    const auto& animator = self.body.UnitAnimator();
    return animator && animator->state().normalizedTime() > 0.5f;
}

uint32_t AttackState::GetCombo() {
    if (!unit().IsMain) return unit().CurCombo;
    return std::exchange(m_iCombo, m_iCombo + 1 < unit().MaxCombo ? m_iCombo + 1 : 0);
}

void AttackState::playBlow() {
    constexpr uint32_t criticalStep = 4;
    Unit& self = unit();
    if (!self.IsMain && self.UseSkillTid == 0) return;  // it has just appeared; its next blow tells the skill
    const auto skill = LowDataMgr::GetSkillInfoInfo(self.UseSkillTid);
    const auto animations = self.animation.MyUnitAniListInfo;
    if (!skill || !animations)
        return Logger::WarningFormat("[Attack] SkillInfoInfo is not found({0})", self.UseSkillTid);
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
    playMotion(self, *fx, self.GetAttackAniName(), eAnimName::Attack_01_01);
}

void SkillState::enter() {
    constexpr double longest = 3;
    Unit& self = unit();
    ExitLimitTime = Time::now() + longest;
    const uint32_t tid = self.UseSkillTid;
    const auto skill = LowDataMgr::GetSkillActionInfo(tid);
    if (!skill) return Logger::ErrorFormat("[SkillState::OnEnter] SkillInfoInfo is not found({0})", tid);
    if (skill->NeedTarget == 1) turnTo(self, self.targets.SkillTargetUnit());
    const auto animations = self.animation.MyUnitAniListInfo;
    if (!animations)
        return Logger::ErrorFormat("[SkillState::OnEnter] MyUnitAniListInfo is NULL(skill tid:{0})", tid);
    const auto name = self.animation.GetAniStr(animationOfSkill(skill->SkillAniType));
    const auto fx = LowDataMgr::GetAniFXInfo(skill->AniFxGroup, name, animations->TID);
    if (!fx)
        return Logger::ErrorFormat(
            "[SkillState::OnEnter] _AniFXInfo is NULL(skill tid:{0}, AniFxGroup:{1}, ani:{2})", tid,
            skill->AniFxGroup, name);
    if (hasMotion(*fx))
        playMotion(self, *fx, eAnimName::Skill_01_Action, eAnimName::Skill_01_Action);
    else
        Logger::Error("[SkillState::OnEnter] There is no MotionFile.");
    self.movement.ClearPath();
}

// The server ends a skill; the main character does not wait for that for ever.
void SkillState::onFrame() {
    Unit& self = unit();
    const auto& animator = self.body.UnitAnimator();
    if (!self.IsMain || !animator) return;
    if (ExitLimitTime < Time::now()) {
        self.ChangeState(UnitState::Idle);
    } else if (JoyStickPanel::JoystickActive) {
        const AnimatorState playing = animator->state();
        if (playing.is(self.animation.CurrentAniName()) && playing.normalizedTime() >= 1.2f)
            changeAndReport(self, UnitState::Move);
    }
}

}  // namespace halvard
