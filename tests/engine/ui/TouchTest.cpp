/*
 * Plays fingers on buttons and compares what the handlers hear, in order, with an expected text.
 * Handlers append to one history, and take() reads and empties it, so each check sees only what
 * came since the last one. A press belongs to the object it began on until it ends as a click or a
 * drag. Time matters between taps: clicks lock others for a while and quick second taps may be
 * dropped, so the tests let frames pass where a new tap is meant to count.
 */
#include "engine/ui/Touch.h"

#include "engine/input/Input.h"
#include "engine/ui/SecondTap.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct Touches : UiTest {
    std::string history;
    std::function<void()> note(std::string text) {
        return [=, this] { history += text + " "; };
    }
    std::string take() { return std::exchange(history, {}); }

    // Hooks up all kinds of handlers under the object's name. Drags note only the whole pixels
    // moved in x.
    void listenToAll(const Ref<SceneObject>& object) {
        std::string name = object->name();
        onClick(object, note(name + ".click"));
        onPress(object, [=, this](auto, bool down) { note(name + (down ? ".down" : ".up"))(); });
        onDragStart(object, [=, this](auto) { note(name + ".start")(); });
        onDrag(object, [=, this](auto, Vec2 by) { note(std::to_string(int(by.x)))(); });
        onDragEnd(object, [=, this](auto) { note(name + ".end")(); });
    }
};

constexpr Vec2 middle{640, 360};

TEST_F(Touches, EventsOfOneFinger) {
    auto a = addButton("a"), b = addButton("b", {200, 0});
    listenToAll(a);
    listenToAll(b);
    struct {
        std::vector<Vec2> path;
        const char* history;
    } cases[] = {
        {{middle, middle}, "a.down a.up a.click "},
        {{middle, middle + 5.0f}, "a.down a.up a.click "},
        {{middle, middle + Vec2(6, 0), middle + Vec2(12, 0), middle + Vec2(15, 0)},
         "a.down a.start 12 3 a.end a.up "},
        {{middle, middle + Vec2(200, 0)}, "a.down a.start 200 a.end a.up "},
    };
    // Small moves still click. Once the finger is 12 away the drag starts and reports the whole
    // way since the press, then only the steps: 12, then 3. The end of a drag comes before the
    // lift, and no click follows. In the last case b lies under the finger at the end but hears
    // nothing.
    for (const auto& [path, expected] : cases) {
        touchDown(1, path.front());
        for (Vec2 place : path) touchMove(1, place);
        touchUp(1, path.back());
        EXPECT_EQ(take(), expected);
        // The lock started by a click would otherwise swallow the click of the next case.
        frames(5);
    }
}

TEST_F(Touches, TwoMillimetresAreADragOnFineDisplays) {
    auto a = addButton("a");
    listenToAll(a);
    input().pixelsPerInch = 508;  // 40 pixels are 2 mm
    for (float way : {39, 40}) {
        touchDown(1, middle);
        // The lift alone brings the new place, without a move before it, and still has to start
        // and end a drag.
        touchUp(1, middle + Vec2(way, 0));
        frames(5);
    }
    EXPECT_EQ(take(), "a.down a.up a.click a.down a.start 40 a.end a.up ");
}

TEST_F(Touches, FingersThatPinchDoNotClick) {
    auto a = addButton("a"), b = addButton("b", {200, 0});
    onClick(a, note("a"));
    onClick(b, note("b"));
    const struct {
        Vec2 second;
        const char* clicks;
    } cases[] = {{middle + 5.0f, ""}, {middle + Vec2(200, 0), "b a "}};
    // Two fingers on the same button cancel the click of both. On two buttons each clicks for
    // itself, in the order of the lifts.
    for (const auto& [second, clicks] : cases) {
        touchDown(1, middle);
        touchDown(2, second);
        touchUp(2, second);
        frames(6);
        touchUp(1, middle);
        EXPECT_EQ(take(), clicks);
        frames(6);
    }
}

