#pragma once

// The areas of the stages: circles on the ground that name a region, and those where monsters appear.

#include <cstdint>
#include <map>
#include <vector>

#include "engine/core/Reflect.h"

namespace halvard {

struct MapAreaData {
    uint32_t AreaTID = 0;
    float Radius = 0;
    float CenterPos_X = 0, CenterPos_Y = 0, CenterPos_Z = 0;
    float ROT_X = 0, ROT_Y = 0, ROT_Z = 0;  // degrees
    int32_t AreaType = -1;                  // -1: that of the area's row
    FIELDS(MapAreaData, AreaTID, Radius, CenterPos_X, CenterPos_Y, CenterPos_Z, ROT_X, ROT_Y, ROT_Z, AreaType)
};

using MapAreas = std::map<uint32_t, std::vector<MapAreaData>>;

namespace LowDataMgr {

extern MapAreas MapAreaDataDic;      // by stage
extern MapAreas MonsterAreaDataDic;  // by area

// Reads the areas of all stages in place of those read before.
void LoadMapAreas();

}  // namespace LowDataMgr
}  // namespace halvard
