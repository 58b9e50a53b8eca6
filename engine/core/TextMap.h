#pragma once

// A hash map by text that is asked without making a std::string.

#include <string>
#include <string_view>
#include <unordered_map>

namespace halvard {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

template <class T>
using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

}  // namespace halvard
