/*
 * Agrees on keys with a client by an X25519 exchange and encrypts or decrypts message bodies in
 * place. Ciphers::agree has to run for a cipher before apply can use it; it hashes the shared
 * secret and cuts the key and the starting nonces from the digest. Each direction has its own
 * nonce and byte count, which move on with each body that is not empty, so bodies must pass
 * through in the order in which they travel.
 */
#include "practice/wire/Ciphers.h"

#include <openssl/evp.h>
#include <sodium.h>

#include <memory>

#include "practice/wire/Protocol.h"

namespace halvard::server {
namespace {

uint8_t* bytes(std::string& text) {
    return reinterpret_cast<uint8_t*>(text.data());
}
const uint8_t* bytes(const std::string& text) {
    return reinterpret_cast<const uint8_t*>(text.data());
}

// The last four bytes of the counter number the blocks of a message, without a carry into the others. The
// next message begins with the counter one higher, counted from its first byte.
void applyAes(const std::string& key, std::string& counter, std::string& body) {
    // ECB is used only to encrypt the counter blocks into a key stream. The chaining is done by
    // hand because the carry stays within four bytes here.
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                             EVP_CIPHER_CTX_free);
    EVP_EncryptInit_ex(context.get(), EVP_aes_128_ecb(), nullptr, bytes(key), nullptr);
    std::string block = counter;
    for (size_t at = 0; at < body.size(); at += 16) {
        uint8_t stream[16];
        int size = 0;
        EVP_EncryptUpdate(context.get(), stream, &size, bytes(block), 16);
        // The last block may be short: a body of 20 bytes takes 16 bytes of the first stream block
        // and 4 of the second.
        for (size_t i = 0; i < 16 && at + i < body.size(); ++i) body[at + i] ^= char(stream[i]);
        // Goes on to the byte before only when a byte has wrapped to zero, and stops at byte 12:
        // after FF FF FF FF come four zeros, and byte 11 stays.
        for (size_t i = 16; i-- > 12 && ++block[i] == 0;) {
        }
    }
    // Counts with byte 0 as the lowest, and by one for a whole message, however many blocks it
    // had.
    sodium_increment(bytes(counter), counter.size());
}

}  // namespace

// sodium_bin2hex also writes a closing zero, hence the extra byte that is removed again.
std::string toHex(const std::string& text) {
    std::string digits(text.size() * 2 + 1, '\0');
    sodium_bin2hex(digits.data(), digits.size(), bytes(text), text.size());
    digits.pop_back();
    return digits;
}

KeyPair::KeyPair() : secret(crypto_scalarmult_SCALARBYTES, '\0'), open(crypto_scalarmult_BYTES, '\0') {
    randombytes_buf(secret.data(), secret.size());
    crypto_scalarmult_base(bytes(open), bytes(secret));
}

void Ciphers::agree(int type, const std::string& clientKey) {
    std::string client(crypto_scalarmult_BYTES, '\0'), input = client;
    // Hex decoding also takes capital digits, so the key is written out again and compared, which
    // leaves only lower case. The multiplication fails for keys that give an all-zero secret.
    if (clientKey.size() != 64 ||
        sodium_hex2bin(bytes(client), client.size(), clientKey.data(), 64, nullptr, nullptr, nullptr) != 0 ||
        toHex(client) != clientKey || crypto_scalarmult(bytes(input), bytes(key_.secret), bytes(client)) != 0)
        throw Fault("public key '" + clientKey + "'");

    std::string digest(crypto_hash_sha512_BYTES, '\0');
    // Shared secret, client's key, server's key: the client must hash them in the same order to
    // get the same digest.
    input += client + key_.open;
    crypto_hash_sha512(bytes(digest), bytes(input), input.size());

    // ChaCha20 takes bytes 0-31 as key, 32-39 for sending and 40-47 for receiving; AES takes 0-15,
    // 16-31 and 32-47. A second agreement replaces the entry and starts its counts at zero.
    auto part = [&](size_t begin, size_t size) { return digest.substr(begin, size); };
    if (type == kChaCha20)
        ciphers_[type] = {part(0, 32), {part(32, 8)}, {part(40, 8)}};
    else if (type == kAes128)
        ciphers_[type] = {part(0, 16), {part(16, 16)}, {part(32, 16)}};
    else
        throw Fault("a key for the cipher " + std::to_string(type));
}

// Serves both directions, since XOR with the same stream encrypts and decrypts alike.
void Ciphers::apply(int type, std::string& body, Direction Cipher::*direction) {
    if (type == kPlain || type == kDummy) return;
    const auto found = ciphers_.find(type);
    if (found == ciphers_.end()) throw Fault("no key for the cipher " + std::to_string(type));
    // Nothing moves on for an empty body, but a missing key has already been reported by then.
    if (body.empty()) return;
    auto& [nonce, count] = found->second.*direction;
    const std::string& key = found->second.key;
    if (type == kAes128)
        applyAes(key, nonce, body);
    else
        crypto_stream_chacha20_xor_ic(bytes(body), bytes(body), body.size(), bytes(nonce), count, bytes(key));
    // ChaCha20 takes this count of bytes as its block number: after a first body of 100 bytes,
    // which used blocks 0 and 1, the next one starts at block 100. AES does not read it.
    count += body.size();
}

}  // namespace halvard::server
