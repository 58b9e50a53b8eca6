#pragma once

// Cuts texts into pieces, and converts them. Delimiters are ASCII characters.

#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace halvard {

class StringTokenizer {
public:
    static constexpr std::string_view DefaultDelimiters = " \t\n\r\f";

    // With returnDelims each delimiter is a token too. With returnEmpty `empty` stands for each empty piece;
    // beside returnDelims only for those between two delimiters.
    explicit StringTokenizer(std::string_view str, std::string_view delims = DefaultDelimiters,
                             bool returnDelims = false, bool returnEmpty = false,
                             std::string_view empty = {});

    bool HasMoreTokens() const { return index < tokens.size(); }
    const std::string& NextToken();  // throws std::out_of_range after the last one
    size_t CountTokens() const { return tokens.size() - index; }
    void Reset() { index = 0; }

    // Of all tokens, whatever has been read.
    size_t Count() const { return tokens.size(); }
    const std::string& operator[](size_t place) const { return tokens.at(place); }

    // Those that are left.
    auto begin() const { return tokens.begin() + std::ptrdiff_t(index); }
    auto end() const { return tokens.end(); }

private:
    std::vector<std::string> tokens;
    size_t index = 0;
};

namespace StringExtension {

// Empty pieces are kept.
template <class T>
std::vector<T> Split(std::string_view source, char delimiter, auto func) {
    std::vector<T> values;
    for (const std::string& piece : StringTokenizer(source, {&delimiter, 1}, false, true))
        values.push_back(func(piece));
    return values;
}

// Into texts or numbers; what is no number gives 0.
template <class T>
std::vector<T> Split(std::string_view source, char delimiter) {
    return Split<T>(source, delimiter, [](const std::string& piece) {
        T value{};
        if constexpr (std::is_arithmetic_v<T>)
            std::from_chars(piece.data(), piece.data() + piece.size(), value);
        else
            value = piece;
        return value;
    });
}

std::string GetBase64string(std::string_view source);
std::string GetUTF8string(std::string source);  // empty if the source is no Base64

}  // namespace StringExtension

namespace StringHelper {

std::string ConvertToCamelCase(std::string input);  // "hELLO wORLD" becomes "Hello world"

}  // namespace StringHelper
}  // namespace halvard
