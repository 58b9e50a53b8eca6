// The sample stages and sounds, as the build has packed them.

#include <glm/geometric.hpp>

#include "client/data/tables/SoundLowData.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/sound/InteractionAudioPlayer.h"
#include "client/world/sound/SoundLayers.h"
#include "engine/world/Collider.h"
#include "engine/world/Navigation.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/states/Stages.h"
#include "tests/client/SampleContent.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// Loads a built stage through the gallery and asks its navigation and ground mask about chosen
// places. Call enter() first, since reaches() and groundAt() depend on what it loads.
struct SampleStages : EngineTest {
    Ref<NavAgent> walker;
    // The last path that reaches() asked for, kept so that a test can look at its shape.
    std::vector<Vec3> way;

    SampleStages() { gallery::mountContent(); }

    void enter(std::string scene, Vec3 start) {
        walker = SceneObject::create("walker")->add<NavAgent>();
        // The loading routine runs on the walker, so the walker has to outlive the scene change
        // that the routine makes.
        walker->object()->surviveSceneLoads();
        walker->object()->setPosition(start);
        const RoutineHandle loading = walker->start(gallery::showStage(std::move(scene), start));
        // Gives loading up to 500 x 0.05 = 25 seconds of game time, then stops, so a stuck load
        // fails instead of hanging.
        for (int i = 0; i < 500 && !loading.done(); ++i) engine.frame(0.05f);
        // A failed assertion here leaves enter() but not the test that called it.
        ASSERT_TRUE(loading.done());
        // Looks down from 5 units above the start, to make sure that the walker stands on the
        // stage's ground and not on or under something else.
        const auto ground = rayCast(Ray(start + Vec3(0, 5, 0), {0, -1, 0}));
        ASSERT_TRUE(ground);
        EXPECT_EQ(ground->collider->object()->name(), "ground_mesh");
    }
    // The server knows no heights, and thinks of all ground as level.
    bool reaches(float x, float z) {
        // A path may stop short of its goal, so its last point must also lie within half a unit of
        // it.
        return walker->path({x, 0, z}, way) && glm::distance(way.back(), Vec3(x, 0, z)) < 0.5f;
    }
    static GroundCondition groundAt(float x, float z) {
        return InteractionAudioPlayer::staticRef()->GetGroundCondition(x, z);
    }
};

TEST_F(SampleStages, TheVillagesHousesAreInTheWay) {
    enter("Village", {0, 0, -6});
    EXPECT_TRUE(reaches(6, -4));
    EXPECT_TRUE(reaches(1, 18));
    EXPECT_FALSE(reaches(-6.6f, -16));
    EXPECT_EQ(groundAt(0, -6), GroundCondition::ROCK);
    EXPECT_EQ(groundAt(-13, 8), GroundCondition::WATER);
}

TEST_F(SampleStages, TheMeadowsCampsAreReachedRoundItsWall) {
    enter("Meadow", {0, 0, 30});
    for (Vec2 place : {Vec2(4, 27), Vec2(-16, 10), Vec2(16, -4), Vec2(0, -26)})
        EXPECT_TRUE(reaches(place.x, place.y)) << place.x << " " << place.y;
    // The goal is 6 units straight ahead, but the wall is between. More than two points in the
    // path show that it turns on the way.
    walker->object()->setPosition({0, 0, 7});
    EXPECT_TRUE(reaches(0, 1));
    EXPECT_GT(way.size(), 2u);
    EXPECT_EQ(groundAt(-6, 32), GroundCondition::GRASS);
}

TEST_F(SampleStages, TheCavesHallsAreJoined) {
    enter("Cave", {0, 0, 30});
    for (Vec2 place : {Vec2(4, 27), Vec2(0, 8), Vec2(0, -18)})
        EXPECT_TRUE(reaches(place.x, place.y)) << place.x << " " << place.y;
    EXPECT_FALSE(reaches(12, 26));
}

TEST_F(SampleStages, EverySoundHasItsClip) {
    loadSampleTables();
    // Without this, an empty table would pass, since the loop below would have nothing to check.
    ASSERT_TRUE(SoundLowData::SoundInfoList.find(16001));
    for (auto row : SoundLowData::SoundInfoList) {
        const auto clip = SoundLayers::instance()->LoadSoundClip(
            row->SoundKey, row->SoundFile, row->SoundFilePath, eSoundBundleType::Effect);
        EXPECT_TRUE(clip && clip->length() > 0.03f) << row->SoundKey;
    }
}

}  // namespace
}  // namespace halvard
