#pragma once

// States and buffs that keep the main character where it is.

namespace halvard {

class Unit;

bool isKeptFromWalking(const Unit& hero);

namespace UILogic {
// Screens ask this before they send it somewhere; true without a main character.
bool isActionPossibleCheck_Move(bool isShowMsg, bool isTeleport);
}  // namespace UILogic

}  // namespace halvard
