#pragma once

// States, buffs and places that keep the main character from moving, or from using skills and items.

#include <cstdint>

namespace halvard {

class Unit;

bool isKeptFromWalking(const Unit& hero);

namespace UILogic {
// Screens ask this before they send it somewhere; true without a main character.
bool isActionPossibleCheck_Move(bool isShowMsg, bool isTeleport);
bool isActionPossibleCheck_ItemUse(bool isMsg, uint32_t lowItemTid);
bool isActionPossibleCheck_SkillUse(bool isMsg, uint32_t lowSkillTid);  // by its buffs
bool isSkillUsePossible(uint32_t SkillId, bool isShowMgs);              // by its stage
}  // namespace UILogic

}  // namespace halvard
