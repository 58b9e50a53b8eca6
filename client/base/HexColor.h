#pragma once

// Colours as tables and the tags in texts write them.

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace halvard {

std::optional<Color> colorOfHex(std::string_view text);  // "RRGGBB" or "RRGGBBAA"
std::string hexOfColor(Color color);                     // "RRGGBB"

}  // namespace halvard
