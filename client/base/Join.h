/*
 * Puts the separator before each text but the first, so none leads or trails and an empty range
 * gives an empty text.
 */
#pragma once

// Makes one text of many.

#include <functional>
#include <string>
#include <string_view>

namespace halvard {

// toText may also be a pointer to a member, as std::invoke calls it.
template <class ToText = std::identity>
std::string join(const auto& things, std::string_view separator, ToText toText = {}) {
    std::string text;
    std::string_view before;
    for (const auto& thing : things) {
        text.append(before).append(std::invoke(toText, thing));
        before = separator;
    }
    return text;
}

}  // namespace halvard
