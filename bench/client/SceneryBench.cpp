// What the camera sees of a stage's records: asked of the octree, beside a walk over all. And a pass of the
// loader, which must take time in proportion to the records in view.

#include <benchmark/benchmark.h>

#include <random>

#include "client/world/camera/CameraManager.h"
#include "client/world/scenery/SceneEnvironmentManager.h"

namespace halvard {
namespace {

// Things of up to six units on hills within a square.
std::vector<Box> scatter(int64_t count, float side) {
    std::mt19937 dice(1);
    std::uniform_real_distribution<float> across(-side / 2, side / 2), height(0, 30), size(1, 6);
    std::vector<Box> boxes;
    while (std::ssize(boxes) < count)
        boxes.push_back(Box::around({across(dice), height(dice), across(dice)}, Vec3(size(dice))));
    return boxes;
}

Ref<Camera> cameraOverTheHills() {
    auto camera = SceneObject::create("Camera")->add<Camera>();
    camera->object()->setPosition({0, 36, 0});
    camera->object()->setEuler({33, 20, 0});
    camera->farPlane = 136;
    return camera;
}

void frustumInOctree(benchmark::State& state) {
    Engine engine;
    const Frustum frustum = cameraOverTheHills()->frustum();
    const auto boxes = scatter(40000, 1000);
    BoundsOctree<const Box*> tree(1024, {0, 256, 0}, 8, SceneEnvironmentManager::looseness);
    for (const Box& box : boxes) tree.Add(&box, box);
    std::vector<const Box*> seen;
    for (auto _ : state) tree.GetWithinFrustum(frustum, seen);
    state.counters["seen"] = double(seen.size());
}
BENCHMARK(frustumInOctree);

void frustumByPlainWalk(benchmark::State& state) {
    Engine engine;
    const Frustum frustum = cameraOverTheHills()->frustum();
    const auto boxes = scatter(40000, 1000);
    std::vector<const Box*> seen;
    for (auto _ : state) {
        seen.clear();
        for (const Box& box : boxes)
            if (frustum.sees(box)) seen.push_back(&box);
    }
    state.counters["seen"] = double(seen.size());
}
BENCHMARK(frustumByPlainWalk);

void loaderPass(benchmark::State& state) {
    Engine engine;
    CameraManager::instance()->SetMainCamera(cameraOverTheHills());
    auto scenery = SceneObject::create("scenery")->add<SceneEnvironmentManager>();
    for (const Box& box : scatter(state.range(), 200)) {
        auto& lamp = scenery->StaticLights.emplace_back();
        lamp.iid = std::to_string(scenery->StaticLights.size());
        lamp.bounds = box;
    }
    scenery->BuildTree();
    scenery->RequestFirstLoading();
    scenery->DoneFirstLoading();
    for (auto _ : state) engine.frame(0.2f);
    state.SetComplexityN(state.range());
}
BENCHMARK(loaderPass)->RangeMultiplier(4)->Range(1000, 40000)->Complexity(benchmark::oN);

}  // namespace
}  // namespace halvard
