#pragma once

// The value of a stat as screens show it. Values to compare with are divided ones, like ConvertValue.

#include <cstdint>
#include <string>

namespace halvard {

struct StatInfoTextInfo {
    std::string StatName;
    uint32_t StatType = 0;
    double OriginalValue = 0;  // as stored
    double ConvertValue = 0;   // divided by DivideValue
    uint32_t DivideValue = 0;
    uint8_t Decimalpoint = 0;       // most decimals shown
    std::string StatPointTypeText;  // the unit
    std::string ConvertValueString;

    std::string GetNormalValue() const;
    std::string GetGapConverValueString(double TargetValue) const;   // without the unit
    std::string GetGapConverValueString2(double TargetValue) const;  // with it
    std::string GetTargetConvertValueString(double TargetValue) const;
    std::string GetCompareValueString(double CompareValue) const;  // without the unit
    std::string GetCompareValueStringPositiveValue(double CompareValue) const;

private:
    std::string shown(double value) const;
};

}  // namespace halvard
