/*
 * Checks ray casts, sphere casts and overlap queries against box and mesh colliders. Most tests
 * place a few boxes, send a ray from the origin along z and compare the hits as text, which covers
 * the names, the distances and their order in one go. Others change colliders through their
 * object, parent, size or mesh and query again without a frame in between, because queries must
 * never answer from an outdated state.
 */
#include "engine/world/Collider.h"

#include <cmath>

#include "engine/world/Mesh.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct Colliders : EngineTest {
    Ref<BoxCollider> box(const char* name, Vec3 position, Vec3 size = Vec3(2), Vec3 euler = Vec3(0)) {
        auto object = SceneObject::create(name);
        object->setPosition(position);
        object->setEuler(euler);
        auto collider = object->add<BoxCollider>();
        collider->setSize(size);
        return collider;
    }

    // "wall 4" for a hit at that distance, nearest first.
    static std::string names(const std::vector<Hit>& hits) {
        std::string text;
        // Rounds to tenths and keeps three characters, so 3.586 reads "3.6" but 14 reads "14."
        // without its last digit.
        for (const Hit& hit : hits)
            text += (text.empty() ? "" : ", ") + hit.collider->object()->name() + " " +
                    std::to_string(std::lround(hit.distance * 10) / 10.0).substr(0, 3);
        return text;
    }
};

const Ray forward({0, 0, 0}, {0, 0, 1});

TEST_F(Colliders, RaysHitTurnedAndScaledBoxes) {
    struct Case {
        const char* what;
        Vec3 position, size, euler;
        const char* hit;
    };
    // Turned by 45 degrees, the box reaches 1.414 from its centre, so its corner is hit at 5 -
    // 1.414 = 3.6. Moved aside by 1.3, that leaves 0.114 across the ray, which meets the slanted
    // side at 4.9. A ray along a face counts as a hit, one that starts inside does not.
    for (const Case& c : {
             Case{"ahead", {0, 0, 5}, {2, 2, 2}, {0, 0, 0}, "box 4.0"},
             Case{"at its side", {1, 0, 5}, {2, 2, 2}, {0, 0, 0}, "box 4.0"},
             Case{"beside", {1.1f, 0, 5}, {2, 2, 2}, {0, 0, 0}, ""},
             Case{"behind", {0, 0, -5}, {2, 2, 2}, {0, 0, 0}, ""},
             Case{"turned, corner first", {0, 0, 5}, {2, 2, 2}, {0, 45, 0}, "box 3.6"},
             Case{"turned into the way", {1.3f, 0, 5}, {2, 2, 2}, {0, 45, 0}, "box 4.9"},
             Case{"flat", {0, 0, 5}, {2, 2, 0}, {0, 0, 0}, "box 5.0"},
             Case{"holds the start", {0, 0, 0.5f}, {2, 2, 2}, {0, 0, 0}, ""},
             Case{"hidden far away", {99999, 99999, 99999}, {2, 2, 2}, {0, 0, 0}, ""},
         }) {
        auto collider = box("box", c.position, c.size, c.euler);
        EXPECT_EQ(names(rayCastAll(forward)), c.hit) << c.what;
        // Removed at once, so that the next case meets only its own box.
        destroyNow(collider->object());
    }
}

TEST_F(Colliders, QueriesFollowMovesAtOnce) {
    auto parent = SceneObject::create("parent");
    auto wall = box("wall", {0, 0, 5});
    wall->object()->setParent(parent);
    EXPECT_EQ(names(rayCastAll(forward)), "wall 4.0");
    parent->setPosition({0, 0, 2});
    EXPECT_EQ(names(rayCastAll(forward)), "wall 6.0");
    wall->setSize({2, 2, 4});
    // The centre is at 2 + 5 = 7 and the wall is now 4 deep, so its face is at 5.
    EXPECT_EQ(names(rayCastAll(forward)), "wall 5.0");
    parent->setLocalScale(Vec3(2));  // 12 away, 8 deep
    EXPECT_EQ(names(rayCastAll(forward)), "wall 8.0");
    EXPECT_EQ(wall->worldBounds().size(), Vec3(4, 4, 8));
}

TEST_F(Colliders, HitsAreSortedAndFiltered) {
    auto far = box("far", {0, 0, 15}), near = box("near", {0, 0, 5}), middle = box("middle", {0, 0, 10});
    middle->object()->layer = 17;
    EXPECT_EQ(names(rayCastAll(forward)), "near 4.0, middle 9.0, far 14.");
    EXPECT_EQ(names(rayCastAll(forward, 10)), "near 4.0, middle 9.0");
    EXPECT_EQ(names(rayCastAll(forward, endless, layerBit(17))), "middle 9.0");
    // A layer of -1 yields a mask that matches nothing.
    EXPECT_EQ(names(rayCastAll(forward, endless, layerBit(-1))), "");
    EXPECT_EQ(rayCast(forward)->collider, near);
    EXPECT_EQ(rayCast(forward)->normal, Vec3(0, 0, -1));

    near->setEnabled(false);
    far->object()->setActive(false);
    EXPECT_EQ(names(rayCastAll(forward)), "middle 9.0");
    // A disabled collider also refuses a ray that is sent to it directly.
    EXPECT_FALSE(near->rayCast(forward));
    EXPECT_TRUE(middle->rayCast(forward));
}

