#pragma once

// Base64 of AES-128-CBC. The key, cut or filled up to 16 bytes, is the start vector too, so equal texts give
// equal ciphers: this hides a text from a glance, and is no place for secrets.

#include <optional>
#include <string>
#include <string_view>

namespace halvard::Aes128CryptUtil {

std::string Encrypt(std::string_view plainText, std::string_view key);
std::optional<std::string> Decrypt(std::string encryptedText, std::string_view key);  // nothing if damaged

}  // namespace halvard::Aes128CryptUtil
