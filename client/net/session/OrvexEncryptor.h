#pragma once

// The encryption of one connection: what the handshake agrees on, and the ciphers that follow from it.

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/net/session/SessionTypes.h"
#include "client/net/session/StreamCipher.h"

namespace halvard {

class OrvexEncryptor {
public:
    // Sets the server's public key for all sessions without one of their own: 64 hexadecimal digits. False,
    // and nothing changed, for any other text. Not while a session connects.
    static bool public_key(std::string_view digits);

    explicit OrvexEncryptor(const TransportOption& option);

    // The types that the "ENC" value of a server's "HELLO!" offers; nothing if it cannot be read.
    static std::optional<std::vector<EncryptionType>> readOffer(std::string_view hello);

    // Makes keys for the offered ciphers and the one that the options want. Returns the "ENC" values that
    // tell the server the public keys, or nothing if no key can be agreed on. An empty serverKey stands
    // for the one of public_key().
    std::optional<std::vector<std::string>> agree(const std::vector<EncryptionType>& offer,
                                                  std::string_view serverKey);

    // What kDefaultEncryption stands for on this connection.
    EncryptionType defaultType() const { return default_; }
    bool encrypts() const { return ciphers_.contains(default_); }

    bool has(EncryptionType type) const;
    void encrypt(EncryptionType type, std::span<char> body);
    // False if the body cannot, or must not, have come like this from the server.
    bool decrypt(std::string_view encryption, std::span<char> body);

private:
    struct Ciphers {
        std::unique_ptr<StreamCipher> send;
        std::unique_ptr<StreamCipher> receive;
    };

    EncryptionType wanted_;
    bool allowPlain_;
    EncryptionType default_ = EncryptionType::kNoneEncryption;
    std::map<EncryptionType, Ciphers> ciphers_;
};

std::string toHex(std::string_view bytes);

}  // namespace halvard