TEST_F(Touches, NewHandlersReplaceTheOnesBeforeAndCopiesHaveNone) {
    auto a = addButton("a");
    onClick(a, note("old"));
    onClick(a, note("new"));
    click(a);
    EXPECT_EQ(take(), "new ");
    expectLog("no click handler on UIRoot/UICamera/a");
    // The copy keeps the name a but not the handler, so raising a click on it only logs the line
    // above.
    raiseClick(clone(a, screens));
}

TEST_F(Touches, LockedClicksShareOneTime) {
    auto a = addButton("a"), b = addButton("b", {200, 0}), free = addButton("free", {400, 0});
    onClick(a, note("a"), 0.3f);
    onClick(b, note("b"));
    onClick(free, note("free"), 0);
    click(a);
    frames(5);
    click(b);
    click(free);
    // A click raised by code passes the lock; the touch on b two lines above does not. The time of
    // 0 lets free click during the lock, too.
    raiseClick(b);
    EXPECT_EQ(take(), "a free b ");
    frames(10);
    click(b);
    click(a);  // b's own lock is shorter
    frames(5);
    click(a);
    EXPECT_EQ(take(), "b a ");
}

TEST_F(Touches, SecondQuickClickIsADoubleClick) {
    auto a = addButton("a");
    onClick(a, note("click"));
    onDoubleClick(a, [this](auto) { note("double")(); });
    // The single click is heard before the double one. A third click does not pair with the second
    // again but starts anew.
    for (int i = 0; i < 3; ++i) {
        click(a);
        frames(6);
    }
    EXPECT_EQ(take(), "click click double click ");
}

TEST_F(Touches, OfTwoQuickTapsTheSecondClicksNothingElse) {
    auto behind = addButton("behind"), front = addButton("front");
    onClick(behind, [this] {
        note("behind")();
        dropSecondTap();
    });
    onClick(front, [this, front] {
        note("front")();
        front->setActive(false);
    });
    // The first tap hides front, so the second one would land on the button behind and is dropped.
    // The third counts. Its handler calls dropSecondTap(), which has the same effect on the
    // fourth.
    for (const char* clicked : {"front ", "", "behind ", "", "behind "}) {
        touchDown(1, middle);
        touchUp(1, middle);
        EXPECT_EQ(take(), clicked);
        frames(10);
    }
}

TEST_F(Touches, WhoeverTapsOnAndOnMeansIt) {
    auto claim = addButton("claim"), indicator = addButton("indicator");
    onClick(claim, [this] {
        note("claimed")();
        dropSecondTap();
    });
    const struct {
        bool isWaiting;
        const char* clicked;
    } taps[] = {{false, "claimed "}, {true, ""},          {false, ""},        {false, "claimed "},
                {true, ""},          {false, "claimed "}, {false, "claimed "}};
    // While the indicator is on, it covers the button and takes the tap. The third tap reaches the
    // button and is still dropped; from the fourth on, whoever keeps tapping is heard each time
    // the button is free, even twice in a row.
    for (const auto& [isWaiting, clicked] : taps) {
        indicator->setActive(isWaiting);
        touchDown(1, middle);
        touchUp(1, middle);
        EXPECT_EQ(take(), clicked);
        frames(10);
    }
}

TEST_F(Touches, AQuickTapBesideTheLastOneCounts) {
    onClick(addButton("left"), note("left"));
    onClick(addButton("right", {100, 0}), note("right"));
    // The border between the buttons is at 50, so taps only 10 pixels apart hit different ones.
    // Neither goes away or asks for the second tap to be dropped.
    for (float beside : {45, 55, 45}) {
        touchDown(1, middle + Vec2(beside, 0));
        touchUp(1, middle + Vec2(beside, 0));
        frames(5);
    }
    EXPECT_EQ(take(), "left right left ");
}

