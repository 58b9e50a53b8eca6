// The world's questions, beside the same work done without the layer.

#include <benchmark/benchmark.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <cfloat>
#include <random>

#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/CullingGroup.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

// A stage of 200 x 200 units with some houses.
struct Stage {
    static constexpr float half = 100;

    Engine engine;
    Ref<SceneObject> root = SceneObject::create("stage");
    // The seed is fixed, so each Stage with the same number of houses gets the same boxes and
    // places. A benchmark and its counterpart thus answer the same questions.
    std::mt19937 random{1};
    std::string bytes;
    std::vector<Vec3> places;  // on the ground

    explicit Stage(int houses = 150) {
        // One unit thick and centred half a unit down, which puts its upper side at height 0.
        addBox({0, -0.5f, 0}, {2 * half, 1, 2 * half});
        for (int i = 0; i < houses; ++i)
            addBox(somewhere(), {2 + upTo(6), 4, 2 + upTo(6)})->add<NavArea>()->area = -1;
        // The boxes and their areas have to be complete before baking, and the surface has to
        // carry the mesh before nearestGround can find anything on it.
        bytes = bakeNavMesh(*root);
        root->add<NavSurface>()->mesh = new NavMesh("stage", bytes);
        // A spot with no ground near is dropped and another drawn, until there are exactly 256.
        while (places.size() < 256)
            if (auto place = nearestGround(somewhere(), 3)) places.push_back(*place);
    }

    float upTo(float most) { return std::uniform_real_distribution<float>(0, most)(random); }
    // Each coordinate falls between -95 and 95. The margin of 5 keeps even the widest house, 8
    // units across, on the ground.
    Vec3 somewhere() { return {upTo(2 * half - 10) - half + 5, 0, upTo(2 * half - 10) - half + 5}; }
    Vec3 onTheGround() { return places[random() % places.size()]; }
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
    std::vector<Vec3> corners;
    size_t next = 0;
    for (auto _ : state) {
        agent->object()->setPosition(stage.places[next++ % stage.places.size()]);
        // next has already moved on: the first path leads from place 0 to place 7, the second from
        // 1 to 14. Among 256 places start and goal never share an index, as 6 * next + 1 is odd.
        agent->path(stage.places[(next * 7) % stage.places.size()], corners);
        benchmark::DoNotOptimize(corners.data());
    }
}
BENCHMARK(pathThroughTheLayer);

void pathWithDetourAlone(benchmark::State& state) {
    Stage stage;
    dtNavMesh mesh;
    // With flags of 0 the mesh does not take over the bytes. They stay with the stage, which is
    // declared first and so outlives the mesh.
    mesh.init(reinterpret_cast<unsigned char*>(stage.bytes.data()), int(stage.bytes.size()), 0);
    dtNavMeshQuery query;
    query.init(&mesh, 2048);
    const dtQueryFilter filter;
    const float room[3] = {3, 3, 3};
    dtPolyRef way[512];
    Vec3 corners[512];
    size_t next = 0;
    for (auto _ : state) {
        const Vec3& from = stage.places[next++ % stage.places.size()];
        const Vec3& to = stage.places[(next * 7) % stage.places.size()];
        Vec3 start, end;
        dtPolyRef first = 0, last = 0;
        int length = 0, count = 0;
        // Both ends are first moved onto the mesh, since the search works from polygons and not
        // from free points.
        query.findNearestPoly(&from.x, room, &filter, &first, &start.x);
        query.findNearestPoly(&to.x, room, &filter, &last, &end.x);
        // As the layer does: a clear line needs no search.
        dtRaycastHit hit{};
        hit.path = way;
        hit.maxPath = 512;
        query.raycast(first, &start.x, &end.x, &filter, 0, &hit);
        // Detour reports this value when the ray meets no wall. The straight line is then the
        // path, and the iteration ends without a search.
        if (hit.t == FLT_MAX) continue;
        query.findPath(first, last, &start.x, &end.x, &filter, way, &length, 512);
        // findPath gives only the polygons to cross. This pulls a line tight through them and
        // writes its corners as packed floats, so Vec3 must be exactly three floats.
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
        // The ray runs level at 0.25, above the ground at 0 and below the tops of the boxes at
        // 0.5, so only the boxes can stop it.
        benchmark::DoNotOptimize(rayCast({from + Vec3(0, 0.25f, 0), to - from}));
    }
}
BENCHMARK(rayThroughBoxes)->Arg(5000);

