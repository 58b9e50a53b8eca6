#pragma once

// What content is known by: the first half of its SHA-256 digest.

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

enum class Digest { Sha256, Md5 };  // MD5 only where a server speaks it

struct Hash128 {
    std::array<uint8_t, 16> bytes{};

    static Hash128 of(std::string_view content, Digest digest = Digest::Sha256);
    static std::optional<Hash128> parse(std::string_view text);
    std::string text() const;  // 32 hexadecimal digits

    bool operator==(const Hash128&) const = default;
};

// Hashes content that arrives in pieces.
class Hasher {
public:
    explicit Hasher(Digest digest = Digest::Sha256);
    ~Hasher();

    void add(std::string_view bytes);
    Hash128 finish();

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace halvard
