#pragma once

// How texts with colour tags are measured and broken into lines. "[f7c056]" colours what follows, "[-]"
// returns to the colour before, "[u]" and "[/u]" underline; everything else in brackets is text.
//
// Measuring asks no font, so that a layout is the same everywhere: a character from U+1100 on is one font
// size wide, any other half of it. Lines break at blanks and between Chinese characters, and inside a word,
// be it English or Korean, only if it is wider than the line. Marks such as "（" and "。" stay with the
// character that they belong to, and the last character of a Chinese paragraph gets a line to itself only if
// the one before it can't come along.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace halvard {

struct TextStyle {
    int fontSize = 20;
    int spacingX = 0, spacingY = 0;  // after each character and between lines
    bool tags = true;
    bool lineBreakCodes = true;  // a backslash and an n break the line

    int lineHeight() const { return fontSize + spacingY; }
    int heightOf(int lines) const { return lines > 0 ? lines * lineHeight() - spacingY : 0; }
};

// A piece of one line that is drawn alike.
struct TextRun {
    std::string text;
    std::optional<Color> color;  // in place of the label's own
    bool underlined = false;
    Vec2 place{0};  // of its top left corner, from that of the whole text, y up
    float width = 0;
};

struct TextLayout {
    Vec2 size{0};
    int lines = 0, characters = 0;
    std::vector<TextRun> runs;
    size_t end = 0;  // of what is shown, in the text with its tags
};

struct TextLimits {
    float width = 0;      // 0 for any
    int lines = 0;        // 0 for any
    int characters = -1;  // shown at most; the layout is that of the whole text. -1 for any
    float align = 0;      // of the lines to each other: 0 left, 0.5 centre, 1 right
};

TextLayout layOut(std::string_view text, const TextStyle& style, const TextLimits& limits = {});

// For what players wrote, inside a text with tags: it shows letter by letter, also between brackets.
std::string escapeTags(std::string_view text);

// The character at a place of a text in UTF-8; a broken one counts as a single byte.
struct Character {
    char32_t code;
    int bytes;
};
Character characterAt(std::string_view text, size_t place);

}  // namespace halvard
