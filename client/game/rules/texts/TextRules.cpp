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
    for (std::string_view part : {"\\", "\n", "/n", "\r"})
        for (size_t at; (at = text.find(part)) != text.npos;) text.erase(at, part.size());
    return text;
}

std::string UILogic::RemoveColorCodeString(std::string text) {
    size_t open = text.npos;
    int between = 0;
    for (size_t at = 0; at < text.size();) {
        const auto [code, bytes] = characterAt(text, at);
        at += size_t(bytes);
        ++between;
        if (code == '[') {
            open = at - 1;
            between = 0;
        } else if (code == ']' && open != text.npos) {
            const bool isTag = between == 7 || between == 2;
            if (isTag) text.erase(open, at - open);
            if (isTag) at = 0;
            open = text.npos;
        }
    }
    return text;
}

std::string UILogic::inOneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

std::string UILogic::GetReplaceSlangStr(std::string text) {
    for (size_t at = 0; at < text.size(); at += size_t(characterAt(text, at).bytes))
        for (auto row : LowDataMgr::ChatFilterInfoDic(characterAt(text, at).code)) {
            const std::string_view word = row->Text;
            if (text.compare(at, word.size(), word) == 0)
                text.replace(at, word.size(), codesOf(word).size(), '*');
        }
    return text;
}

}  // namespace halvard
