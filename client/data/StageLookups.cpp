/*
 * Finds stages, dungeons, areas and city objects by columns of their sheets, and areas by position
 * on the map. Sheet lookups go through the objects at the top, while circles come from
 * MapAreaDataDic, keyed by stage, and MonsterAreaDataDic, keyed by monster area. A position is
 * first matched against the circles of its stage, and the circle's AreaTID then leads to the row
 * of the area.
 */
#include "client/data/StageLookups.h"

#include <glm/geometric.hpp>

#include "client/data/Codes.h"
#include "client/data/tables/MapTileLowData.h"
#include "client/data/tables/StageLowData.h"

namespace halvard::LowDataMgr {

using namespace MapTileLowData;
using namespace StageLowData;

static constexpr int32_t kPeaceful = 1;    // AreaType: players cannot attack each other
// A circle with this value has no type of its own and takes the AreaType of its area's row.
static constexpr int32_t kTypeOfRow = -1;  // AreaType of a circle

const RowsBy<StageInfoInfo, uint32_t> GetStageGroupInfo(StageInfoInfoList, &StageInfoInfo::StageGroup);
const FirstBy<StageInfoInfo, uint32_t, uint32_t> GetStageInfo_StageFloorStep(StageInfoInfoList,
                                                                             &StageInfoInfo::StageGroup,
                                                                             &StageInfoInfo::StageFloorStep);
const FirstBy<StageInfoInfo, uint32_t> GetStageInfoInMapType(StageInfoInfoList, &StageInfoInfo::MapType);
const FirstBy<StageInfoInfo, uint32_t> GetStageInfoOfDungeon(StageInfoInfoList,
                                                             &StageInfoInfo::UseDungeonTID);

const LastBy<DungeonInfoInfo, uint32_t> GetDungeonInfo_StageGroup(DungeonInfoInfoList,
                                                                  &DungeonInfoInfo::StageGroup);
const RowsBy<DungeonInfoInfo, uint32_t, uint32_t> GetDungeonInfoList(DungeonInfoInfoList,
                                                                     &DungeonInfoInfo::DungeonType,
                                                                     &DungeonInfoInfo::DungeonCategory);

const RowsBy<StageAreaInfo, uint32_t> GetStageAreaInfoList_StageInfoId(StageAreaInfoList,
                                                                       &StageAreaInfo::StageTID);
const RowsBy<StageAreaInfo, uint32_t> GetStageAreaInfoByMajorArea(StageAreaInfoList,
                                                                  &StageAreaInfo::MajorArea);
const RowsBy<StageAreaInfo, uint32_t> GetStageAreaInfoByStageAreaGroup(StageAreaInfoList,
                                                                       &StageAreaInfo::StageAreaGroup);
static const LastBy<StageAreaInfo, uint32_t> areaOfWorldType(StageAreaInfoList,
                                                             &StageAreaInfo::WorldAreaType);
const RowsBy<CityObjectInfo, uint32_t> GetCityObjectInfos(CityObjectInfoList, &CityObjectInfo::StageId);

Row<StageAreaInfo> GetStageAreaInfo(uint32_t inAreaTid) {
    return StageAreaInfoList.find(inAreaTid);
}

Row<StageAreaInfo> GetStageAreaInfo(uint32_t StageTid, Vec3 Pos) {
    auto stage = MapAreaDataDic.find(StageTid);
    if (stage == MapAreaDataDic.end()) return {};
    Row<StageAreaInfo> nearest;
    // Starts above the largest possible share, so that even a circle whose very edge is at the
    // position, with share 1, is accepted.
    float nearestShare = 2;  // all are at most 1
    for (const MapAreaData& circle : stage->second) {
        // Height is ignored: only X and Z count.
        const float distance =
            glm::distance(Vec2(Pos.x, Pos.z), Vec2(circle.CenterPos_X, circle.CenterPos_Z));
        if (distance > circle.Radius) continue;
        auto area = GetStageAreaInfo(circle.AreaTID);
        if (!area) continue;
        // A peaceful circle ends the search at once, even if an earlier circle was nearer. This
        // test must come before the comparison of shares.
        if ((circle.AreaType == kTypeOfRow ? area->AreaType : circle.AreaType) == kPeaceful) return area;
        // Relative distance lets circles of different size compete: 30 away in a radius of 100
        // gives 0.3 and beats 10 away in a radius of 20, which gives 0.5. On a tie the earlier
        // circle stays.
        const float share = distance / circle.Radius;
        if (share < nearestShare) nearest = area, nearestShare = share;
    }
    return nearest;
}

Row<StageAreaInfo> GetStageAreaInfo_StageInfoId(uint32_t inStageId) {
    return GetStageAreaInfoList_StageInfoId(inStageId).front();
}

Row<StageAreaInfo> GetStageAreaInfo_MajorArea(uint32_t inMajorId) {
    return GetStageAreaInfoByMajorArea(inMajorId).front();
}

Row<StageAreaInfo> GetStageAreaInfoByWorldAreaType(uint32_t worldType) {
    // 0 is answered before the lookup, so that rows with 0 in that column can never be returned as
    // a match.
    return worldType ? areaOfWorldType(worldType) : Row<StageAreaInfo>();
}

uint32_t GetFixedStageAreaTid(uint32_t stageTid) {
    auto stage = GetStageInfoInfo(stageTid);
    auto area = GetStageAreaInfo_StageInfoId(stageTid);
    // Gives 0 as well when the stage is unknown or has no area, so callers must check for 0 before
    // using the result as an id.
    return stage && eMapType(stage->MapType) == eMapType::Dungeon && area ? area->TID : 0;
}

std::vector<MapAreaData> GetMapAreaInfoList(uint32_t inMapAreaTid) {
    std::vector<MapAreaData> areas;
    // The circles are keyed by stage and not by area, so this walks through all stages and copies
    // the matches. Avoid calling it every frame.
    for (const auto& [stage, circles] : MapAreaDataDic)
        for (const MapAreaData& circle : circles)
            if (circle.AreaTID == inMapAreaTid) areas.push_back(circle);
    return areas;
}

// Returns a view of the stored circles without copying, so it must not outlive them. An unknown id
// gives an empty span.
std::span<const MapAreaData> GetMonsterAreaInfoList(uint32_t inMonsterAreaTid) {
    auto areas = MonsterAreaDataDic.find(inMonsterAreaTid);
    if (areas == MonsterAreaDataDic.end()) return {};
    return areas->second;
}

std::vector<Row<CityObjectInfo>> GetCityObjectInfo(uint32_t StageTid, int32_t CurrentX, int32_t CurrentZ) {
    std::vector<Row<CityObjectInfo>> objects;
    // Both ends belong to the range: 100 to 200 includes 100 and 200. The 64-bit parameters hold
    // signed and unsigned 32-bit values alike, so a negative coordinate stays negative in the
    // comparison.
    auto within = [](int64_t low, int64_t at, int64_t high) { return low <= at && at <= high; };
    for (auto object : GetCityObjectInfos(StageTid))
        if (within(object->CenterMinX, CurrentX, object->CenterMaxX) &&
            within(object->CenterMinZ, CurrentZ, object->CenterMaxZ))
            objects.push_back(object);
    return objects;
}

}  // namespace halvard::LowDataMgr
