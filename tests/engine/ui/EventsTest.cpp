/*
 * Feeds hand-made SDL events into the engine and checks what comes out in input(), on buttons, in
 * text fields and in a scroll view. One test goes through SDL's queue and Window::poll; the others
 * call reportEvent with a window of 640 x 360 points. The screen has 1280 x 720 pixels, so
 * positions are doubled and y is turned to run upwards. The mouse and wheel helpers run a frame
 * after each report so that the widgets get their turn, while keys and typed text show in the
 * field without one.
 */
#include "engine/render/Events.h"

#include <SDL_events.h>

#include <cstring>

#include "engine/input/Input.h"
#include "engine/render/Window.h"
#include "engine/services/Device.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Touch.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct Events : UiTest {
    int clicks = 0;

    Events() {
        onClick(addButton("Button", {-320, 180}), [this] { ++clicks; });
        frames(1);
    }

    // Over the button, on a display with two pixels to a point.
    void mouse(Uint32 type, Uint8 button = SDL_BUTTON_LEFT, Uint32 which = 0) {
        SDL_Event event{};
        event.button.type = type;
        event.button.which = which;
        event.button.button = button;
        // 160, 90 points are 320, 180 pixels from the top left. From the centre of the screen that
        // is 320 - 640 = -320 and 360 - 180 = 180, the place of the button.
        event.button.x = 160;
        event.button.y = 90;
        reportEvent(event, {640, 360});
        frames(1);
    }
};

TEST_F(Events, LeftMouseButtonIsAFingerForWidgetsAndTheWorld) {
    mouse(SDL_MOUSEBUTTONDOWN);
    ASSERT_EQ(input().touches().size(), 1u);
    // Touches count y from the bottom: 720 - 2 * 90 = 540.
    EXPECT_EQ(input().touches()[0].position, Vec2(320, 540));
    EXPECT_TRUE(input().mousePressed(0));
    mouse(SDL_MOUSEBUTTONUP);
    EXPECT_EQ(input().touches().at(0).phase, Touch::Phase::Ended);
    EXPECT_EQ(clicks, 1);
}

// What lies over the whole screen catches it, too.
TEST_F(Events, TheFirstRowOfTheWindowIsOnTheScreen) {
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    reportEvent(event, {640, 360});
    frames(1);
    // Row 0 turned upwards would give 720, just outside a screen whose rows are 0 to 719, so the
    // position has to end up below the height.
    EXPECT_LT(input().touches().at(0).position.y, float(engine.screenHeight));
}

// SDL can report a finger a second time as a mouse with the id SDL_TOUCH_MOUSEID. Counting that as
// well would make two touches of one finger.
TEST_F(Events, RightButtonAndEchoesOfFingersAreNone) {
    for (Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        mouse(type, SDL_BUTTON_RIGHT);
        mouse(type, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID);
        EXPECT_TRUE(input().touches().empty());
    }
    EXPECT_EQ(clicks, 0);
}

// Losing the focus drops both a press that widgets have already seen and a finger still waiting
// for its first frame. The lift that comes later finds no press and so makes no click.
TEST_F(Events, FingersAreLostWithTheFocus) {
    mouse(SDL_MOUSEBUTTONDOWN);
    SDL_Event event{};
    event.type = SDL_FINGERDOWN;  // which no frame has seen yet
    reportEvent(event, {640, 360});
    event = {};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    reportEvent(event, {640, 360});
    // Asked before the next frame: the loss counts at once.
    EXPECT_FALSE(isTouched());
    frames(3);
    EXPECT_TRUE(input().touches().empty());
    mouse(SDL_MOUSEBUTTONUP);
    EXPECT_EQ(clicks, 0);
}

TEST_F(Events, KeysWriteIntoTheTouchedField) {
    const auto object = addButton("Code");
    const auto field = object->add<InputField>();
    // The counter of the fixture serves for submissions here, as its own button is not touched in
    // this test.
    field->onSubmit = [this] { ++clicks; };
    click(object);
    const auto press = [](SDL_Keycode key, Uint16 held = 0, Uint8 repeat = 0) {
        SDL_Event event{};
        event.key.type = SDL_KEYDOWN;
        event.key.repeat = repeat;
        event.key.keysym.sym = key;
        event.key.keysym.mod = held;
        reportEvent(event, {640, 360});
    };
    // The line break at the end does not get into the field when this is pasted.
    setClipboard("WELCOME\n");
    // Without Ctrl the key writes nothing, since SDL sends typed letters as separate text events.
    press(SDLK_v);
    EXPECT_EQ(field->value(), "");
    press(SDLK_v, KMOD_LCTRL);
    EXPECT_EQ(field->value(), "WELCOME");
    press(SDLK_BACKSPACE);
    EXPECT_EQ(field->value(), "WELCOM");
    for (const Uint8 repeat : {0, 1}) press(SDLK_RETURN, 0, repeat);
    EXPECT_EQ(clicks, 1) << "however long it is held";
}

