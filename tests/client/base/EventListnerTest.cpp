#include "client/base/EventListner.h"

#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

std::string calls;

struct Panel : Component {
    char sign = '?';
    std::function<void()> then = [] {};
    void Updated() { calls += sign; }
    void ItemEvent(const Arg& item) {
        calls += sign + std::to_string(item.get(0));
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
    static EventListner::Handler1 onItem(Ref<Panel> panel) { return bind<&Panel::ItemEvent>(panel.get()); }
    static EventListner::Handler0 onUpdate(Ref<Panel> panel) { return bind<&Panel::Updated>(panel.get()); }
    std::string trigger(int value) {
        calls.clear();
        bus.TriggerEvent("X", value);
        return calls;
    }
};

TEST_F(Events, HandlerWithArgumentRunsOnceAndMovesToTheEnd) {
    bus.RegisterListner("X", onItem(a));
    bus.RegisterListner("X", onItem(b));
    bus.RegisterListner("X", onItem(a));
    EXPECT_EQ(trigger(1), "b1a1");
    bus.RemoveEvent("X", onItem(a));
    EXPECT_EQ(trigger(2), "b2");
}

TEST_F(Events, HandlerWithoutArgumentRunsAsOftenAsRegistered) {
    bus.RegisterListner("X", onUpdate(a));
    bus.RegisterListner("X", onUpdate(a));
    bus.RegisterListner("X", onItem(b));  // another shape: not reached
    bus.TriggerEvent("X");
    EXPECT_EQ(calls, "aa");
    bus.RemoveEvent("X", onUpdate(a));
    bus.TriggerEvent("X");
    EXPECT_EQ(calls, "aaa");
}

TEST_F(Events, ChangesDuringATriggerCountFromTheNext) {
    a->then = [&] {
        bus.RemoveEvent("X", onItem(a));
        bus.RemoveEvent("X", onItem(b));
        bus.RegisterListner("X", onItem(panel('c')));
    };
    bus.RegisterListner("X", onItem(a));
    bus.RegisterListner("X", onItem(b));
    EXPECT_EQ(trigger(1), "a1b1");
    EXPECT_EQ(trigger(2), "c2");
}

TEST_F(Events, DestroyedOwnersAreSkippedAndDropped) {
    a->then = [&] { destroyNow(b->object()); };
    bus.RegisterListner("X", onItem(a));
    bus.RegisterListner("X", onItem(b));
    EXPECT_EQ(trigger(1), "a1");
    EXPECT_EQ(trigger(2), "a2");
}

TEST_F(Events, FailureEndsTheTriggerAndReachesItsCaller) {
    a->then = [] { raiseMissing("test"); };
    bus.RegisterListner("X", onItem(a));
    bus.RegisterListner("X", onItem(b));
    EXPECT_THROW(trigger(1), MissingObject);
    EXPECT_EQ(calls, "a1");
}

TEST_F(Events, ListensToTheHandlersOwnName) {
    bus.RegisterListner(bind<&Panel::ItemEvent>(a.get()));
    bus.RegisterListner(bind<&Panel::Updated>(b.get()));
    bus.TriggerEvent("ItemEvent", 5);
    bus.TriggerEvent("Updated");
    bus.RemoveEvent(bind<&Panel::Updated>(b.get()));
    bus.TriggerEvent("Updated");
    EXPECT_EQ(calls, "a5b");
}

TEST_F(Events, ContainerDropsItsRegistrationsTogether) {
    EventListnerContainer mine;
    mine.Add("X", onItem(a));
    EXPECT_THROW(mine.Add("X", onItem(b)), std::invalid_argument);
    EXPECT_EQ(trigger(1), "a1");
    mine.RemoveAll();
    EXPECT_EQ(trigger(2), "");
}

}  // namespace
}  // namespace halvard
