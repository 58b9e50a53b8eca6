#pragma once

// The characters of a text in UTF-8, and of which kind they are.

#include <string>

#include "engine/text/Text.h"

namespace halvard {

inline std::u32string codesOf(std::string_view text) {
    std::u32string codes;
    for (size_t at = 0; at < text.size();) {
        const Character character = characterAt(text, at);
        codes += character.code;
        at += size_t(character.bytes);
    }
    return codes;
}

constexpr bool isLatinLetter(char32_t c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
constexpr bool isDecimalDigit(char32_t c) {
    return c >= '0' && c <= '9';
}
constexpr bool isHangulSyllable(char32_t c) {
    return c >= U'가' && c <= U'힣';
}
bool isOfWord(char32_t c);  // a letter or digit of any script, or "_"

}  // namespace halvard
