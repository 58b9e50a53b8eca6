/*
 * Turns text into Base64 of AES-256-CBC blocks and back, with the padding added and checked here
 * rather than by OpenSSL. Encrypt pads, enciphers and encodes; Decrypt goes the other way and
 * gives nothing when a check fails, while a failure of the cipher itself throws. Both share one
 * routine that overwrites its buffer.
 */
#include "client/data/Des.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "client/data/TableKey.h"
#include "engine/data/Base64.h"

namespace halvard {
namespace {

constexpr size_t kBlock = 16;

// Both ways work in place, on whole blocks.
void run(const std::array<unsigned char, 32>& key, std::string& blocks, bool encrypt) {
    static constexpr unsigned char start[kBlock] = {};
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    auto* bytes = reinterpret_cast<unsigned char*>(blocks.data());
    int size = 0;
    // With padding off, the one update call puts out all the whole blocks, so no final call is
    // needed and the length stays the same.
    if (!EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.data(), start, encrypt) ||
        !EVP_CIPHER_CTX_set_padding(context.get(), 0) ||
        !EVP_CipherUpdate(context.get(), bytes, &size, bytes, int(blocks.size())))
        throw std::runtime_error("the table cipher does not work");
}

}  // namespace

Des::Des(std::string_view key) {
    if (key.size() != key_.size()) throw std::invalid_argument("a table key has 32 bytes");
    std::ranges::copy(key, key_.begin());
}

std::string Des::Encrypt(std::string_view plainText) const {
    std::string blocks(plainText);
    // 20 bytes get 12 more, each holding 12; 32 bytes get a full block of 16, so the last byte
    // tells the padding's length in that case too.
    const size_t padding = kBlock - blocks.size() % kBlock;
    blocks.append(padding, char(padding));
    run(key_, blocks, true);
    return encodeBase64(blocks);
}

std::optional<std::string> Des::Decrypt(std::string text) const {
    auto blocks = decodeBase64(std::move(text));
    if (!blocks || blocks->empty() || blocks->size() % kBlock != 0) return std::nullopt;
    run(key_, *blocks, false);
    const auto padding = uint8_t(blocks->back());
    // The text has at least one block here, so a padding of at most 16 cannot make the subtraction
    // below wrap.
    if (padding < 1 || padding > kBlock) return std::nullopt;
    const size_t size = blocks->size() - padding;
    if (blocks->find_first_not_of(char(padding), size) != blocks->npos) return std::nullopt;
    blocks->resize(size);
    return blocks;
}

const Des& tableCipher() {
    static const Des cipher(HALVARD_TABLE_KEY);
    return cipher;
}

}  // namespace halvard