// Draws from the same seed in the same order as rayThroughBoxes, so boxes and rays match, but each
// ray tests all the boxes in turn.
void rayAskingEveryBox(benchmark::State& state) {
    Stage stage(0);
    std::vector<Box> boxes;
    for (int i = 0; i < state.range(0); ++i) boxes.push_back(Box::around(stage.somewhere(), Vec3(1)));
    for (auto _ : state) {
        const Vec3 from = stage.somewhere();
        const Ray ray(from + Vec3(0, 0.25f, 0), stage.somewhere() - from);
        float nearest = endless;
        // A miss counts as endless and so leaves the nearest hit as it was.
        for (const Box& box : boxes) nearest = std::min(nearest, box.hitBy(ray).value_or(endless));
        benchmark::DoNotOptimize(nearest);
    }
}
BENCHMARK(rayAskingEveryBox)->Arg(5000);

// Walks its way again and again, at the height of the ground, as units do.
class Walker : public Component {
public:
    Stage* stage = nullptr;

    void onFrame() override {
        // True at the start, when the way is done, and when the last question gave fewer than two
        // corners; then the next frame asks anew.
        if (next_ >= corners_.size()) {
            object()->get<NavAgent>()->path(stage->onTheGround(), corners_);
            // Corner 0 is where the unit already stands.
            next_ = 1;
            return;
        }
        Vec3 place = moveTowards(object()->position(), corners_[next_], 5 * Time::smoothFrame());
        // Compared before the ground's height replaces y, which might otherwise keep the place
        // from ever matching the corner.
        if (nearlyEqual(place, corners_[next_])) ++next_;
        if (auto ground = nearestGround(place, 3)) place.y = ground->y;
        // The direction comes from the step, so the turn has to be worked out while the object is
        // still at its old position.
        object()->setRotation(slerp(object()->rotation(), lookRotation(place - object()->position()), 0.2f));
        object()->setPosition(place);
    }

private:
    std::vector<Vec3> corners_;
    size_t next_ = 0;
};

// Walkers and a HUD, to be compared with the 16.7 ms of a frame at 60 Hz: a quarter is what they may take.
void frameWithoutDrawing(benchmark::State& state) {
    Stage stage;
    AnimationClip walk{"Walk", 1, true, {{0.5f, "Step"}}, {}};
    // The tracks name the three children that each unit gets below.
    for (const char* bone : {"hips", "left", "right"})
        walk.tracks.push_back({bone, "localEuler.x", {{{0, 0, 0, 90}, {0.5f, 30, 0, 0}, {1, 0, -90, 0}}}});
    Ref<AnimationController> controller = new AnimationController("body", {{walk}, {}});
    auto camera = SceneObject::create("camera")->add<Camera>();
    std::vector<std::unique_ptr<CullingGroup>> groups;
    for (int i = 0; i < state.range(0); ++i) {
        auto unit = SceneObject::create("unit");
        unit->setPosition(stage.onTheGround());
        for (const char* bone : {"hips", "left", "right"}) SceneObject::create(bone, unit);
        unit->add<BoxCollider>();
        unit->add<NavAgent>();
        // Its onFrame needs the stage and the NavAgent on the same object, so both are in place
        // before the first frame.
        unit->add<Walker>()->stage = &stage;
        unit->add<Animator>()->controller = controller;
        groups.push_back(std::make_unique<CullingGroup>());
        groups.back()->camera = camera;
        groups.back()->setSpheres({{unit->position(), 1}});
    }
    auto screen = UiRoot::create();
    std::vector<Ref<Label>> labels;
    for (int i = 0; i < 500; ++i)
        labels.push_back(SceneObject::create("label", screen->object())->add<Label>());
    int count = 0;
    for (auto _ : state) {
        // The count runs on over the frames: 50 labels change in each, and after ten frames all
        // 500 have. The text is new each time, as label 7 shows 7 and then 507.
        for (int i = 0; i < 50; ++i, ++count) labels[size_t(count) % 500]->setText(std::to_string(count));
        stage.engine.frame(1 / 60.f);
    }
    using Counter = benchmark::Counter;
    // Inverted, this is the processor time for one second of play. A frame of 4 ms gives 4 ms * 60
    // = 0.24 s, just under the quarter.
    state.counters["perSecond"] = Counter(1 / 60.0, Counter::kIsIterationInvariantRate | Counter::kInvert);
}
BENCHMARK(frameWithoutDrawing)->Arg(300)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace halvard
