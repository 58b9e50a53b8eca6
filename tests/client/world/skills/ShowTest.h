/*
 * Builds a small scene in which a motion can be played against targets that record their hits. The
 * actor, motion, group and track hang under one another, and item() adds an item to the track and
 * prepares the motion again. Tests then set the item's fields, call Play and step time with
 * pass().
 */
#pragma once

// A fixture with the sample effects and motions, and an actor at the origin that faces z.

#include <glm/geometric.hpp>

#include "client/assets/ObjectPoolManager.h"
#include "client/services/LoopUpdater.h"
#include "client/world/effects/EffectSystem.h"
#include "client/world/hits/CollisionHitCallback.h"
#include "client/world/motion/TimelineMotion.h"
#include "client/world/motion/TimelineTrack.h"
#include "engine/world/Animation.h"
#include "practice/gallery/BuiltContent.h"
#include "tests/support/EngineTest.h"

namespace halvard {

// A box of one unit that notes its hits. It counts as in view.
struct Victim : CollisionHitCallback, ICullableObject {
    std::vector<CollisionHit> hits;
    void OnHit(CollisionHit hit) override { hits.push_back(std::move(hit)); }

    bool IsCollisionSupported() const override { return true; }
    bool IsVisible() const override { return true; }
    // Large and independent of where the victim stands, so culling can't drop it.
    Box NowBounds() const override { return Box::around(Vec3(0), Vec3(100)); }
    void UpdateBounds() override {}
    void OnBecameInvisible() override {}
    void OnBecameVisible() override {}
};

struct ShowTest : EngineTest {
    // Runs after the members below are made, so the actor and motion exist before the content is
    // mounted.
    ShowTest() {
        LoopUpdater::Initialize();
        gallery::mountContent();
    }

    ObjectPoolManager& pool = ObjectPoolManager::Instance();
    const Ref<SceneObject> actor = SceneObject::create("actor");

    // Rounds to whole frames of 0.02 s; plain truncation could lose a frame to float error.
    void pass(float seconds) { frames(roundToInt(seconds / 0.02f)); }

    static AssetSetting effectNamed(std::string name) {
        AssetSetting asset;
        asset.Set("effect_prefabs", name);
        return asset;
    }
    static size_t shownEffects() { return findAll<EffectSystem>().size(); }

    static Ref<Victim> victimAt(Vec3 place) {
        const auto object = SceneObject::create("victim");
        object->setPosition(place);
        object->add<BoxCollider>();
        const auto victim = object->add<Victim>();
        FrustumCullingManager::Instance().AddObject(object);
        // Checks at once, so that the victim counts as visible before the first frame.
        FrustumCullingManager::Instance().CheckCullingObject();
        return victim;
    }

    // Of one second, with one track.
    const Ref<TimelineMotion> motion = SceneObject::create("motion", actor)->add<TimelineMotion>();
    // Made from the motion above, as the track is from the group: the order of declaration
    // matters.
    const Ref<ActorTrackGroup> group = SceneObject::create("group", motion->object())->add<ActorTrackGroup>();
    const Ref<ActorItemTrack> track = SceneObject::create("track", group->object())->add<ActorItemTrack>();
    ActorExtensionProvider& spec = group->extensionProvider;

    template <class Item>
    Ref<Item> item(float time) {
        const auto made = SceneObject::create("item", track->object())->add<Item>();
        made->firetime = time;
        // Each call sets the length back to one second and the actor to the fixture's, so a test
        // that wants others must set them after its last item.
        motion->duration = 1;
        motion->Optimize();
        motion->SetActor(actor);
        return made;
    }
};

// Takes a vector or its coordinates. The tolerance is less than a frame's way at 10 units a
// second, which is 0.2, so a shot that is one frame off fails.
#define EXPECT_CLOSE(a, ...) EXPECT_LT(glm::distance(a, std::decay_t<decltype(a)>(__VA_ARGS__)), 0.03f)

}  // namespace halvard
