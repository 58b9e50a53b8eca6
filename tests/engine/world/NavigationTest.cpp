/*
 * Checks navigation from baking to walking. Boxes are placed below a stage, baked into a mesh that
 * is attached to the same stage, and then queried for the nearest ground, paths, edges and agent
 * movement, so the boxes must be in place before the baking. Further tests bake packed scenes from
 * their text and feed in meshes with altered bytes, which have to be refused or at least must not
 * trap a search.
 */
#include "engine/world/Navigation.h"

#include <recastnavigation/DetourNavMesh.h>

#include <glm/geometric.hpp>

#include "engine/world/Collider.h"
#include "engine/world/NavBaker.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct Navigation : EngineTest {
    Ref<SceneObject> stage = SceneObject::create("stage");
    Ref<NavAgent> agent = SceneObject::create("unit")->add<NavAgent>();
    std::vector<Vec3> corners;

    Ref<SceneObject> box(Vec3 center, Vec3 size, int area = 0, Vec3 euler = Vec3(0)) {
        auto object = SceneObject::create("box", stage);
        object->setPosition(center);
        object->setEuler(euler);
        object->add<BoxCollider>()->setSize(size);
        // Area 0 needs no component. An area of -1 makes the box an obstacle that cannot be walked
        // on.
        if (area) object->add<NavArea>()->area = area;
        return object;
    }
    void bake() {
        NavBake plain;
        plain.agentRadius = 0;  // so that corners stay corners
        stage->getOrAdd<NavSurface>()->mesh = new NavMesh("stage", bakeNavMesh(*stage, plain));
    }
    bool path(Vec3 from, Vec3 to) {
        // Paths start where the agent stands, so it is moved there first.
        agent->object()->setPosition(from);
        return agent->path(to, corners);
    }
};

TEST_F(Navigation, NearestGroundCountsStraightDistance) {
    box({0, -0.5f, 0}, {40, 1, 40});
    box({30, -0.5f, 0}, {10, 1, 40}, 3);
    box({0, 0, 60}, {40, 1, 40}, 0, {20, 0, 0});
    box({10, 1, 10}, {8, 2, 8}, -1);
    bake();
    struct Case {
        const char* what;
        Vec3 point;
        float distance;
        int areas;
        std::optional<Vec3> found;
    };
    // The areas are a mask: 9 is areas 0 and 3, 8 only area 3, 1 only area 0. The point beyond the
    // corner is within 3 on each axis, but sqrt(2.5 * 2.5 + 2 * 2) = 3.2 away. On the slope the
    // point straight below counts, at 0.5 / cos 20 = 0.532. Inside the obstacle the nearest ground
    // is 4 away.
    for (const Case& c : {
             Case{"within reach", {0, 2.9f, 0}, 3, 9, Vec3(0)},
             Case{"too far above", {0, 3.1f, 0}, 3, 9, {}},
             Case{"too far in the corner of the box around", {0, -2.5f, 22}, 3, 9, {}},
             Case{"below", {5, -1, 5}, 3, 9, Vec3(5, 0, 5)},
             Case{"hardly above", {5, 0.05f, 5}, 0.1f, 9, Vec3(5, 0, 5)},
             Case{"on a slope", {0, 2, 60}, 3, 9, Vec3(0, 0.532f, 60)},
             Case{"other area", {30, 1, 0}, 3, 8, Vec3(30, 0, 0)},
             Case{"unwanted area", {30, 1, 0}, 3, 1, {}},
             Case{"all areas", {30, 1, 0}, 3, allAreas, Vec3(30, 0, 0)},
             Case{"inside an obstacle", {10, 0, 10}, 3, 9, {}},
             Case{"hidden far away", {99999, 99999, 99999}, 100, 9, {}},
         }) {
        SCOPED_TRACE(c.what);
        auto found = nearestGround(c.point, c.distance, c.areas);
        EXPECT_EQ(bool(found), bool(c.found));
        // The fallback keeps the comparison valid when nothing is found. The line before reports a
        // missing or unexpected result.
        EXPECT_LT(glm::distance(found.value_or(Vec3(0)), c.found.value_or(Vec3(0))), 0.01f);
    }
}

