// The world's questions, beside the same work done without the layer.

#include <benchmark/benchmark.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <random>

#include "engine/core/Engine.h"
#include "engine/world/Collider.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

// A stage of 200 x 200 units with some houses.
struct Stage {
    static constexpr float half = 100;

    Engine engine;
    Ref<SceneObject> root = SceneObject::create("stage");
    std::mt19937 random{1};
    std::string bytes;

    explicit Stage(int houses = 150) {
        addBox({0, -0.5f, 0}, {2 * half, 1, 2 * half});
        for (int i = 0; i < houses; ++i)
            addBox(somewhere(), {2 + upTo(6), 4, 2 + upTo(6)})->add<NavArea>()->area = -1;
        bytes = bakeNavMesh(*root);
        root->add<NavSurface>()->mesh = new NavMesh("stage", bytes);
    }

    float upTo(float most) { return std::uniform_real_distribution<float>(0, most)(random); }
    Vec3 somewhere() { return {upTo(2 * half - 10) - half + 5, 0, upTo(2 * half - 10) - half + 5}; }
    Vec3 onTheGround() {
        std::optional<Vec3> place;
        while (!place) place = nearestGround(somewhere(), 3);
        return *place;
    }
    Ref<SceneObject> addBox(Vec3 position, Vec3 size) {
        auto object = SceneObject::create("box", root);
        object->setPosition(position);
        object->add<BoxCollider>()->setSize(size);
        return object;
    }
};

void pathThroughTheLayer(benchmark::State& state) {
    Stage stage;
    auto agent = SceneObject::create("unit")->add<NavAgent>();
    std::vector<Vec3> places, corners;
    for (int i = 0; i < 256; ++i) places.push_back(stage.onTheGround());
    size_t next = 0;
    for (auto _ : state) {
        agent->object()->setPosition(places[next++ % places.size()]);
        agent->path(places[(next * 7) % places.size()], corners);
        benchmark::DoNotOptimize(corners.data());
    }
}
BENCHMARK(pathThroughTheLayer);

void pathWithDetourAlone(benchmark::State& state) {
    Stage stage;
    std::vector<Vec3> places;
    for (int i = 0; i < 256; ++i) places.push_back(stage.onTheGround());
    dtNavMesh mesh;
    mesh.init(reinterpret_cast<unsigned char*>(stage.bytes.data()), int(stage.bytes.size()), 0);
    dtNavMeshQuery query;
    query.init(&mesh, 2048);
    const dtQueryFilter filter;
    const float room[3] = {3, 3, 3};
    dtPolyRef way[512];
    Vec3 corners[512];
    size_t next = 0;
    for (auto _ : state) {
        const Vec3& from = places[next++ % places.size()];
        const Vec3& to = places[(next * 7) % places.size()];
        Vec3 start, end;
        dtPolyRef first = 0, last = 0;
        int length = 0, count = 0;
        query.findNearestPoly(&from.x, room, &filter, &first, &start.x);
        query.findNearestPoly(&to.x, room, &filter, &last, &end.x);
        query.findPath(first, last, &start.x, &end.x, &filter, way, &length, 512);
        query.findStraightPath(&start.x, &end.x, way, length, &corners[0].x, nullptr, nullptr, &count, 512);
        benchmark::DoNotOptimize(corners);
    }
}
BENCHMARK(pathWithDetourAlone);

void rayThroughBoxes(benchmark::State& state) {
    Stage stage(0);
    for (int i = 0; i < state.range(0); ++i) stage.addBox(stage.somewhere(), Vec3(1));
    for (auto _ : state) {
        Vec3 from = stage.somewhere(), to = stage.somewhere();
        benchmark::DoNotOptimize(rayCast({from + Vec3(0, 1, 0), to - from}));
    }
}
BENCHMARK(rayThroughBoxes)->Arg(5000);

}  // namespace
}  // namespace halvard
