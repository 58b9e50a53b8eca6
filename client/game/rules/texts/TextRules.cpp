/*
 * Cleans texts that players write, by removing or replacing characters, color codes and forbidden
 * words. Each function works on its own copy of the text and returns it. The characters looked for
 * byte by byte are ASCII, which never occurs inside a longer UTF-8 character, so other letters
 * stay whole.
 */
#include "client/game/rules/texts/TextRules.h"

#include <algorithm>

#include "client/base/Letters.h"
#include "client/data/ChatLookups.h"
#include "client/data/tables/ChattingLowData.h"

namespace halvard {

bool UILogic::IsWhitePossibleChattingMecro(std::string_view text) {
    return text.find_first_of("\"'/\\`") == text.npos;
}

std::string UILogic::RemoveSCReturnStr(std::string text) {
    std::erase_if(text, [](char c) { return !IsWhitePossibleChattingMecro({&c, 1}); });
    return text;
}

std::string UILogic::RemoveCarrigeReturn(std::string text) {
    std::erase_if(text, [](char c) { return c == '\\' || c == '\n' || c == '\r'; });
    return text;
}

// Of the "[f7c056]" or "[-]" with which a text begins; 0 if it does not.
static size_t lengthOfColorCode(std::string_view text) {
    // The first character after the bracket that is no hex digit must be at 6, so there are
    // exactly six digits. If the text ends earlier, the search gives npos and text[7] is not read.
    if (text.starts_with("[-]")) return 3;
    const bool isColor = text.starts_with('[') &&
                         text.substr(1).find_first_not_of("0123456789abcdefABCDEF") == 6 && text[7] == ']';
    return isColor ? 8 : 0;
}

std::string UILogic::RemoveColorCodeString(std::string text) {
    for (size_t at = 0; at < text.size();) {
        const size_t length = lengthOfColorCode(std::string_view(text).substr(at));
        text.erase(at, length);
        // In "[f7[-]c056]" the inner code goes first, and only then does the start read
        // "[f7c056]". Going back to 0 finds it, and the loop ends because each return has
        // shortened the text.
        at = length ? 0 : at + 1;  // what stood around it may be one now
    }
    return text;
}

std::string UILogic::inOneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

std::string UILogic::GetReplaceSlangStr(std::string text) {
    // The step is measured after the replacement, when a star may stand where a longer character
    // was.
    for (size_t at = 0; at < text.size(); at += size_t(characterAt(text, at).bytes))
        for (auto row : LowDataMgr::ChatFilterInfoDic(characterAt(text, at).code)) {
            // Rows are looked up by the character at this place and compared byte for byte; the
            // first that matches wins, as stars then stand there.
            const std::string_view word = row->Text;
            if (text.compare(at, word.size(), word) == 0)
                text.replace(at, word.size(), codesOf(word).size(), '*');
        }
    return text;
}

}  // namespace halvard
