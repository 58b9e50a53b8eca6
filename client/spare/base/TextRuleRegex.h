#pragma once

// Rules for what players type. Texts are UTF-8; lengths count characters.

#include <string>
#include <string_view>

namespace halvard::TextRuleRegex {

bool IsUserID(std::string_view username);  // a Latin letter, then 3 to 13 of them or digits
bool IsEmailCheck(std::string_view text);

// Latin letters, digits and Hangul.
bool IsNickName(std::string_view nickname);       // 1 to 9
bool IsGuildNickName(std::string_view nickname);  // 1 to 12

bool CheckConsonantAndVowel(std::string_view str);  // whether it holds a Hangul letter outside a syllable

enum class PASSWORD_ERROR { NONE, LENGTH, KOREANSTR };
// 6 to 12 characters, and no such letter. Sets the error only if there is one.
bool IsPasswordDone(std::string_view strPW, PASSWORD_ERROR& errtype);

// Special characters are all but the letters and digits of any script, "." and "_".
bool ContainsSC(std::string_view text);
std::string RemoveSC(std::string_view text);

// Without the backslashes that escape a quote, a slash, a backslash or a control character.
std::string StripSlashes(std::string_view InputTxt);

}  // namespace halvard::TextRuleRegex
