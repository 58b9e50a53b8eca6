/*
 * Copies a mark's fields together with its object's position and Euler angles into one flat
 * record; the braces fill it by position, so order matters here.
 */
#include "client/spare/world/MapObjects.h"

namespace halvard {

COMPONENT(MapAreaObject)
COMPONENT(MonsterSpawnObject)

MapAreaData MapAreaObject::GetMapAreaData() const {
    const Vec3 at = object()->position(), turn = object()->euler();
    return {AreaTID, Radius, at.x, at.y, at.z, turn.x, turn.y, turn.z};
}

MonsterSpawnObject::MonsterSpawnData MonsterSpawnObject::GetMonsterSpawnData() const {
    const Vec3 at = object()->position(), turn = object()->euler();
    return {Group, _MonsterSpawnType, Radius, at.x, at.y, at.z, turn.x, turn.y, turn.z};
}

}  // namespace halvard
