/*
 * Enciphers text with AES-128 in CBC mode and writes it as Base64, and does the reverse. Both
 * directions go through run, which differs only by its flag.
 */
#include "client/spare/base/Aes128CryptUtil.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/data/Base64.h"

namespace halvard::Aes128CryptUtil {

static std::optional<std::string> run(std::string_view input, std::string_view key, bool encrypt) {
    constexpr size_t block = 16;
    // The key is fitted to 16 bytes: a longer one is cut, a shorter one filled up with zeros. The
    // same bytes also serve as the initialization vector, so changing either makes existing texts
    // unreadable.
    unsigned char keyBytes[block] = {};
    key.copy(reinterpret_cast<char*>(keyBytes), block);

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(),
                                                                            EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. One extra block is
    // therefore enough, and resize later cuts the rest.
    std::string output(input.size() + block, '\0');
    auto* to = reinterpret_cast<unsigned char*>(output.data());
    auto* from = reinterpret_cast<const unsigned char*>(input.data());
    int size = 0, last = 0;
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, keyBytes, keyBytes, encrypt) ||
        !EVP_CipherUpdate(cipher.get(), to, &size, from, int(input.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), to + size, &last))
        return std::nullopt;
    output.resize(size_t(size + last));
    return output;
}

std::string Encrypt(std::string_view plainText, std::string_view key) {
    // A failure in run throws here, while Decrypt returns nothing for bad Base64 or wrong padding.
    return encodeBase64(run(plainText, key, true).value());
}

std::optional<std::string> Decrypt(std::string encryptedText, std::string_view key) {
    const auto bytes = decodeBase64(std::move(encryptedText));
    return bytes ? run(*bytes, key, false) : std::nullopt;
}

}  // namespace halvard::Aes128CryptUtil
