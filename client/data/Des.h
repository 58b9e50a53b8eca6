#pragma once

// The cipher of the table sheets and of the tables inside the application: Base64 of AES-256-CBC. Equal
// texts give equal ciphers.

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

class Des {
public:
    // Throws std::invalid_argument unless the key has 32 bytes.
    explicit Des(std::string_view key);

    std::string Encrypt(std::string_view plainText) const;
    // Nothing if the text is damaged or was made with another key. Works within the given text's memory.
    std::optional<std::string> Decrypt(std::string text) const;

private:
    std::array<unsigned char, 32> key_;
};

// The cipher that all tables share; its key is the build setting HALVARD_TABLE_KEY.
const Des& tableCipher();

}  // namespace halvard
