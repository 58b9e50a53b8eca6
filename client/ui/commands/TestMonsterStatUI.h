#pragma once

// What testers can see of monsters.

#include <string>

namespace halvard {
class Unit;
}

namespace halvard::TestMonsterStatUI {

inline bool isViewMonsterExp = false;  // the chat tells the experience of each kill

// Whether plates show these two, which are empty otherwise. The device remembers it.
bool isViewMonsterName();
void viewMonsterName(bool on);
std::string MonsterName(const Unit& monster);      // its stats, a line for each that it has
std::string MonsterDistance(const Unit& monster);  // to the main character, on the ground

}  // namespace halvard::TestMonsterStatUI
