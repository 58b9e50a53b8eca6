#pragma once

// What runes grant by themselves. The tables call them souls.

#include <optional>

#include "client/data/tables/Forward.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard::UIFormula {

// The whole value at a grade from 1 to 15; 0 at any other.
int32_t GetSoulEnchantValue(Row<SoulLowData::SoulMainOptionValueInfo> row, uint32_t grade);

// A plain stat, or a value with a caption of its own, such as the damage of a skill.
struct SoulMainOptionValue {
    Row<SoulLowData::SoulMainOptionValueInfo> row;
    int32_t BaseValue = 0, Value = 0;  // without enchanting, and in force

    bool isStat() const;
    // Whether the values of two runes are of one thing.
    bool comparesWith(const SoulMainOptionValue& other) const;
    StatInfoTextInfo text(double value) const;  // any value in the manner of this one
    std::string GetStrValue() const;            // "Name : value"
};

struct SoulMainOptionGroupData {
    uint32_t SoulEquipSlot = 0, OptionTid = 0;
    uint32_t SoulMainOptionTargetSkill = 0;  // 0 for none
    std::vector<SoulMainOptionValue> ValueList;
};
// Nothing without its rows.
std::optional<SoulMainOptionGroupData> GetSoulMainOption(Row<SoulLowData::SoulMainOptionGroupInfo> group,
                                                         uint32_t runeTid, uint32_t grade);
std::optional<SoulMainOptionGroupData> GetSoulMainOption(const RuneInfo& rune, uint32_t grade);

StatList GetSoulSubOption(const RuneInfo& rune);
StatList statsOf(const RuneInfo& rune);  // the plain stats of its main option, then its sub options

// About the current preset, in the order of its slots.
std::vector<Rec<RuneInfo>> wornRunes();
std::vector<SoulMainOptionGroupData> wornMainOptions();  // each group once
StatList wornSubOptions();

}  // namespace halvard::UIFormula
