/*
 * Adds up stats in lists and turns stored values into text. Each formatted value goes through
 * formatValue, which divides it and attaches decimals and unit; GetDefaultStatInfoTextInfo feeds
 * it from the stat's row. The sentence functions and statStrings first check that this row exists
 * and give empty texts without it, whereas GetDefaultStatInfoTextInfo itself falls back to a plain
 * format.
 */
#include "client/game/rules/stats/StatTexts.h"

#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/StatInfoLowData.h"
#include "engine/text/Format.h"

namespace halvard {

namespace UIFormula {

// The format gets the name and the value, whose unit stands apart.
static std::string statSentence(std::string_view format, uint32_t type, double value) {
    const auto row = LowDataMgr::GetStatInfo(type);
    if (!row) return {};
    const auto stat = GetDefaultStatInfoTextInfo(type, value);
    return formatText(
        format, stat.StatName,
        stat.ConvertValueString + (row->StatPointTypeLocale ? " " + stat.StatPointTypeText : ""));
}

// A sum that leaves the range of int32_t stops at its limit instead of wrapping round.
void StatList::add(uint32_t type, int32_t value) {
    const auto listed = std::ranges::find(stats_, type, &StatInfoData::StatType);
    if (listed == stats_.end())
        stats_.push_back({type, value});
    else
        listed->Value = saturatingAdd(listed->Value, value);
}

// The product is taken in 64 bits, as the negative of the lowest int32_t does not fit in 32;
// adding it to 0 brings it back into range.
void StatList::add(const StatList& other, int32_t sign) {
    for (const auto& [type, value] : other) add(type, saturatingAdd(int32_t(0), int64_t(value) * sign));
}

// The pointer leads into the vector, so an add that lists a new type can invalidate it.
const StatInfoData* StatList::find(uint32_t type) const {
    const auto listed = std::ranges::find(stats_, type, &StatInfoData::StatType);
    return listed == stats_.end() ? nullptr : &*listed;
}

int32_t StatList::valueOf(uint32_t type) const {
    const auto* listed = find(type);
    return listed ? listed->Value : 0;
}

std::string GetStatName(uint32_t type) {
    constexpr uint32_t allText = 10003759;
    return GetLocale(type ? type : allText);
}

std::string_view GetSwitchStatName(uint32_t type) {
    constexpr UIConstants::Table names{std::string_view(), "", "STR", "DEX", "INT", "CON", "WIS"};
    return names[type];
}

StatInfoTextInfo formatValue(std::string name, double value, const ValueFormat& format) {
    StatInfoTextInfo stat;
    stat.StatName = std::move(name);
    // Keeps the division below from dividing by 0. A stored 155 with a divisor of 10 becomes 15.5.
    stat.DivideValue = std::max(format.DivideValue, 1u);
    stat.Decimalpoint = format.Decimalpoint;
    stat.OriginalValue = value;
    stat.ConvertValue = value / stat.DivideValue;
    // Called on the stat itself, so its divisor, decimals and values are filled in first.
    stat.ConvertValueString = stat.GetGapConverValueString(0);
    if (format.unitText) stat.StatPointTypeText = GetLocale(format.unitText);
    return stat;
}

StatInfoTextInfo GetDefaultStatInfoTextInfo(uint32_t type, double value) {
    const auto row = LowDataMgr::GetStatInfo(type);
    auto stat = formatValue(
        GetLocale(type), value,
        row ? ValueFormat{row->DivideValue, row->Decimalpoint, row->StatPointTypeLocale} : ValueFormat{});
    stat.StatType = type;
    return stat;
}

// A negative value brings its own minus, so only the plus is added here; 0 counts as positive and
// shows with a plus.
std::string signedValue(const StatInfoTextInfo& stat) {
    return (stat.OriginalValue < 0 ? "" : "+") + stat.GetNormalValue();
}

StatStrings statStrings(uint32_t type, double value) {
    if (!LowDataMgr::GetStatInfo(type)) return {};
    const auto stat = GetDefaultStatInfoTextInfo(type, value);
    return {stat.StatName, stat.GetNormalValue()};
}

std::string GetStatStr(uint32_t type, double value) {
    return statSentence("{0} : {1}", type, value);
}

std::string GetBBColorStatStr(uint32_t type, double value, eGetStatStrType look) {
    constexpr UIConstants::Table formats{std::string_view("[bcbcbc]{0} [-][f7c056]{1}[-]"),
                                         "[bcbcbc]- {0} [-][f7c056]{1}[-]", "[d3d3d3]{0} [-][f7c056]{1}[-]"};
    // The number of the look picks the format, so the formats must keep the order of
    // eGetStatStrType.
    return statSentence(formats[int(look)], type, value);
}

}  // namespace UIFormula

std::string UILogic::GetStatNameStr(uint32_t type) {
    constexpr std::string_view prefix = "UnitStat_";
    std::string name = GetLocale(type);
    // The place is not advanced after erasing, since the rest of the name has moved up to it; a
    // prefix that follows directly is found as well.
    for (size_t at = 0; (at = name.find(prefix, at)) != name.npos;) name.erase(at, prefix.size());
    return name;
}

}  // namespace halvard
