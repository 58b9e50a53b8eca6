/*
 * Checks the stream ciphers and the key agreement of the client against libsodium, OpenSSL and
 * published test vectors. The cipher tests feed in zeros to see the bare key stream and find out
 * where a second message starts in it. The agreement tests play the server with their own key
 * derivation, so both sides must arrive at the same keys and starting values independently. A
 * cipher keeps its count from one message to the next, so the order of the calls matters.
 */
#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <sodium.h>

#include "client/net/session/OrvexEncryptor.h"

namespace halvard {
namespace {

using enum EncryptionType;

// Two digits make one byte, so the result is half as long as the text.
std::string bytes(std::string_view hex) {
    std::string result(hex.size() / 2, '\0');
    sodium_hex2bin(reinterpret_cast<uint8_t*>(result.data()), result.size(), hex.data(), hex.size(), nullptr,
                   nullptr, nullptr);
    return result;
}

// This is a view, not a copy: the string must outlive it, and a temporary lasts just to the end of
// the full expression. Nothing checks the range, so begin + size must not exceed the length.
template <size_t size>
std::span<const uint8_t, size> part(const std::string& from, size_t begin = 0) {
    return std::span<const uint8_t, size>(reinterpret_cast<const uint8_t*>(from.data()) + begin, size);
}

// The body is taken by value, so the caller's text stays as it was for a later comparison.
std::string apply(StreamCipher& cipher, std::string body) {
    cipher.apply(body);
    return body;
}

TEST(Encryption, ChaCha20CountsTheBytesSoFar) {
    const std::string key(32, '\0'), nonce(8, '\0');
    auto cipher = makeChaCha20(part<32>(key), part<8>(nonce));
    EXPECT_EQ(toHex(apply(*cipher, std::string(100, '\0')).substr(0, 32)),
              "76b8e0ada0f13d90405d6ae55386bd28bdd219b8a08ded1aa836efcc8b770dc7");

    // The reference stream reaches from block 0 to the end of block 150, the last one needed
    // below: 64 * 151 = 9664 bytes.
    std::string stream(64 * 150 + 64, '\0');
    crypto_stream_chacha20(reinterpret_cast<uint8_t*>(stream.data()), stream.size(), part<8>(nonce).data(),
                           part<32>(key).data());
    // The number of bytes handled so far becomes the block at which a message starts. After 100
    // bytes that is block 100, at offset 6400; after 50 more it is block 150, at offset 9600.
    EXPECT_EQ(apply(*cipher, std::string(50, '\0')), stream.substr(64 * 100, 50));
    EXPECT_EQ(apply(*cipher, std::string(64, '\0')), stream.substr(64 * 150, 64));
}

// Encrypting a counter block on its own yields the key stream for that block, which is what
// counter mode gives for sixteen zeros.
std::string aesBlock(const std::string& key, const std::string& block) {
    std::string result(16, '\0');
    int length = 0;
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    EVP_EncryptInit_ex(context, EVP_aes_128_ecb(), nullptr, part<16>(key).data(), nullptr);
    // A full block comes out of this call at once. There is no final call, since that would add a
    // block of padding.
    EVP_EncryptUpdate(context, reinterpret_cast<uint8_t*>(result.data()), &length, part<16>(block).data(),
                      16);
    EVP_CIPHER_CTX_free(context);
    return result;
}

TEST(Encryption, Aes128CountsBlocksInFourBytesAndMessagesFromTheFirst) {
    // The first two blocks of NIST's example for the counter mode.
    const std::string key = bytes("2b7e151628aed2a6abf7158809cf4f3c");
    auto cipher = makeAes128(part<16>(key), part<16>(bytes("f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff")));
    EXPECT_EQ(
        toHex(apply(*cipher, bytes("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51"))),
        "874d6191b620e3261bef6864990db6ce9806f66b7970fdff8617187bb9fffdff");
    // The second message raises the first byte from f0 to f1 and sets the last four bytes back to
    // fcfdfeff, although the first message had moved them on by two blocks.
    EXPECT_EQ(apply(*cipher, std::string(16, '\0')),
              aesBlock(key, bytes("f1f1f2f3f4f5f6f7f8f9fafbfcfdfeff")));

    // The block count wraps from ffffffff to 00000000 without a carry into the 07 before it. The
    // message count carries from the first byte to the second, so ff00 becomes 0001.
    auto wrapping = makeAes128(part<16>(key), part<16>(bytes("ff0000000000000000000007ffffffff")));
    EXPECT_EQ(apply(*wrapping, std::string(32, '\0')),
              aesBlock(key, bytes("ff0000000000000000000007ffffffff")) +
                  aesBlock(key, bytes("ff000000000000000000000700000000")));
    EXPECT_EQ(apply(*wrapping, std::string(16, '\0')),
              aesBlock(key, bytes("000100000000000000000007ffffffff")));
}

TEST(Encryption, ReadsWhatTheServerOffers) {
    using Offer = std::optional<std::vector<EncryptionType>>;
    // An empty offer is valid and differs from no offer at all. An unknown word is passed over at
    // the front but refused after a number. 4294967400 is 2^32 + 104, which would pass for 104 if
    // it were cut to 32 bits.
    const std::vector<std::pair<std::string, Offer>> cases = {
        {"HELLO!-", Offer(std::in_place)},
        {"HELLO!-104", {{kChaCha20Encryption}}},
        {"HELLO!-104,105", {{kChaCha20Encryption, kAes128Encryption}}},
        {"HELLO!-abc,104", {{kChaCha20Encryption}}},
        {"HELLO!-104,abc", std::nullopt},
        {"HELLO!-104,", std::nullopt},
        {"HELLO!-4294967400", std::nullopt},
        {"HELLO!", std::nullopt},
        {"104-", std::nullopt},
    };
    for (const auto& [hello, offer] : cases) EXPECT_EQ(OrvexEncryptor::readOffer(hello), offer) << hello;
}

// The server's side, by the book.
struct ServerKey {
    std::string secret = std::string(32, '\5');
    std::string open = std::string(32, '\0');

