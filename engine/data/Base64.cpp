#include "engine/data/Base64.h"

#include <array>
#include <cstdint>

namespace halvard {
namespace {

constexpr std::string_view kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr uint32_t kNoDigit = 0x80;

constexpr auto kValues = [] {
    std::array<uint8_t, 256> values{};
    values.fill(kNoDigit);
    for (size_t i = 0; i < kDigits.size(); ++i) values[uint8_t(kDigits[i])] = uint8_t(i);
    return values;
}();

}  // namespace

std::string encodeBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    auto byte = [&](size_t at) { return at < bytes.size() ? uint8_t(bytes[at]) : 0u; };
    for (size_t at = 0; at < bytes.size(); at += 3) {
        const uint32_t group = byte(at) << 16 | byte(at + 1) << 8 | byte(at + 2);
        for (int shift = 18; shift >= 0; shift -= 6) text += kDigits[group >> shift & 63];
    }
    for (size_t padding = (3 - bytes.size() % 3) % 3; padding > 0; --padding)
        text[text.size() - padding] = '=';
    return text;
}

std::optional<std::string> decodeBase64(std::string text) {
    for (char space : {' ', '\t', '\r', '\n'})
        if (text.find(space) != text.npos) std::erase(text, space);
    if (text.size() % 4 != 0) return std::nullopt;

    size_t padding = 0;
    for (; padding < 2 && !text.empty() && text[text.size() - 1 - padding] == '='; ++padding)
        text[text.size() - 1 - padding] = 'A';

    char* out = text.data();
    uint32_t seen = 0;
    for (size_t in = 0; in < text.size(); in += 4) {
        const uint32_t a = kValues[uint8_t(text[in])], b = kValues[uint8_t(text[in + 1])],
                       c = kValues[uint8_t(text[in + 2])], d = kValues[uint8_t(text[in + 3])];
        seen |= a | b | c | d;
        *out++ = char(a << 2 | b >> 4);
        *out++ = char(b << 4 | c >> 2);
        *out++ = char(c << 6 | d);
    }
    if (seen & kNoDigit) return std::nullopt;
    text.resize(text.size() / 4 * 3 - padding);
    return text;
}

}  // namespace halvard
