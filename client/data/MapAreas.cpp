/*
 * Fills both area maps from JSON files that the stage rows name, so those rows must be loaded
 * first. The two passes share readAreas and differ in the column they read and in the key: the
 * stage for map areas, the area's own id for monster areas.
 */
#include "client/data/MapAreas.h"

#include <string>

#include "client/data/TableFiles.h"
#include "client/data/tables/StageLowData.h"
#include "engine/data/Json.h"

namespace halvard::LowDataMgr {

using namespace StageLowData;

MapAreas MapAreaDataDic;
MapAreas MonsterAreaDataDic;

namespace {

// Calls keep(stage, area) for each area in the files that a column of the stages names.
template <class Keep>
void readAreas(std::string_view StageInfoInfo::*column, Keep keep) {
    // Sorted by stage, so areas of several stages under one key are appended in ascending stage
    // order. If a stage id comes again, its first name stays.
    std::map<uint32_t, std::string> files;
    for (auto stage : StageInfoInfoList)
        if (std::string_view name = (*stage).*column; !name.empty()) files.try_emplace(stage->TID, name);

    for (const auto& [stage, name] : files) {
        const auto text = tableFiles().resource("JsonData/" + name);
        if (!text) continue;
        JsonReader in(*text);
        for (bool more = in.firstMember(); more; more = in.next()) {
            std::vector<MapAreaData> areas;
            readJson(in, areas);
            // Stops before keep, so the broken member adds nothing, while areas of earlier members
            // remain.
            if (!in.error().empty()) break;
            for (const MapAreaData& area : areas) keep(stage, area);
        }
        if (!in.error().empty()) reportUnreadable(name, in.error());
    }
}

}  // namespace

void LoadMapAreas() {
    MapAreaDataDic.clear();
    readAreas(&StageInfoInfo::MapAreaInfoJson,
              [](uint32_t stage, const MapAreaData& area) { MapAreaDataDic[stage].push_back(area); });
    MonsterAreaDataDic.clear();
    readAreas(&StageInfoInfo::MonsterAreaJson,
              [](uint32_t, const MapAreaData& area) { MonsterAreaDataDic[area.AreaTID].push_back(area); });
}

}  // namespace halvard::LowDataMgr
