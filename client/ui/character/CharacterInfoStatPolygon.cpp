/*
 * Draws five stats as a filled figure over two fixed rings. Rings, corner names and figure all get
 * their directions from corners(), so they cannot drift apart. SetData picks a scale from the
 * greatest stat, turns the stats into distances and moves the figure's corners and the dots on
 * them.
 */
#include "client/ui/character/CharacterInfoStatPolygon.h"

#include <algorithm>
#include <numbers>

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Polygon.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Also handed to Radius below in place of the header's default, so the rings and the stats are
// measured alike.
static constexpr float kRadius = 140;

static UiBox radarLayout() {
    using namespace hint;
    const auto evenCorners = [](float distance) {
        return CharacterInfoStatPolygon::corners({distance, distance, distance, distance, distance});
    };
    const auto ring = [=](float share) {
        return stack("Ring").with<Polygon>([=](Polygon& ring) {
            ring.corners = evenCorners(share * kRadius);
            ring.color = {1, 1, 1, 0.06f};
            ring.edgeColor = {1, 1, 1, 0.25f};
            ring.edgeWidth = 1.5f;
        });
    };
    const UiBox figure = stack("PolygonMesh").with<Polygon>([](Polygon& figure) {
        figure.color = {0.95f, 0.75f, 0.3f, 0.45f};
        figure.edgeColor = theme::gold;
        figure.edgeWidth = 3;
    });
    const UiBox corner = icon("Corner_{0}", theme::whiteDisc, 12).tint(theme::gold).as("VerticesConerArr");
    UiBoxes names;
    // names.size() is still the index of the name being made, as it grows only once push_back has
    // its argument. That pairs each place with its stat in order.
    for (const Vec2 place : evenCorners(kRadius + 22))
        names.push_back(caption(nameOf(CharacterInfoStatPolygon::order[names.size()]).data())
                            .font(theme::smallFont)
                            .tint(theme::dim)
                            .centered()
                            .size(60, 24)
                            .at(Pivot::Center)
                            .moved(place.x, place.y));
    // The rings are shares of the current scale: at a scale of 70 they stand for 70 and 35, at 35
    // for 35 and 17.5.
    return stack({ring(1).at(Pivot::Center), ring(0.5f).at(Pivot::Center), figure.at(Pivot::Center)})
        .holding(names)
        .holding(times(5, corner.at(Pivot::Center)))
        .size(2 * kRadius);
}

COMPONENT(CharacterInfoStatPolygon)
HINTS(CharacterInfoStatPolygon, radarLayout(), set(&CharacterInfoStatPolygon::Radius, kRadius))

std::vector<Vec2> CharacterInfoStatPolygon::corners(const std::array<float, 5>& distances) {
    std::vector<Vec2> corners;
    // Angle 0 gives (0, 1), straight up. Each step takes off 72 degrees, which leads to the left:
    // at distance 140 the second corner is at about (-133, 43).
    for (float angle = 0; const float distance : distances) {
        corners.push_back(distance * Vec2(std::sin(angle), std::cos(angle)));
        angle -= 2 * std::numbers::pi_v<float> / 5;
    }
    return corners;
}

void CharacterInfoStatPolygon::SetData(const std::array<int32_t, 5>& stats) {
    const float half = MaxStatValue / 2;
    // Low stats get the finer scale so that the figure does not shrink to a dot. With a maximum of
    // 70 and a radius of 140, a greatest stat of 35 reaches 140, but 36 switches the scale and
    // reaches only 72. A stat of 84 lies outside the ring at 168, as nothing is clamped.
    // MaxStatValue must be above zero.
    const float scale = float(std::ranges::max(stats)) <= half ? half : MaxStatValue;
    std::array<float, 5> distances;
    std::ranges::transform(stats, distances.begin(),
                           [&](int32_t stat) { return float(stat) / scale * Radius; });
    // Set before the loop, which reads the dots' places back from the mesh.
    PolygonMesh->corners = corners(distances);
    for (size_t i = 0; i < VerticesConerArr.size(); ++i)
        VerticesConerArr[i]->object()->setLocalPosition(Vec3(PolygonMesh->corners[i], 0));
}

}  // namespace halvard
