#pragma once

// Marks that the makers of a map put into its scene, to export them into the tables.

#include "client/data/MapAreas.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

struct MapAreaObject : Component {
    uint32_t AreaTID = 0;
    float Radius = 0;
    FIELDS(MapAreaObject, AreaTID, Radius)

    MapAreaData GetMapAreaData() const;
};

enum class eMonsterSpawnType { SPOT, RANDOM };
NAMES(eMonsterSpawnType, SPOT, RANDOM)

struct MonsterSpawnObject : Component {
    struct MonsterSpawnData {
        uint32_t Group;
        eMonsterSpawnType MonsterSpawnType;
        float Radius, CenterPos_X, CenterPos_Y, CenterPos_Z, ROT_X, ROT_Y, ROT_Z;
    };

    uint32_t Group = 0;
    eMonsterSpawnType _MonsterSpawnType = eMonsterSpawnType::SPOT;
    float Radius = 0;
    FIELDS(MonsterSpawnObject, Group, _MonsterSpawnType, Radius)

    MonsterSpawnData GetMonsterSpawnData() const;
};

// The portal whose popup the HUD has opened.
struct PortalInfo {
    Vec3 Pos{0};
    bool isOpenPortal = false;

    void Clear() { *this = {}; }
};

}  // namespace halvard
