/*
 * Reads UTF-8 text with tags into glyphs, breaks these into lines and collects them as runs that
 * share a look. layOut() makes a Typesetter for one use: its constructor strips the tags and gives
 * the glyphs their kind and width, breakLines() fills each line as far as it goes and then returns
 * to a chance to break, and within() adds up size and runs. Glyphs keep their byte place in the
 * source, so the end of what is shown can be told in the text with its tags. escapeTags() follows
 * the same tag rules as the reader.
 */
#include "engine/text/Text.h"

#include <algorithm>
#include <charconv>

namespace halvard {
namespace {

constexpr char32_t firstWide = 0x1100;
constexpr std::u32string_view openingMarks = U"‘“〈《「『【〔（［｛",
                              closingMarks = U"’”…、。〉》」』】〕！％），．：；？］｝～";

struct Look {
    std::optional<Color> color;
    bool underlined = false;
    bool operator==(const Look&) const = default;
};

struct Glyph {
    enum Kind : uint8_t { Letter, Wide, Opening, Closing, Blank, LineBreak } kind;
    uint8_t bytes;
    uint16_t look;
    uint32_t place;
    float width;
};

struct Line {
    size_t begin, end;  // glyphs, without the blanks at which it was broken
    float width;
};

// end and next differ by the blanks between them, which belong to neither line. next stays 0 until
// a chance is found.
struct Break {
    size_t end = 0, next = 0;  // of the line, and where the text goes on
    float width = 0;
};

bool isHangul(char32_t code) {
    return (code >= 0x1100 && code <= 0x11FF) || (code >= 0x3130 && code <= 0x318F) ||
           (code >= 0xAC00 && code <= 0xD7AF);
}

// Without a blank between them.
bool mayBreakBetween(Glyph::Kind last, Glyph::Kind next) {
    // Letters never match, so a Latin word next to a Chinese character stays joined to it. An
    // opening mark holds on to what follows, a closing one to what precedes.
    return (next == Glyph::Wide || next == Glyph::Opening) && (last == Glyph::Wide || last == Glyph::Closing);
}

std::optional<Color> colorTag(std::string_view text) {
    if (text.size() < 8 || text[0] != '[' || text[7] != ']') return std::nullopt;
    const std::string_view digits = text.substr(1, 6);
    unsigned value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
    return rgb(int(value >> 16), int(value >> 8 & 255), int(value & 255));
}

// Holds a view and a reference, so text and style must outlive it. within() appends to lines_ and
// may be called only once.
class Typesetter {
public:
    Typesetter(std::string_view text, const TextStyle& style) : text_(text), style_(style) { read(); }

    TextLayout within(const TextLimits& limits) {
        breakLines(limits);
        TextLayout layout;
        size_t count = limits.lines > 0 ? std::min(lines_.size(), size_t(limits.lines)) : lines_.size();
        layout.lines = int(count);
        layout.size.y = float(style_.heightOf(layout.lines));
        for (size_t i = 0; i < count; ++i) layout.size.x = std::max(layout.size.x, lines_[i].width);
        layout.end = count < lines_.size() ? endOf(lines_[count - 1]) : text_.size();

        // Starting from -1, the count down never meets 0 and everything is shown. Once a limit is
        // used up, only the runs stop; size, lines and characters still count the full lines.
        int left = limits.characters;
        for (size_t i = 0; i < count; ++i) {
            const Line& line = lines_[i];
            layout.characters += int(line.end - line.begin);
            Vec2 place((layout.size.x - line.width) * limits.align, -float(int(i) * style_.lineHeight()));
            for (size_t at = line.begin; at < line.end && left != 0; ++at, --left)
                add(layout.runs, glyphs_[at], place);
        }
        return layout;
    }

private:
    void read() {
        glyphs_.reserve(text_.size());
        Look now;
        for (size_t place = 0; place < text_.size();) {
            if (size_t length = style_.tags && text_[place] == '[' ? readTag(place, now) : 0) {
                place += length;
                looks_.push_back(now);
                continue;
            }
            auto [code, bytes] = characterAt(text_, place);
            Glyph glyph{Glyph::Letter, uint8_t(bytes), uint16_t(looks_.size() - 1), uint32_t(place), 0};
            if (code == '\n' || (style_.lineBreakCodes && text_.substr(place, 2) == "\\n")) {
                glyph.kind = Glyph::LineBreak;
                if (code != '\n') glyph.bytes = 2;
            } else {
                bool wide = code >= firstWide;
                glyph.kind = wide ? kindOfWide(code) : code == ' ' ? Glyph::Blank : Glyph::Letter;
                glyph.width = float(style_.fontSize) * (wide ? 1.0f : 0.5f) + float(style_.spacingX);
            }
            glyphs_.push_back(glyph);
            place += glyph.bytes;
        }
    }

