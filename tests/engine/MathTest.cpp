/*
 * Checks rotations, steps towards a target, rounding and layer masks with values worked out by
 * hand. Angles are in degrees, forward is (0, 0, 1), and a positive turn about x points it
 * downwards. Many cases sit at the edges: no direction, no distance, numbers too large for an int
 * and names that no layer has.
 */
#include "engine/core/Math.h"

#include <gtest/gtest.h>

#include <climits>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/Layers.h"

namespace halvard {
namespace {

TEST(Math, AnglesTurnAboutZThenXThenY) {
    struct Case {
        Vec3 degrees, forward, readBack;
    };
    for (const Case& c : {
             Case{{0, 90, 0}, {1, 0, 0}, {0, 90, 0}},                     // to the right
             Case{{80, 0, 0}, {0, -0.9848078f, 0.1736482f}, {80, 0, 0}},  // down
             Case{{-30, 0, 0}, {0, 0.5f, 0.8660254f}, {330, 0, 0}},
             Case{{0, 0, 45}, {0, 0, 1}, {0, 0, 45}},
             Case{{30, 90, 70}, {0.8660254f, -0.5f, 0}, {30, 90, 70}},
         }) {
        SCOPED_TRACE(testing::Message() << c.degrees.x << " " << c.degrees.y << " " << c.degrees.z);
        Quat rotation = fromEuler(c.degrees);
        EXPECT_LT(glm::distance(rotation * Vec3(0, 0, 1), c.forward), 1e-5f);
        EXPECT_LT(glm::distance(toEuler(rotation), c.readBack), 1e-3f);
        // A direction says nothing about the turn about itself, so z is 0 in the comparison.
        EXPECT_TRUE(nearlyEqual(lookRotation(c.forward), fromEuler({c.degrees.x, c.degrees.y, 0})));
    }
    EXPECT_TRUE(nearlyEqual(lookRotation({0, 0, 0}), noRotation));
}

TEST(Math, SmoothMovesEndAtTheirTarget) {
    // The share is limited to 0 to 1, so 1.5 ends at the target instead of passing it.
    EXPECT_EQ(lerp(2.f, 4.f, 1.5f), 4);
    EXPECT_EQ(lerp(2.f, 4.f, -1), 2);
    EXPECT_EQ(moveTowards(5, -5, 3), 2);
    // A full step would lead to -7, past the target, so it stops at -5.
    EXPECT_EQ(moveTowards(-4, -5, 3), -5);
    EXPECT_EQ(moveTowards(Vec3(0), Vec3(0, 4, 0), 1), Vec3(0, 1, 0));
    // With no distance left there is no direction to divide out, and the result must not become
    // NaN.
    EXPECT_EQ(moveTowards(Vec3(1), Vec3(1), 0), Vec3(1));

    Quat turn = noRotation, target = fromEuler({0, 170, 0});
    // Each frame covers a fifth of the remaining angle: 170, 136, 108.8 and so on. It only comes
    // near the target, so nearlyEqual has to end the loop; the bound of 200 does so if it fails.
    int frames = 0;
    while (!nearlyEqual(turn, target) && frames < 200) turn = slerp(turn, target, (++frames, 0.2f));
    EXPECT_LT(frames, 100);
}

TEST(Math, HalvesRoundToTheEvenNumber) {
    // Converting a double that does not fit is undefined in C++, so values too large end at the
    // limits of int and NaN gives 0.
    const std::pair<double, int> cases[] = {
        {0.5, 0}, {1.5, 2}, {2.5, 2}, {-2.5, -2}, {2.51, 3}, {1e12, INT_MAX}, {-INFINITY, INT_MIN}, {NAN, 0}};
    for (auto [value, whole] : cases) EXPECT_EQ(roundToInt(value), whole) << value;
}

TEST(Math, UnknownLayersMakeAnEmptyMask) {
    nameLayer(31, "Test");
    EXPECT_EQ(layerNamed("Test"), 31);
    // Bit 31 is the sign bit of an int, so the mask has to be unsigned.
    EXPECT_EQ(layerBit(layerNamed("Test")), 0x80000000u);
    // An unknown name gives -1, and shifting by that is undefined; the mask is empty instead and
    // matches no layer.
    EXPECT_EQ(layerBit(layerNamed("Everything")), 0u);
    EXPECT_EQ(layerNamed(""), -1);
}

}  // namespace
}  // namespace halvard
