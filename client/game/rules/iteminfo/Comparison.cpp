/*
 * Turns two values into coloured text for gain or loss. GetCompareValueString brings both to one
 * unit and lets CompareValue choose between the arrow up, the arrow down and grey. ComparedLines
 * gathers such results in a column beside the lines that valueLine makes.
 */
#include "client/game/rules/iteminfo/Comparison.h"

#include <cmath>

#include "client/data/Locale.h"
#include "client/game/rules/stats/StatTexts.h"
#include "engine/text/Format.h"

namespace halvard::UIItemInfoHelper {

int CompareValue(double current, double compared) {
    constexpr double alike = 1e-6;
    // Only sizes count below, so -5 beats -3; without the test of signs, -5 would beat 3 as well.
    if (current * compared < 0 || std::abs(current - compared) <= alike) return 0;
    return std::abs(current) > std::abs(compared) ? -1 : 1;
}

std::string GetCompareValueString(const StatInfoTextInfo& current, double comparedValue, bool showsZero) {
    // Brought to the unit of ConvertValue: with a DivideValue of 100, 250 becomes 2.5.
    const double compared = comparedValue / current.DivideValue;
    const std::string difference = current.GetCompareValueStringPositiveValue(compared);
    const int result = CompareValue(current.ConvertValue, compared);
    if (result == 0) return formatText("[bcbcbc]{0}[-]", showsZero ? difference : "-");
    return formatText(result < 0 ? "[16EF06]▲{0}[-]" : "[FA0D3F]▼{0}[-]", difference);
}

std::string GetCompareValueString(int32_t current, int32_t compared) {
    return GetCompareValueString(UIFormula::formatValue({}, current, {}), compared);
}

std::string notComparedText() {
    return GetLocale(10000547);
}

void ComparedLines::add(const std::string& line, const std::string& comparison) {
    // Both texts break together, even for an empty comparison, so that each row stays beside its
    // own line.
    if (!text.empty()) text += '\n', column += '\n';
    text += line;
    column += comparison;
}

std::string valueLine(const StatInfoTextInfo* base, const StatInfoTextInfo& current) {
    std::string line = current.StatName;
    if (base) line += formatText(" [f7c056]{0}[-]", UIFormula::signedValue(*base));
    const double without = base ? base->ConvertValue : 0;
    if (!base || current.ConvertValue != without)
        line += formatText(" [90ff4d]({0}{1})[-]", current.ConvertValue > without ? "+" : "",
                           current.GetGapConverValueString2(without));
    return line;
}

}  // namespace halvard::UIItemInfoHelper
