/*
 * Checks small helpers against values worked out beforehand: places on the screen, view cones,
 * texts of time, a seeded random generator and a channel of events. The first test needs the
 * engine, as the view depends on a main camera; the others call plain functions. The generator
 * keeps its state between calls, so its draws must stay in their order.
 */
#include "client/world/MathHelper.h"

#include "client/base/FSM.h"
#include "client/spare/base/EventChannel.h"
#include "client/spare/base/Well512.h"
#include "engine/world/Camera.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

using namespace MathHelper;

TEST_F(EngineTest, PlacesOnTheScreenCountFromItsMiddle) {
    EXPECT_EQ(WorldToUIViewport({0, 0, 5}), offScreen);
    SceneObject::create("Camera")->add<Camera>()->main = true;
    EXPECT_TRUE(nearlyEqual(WorldToUIViewport({0, 0, 5}), Vec3(0)));
    EXPECT_NEAR(WorldToUIPosition({1, 0, 5}).x, WorldToUIViewport({1, 0, 5}).x, 0.01f);
    EXPECT_NEAR(WorldToUIPosition({1, 0, 5}).z, 5, 0.01f);
    EXPECT_EQ(WorldToUIViewport({0, 0, -5}), offScreen);
    EXPECT_EQ(WorldToUIPosition({0, 0, -5}), offScreen);
}

TEST(MathHelper, Cones) {
    // The cone is a full angle: 90 reaches 45 to each side, so 44 is in and 46 is out, and
    // straight behind needs 360.
    const std::tuple<float, float, bool> cases[] = {
        {0, 1, true}, {44, 90, true}, {46, 90, false}, {180, 90, false}, {180, 360, true}};
    for (const auto& [off, cone, isInside] : cases)
        EXPECT_EQ(InAngle({0, 0, 3}, Vec3(0), fromEuler({0, off, 0}) * Vec3(0, 0, 7), cone), isInside) << off;
}

TEST(MathHelper, Texts) {
    EXPECT_EQ(TimeToString(90061, false, false), "1일 1시간 1분 1초");
    EXPECT_EQ(TimeToString(3600, false, false), "1시간");
    EXPECT_EQ(TimeToString(0, false, false), "0초");
    EXPECT_EQ(TimeToString(3661, true, false, {"d", "h", "m", "s"}), "1h 1s");
    EXPECT_EQ(TimeToString(30, false, true), "");
    EXPECT_EQ(Date_Day(90061) + Date_Hour(90061) + Date_Day(120) + Date_Day(0), "1Day1Hour2Min");
    // A text that is put in is not searched for places again, and a place without an argument
    // stays as it is.
    EXPECT_EQ(GetStringFormat("{0}/{1}/{0} {2}", "{0},5"), "{0}/5/{0} {2}");
}

TEST(Well512, TheSeedDecidesTheDraws) {
    using namespace Randoms::Well512;
    std::vector<uint32_t> seed;
    for (uint32_t word = 1; word <= 16; ++word) seed.push_back(word * 0x9E3779B9);
    EXPECT_TRUE(SetSeed(seed));
    EXPECT_EQ(Next(), 1985665426u);
    EXPECT_FALSE(SetSeed(std::span(seed).first(15)));
    EXPECT_EQ(Next(1000u), 1216224866u % 1000);
    // The upper end is left out: 3153592311 % 10 is 1, less 5 gives -4, and the range is -5 to 4.
    EXPECT_EQ(int32_t(Next(-5, 5)), int32_t(3153592311u % 10) - 5);
}

TEST(EventChannel, ReachesEachRegistrationOfAnEnabledHandler) {
    struct Counter final : IEventHandler {
        int heard = 0;
        void OnEvent(const FSM::IBaseEvent&) override { ++heard; }
    } twice, muted;
    EventChannel channel;
    channel.AddHandler(twice), channel.AddHandler(twice), channel.AddHandler(muted).IsEnabled = false;
    channel.Broadcast({});
    // Takes away one of the two registrations: 2 calls before and 1 after make 3.
    channel.RemoveHandler(twice);
    channel.Broadcast({});
    EXPECT_EQ(twice.heard, 3);
    EXPECT_EQ(muted.heard, 0);
}

}  // namespace
}  // namespace halvard
