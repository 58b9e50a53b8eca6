/*
 * Checks callbacks and the loosely typed arguments they can carry: when two actions are equal,
 * what a call does once its owner is destroyed or collected, and which conversions an argument
 * allows.
 */
#include "engine/objects/Action.h"

#include "engine/objects/Arg.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Callbacks = EngineTest;

struct Panel : Component {
    int calls = 0;
    void OnUpdate(int by) { calls += by; }
    void Close() { destroyNow(object()); }
};

TEST_F(Callbacks, EqualWhenMadeFromTheSameOwnerAndFunction) {
    auto a = SceneObject::create("a")->add<Panel>(), b = SceneObject::create("b")->add<Panel>();
    Action<int> one = bind<&Panel::OnUpdate>(a.get());
    EXPECT_EQ(one, Action<int>(bind<&Panel::OnUpdate>(a.get())));
    EXPECT_NE(one, Action<int>(bind<&Panel::OnUpdate>(b.get())));
    // Lambdas have neither owner nor named function to compare, so even two that look alike
    // differ.
    EXPECT_NE(Action<>([] {}), Action<>([] {}));
    EXPECT_EQ(one.name(), "OnUpdate");
}

TEST_F(Callbacks, RunForDeadOwnersAndNotForGoneOnes) {
    auto panel = SceneObject::create("a")->add<Panel>();
    Action<int> update = bind<&Panel::OnUpdate>(panel.get());
    destroyNow(panel->object());
    // Destroyed is not yet gone: the call still reaches the panel until it is collected.
    update(2);
    EXPECT_EQ(panel->calls, 2);
    EXPECT_TRUE(update.ownerDestroyed());
    frames(61, 1);
    engine.collect();
    // Now the call must do nothing, and the action counts as empty, although panel still refers to
    // the owner.
    update(2);
    EXPECT_FALSE(update);
}

TEST_F(Callbacks, ArgumentsConvertWhenTheValueFits) {
    expectLog("asked for as unsigned char but holds long");
    auto panel = SceneObject::create("a")->add<Panel>();
    auto record = makeRec<std::string>("item");
    Args args{7u, -1, "text", 1.5f, panel, record, Args{1, 2}};
    EXPECT_EQ(args[0].as<int64_t>(), 7);
    EXPECT_FALSE(args[1].is<uint32_t>());
    // -1 does not fit an unsigned byte, so get returns the given 9 and logs the mismatch, whereas
    // as throws.
    EXPECT_EQ(args[1].get(uint8_t(9)), 9);
    EXPECT_EQ(args[2].as<std::string>(), "text");
    EXPECT_FALSE(args[2].is<int>());
    EXPECT_EQ(args[3].as<double>(), 1.5);
    EXPECT_EQ(args[4].as<Ref<Component>>(), panel);
    // A Panel converts to its base Component, but not to the object it sits on.
    EXPECT_FALSE(args[4].is<Ref<SceneObject>>());
    EXPECT_EQ(args[5].as<Rec<std::string>>(), record);
    EXPECT_EQ(args[6].as<Args>()[1].as<int>(), 2);
    EXPECT_TRUE(at(args, 9).empty());
    EXPECT_THROW(args[0].as<std::string>(), MissingObject);
}

}  // namespace
}  // namespace halvard
