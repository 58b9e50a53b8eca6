#pragma once

// What maps mark besides areas and units: companions, gates and relics. Places are x and z in the world.

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/data/MapAreas.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Math.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class CompanionKind { Party, RaidParty, Raid };  // in a raid: of the character's own party, or another

struct Companion {
    CompanionKind kind;
    Vec2 place;
};
std::vector<Companion> companionsIn(uint32_t stage);  // without the character itself

struct Gate {
    uint32_t area, teleport;
    std::string_view picture;
    Vec2 place;
};
std::vector<Gate> gatesOf(uint32_t stage);

// Where monsters of a kind roam.
std::vector<MapAreaData> hauntsOf(const MonsterLowData::MonsterInfo& monster);

struct RelicPlace {
    Row<HolyThingLowData::HolyThingInfoInfo> relic;
    uint32_t area;
    MapAreaData circle;
};
// None while the character's guild cannot take part in the war for them.
std::vector<RelicPlace> relicsIn(uint32_t stage);

// A number in a cell; 0 if it has no such element.
float numberAt(const JsonCustomData& cell, int32_t index);
Vec2 planeOf(const JsonCustomData& cell);  // the first two

}  // namespace halvard
