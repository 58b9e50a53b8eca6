#pragma once

// The lists of the character's screen.

#include <array>

#include "client/game/rules/stats/StatTexts.h"
#include "client/widgets/parts/UICommonNameValueItem.h"

namespace halvard {

enum class eCharacterStat { None, All, STR, DEX, INT, CON, WIS, Max };  // as in eUnitStat
NAMES(eCharacterStat, None, All, STR, DEX, INT, CON, WIS, Max)
inline constexpr std::array baseStats{eCharacterStat::STR, eCharacterStat::DEX, eCharacterStat::INT,
                                      eCharacterStat::CON, eCharacterStat::WIS};

namespace UIFormula {

using SheetLines = std::vector<UICommonNameValueItem::Data>;

// Section 1 or 2 of the stats that the character's class shows.
SheetLines GetCharacterInfoDetailStat(int32_t section);
// Of the worn runes: 1 the main options, each under a heading whose StateType is the rune's slot, 2 the sub
// options.
SheetLines GetRuneInfoDetailStat(int32_t section);

// What so many points of a base stat are worth; as lines, with what would change in green.
StatList GetCharacterStatInfoList(eCharacterStat baseStat, int32_t points);
SheetLines GetCharacterDistributionInfo(eCharacterStat baseStat, int32_t currentPoints, int32_t nextPoints);

}  // namespace UIFormula
}  // namespace halvard
