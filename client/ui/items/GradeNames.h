#pragma once

// Texts in the colour of a grade.

#include <cstdint>
#include <string>

namespace halvard::UILogic {

std::string GetGradeName(int32_t grade, const std::string& text);  // unchanged for an unknown grade

}  // namespace halvard::UILogic
