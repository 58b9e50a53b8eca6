#pragma once

// What players may type into names and forms. Texts are UTF-8.

#include <cstdint>
#include <string>
#include <string_view>

namespace halvard::UILogic {

// Whether the text has only such characters; an empty one has.
bool StrNameCheck(std::string_view text);           // Latin letters and Hangul
bool StrNickNameCheck(std::string_view text);       // digits too
bool StrCouponCheck(std::string_view text);         // Latin letters and digits
bool IsNickName_Hangle(std::string_view nickName);  // ASCII and the syllables in common use

// Whether the whole text is one.
bool StrBirthDayCheck(std::string_view text);  // as 19991231
bool StrPhoneNumCheck(std::string_view text);

// Whether there is one somewhere in the text.
bool StrSlangCheck(std::string_view text);           // a word forbidden in names
inline bool StrCheck_Empty(std::string_view text) {  // a blank
    return text.find(' ') != text.npos;
}

// Both ends count. The server counts characters in UTF-16, so an emoji is two.
bool StrCheck_CharCnt(std::string_view text, uint32_t nMin, uint32_t nMax);
bool StrCheck_CharByte(std::string_view text, uint32_t nMinByte, uint32_t nMaxByte);

// The name of a character or a guild; empty if it will not do, and then the player is told why.
std::string GetRightInputStr(std::string_view inTarget);

}  // namespace halvard::UILogic