TEST_F(Navigation, PathsTurnOnlyAtObstacles) {
    box({0, -0.5f, 0}, {40, 1, 40});
    box({-5, 1, 0}, {30, 4, 2}, -1);   // a wall from the left side with a way around its right end
    box({0, 4.5f, 0}, {40, 1, 40});    // another floor above
    box({60, -0.5f, 0}, {40, 1, 40});  // beyond a gap
    bake();
    struct Case {
        const char* what;
        Vec3 from, to;
        size_t corners;  // 3 for any turns
        Vec3 last;
    };
    // The wall spans x from -20 to 10, so the way leads around x = 10. Goals that cannot be
    // reached still give a path, to the closest ground: the edge at x = 20 for the island, the
    // ground below for the upper floor.
    for (const Case& c : {
             Case{"open way", {-10, 0, -10}, {15, 0, -5}, 2, {15, 0, -5}},
             Case{"no way at all", {5, 0, 5}, {5, 0, 5}, 1, {5, 0, 5}},
             Case{"around the wall", {0, 0, -10}, {0, 0, 10}, 3, {0, 0, 10}},
             Case{"from above the ground", {0, 2, -10}, {10, 1, -10}, 2, {10, 0, -10}},
             Case{"to the island", {0, 0, -10}, {45, 0, -10}, 2, {20, 0, -10}},
             Case{"to the floor above", {0, 0, -10}, {10, 5, -10}, 2, {10, 0, -10}},
         }) {
        SCOPED_TRACE(c.what);
        EXPECT_TRUE(path(c.from, c.to));
        // The number of turns depends on how the mesh was divided, so anything from 3 upwards
        // counts as 3.
        EXPECT_EQ(std::min(corners.size(), size_t(3)), c.corners);
        EXPECT_LT(glm::distance(corners.back(), c.last), 0.4f);
    }

    // The ground ends at z = 20. A start or a goal 10 beyond it gives no path at all.
    EXPECT_FALSE(path({0, 0, 30}, {0, 0, 10}));
    EXPECT_FALSE(path({0, 0, 10}, {0, 0, 30}));
    agent->setEnabled(false);
    EXPECT_FALSE(path({0, 0, 10}, {5, 0, 10}));
    // A failed search also clears the corners of the one before.
    EXPECT_TRUE(corners.empty());
}

TEST_F(Navigation, AgentsMoveAlongTheGround) {
    box({0, 0, 0}, {40, 1, 40}, 0, {-20, 0, 0});
    bake();
    agent->object()->setPosition({0, 0.5f, 0});
    agent->move({0, 0, 5});
    // The movement is level, the height comes from the ground: 0.532 + 5 * tan 20 = 2.35.
    EXPECT_LT(glm::distance(agent->object()->position(), {0, 2.35f, 5}), 0.02f);
    agent->move({100, 0, 0});
    EXPECT_NEAR(agent->object()->position().x, 20, 0.4f);
    auto edge = nearestGroundEdge(agent->object()->position());
    ASSERT_TRUE(edge);
    EXPECT_LT(edge->distance, 0.1f);
    // Asks from a point on the edge itself, where hardly any distance is left to take a direction
    // from. A normal that is not a number would fail the comparison too.
    EXPECT_LE(glm::length(nearestGroundEdge(edge->point)->normal), 1.01f);
}

TEST_F(Navigation, PackedScenesGetTheMeshesThatTheyName) {
    std::map<std::string, std::string> assets{
        {"maps/Town.scene",
         R"({"name": "Town", "components": [{"class": "NavSurface", "mesh": "Town.nav"}], "children": [
            {"name": "hut", "components": [{"class": "BoxCollider", "size": [5, 5, 5]}, {"class": "NavArea", "area": -1}]},
            {"name": "nav_ground", "components": [{"class": "OnlyInTheGame", "speed": 3},
                                                  {"class": "MeshCollider", "mesh": "field"}]}]})"},
        {"maps/field.mesh", R"({"box": [50, 0.1, 50]})"},
        {"maps/Sky.scene", R"({"name": "Sky"})"},
    };
    ASSERT_TRUE(bakeMissingNavMeshes(assets));
    ASSERT_TRUE(assets.contains("maps/Town.nav"));
    // Three assets and the one baked mesh: the scene without a surface gets none. The component of
    // an unknown class must not stop the baking.
    EXPECT_EQ(assets.size(), 4u);
    stage->add<NavSurface>()->mesh = new NavMesh("Town", assets["maps/Town.nav"]);
    EXPECT_TRUE(nearestGround({20, 1, 0}, 3));
    // The hut covers 2.5 to each side of the middle, so the ground begins beyond the reach of 2.
    EXPECT_FALSE(nearestGround({0, 0, 0}, 2));

    expectLog("There is no ground to bake");
    assets = {
        {"Sea.scene", R"({"name": "Sea", "components": [{"class": "NavSurface", "mesh": "Sea.nav"}]})"}};
    EXPECT_FALSE(bakeMissingNavMeshes(assets));
}