    ServerKey() { crypto_scalarmult_base(reinterpret_cast<uint8_t*>(open.data()), part<32>(secret).data()); }

    // The shared secret comes first, then the client's public key, then the server's. Both sides
    // must hash them in this order to get the same 64 bytes.
    std::string digest(const std::string& client) const {
        std::string input(32, '\0'), output(64, '\0');
        EXPECT_EQ(crypto_scalarmult(reinterpret_cast<uint8_t*>(input.data()), part<32>(secret).data(),
                                    part<32>(client).data()),
                  0);
        input += client + open;
        crypto_hash_sha512(reinterpret_cast<uint8_t*>(output.data()),
                           reinterpret_cast<const uint8_t*>(input.data()), input.size());
        return output;
    }
};

TEST(Encryption, ServerReadsWhatTheClientWritesAndTheOtherWayRound) {
    const ServerKey server;
    OrvexEncryptor client{TransportOption()};
    auto answers = client.agree({kChaCha20Encryption, kAes128Encryption}, toHex(server.open));
    ASSERT_TRUE(answers && answers->size() == 2);
    EXPECT_EQ(client.defaultType(), kChaCha20Encryption);

    for (size_t i = 0; i < 2; ++i) {
        const bool chacha = i == 0;
        const EncryptionType type = chacha ? kChaCha20Encryption : kAes128Encryption;
        const std::string& answer = answers->at(i);
        ASSERT_EQ(answer.substr(0, 4), chacha ? "104-" : "105-");
        const std::string digest = server.digest(bytes(answer.substr(4)));
        // Both directions share a key but start from different parts of the digest. For ChaCha20
        // the server receives with the nonce at 40 and sends with the one at 32; for AES it
        // receives with the counter at 32 and sends with the one at 16.
        auto receive = chacha ? makeChaCha20(part<32>(digest), part<8>(digest, 40))
                              : makeAes128(part<16>(digest), part<16>(digest, 32));
        auto send = chacha ? makeChaCha20(part<32>(digest), part<8>(digest, 32))
                           : makeAes128(part<16>(digest), part<16>(digest, 16));
        // Two messages in a row show that the counts on both sides move on together.
        for (std::string text : {"one", "two and a bit"}) {
            std::string body = text;
            client.encrypt(type, body);
            EXPECT_NE(body, text);
            EXPECT_EQ(apply(*receive, body), text);
            body = apply(*send, text);
            EXPECT_TRUE(client.decrypt(answer.substr(0, 4), body));
            EXPECT_EQ(body, text);
        }
    }
}

TEST(Encryption, RefusesUnsafeAgreementsAndPlainBodies) {
    const std::string key = toHex(ServerKey().open);
    TransportOption option;
    OrvexEncryptor client(option);
    EXPECT_FALSE(client.agree({kChaCha20Encryption}, std::string(64, '0')))
        << "a key that everybody can compute";
    EXPECT_FALSE(client.agree({kChaCha20Encryption}, "abc"));
    ASSERT_TRUE(client.agree({kChaCha20Encryption}, key));

    std::string body = "body";
    // The agreement covers 104 alone, so 105 is refused like a malformed label. The first three
    // labels mark plain bodies, which need the option that is set further down.
    for (const char* label : {"", " ", "101-", "104", "104-x", "105-", "x-"})
        EXPECT_FALSE(client.decrypt(label, body)) << label;
    // A refused body must be left as it was.
    EXPECT_EQ(body, "body");

    option.AllowPlainMessages = true;
    OrvexEncryptor tolerant(option);
    ASSERT_TRUE(tolerant.agree({kChaCha20Encryption}, key));
    for (const char* label : {"", " ", "101-"}) EXPECT_TRUE(tolerant.decrypt(label, body)) << label;
    // Allowing plain bodies does not admit a cipher that was not agreed on.
    EXPECT_FALSE(tolerant.decrypt("105-", body));
}

TEST(Encryption, PublicKeyMustBe64Digits) {
    // One digit too few, then the right length with a letter that is no hexadecimal digit.
    EXPECT_FALSE(OrvexEncryptor::public_key(std::string(63, 'A')));
    EXPECT_FALSE(OrvexEncryptor::public_key(std::string(64, 'G')));
    EXPECT_TRUE(OrvexEncryptor::public_key(std::string(64, 'A')));
}

}  // namespace
}  // namespace halvard
