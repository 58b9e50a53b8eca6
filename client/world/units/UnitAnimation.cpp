/*
 * Chooses and plays the animations of a unit, and remembers which one it asked for last.
 * UpdateAnimationList picks the row of names for a player's weapon, GetAniStr turns a kind into a
 * name of that row, and PlayAnim hands it to the animator. Runs and instant skills may go through
 * the timeline motion player instead. The remembered kind, name and time decide whether a new
 * request is let through and whether IsAnimatorPlaying takes the last one for finished, so they
 * have to change together with what is shown.
 */
#include "client/world/units/UnitAnimation.h"

#include "client/base/Logger.h"
#include "client/data/ItemLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/ResourceLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/TimelineMotionUtility.h"
#include "client/world/units/Unit.h"
#include "engine/objects/Time.h"
#include "engine/world/Animator.h"

namespace halvard {

// The tables write a missing motion either as an empty text or as "None".
static bool namesAMotion(std::string_view file) {
    return !file.empty() && file != "None";
}

void UnitAnimation::UpdateAnimationList() {
    using Class = CharacterLowData::CharacterInfo;
    constexpr std::pair<eWeaponType, uint32_t Class::*> byWeapon[] = {
        {eWeaponType::LongSword, &Class::LongSwordAni},
        {eWeaponType::GreatSword, &Class::GreatSwordAni},
        {eWeaponType::Bow, &Class::BowAni},
        {eWeaponType::Staff, &Class::StaffAni}};
    const auto character = LowDataMgr::GetCharacterInfo(unit_.MyUnitInfo->Cid);
    if (!unit_.isPlayer() || !character) return;
    const auto weapon = LowDataMgr::GetEquipInfo(unit_.MyUnitInfo->MainEquipTid);
    // Null means that the present list stays. Bare hands take HandAni, a bow takes BowAni, and a
    // weapon of a type not listed above keeps the list, or takes HandAni if there is none yet.
    auto column = weapon && MyUnitAniListInfo ? nullptr : &Class::HandAni;
    for (const auto& [type, own] : byWeapon)
        if (weapon && eWeaponType(weapon->ItemType) == type) column = own;
    if (!column) return;
    MyUnitAniListInfo = LowDataMgr::GetUnitAniListInfo((*character).*column);
    // An idle unit would otherwise go on with the stance of its old weapon. The new name differs
    // from the remembered one, which lets this repeat of BattleIdle through.
    if (unit_.CurrentState() == UnitState::Idle) PlayAnim(BattleIdle);
}

std::string_view UnitAnimation::GetAniStr(eAnimName kind) const {
    using L = ResourceLowData::UnitAniListInfo;
    // clang-format off
    static constexpr std::string_view L::*columns[] = {
        &L::BattleIdle, &L::BattleIdle, &L::Walk, &L::Run,
        &L::Attack0101, &L::Attack0102, &L::Attack0103, &L::AttackCritical, &L::Skill01Start, &L::Skill01Loop,
        &L::Skill01Action, &L::Skill02Action, &L::Skill03Action, &L::Skill04Action, &L::Skill05Action,
        &L::Skill06Action, &L::Skill07Action, &L::Skill08Action, &L::Skill09Action, &L::Skill10Action,
        &L::DamageUp, &L::DamageLeft, &L::DamageRight, &L::DamageDown, &L::Die01, &L::Die02, &L::Respawn,
        &L::Revival, &L::ItemUseTarget, &L::StunLoop,
        &L::MainWeaponPutOn, &L::MainWeaponPutOut, &L::SubWeaponPutOn, &L::SubWeaponPutOut};
    // clang-format on
    if (!MyUnitAniListInfo || size_t(kind) >= std::size(columns)) return {};
    if (unit_.body.isDummyModel() && kind <= Run) return kind <= BattleIdle ? "Idle_01" : "Run";
    return (*MyUnitAniListInfo).*columns[size_t(kind)];
}

bool UnitAnimation::CheckAttackAnimation() const {
    return current_ == Attack_01_01 || current_ == Skill_01_Action;
}

bool UnitAnimation::CheckDamageAnimation() const {
    return current_ >= Damage_Up && current_ <= Damage_Down;
}

// Only BattleIdle is held back; other kinds may start again at any time.
bool UnitAnimation::CheckPlayAnimationOrNot(eAnimName kind) const {
    constexpr double shortest = 0.2;
    const auto& animator = unit_.body.UnitAnimator();
    if (!animator || !animator->enabled()) return false;
    if (kind != BattleIdle) return true;
    // Another motion gets at least 0.2 seconds before idle replaces it: one begun at 10.0 holds it
    // off until 10.2.
    if (current_ != BattleIdle) return Time::now() >= mLastTimeToPlay + shortest;
    // The same idle starts again only if its name has changed or the animator is no longer in a
    // looping state.
    return currentName_ != GetAniStr(kind) || !animator->state().loops();
}

float UnitAnimation::speedOf(eAnimName kind) const {
    const auto monster = unit_.monster;
    const float rate = !monster       ? 1
                       : kind == Walk ? monster->WalkAniSpeedRate
                       : kind == Run  ? monster->BaseMoveAniSpeedRate
                                      : 1;
    // A rate of zero or less would freeze the motion or run it backwards, so it counts as 1.
    return rate > 0 ? rate : 1;
}

void UnitAnimation::PlayAnim(eAnimName kind, float crossFade) {
    if (!CheckPlayAnimationOrNot(kind)) return;
    // The timeline motion ends first, so that two sources do not move the same model.
    if (IsMotionPlaying()) unit_.body.GetTimelineMotionPlayer()->StopMotion();
    // Remembered even if the name is empty and nothing is played below.
    UpdateLastTimeToPlay(kind, GetAniStr(kind));
    PlayAnim(currentName_, crossFade);
    // Set with every new animation, or the run rate of a monster would stay on for its next blow.
    unit_.body.UnitAnimator()->speed = speedOf(kind);
}

void UnitAnimation::PlayAnim(std::string_view state, float crossFade) {
    if (const auto& animator = unit_.body.UnitAnimator(); animator && namesAMotion(state))
        animator->crossFade(state, crossFade);
}

void UnitAnimation::PlayRunMotion() {
    // An animator run goes on by itself. A run played as a motion is begun anew once the motion
    // has ended.
    if (current_ == Run && (!runIsMotion_ || IsMotionPlaying())) return;
    // Nothing is remembered for a hidden unit, so the next call tries again.
    if (!unit_.look.IsVisible() || !unit_.body.UnitAnimator()) return;
    runIsMotion_ =
        MyUnitAniListInfo && namesAMotion(MyUnitAniListInfo->RunMotion) && !unit_.body.isDummyModel() &&
        TimelineMotionUtility::PlayTimelineMotion(&unit_, MyUnitAniListInfo->RunMotion, speedOf(Run), 0);
    if (runIsMotion_)
        UpdateLastTimeToPlay(Run, GetAniStr(Run));
    else
        PlayAnim(Run, 0);
}

void UnitAnimation::PlayInstantSkill(uint32_t tid) {
    const auto skill = LowDataMgr::GetSkillActionInfo(tid);
    if (!skill)
        return Logger::WarningFormat("[Unit::PlayInstantSkill] SkillInfoInfo is not found(SkillTid:{0})",
                                     tid);
    if (!MyUnitAniListInfo) return;
    // The row of effects is found by this name together with the skill's group and the list's TID,
    // so the same skill can have another motion for each weapon.
    const std::string_view state = GetAniStr(animationOfSkill(skill->SkillAniType));
    const auto fx = LowDataMgr::GetAniFXInfo(skill->AniFxGroup, state, MyUnitAniListInfo->TID);
    if (!fx || !namesAMotion(fx->MotionFile))
        return Logger::WarningFormat("[Unit::PlayInstantSkill] {0} is not found(Group:{1}, {2})",
                                     fx ? "MotionFile" : "AniFXInfo", skill->AniFxGroup, state);
    if (const auto& motions = unit_.body.GetTimelineMotionPlayer())
        motions->PlayMotionInstantly(fx->MotionFile);
}

void UnitAnimation::UpdateLastTimeToPlay(eAnimName kind, std::string_view state) {
    current_ = kind;
    currentName_ = state;
    mLastTimeToPlay = Time::now();
}

void UnitAnimation::forgetCurrent() {
    // Any kind other than BattleIdle and the flinches would do. With the time at -1, the wait of
    // 0.2 seconds is over at once and the next idle is let through.
    current_ = SubWeapon_PutOut;
    mLastTimeToPlay = -1;
}

bool UnitAnimation::IsMotionPlaying() const {
    const auto& motions = unit_.body.GetTimelineMotionPlayer();
    return motions && motions->IsMotionPlaying();
}

// Tells whether the last request still deserves to be left alone. False makes
// CheckPlayingIfNotPlayDefaultState play the default.
bool UnitAnimation::IsAnimatorPlaying() {
    const auto& animator = unit_.body.UnitAnimator();
    if (!animator) return false;
    const AnimatorState playing = animator->state();
    // A loop while a flinch is on record means that the animator has already gone back to idle, so
    // the record is brought in line.
    if (playing.loops() && CheckDamageAnimation()) {
        current_ = BattleIdle;
        currentName_ = GetAniStr(BattleIdle);
    }
    // The animator is in another state than the one asked for, perhaps still fading over, so its
    // time says nothing about the request.
    if (!playing.is(currentName_)) return true;

    const float time = playing.normalizedTime();
    const UnitState state = unit_.CurrentState();
    // In a fight, Attack_01_01 and Skill_01_Action last until 1.05 and a monster's flinch until
    // 0.95, so at 1.0 the flinch is over and the blow is not. Other animations count as playing.
    if (state == UnitState::Attack || state == UnitState::Skill)
        return CheckAttackAnimation() ? time < 1.05f
                                      : !CheckDamageAnimation() || !unit_.isEnemy() || time < 0.95f;
    // Adnormal and the states after it keep their animation, as does a unit with a running motion.
    if (state >= UnitState::Adnormal || IsMotionPlaying()) return true;
    // Outside a fight a leftover blow is over at once, while a flinch may finish up to 1.05.
    return !CheckAttackAnimation() && (!CheckDamageAnimation() || time < 1.05f);
}

void UnitAnimation::PlayDefaultAnimation(float crossFade) {
    const UnitState state = unit_.CurrentState();
    if (unit_.movement.CheckRunableState())
        PlayRunMotion();
    else if (state < UnitState::Adnormal)
        PlayAnim(state == UnitState::Wander ? Walk : BattleIdle, crossFade);
}

void UnitAnimation::CheckPlayingIfNotPlayDefaultState(float crossFade) {
    if (!IsAnimatorPlaying()) PlayDefaultAnimation(crossFade);
}

float UnitAnimation::CalculateAnimationSpeed(eAnimName kind, float baseSpeed, float weightSpeed,
                                             float animationLength) {
    constexpr float normalSpeed = 2000;
    // Written with a negation so that NaN, too, ends in the plain speed 1.
    if (!(baseSpeed > 0 && weightSpeed > 0 && animationLength > 0)) return 1;
    // A base speed of 1000, a length of 1.5 and a weight of 1 give 0.75. A blow is slowed to that,
    // while a skill stays at 1 because it is never played slower than normal.
    const float speed = baseSpeed / normalSpeed * animationLength / weightSpeed;
    if (kind >= Attack_01_01 && kind <= Atack_Critical) return speed;
    return kind >= Skill_01_Action && kind <= Skill_10_Action ? std::max(speed, 1.f) : 1;
}

}  // namespace halvard
