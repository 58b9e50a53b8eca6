#pragma once

// The skills that runes change.

#include <cstdint>

namespace halvard::UIFormula {

uint32_t GetRuneSkillIndex(uint64_t runeGsn);  // 0 for none
// Whether the skill's own cool time runs.
bool isRuneSkillCoolTimeCheck(uint32_t skillTid, bool ShowMsg);

}  // namespace halvard::UIFormula
