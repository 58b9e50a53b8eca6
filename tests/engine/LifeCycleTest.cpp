/*
 * Checks when objects, components, assets and scenes come to life and end, and what their hooks
 * may do meanwhile. Most tests drive the fixture's engine frame by frame; Witness components write
 * their hooks into one shared history, which takeHistory hands out and empties, so each
 * expectation covers the steps since the last one. Hooked components run actions given by the
 * test, to create, move or destroy things at awkward moments. A destroyed object turns false at
 * once, but its memory stays readable until a later collection.
 */
#include "engine/objects/Routine.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

std::string history;

struct LifeCycle : EngineTest {
    // The history is global, so what an earlier test left in it would otherwise appear in the
    // first expectation of the next.
    LifeCycle() { history.clear(); }
};

// Notes each hook with the object's name: "a.wake a.enable".
struct Witness : Component {
    void note(const char* hook) { history += (history.empty() ? "" : " ") + object()->name() + "." + hook; }
    void onWake() override { note("wake"); }
    void onEnable() override { note("enable"); }
    void onDisable() override { note("disable"); }
    void onStart() override { note("start"); }
    void onFrame() override { note("frame"); }
    void onLateFrame() override { note("late"); }
    void onDestroy() override { note("destroy"); }
    void onQuit() override { note("quit"); }
};

std::string takeHistory() {
    // Leaves an empty string behind, so no hook is reported twice.
    return std::exchange(history, {});
}

TEST_F(LifeCycle, HooksRunInOrder) {
    auto a = SceneObject::create("a");
    a->add<Witness>();
    // Waking and enabling happen inside add, while the start waits for the next frame.
    EXPECT_EQ(takeHistory(), "a.wake a.enable");
    engine.frame(0.01f);
    EXPECT_EQ(takeHistory(), "a.start a.frame a.late");
    a->setActive(false);
    engine.frame(0.01f);
    EXPECT_EQ(takeHistory(), "a.disable");
    a->setActive(true);
    // destroy only marks the object: it lives through one more frame with all its hooks and ends
    // with it. Having started before, it is not started again.
    destroy(a);
    EXPECT_TRUE(a);
    engine.frame(0.01f);
    EXPECT_FALSE(a);
    EXPECT_EQ(takeHistory(), "a.enable a.frame a.late a.disable a.destroy");
}

TEST_F(LifeCycle, ComponentThatNeverWokeIsNotToldOfItsEnd) {
    auto a = SceneObject::create("a");
    // Inactive before the component is added, so onWake never runs and the end has nobody to tell.
    a->setActive(false);
    a->add<Witness>();
    destroyNow(a);
    EXPECT_EQ(takeHistory(), "");
}

TEST_F(LifeCycle, CopiesExistWholeBeforeTheyWake) {
    // What hangs below templateRoot does not wake, so the history holds the hooks of the copy
    // alone. They run from parent to child; at the end disabling goes the same way, but destroying
    // goes from child to parent.
    auto parent = SceneObject::create("parent", templateRoot());
    parent->add<Witness>();
    SceneObject::create("child", parent)->add<Witness>();
    auto copy = clone(parent);
    EXPECT_EQ(takeHistory(), "parent.wake parent.enable child.wake child.enable");
    destroyNow(copy);
    EXPECT_EQ(takeHistory(), "parent.disable child.disable child.destroy parent.destroy");
}

struct Suicide : Component {
    int field = 7;
    void onWake() override {
        destroyNow(object());
        field = 8;  // its own memory is still there
    }
};

TEST_F(LifeCycle, DestroyedObjectsKeepTheirMemoryForAMinute) {
    auto object = SceneObject::create("a");
    auto suicide = object->add<Suicide>();
    // add returns a reference to a component that was destroyed while waking: it is false, yet its
    // fields can still be read.
    EXPECT_FALSE(suicide);
    EXPECT_EQ(suicide->field, 8);
    object->setActive(true);  // does nothing
    EXPECT_FALSE(object->activeSelf());
    // 61 frames of one second each carry the clock past the time for which the memory is kept.
    frames(61, 1);
    engine.collect();
    // gone means that the memory is freed, which is more than false; from here on access throws
    // instead of reading.
    EXPECT_TRUE(suicide.gone());
    EXPECT_THROW((void)suicide->field, MissingObject);
}

// Does what a test wants of it in its hooks.
struct Hooked : Component {
    Action<> disable, end, animate;
    void onDisable() override { disable(); }
    void onDestroy() override { end(); }
    // The action is taken out before it is called, so it runs in one frame only. Unset actions are
    // called too, so calling an empty one has to do nothing.
    void onAnimate() override { std::exchange(animate, {})(); }
};

