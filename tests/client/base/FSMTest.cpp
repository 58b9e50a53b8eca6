/*
 * Drives a state machine over three places whose states can finish at once or hold back their
 * reports. A change calls OnExit on the old state, makes the new one current when that reports,
 * and then calls OnEnter; until that has reported too, further changes are refused. With slow set,
 * a test keeps the callbacks and calls them itself, which lets it look at the machine between
 * these steps.
 */
#include "client/base/FSM.h"

#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

enum class Deed { None, Go, Stay, Back };
// The expected logs print these names, as in "Target : Back".
NAMES(Deed, None, Go, Stay, Back)
enum class Place { Home, Road, Town };
NAMES(Place, Home, Road, Town)

struct Owner : Component {};

struct Stop : FSM::BaseState<Owner> {
    bool slow = false, fails = false;
    Action<> entered, left;
    void OnEnter(Action<> completed) override {
        setEnabled(true);
        // Dereferencing an empty Rec throws MissingObject, here with the state already switched on
        // but its entry not reported.
        if (fails) *Rec<int>();
        // The cast to void gives both branches of the conditional the same type.
        slow ? void(entered = completed) : completed();
    }
    void OnExit(Action<> completed) override {
        setEnabled(false);
        slow ? void(left = completed) : completed();
    }
};

struct Machine : EngineTest {
    // Must stay above machine, which is built from it: members are initialised in the order of
    // their declaration.
    Ref<Owner> owner = SceneObject::create("owner")->add<Owner>();
    FSM::FSM<Deed, Place, Owner> machine{owner};
    std::map<Place, Ref<Stop>> stops;

    Machine() {
        for (Place place : {Place::Home, Place::Road, Place::Town}) {
            stops[place] = owner->object()->add<Stop>();
            machine.AddState(place, stops[place]);
        }
        machine.RegistEvent(Place::Home, Deed::Go, Place::Road);
        machine.RegistEvent(Place::Home, Deed::Stay, Place::Home);
        machine.Enable(Place::Home);
    }
};

TEST_F(Machine, OnlyTheCurrentStateIsSwitchedOn) {
    EXPECT_TRUE(stops[Place::Home]->enabled());
    EXPECT_TRUE(machine.ChangeState(Deed::Go));
    EXPECT_FALSE(stops[Place::Home]->enabled());
    EXPECT_TRUE(stops[Place::Road]->enabled());
    EXPECT_EQ(machine.GetEvent(Place::Home, Place::Road), Deed::Go);
    EXPECT_EQ(machine.GetEvent(Place::Home, Place::Town), Deed::None);
    EXPECT_FALSE(machine.ChangeState(Place::Road));  // silently
}

TEST_F(Machine, BusyUntilBothStatesHaveReported) {
    stops[Place::Home]->slow = stops[Place::Road]->slow = true;
    EXPECT_TRUE(machine.ChangeState(Deed::Go));
    EXPECT_EQ(machine.CurrentState(), Place::Home);
    EXPECT_FALSE(machine.LogChangeState(Place::Town));
    // Home's report makes Road current and calls Road's OnEnter within this call; Road then holds
    // its own report, so the machine is still busy.
    stops[Place::Home]->left();
    EXPECT_EQ(machine.CurrentState(), Place::Road);
    expectLog("Current : Road");
    expectLog("current state is already entering!");
    EXPECT_FALSE(machine.ChangeState(Place::Town));
    stops[Place::Road]->entered();
    stops[Place::Road]->slow = false;
    EXPECT_TRUE(machine.ChangeState(Place::Town));
}

TEST_F(Machine, LeavesAStateThatCouldNotBeEntered) {
    stops[Place::Road]->fails = true;
    // The exception comes out of whichever call ran OnEnter: ChangeState when Home reports at
    // once, left() when its exit was held back.
    for (bool slow : {false, true}) {
        stops[Place::Home]->slow = slow;
        if (slow) {
            machine.ChangeState(Deed::Go);
            EXPECT_THROW(stops[Place::Home]->left(), MissingObject);
        } else {
            EXPECT_THROW(machine.ChangeState(Deed::Go), MissingObject);
        }
        // Road became current before its OnEnter threw, so it can be left like any other state.
        // Going back to Home also sets up the second round.
        EXPECT_EQ(machine.CurrentState(), Place::Road);
        EXPECT_TRUE(machine.ChangeState(Place::Home));
        if (slow) stops[Place::Home]->entered();
    }
}

TEST_F(Machine, RefusesEventsThatLeadNowhere) {
    // Stay is registered, but leads from Home to Home, and that does not count as a change.
    EXPECT_FALSE(machine.ChangeState(Deed::Stay));
    EXPECT_FALSE(machine.CheckEvent(Deed::Stay));
    expectLog("Current : Home, Target : Back State Map Error.");
    EXPECT_FALSE(machine.ChangeState(Deed::Back));
    expectLog("FiniteStateMap Add Error : Go");
    // Go already leads to Road. The second registration is logged and dropped, so the first target
    // stays.
    machine.RegistEvent(Place::Home, Deed::Go, Place::Town);
    machine.ChangeState(Deed::Go);
    EXPECT_EQ(machine.CurrentState(), Place::Road);
}

TEST_F(Machine, OfTwoEventsToOneStateTheFirstRegisteredIsFound) {
    machine.RegistEvent(Place::Town, Deed::Back, Place::Home);
    machine.RegistEvent(Place::Town, Deed::Go, Place::Home);
    // Back has the higher enum value but was registered first, so the order of registration
    // decides.
    EXPECT_EQ(machine.GetEvent(Place::Town, Place::Home), Deed::Back);
}

TEST_F(Machine, ReportAfterTheOwnerIsGoneDoesNothing) {
    stops[Place::Home]->slow = true;
    machine.ChangeState(Deed::Go);
    // Copied, because the state that holds the callback is destroyed together with its owner.
    const Action<> left = stops[Place::Home]->left;
    destroyNow(owner->object());
    frames(61, 1);
    engine.collect();
    left();
    EXPECT_EQ(machine.CurrentState(), Place::Home);
}

TEST_F(Machine, ReleaseDestroysTheStates) {
    machine.Release();
    engine.frame(0.02f);
    EXPECT_FALSE(stops[Place::Home]);
    EXPECT_FALSE(machine.HasState(Place::Home));
}

}  // namespace
}  // namespace halvard