    Glyph::Kind kindOfWide(char32_t code) {
        // Korean breaks at blanks like a Latin word, so it counts as letters here, though read()
        // gives it the full width.
        if (isHangul(code)) return Glyph::Letter;
        if (openingMarks.find(code) != openingMarks.npos) return Glyph::Opening;
        if (closingMarks.find(code) == closingMarks.npos) return Glyph::Wide;
        // Blanks before such a mark belong to it, as in "Well …".
        for (size_t i = glyphs_.size(); i > 0 && glyphs_[i - 1].kind == Glyph::Blank; --i)
            glyphs_[i - 1].kind = Glyph::Closing;
        return Glyph::Closing;
    }

    // Its length, or 0 if what stands there is no tag.
    size_t readTag(size_t place, Look& look) {
        std::string_view rest = text_.substr(place);
        if (rest.starts_with("[-]")) {
            if (!colors_.empty()) {
                look.color = colors_.back();
                colors_.pop_back();
            }
            return 3;
        }
        if (rest.starts_with("[u]") || rest.starts_with("[/u]")) {
            look.underlined = rest[1] == 'u';
            return look.underlined ? 3 : 4;
        }
        auto color = colorTag(rest);
        if (!color) return 0;
        colors_.push_back(look.color);
        look.color = color;
        return 8;
    }

    // Each round lays one line. A text that ends in a line break gets an empty last line, while an
    // empty text gets none.
    void breakLines(const TextLimits& limits) {
        if (glyphs_.empty()) return;
        const float room = limits.width;
        size_t begin = 0;
        while (true) {
            Break chance, earlier;  // the last ones to break the line
            Line line{begin, begin, 0};
            size_t at = begin;
            for (; at < glyphs_.size() && glyphs_[at].kind != Glyph::LineBreak; ++at) {
                const Glyph& glyph = glyphs_[at];
                bool blank = glyph.kind == Glyph::Blank;
                if (at > begin && mayBreakBetween(glyphs_[at - 1].kind, glyph.kind))
                    earlier = chance, chance = {at, at, line.width};
                // Blanks never overflow a line, and the first glyph is taken however narrow the
                // room is, or the loop would not move on. A chance right before this glyph has
                // already been noted above.
                if (room > 0 && !blank && line.width + glyph.width > room && at > begin) break;
                if (blank) {
                    // Only the first blank of a row opens a chance; the others just move next, so
                    // the whole row is left out at the break.
                    if (at == begin || glyphs_[at - 1].kind != Glyph::Blank)
                        earlier = chance, chance = {at, at, line.width};
                    chance.next = at + 1;
                }
                line.width += glyph.width;
                line.end = at + 1;
            }
            bool full = at < glyphs_.size() && glyphs_[at].kind != Glyph::LineBreak;
            if (!full) {
                lines_.push_back(line);
                if (at == glyphs_.size()) return;
                begin = at + 1;
            } else if (chance.next > begin) {
                const bool nextIsShown = lines_.size() + 1 != size_t(limits.lines);
                if (nextIsShown && leavesOneAlone(chance, earlier, room)) chance = earlier;
                lines_.push_back({begin, chance.end, chance.width});
                begin = chance.next;
            } else {
                // Without a chance in this line, a word wider than the room is cut before the
                // glyph that didn't fit.
                lines_.push_back(line);
                begin = at;
            }
        }
    }

