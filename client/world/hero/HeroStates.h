#pragma once

// The states in which the main character decides what comes next. Those in which it walks are done in
// HeroWalk.cpp.

#include "client/world/states/States.h"

namespace halvard {

class HeroIdleState : public IdleState {
public:
    void onFrame() override;

private:
    void enter() override;
    void decide();
    bool engage();
    void walkToQuestTarget();
    void arriveAtQuestTarget();
};

class HeroMoveState : public MoveState {
public:
    void OnExit(Action<> completed) override;

private:
    void enter() override;
};

class HeroMoveToAttackState : public MoveToAttackState {
    void enter() override;
};

// Times its blows itself, and ends when there is nobody to strike.
class HeroAttackState : public AttackState {
    void enter() override;
    void keepFighting() override;
    void Attack() override;
    uint32_t GetCombo() override;

    float NextAttackTime = 0;  // seconds until the next blow
    uint32_t m_iCombo = 0;
    double ServerTargetUsableCheckDelay = 0;
};

// The server ends a skill; the main character does not wait for that for ever.
class HeroSkillState : public SkillState {
public:
    void onFrame() override;

private:
    void enter() override;

    double ExitLimitTime = 0;
};

class HeroAbnormalState : public AbnormalState {
public:
    void onFrame() override;

private:
    void enter() override;

    double MaxLimitDelay = 0;
};

}  // namespace halvard
