// A frame with 300 walking monsters, not drawn, beside one in which the same bodies are walked by the least
// code that can do it.

#include <benchmark/benchmark.h>

#include <random>

#include "client/assets/ObjectPoolManager.h"
#include "client/game/store/NetData.h"
#include "client/services/LoopUpdater.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"
#include "practice/gallery/BuiltContent.h"

namespace halvard {
namespace {

// Times a frame of a sixtieth of a second in which 300 wolves walk between random places, once
// with bare bodies and once with the client's units. WalkersField provides the content, a main
// camera and a flat ground with its navigation mesh. Bare walkers are moved by their own step
// before the frame, while units move within it. In both cases a walker at the end of its path gets
// a new goal, so the walking goes on.
constexpr uint32_t walkerCount = 300;

struct WalkersField {
    Engine engine;
    // A fixed seed, so that every run draws the same places.
    std::mt19937 random{1};
    Ref<Camera> camera = SceneObject::create("camera")->add<Camera>();

    WalkersField() {
        LoopUpdater::Initialize();
        gallery::mountContent();
        gallery::loadBuiltTables();
        camera->main = true;
        const auto ground = SceneObject::create("ground");
        ground->add<BoxCollider>()->setSize({100, 0.1f, 100});
        ground->add<NavSurface>()->mesh = new NavMesh("ground", bakeNavMesh(*ground));
    }
    Vec3 somewhere() {
        // The ground reaches 50 units from the middle, so goals stay 5 units inside its edge.
        std::uniform_real_distribution<float> across(-45, 45);
        return {across(random), 0, across(random)};
    }
};

struct BareWalker {
    Ref<NavAgent> agent;
    // Held by pointer, so that the group stays at its address when the vector of walkers grows.
    std::unique_ptr<CullingGroup> group = std::make_unique<CullingGroup>();
    std::vector<Vec3> corners = {};
    size_t next = 0;

    void step(WalkersField& field) {
        SceneObject& object = *agent->object();
        // Also true at the first step, when there are no corners yet. If there is still none after
        // asking, no path was found, and the walker stands still until the next frame.
        if (next >= corners.size()) next = agent->path(field.somewhere(), corners);
        if (next >= corners.size()) return;
        Vec3 place = moveTowards(object.position(), corners[next], 5 * Time::smoothFrame());
        if (nearlyEqual(place, corners[next])) ++next;
        // Without ground within reach it keeps the height of its path.
        if (const auto ground = nearestGround(place, 3)) place.y = ground->y;
        // Turns before it moves, because the direction is the difference between the new place and
        // the old one. After the move that would be zero.
        object.setRotation(slerp(object.rotation(), lookRotation(place - object.position()), 0.2f));
        object.setPosition(place);
    }
};

void bareWalkersFrame(benchmark::State& state) {
    WalkersField field;
    std::vector<BareWalker> walkers;
    while (walkers.size() < walkerCount) {
        const auto body = ObjectPoolManager::Instance().Allocate("monsters/w_types", "Mc_Wolf_001_lod0");
        body->setPosition(field.somewhere());
        body->add<BoxCollider>();
        body->get<Animator>()->culling = Animator::Culling::OnlyVisible;
        body->get<Animator>()->play("Run");
        const auto& walker = walkers.emplace_back(BareWalker{body->add<NavAgent>()});
        walker.group->camera = field.camera;
        walker.group->setSpheres({{body->position(), 1}});
    }
    for (auto _ : state) {
        for (BareWalker& walker : walkers) walker.step(field);
        field.engine.frame(1 / 60.f);
    }
}
BENCHMARK(bareWalkersFrame)->Unit(benchmark::kMillisecond);

void walkingUnitsFrame(benchmark::State& state) {
    WalkersField field;
    const auto units = CharacterMgr::instance();
    for (uint32_t suid = 100; suid < 100 + walkerCount; ++suid) {
        const auto wolf = makeRec<UnitInfo>();
        wolf->Suid = suid;
        wolf->Cid = 14001;
        wolf->UnitType = uint32_t(eUnitType::Enemy);
        wolf->MoveSpeed = 500;
        wolf->Positioninfo = makeRec<PositionInfo>();
        units->Realize(wolf);
    }
    // Realized units are not ready at once. Frames run until the last of the list is usable, and
    // only then are they placed and set walking.
    const auto& wolves = units->InstantiatedEnemies();
    while (!wolves.back()->Usable()) field.engine.frame(0.1f);
    for (const auto& wolf : wolves) {
        wolf->movement.SetUpdatePos(field.somewhere());
        wolf->ChangeState(UnitState::Move);
    }
    // Five seconds of game time.
    for (int frame = 0; frame < 20; ++frame) field.engine.frame(0.25f);  // until all have dissolved in

    for (auto _ : state) {
        // Finding a new path belongs to the measured time, as it does for the bare walkers.
        for (const auto& wolf : wolves)
            if (!wolf->movement.CheckPathAvailable()) wolf->movement.CalculatePath(field.somewhere());
        field.engine.frame(1 / 60.f);
    }
}
BENCHMARK(walkingUnitsFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
