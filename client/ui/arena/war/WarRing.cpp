/*
 * Finds the two fighters of a monster race by their fixed ids and works out from the race's fight
 * time whether one is missing or both may be deleted.
 */
#include "client/ui/arena/war/WarRing.h"

#include <algorithm>

#include "client/game/rules/arena/MonsterWar.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

Ref<Unit> usableFighter(uint32_t suid) {
    const auto unit = CharacterMgr::instance()->GetUnit(suid);
    return unit && unit->Usable() ? unit : nullptr;
}

bool isFightMissed(const MonsterWarRaceInfo& race, double secondsOfFight) {
    return MonsterWar::secondsUntil(MonsterWar::RaceTimes(race).fight) <= -secondsOfFight &&
           !std::ranges::all_of(warFighters, [](uint32_t suid) { return bool(usableFighter(suid)); });
}

void removeFighters(const MonsterWarRaceInfo& race) {
    // Both units go only while less than this has passed since the start: at 20 seconds left is
    // -20 and they are deleted, at 0 or -60 nothing happens.
    constexpr double fightTime = 60;
    const double left = MonsterWar::secondsUntil(MonsterWar::RaceTimes(race).fight);
    if (left >= 0 || left <= -fightTime) return;
    for (const uint32_t suid : warFighters) CharacterMgr::instance()->DeleteUnit(suid, false);
}

}  // namespace halvard
