#pragma once

// Lookups of stages, dungeons, areas, map tiles and teleports.

#include <span>
#include <vector>

#include "client/data/Lookups.h"
#include "client/data/MapAreas.h"
#include "engine/core/Math.h"

namespace halvard::LowDataMgr {

// Stages; those of a group are the floors of a dungeon.
inline constexpr ById<StageLowData::StageInfoInfoList> GetStageInfoInfo;
extern const RowsBy<StageLowData::StageInfoInfo, uint32_t> GetStageGroupInfo;
extern const FirstBy<StageLowData::StageInfoInfo, uint32_t, uint32_t>
    GetStageInfo_StageFloorStep;  // StageGroup, StageFloorStep
extern const FirstBy<StageLowData::StageInfoInfo, uint32_t> GetStageInfoInMapType, GetStageInfoOfDungeon;

inline constexpr ById<StageLowData::DungeonInfoInfoList> GetDungeonInfoInfo;
extern const LastBy<StageLowData::DungeonInfoInfo, uint32_t> GetDungeonInfo_StageGroup;
inline constexpr auto& GetDungeonInfoByStageGroup = GetDungeonInfo_StageGroup;
extern const RowsBy<StageLowData::DungeonInfoInfo, uint32_t, uint32_t>
    GetDungeonInfoList;  // DungeonType, DungeonCategory

// Areas of a stage
Row<StageLowData::StageAreaInfo> GetStageAreaInfo(uint32_t inAreaTid);
// The area at a position: one without fights between players if there is any, else the one whose middle is
// nearest, measured by its radius.
Row<StageLowData::StageAreaInfo> GetStageAreaInfo(uint32_t StageTid, Vec3 Pos);
extern const RowsBy<StageLowData::StageAreaInfo, uint32_t> GetStageAreaInfoList_StageInfoId,
    GetStageAreaInfoByMajorArea, GetStageAreaInfoByStageAreaGroup;
Row<StageLowData::StageAreaInfo> GetStageAreaInfo_StageInfoId(uint32_t inStageId);
Row<StageLowData::StageAreaInfo> GetStageAreaInfo_MajorArea(uint32_t inMajorId);
Row<StageLowData::StageAreaInfo> GetStageAreaInfoByWorldAreaType(uint32_t worldType);  // nothing for 0
// The area of a dungeon stage, which has only one; 0 for other stages.
uint32_t GetFixedStageAreaTid(uint32_t stageTid);
inline constexpr ById<StageLowData::StageAreaCurrencyInfoInfoList> GetStageAreaCurrencyInfoInfo;

// Circles on the map
std::vector<MapAreaData> GetMapAreaInfoList(uint32_t inMapAreaTid);
std::span<const MapAreaData> GetMonsterAreaInfoList(uint32_t inMonsterAreaTid);
inline constexpr ById<StageLowData::MapPointInfoInfoList> GetMapPointInfoInfo;

inline constexpr ById<MapTileLowData::MapTileInfoList> GetMapTileInfo;
extern const RowsBy<MapTileLowData::CityObjectInfo, uint32_t> GetCityObjectInfos;  // StageId
// Those that are shown at a position.
std::vector<Row<MapTileLowData::CityObjectInfo>> GetCityObjectInfo(uint32_t StageTid, int32_t CurrentX,
                                                                   int32_t CurrentZ);

inline constexpr ById<TeleportLowData::TelelportInfoInfoList> GetTelelportInfo;
inline constexpr ById<TeleportLowData::TeleportPointInfoList> GetTeleportPointInfo;

}  // namespace halvard::LowDataMgr
