/*
 * Reads from a stage's table row how its picture is scaled, and works out the picture's size.
 */
#include "client/ui/map/MapScale.h"

#include <algorithm>
#include <glm/common.hpp>

#include "client/data/tables/StageLowData.h"
#include "client/game/rules/map/MapMarks.h"

namespace halvard {

// A negative size becomes 0, and swapped limits are put in order, as clamping between them
// requires.
MapOffsetData::MapOffsetData(const StageLowData::StageInfoInfo& stage)
    : MapResourceName(stage.WorldMapResource),
      ExpansionFactor(stage.ExpansionRatio),
      MapOffset(planeOf(stage.MapXZCenter)),
      MapSize(glm::max(planeOf(stage.MapXZSize), Vec2(0))),
      least(std::min(stage.MinMapSize, stage.MaxMapSize)),
      most(std::max(stage.MinMapSize, stage.MaxMapSize)) {}

// A size of 200 by 100 with factor 1.5 and zoom 0.5 gives 400 by 200.
Vec2 MapOffsetData::pictureSize(float zoom) const {
    return glm::round(MapSize * std::max(ExpansionFactor + zoom, 0.0f));
}

}  // namespace halvard
