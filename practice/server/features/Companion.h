#pragma once

// Characters whose clients are scripts: somebody to try party, chat, friends and a guild with. A feature
// gives them what they do with the hook companionHears, and by itself.

#include "practice/server/Character.h"

namespace halvard::practice {

std::vector<Character*> companionsOf(Server& server);  // those who are playing
bool isCompanion(const Character& who);
void sendAway(Character& companion, double seconds);  // it leaves the game and comes back
void bring(Character& companion, const Character& to);

}  // namespace halvard::practice