TEST_F(LifeCycle, NoFrameHookRunsBeforeTheStart) {
    // The new object wakes at once, in the middle of a frame, but gets none of that frame's
    // remaining hooks; the second frame starts it first.
    SceneObject::create("maker")->add<Hooked>()->animate = [] { SceneObject::create("a")->add<Witness>(); };
    frames(2);
    EXPECT_EQ(takeHistory(), "a.wake a.enable a.start a.frame a.late");
}

// As a simulated finger does.
struct RunsFrames : Component {
    void onStart() override {
        // A frame within a frame. It must not start this component again, or the calls would never
        // end.
        engine().frame(0.01f);
        SceneObject::create("late")->add<Witness>();
    }
};

TEST_F(LifeCycle, WhatAStartAddsAfterFramesOfItsOwnStartsToo) {
    // The inner frame has already worked off the waiting starts when "late" is added, so the outer
    // frame has to look again. One outer frame must then give it all three hooks.
    SceneObject::create("a")->add<RunsFrames>();
    engine.frame(0.01f);
    EXPECT_EQ(takeHistory(), "late.wake late.enable late.start late.frame late.late");
}

TEST_F(LifeCycle, NothingThatHooksAddOutlivesTheirObject) {
    auto object = SceneObject::create("a");
    auto hooked = object->add<Hooked>();
    Ref<Object> child, component, last;
    // Enabling itself again while being disabled must not save a component from its end.
    hooked->disable = [&] { hooked->setEnabled(true); };
    // Everything here is added to an object that is already dying: a child, a component, a delayed
    // call and, from the hook of the new child, one more component. All of it has to end with the
    // object, and no Witness may wake.
    hooked->end = [&] {
        auto late = SceneObject::create("late")->add<Hooked>();
        late->end = [&] { last = object->add<Witness>(); };
        child = late->object();
        late->object()->setParent(object);
        component = object->add<Witness>();
        const auto call = [] { history += "called"; };
        // A shared_ptr made from nullptr still runs its deleter. The last copy sits in the delayed
        // call below, so dropping that call tries to set up another one on the dead component.
        const std::shared_ptr<void> atItsEnd(nullptr, [=](void*) { hooked->after(1, call); });
        hooked->after(1, [=, kept = atItsEnd] { call(); });
    };
    destroyNow(object);
    for (const auto& added : {child, component, last}) EXPECT_FALSE(added);
    // Two seconds, longer than the delay of one second, so a surviving call would show up in the
    // history.
    frames(2, 1);
    EXPECT_EQ(takeHistory(), "");

    auto alone = SceneObject::create("b")->add<Hooked>();
    alone->disable = [&] { alone->setEnabled(true); };
    destroyNow(alone);
    EXPECT_FALSE(alone->running());
}

TEST_F(LifeCycle, TheDeadDoNotSurviveScenes) {
    auto parent = SceneObject::create("parent"), child = SceneObject::create("child", parent);
    // To survive scene loads is a matter of the whole tree, so asking it for the child concerns
    // the parent, which has just been destroyed and must not be taken up again.
    child->add<Hooked>()->end = [&] {
        destroyNow(parent);
        child->surviveSceneLoads();
    };
    destroyNow(child);
    // The id 0 belongs to an empty reference; a reference to a destroyed object would keep its id.
    EXPECT_EQ(findObject("parent").id(), 0);
}

TEST_F(LifeCycle, ARoutineThatEndsMayShowItsObjectAgain) {
    auto object = SceneObject::create("a");
    auto hooked = object->add<Hooked>();
    // The parameter lives in the coroutine's frame. Hiding the object ends the routine and with it
    // the parameter, whose deleter shows the object again while the hiding is still under way.
    const auto wait = [](std::shared_ptr<void>) -> Routine { co_await nextFrame(); };
    hooked->start(wait({nullptr, [=](void*) { object->setActive(true); }}));
    object->setActive(false);
    EXPECT_TRUE(hooked->running());
}

TEST_F(LifeCycle, HooksMayRescueObjectsFromADyingParent) {
    auto pool = SceneObject::create("pool"), unit = SceneObject::create("unit");
    auto holder = SceneObject::create("holder", unit)->add<Hooked>();
    auto model = SceneObject::create("model", unit);
    // The holder's hook runs while its sibling is still alive, so moving the model to the pool
    // takes it out of the tree that is being destroyed.
    holder->end = [&] { model->setParent(pool); };
    destroyNow(unit);
    EXPECT_TRUE(model && model->activeInHierarchy());
}

