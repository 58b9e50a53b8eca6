#pragma once

// Numbers in texts, without regard to the language of the device.

#include <charconv>
#include <optional>
#include <string_view>

namespace halvard {

// Nothing unless the whole text is a number that fits.
template <class Number>
std::optional<Number> readDecimal(std::string_view digits) {
    Number number = 0;
    const char* end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, number);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

}  // namespace halvard
