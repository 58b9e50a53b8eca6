/*
 * Translates between colours and hex digits; alpha is read but not written.
 */
#include "client/base/HexColor.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace halvard {

std::optional<Color> colorOfHex(std::string_view text) {
    uint32_t bits = 0;
    const char* end = text.data() + text.size();
    // from_chars stops at the first character that is no hex digit, so a text it does not read to
    // the end is refused.
    if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, bits, 16).ptr != end)
        return {};
    // Without alpha the colour is opaque: 102030 becomes 102030ff.
    if (text.size() == 6) bits = bits << 8 | 0xff;
    return rgb(int(bits >> 24), int(bits >> 16 & 0xff), int(bits >> 8 & 0xff), int(bits & 0xff));
}

std::string hexOfColor(Color color) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string text;
    for (float part : {color.r, color.g, color.b}) {
        // A part of 0.5 gives 127.5, which is rounded to 128 and written as "80".
        const auto byte = size_t(std::lround(std::clamp(part, 0.f, 1.f) * 255));
        text += {digits[byte / 16], digits[byte % 16]};
    }
    return text;
}

}  // namespace halvard