TEST_F(LifeCycle, CollectionWaitsForTheEndOfTheFrame) {
    auto screen = SceneObject::create("screen")->add<Suicide>();
    frames(61, 1);
    // Posted calls run inside a frame, where code up the stack may still use dead objects. The
    // collection asked for there is put off until the frame is over.
    engine.post([&] {
        engine.collect();
        EXPECT_FALSE(screen.gone());
    });
    frames(1);
    EXPECT_TRUE(screen.gone());
}

TEST_F(LifeCycle, TimePassesWhilePaused) {
    SceneObject::create("a")->add<Witness>();
    takeHistory();
    engine.setPaused(true);
    // The clock gains 3 * 10 s although no hook runs, not even the start; with the half second
    // that follows it reads 30.5.
    frames(3, 10);
    EXPECT_EQ(takeHistory(), "");
    engine.setPaused(false);
    frames(1, 0.5f);
    EXPECT_DOUBLE_EQ(Time::now(), 30.5);
    // Fixed time moves in steps and may lag a little, but it must have caught up with the paused
    // seconds.
    EXPECT_NEAR(Time::fixed(), 30.5, 0.021);
}

TEST_F(LifeCycle, QuitTellsTheLivingOnce) {
    auto living = SceneObject::create("a")->add<Witness>(), dead = SceneObject::create("b")->add<Witness>();
    // bind ties a notice to its owner, so the notice of the destroyed one is skipped. Those of the
    // living come after the onQuit hooks, and a second quit does nothing.
    for (Witness* owner : {living.get(), dead.get()})
        engine.quitNotice.push_back(bind(owner, [owner] { owner->note("notice"); }));
    destroyNow(dead->object());
    takeHistory();
    engine.quit();
    engine.quit();
    EXPECT_EQ(takeHistory(), "a.quit a.notice");
}

TEST(EngineEnd, TakesAlongWhatIsCreatedMeanwhile) {
    Ref<SceneObject> late;
    {
        // The engine has its own scope here because its destructor is what is tested: it runs the
        // manager's last hook, and the object created there must be taken along too.
        Engine engine;
        auto manager = SceneObject::create("manager")->add<Hooked>();
        manager->object()->surviveSceneLoads();
        manager->end = [&] { late = SceneObject::create("late"); };
    }
    // A nonzero id proves that the hook ran and created the object; an empty reference would say
    // nothing.
    EXPECT_TRUE(late.id() != 0 && late.gone());
}

struct Leaf : Asset {
    explicit Leaf(Ref<Asset> other = nullptr) : Asset("leaf"), other(std::move(other)) {}
    Ref<Asset> other;
};

TEST_F(LifeCycle, AssetsLiveAsLongAsSomebodyRefersToThem) {
    Ref<Leaf> outer = new Leaf(new Leaf);
    // The second reference keeps the inner asset alive after the outer one, which also held it,
    // has been collected.
    Ref<Asset> inner = outer->other;
    engine.collect();
    EXPECT_TRUE(outer && inner);
    outer = nullptr;
    engine.collect();
    EXPECT_TRUE(inner);

    Ref<Leaf> destroyed = new Leaf;
    // Destroying an asset makes it false even while it is referred to; the reference only holds on
    // to the memory.
    destroyNow(destroyed);
    engine.collect();
    EXPECT_FALSE(destroyed);
    EXPECT_FALSE(destroyed->other);  // its memory is still there
}

struct Failing : Component {
    // Access through an empty Rec throws, which stands for any error inside a hook.
    void onFrame() override { Rec<int>().operator*(); }
};

TEST_F(LifeCycle, ErrorEndsOnlyTheCallAndNamesTheObject) {
    expectLog("Failing on broken");
    SceneObject::create("broken")->add<Failing>();
    SceneObject::create("a")->add<Witness>();
    // The error is caught around the single hook call, so the other object still gets its whole
    // frame.
    engine.frame(0.01f);
    EXPECT_EQ(takeHistory(), "a.wake a.enable a.start a.frame a.late");
}

TEST_F(LifeCycle, FindingSeesActiveObjectsByBaseClass) {
    struct Base : Component {};
    struct Derived : Base {};
    auto first = SceneObject::create("first")->add<Derived>();
    auto second = SceneObject::create("second")->add<Base>();
    EXPECT_EQ(findAll<Base>(), (std::vector<Ref<Base>>{first, second}));
    // Searching by type passes over inactive objects, while searching by name, as in the last
    // line, finds them too.
    first->object()->setActive(false);
    EXPECT_EQ(findOne<Base>(), second);
    EXPECT_FALSE(findOne<Derived>());
    EXPECT_EQ(findObject("first"), first->object());
}

