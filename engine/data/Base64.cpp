/*
 * Encodes bytes as Base64 and decodes them back. Encoding gathers three bytes into 24 bits and
 * cuts these into four digits. Decoding looks each character up in a table made at compile time,
 * joins four entries with OR and checks for bad characters once, after the loop.
 */
#include "engine/data/Base64.h"

#include <array>
#include <cstdint>
#include <cstring>

namespace halvard {
namespace {

constexpr std::string_view kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
// A group fills 24 bits, so the top byte is free to mark a bad character, and the mark survives
// every OR.
constexpr uint32_t kNoDigit = 0xff000000;

// What each character adds to the three bytes of its group, by its place there; the bytes as in memory.
constexpr auto kParts = [] {
    std::array<std::array<uint32_t, 256>, 4> parts{};
    for (uint32_t place = 0; place < 4; ++place) {
        parts[place].fill(kNoDigit);
        for (uint32_t i = 0; i < kDigits.size(); ++i) {
            const uint32_t group = i << (18 - 6 * place);
            // 'Q' is digit 16: at place 1 it gives group 0x10000, so the first byte in memory
            // becomes 1.
            parts[place][uint8_t(kDigits[i])] = group >> 16 | (group & 0xff00) | (group & 0xff) << 16;
        }
    }
    return parts;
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
    // 'A' stands for zero bits, so the padding passes the table.
    for (; padding < 2 && !text.empty() && text[text.size() - 1 - padding] == '='; ++padding)
        text[text.size() - 1 - padding] = 'A';

    const auto* in = reinterpret_cast<const uint8_t*>(text.data());
    const auto* end = in + text.size();
    char* out = text.data();
    uint32_t seen = 0;
    for (; in != end; in += 4, out += 3) {
        const uint32_t bytes = kParts[0][in[0]] | kParts[1][in[1]] | kParts[2][in[2]] | kParts[3][in[3]];
        seen |= bytes;
        // Four bytes are written but three count; the next group overwrites the fourth. Since out
        // never gets ahead of in, no unread character is lost.
        std::memcpy(out, &bytes, sizeof bytes);
    }
    if (seen & kNoDigit) return std::nullopt;
    text.resize(text.size() / 4 * 3 - padding);
    return text;
}

}  // namespace halvard
