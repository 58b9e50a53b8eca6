#pragma once

// Whom the automatic battle fights next. In the order that follows, and as far as the player's settings
// allow: players on the alert list and monsters that attack, players of hostile guilds, and then, of the
// monsters in the nearest band of distance, those of quests before all others.

#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Math.h"
#include "engine/objects/Object.h"

namespace halvard {

class Unit;

struct FoundTarget {
    Ref<Unit> unit = {};
    bool walksBack = false;  // to where the automatic battle began; there is no unit then
};
// It drops attackers that are gone or far from the hero's list, and puts monsters back that it passes over
// because they have drifted from where the server has them.
FoundTarget searchTarget(Unit& hero, Row<StageLowData::StageAreaInfo> area);

struct Candidate {
    Unit* unit;
    float SqrDistanceFromMain;
};
using Candidates = std::vector<Candidate>;

// For each open quest, the first of these that serves it and is in sight of a place; the nearest first.
Candidates SearchQuestMonsters(const Candidates& nearestFirst, Vec3 origin);

Ref<Unit> nearestMonster(const Unit& centre);  // that is usable; none if there is none
std::optional<Vec3> autoStartCentre();         // nothing unless the automatic battle is on and has one
bool isSafeArea(Row<StageLowData::StageAreaInfo> area);

inline constexpr uint32_t mWallLayerMask = 1 << 17;
bool isWallBetween(Vec3 from, Vec3 to);

// The fighters of the arena have these; the server does not know them.
constexpr bool isReservedSuid(uint32_t suid) {
    return suid <= 9;
}

inline float sqrDistance(Vec3 a, Vec3 b) {
    const Vec3 way = b - a;
    return way.x * way.x + way.y * way.y + way.z * way.z;
}

}  // namespace halvard
