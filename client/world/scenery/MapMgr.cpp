#include "client/world/scenery/MapMgr.h"

#include <glm/common.hpp>

#include "client/assets/ObjectPoolManager.h"
#include "client/base/Logger.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/MapTileLowData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

void freeMapObject(const Ref<SceneObject>& object) {
    if (object) ObjectPoolManager::Instance().Free(object);
}

}  // namespace

void MapMgr::InitMap() {
    const auto& user = NetData::instance()->MainUserInfo;
    const uint32_t stage = user ? *user->LastStageId : 0;
    MapTileTable = LowDataMgr::GetMapTileInfo(stage);
    if (!MapTileTable) logError("[ERROR] MapMgr Not Table " + std::to_string(stage));
    InitDone = true;
}

std::string MapMgr::MapAssetBundleName() const {
    return MapTileTable ? "map/" + lowerCase(MapTileTable->PathName) : "";
}

int32_t MapMgr::SearchCenterPos(Vec3 tileCenter, Vec3 position, int32_t tileSize) {
    const Vec3 part = (position - tileCenter) / float(tileSize) + 0.5f;
    if (!(part.x >= 0 && part.x < 1 && part.z >= 0 && part.z < 1)) return 0;
    return int32_t(part.z * 3) * 3 + int32_t(part.x * 3) + 1;
}

Routine MapMgr::EnumeratorMapUpdate() {
    std::optional<std::pair<int32_t, TileData>> last;
    for (; MapTileTable && CharacterMgr::instance()->MainPlayer; co_await nextFrame()) {
        const Vec3 position = CharacterMgr::instance()->MainPlayer->object()->position();
        const Vec3 first(MapTileTable->StartPosX, 0, MapTileTable->StartPosZ);
        const auto size = float(MapTileTable->TileSize);
        const Vec3 steps = glm::floor((position - first) / size + 0.5f);
        const TileData tile{-int32_t(steps.x), int32_t(steps.z)};
        const auto place =
            isOnMap(tile) ? std::pair(SearchCenterPos(first + steps * size, position, int32_t(size)), tile)
                          : std::pair(0, TileData());
        if (std::exchange(last, place) != place) CalculateMap(place.first, place.second);
    }
}

bool MapMgr::isOnMap(TileData tile) const {
    return MapTileTable && tile.x >= 0 && tile.x < MapTileTable->TileXCount && tile.z >= 0 &&
           tile.z < MapTileTable->TileZCount;
}

void MapMgr::CalculateMap(int32_t ninth, TileData tile) {
    constexpr int32_t keptWithin = 5;  // tiles
    const int32_t across = ninth ? 1 - (ninth - 1) % 3 : 0, along = ninth ? (ninth - 1) / 3 - 1 : 0;
    std::vector<TileData> tiles{tile};
    if (across) tiles.push_back({tile.x + across, tile.z});
    if (along) tiles.push_back({tile.x, tile.z + along});
    if (across && along) tiles.push_back({tile.x + across, tile.z + along});

    updateCities(tile);
    std::erase_if(MapPools, [&](const auto& placed) {
        const auto& [at, object] = placed;
        if (!object) return false;
        const bool isFar = std::abs(at.x - tile.x) > keptWithin || std::abs(at.z - tile.z) > keptWithin;
        if (isFar)
            freeMapObject(object);
        else if (!std::ranges::count(tiles, at))
            object->setActive(false);
        return isFar;
    });
    for (TileData near : tiles) LoadMapObject(near);
}

void MapMgr::FirstCreateMap(TileData tile) {
    updateCities(tile);
    for (int32_t x = -3; x < 3; ++x)
        for (int32_t z = -3; z < 3; ++z) LoadMapObject({tile.x + x, tile.z + z});
}

void MapMgr::LoadMapObject(TileData tile) {
    constexpr int tileLayer = 10;
    constexpr uint32_t largeStage = 200;  // has more than 999 tiles
    if (!isOnMap(tile)) return;
    if (auto [placed, isNew] = MapPools.try_emplace(tile); !isNew) {
        if (placed->second) placed->second->setActive(true);
        return;
    }
    auto OnObjectIsInstantiated = [this, tile](const std::string& bundle, const std::string& asset,
                                               const std::string&, const Ref<SceneObject>& object) {
        if (!object) {
            MapPools.erase(tile);
            return Logger::ErrorFormat("[MapMgr::ObjectInstantiatedCallback] map object is null({0}, {1})",
                                       bundle, asset);
        }
        const auto placed = MapPools.find(tile);
        if (placed == MapPools.end() || placed->second) return freeMapObject(object);
        placed->second = object;
        object->setActive(true);
        object->eachInTree([](SceneObject& part) { part.layer = tileLayer; });
        InitDone |= std::ranges::all_of(MapPools, [](const auto& other) { return bool(other.second); });
    };
    const std::string name =
        formatText(MapTileTable->StageId == largeStage ? "{0}{1:D4}" : "{0}{1:D3}", MapTileTable->ModelName,
                   tile.x + tile.z * MapTileTable->TileXCount + 1);
    if (!ObjectPoolManager::Instance().AllocateAsync(bind(this, OnObjectIsInstantiated), MapAssetBundleName(),
                                                     name, {}, LoadingRequestPriorityLevel::HIGH))
        MapPools.erase(tile);
}

void MapMgr::updateCities(TileData tile) {
    if (!MapTileTable) return;
    const auto cities = LowDataMgr::GetCityObjectInfo(MapTileTable->StageId, tile.x, tile.z);
    auto shows = [](const Ref<SceneObject>& object, Row<MapTileLowData::CityObjectInfo> city) {
        return object && lowerCase(object->name()).find(lowerCase(city->ModelName)) != std::string::npos;
    };
    auto OnCityIsInstantiated = [this](const std::string& bundle, const std::string& asset,
                                       const std::string&, const Ref<SceneObject>& object) {
        if (object) return CityModelObjs.push_back(object);
        Logger::ErrorFormat("[MapMgr::OnCityIsInstantiated] City Object is null({0}, {1})", bundle, asset);
    };
    auto& pools = ObjectPoolManager::Instance();
    for (auto city : cities) {
        const std::string bundle = "map/" + lowerCase(city->PathName);
        if (std::ranges::none_of(CityModelObjs, [&](const auto& object) { return shows(object, city); }) &&
            !pools.IsInstantiationRequested(bundle, city->ModelName))
            pools.AllocateAsync(bind(this, OnCityIsInstantiated), bundle, city->ModelName, {},
                                LoadingRequestPriorityLevel::HIGH);
    }
    std::erase_if(CityModelObjs, [&](const auto& object) {
        const bool isLeft = std::ranges::none_of(cities, [&](auto city) { return shows(object, city); });
        if (isLeft) freeMapObject(object);
        return isLeft;
    });
}

void MapMgr::ClearMapData() {
    InitDone = false;
    for (const auto& city : std::exchange(CityModelObjs, {})) freeMapObject(city);
    stopAll();
}

void MapMgr::ClearTerrainPool() {
    for (const auto& [tile, object] : std::exchange(MapPools, {})) freeMapObject(object);
}

}  // namespace halvard
