/*
 * Exercises the event bus with two panels, a and b, whose handlers append their sign, and for
 * ItemEvent handlers the item too, to one shared string. Comparing that string shows who ran and
 * in which order. trigger() empties it, fires ItemEvent and returns what was written, so an
 * expectation on it covers a single firing.
 */
#include "client/base/EventListner.h"

#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

EVENT(ItemEvent, int)
EVENT(Updated)

std::string calls;

struct Panel : Component {
    char sign = '?';
    std::function<void()> then = [] {};
    void Refresh() { calls += sign; }
    void ShowItem(int item) {
        calls += sign + std::to_string(item);
        // Runs after the sign is written, so a test can change the bus, destroy an owner or throw
        // in mid-trigger and still see that this handler ran.
        then();
    }
};

struct Events : EngineTest {
    EventListner& bus = EventListner::instance();
    Ref<Panel> a = panel('a'), b = panel('b');
    Events() { calls.clear(); }

    static Ref<Panel> panel(char sign) {
        auto made = SceneObject::create("panel")->add<Panel>();
        made->sign = sign;
        return made;
    }
    // Builds a new handler on each call; RemoveEvent still finds the earlier registration, as
    // handlers of the same panel and method count as equal.
    static EventListner::Handler<int> onItem(Ref<Panel> panel) { return bind<&Panel::ShowItem>(panel.get()); }
    std::string trigger(int value) {
        calls.clear();
        fire(ItemEvent, value);
        return calls;
    }
};

TEST_F(Events, AHandlerRunsOnceAndMovesToTheEnd) {
    bus.RegisterListner(ItemEvent, onItem(a));
    bus.RegisterListner(ItemEvent, onItem(b));
    bus.RegisterListner(ItemEvent, onItem(a));
    EXPECT_EQ(trigger(1), "b1a1");
    bus.RemoveEvent(ItemEvent, onItem(a));
    EXPECT_EQ(trigger(2), "b2");
}

TEST_F(Events, AComponentHearsOnlyWhileItRuns) {
    onEvent<&Panel::Refresh>(a.get(), Updated, ItemEvent);
    onEvent<&Panel::Refresh>(a.get(), Updated);
    onEvent<&Panel::ShowItem>(b.get(), ItemEvent);
    fire(Updated, Updated);
    EXPECT_EQ(calls, "aa");
    EXPECT_EQ(trigger(1), "ab1");
    a->object()->setActive(false);
    EXPECT_EQ(trigger(2), "b2");
    // a returns to its place before b, not to the end as a repeated RegisterListner would put it.
    a->object()->setActive(true);
    EXPECT_EQ(trigger(3), "ab3");
}

TEST_F(Events, ChangesDuringATriggerCountFromTheNext) {
    a->then = [&] {
        bus.RemoveEvent(ItemEvent, onItem(a));
        bus.RemoveEvent(ItemEvent, onItem(b));
        bus.RegisterListner(ItemEvent, onItem(panel('c')));
    };
    bus.RegisterListner(ItemEvent, onItem(a));
    bus.RegisterListner(ItemEvent, onItem(b));
    // a removes b and adds c before b's turn, yet the running trigger keeps its list: b is called,
    // c is not.
    EXPECT_EQ(trigger(1), "a1b1");
    EXPECT_EQ(trigger(2), "c2");
}

TEST_F(Events, DestroyedOwnersAreSkippedAndDropped) {
    a->then = [&] { destroyNow(b->object()); };
    bus.RegisterListner(ItemEvent, onItem(a));
    bus.RegisterListner(ItemEvent, onItem(b));
    EXPECT_EQ(trigger(1), "a1");
    EXPECT_EQ(trigger(2), "a2");
}

TEST_F(Events, FailureEndsTheTriggerAndReachesItsCaller) {
    a->then = [] { raiseMissing("test"); };
    bus.RegisterListner(ItemEvent, onItem(a));
    bus.RegisterListner(ItemEvent, onItem(b));
    EXPECT_THROW(trigger(1), MissingObject);
    // The throw loses trigger's return value, so the string is read directly; b was not reached.
    EXPECT_EQ(calls, "a1");
}

TEST_F(Events, ContainerDropsItsRegistrationsTogether) {
    EventListnerContainer mine;
    mine.Add(ItemEvent, onItem(a));
    // One container takes one handler per event, and the refused one does not reach the bus
    // either.
    EXPECT_THROW(mine.Add(ItemEvent, onItem(b)), std::invalid_argument);
    EXPECT_EQ(trigger(1), "a1");
    mine.RemoveAll();
    EXPECT_EQ(trigger(2), "");
}

}  // namespace
}  // namespace halvard
