/*
 * Drives sprites, bars, input fields, toggles and tweens as a player would, and checks their
 * values, the objects that show them and how often they call back. The Controls fixture counts
 * callbacks, and Tweens adds a fading button to it. Input goes through helpers such as drag, type
 * and click, and time through frames, each of 0.02 s. Several tests fix an order inside the
 * controls: a value is stored before its callback runs, so the callback can read it, change it or
 * fail.
 */
#include "engine/ui/Controls.h"

#include <limits>

#include "engine/ui/Tween.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct Controls : UiTest {
    int changes = 0;
    // The callback holds a pointer to the fixture, so it may not outlive the test.
    Action<> count() {
        return [this] { ++changes; };
    }
};

TEST_F(Controls, SpritesDrawWhatTheirAtlasKnows) {
    Ref<Atlas> atlas = new Atlas("Common"), newer = new Atlas("New");
    atlas->add("coin", {nullptr, 0, 0, 25, 30});
    newer->add("coin", {nullptr, 0, 0, 50, 60});
    auto sprite = add("sprite")->add<Sprite>();
    sprite->atlas = atlas;
    // A name that finds no entry leaves the size at 100 instead of making the sprite vanish.
    for (const char* name : {"", "missing"}) {
        sprite->spriteName = name;
        sprite->makePixelPerfect();
        EXPECT_FALSE(sprite->entry());
        EXPECT_EQ(sprite->width(), 100);
    }
    sprite->spriteName = "coin";
    // The sprite still refers to the old atlas; its replacement is asked at lookup, hence 60 and
    // not 30.
    atlas->replacement = newer;
    sprite->makePixelPerfect();
    EXPECT_EQ(sprite->height(), 60);
}

TEST_F(Controls, FillIsLimited) {
    auto sprite = add("sprite")->add<Sprite>();
    // NaN needs its own treatment, because it compares false with both limits and would pass
    // through an ordinary clamp.
    float cases[][2] = {{0.5f, 0.5f}, {2, 1}, {-1, 0}, {std::numeric_limits<float>::quiet_NaN(), 0}};
    for (auto [fill, expected] : cases) {
        sprite->setFill(fill);
        EXPECT_EQ(sprite->fill(), expected);
    }
}

TEST_F(Controls, BarIsASliderWhenTouched) {
    auto object = addButton("bar");
    object->get<Sprite>()->setSize(200, 20);
    auto bar = object->add<Bar>();
    bar->filling = add("filling", {}, object)->add<Sprite>();
    bar->onChange = count();
    int ends = 0;
    bar->onDragEnd = [&] { ++ends; };
    bar->setValue(0.2f);
    bar->setValue(0.2f);
    // Setting the value it already has is no change.
    EXPECT_EQ(changes, 1);
    drag(object, {50, 0}, 1);
    // The bar reaches from -100 to 100, so x = 50 is 150 of 200.
    EXPECT_NEAR(bar->value(), 0.75f, 0.001f);
    EXPECT_EQ(bar->filling->fill(), bar->value());
    drag(object, {500, 0}, 1);
    EXPECT_EQ(bar->value(), 1);
    EXPECT_EQ(ends, 2);
}

TEST_F(Controls, InputFieldTakesTypedText) {
    auto object = addButton("name");
    auto input = object->add<InputField>();
    input->label = add("label", {}, object)->add<Label>();
    input->onChange = count();
    input->setPlaceholder("[name]");
    EXPECT_EQ(input->value(), "");
    EXPECT_EQ(input->label->text(), "[name]");
    input->characterLimit = 5;
    // The limit counts UTF-16 units: a, b and 가 take three, the emoji two, and the c finds no
    // room.
    type(object, "ab가😀c");  // two units
    EXPECT_EQ(input->value(), "ab가😀");
    EXPECT_EQ(input->label->text(), "ab가😀");
    // One step removes a whole character, so two take away the emoji and 가.
    eraseCharacter();
    eraseCharacter();
    EXPECT_EQ(input->value(), "ab");
    input->hidden = true;
    input->setValue("가나");
    EXPECT_EQ(input->label->text(), "**");
    // One for the typed text as a whole, two for the erasing and one for setValue; the placeholder
    // does not count.
    EXPECT_EQ(changes, 4);
    touchDown(1, {0, 0});
    typeText("x");
    EXPECT_EQ(input->value(), "가나");
}

TEST_F(Controls, ErrorsOfCallbacksEndOnlyWhatTheKeyDoes) {
    expectLog("use of a missing record");
    auto object = addButton("name");
    // Following an empty record raises an error inside the callback. The typed letter was stored
    // before and stays.
    object->add<InputField>()->onChange = [] { *Rec<int>(); };
    type(object, "a");
    EXPECT_EQ(object->get<InputField>()->value(), "a");
}

TEST_F(Controls, ChangeCallbackMayChangeAgain) {
    auto input = addButton("digits")->add<InputField>();
    input->onChange = [&] {
        ++changes;
        // The inner call runs the callback a second time, where two characters end the recursion.
        // The outer setValue must not write its own text afterwards.
        if (input->value().size() > 2) input->setValue("99");
    };
    input->setValue("1234");
    EXPECT_EQ(input->value(), "99");
    EXPECT_EQ(changes, 2);
}

