#pragma once

// Stats as lists and as texts. A stat type is an eUnitStat, and also the id of the stat's name. Values are
// those that tables and server store: the stat's row tells by what they are divided, and their unit.

#include <string>
#include <string_view>
#include <vector>

#include "client/data/StatInfoTextInfo.h"

namespace halvard {

enum class eGetStatStrType { Normal, Collection, BuffPanel };

namespace UIFormula {

struct StatInfoData {
    uint32_t StatType = 0;
    int32_t Value = 0;
    bool operator==(const StatInfoData&) const = default;
};

// Each type once, in the order in which they were first met.
class StatList {
public:
    void add(uint32_t type, int32_t value);  // also lists a 0
    void add(const StatList& other, int32_t sign = 1);
    const StatInfoData* find(uint32_t type) const;  // none if it is not listed
    int32_t valueOf(uint32_t type) const;           // then 0

    auto begin() const { return stats_.begin(); }
    auto end() const { return stats_.end(); }
    size_t size() const { return stats_.size(); }
    bool empty() const { return stats_.empty(); }
    const StatInfoData& operator[](size_t place) const { return stats_[place]; }

private:
    std::vector<StatInfoData> stats_;
};
inline void SetStatValue(StatList& stats, uint32_t type, int32_t value) {
    if (value != 0) stats.add(type, value);
}

std::string GetStatName(uint32_t type);             // "All" for 0
std::string_view GetSwitchStatName(uint32_t type);  // "STR"; empty but for the five base stats

// The one formatter. A divisor of 0 is 1, and a unit of 0 is none.
struct ValueFormat {
    uint32_t DivideValue = 1;
    uint8_t Decimalpoint = 0;
    uint32_t unitText = 0;
};
StatInfoTextInfo formatValue(std::string name, double value, const ValueFormat& format);
StatInfoTextInfo GetDefaultStatInfoTextInfo(uint32_t type, double value);
std::string signedValue(const StatInfoTextInfo& stat);  // "+5%" or "-5%"

// These are empty for a stat that has no row.
struct StatStrings {
    std::string name, value;
};
StatStrings statStrings(uint32_t type, double value);  // "Critical" and "15.5%"
std::string GetStatStr(uint32_t type, double value);   // "Critical : 15.5 %"
std::string GetBBColorStatStr(uint32_t type, double value, eGetStatStrType look = eGetStatStrType::Normal);

}  // namespace UIFormula

namespace UILogic {

std::string GetStatNameStr(uint32_t type);  // without the "UnitStat_" of a name that nobody has translated

}  // namespace UILogic
}  // namespace halvard
