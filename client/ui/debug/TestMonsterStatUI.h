#pragma once

// What testers can see of monsters.

#include <string>

namespace halvard {
class Unit;
}

namespace halvard::TestMonsterStatUI {

inline bool isViewMonsterExp = false;  // the chat tells the experience of each kill

std::string readOut(const Unit& monster);  // its stats and distance; empty unless that is switched on

}  // namespace halvard::TestMonsterStatUI
