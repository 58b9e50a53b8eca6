#pragma once

// What a step does to the stats of a piece or a jewel.

#include <string>

#include "client/game/rules/enchant/EnchantRules.h"

namespace halvard {

// Three columns with the same number of lines; empty if the tables do not know a level.
struct ComparedStats {
    std::string names, before, after;
    int lines = 0;
};
ComparedStats compareStats(const EnchantLevel& now, uint32_t nextLevel);

std::string firstLevelStats(const EnchantLevel& thing);
std::string laterLevelStats(const EnchantLevel& thing);  // what each level adds to the one before it

}  // namespace halvard