    // Whether the last character of a paragraph would stand alone after a break, though the earlier one,
    // which takes one more along, serves as well.
    bool leavesOneAlone(const Break& chance, const Break& earlier, float room) const {
        // Five Chinese characters at size 20 in a room of 80 would break as four and one. The
        // earlier chance ends at 3 and this one at 4, so the line gives one up, and the two left,
        // 40 wide, fit below.
        const bool takesOneMore = earlier.width > 0 && earlier.next + 1 == chance.end;
        if (!takesOneMore || glyphs_[chance.next].kind != Glyph::Wide) return false;
        float width = 0;
        for (size_t at = earlier.next; at < glyphs_.size() && glyphs_[at].kind != Glyph::LineBreak; ++at) {
            if (at > chance.next && glyphs_[at].kind != Glyph::Closing) return false;
            width += glyphs_[at].width;
        }
        return width <= room;
    }

    size_t endOf(const Line& line) const {
        if (line.end == line.begin) return line.begin < glyphs_.size() ? glyphs_[line.begin].place : 0;
        const Glyph& last = glyphs_[line.end - 1];
        return last.place + last.bytes;
    }

    void add(std::vector<TextRun>& runs, const Glyph& glyph, Vec2& place) const {
        const Look& look = looks_[glyph.look];
        TextRun* run = runs.empty() ? nullptr : &runs.back();
        // Compares looks by value, not by index, so a tag that changes nothing doesn't split a
        // run.
        bool goesOn =
            run && run->place.y == place.y && run->color == look.color && run->underlined == look.underlined;
        if (!goesOn) run = &runs.emplace_back(TextRun{{}, look.color, look.underlined, place, 0});
        run->text += text_.substr(glyph.place, glyph.bytes);
        run->width += glyph.width;
        place.x += glyph.width;
    }

    std::string_view text_;
    const TextStyle& style_;
    std::vector<Glyph> glyphs_;
    std::vector<Look> looks_{Look()};
    std::vector<std::optional<Color>> colors_;  // those before the open colour tags
    std::vector<Line> lines_;
};

}  // namespace

TextLayout layOut(std::string_view text, const TextStyle& style, const TextLimits& limits) {
    return Typesetter(text, style).within(limits);
}

std::string escapeTags(std::string_view text) {
    constexpr std::string_view nothing = "[ffffff][-]";  // breaks up what would be read as a tag
    // The brackets stand for those that may surround the text where it is inserted: f7c056 between
    // brackets would turn into a tag. Neither of the two is copied to the result.
    const std::string framed = "[" + std::string(text) + "]";
    std::string escaped;
    for (size_t place = 0; place + 1 < framed.size(); ++place) {
        const std::string_view rest = std::string_view(framed).substr(place);
        if (place > 0) escaped += rest[0];
        // The filler goes in behind the first character, so [u] becomes [[ffffff][-]u]. It opens a
        // colour and closes it again, leaving no glyph and no change of look, as long as the style
        // reads tags.
        if (colorTag(rest) || rest.starts_with("[-]") || rest.starts_with("[u]") ||
            rest.starts_with("[/u]") || rest.starts_with("\\n"))
            escaped += nothing;
    }
    return escaped;
}

Character characterAt(std::string_view text, size_t place) {
    // Reads past the end give 0, which is no continuation byte, so a character cut off by the end
    // counts as broken.
    auto byte = [&](size_t i) { return place + i < text.size() ? uint8_t(text[place + i]) : uint8_t(0); };
    uint8_t first = byte(0);
    int bytes = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF8 ? 4 : 1;
    if (bytes == 1) return {first, 1};
    // The mask drops the length bits of the first byte, and each further byte adds six bits: E4 B8
    // AD gives 4E2D.
    char32_t code = first & (0x7F >> bytes);
    for (int i = 1; i < bytes; ++i) {
        if ((byte(size_t(i)) & 0xC0) != 0x80) return {first, 1};
        code = code << 6 | (byte(size_t(i)) & 0x3F);
    }
    return {code, bytes};
}

}  // namespace halvard
