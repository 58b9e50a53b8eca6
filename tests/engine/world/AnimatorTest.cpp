/*
 * Checks how an Animator moves through the states of its controller, which functions its clips
 * call on the way, and how clips and directors made by code behave. The fixture puts a Listener
 * beside the animator: marks in a clip call its methods by name, and it writes them down. States
 * are compared as name and normalized time, which is the time passed divided by the length of the
 * clip. Most numbers therefore follow from frame count, frame length, speed and clip length.
 */
#include "engine/world/Animator.h"

#include "engine/world/Camera.h"
#include "engine/world/ClipPlayer.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// Notes the calls that clips make.
struct Listener : Component {
    std::string calls;
    std::function<void()> onClose;

    void Step() { calls += "Step "; }
    void Attack(int noti) { calls += "Attack" + std::to_string(noti) + " "; }
    void PlaySound(std::string name) { calls += name + " "; }
    void OnClosePanel() {
        calls += "Close ";
        if (onClose) onClose();
    }
};
// Makes these methods known by name to the marks of clips. Without an entry here a mark would not
// find its method.
CLIP_FUNCTIONS(Listener, Step, Attack, PlaySound, OnClosePanel)

struct Animators : EngineTest {
    Ref<SceneObject> body = SceneObject::create("body");
    Ref<Listener> listener = body->add<Listener>();
    Ref<Animator> animator = body->add<Animator>();

    Animators() {
        // The marks of Attack are out of order on purpose for the tests, which expect the calls by
        // time. Walk has a mark whose name no method of the Listener bears.
        animator->controller = new AnimationController(
            "body", {{
                         {"Idle", 1, true, {}, {}},
                         {"Walk", 0.5f, true, {{0, "Step"}, {0.25f, "Step"}, {0.5f, "Missing"}}, {}},
                         {"Attack",
                          2,
                          false,
                          {{2, "OnClosePanel"}, {1, "PlaySound", 0, 0, "hit"}, {0.5f, "Attack", 3}},
                          {}},
                     },
                     {{"Show", "Walk", "Idle"}}});
    }
    // Empties the list as well, so each check sees only the calls since the last one.
    std::string calls() { return std::exchange(listener->calls, {}); }
    std::string now() {
        AnimatorState state = animator->state();
        char text[50] = "none";
        if (state.clip)
            std::snprintf(text, sizeof text, "%s %.2f", state.clip->name.c_str(), state.normalizedTime());
        return text;
    }
};

TEST_F(Animators, StatesRunOnAfterTheirEnd) {
    EXPECT_EQ(now(), "Idle 0.00");
    animator->play("Attack");
    EXPECT_EQ(now(), "Attack 0.00");
    frames(12, 0.2f);
    // 12 * 0.2 = 2.4 seconds of a clip of 2. The time runs on past the end even though this one
    // does not loop.
    EXPECT_EQ(now(), "Attack 1.20");
    EXPECT_FALSE(animator->state().loops());
    animator->speed = 2;
    // Playing the state that is already on starts it again from 0.
    animator->play("Attack");
    frames(1, 0.2f);
    EXPECT_EQ(now(), "Attack 0.20");
    animator->play("Walk");
    frames(5, 0.2f);
    // Five frames of 0.2 at double speed are 2 seconds, or four rounds of 0.5.
    EXPECT_EQ(now(), "Walk 4.00");
}

TEST_F(Animators, FadesReportTheStateTheyLeave) {
    animator->play("Attack");
    // The duration is a share of the clip being left: 0.15 of the 2 seconds of Attack.
    animator->crossFade("Idle", 0.15f);  // 0.3 seconds
    frames(2, 0.1f);
    EXPECT_EQ(now(), "Attack 0.10");
    frames(1, 0.15f);
    // Idle has been running since the fade began, 0.2 + 0.15 seconds, and does not start at its
    // end.
    EXPECT_EQ(now(), "Idle 0.35");

    animator->crossFade("Attack", 0.5f);
    animator->crossFade("Walk", 0.1f);  // takes the place of the attack
    EXPECT_EQ(now(), "Attack 0.00");
    frames(1, 0.25f);
    // The fade lasts 0.1 of Attack, 0.2 seconds, so it is over after 0.25, and Walk is half
    // through its 0.5.
    EXPECT_EQ(now(), "Walk 0.50");
    animator->crossFade("Idle", 0);
    EXPECT_EQ(now(), "Idle 0.00");
}

TEST_F(Animators, SwitchedOffTheyAreFrozenAndInactiveTheyForget) {
    animator->play("Attack");
    frames(2, 0.1f);
    animator->setEnabled(false);
    // Ignored, not kept for later: Attack goes on at 0.10 once the animator is on again.
    animator->play("Walk");
    frames(2, 0.1f);
    EXPECT_EQ(now(), "Attack 0.10");
    animator->setEnabled(true);
    frames(2, 0.1f);
    EXPECT_EQ(now(), "Attack 0.20");

    // A pooled unit comes back, its animator still switched off.
    animator->setEnabled(false);
    body->setActive(false);
    EXPECT_EQ(now(), "none");
    body->setActive(true);
    // Only switching the animator on brings a state back, and that is the first one, not the one
    // it had before.
    EXPECT_EQ(now(), "none");
    animator->setEnabled(true);
    EXPECT_EQ(now(), "Idle 0.00");
}

struct Starter : Component {
    void onWake() override { object()->child("body")->get<Animator>()->play("Attack"); }
};

