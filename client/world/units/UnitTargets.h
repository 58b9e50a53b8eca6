#pragma once

// Whom a unit looks at, fights and aims a skill at, and who attacks it. All are kept by Suid; 0 is nobody,
// and so is a unit that has left.

#include <cstdint>
#include <vector>

#include "engine/objects/Object.h"

namespace halvard {

class Unit;

class UnitTargets {
public:
    explicit UnitTargets(Unit& unit) : unit_(unit) {}

    uint32_t TargetUnitSuid = 0, AttackTargetUnitSuid = 0, SkillTargetUnitSuid = 0;

    Ref<Unit> TargetUnit();  // the selected one
    Ref<Unit> AttackTargetUnit() const;
    Ref<Unit> SkillTargetUnit();
    bool IsTargetUnit();  // it is there and usable
    bool IsAttackTargetUnit() const;
    Ref<Unit> GetTargetUnit();  // the one that matters in the unit's state

    // None clears the attack target too. For the main character it moves the name plate and tells the HUD.
    void SetTargetUnit(const Ref<Unit>& target);
    void SetAttackTargetUnit(const Ref<Unit>& target);
    void SetSkillTargetUnit(const Ref<Unit>& target);
    void ResetTargetInfo(bool SendPacket);  // only the main character tells the server

    // Whether the target, as the server has it, is within nine tenths of a range. If so, the main character
    // reports its position.
    bool CheckAttackableRange(float range, Ref<Unit> targetUnit = nullptr);
    bool CheckAttackRange();
    bool CheckSkillRange(float skillRange);

    std::vector<uint32_t> AttackerUnits;  // each once, the first attacker first
    void addAttacker(uint32_t suid);
    void removeAttacker(uint32_t suid) { std::erase(AttackerUnits, suid); }

private:
    Unit& unit_;
};

}  // namespace halvard
