#pragma once

// The server's keys and ciphers.

#include <cstdint>
#include <map>
#include <string>

namespace halvard::server {

std::string toHex(const std::string& bytes);

struct KeyPair {
    std::string secret;
    std::string open;

    KeyPair();
};

// Those of one connection, by the number that frames carry.
class Ciphers {
public:
    static constexpr int kPlain = 0, kDummy = 101, kChaCha20 = 104, kAes128 = 105;

    explicit Ciphers(const KeyPair& key) : key_(key) {}

    // Takes the client's public key, in hexadecimal digits.
    void agree(int type, const std::string& clientKey);

    void encrypt(int type, std::string& body) { apply(type, body, &Cipher::send); }
    void decrypt(int type, std::string& body) { apply(type, body, &Cipher::receive); }

private:
    struct Direction {
        std::string nonce;
        uint64_t bytes = 0;  // so far
    };
    struct Cipher {
        std::string key;
        Direction send, receive;
    };

    void apply(int type, std::string& body, Direction Cipher::*direction);

    const KeyPair& key_;
    std::map<int, Cipher> ciphers_;
};

}  // namespace halvard::server