struct Link : Component {
    Ref<SceneObject> inside, outside;
    std::vector<Ref<Link>> list;
    int count = 0, hidden = 0;
    // "hidden" is left out on purpose: only the members listed here are copied by clone, so the
    // copy has its initial 0 instead of 3.
    FIELDS(Link, inside, outside, list, count)
};
COMPONENT(Link)

TEST_F(LifeCycle, CopiedReferencesLeadIntoTheCopy) {
    auto root = SceneObject::create("root");
    auto outside = SceneObject::create("outside");
    auto child = SceneObject::create("child", root);
    auto link = root->add<Link>();
    link->inside = child;
    link->outside = outside;
    // The list refers to the component itself and holds an empty reference. In the copy,
    // references into the cloned tree lead to their counterparts, and those to things outside stay
    // as they are.
    link->list = {link, nullptr};
    link->count = link->hidden = 3;

    auto copy = clone(root)->get<Link>();
    EXPECT_EQ(copy->inside, copy->object()->child("child"));
    EXPECT_EQ(copy->outside, outside);
    EXPECT_EQ(copy->list[0], copy);
    EXPECT_EQ(copy->count, 3);
    EXPECT_EQ(copy->hidden, 0);
}

TEST_F(LifeCycle, ScenesReplaceEachOtherAndSurvivorsStay) {
    // Stands in for scene files: it builds the content below the given parent and returns false
    // when there is no such scene.
    engine.sceneSource = [](const std::string& path, Ref<SceneObject> parent) {
        if (path == "missing") return false;
        SceneObject::create("of " + path, parent)->add<Witness>();
        return true;
    };
    std::string notices;
    engine.sceneLoaded.push_back([&](const Scene& scene) { notices += scene.name + ";"; });
    auto old = SceneObject::create("old");
    auto kept = SceneObject::create("kept");
    // Asked for a child, survival covers its root, so "kept" stays with everything below it.
    SceneObject::create("below", kept)->surviveSceneLoads();

    // Only requests the scene; the exchange happens in the next frame, so the old objects are
    // still there. The name of the scene is its path without folder and ending.
    auto load = engine.loadScene("Levels/Town.scene");
    EXPECT_FALSE(load->done());
    EXPECT_TRUE(old);
    engine.frame(0.01f);
    EXPECT_TRUE(load->done());
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept->child("below"));
    EXPECT_EQ(engine.activeScene().name, "Town");
    EXPECT_EQ(notices, "Town;");

    expectLog("There is no scene missing");
    // A scene that cannot be found is reported and marked as failed, and the active one stays.
    auto missing = engine.loadScene("missing");
    engine.frame(0.01f);
    EXPECT_TRUE(missing->failed);
    EXPECT_EQ(engine.activeScene().name, "Town");
}

TEST_F(LifeCycle, WhatAnEndingSceneCreatesBelongsToTheNext) {
    engine.sceneSource = [](const std::string&, Ref<SceneObject> parent) {
        return bool(SceneObject::create("new", parent)->add<Witness>());
    };
    Ref<SceneObject> manager;
    // This runs while the old scene is being taken down. What it creates must not go down with
    // that scene: it wakes before the objects of the next one and belongs there.
    SceneObject::create("old")->add<Hooked>()->end = [&] {
        manager = SceneObject::create("manager");
        manager->add<Witness>();
    };
    engine.loadScene("Next");
    frames(1);
    EXPECT_TRUE(takeHistory().starts_with("manager.wake manager.enable new.wake new.enable"));
    EXPECT_TRUE(manager && manager->inActiveScene());
}

TEST_F(LifeCycle, PlacesFollowTheirParents) {
    auto parent = SceneObject::create("parent");
    auto child = SceneObject::create("child");
    parent->setLocalPosition({10, 0, 0});
    parent->setLocalEuler({0, 90, 0});
    parent->setLocalScale({2, 2, 2});
    child->setLocalPosition({0, 0, 1});
    // Setting a parent keeps the place and size in the world by adjusting the local values.
    child->setParent(parent);
    EXPECT_TRUE(nearlyEqual(child->position(), {0, 0, 1}));
    EXPECT_TRUE(nearlyEqual(child->scale(), {1, 1, 1}));
    child->setLocalPosition({0, 0, 1});
    // The local (0, 0, 1) is doubled by the scale, turned to (2, 0, 0) by the 90 degrees and moved
    // by 10.
    EXPECT_TRUE(nearlyEqual(child->position(), {12, 0, 0}));  // forward has turned to the right
    parent->setLocalPosition({0, 0, 0});
    EXPECT_TRUE(nearlyEqual(child->position(), {2, 0, 0}));
}

}  // namespace
}  // namespace halvard
