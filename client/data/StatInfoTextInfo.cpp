/*
 * Turns the numbers of a stat into display texts, with the unit appended where the screen wants
 * it. Everything but GetNormalValue formats through shown.
 */
#include "client/data/StatInfoTextInfo.h"

#include <cmath>

#include "engine/text/Format.h"

namespace halvard {

std::string StatInfoTextInfo::shown(double value) const {
    // Adds one optional digit per decimal: a Decimalpoint of 2 gives the pattern "{0:#,0.##}".
    return formatText("{0:#,0." + std::string(Decimalpoint, '#') + "}", value);
}

std::string StatInfoTextInfo::GetNormalValue() const {
    // Uses the stored text, so ConvertValueString must be set along with ConvertValue.
    return ConvertValueString + StatPointTypeText;
}

std::string StatInfoTextInfo::GetGapConverValueString(double TargetValue) const {
    // Positive when this stat is the larger one: 12 against 10 gives 2.
    return shown(ConvertValue - TargetValue);
}

std::string StatInfoTextInfo::GetGapConverValueString2(double TargetValue) const {
    return shown(ConvertValue - TargetValue) + StatPointTypeText;
}

std::string StatInfoTextInfo::GetTargetConvertValueString(double TargetValue) const {
    return shown(TargetValue) + StatPointTypeText;
}

std::string StatInfoTextInfo::GetCompareValueString(double CompareValue) const {
    return GetGapConverValueString(CompareValue);
}

std::string StatInfoTextInfo::GetCompareValueStringPositiveValue(double CompareValue) const {
    // Drops the sign, so the caller has to show the direction itself.
    return shown(std::abs(ConvertValue - CompareValue)) + StatPointTypeText;
}

}  // namespace halvard
