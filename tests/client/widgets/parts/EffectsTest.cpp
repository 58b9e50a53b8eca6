/*
 * Exercises small effect components on one button: fades and moves, colours, groups of objects,
 * particle clipping and scaling, and the lookup of constants. Most tests set a component's fields,
 * start it by a call or by hiding and showing its object, let frames run and then read the widget.
 * The expected values follow from frames of 0.02 seconds.
 */
#include "client/data/UIConstants.h"
#include "client/spare/widgets/UIMultipleObjectsActivator.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/parts/UIParticles.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/widgets/tweens/UIEase.h"
#include "engine/world/Material.h"
#include "engine/world/Particles.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

struct UiEffects : UiTest {
    Ref<SceneObject> object = addButton("object");

    // Components that start or reset when their object is enabled get a new start this way, with
    // no frame in between.
    void hideAndShow() {
        object->setActive(false);
        object->setActive(true);
    }
};

TEST_F(UiEffects, FadesInAndOut) {
    auto fade = object->add<UIEaseAlpha>();
    fade->EnableDuration = 0.5f;
    fade->DisableDuration = 0.1f;
    auto alpha = [&] { return object->get<Sprite>()->alpha(); };
    fade->TweenAlpha(true);
    EXPECT_EQ(alpha(), 0);
    frames(10);
    // Ten frames are 0.2 of 0.5 seconds, which gives 0.4.
    EXPECT_NEAR(alpha(), 0.4f, 0.05f);
    fade->TweenAlpha(false);  // ends the other fade
    frames(40);
    EXPECT_EQ(alpha(), 0);
    fade->PlayStyle = TweenStyle::BackAndForth;
    fade->IsEnableStart = true;
    hideAndShow();
    frames(40);
    // After 0.8 seconds the fade has gone up for 0.5 and down for 0.3, so it is at 1 - 0.3 / 0.5 =
    // 0.4 again.
    EXPECT_NEAR(alpha(), 0.4f, 0.05f);
}

TEST_F(UiEffects, StepsLeadFromAPlaceOrToOne) {
    auto ease = object->add<UIEasePosition>();
    ease->Origin = {10, 0, 0};
    // The flag tells the direction: true starts at the given place and ends at Origin, false goes
    // from where the object is to the given place. Step 2 does not exist and leaves the object at
    // 50.
    ease->TweenInfos = {{true, {100, 0, 0}, 0.1f}, {false, {50, 0, 0}, 0.1f}};
    const struct {
        size_t step;
        float start, end;
    } cases[] = {{0, 100, 10}, {1, 10, 50}, {2, 50, 50}};
    for (auto [step, start, end] : cases) {
        ease->TweenPosition(step);
        EXPECT_EQ(object->localPosition().x, start);
        frames(10);
        EXPECT_EQ(object->localPosition().x, end);
    }
    ease->TweenPosition(0);
    frames(2);
    // Hiding after 0.04 of 0.1 seconds must not leave the object half way: it stands at the end of
    // the step, 10.
    object->setActive(false);
    frames(10);
    EXPECT_EQ(object->localPosition().x, 10) << "hidden on the way";
}

TEST_F(UiEffects, TweensPlayAgainWhenShownAgain) {
    auto tween = object->add<TweenAlpha>();
    tween->duration = 0.1f;
    object->add<UISimpleTween>();
    frames(10);
    // The tween turns itself off after its 0.1 seconds. Showing the object again turns it on and
    // puts alpha back to the start before any frame has run.
    EXPECT_FALSE(tween->enabled());
    hideAndShow();
    EXPECT_TRUE(tween->enabled());
    EXPECT_EQ(object->get<Sprite>()->alpha(), 0);
}

TEST_F(UiEffects, ButtonsTurnGreyButForMutedWidgets) {
    auto inner = addButton("inner", {}, object)->get<Sprite>(),
         muted = addButton("muted", {}, object)->get<Sprite>();
    auto color = object->add<UISimpleWidgetColor>();
    // The grey reaches the object and its children, except for the widgets listed here.
    color->MuteWidGets = {muted};
    color->SetOnOffColor(false);
    EXPECT_EQ(object->get<Sprite>()->color, rgb(128, 128, 128));
    EXPECT_EQ(inner->color, rgb(128, 128, 128));
    EXPECT_EQ(muted->color, Color());
    color->SetOnOffColor(true);
    EXPECT_EQ(inner->color, Color());
}

