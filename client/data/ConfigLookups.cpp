/*
 * Reads configuration values, loading rows and the server list. Configuration rows are found by id
 * or by name, with a fallback for callers that need a number in any case. Server lookups are
 * limited to the region stored in the preferences.
 */
#include "client/data/ConfigLookups.h"

#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/LoadingLowData.h"
#include "client/data/tables/ServerListLowData.h"
#include "engine/services/Preferences.h"

namespace halvard {

uint32_t UILogic::GetLastRegionType() {
    return uint32_t(preferences().getInt("CurrentRegionTypeInfo"));
}

namespace LowDataMgr {

using namespace ConfigLowData;
using namespace LoadingLowData;
using namespace ServerListLowData;

static const Index configByName(ConfigInfoList, &ConfigInfo::ConfigName);
static const RowsBy<ServerListInfo, uint32_t> channelsOfRegion(ServerListInfoList,
                                                               &ServerListInfo::RegionGroup);
// The region is part of the key, so a ServerID is matched only within its own region. Both keys
// have the same type, so the compiler would not notice swapped arguments.
static const FirstBy<ServerListInfo, uint32_t, uint32_t> channelOfRegion(ServerListInfoList,
                                                                         &ServerListInfo::RegionGroup,
                                                                         &ServerListInfo::ServerID);

const RowsBy<LoadingInfo, uint32_t> GetLoadingInfoList(LoadingInfoList, &LoadingInfo::LoadingGroup);

Row<ConfigInfo> GetConfigInfo(uint32_t tid) {
    return ConfigInfoList.find(tid);
}

Row<ConfigInfo> GetConfigInfo(std::string_view configname) {
    return configByName.first(configname);
}

// The fallback stands in for a missing row only; a row whose value is 0 gives 0.
int64_t GetConfigValue(uint32_t tid, int64_t fallback) {
    const auto row = GetConfigInfo(tid);
    return row ? row->ConfigValue : fallback;
}

int64_t GetConfigValue(std::string_view configname, int64_t fallback) {
    const auto row = GetConfigInfo(configname);
    return row ? row->ConfigValue : fallback;
}

// The region is read anew at each call, so a changed preference counts from the next call on.
Rows<ServerListInfo> GetCurrentRegionServerListInfos() {
    return channelsOfRegion(UILogic::GetLastRegionType());
}

Row<ServerListInfo> GetServerInfo(uint32_t channel) {
    return channelOfRegion(UILogic::GetLastRegionType(), channel);
}

}  // namespace LowDataMgr
}  // namespace halvard
