#pragma once

// The races of the arena: a minute for the bets, then a fight of at most a minute. They begin at even
// minutes, once somebody has visited the arena. What fights is shown to visitors only, who still stand in
// their stage.

#include "client/game/store/Records.h"
#include "client/net/protocol/arena_war.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

enum RaceEnd : uint32_t { Open = 0, Won = 1, CalledOff = 2 };  // its battle_complete_type

// The current race with its fighters, the next two, and those that are over, the oldest first. The last of
// them may still be the current one.
ResMonsterWarEnter& racesOf(Server& server);

// For tests and the gallery: the next race takes the place of the current one, as if it had begun so long
// ago.
void beginRace(Server& server, double secondsAgo = 0);
void endRace(Server& server, uint32_t winner);                   // the fight ends now; 0 calls it off
void helpFighter(Server& server, size_t side, uint32_t clicks);  // 0 or 1

// Visitors hear of the races. Who comes sees the fighters.
void visitArena(Character& me);
void leaveArena(Character& me);

namespace Hooks {
inline Hook<Server&, const MonsterWarRaceInfo&> raceBegun, raceEnded;
inline Hook<Character&> arenaLeft;
}  // namespace Hooks

}  // namespace halvard::practice
