// Frames with 200 bodies that play motions, and with 500 projectiles, each beside the least that can do it.

#include <benchmark/benchmark.h>

#include "client/assets/ObjectPoolManager.h"
#include "client/services/LoopUpdater.h"
#include "client/world/hits/Projectile.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "engine/objects/Time.h"
#include "engine/world/Animator.h"
#include "practice/gallery/BuiltContent.h"

namespace halvard {
namespace {

// Each begins its next blow when the last one has ended.
template <bool byMotions>
void strikingFrame(benchmark::State& state) {
    // At 60 frames a second a blow gets 50 / 60, about 0.83 seconds.
    constexpr int bodyCount = 200, framesPerBlow = 50;
    Engine engine;
    LoopUpdater::Initialize();
    gallery::mountContent();
    std::vector<Ref<SceneObject>> bodies;
    while (bodies.size() < bodyCount)
        bodies.push_back(ObjectPoolManager::Instance().Allocate("pc_all", "PC_Warrior_lod0"));
    // Motions play only on units in view, whose poses are needed.
    for (const auto& body : bodies) body->get<Animator>()->culling = Animator::Culling::AlwaysAnimate;
    // The blows are spread evenly: frame 0 starts bodies 0, 50, 100 and 150, frame 1 starts 1, 51,
    // 101 and 151, and frame 50 is back at 0. So each frame starts four of the 200, and no single
    // frame bears them all.
    for (size_t frame = 0; auto _ : state) {
        for (size_t i = frame++ % framesPerBlow; i < bodies.size(); i += framesPerBlow)
            if (byMotions)
                bodies[i]->getOrAdd<TimelineMotionPlayer>()->PlayMotion("Smash");
            else
                bodies[i]->get<Animator>()->crossFade("Attack_01_01", 0.1f);
        engine.frame(1 / 60.f);
    }
}
// The plain cross-fade is the least that can do it; the same loop with the motion player is set
// beside it.
BENCHMARK(strikingFrame<false>)->Name("bareAnimatorsFrame")->Unit(benchmark::kMicrosecond);
BENCHMARK(strikingFrame<true>)->Name("motionsFrame")->Unit(benchmark::kMicrosecond);

constexpr int shotCount = 500;
// In seconds, so long that no shot arrives during the run and the number in flight stays at 500.
constexpr float endlessFlight = 1e9f;

// The lower bound for projectilesFrame: the same number of objects, each moved by one
// interpolation towards its target and nothing else.
void movedObjectsFrame(benchmark::State& state) {
    struct Moved {
        Ref<SceneObject> object, target;
        Vec3 start;
        // Kept as a double like the clock: the difference is taken in double and only then
        // narrowed to float, so a late clock does not cost precision.
        double since;
    };
    Engine engine;
    std::vector<Moved> all;
    while (all.size() < shotCount)
        all.push_back({SceneObject::create("shot"), SceneObject::create("target"), Vec3(1), 0});
    for (auto _ : state) {
        // The frame comes first, so that the time read below is already that of this frame.
        engine.frame(1 / 60.f);
        const double now = Time::now();
        for (const Moved& one : all)
            one.object->setPosition(
                lerp(one.start, one.target->position(), float(now - one.since) / endlessFlight));
    }
}
BENCHMARK(movedObjectsFrame)->Unit(benchmark::kMicrosecond);

void projectilesFrame(benchmark::State& state) {
    Engine engine;
    auto& shots = ProjectileManager::Instance();
    Flight flight;
    flight.FlightTime = endlessFlight;
    // Relies on count() rising with each projectile created; otherwise this loop would not end.
    while (shots.count() < shotCount)
        shots.CreateProjectile(flight, SceneObject::create("shot"), SceneObject::create("target"))->Fire();
    for (auto _ : state) {
        engine.frame(1 / 60.f);
        // Called by hand after the frame, where the loop above moves its own objects.
        shots.Update();
    }
}
BENCHMARK(projectilesFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace halvard
