#pragma once

// The states of a unit. Those of the main character decide what comes next (client/world/hero/Hero.h);
// all other units change when the server says so.

#include "client/world/states/UnitStateBase.h"

namespace halvard {

// enter() runs when the change is complete, and so may begin the next one.
class PlainState : public UnitStateBase {
public:
    void OnEnter(Action<> completed) final {
        UnitStateBase::OnEnter(std::move(completed));
        enter();
    }
    void OnExit(Action<> completed) override {
        leave();
        UnitStateBase::OnExit(std::move(completed));
    }

protected:
    Unit& unit() const { return *parent(); }

private:
    virtual void enter() {}
    virtual void leave() {}  // before the next state enters; it must not change the state
};

class IdleState : public PlainState {
public:
    void onFrame() override;

private:
    void enter() override;
    void decide();
    bool engage();
    void walkToQuestTarget();
    void arriveAtQuestTarget();
};

class MoveState : public PlainState {
public:
    void OnExit(Action<> completed) override;

private:
    void enter() override;
};

class MoveToAttackState : public PlainState {
    void enter() override;
};

class MoveToSkillState : public PlainState {};

class WanderState : public PlainState {
    void enter() override;
    void leave() override;
};

class AttackState : public PlainState {
public:
    void Repeat() override { Attack(); }
    void onFrame() override;

private:
    void enter() override;
    void Attack();
    bool CheckAvailableAttack() const;
    uint32_t GetCombo();
    void playBlow();
    void keepFighting();

    // Of the main character
    float NextAttackTime = 0;  // seconds until its next blow
    uint32_t m_iCombo = 0;
    double ServerTargetUsableCheckDelay = 0;
};

class SkillState : public PlainState {
public:
    void onFrame() override;

private:
    void enter() override;

    double ExitLimitTime = 0;
};

class CastingState : public PlainState {
public:
    void Repeat() override { enter(); }

private:
    void enter() override;
    void leave() override;

    Ref<SceneObject> EffectObject;
};

class AbnormalState : public PlainState {
public:
    void onFrame() override;

private:
    void enter() override;

    double MaxLimitDelay = 0;
};

// A monster or NPC is removed four seconds after it has fallen; a player stays.
class FallenState : public PlainState {
public:
    void onFrame() override;

protected:
    void fall();

private:
    float DyingDelay = 0;
};

class DyingState : public FallenState {
    void enter() override;
    void releaseMainPlayer();
};

class DeadState : public FallenState {
public:
    void onFrame() override;
};

}  // namespace halvard
