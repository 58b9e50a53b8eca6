/*
 * Runs coroutines on a Host component and checks the order in which they go on, frame by frame.
 * Each routine appends marks to one shared string, so a single comparison tells both what ran and
 * when. A routine runs up to its first wait inside start(); after that the tests advance it with
 * engine.frame() or frames(). The later tests do the same for timed calls and for fixed steps.
 */
#include "engine/objects/Routine.h"

#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// Shared by all tests here, so the fixture empties it before each one.
std::string steps;

struct Host : Component {
    int seen = 0;
    bool open = false;

    // The name is taken by value because the coroutine outlives the call; a reference to the
    // caller's temporary would dangle after the first wait.
    Routine count(std::string name, int frames) {
        for (int i = 0; i < frames; ++i) {
            steps += name;
            co_await nextFrame();
        }
        steps += ".";
    }
    Routine waitFor(float length) {
        co_await seconds(length);
        steps += std::to_string(Time::frameCount()) + " ";
    }
    Routine parent() {
        co_await count("c", 2);
        steps += "p";
        co_await until([this] { return open; });
        steps += "!";
    }
    Routine stopsItself(std::string name) {
        steps += "a";
        // Stopping does not unwind the running body: it goes on to its next co_await and is not
        // resumed from there.
        stop(name);
        steps += "b";
        co_await nextFrame();
        steps += "never";
    }
    Routine fails() {
        co_await nextFrame();
        raiseMissing("test");
    }
    Routine atEnd() {
        co_await endOfFrame();
        steps += "e" + std::to_string(Time::frameCount());
        co_await endOfFrame();
        steps += "e" + std::to_string(Time::frameCount());
    }
    // The mark is empty unless a test sets it, so the hook normally leaves no trace in steps.
    void onFrame() override { steps += frameMark; }
    std::string frameMark;
};

struct Routines : EngineTest {
    Ref<Host> host = SceneObject::create("host")->add<Host>();
    Routines() { steps.clear(); }
};

TEST_F(Routines, FirstStepRunsAtOnceAndTheNextAfterTheFrameHooks) {
    host->start(host->count("x", 2));
    EXPECT_EQ(steps, "x");
    host->frameMark = "f";
    frames(3);
    // The start writes x, frame 1 writes f then x, frame 2 writes f then the final dot, and frame
    // 3 has just the hook left.
    EXPECT_EQ(steps, "xfxf.f");
}

TEST_F(Routines, WaitsByGameTime) {
    engine.frame(0.02f);
    host->start(host->waitFor(0));       // the next frame
    host->start(host->waitFor(0.035f));  // the first frame by which that much has passed
    // Started at 0.02, it is due at 0.12, which five more steps of 0.02 reach in frame 6. The one
    // of 0.035 has waited 0.02 in frame 2 and 0.04 in frame 3.
    host->start(host->waitFor(0.1f));
    frames(6);
    EXPECT_EQ(steps, "2 3 6 ");
}

TEST_F(Routines, ParentGoesOnInTheFrameInWhichItsChildEnds) {
    auto handle = host->start(host->parent());
    frames(2);
    // Frame 2 ends the child with its dot, and the parent writes p in that same frame instead of
    // one later.
    EXPECT_EQ(steps, "cc.p");
    host->open = true;
    // Setting the flag wakes nothing by itself; the condition is asked again in the next frame.
    EXPECT_FALSE(handle.done());
    engine.frame(0.02f);
    EXPECT_EQ(steps, "cc.p!");
    EXPECT_TRUE(handle.done());
}

TEST_F(Routines, StopByNameAlsoWhileOnTheStack) {
    host->start("x", host->count("x", 9));
    host->start("x", host->stopsItself("x"));
    frames(2);
    // Both routines bear the name x, so the one stop ends the first as well, before it can write a
    // second x.
    EXPECT_EQ(steps, "xab");
}

