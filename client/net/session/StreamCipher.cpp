/*
 * Enciphers message bodies in place with a keystream, so the same call also deciphers. Each object
 * remembers its position between calls, so both ends must apply the same bodies in the same order,
 * or all later ones come out wrong. ChaCha20 moves on by the bytes handled, Aes128 by one for each
 * message.
 */
#include "client/net/session/StreamCipher.h"

#include <openssl/evp.h>
#include <sodium.h>

#include <algorithm>
#include <array>

namespace halvard {
namespace {

uint8_t* octets(std::span<char> bytes) {
    return reinterpret_cast<uint8_t*>(bytes.data());
}

class ChaCha20 : public StreamCipher {
public:
    ChaCha20(std::span<const uint8_t, 32> key, std::span<const uint8_t, 8> nonce) {
        std::ranges::copy(key, key_.begin());
        std::ranges::copy(nonce, nonce_.begin());
    }
    ~ChaCha20() override { sodium_memzero(key_.data(), key_.size()); }

    void apply(std::span<char> body) override {
        // After a body of 100 bytes, which used blocks 0 and 1, the next one starts at block 100.
        uint8_t* bytes = octets(body);
        // libsodium counts blocks here, but both sides of the protocol hand it the bytes so far.
        crypto_stream_chacha20_xor_ic(bytes, bytes, body.size(), nonce_.data(), passed_, key_.data());
        passed_ += body.size();
    }

private:
    std::array<uint8_t, 32> key_;
    std::array<uint8_t, 8> nonce_;
    uint64_t passed_ = 0;
};

class Aes128 : public StreamCipher {
public:
    Aes128(std::span<const uint8_t, 16> key, std::span<const uint8_t, 16> counter)
        : context_(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free) {
        std::ranges::copy(counter, counter_.begin());
        // Sets only the cipher and the key; apply supplies the counter.
        EVP_EncryptInit_ex(context_.get(), EVP_aes_128_ctr(), nullptr, key.data(), nullptr);
    }

    void apply(std::span<char> body) override {
        std::array<uint8_t, 16> block = counter_;
        while (!body.empty()) {
            // OpenSSL would carry into the other twelve bytes; the server counts in the last four alone.
            uint64_t number = uint64_t(block[12]) << 24 | block[13] << 16 | block[14] << 8 | block[15];
            // If the last four bytes hold 0xFFFFFFFE, two blocks are left before the wrap. A body
            // of 50 bytes is then split into 32 and 18, the second part starting with those four
            // bytes at 0.
            uint64_t untilWrap = ((uint64_t(1) << 32) - number) * block.size();
            std::span<char> part = body.first(std::min<uint64_t>(body.size(), untilWrap));
            int length = 0;
            // The null arguments keep cipher and key, and the keystream starts anew at this block.
            EVP_EncryptInit_ex(context_.get(), nullptr, nullptr, nullptr, block.data());
            EVP_EncryptUpdate(context_.get(), octets(part), &length, octets(part), int(part.size()));
            body = body.subspan(part.size());
            std::fill(block.begin() + 12, block.end(), 0);
        }
        // Advances for an empty body too. sodium_increment counts up from the first byte, whereas
        // the blocks within a message count in the last four.
        sodium_increment(counter_.data(), counter_.size());
    }

private:
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context_;
    std::array<uint8_t, 16> counter_;
};

}  // namespace

std::unique_ptr<StreamCipher> makeChaCha20(std::span<const uint8_t, 32> key,
                                           std::span<const uint8_t, 8> nonce) {
    return std::make_unique<ChaCha20>(key, nonce);
}

std::unique_ptr<StreamCipher> makeAes128(std::span<const uint8_t, 16> key,
                                         std::span<const uint8_t, 16> counter) {
    return std::make_unique<Aes128>(key, counter);
}

}  // namespace halvard