TEST_F(Animators, ParentsMayPlayThemWhileTheyWake) {
    auto parent = SceneObject::create("parent", templateRoot());
    parent->add<Starter>();
    body->setParent(parent);
    // The copy wakes and its parent plays Attack on the child. The start of the child itself must
    // not put it back to Idle.
    EXPECT_TRUE(clone(parent)->inChildren<Animator>()->state().is("Attack"));
}

TEST_F(Animators, UnknownStatesChangeNothing) {
    expectLog("has no state \"Fly\"");
    expectLog("has no state \"\"");
    animator->play("Fly");
    animator->crossFade("", 0.5f);
    EXPECT_EQ(now(), "Idle 0.00");
}

TEST_F(Animators, ParametersStartTheirStatesOnChanges) {
    // The parameter is false to begin with, so this is no change and Idle runs on.
    animator->setBool("Show", false);
    frames(1, 0.1f);
    EXPECT_EQ(now(), "Idle 0.10");
    animator->setBool("Show", true);
    frames(1, 0.1f);
    // Setting the same value again must not restart Walk: 0.1 of 0.5 seconds are still 0.20.
    animator->setBool("Show", true);
    EXPECT_EQ(now(), "Walk 0.20");
    animator->setBool("Show", false);
    EXPECT_EQ(now(), "Idle 0.00");
}

TEST_F(Animators, MarksCallOncePerPass) {
    struct Case {
        const char* state;
        int frames;
        float length;
        const char* calls;
    };
    // A frame calls each mark it passes, however long it is, and the mark at 0 belongs to the
    // first one. Three frames of 0.3 in Walk reach 0.9 and so pass 0, 0.25, 0.5 and 0.75. The mark
    // named Missing calls nothing.
    for (const Case& c : {
             Case{"Attack", 30, 0.1f, "Attack3 hit Close "},
             Case{"Attack", 8, 0.3f, "Attack3 hit Close "},
             Case{"Walk", 1, 0.2f, "Step "},
             Case{"Walk", 4, 0.25f, "Step Step Step Step Step "},  // at 0, 0.25, 0.5, 0.75 and 1
             Case{"Walk", 3, 0.3f, "Step Step Step Step "},
         }) {
        animator->play(c.state);
        frames(c.frames, c.length);
        EXPECT_EQ(calls(), c.calls) << c.state << " " << c.frames;
    }
    // 0.1 * 20 = 2 seconds are four rounds of Walk with two steps each; with the one at the very
    // end that makes nine.
    animator->speed = 20;  // several rounds in one frame
    animator->play("Walk");
    frames(1, 0.1f);
    EXPECT_EQ(calls(), "Step Step Step Step Step Step Step Step Step ");
}

TEST_F(Animators, CalledFunctionsMayChangeTheStateOrEndTheObject) {
    // The call comes in the middle of the animator's own frame. The state it starts has to stand
    // at 0, without the rest of that frame or the marks of the old one.
    listener->onClose = [&] { animator->play("Attack"); };
    animator->play("Attack");
    frames(20, 0.1f);
    EXPECT_EQ(calls(), "Attack3 hit Close ");
    EXPECT_EQ(now(), "Attack 0.00");
    // Here the call destroys the animator that is making it, which then must not go on with its
    // object.
    listener->onClose = [&] { destroyNow(body); };
    frames(30, 0.1f);
    EXPECT_FALSE(animator);
}

TEST_F(Animators, ClipsMadeByCodeMoveTheCamera) {
    auto camera = body->add<Camera>();
    auto player = body->add<ClipPlayer>();
    player->add({"", 0.5f, false, {}, {{"", "field of view", straightCurve(60, 40, 0.5f)}}}, "ZoomIn");
    player->add({"", 1, false, {}, {{"", "localPosition.x", straightCurve(0, 4, 1)}}}, "Shake");
    player->play("ZoomIn");
    frames(1, 0.25f);
    EXPECT_FLOAT_EQ(camera->fieldOfView, 50);
    // 0.75 seconds in all are past the end at 0.5: the last value stays and the player stops.
    frames(2, 0.25f);
    EXPECT_FLOAT_EQ(camera->fieldOfView, 40);
    EXPECT_FALSE(player->isPlaying());
    // Puts the pose of one moment on the object without playing: a quarter of the way from 0 to 4
    // is 1.
    player->sample("Shake", 0.25f);
    EXPECT_FLOAT_EQ(body->localPosition().x, 1);
}

TEST_F(Animators, DirectorsShowTheirPartsInTime) {
    auto light = SceneObject::create("light");
    auto stage = SceneObject::create("stage");
    // Switched off while the director is filled in, so that it begins with all its parts when the
    // stage is switched on.
    stage->setActive(false);
    auto director = stage->add<Director>();
    director->duration = 1;
    director->activations = {{light, 0.3f, 0.6f}};
    director->states = {{animator, "Attack", 0.5f}};
    stage->setActive(true);
    std::string shown;
    for (int i = 0; i < 10; ++i) {
        engine.frame(0.1f);
        shown += light->activeSelf() ? "#" : ".";
    }
    // The two numbers of an activation are start and end, the end not included: the light is on at
    // 0.3, 0.4 and 0.5 and off again at 0.6.
    EXPECT_EQ(shown, "..###.....");
    EXPECT_TRUE(animator->state().is("Attack"));
    EXPECT_FALSE(director->isPlaying());
}

}  // namespace
}  // namespace halvard