TEST_F(Routines, ConditionMayStopItsOwnRoutine) {
    // Captures nothing and takes the host as a parameter, which the coroutine keeps; captures
    // would live in the lambda object instead.
    const auto waits = [](Host* host) -> Routine {
        co_await until([host] {
            if (Time::frameCount() > 0) host->stop("x");
            // By frame 1 this returns true just after the stop, and the stopped routine must still
            // not be resumed.
            return host->open;
        });
        steps += "never";
    };
    host->start("x", waits(host.get()));
    host->start(host->count("y", 2));
    host->open = true;
    frames(3);
    EXPECT_EQ(steps, "yy.");
}

TEST_F(Routines, WhatCameIsGivenOnce) {
    using Value = std::shared_ptr<int>;
    struct Letter {
        Value content;
        bool done() const { return Time::frameCount() > 1; }
        Value value() const { return content; }
    };
    const auto reads = [](Value content) -> Routine {
        if (!co_await Letter{content}) co_return;
        const Value mine = co_await Letter{content};
        // Three owners: the test, the coroutine's parameter and mine. A copy left behind by either
        // wait would make it more.
        steps += std::to_string(mine.use_count());
    };
    const Value content = std::make_shared<int>();
    host->start(reads(content));
    frames(3);
    EXPECT_EQ(steps, "3");
    EXPECT_EQ(content.use_count(), 1);
}

TEST_F(Routines, EndWithTheirObjectsActivity) {
    host->start(host->count("x", 9));
    host->setEnabled(false);
    engine.frame(0.02f);
    // Disabling the component does not end its routine; deactivating the object does, and
    // activating it again does not bring the routine back.
    EXPECT_EQ(steps, "xx");
    host->object()->setActive(false);
    host->object()->setActive(true);
    engine.frame(0.02f);
    EXPECT_EQ(steps, "xx");

    host->object()->setActive(false);
    expectLog("cannot start");
    EXPECT_TRUE(host->start(host->count("x", 1)).done());
}

TEST_F(Routines, EndOfFrameAskedThereMeansTheNext) {
    host->start(host->atEnd());
    frames(3);
    // The second wait is made during the end of frame 1, so it must not be met by that same one.
    EXPECT_EQ(steps, "e1e2");
}

TEST_F(Routines, ErrorEndsOnlyThatRoutine) {
    expectLog("Host on host");
    host->start(host->fails());
    host->start(host->count("x", 2));
    frames(3);
    EXPECT_EQ(steps, "xx.");
}

TEST_F(Routines, TimedCallsComeAfterRoutinesAndSurviveInactivity) {
    host->after(0.02f, "Close", [] { steps += "1"; });
    host->after(0.06f, "Close", [] { steps += "3"; });
    host->after(0.04f, "Other", [] { steps += "2"; });
    host->start(host->count("r", 2));
    engine.frame(0.02f);
    EXPECT_EQ(steps, "rr1");
    host->object()->setActive(false);
    host->cancel("Close");
    frames(4);
    // Inactivity ends the routine before its dot, but the call named Other still comes. Close was
    // cancelled, so no 3 follows.
    EXPECT_EQ(steps, "rr12");
}

struct Clocks : Component {
    std::vector<double> lag;
    void onFixedStep() override {
        lag.push_back(Time::now() - Time::fixed());
        EXPECT_EQ(Time::frame(), Time::fixedStep);
    }
};

TEST_F(Routines, FixedStepsCatchUpButNotForEver) {
    auto clocks = host->object()->add<Clocks>();
    engine.frame(0.05f);
    EXPECT_EQ(clocks->lag.size(), 2u);
    engine.frame(5);
    // Ten steps for a frame of five seconds, where the frame of 0.05 took two. The last step is
    // still close to the present, so the remaining time is skipped, not kept for later frames.
    EXPECT_EQ(clocks->lag.size(), 12u);
    EXPECT_LT(clocks->lag.front(), 0.22);
    EXPECT_LT(clocks->lag.back(), 0.02);
    // The length told for the frame is capped, while now() goes on by the full five seconds.
    EXPECT_FLOAT_EQ(Time::frame(), 0.33f);
    EXPECT_FLOAT_EQ(float(Time::now()), 5.05f);
}

}  // namespace
}  // namespace halvard
