#pragma once

// The states of a unit, which change when the server says so. Where the main character decides for itself, it
// has its own (client/world/hero/HeroStates.h).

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
    void turnTo(const Ref<Unit>& target) const;

    virtual void enter() {}
    virtual void leave() {}  // before the next state enters; it must not change the state
};

class IdleState : public PlainState {
public:
    void onFrame() override;

protected:
    void enter() override;
};

class MoveState : public PlainState {
protected:
    void enter() override;
};

class MoveToAttackState : public MoveState {};

class MoveToSkillState : public PlainState {};

class WanderState : public PlainState {
    void enter() override;
    void leave() override;
};

// Shows one blow each time that the server tells of the state.
class AttackState : public PlainState {
public:
    void Repeat() final { Attack(); }
    void onFrame() final;

protected:
    void enter() override;
    virtual void keepFighting();  // in each frame
    virtual void Attack();
    virtual uint32_t GetCombo() { return unit().CurCombo; }
    void playBlow();

private:
    bool CheckAvailableAttack() const;
};

class SkillState : public PlainState {
protected:
    void enter() override;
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
