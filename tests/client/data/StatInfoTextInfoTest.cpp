/*
 * Checks how a stat's value is turned into text, with grouped thousands and a limited number of
 * decimals.
 */
#include "client/data/StatInfoTextInfo.h"

#include <gtest/gtest.h>

namespace halvard {
namespace {

TEST(StatInfoTextInfo, ShowsNoMoreDecimalsThanTheStatHas) {
    // Halves round away from zero, so -1234.5 becomes "-1,235", and zeros at the end are dropped:
    // 12 with two decimals stays "12".
    const struct {
        int decimals;
        double value;
        const char* text;
    } cases[] = {
        {0, 1234.5, "1,235"}, {0, 999.4, "999"}, {0, 0, "0"},        {0, -1234.5, "-1,235"},
        {2, 12.5, "12.5"},    {2, 12, "12"},     {2, 0.125, "0.13"}, {2, 1234567.891, "1,234,567.89"},
        {1, 12.55, "12.6"},   {0, 12.55, "13"}};
    for (const auto& [decimals, value, text] : cases) {
        StatInfoTextInfo stat;
        stat.Decimalpoint = uint8_t(decimals);
        stat.StatPointTypeText = "%";
        EXPECT_EQ(stat.GetTargetConvertValueString(value), std::string(text) + "%");
        // The gap to 0 is the value itself, so the same digits are expected, but without the "%".
        stat.ConvertValue = value;
        EXPECT_EQ(stat.GetGapConverValueString(0), text);
    }
}

}  // namespace
}  // namespace halvard
