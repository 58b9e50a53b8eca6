#pragma once

// Texts that must fit into a line. They are cut between characters, and end with "..." then.

#include <cstdint>
#include <string>
#include <string_view>

namespace halvard {

class Label;
struct ChatInfo;

namespace UILogic {

std::string_view firstCharacters(std::string_view text, int32_t count);  // without the "..."
std::string GetChatMessage(const ChatInfo& line, int32_t characters);
std::string ViewText(std::string_view text, int32_t bytes);
void cutToFit(Label& label);  // if its text is wider than it

}  // namespace UILogic
}  // namespace halvard
