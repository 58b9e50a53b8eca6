#pragma once

// What a unit's body plays. A cross-fade is a fraction of the animation that it leaves; 0 switches at once.

#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/objects/Object.h"

namespace halvard {

class Unit;

// clang-format off
enum class eAnimName {
    Idle_1, BattleIdle, Walk, Run, Attack_01_01, Attack_01_02, Attack_01_03, Atack_Critical,
    Skill_01_Start, Skill_01_Loop,
    Skill_01_Action, Skill_02_Action, Skill_03_Action, Skill_04_Action, Skill_05_Action,
    Skill_06_Action, Skill_07_Action, Skill_08_Action, Skill_09_Action, Skill_10_Action,
    Damage_Up, Damage_Left, Damage_Right, Damage_Down, Die_1, Die_2, Respawn, Revival,
    ItemUse_Target, Stun_Loop, MainWeapon_PutOn, MainWeapon_PutOut, SubWeapon_PutOn, SubWeapon_PutOut
};
// clang-format on

constexpr eAnimName animationOfSkill(uint32_t SkillAniType) {
    return eAnimName(uint32_t(eAnimName::Skill_01_Loop) + SkillAniType);
}

class UnitAnimation {
public:
    static constexpr float usualFade = 0.15f;

    explicit UnitAnimation(Unit& unit) : unit_(unit) {}

    Row<ResourceLowData::UnitAniListInfo> MyUnitAniListInfo;
    void UpdateAnimationList();                        // of a player, by its weapon
    std::string_view GetAniStr(eAnimName kind) const;  // the animator's state; empty if there is none

    // What was started last
    eAnimName CurrentAni() const { return current_; }
    const std::string& CurrentAniName() const { return currentName_; }
    bool CheckAttackAnimation() const;
    bool CheckDamageAnimation() const;

    // Ends a running motion. BattleIdle neither restarts itself nor cuts off what began in the last 0.2
    // seconds.
    void PlayAnim(eAnimName kind, float crossFade = usualFade);
    void PlayAnim(std::string_view state, float crossFade);  // which is not remembered
    void PlayRunMotion();                                    // unless it runs already
    void PlayInstantSkill(uint32_t tid);                     // its effects, over whatever plays
    // After a motion was started that plays this state.
    void UpdateLastTimeToPlay(eAnimName kind, std::string_view state);

    bool IsMotionPlaying() const;
    bool IsAnimatorPlaying();
    void PlayDefaultAnimation(float crossFade);  // of the unit's state
    void CheckPlayingIfNotPlayDefaultState(float crossFade);
    void forgetCurrent();  // the body is another one, or has other animations

    // For an attack speed (2000 is normal), and a motion that should last weightSpeed seconds at the normal
    // one. It is 1 if one of them is not positive.
    static float CalculateAnimationSpeed(eAnimName kind, float baseSpeed, float weightSpeed,
                                         float animationLength);
    static float CalculateAnimationWeightSpeed(float animationLength, float weightAnimationLength) {
        return animationLength > 0 ? 2 - weightAnimationLength / animationLength : 1;
    }

private:
    using enum eAnimName;

    bool CheckPlayAnimationOrNot(eAnimName kind) const;
    float speedOf(eAnimName kind) const;

    Unit& unit_;
    eAnimName current_ = eAnimName::SubWeapon_PutOut;
    std::string currentName_;
    double mLastTimeToPlay = -1;
    bool runIsMotion_ = false;
};

}  // namespace halvard
