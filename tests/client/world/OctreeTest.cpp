/*
 * Tests the octree against a plain map of the same boxes, asking both for what overlaps a box,
 * meets a ray or lies in a frustum. The comparison runs once the tree has grown and again while it
 * is emptied, with tight and with loose nodes. A second test covers arguments that the tree
 * adjusts or refuses.
 */
#include <random>

#include "client/world/scenery/BoundsOctree.h"
#include "engine/world/Camera.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using Octree = EngineTest;

TEST_F(Octree, FindsWhatAPlainWalkFindsWhileItGrowsAndShrinks) {
    const Box area = Box::around({10, 0, 10}, Vec3(60));
    const Ray ray({-90, 1, 0}, {1, 0, 0.1f});
    const Frustum frustum = SceneObject::create("eye")->add<Camera>()->frustum();
    for (float looseness : {1.f, 1.5f}) {
        std::mt19937 dice(1);
        auto random = [&](float range) { return std::uniform_real_distribution(-range, range)(dice); };
        BoundsOctree<int> tree(32, Vec3(0), 2, looseness);
        std::map<int, Box> boxes;
        auto check = [&] {
            auto same = [&](std::vector<int> found, auto meets) {
                std::vector<int> expected;
                for (const auto& [id, box] : boxes)
                    if (meets(box)) expected.push_back(id);
                std::ranges::sort(found);
                EXPECT_EQ(found, expected);
            };
            // The -1 stands for an old result: the query has to replace what the list holds, or
            // the comparison fails.
            std::vector<int> overlapping, hit, seen{-1};
            tree.GetColliding(overlapping, area);
            tree.GetColliding(hit, ray, 120);
            tree.GetWithinFrustum(frustum, seen);
            same(overlapping, [&](const Box& box) { return box.overlaps(area); });
            // A miss counts as 999, beyond the reach of 120.
            same(hit, [&](const Box& box) { return box.hitBy(ray).value_or(999) <= 120; });
            same(seen, [&](const Box& box) { return frustum.sees(box); });
            EXPECT_EQ(tree.IsColliding(ray, 120), !hit.empty());
            EXPECT_EQ(tree.Count(), boxes.size());
        };
        for (int id = 0; id < 400; ++id) {
            // The first 20 boxes lie near the middle and stay to the end; the others spread far
            // beyond the first size of 32, so the tree must grow for them and can shrink without
            // them.
            const float range = id < 20 ? 6 : 100;
            tree.Add(id,
                     boxes[id] = Box::around({random(range), random(5), random(range)}, Vec3(4 + random(3))));
        }
        check();
        const float grown = tree.GetMaxBounds().size().x;
        for (int id = 399; id >= 20; --id) {
            EXPECT_TRUE(id % 2 ? tree.Remove(id) : tree.Remove(id, boxes[id]));
            boxes.erase(id);
            // Compares at the ids 305, 210, 115 and 20.
            if (id % 95 == 20) check();
        }
        EXPECT_FALSE(tree.Remove(399));
        EXPECT_LT(tree.GetMaxBounds().size().x, grown);
    }
}

TEST_F(Octree, RefusesWhatLiesNowhere) {
    expectLog("Was: 64 Adjusted to: 32");
    BoundsOctree<int> tree(32, Vec3(0), 64, 1);
    expectLog("Aborted Add operation");
    tree.Add(1, Box::around(Vec3(1e12f), Vec3(1)));
    EXPECT_EQ(tree.Count(), 0u);
}

}  // namespace
}  // namespace halvard
