/*
 * Checks particle systems, lights and the scene environment over simulated frames. The particle
 * tests set short durations and count or time what remains after a known number of frames. The
 * light and fog tests check which of several candidates is chosen, by kind, layer, enabled state
 * or active scene.
 */
#include "engine/world/Environment.h"
#include "engine/world/Particles.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Effects = EngineTest;

TEST_F(Effects, ParticlesStartWithTheirObjectAndEndByThemselves) {
    auto object = SceneObject::create("hit");
    auto spray = object->add<ParticleSystem>();
    auto sparks = SceneObject::create("sparks", object)->add<ParticleSystem>();
    for (const auto& system : {spray, sparks}) {
        system->duration = 1;
        system->startDelay = 0.5f;
        system->startLifetime = 0.5f;
        system->loop = false;
    }
    frames(5, 0.1f);
    // Five frames of 0.1 use up the start delay, which does not count towards the time.
    EXPECT_EQ(spray->time(), 0);
    EXPECT_TRUE(spray->particles().empty());
    frames(5, 0.1f);
    EXPECT_NEAR(spray->time(), 0.5f, 1e-4f);
    EXPECT_GT(spray->particles().size(), 2u);
    spray->stop();
    frames(2, 0.1f);
    // Stopping reaches the child's system as well, but particles already in the air live out their
    // 0.5 seconds.
    EXPECT_FALSE(sparks->isPlaying());
    EXPECT_FALSE(spray->particles().empty());
    frames(5, 0.1f);
    EXPECT_TRUE(spray->particles().empty());

    object->setActive(false);
    object->setActive(true);
    EXPECT_TRUE(spray->isPlaying());
    EXPECT_EQ(spray->time(), 0);
    // Three seconds are more than delay, duration and lifetime together, which make 2.
    frames(30, 0.1f);
    EXPECT_FALSE(spray->isPlaying());

    spray->simulate(0.9f);
    // Simulating 0.9 less the delay of 0.5 gives 0.4, for the child too. The system then stands
    // still until it is played.
    EXPECT_NEAR(sparks->time(), 0.4f, 1e-4f);
    frames(3, 0.1f);
    EXPECT_NEAR(sparks->time(), 0.4f, 1e-4f);
    spray->play();
    frames(1, 0.1f);
    EXPECT_NEAR(sparks->time(), 0.5f, 1e-4f);
}

TEST_F(Effects, ABurstShowsHoweverShortItIs) {
    auto burst = SceneObject::create("hit")->add<ParticleSystem>();
    burst->duration = 0.05f;
    burst->loop = false;
    burst->burst = 3;
    burst->rate = 40;
    frames(4, 0.1f);
    // The first frame is already longer than the whole duration, yet nothing is lost: 3 from the
    // burst and 0.05 * 40 = 2 from the rate.
    EXPECT_EQ(burst->particles().size(), 5u);
}

TEST_F(Effects, AFountainPlaysForDays) {
    auto fountain = SceneObject::create("fountain")->add<ParticleSystem>();
    fountain->burst = 3;
    // At a million, neighbouring floats are 0.0625 apart, so short frame steps added to such a
    // value would be rounded badly or lost.
    fountain->setTime(1e6f);
    frames(51);
    EXPECT_NEAR(fountain->particles().size(), 10, 1);
}

TEST_F(Effects, LightsAreFoundByKindAndLayer) {
    auto sun = SceneObject::create("sun")->add<Light>(), lamp = SceneObject::create("lamp")->add<Light>(),
         torch = SceneObject::create("torch")->add<Light>(), off = SceneObject::create("off")->add<Light>();
    sun->kind = Light::Kind::Directional;
    torch->layers = layerBit(8);
    off->setEnabled(false);
    EXPECT_EQ(lightsOf(Light::Kind::Point, 0), std::vector{lamp});
    // The lamp keeps its default layers and shines on both, while the torch was limited to layer
    // 8.
    EXPECT_EQ(lightsOf(Light::Kind::Point, 8), (std::vector{lamp, torch}));
    EXPECT_EQ(lightsOf(Light::Kind::Directional, 0), std::vector{sun});
}

TEST_F(Effects, OnlyTheActiveSceneBringsItsFog) {
    engine.sceneSource = [](const std::string& path, Ref<SceneObject> parent) {
        // The fog tells the scenes apart by the length of their path: 4 for "town", 5 for "arena".
        SceneObject::create("look", parent)->add<SceneEnvironment>()->values.fogEnd = float(path.size());
        return true;
    };
    float atNotice = 0;
    engine.sceneLoaded.push_back([&](const Scene&) { atNotice = environment().fogEnd; });
    engine.loadScene("town");
    engine.frame(0.02f);
    // The new scene's environment must already be in force when the notice arrives.
    EXPECT_EQ(atNotice, 4);
    engine.loadSceneAdditive("arena");
    engine.frame(0.02f);
    EXPECT_EQ(environment().fogEnd, 4);
}

}  // namespace
}  // namespace halvard
