/*
 * Shortens texts by stepping over whole characters, whose length in bytes comes from characterAt,
 * so that no cut splits one. The limits differ: a number of characters, a number of bytes, or the
 * width that a label has on the screen.
 */
#include "client/widgets/parts/ShortTexts.h"

#include "client/game/store/ChatStore.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"

namespace halvard::UILogic {

std::string_view firstCharacters(std::string_view text, int32_t count) {
    size_t end = 0;
    for (; count > 0 && end < text.size(); --count) end += size_t(characterAt(text, end).bytes);
    return text.substr(0, end);
}

std::string GetChatMessage(const ChatInfo& line, int32_t characters) {
    const bool isLong = std::ssize(line.Msg) > characters;
    const std::string_view shown = firstCharacters(line.Msg, isLong ? characters - 2 : characters);
    // Msg.size() counts bytes, so ten characters of three bytes are long for a limit of 20. They
    // still fit into the 18 that are kept, and come back whole without dots.
    return shown.size() < line.Msg.size() ? std::string(shown) + "..." : line.Msg;
}

std::string ViewText(std::string_view text, int32_t bytes) {
    if (text.empty() || std::ssize(text) <= bytes) return std::string(text);
    size_t end = 0;
    while (std::cmp_less(end, bytes - 6)) end += size_t(characterAt(text, end).bytes);
    // A word gets one more character, a space does not. For a limit of 20 and one-byte characters,
    // 14 or 15 stay before the dots. A limit under 6 skips the loop, as cmp_less respects the
    // negative number.
    if (text[end] != ' ') end += size_t(characterAt(text, end).bytes);
    return std::string(text.substr(0, end)) + "...";
}

void cutToFit(Label& label) {
    label.setOverflow(Overflow::Clamp);
    if (label.visibleText().size() == label.text().size()) return;
    const int width = label.width(), dots = label.fontSize() * 3 / 2;
    label.setWidth(width - dots);
    // Has to be read while the label is narrower by one and a half font sizes, which leaves room
    // for the dots.
    const std::string shown(label.visibleText());
    label.setWidth(width);
    label.setText(shown + "...");
}

}  // namespace halvard::UILogic