TEST_F(Colliders, MeshesAreHitOnBothSides) {
    // Hills of triangles, so that the search tree has some depth.
    MeshData data;
    constexpr uint32_t side = 20;
    for (uint32_t z = 0; z < side; ++z)
        for (uint32_t x = 0; x < side; ++x) {
            // The heights alternate between 0 and 1 like a chessboard: 1 where x + z is odd.
            data.vertices.push_back({x, (x + z) % 2, z});
            // The first row and column have no cell behind them. Each later vertex closes a cell
            // of two triangles with its three earlier neighbours.
            if (x == 0 || z == 0) continue;
            uint32_t last = z * side + x;
            for (uint32_t corner : {last - side - 1, last - 1, last, last - side - 1, last, last - side})
                data.triangles.push_back(corner);
        }
    auto ground = SceneObject::create("ground");
    Ref<Mesh> mesh = new Mesh("hills", data);
    ground->add<MeshCollider>()->setMesh(mesh);

    // 7 + 7 is even, so the ground is at 0. At 8 and 7 it is at 1: 4 away from above, 6 from
    // below.
    EXPECT_EQ(names(rayCastAll({{7, 5, 7}, {0, -1, 0}})), "ground 5.0");
    EXPECT_EQ(names(rayCastAll({{8, 5, 7}, {0, -1, 0}})), "ground 4.0");
    EXPECT_EQ(names(rayCastAll({{8, -5, 7}, {0, 1, 0}})), "ground 6.0");
    EXPECT_EQ(names(rayCastAll({{30, 5, 7}, {0, -1, 0}})), "");
    // Aims inside a triangle, not at a vertex. The normal faces the side the ray comes from.
    EXPECT_GT(rayCast({{7.3f, 5, 7.2f}, {0, -1, 0}})->normal.y, 0);
    EXPECT_LT(rayCast({{7.3f, -5, 7.2f}, {0, 1, 0}})->normal.y, 0);
    // The sphere rests on the peak with its centre at 1.5, having moved 5 - 1.5 = 3.5.
    EXPECT_EQ(names(sphereCastAll({{8, 5, 7}, {0, -1, 0}}, 0.5f, 10)), "ground 3.5");

    mesh->set(boxMesh(Vec3(2)));
    // The old hills were at 0 here. The box's top at 1 shows that the collider follows its mesh
    // without being given it anew.
    EXPECT_EQ(names(rayCastAll({{0, 5, 0}, {0, -1, 0}})), "ground 4.0");
}

TEST_F(Colliders, SpheresStopWhereTheyTouch) {
    box("wall", {0, 0, 5});
    box("beside", {0.9f, 0, 0}, {1, 1, 1});  // touches the sphere at the start
    EXPECT_EQ(names(sphereCastAll(forward, 0.5f, 10)), "wall 3.5");
    EXPECT_EQ(names(sphereCastAll(forward, 0.5f, 3)), "");
    // The wall ends at x = 1, 0.4 beside the path, so the sphere touches the edge sqrt(0.25 -
    // 0.16) = 0.3 before the wall's face at 4.
    EXPECT_EQ(names(sphereCastAll({{1.4f, 0, 0}, {0, 0, 1}}, 0.5f, 10)), "wall 3.7");  // its edge
    EXPECT_EQ(names(sphereCastAll({{-1.6f, 0, 0}, {0, 0, 1}}, 0.5f, 10)), "");
    EXPECT_EQ(overlapSphere({0, 0, 3.5f}, 0.6f).size(), 1u);
    EXPECT_EQ(overlapSphere({0, 0, 3.5f}, 0.4f).size(), 0u);
}

TEST_F(Colliders, AmongManyEachChangeIsSeenAtOnce) {
    std::vector<Ref<BoxCollider>> row;
    for (int i = 0; i < 100; ++i) row.push_back(box("box", {10 * i, 50, 0}));
    const auto cart = SceneObject::create("cart");
    row[1]->object()->setParent(cart);
    const auto sheet = SceneObject::create("sheet")->add<MeshCollider>();
    sheet->setMesh(new Mesh("sheet", boxMesh(Vec3(0.1f))));
    // Runs at height 1, below the row at 50 and above the tiny sheet, so it hits nothing at first.
    // Each change then brings one more collider into its way.
    const Ray ray({-20, 1, 0}, {1, 0, 0});

    const std::function<void()> changes[] = {
        [&] {
            row[0]->object()->setPosition({-9, 1, 0});
        },
        [&] {
            cart->setPosition({0, -49, 0});
        },
        [&] {
            row[2]->setSize({2, 200, 2});
        },
        [&] { sheet->mesh()->set(boxMesh(Vec3(4))); },
    };
    size_t hits = 0;
    for (const auto& change : changes) {
        frames(100);  // all come to rest
        // The count must also survive the rest, not just the moment after a change.
        EXPECT_EQ(rayCastAll(ray).size(), hits);
        change();
        EXPECT_EQ(rayCastAll(ray).size(), ++hits);
    }
    destroyNow(row[9]->object());
    row[8]->setEnabled(false);
    // The boxes at 70, 80 and 90 are within reach. With two of them gone, only the one at 70 is
    // left.
    EXPECT_EQ(overlapSphere({80, 50, 0}, 12).size(), 1u);
}

}  // namespace
}  // namespace halvard
