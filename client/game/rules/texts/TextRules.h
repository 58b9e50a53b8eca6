#pragma once

// What may stand in texts that players write. Before one goes into a text with tags: escapeTags
// (engine/text/Text.h).

#include <string>
#include <string_view>

namespace halvard::UILogic {

// Neither quotes nor slashes nor backquotes.
bool IsWhitePossibleChattingMecro(std::string_view text);
std::string RemoveSCReturnStr(std::string text);  // without them

std::string RemoveCarrigeReturn(std::string text);    // without line breaks and backslashes
std::string RemoveColorCodeString(std::string text);  // without "[f7c056]" and "[-]"
std::string GetReplaceSlangStr(std::string text);     // forbidden words become stars
std::string inOneLine(std::string text);              // line breaks become blanks

}  // namespace halvard::UILogic
