/*
 * Checks that input events wait for the next frame and then hold for that frame. Events are fed in
 * as a platform would send them, a frame is run, and the state is read afterwards. Changes shorter
 * than a frame must still be seen.
 */
#include "engine/input/Input.h"

#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct Inputs : EngineTest {
    Input& in = input();

    // "1B 2M" for a touch that began and another one that moved.
    std::string touches() {
        engine.frame(0.02f);
        std::string text;
        for (const Touch& touch : in.touches())
            text += std::to_string(touch.id) + "BMSE"[int(touch.phase)] + " ";
        return text;
    }
};

TEST_F(Inputs, TouchesPassThroughTheirPhases) {
    in.touchDown(1, {10, 10});
    in.touchMove(1, {12, 10});
    // A move in the frame of the beginning does not hide the beginning.
    EXPECT_EQ(touches(), "1B ");
    in.touchDown(2, {50, 50});
    EXPECT_EQ(touches(), "1S 2B ");
    in.touchMove(1, {15, 14});
    EXPECT_EQ(touches(), "1M 2S ");
    EXPECT_EQ(in.touches()[0].movement, Vec2(3, 4));
    in.touchUp(1);
    EXPECT_EQ(touches(), "1E 2S ");
    EXPECT_EQ(touches(), "2S ");

    in.touchDown(3, {0, 0});  // a tap that is shorter than a frame, and the next one with the same number
    in.touchUp(3);
    in.touchDown(3, {5, 5});
    // Both touches numbered 3 are listed side by side. The first one's end is held back a frame,
    // so that its beginning is seen.
    EXPECT_EQ(touches(), "2S 3B 3B ");
    EXPECT_EQ(touches(), "2S 3E 3S ");
    EXPECT_EQ(touches(), "2S 3S ");
}

TEST_F(Inputs, KeysAndButtonsTellTheFrameOfTheChange) {
    in.key(Key::Escape, true);
    EXPECT_FALSE(in.held(Key::Escape));
    engine.frame(0.02f);
    EXPECT_TRUE(in.held(Key::Escape) && in.pressed(Key::Escape) && !in.released(Key::Escape));
    // A repeated key event is not a new press.
    in.key(Key::Escape, true);
    engine.frame(0.02f);
    EXPECT_TRUE(in.held(Key::Escape) && !in.pressed(Key::Escape));
    in.key(Key::Escape, false);
    in.mouseButton(0, true);
    in.mouseButton(0, false);
    in.mouseMove({30, 40});
    in.mouseWheel(1);
    in.mouseWheel(1);
    engine.frame(0.02f);
    EXPECT_TRUE(!in.held(Key::Escape) && in.released(Key::Escape));
    // Pressed and let go within one frame, the button still counts as held for that frame and is
    // up in the next.
    EXPECT_TRUE(in.mousePressed(0) && in.mouseHeld(0));
    EXPECT_EQ(in.mouseMovement(), Vec2(30, 40));
    EXPECT_EQ(in.wheel(), 2);
    engine.frame(0.02f);
    EXPECT_FALSE(in.released(Key::Escape) || in.mouseHeld(0));
    EXPECT_EQ(in.mouseMovement(), Vec2(0));
    EXPECT_EQ(in.wheel(), 0);
}

}  // namespace
}  // namespace halvard
