#pragma once

// What runes grant together. A family of runes has a set for each grade.

#include <optional>
#include <set>

#include "client/game/rules/stats/StatTexts.h"

namespace halvard::UIFormula {

// Its texts begin with its title, and are empty without its rows.
struct SoulSetOptionData {
    uint32_t SetId = 0;

    StatList stats() const;
    uint32_t CompleteCount() const;  // runes that it takes

    std::string GetStrValue() const;                           // a line for each stat
    std::string GetStrValuePlus() const;                       // the same with signs and colours
    std::string GetSetOptionText() const;                      // in one line
    std::string GetSetOptionInvenText(bool isNewline) const;   // with its grade
    std::string GetSetOptionInvenText2(bool isNewline) const;  // without values
};
// Nothing without a rune's row.
std::optional<SoulSetOptionData> GetSoulSetOption(uint32_t runeTid);
std::optional<SoulSetOptionData> GetSoulSetOption_SetSortNum(uint32_t setSortNum);

// The sets that the worn runes complete, each as often as they do. Runes of one grade join first; a set of
// mixed grades counts as that of the lowest.
struct WornRuneSets {
    std::vector<SoulSetOptionData> sets;
    std::set<uint64_t> Gsns;  // the runes in them
};
WornRuneSets wornRuneSets();

struct SoulSetInfoCharacterInfo {
    std::string Contents;  // a line for each set
    std::set<uint64_t> Gsns;
};
// Nothing without a complete set.
std::optional<SoulSetInfoCharacterInfo> GetSetSoulFormulaStrCharacterInfo();

// The worn runes by their own set, whatever other grades of the family there are.
struct RuneSetCheck {
    uint32_t SetId = 0, CompleteCnt = 0;
    std::vector<uint64_t> GsnList;

    size_t CurrentCnt() const { return GsnList.size(); }
    bool IsComplete() const { return CurrentCnt() >= CompleteCnt; }
};
std::vector<RuneSetCheck> GetRuneSetCheckInfo();
std::vector<uint64_t> GetRuneSetPresetGsnList();  // those of them that make whole sets

}  // namespace halvard::UIFormula
