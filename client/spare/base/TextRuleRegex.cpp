/*
 * Judges and trims typed text. The yes-or-no rules for names, addresses and passwords decode the
 * UTF-8 into character codes first, so that nine Hangul syllables count as 9 and not as 27 bytes,
 * and then test the codes with the small predicates below. RemoveSC and StripSlashes build a
 * shortened copy from the bytes instead. No state is kept between calls.
 */
#include "client/spare/base/TextRuleRegex.h"

#include <algorithm>

#include "client/base/Letters.h"

namespace halvard::TextRuleRegex {
namespace {

using Letters = std::u32string_view;

bool isLatinOrDigit(char32_t c) {
    return isLatinLetter(c) || isDecimalDigit(c);
}
bool isJamo(char32_t c) {
    return c >= U'ㄱ' && c <= U'ㅣ';
}
bool isOfName(char32_t c) {
    return isLatinOrDigit(c) || isJamo(c) || isHangulSyllable(c);
}

bool consistsOf(Letters letters, bool (*isAllowed)(char32_t), size_t least, size_t most) {
    return letters.size() >= least && letters.size() <= most && std::ranges::all_of(letters, isAllowed);
}

// The name in an address, or a piece of its domain.
bool isAddressPart(Letters part) {
    return !part.empty() && isLatinOrDigit(part.front()) && isLatinOrDigit(part.back()) &&
           std::ranges::all_of(part, [](char32_t c) { return isOfWord(c) || c == '-' || c == '.'; });
}

}  // namespace

bool IsUserID(std::string_view username) {
    const auto letters = codesOf(username);
    // The least length of 4 is tested first, so front() is not reached for an empty text.
    return consistsOf(letters, isLatinOrDigit, 4, 14) && isLatinLetter(letters.front());
}

bool IsEmailCheck(std::string_view text) {
    const auto letters = codesOf(text);
    Letters rest = letters;
    const size_t at = rest.find('@');
    if (at == rest.npos || !isAddressPart(rest.substr(0, at))) return false;
    rest.remove_prefix(at + 1);
    if (rest.find('.') == rest.npos) return false;
    // Takes the domain apart from the left until no dot remains. For "mail.co.kr" the pieces
    // "mail" and "co" pass here and "kr" is left for the last test; "x.com" fails, since its first
    // dot is at 1.
    for (size_t dot; (dot = rest.find('.')) != rest.npos; rest.remove_prefix(dot + 1))
        if (dot < 2 || !isAddressPart(rest.substr(0, dot))) return false;
    return consistsOf(rest, isLatinLetter, 2, 9);
}

bool IsNickName(std::string_view nickname) {
    return consistsOf(codesOf(nickname), isOfName, 1, 9);
}

bool IsGuildNickName(std::string_view nickname) {
    return consistsOf(codesOf(nickname), isOfName, 1, 12);
}

bool CheckConsonantAndVowel(std::string_view str) {
    return std::ranges::any_of(codesOf(str), isJamo);
}

bool IsPasswordDone(std::string_view strPW, PASSWORD_ERROR& errtype) {
    // The length goes first: a text that breaks both rules is reported as LENGTH.
    if (const size_t length = codesOf(strPW).size(); length < 6 || length > 12)
        errtype = PASSWORD_ERROR::LENGTH;
    else if (CheckConsonantAndVowel(strPW))
        errtype = PASSWORD_ERROR::KOREANSTR;
    else
        return true;
    return false;
}

bool ContainsSC(std::string_view text) {
    // Comparing sizes is enough, as RemoveSC can drop characters but not change or add them.
    return RemoveSC(text).size() != text.size();
}

std::string RemoveSC(std::string_view text) {
    std::string kept;
    for (size_t at = 0; at < text.size();) {
        const Character letter = characterAt(text, at);
        if (isOfWord(letter.code) || letter.code == '.') kept += text.substr(at, size_t(letter.bytes));
        at += size_t(letter.bytes);
    }
    return kept;
}

std::string StripSlashes(std::string_view InputTxt) {
    using namespace std::string_view_literals;
    // The sv suffix keeps the length. Read as a plain C string, this one would end at its leading
    // zero character.
    constexpr auto escaped = "\0\b\t\n\r\x1a\"'/\\`"sv;
    std::string kept;
    for (size_t at = 0; at < InputTxt.size(); ++at) {
        // Skips the backslash and keeps what follows, so a doubled one becomes a single one.
        // Before another character, such as the letter n, or at the end of the text, the backslash
        // stays.
        if (InputTxt[at] == '\\' && at + 1 < InputTxt.size() &&
            escaped.find(InputTxt[at + 1]) != escaped.npos)
            ++at;
        kept += InputTxt[at];
    }
    return kept;
}

}  // namespace halvard::TextRuleRegex
