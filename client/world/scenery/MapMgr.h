#pragma once

// Streams a stage that is cut into square tiles, and the towns on them, around the main character. Tiles
// count towards lower x and higher z. Nothing but the logout, which drops it, uses it yet: the game's stages
// come whole.

#include <map>

#include "client/base/Singletons.h"
#include "client/data/tables/Forward.h"
#include "engine/objects/Routine.h"

namespace halvard {

class MapMgr : public Immortal<MapMgr> {
public:
    struct TileData {
        int32_t x = 0, z = 0;
        auto operator<=>(const TileData&) const = default;
    };

    bool InitDone = false;

    void InitMap();  // for the stage that the character is in
    // Goes on for as long as there is a main character.
    Routine EnumeratorMapUpdate();
    // The tile and the neighbours that its ninth faces.
    void CalculateMap(int32_t ninth, TileData tile);
    void FirstCreateMap(TileData tile);  // six by six around it
    // The ninth of a tile that a position lies in, from 1 at its lowest x and z, row by row; 0 outside.
    static int32_t SearchCenterPos(Vec3 tileCenter, Vec3 position, int32_t tileSize);
    std::string MapAssetBundleName() const;

    void ClearMapData();
    void ClearTerrainPool();

private:
    bool isOnMap(TileData tile) const;
    void LoadMapObject(TileData tile);
    void updateCities(TileData tile);

    Row<MapTileLowData::MapTileInfo> MapTileTable;
    std::map<TileData, Ref<SceneObject>> MapPools;  // without an object while that is on its way
    std::vector<Ref<SceneObject>> CityModelObjs;
};

}  // namespace halvard
