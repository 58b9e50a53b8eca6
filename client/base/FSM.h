#pragma once

// A state machine whose states are components: only the current one is switched on. A change takes as long
// as its states need: each reports through a callback when it has left or entered, and until then further
// changes are refused.

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Reflect.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

struct POINTER_INFO;
struct UnitStateBase;

namespace FSM {

struct IBaseEvent {
    int32_t eventID = 0;
    virtual ~IBaseEvent() = default;
};

template <class PARENT>
class BaseState : public Component {
public:
    const Ref<PARENT>& parent() const { return parent_; }

    virtual void OnInitialize(Ref<PARENT> _parent) { parent_ = std::move(_parent); }
    // Overrides run the callback exactly once, when their work is done.
    virtual void OnEnter(Action<> completed) {
        setEnabled(true);
        completed();
    }
    virtual void OnExit(Action<> completed) {
        setEnabled(false);
        completed();
    }
    virtual void OnRelease() {
        setEnabled(false);
        destroy(this);
    }
    virtual void OnEvent(const IBaseEvent&) {}
    virtual void InputEvent(const POINTER_INFO&) {}

    void onWake() override { setEnabled(false); }

private:
    Ref<PARENT> parent_;
};

template <class EVENT, class STATE, class PARENT>
class FSM {
public:
    using State = Ref<BaseState<PARENT>>;

    explicit FSM(Ref<PARENT> parent) : mParent(std::move(parent)) {}

    void AddState(STATE _state, State _stateinterface) {
        if (!StateMap.emplace(_state, _stateinterface).second)
            throw std::invalid_argument("There is already a state " + std::string(nameOf(_state)));
        _stateinterface->OnInitialize(mParent);
    }

    // The first target registered for a state and event stays.
    void RegistEvent(STATE _state, EVENT _event, STATE _targetstate) {
        if (targetOf(_state, _event))
            return logError("[CustomMsg] FiniteStateMap Add Error : " + std::string(nameOf(_event)) +
                            "\nException : the event has a target already");
        TransitionMap.push_back({_state, _event, _targetstate});
    }

    void Enable(bool flag) {
        if (flag == EnableFlag) return;
        EnableFlag = flag;
        if (!flag) return Current()->OnExit({});
        for (auto& [key, state] : StateMap) state->setEnabled(false);
        if (HasState(Current_State)) Current()->OnEnter({});
    }
    // Starts in this state, or changes to it if the machine is on.
    void Enable(STATE state) {
        if (EnableFlag) {
            ChangeState(state);
            return;
        }
        Current_State = state;
        Enable(true);
    }
    bool IsEnable() const { return EnableFlag; }

    // Both answer whether the change began.
    bool ChangeState(EVENT _event) {
        auto target = targetOf(Current_State, _event);
        if (isEntering || !target) {
            logWarning("Current : " + std::string(nameOf(Current_State)) +
                       ", Target : " + std::string(nameOf(_event)) + " State Map Error.");
            if (isEntering) logWarning("current state is already entering!");
            return false;
        }
        return *target != Current_State && beginChange(*target);
    }
    bool ChangeState(STATE _state) {
        if (isEntering) {
            logWarning("Current : " + std::string(nameOf(Current_State)));
            logWarning("current state is already entering!");
        }
        return LogChangeState(_state);
    }
    // Refuses without a warning.
    bool LogChangeState(STATE _state) {
        return !isEntering && _state != Current_State && HasState(_state) && beginChange(_state);
    }

    // Whether the event would lead to another state.
    bool CheckEvent(EVENT _event) const {
        auto target = targetOf(Current_State, _event);
        return target && *target != Current_State;
    }
    // The first event registered to lead from one state to the other; the zero of EVENT if none does.
    EVENT GetEvent(STATE _BaseState, STATE _TargetState) const {
        for (const Transition& way : TransitionMap)
            if (way.from == _BaseState && way.to == _TargetState) return way.event;
        return {};
    }

    STATE CurrentState() const { return Current_State; }
    State Current() const { return StateMap.at(Current_State); }
    bool HasState(STATE state) const { return StateMap.contains(state); }
    // The state as one of a unit; none if it is not one.
    template <class UnitState = UnitStateBase>
    bool GetState(STATE _STATE, Ref<UnitState>& state) const {
        auto found = StateMap.find(_STATE);
        state = found == StateMap.end() ? nullptr : cast<UnitState>(found->second);
        return found != StateMap.end();
    }

    void OnEvent(const IBaseEvent& evt) {
        if (HasState(Current_State)) Current()->OnEvent(evt);
    }
    void InputEvent(const POINTER_INFO& pointer) { Current()->InputEvent(pointer); }

    // Leaves the current state, then destroys all of them. The machine cannot be used again.
    void Release() {
        Current()->OnExit(completion([this] {
            for (auto& [key, state] : StateMap) state->OnRelease();
            StateMap.clear();
            TransitionMap.clear();
        }));
    }

private:
    struct Transition {
        STATE from;
        EVENT event;
        STATE to;
    };

    std::optional<STATE> targetOf(STATE state, EVENT event) const {
        for (const Transition& way : TransitionMap)
            if (way.from == state && way.event == event) return way.to;
        return std::nullopt;
    }

    // A state may report when the owner, and this machine with it, is long gone.
    Action<> completion(auto call) const { return bind(mParent.get(), std::move(call)); }

    // A state that fails must not hold the machine for ever.
    void attempt(auto step) {
        try {
            step();
        } catch (...) {
            isEntering = false;
            throw;
        }
    }

    bool beginChange(STATE target) {
        isEntering = true;
        const auto enter = [this, target] {
            Current_State = target;
            attempt([this] { Current()->OnEnter(completion([this] { isEntering = false; })); });
        };
        attempt([&] { Current()->OnExit(completion(enter)); });
        return true;
    }

    Ref<PARENT> mParent;
    STATE Current_State{};
    bool isEntering = false;
    bool EnableFlag = false;
    std::vector<Transition> TransitionMap;  // in order of registration
    std::map<STATE, State> StateMap;
};

}  // namespace FSM
}  // namespace halvard