TEST_F(Touches, HiddenObjectsHearTheEndAndDestroyedOnesNothing) {
    auto hidden = addButton("hidden"), destroyed = addButton("destroyed", {200, 0});
    for (const auto& object : {hidden, destroyed}) {
        listenToAll(object);
        // The id of the object serves as the number of the finger, so each one is held by its own.
        touchDown(object.id(), Vec2(object->localPosition()) + middle);
    }
    hidden->setActive(false);
    destroyNow(destroyed);
    for (const auto& object : {hidden, destroyed})
        touchUp(object.id(), Vec2(object->localPosition()) + middle);
    EXPECT_EQ(take(), "hidden.down destroyed.down hidden.up ");
}

TEST_F(Touches, PressEndsEvenIfTheLiftWasNeverReported) {
    listenToAll(addButton("a"));
    touchDown(0, middle);
    // The same finger goes down again without a lift: the old press ends with an up but no click.
    touchDown(0, Vec2(0));
    EXPECT_EQ(take(), "a.down a.up ");
}

struct Closing : Component {
    std::string state = "open";
    void Close() {
        destroyNow(object());
        // Written after the object is destroyed. The component has to outlive that call, and the
        // test reads the state through its own reference.
        state = "closed";
    }
};

TEST_F(Touches, ScreenMayDestroyItselfInItsHandler) {
    auto a = addButton("a");
    auto screen = a->add<Closing>();
    onClick(a, bind<&Closing::Close>(screen.get()));
    click(a);
    EXPECT_FALSE(a);
    EXPECT_EQ(screen->state, "closed");
}

TEST_F(Touches, BesideWidgetsTheReceiverHearsDownAndUp) {
    auto a = addButton("a");
    onTouchBesideWidgets([this] { note(currentTouch().pressStarted ? "down" : "up")(); });
    touchDown(1, {10, 20});
    touchUp(1, {30, 20});
    EXPECT_EQ(take(), "down up ");
    // The touch can still be read after it has ended, with the place of the lift.
    EXPECT_EQ(currentTouch().position, Vec2(30, 20));
    a->get<TouchArea>()->setEnabled(false);
    touchDown(1, middle);
    EXPECT_EQ(take(), "down ");
}

TEST_F(Touches, AreaWithoutAWidgetLiesBehindTheAreasInIt) {
    auto behind = addButton("behind");
    auto row = add("row");
    row->add<TouchArea>()->setSize({300, 100});
    EXPECT_EQ(touchedObject(middle), behind);  // nothing to see in the row
    auto icon = add("icon", {}, row);
    icon->add<Sprite>();
    auto button = addButton("button", {100, 0}, row);
    add("caption", {}, button)->add<Sprite>();
    // An area without a widget ranks by what can be seen inside it, so the icon brings the row in
    // front of behind. The caption does not lift it above the button, which has an area of its
    // own.
    EXPECT_EQ(touchedObject(middle), row);
    EXPECT_EQ(touchedObject(middle + Vec2(100, 0)), button);
}

TEST_F(Touches, WhatHasNoSizeYetIsNotTouched) {
    auto popup = add("popup");
    auto button = addButton("button", {300, 0}, popup);
    // At this scale the button shrinks to a point in the middle of the popup, exactly where the
    // touch is tried.
    popup->setLocalScale(Vec3(0));
    EXPECT_FALSE(touchedObject(middle));
    popup->setLocalScale(Vec3(1));
    EXPECT_EQ(touchedObject(middle + Vec2(300, 0)), button);
}

TEST_F(Touches, FailedTouchNamesWhatLiesInFront) {
    auto a = addButton("a");
    addButton("cover");
    expectLog("a cannot be touched: UIRoot/UICamera/cover is there");
    click(a);
    expectLog("b takes no touches");
    click(add("b"));

    auto row = addButton("row", {300, 0}), picture = addButton("picture", {}, row);
    // The picture is smaller than the row but covers its middle, which is where click() touches.
    picture->get<TouchArea>()->setSize(Vec2(30));
    expectLog("row cannot be touched: UIRoot/UICamera/row/picture is there");
    click(row);
    // With a click handler of its own, the child in front is accepted, and no line is expected for
    // the last click.
    onClick(picture, note("picture"));
    click(row);
}

}  // namespace
}  // namespace halvard
