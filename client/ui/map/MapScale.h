#pragma once

// Where places of the world lie on the picture of a stage.

#include <string_view>

#include "client/data/tables/Forward.h"
#include "engine/core/Math.h"

namespace halvard {

// How a stage is pictured: what its picture covers along x and z, and how far it can be zoomed.
struct MapOffsetData {
    MapOffsetData() = default;
    explicit MapOffsetData(const StageLowData::StageInfoInfo& stage);

    static constexpr int steps = 4;

    std::string_view MapResourceName;
    float ExpansionFactor = 1;
    Vec2 MapOffset{0}, MapSize{0};  // centre and size in the world
    float least = 0, most = 0;      // of the term that zooming adds to the factor

    float unit() const { return (most - least) / steps; }
    Vec2 pictureSize(float zoom) const;  // whole pixels
};

struct MapScale {
    Vec2 ratio{0}, offset{0};  // pixels for a world unit, and the centre

    Vec2 place(Vec2 world) const { return (world - offset) * ratio; }
    bool operator==(const MapScale&) const = default;
};

}  // namespace halvard