TEST_F(Controls, TogglesOfAGroupExcludeEachOther) {
    Ref<Toggle> toggles[3];
    for (int i = 0; i < 3; ++i) {
        auto object = addButton("toggle", {i * 200 - 200, 0});
        toggles[i] = object->add<Toggle>();
        toggles[i]->mark = add("mark", {}, object);
        // Group 0 means no group, so the third toggle neither turns others off nor has to stay on.
        toggles[i]->group = i < 2 ? 1 : 0;
        toggles[i]->setValue(i != 1);
    }
    bool seen = false;
    onClick(toggles[1]->object(), [&] { seen = toggles[1]->value(); });
    click(toggles[1]->object());
    EXPECT_TRUE(seen);  // the toggle changes before the handler runs
    EXPECT_FALSE(toggles[0]->value());
    EXPECT_FALSE(toggles[0]->mark->activeSelf());
    EXPECT_TRUE(toggles[2]->value());
    frames(5);
    click(toggles[1]->object());
    EXPECT_TRUE(toggles[1]->value());  // one stays on
    click(toggles[2]->object());
    EXPECT_FALSE(toggles[2]->value());
}

struct Tweens : Controls {
    Ref<SceneObject> object = addButton("object");
    // Needs object, which therefore has to be declared before it.
    Ref<TweenAlpha> fade = object->add<TweenAlpha>();
    float alpha() { return object->get<Sprite>()->alpha(); }

    Tweens() {
        fade->duration = 0.1f;
        fade->onFinished = count();
    }
};

TEST_F(Tweens, PlayOnceWhenShown) {
    frames(2);
    // Two frames are 0.04 s of 0.1 s.
    EXPECT_FLOAT_EQ(alpha(), 0.4f);
    frames(4);
    EXPECT_EQ(alpha(), 1);
    EXPECT_FALSE(fade->enabled());
    EXPECT_EQ(changes, 1);
    object->get<Sprite>()->setAlpha(0.5f);
    object->setActive(false);
    // Showing the object again does not replay a finished tween; enabling the tween does, from the
    // start.
    object->setActive(true);
    frames(2);
    EXPECT_EQ(alpha(), 0.5f);
    fade->setEnabled(true);
    frames(1);
    EXPECT_FLOAT_EQ(alpha(), 0.2f);
}

TEST_F(Tweens, RewindPlayAndFactor) {
    frames(9);
    fade->rewind();
    // Rewinding sets the beginning without starting, as the two frames below show.
    EXPECT_EQ(alpha(), 0);
    frames(2);
    EXPECT_EQ(alpha(), 0);
    fade->delay = 0.04f;
    fade->play();
    frames(1);
    EXPECT_EQ(alpha(), 0);
    // Three frames since play, 0.06 s, less the delay of 0.04 s leave a fifth of the duration.
    frames(2);
    EXPECT_NEAR(alpha(), 0.2f, 0.001f);
    fade->setFactor(1);
    EXPECT_EQ(alpha(), 1);
}

TEST_F(Tweens, TimingsRepeat) {
    TweenTiming back{.duration = 1, .style = TweenStyle::BackAndForth, .loops = 2};
    TweenTiming loop{.duration = 2, .delay = 1, .style = TweenStyle::Loop};
    struct {
        const TweenTiming& timing;
        float elapsed, part;
        bool over;
    } cases[] = {
        {back, 0, 0, false},    {back, 1, 1, false},    {back, 1.25f, 0.75f, false}, {back, 5, 0, true},
        {loop, 0.5f, 0, false}, {loop, 2, 0.5f, false}, {loop, 3, 1, false},         {loop, 4, 0.5f, false},
    };
    for (const auto& [timing, elapsed, part, over] : cases) {
        EXPECT_FLOAT_EQ(timing.partAt(elapsed), part) << elapsed;
        EXPECT_EQ(timing.over(elapsed), over) << elapsed;
    }
}

TEST_F(Tweens, EndlessRoundsGoOnAfterDays) {
    fade->duration = 1;
    fade->style = TweenStyle::Loop;
    // A million rounds of one second. A float of that size moves in steps of 0.0625, so frames of
    // 0.02 s added to it would be lost.
    fade->setFactor(1e6f);
    frames(1);
    const float before = alpha();
    frames(5);
    EXPECT_NEAR(alpha() - before, 0.1f, 0.001f);
}

TEST_F(Tweens, CodeRunsItsOwnAndStopsThem) {
    float value = -1;
    // The function is called once with 0 before any frame, and the result is the handle that stop
    // takes.
    auto moving = tween(fade.get(), {.duration = 0.1f}, [&](float part) { value = part; });
    EXPECT_EQ(value, 0);
    frames(2);
    EXPECT_FLOAT_EQ(value, 0.4f);
    fade->stop(moving);
    frames(9);
    EXPECT_FLOAT_EQ(value, 0.4f);
}

TEST(CurveTest, SmoothBetweenKeysAndFlatOutside) {
    Curve curve{{{1, 10, 0, 0}, {3, 20, 0, 0}, {4, 20, 0, 0}}};
    // Between keys with flat slopes the share is 3t² - 2t³: at 1.5 t is 0.25, the share 0.15625,
    // and the value 10 + 1.5625.
    float cases[][2] = {{0, 10}, {1, 10}, {2, 15}, {1.5f, 11.5625f}, {3.5f, 20}, {9, 20}};
    for (auto [time, value] : cases) EXPECT_FLOAT_EQ(curve.at(time), value);
    EXPECT_EQ(Curve().at(1), 0);
}

}  // namespace
}  // namespace halvard
