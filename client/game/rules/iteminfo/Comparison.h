#pragma once

// How a value of the shown item stands to that of the worn one.

#include <string>

#include "client/data/StatInfoTextInfo.h"

namespace halvard::UIItemInfoHelper {

// -1 if the current one is the better, 1 if the other is. What counts is the size; values of opposite signs
// are not compared.
int CompareValue(double current, double compared);

// An arrow with the difference. Equal values give a dash, or with `showsZero` their difference too.
std::string GetCompareValueString(const StatInfoTextInfo& current, double comparedValue,
                                  bool showsZero = false);
std::string GetCompareValueString(int32_t current, int32_t compared);
std::string notComparedText();  // the worn one has no such value

// Lines of values, and beside each its comparison.
struct ComparedLines {
    std::string text, column;

    void add(const std::string& line, const std::string& comparison);
};

// "Name +5 (+2)": without enchanting, and what enchanting adds. What is absent is left out.
std::string valueLine(const StatInfoTextInfo* base, const StatInfoTextInfo& current);

}  // namespace halvard::UIItemInfoHelper
