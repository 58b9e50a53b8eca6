/*
 * Shortens texts by stepping over whole characters, so that none is cut within its bytes, and adds
 * dots.
 */
#include "client/ui/logic/ShortTexts.h"

#include "client/net/store/ChatStore.h"
#include "engine/ui/Text.h"

namespace halvard::UILogic {

std::string GetChatMessage(const ChatInfo& line, int32_t characters) {
    const std::string& text = line.Msg;
    size_t end = 0;
    // With a limit of 10, a text of 12 plain letters keeps 8 before the dots.
    for (int32_t left = std::ssize(text) > characters ? characters - 2 : characters;
         left > 0 && end < text.size(); --left)
        end += size_t(characterAt(text, end).bytes);
    return end < text.size() ? text.substr(0, end) + "..." : text;
}

std::string ViewText(std::string_view text, int32_t bytes) {
    if (text.empty() || std::ssize(text) <= bytes) return std::string(text);
    size_t end = 0;
    while (std::cmp_less(end, bytes - 6)) end += size_t(characterAt(text, end).bytes);
    // With 20 bytes and plain letters, end is 14 here; the next letter is kept too, but a space is
    // not.
    if (text[end] != ' ') end += size_t(characterAt(text, end).bytes);
    return std::string(text.substr(0, end)) + "...";
}

}  // namespace halvard::UILogic
