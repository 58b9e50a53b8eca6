#pragma once

// Lookups of configuration values, loading pictures, regions and their channels.

#include <string_view>
#include <vector>

#include "client/data/Lookups.h"

namespace halvard::LowDataMgr {

Row<ConfigLowData::ConfigInfo> GetConfigInfo(uint32_t tid);
Row<ConfigLowData::ConfigInfo> GetConfigInfo(std::string_view configname);
// The fallback serves without a row.
int64_t GetConfigValue(uint32_t tid, int64_t fallback = 0);
int64_t GetConfigValue(std::string_view configname, int64_t fallback = 0);

inline constexpr ById<LoadingLowData::LoadingInfoList> GetLoadingInfo;
extern const RowsBy<LoadingLowData::LoadingInfo, uint32_t> GetLoadingInfoList;  // LoadingGroup

inline constexpr AllRows<RegionListLowData::RegionListInfoList> GetRegionListInfos;
// The channels of the region that the player chose last.
Rows<ServerListLowData::ServerListInfo> GetCurrentRegionServerListInfos();
Row<ServerListLowData::ServerListInfo> GetServerInfo(uint32_t channel);

}  // namespace halvard::LowDataMgr

namespace halvard::UILogic {

uint32_t GetLastRegionType();  // the region that the player chose last, or 0

}  // namespace halvard::UILogic