TEST_F(Navigation, DamagedMeshesAreNoGround) {
    box({0, -0.5f, 0}, {40, 1, 40});
    std::string bytes = bakeNavMesh(*stage);
    expectLog("The navigation mesh stage is damaged");
    // Too short for a header, cut off early, cut off just before the end, and shifted by one byte.
    for (const std::string& broken :
         {std::string("x"), bytes.substr(0, 50), bytes.substr(0, bytes.size() - 4), "x" + bytes}) {
        stage->getOrAdd<NavSurface>()->mesh = new NavMesh("stage", broken);
        EXPECT_FALSE(nearestGround({0, 0, 0}, 3));
    }
    expectLog("There is no ground to bake in unit");
    EXPECT_EQ(bakeNavMesh(*agent->object()), "");
}

TEST_F(Navigation, MeshesThatPointBeyondThemselvesAreDamaged) {
    box({0, -0.5f, 0}, {40, 1, 40});
    // The obstacle splits the ground into several polygons, so that there are neighbours to
    // damage.
    box({0, 1, 0}, {5, 4, 5}, -1);
    const std::string good = bakeNavMesh(*stage);
    using Damage = void (*)(const dtMeshTile& tile);
    // Each case breaks one value in the first tile. In the search tree a negative number is a jump
    // and any other the index of a polygon, so the branch and the leaf damage different uses of
    // the same field.
    for (const auto& [what, damage] : {
             std::pair<const char*, Damage>{"corners", [](auto& tile) { tile.polys->vertCount = 14; }},
             {"a corner", [](auto& tile) { tile.polys->verts[2] = 5000; }},
             {"a neighbour", [](auto& tile) { tile.polys->neis[0] = 5000; }},
             {"a connection", [](auto& tile) { tile.polys->setType(DT_POLYTYPE_OFFMESH_CONNECTION); }},
             {"a place", [](auto& tile) { tile.verts[4] = NAN; }},
             {"the size", [](auto& tile) { tile.header->bmax[0] = tile.header->bmin[0]; }},
             {"details", [](auto& tile) { tile.detailMeshes->triBase = ~0u; }},
             {"no details", [](auto& tile) { tile.detailMeshes->triCount = 0; }},
             {"a detail's corner", [](auto& tile) { tile.detailTris[1] = 255; }},
             {"a branch", [](auto& tile) { tile.bvTree->i = INT_MIN; }},
             {"a leaf", [](auto& tile) { tile.bvTree->i = 5000; }},
         }) {
        SCOPED_TRACE(what);
        // A fresh copy for each case, so that the damages do not add up.
        std::string bytes = good;
        dtNavMesh mesh;
        // Detour works on the buffer it is given instead of copying it, and without flags does not
        // free it. Changes made through the tile therefore end up in the bytes.
        mesh.init(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size()), 0);
        damage(*std::as_const(mesh).getTile(0));
        expectLog("The navigation mesh stage is damaged");
        EXPECT_FALSE(Ref(new NavMesh("stage", bytes))->ground());
    }
}

TEST_F(Navigation, WaysEndAlsoWhereNeighboursContradictEachOther) {
    box({0, -0.5f, 0}, {40, 1, 40});
    box({0, 1, 0}, {5, 4, 5}, -1);
    std::string bytes = bakeNavMesh(*stage);
    dtNavMesh mesh;
    mesh.init(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size()), 0);
    const dtMeshTile& tile = *std::as_const(mesh).getTile(0);
    // Neighbours are stored as index + 1, with 0 for none, so i + 1 points back at the polygon
    // itself. These numbers are all in range, so the mesh is accepted and the search itself has to
    // come to an end.
    for (int i = 0; i < tile.header->polyCount; ++i)  // each is its own neighbour on all sides
        std::fill_n(tile.polys[i].neis, tile.polys[i].vertCount, i + 1);
    stage->getOrAdd<NavSurface>()->mesh = new NavMesh("stage", bytes);
    EXPECT_TRUE(path({-15, 0, -15}, {15, 0, 15}));
}

}  // namespace
}  // namespace halvard