TEST_F(UiEffects, OneGroupOfSeveralShows) {
    enum class Group { First, Second, None };
    auto groups = object->add<UIMultipleObjectsActivator>();
    auto a = add("a"), b = add("b"), c = add("c");
    // The null in the first group is skipped when the group is switched but keeps its index, so b
    // is found at 2. None has the value 2, beyond both groups, and so hides everything.
    groups->objectsList = {{{a, nullptr, b}}, {{c}}};
    auto shown = [&] {
        return std::string(a->activeSelf() ? "a" : "") + (b->activeSelf() ? "b" : "") +
               (c->activeSelf() ? "c" : "");
    };
    groups->SetToggle(Group::First);
    EXPECT_EQ(shown(), "ab");
    groups->SetToggle(Group::Second);
    EXPECT_EQ(shown(), "c");
    // SetSwitch() changes one group and leaves the others alone, unlike SetToggle().
    groups->SetSwitch(Group::First, true);
    EXPECT_EQ(shown(), "abc");
    groups->SetToggle(Group::None);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(groups->GetObject(Group::First, 2), b);
    EXPECT_FALSE(groups->GetObject(Group::Second, 1));
}

TEST_F(UiEffects, ParticlesEndAtTheirPanel) {
    auto panel = add("panel")->add<Panel>();
    auto effect = add("effect", {}, panel->object());
    auto renderer = effect->add<SpriteRenderer>();
    renderer->setMaterials({new Material("Glow", new Shader("Particle", Shader::Program::Particle))});
    effect->add<UIParticleClipper>();
    frames(1);
    // The material holds the area in world units; dividing by the scale of the root gives the
    // panel's own units.
    auto area = [&] { return renderer->material()->get<Vec4>("_ClipArea") / UiRoot::scale; };
    EXPECT_NEAR(area().x, -150, 0.01f);
    EXPECT_NEAR(area().w, 100, 0.01f);
    panel->clipOffset.x = 50;
    frames(1);
    // The clip area follows the panel: its left edge goes from -150 to -100 when the offset is 50.
    EXPECT_NEAR(area().x, -100, 0.01f);
    EXPECT_TRUE(renderer->material()->keyword("_SOFT_CLIPPING_ON"));

    effect->setParent(screens);  // no panel any more
    // Enabled again without a panel above it, the clipper turns itself off.
    effect->setActive(false);
    effect->setActive(true);
    EXPECT_FALSE(effect->get<UIParticleClipper>()->enabled());
}

TEST_F(UiEffects, EffectsKeepTheirSizeInAnyUi) {
    object->setLocalScale(Vec3(3));
    // The object stays hidden until it has its renderer, so the scaler finds one when it is first
    // enabled.
    object->setActive(false);
    object->add<ParticleRenderer>()->setMaterials({new Material("Glow", nullptr)});
    auto scaler = object->add<UIEffectScaler>();
    auto without = add("no effect")->add<UIEffectScaler>();
    object->setActive(true);
    EXPECT_FLOAT_EQ(object->localScale().x, 3);
    UIMgr::Root()->object()->setLocalScale(Vec3(UiRoot::scale * 2));
    hideAndShow();
    // The root is at twice its usual scale, so the effect becomes 3 * 2 = 6, reckoned from its own
    // scale of 3.
    EXPECT_FLOAT_EQ(object->localScale().x, 6);
    frames(1);
    EXPECT_TRUE(scaler);
    // A scaler without an effect on its object removes itself.
    EXPECT_FALSE(without);
}

TEST_F(UiEffects, TablesFallBack) {
    EXPECT_EQ(UIConstants::GradeBGColor[3], rgb(0, 66, 137));
    EXPECT_EQ(UIConstants::CategoryGradeFrame[6], "grade_frame_type_06");
    // Any grade outside the table, negative ones included, gives the default entry.
    for (int grade : {-1, 0, 7}) {
        EXPECT_EQ(UIConstants::GradeBGColor[grade], UIConstants::white);
        EXPECT_EQ(UIConstants::CategoryGradeFrame[grade], "grade_frame_type_00");
    }
}

}  // namespace
}  // namespace halvard
