/*
 * Computes digests with OpenSSL and turns the 16 bytes kept of them into hexadecimal text and
 * back. A Hasher is set up in its constructor, takes any number of add() calls and ends with one
 * finish(), after which no more content may be added.
 */
#include "engine/data/Hash.h"

#include <openssl/evp.h>

#include <algorithm>
#include <charconv>

namespace halvard {

struct Hasher::State {
    EVP_MD_CTX* context = EVP_MD_CTX_new();
    ~State() { EVP_MD_CTX_free(context); }
};

Hasher::Hasher(Digest digest) : state_(std::make_unique<State>()) {
    EVP_DigestInit_ex(state_->context, digest == Digest::Md5 ? EVP_md5() : EVP_sha256(), nullptr);
}
Hasher::~Hasher() = default;

void Hasher::add(std::string_view bytes) {
    EVP_DigestUpdate(state_->context, bytes.data(), bytes.size());
}

Hash128 Hasher::finish() {
    uint8_t digest[EVP_MAX_MD_SIZE];
    EVP_DigestFinal_ex(state_->context, digest, nullptr);
    Hash128 hash;
    // This is half of a SHA-256 digest but a whole MD5 one.
    std::copy_n(digest, hash.bytes.size(), hash.bytes.begin());
    return hash;
}

Hash128 Hash128::of(std::string_view content, Digest digest) {
    Hasher hasher(digest);
    hasher.add(content);
    return hasher.finish();
}

std::optional<Hash128> Hash128::parse(std::string_view text) {
    Hash128 hash;
    if (text.size() != 2 * hash.bytes.size()) return std::nullopt;
    for (uint8_t& byte : hash.bytes) {
        const char* end = text.data() + 2;
        // Both characters must be digits: "7g" stops after the 7, short of end. Capital letters
        // pass as well.
        if (std::from_chars(text.data(), end, byte, 16).ptr != end) return std::nullopt;
        text.remove_prefix(2);
    }
    return hash;
}

std::string Hash128::text() const {
    static constexpr char digits[] = "0123456789abcdef";
    std::string text;
    for (uint8_t byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

}  // namespace halvard