// Text that an input method is still composing shows in the label but not in value(). A key, a
// press or the loss of the focus moves it into the value. The input method may send the same text
// once more as finished afterwards, and that must not be typed twice.
TEST_F(Events, WhatAnInputMethodComposesIsTypedBeforeAnythingElseCounts) {
    const auto object = addButton("Name");
    const auto field = object->add<InputField>();
    field->label = add("Label", {}, object)->add<Label>();
    click(object);
    const auto report = [](const SDL_Event& event) { reportEvent(event, {640, 360}); };
    const auto compose = [&](const char* text) {
        SDL_Event event{.edit = {.type = SDL_TEXTEDITING}};
        std::strcpy(event.edit.text, text);
        report(event);
    };
    const auto finish = [&](const char* text) {
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        std::strcpy(event.text.text, text);
        report(event);
    };
    // Twelve syllables of three bytes are 36 bytes, too many for the 32 of SDL's fixed text array,
    // so they come as the extended event. SDL leaves its text to the receiver to free, hence a
    // heap copy for each event.
    report({.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("가나다라마바사아자차카타")}});
    report({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_SPACE}}});
    // The first two pieces, 30 and 6 bytes long, repeat what the space key has already moved into
    // the value. Only the last syllable is new and makes it thirteen.
    for (const char* piece : {"가나다라마바사아자차", "카타", "가"}) finish(piece);
    EXPECT_EQ(field->value(), "가나다라마바사아자차카타가");
    for (const SDL_Event& next : std::initializer_list<SDL_Event>{
             {.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_SPACE}}},
             {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 320, .y = 180}},
             {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}}}) {
        field->setValue("가");
        compose("나");
        // Shift alone leaves the composition open, unlike the three events of the loop.
        report({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_LSHIFT}}});
        EXPECT_EQ(field->value(), "가");
        EXPECT_EQ(field->label->text(), "가나");
        report(next);
        EXPECT_EQ(field->value(), "가나");
        // The space was not composed, so it is typed although the repeated syllable is still to
        // come. That syllable is then recognised and left out.
        finish(" ");
        finish("나");
        EXPECT_EQ(field->value(), "가나 ") << "it was typed already";
        compose("나");
        // An empty composition takes back the open one without typing it. The finished text after
        // it is therefore new and counts.
        compose("");
        finish("나");
        EXPECT_EQ(field->value(), "가나 나");
    }
    field->hidden = true;
    // The value has four characters and two are being composed; the limit cuts these six to five
    // stars. Characters are counted, not bytes.
    field->characterLimit = 5;
    report({.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("다라")}});  // as a long text comes
    EXPECT_EQ(field->label->text(), "*****");
    for (const bool isShown : {false, true}) object->setActive(isShown);
    EXPECT_EQ(field->label->text(), "****") << "what was open when its screen closed is gone";
}

// After a long frame both lie in the queue.
TEST_F(Events, ATouchAfterTheBackKeyWaitsUntilThatHasCounted) {
    Window window({.offscreen = true});
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP, SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_KEYDOWN || type == SDL_KEYUP) {
            event.key.keysym.sym = SDLK_ESCAPE;
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            // Points and pixels are the same in this window: 320, 180 hits the button that mouse()
            // hits with 160, 90.
            event.button.x = 320;
            event.button.y = 180;
        }
        SDL_PushEvent(&event);
    }
    for (const bool isBack : {true, false}) {
        // The first poll hands on the key and its lift and leaves the mouse in the queue. The
        // second one delivers the press and the lift of the button together, and a single frame
        // makes a click of them.
        window.poll();
        frames(1);
        EXPECT_EQ(input().released(Key::Escape), isBack);
        EXPECT_EQ(clicks, isBack ? 0 : 1);
    }
}

TEST_F(Events, WheelScrollsTheListUnderTheMouseAndElsewhereZooms) {
    auto list = add("List", {320, 180});
    auto panel = list->add<Panel>();
    panel->clipping = true;
    panel->clipRegion = {0, 0, 100, 100};
    list->add<ScrollView>();
    // Three rows of 100 in a view of 100 leave a way of 200, so the list moves between y = 180 and
    // y = 380.
    for (int i = 0; i < 3; ++i) addButton("Row", {0, -100 * i}, list);
    auto turn = [this](Vec2 place, float notches) {
        SDL_Event event{};
        event.wheel.type = SDL_MOUSEWHEEL;
        event.wheel.mouseX = int(place.x), event.wheel.mouseY = int(place.y);
        event.wheel.preciseY = notches;
        reportEvent(event, {640, 360});
        frames(1);
        // What a list has used up is gone from wheel(); only the rest is left for zooming.
        return input().wheel();
    };
    // In pixels from the centre, 480, 90 is 320, 180, the middle of the list, and 160, 90 is the
    // button of the fixture.
    const Vec2 onList(480, 90), onButton(160, 90);
    EXPECT_EQ(turn(onList, -1), 0);
    EXPECT_GT(list->localPosition().y, 180);
    turn(onList, -9);
    EXPECT_EQ(list->localPosition().y, 380);  // its end
    turn(onList, 9);
    EXPECT_EQ(list->localPosition().y, 180);
    EXPECT_EQ(turn(onButton, -1), -1);
}

}  // namespace
}  // namespace halvard
