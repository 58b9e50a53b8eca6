/*
 * Cuts a text into tokens up front, so that reading them only moves an index, and converts texts
 * from and to Base64 or to a capital first letter.
 */
#include "client/base/Strings.h"

#include <cctype>

#include "engine/data/Base64.h"

namespace halvard {

StringTokenizer::StringTokenizer(std::string_view str, std::string_view delims, bool returnDelims,
                                 bool returnEmpty, std::string_view empty) {
    for (size_t begin = 0;;) {
        const size_t end = str.find_first_of(delims, begin);
        const std::string_view piece = str.substr(begin, end - begin);
        // "a,,b" gives "a", an empty token and "b" with returnEmpty. With returnDelims as well,
        // the empty pieces before a leading and after a trailing delimiter are dropped.
        const bool isLast = end == str.npos, isBetweenTwo = begin > 0 && !isLast;
        if (!piece.empty())
            tokens.emplace_back(piece);
        else if (returnEmpty && (!returnDelims || isBetweenTwo))
            tokens.emplace_back(empty);
        if (isLast) return;
        if (returnDelims) tokens.emplace_back(1, str[end]);
        begin = end + 1;
    }
}

const std::string& StringTokenizer::NextToken() {
    // at() throws before index moves, so a failed call leaves the position as it was.
    const std::string& token = tokens.at(index);
    ++index;
    return token;
}

std::string StringExtension::GetBase64string(std::string_view source) {
    return encodeBase64(source);
}

std::string StringExtension::GetUTF8string(std::string source) {
    return decodeBase64(std::move(source)).value_or("");
}

std::string StringHelper::ConvertToCamelCase(std::string input) {
    for (size_t i = 0; i < input.size(); ++i) {
        // toupper and tolower are undefined for most negative values, which a plain char can have.
        const auto letter = static_cast<unsigned char>(input[i]);
        input[i] = char(i == 0 ? std::toupper(letter) : std::tolower(letter));
    }
    return input;
}

}  // namespace halvard
