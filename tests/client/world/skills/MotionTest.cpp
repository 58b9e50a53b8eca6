/*
 * Plays the fixture's one-second motion and checks when its items fire, and what becomes of them
 * on pause, stop, loop, scrub and destruction. The first tests use items that write signs into a
 * shared string, so that one comparison covers both the order and the number of calls. Later ones
 * use real items for hits, effects, light and sound, and look for their traces in the scene. The
 * rest covers motions played by a character's player, the limits on what other actors may show and
 * play, and root motion.
 */
#include "client/spare/world/RootMotion.h"
#include "client/world/motion/MotionManager.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "client/world/motion/items/ActorItems.h"
#include "client/world/motion/items/HitItems.h"
#include "client/world/sound/SimultaneousOutputAudioManager.h"
#include "engine/audio/Audio.h"
#include "engine/world/Animator.h"
#include "engine/world/ClipPlayer.h"
#include "engine/world/Environment.h"
#include "engine/world/Renderer.h"
#include "tests/client/world/skills/ShowTest.h"
#include "tests/support/Allocations.h"

namespace halvard {
namespace {

// Shared by the test items and the finish callback. It outlives each test, so the Motions
// constructor empties it.
std::string cues;

struct Cue : TimelineItem {
    char sign = 'a';
    std::function<void()> also = [] {};
    // The sign is written before also runs, so an item that stops its own motion still leaves its
    // mark.
    void Trigger() override { cues += sign, also(); }
    void Reverse() override { cues += '-'; }
};

struct Stretch : TimelineAction {
    void Trigger() override { cues += '['; }
    void UpdateTime(float) override { cues += '.'; }
    void End() override { cues += ']'; }
    // Leaves no sign, so a ']' proves that End was called.
    void Stop() override {}
};

struct Motions : ShowTest {
    Motions() {
        cues.clear();
        // Each finish adds '!', whether the motion ran out or was stopped.
        motion->MotionFinished.push_back([] { cues += '!'; });
    }
};

TEST_F(Motions, FireTheirItemsOnceAsTimePasses) {
    item<Cue>(0);
    item<Stretch>(0.25f)->duration = 0.25f;
    item<Cue>(1)->sign = 'z';
    const struct {
        float step, speed;
        std::string expected;
    } cases[] = {{0.1f, 1, "a[..]z!"}, {0.3f, 1, "a[.]z!"}, {0.3f, 2, "a]z!"}};
    // The window reaches from 0.25 to 0.5 s. Steps of 0.1 put two frames into it (0.303 and
    // 0.404), hence two dots; steps of 0.3 put one. At double speed the first frame is already at
    // 0.606: the window is jumped over and gets its End alone.
    for (const auto& [step, speed, expected] : cases) {
        cues.clear();
        motion->ChangePlaybackSpeed(speed);
        motion->Play();
        // An item at time 0 fires within Play, before a frame has passed.
        EXPECT_EQ(cues, "a");
        // The extra hundredth keeps frames off the item times, where rounding would decide.
        // Fourteen frames of 0.1 s reach 1.41 s, past the end.
        frames(14, step * 1.01f);
        EXPECT_EQ(cues, expected) << step << " at " << speed;
    }
}

TEST_F(Motions, LoopWithoutFinishingUnlessTheyAreTooShort) {
    item<Cue>(0);
    motion->isLooping = true;
    motion->Play();
    // The item fires at 0, 1 and 2 s; passing the end of a loop adds no '!', but Stop does.
    pass(2.5f);
    motion->Stop();
    // A looping motion this short plays once and finishes, so one 'a' and one '!' follow.
    motion->duration = 0.1f;
    motion->Play();
    pass(1);
    EXPECT_EQ(cues, "aaa!a!");
}

TEST_F(Motions, PauseAndStopWithTheirObject) {
    item<Cue>(0.5f);
    motion->Play();
    pass(0.3f);
    motion->Pause();
    pass(2);
    // Play after Pause goes on from 0.3 s; the two seconds in between don't count.
    motion->Play();
    pass(0.1f);
    EXPECT_NEAR(motion->RunningTime(), 0.4f, 0.01f);
    // Deactivating the actor stops the motion before its item at 0.5 s is due. Activating it again
    // doesn't resume it.
    actor->setActive(false);
    actor->setActive(true);
    EXPECT_EQ(cues, "!");
    motion->Play();
    pass(1.1f);
    EXPECT_EQ(cues, "!a!");
}

TEST_F(Motions, MayBeStoppedByTheirOwnItem) {
    // Stops the motion while it is handling the items due at 0.1 s. The second of them must not
    // fire any more, and the finish is told once.
    item<Cue>(0.1f)->also = [&] { motion->Stop(); };
    item<Cue>(0.1f)->sign = 'b';
    motion->Play();
    pass(2);
    EXPECT_EQ(cues, "a!");
}

TEST_F(Motions, ScrubInTheOrderOfTimeAndSetItBack) {
    // Made in reverse order of time, so that "ab" proves sorting by time and not by creation.
    item<Cue>(0.6f)->sign = 'b';
    item<Cue>(0.2f);
    motion->ScrubToTime(0.9f);
    // Going back to 0.4 s reverses only the item at 0.6 s; the one at 0.2 s stays done.
    motion->SetRunningTime(0.4f);
    EXPECT_EQ(cues, "ab-");
}

TEST_F(Motions, NeedAGroupAndAnActor) {
    expectLog("Timeline Motion is wrong");
    TimelineMotion::CreateEmptyMotion()->Play();
    item<Cue>(0);
    // Must come after item(), which sets the actor.
    motion->SetActor(nullptr);
    expectLog("[ActorItemTrack::UpdateTrack] Actor is null");
    motion->Play();
    EXPECT_EQ(cues, "");
}

TEST_F(Motions, PlayInAQueue) {
    item<Cue>(0);
    // The same motion twice: it has to be restarted after its own end. The queue starts it without
    // a call to Play.
    actor->add<CutMotionQueue>()->CutMotions = {motion, motion};
    pass(3);
    EXPECT_EQ(cues, "a!a!");
}

TEST_F(Motions, OfAPlayerRestartUnlessTheyLoop) {
    const auto body = pool.Allocate("pc_all", "PC_Warrior_lod0");
    const auto player = body->add<TimelineMotionPlayer>();
    const auto animator = body->get<Animator>();
    // Asking again for the motion that is already playing leaves Run_Steps at 0.2 s but sends
    // Blow_01 back to 0.
    for (const auto& [name, time] : {std::pair{"Run_Steps", 0.2f}, {"Blow_01", 0.f}}) {
        player->PlayMotion(player->FindMotion(name));
        pass(0.2f);
        player->PlayMotion(player->FindMotion(name));
        EXPECT_NEAR(player->PlayingMotion->RunningTime(), time, 0.01f) << name;
    }
    // Runs beside the current motion: Blow_01 still counts as playing and the animator keeps its
    // state. The lookup ignores case.
    player->PlayMotionInstantly("Buff_Red");
    pass(0.3f);
    EXPECT_TRUE(player->IsMotionPlaying("BLOW_01"));
    EXPECT_TRUE(animator->state().is("Attack_01_01"));

    player->PlaybackSpeed = 2;
    player->PlayMotion("Blow_02");
    EXPECT_EQ(animator->speed, 2);
    // At double speed this covers 0.88 s of the motion, enough for it to end. The animator must
    // take over the speed too.
    pass(0.44f);
    EXPECT_FALSE(player->IsMotionPlaying());
}

TEST_F(Motions, AllocateNothingBetweenTheirEvents) {
    const auto player = pool.Allocate("pc_all", "PC_Warrior_lod0")->add<TimelineMotionPlayer>();
    player->object()->get<Animator>()->culling = Animator::Culling::AlwaysAnimate;
    const size_t atFirst = allocationCount();
    player->PlayMotion("Smash");  // its sound is at 0.25 s
    // The first five frames may allocate. The next five, which end before the sound is due, may
    // not.
    frames(5);
    const size_t underWay = allocationCount();
    frames(5);
    EXPECT_EQ(allocationCount(), underWay);
    // Shows that the counter counts at all; otherwise the equality above would prove nothing.
    EXPECT_GT(underWay, atFirst);
}

TEST_F(Motions, HitTheirNamedVictimsAndSkipTheMissing) {
    item<HitEvent>(0)->HitEffect.EnemyEffect = effectNamed("Effect_Hit");
    const auto first = victimAt({0, 0, 2}), last = victimAt({3, 0, 0});
    // The empty entry stands in the middle, so the last victim is hit only if the loop goes on
    // past it.
    spec.hitCallbacks = {first, nullptr, last};
    spec.isCritical = true;
    motion->Play();
    ASSERT_EQ(last->hits.size(), 1u);
    EXPECT_EQ(first->hits.size(), 1u);
    EXPECT_TRUE(last->hits[0].isCritical);
    // The unit vector from the actor at the origin to the victim at (3, 0, 0).
    EXPECT_EQ(last->hits[0].hitDirection, Vec3(1, 0, 0));
}

TEST_F(Motions, HitWhatTheirAreaTouchesWhereTheActorStands) {
    item<HitEvent>(0.1f)->HitEffect.EnemyEffect = effectNamed("Effect_Hit");
    item<HitAction>(0.2f)->duration = 0.5f;
    // The victims now come from the shape before the actor and not from a list.
    spec.TargetingType = ActorExtensionProvider::TargetingMode::NON_TARGETTING;
    spec.ShapeSettings = {CollisionCheckShape::BOX, 6, 3};
    actor->setPosition({10, 0, 10});
    actor->setEuler({0, 90, 0});
    // The actor faces x, so near is 1 ahead, far 5 ahead and 3 higher, and behind is at his back.
    // atOrigin would be hit if the area ignored the actor's place and rotation.
    const auto near = victimAt({11, 0, 10}), far = victimAt({15, 3, 10}), behind = victimAt({8, 0, 10}),
               atOrigin = victimAt({0, 0, 1});
    motion->Play();
    pass(1.1f);
    EXPECT_EQ(near->hits.size(), 2u);  // once more by the window
    EXPECT_EQ(far->hits.size(), 1u);
    EXPECT_TRUE(behind->hits.empty() && atOrigin->hits.empty());
    // The area's collider must be gone from the scene once the motion is over.
    EXPECT_FALSE(findOne<MeshCollider>());
}

TEST_F(Motions, AreasHaveTheirShapesAndDifferInHeight) {
    // Both counts fit steps of 6 degrees: 90 gives 15 triangles with two rim points each and a
    // common centre, 31 in all; 100 gives 16.7, rounded up to 17.
    EXPECT_EQ(MotionColliderManager::CreateCircleCollisionMesh(90, 1, 0).vertices.size(), 31u);
    EXPECT_EQ(MotionColliderManager::CreateCircleCollisionMesh(100, 1, 0).triangles.size(), 17u * 3);
    const Ref<Mesh> box = new Mesh("box", MotionColliderManager::CreateBoxCollisionMesh(2, 3, 1));
    // Width 2 is centred on x; length 3 starts at the offset 1 and ends at 4.
    EXPECT_EQ(box->bounds().min, Vec3(-1, 0, 1));
    EXPECT_EQ(box->bounds().max, Vec3(1, 0, 4));

    auto& areas = MotionColliderManager::Instance();
    const auto first = areas.GetCollider(CollisionCheckShape::BOX, box);
    // The first collider is still out, so this one lies 0.001 higher.
    EXPECT_FLOAT_EQ(areas.GetCollider(CollisionCheckShape::BOX, box)->object()->position().y, 0.061f);
    areas.ReturnCollider(first);
    // A returned collider is handed out again, also for another shape, and is back at the lowest
    // height.
    EXPECT_EQ(areas.GetCollider(CollisionCheckShape::ARC, box), first);
    EXPECT_FLOAT_EQ(first->object()->position().y, 0.06f);
}

TEST_F(Motions, EffectsFollowUntilTheyAreDetachedAndGoWithTheMotion) {
    const auto shown = item<PlayParticleSystem>(0);
    shown->AssetBundleName = "effect_prefabs", shown->EffectName = "Effect_Hit";
    shown->TransformPath = "motion";
    shown->DetachTime = 0.5f;
    motion->Play();
    for (float x : {1.f, 2.f}) {
        actor->setPosition({x, 0, 0});
        // Waits 0.6 s and then 0.3 s. The effect follows the actor to x = 1, is detached at 0.5 s,
        // and so stays there when the actor goes on to 2.
        pass(0.6f / x);
        EXPECT_EQ(findOne<EffectSystem>()->object()->position().x, 1);
    }
    // Even a detached effect has to go with its motion.
    destroyNow(actor);
    EXPECT_EQ(shownEffects(), 0u);
}

TEST_F(Motions, ForgetAnEffectThatThePoolTakesBack) {
    const auto shown = item<PlayParticleSystem>(0);
    shown->AssetBundleName = "effect_prefabs", shown->EffectName = "Effect_Hit";
    shown->LifeType = EffectSystem::EffectLifeType::CONTROL_BY_SELF;
    // The effect ends itself at 0.2 s, before the item would detach it at 0.5 s.
    shown->DestroyTime = 0.2f, shown->DetachTime = 0.5f;
    motion->Play();
    pass(0.3f);
    // Takes the effect out of the pool for another owner. If the item still held on to it, its
    // detaching or its end would tear it from that owner.
    const auto reused = pool.Allocate(effectNamed("Effect_Hit")), owner = SceneObject::create("owner");
    reused->setParent(owner);
    pass(1);
    EXPECT_EQ(reused->parent(), owner);
}

TEST_F(Motions, OfOthersShowOnlyWhatThePlayerAllows) {
    const auto own = item<PlayParticleSystem>(0);
    own->AssetBundleName = "effect_prefabs", own->EffectName = "Effect_Hit";
    const auto forAll = item<SimulateEffectSystem>(0);
    forAll->EffectAsset = effectNamed("Effect_Slash"), forAll->duration = 1;
    auto& permissions = MotionManager::Instance();
    // Stops first, so that effects of the previous play aren't counted. Both items fire at 0, so
    // the count is right as soon as Play returns.
    const auto shownByAPlay = [&] {
        motion->Stop();
        motion->Play();
        return shownEffects();
    };
    EXPECT_EQ(shownByAPlay(), 2u);
    // Permitting somebody else is enough to cost this actor one of his two effects; with the flag
    // set he loses both.
    permissions.AddPermition(SceneObject::create("hero"));
    EXPECT_EQ(shownByAPlay(), 1u);
    permissions.IsPermissionEnable = true;
    EXPECT_EQ(shownByAPlay(), 0u);
}

TEST_F(Motions, LightAndHideForAWhile) {
    const auto lamp = item<SetDynamicLight>(0);
    lamp->duration = 0.4f, lamp->IntensityCurve = straightCurve(0, 2, 1);
    item<DisableGameObjectAction>(0)->duration = 0.4f;
    const auto skin = actor->add<MeshRenderer>();
    motion->Play();
    pass(0.2f);
    EXPECT_NEAR(findOne<Light>()->intensity, 2, 0.01f);
    EXPECT_FALSE(skin->enabled());
    // Now 0.5 s have passed and both items, 0.4 s long, must have undone their work.
    pass(0.3f);
    EXPECT_FALSE(findOne<Light>());
    EXPECT_TRUE(skin->enabled());
}

TEST_F(Motions, SoundsOfOthersAreLimitedAndNoneRepeatsAtOnce) {
    auto& limiter = SimultaneousOutputAudioManager::Instance();
    MotionManager::Instance().AddPermition(actor);
    const Ref<AudioClip> clip = new AudioClip("clang", 0.5f);
    const auto stranger = SceneObject::create("stranger")->add<AudioSource>();
    // Ten sounds of others may run at once and the eleventh is refused. The actor, who has
    // permission, still gets his through.
    for (int i = 0; i < 11; ++i) EXPECT_EQ(limiter.TryToPlay(*stranger, clip, 1), i < 10);
    EXPECT_TRUE(limiter.TryToPlay(*actor->add<AudioSource>(), clip, 1));
    // Longer than the clip's 0.5 s, so the places are free again.
    pass(0.6f);
    EXPECT_TRUE(limiter.TryToPlay(*stranger, clip, 1));

    // Asked at 0, 0.1, 0.2 and 0.3 s. The refused requests don't prolong the wait, or the last one
    // would fail too.
    for (bool expected : {true, false, false, true}) {
        EXPECT_EQ(limiter.takeTurn(effectNamed("clang")), expected);
        pass(0.1f);
    }
}

TEST_F(Motions, RootMotionMovesOnlyForward) {
    const auto bone = SceneObject::create("root", actor);
    const auto clips = actor->add<ClipPlayer>();
    // The clip moves the bone by two units along both z and x. Only z may reach the actor, and
    // since he faces x, he ends at (2, 0, 0).
    const Curve twoUnits = straightCurve(0, 2, 1);
    clips->add({.length = 1,
                .tracks = {{"root", "localPosition.z", twoUnits}, {"root", "localPosition.x", twoUnits}}},
               "Dash");
    actor->setEuler({0, 90, 0});
    const auto byBone = actor->add<KRootMotion>();
    byBone->Init(actor, clips, bone);
    clips->play("Dash");
    byBone->Play("Dash", true);
    pass(1.2f);
    EXPECT_CLOSE(actor->position(), 2, 0, 0);
    // The bone's own shift is taken off, or the body would be moved twice.
    EXPECT_EQ(bone->localPosition(), Vec3(0));

    const auto byCurve = actor->add<KRootMotionRM>();
    byCurve->Init({{"Dash", {.ZCurve = twoUnits}}}, actor, clips);
    clips->play("Dash");
    // No curve is given for Walk, so nothing starts.
    byCurve->Play("Walk", true);
    EXPECT_FALSE(byCurve->IsPlayingMotion());
    byCurve->Play("Dash", true);
    pass(1.2f);
    // Two units by the bone and two by the curve. The first component is still attached but must
    // add nothing.
    EXPECT_NEAR(actor->position().x, 4, 0.1f);
}

}  // namespace
}  // namespace halvard
