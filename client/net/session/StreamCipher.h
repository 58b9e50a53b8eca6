#pragma once

// The ciphers of a session, one object per direction of a connection.

#include <cstdint>
#include <memory>
#include <span>

namespace halvard {

class StreamCipher {
public:
    virtual ~StreamCipher() = default;

    // Enciphers or deciphers the body of the next message in place.
    virtual void apply(std::span<char> body) = 0;
};

std::unique_ptr<StreamCipher> makeChaCha20(std::span<const uint8_t, 32> key,
                                           std::span<const uint8_t, 8> nonce);
std::unique_ptr<StreamCipher> makeAes128(std::span<const uint8_t, 16> key,
                                         std::span<const uint8_t, 16> counter);

}  // namespace halvard
