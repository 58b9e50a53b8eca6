/*
 * Agrees on ciphers with the server and applies them to message bodies. readOffer takes the types
 * from the server's greeting, agree makes a key pair and a pair of ciphers for each usable type
 * and returns the answers to send back, and encrypt and decrypt then work in place. The ciphers
 * therefore exist only after agree. The default server key is shared by all encryptors of the
 * program.
 */
#include "client/net/session/OrvexEncryptor.h"

#include <sodium.h>

#include <algorithm>

#include "engine/text/Decimal.h"

namespace halvard {
namespace {

using enum EncryptionType;
using Key = std::array<uint8_t, 32>;

// Set by public_key, and used by agree when the server gives no key of its own.
std::optional<Key> defaultKey;

std::optional<Key> readKey(std::string_view digits) {
    Key key;
    size_t length = 0;
    // The length is checked as well because sodium_hex2bin also accepts fewer digits, which would
    // leave part of the key unset. A key is exactly 64 digits.
    if (digits.size() != 2 * key.size() ||
        sodium_hex2bin(key.data(), key.size(), digits.data(), digits.size(), nullptr, &length, nullptr) != 0)
        return std::nullopt;
    return key;
}

// Any number becomes a type, even one without a name; agree sorts out those it can't use.
std::optional<EncryptionType> readType(std::string_view digits) {
    const std::optional<int32_t> type = readDecimal<int32_t>(digits);
    return type ? std::optional(EncryptionType(*type)) : std::nullopt;
}

// The client's public key, and the 64 secret bytes that both sides derive from it.
struct Agreement {
    Key publicKey;
    std::array<uint8_t, crypto_hash_sha512_BYTES> secret;

    // A plain fill could be optimised away just before the memory is released; sodium_memzero
    // isn't.
    ~Agreement() { sodium_memzero(secret.data(), secret.size()); }
};

// An X25519 exchange with a new random scalar each time. The result may be used only if this
// returns true, which it doesn't when the server's key leads to an all-zero point.
bool agreeWith(const Key& serverKey, Agreement& result) {
    Key scalar, point;
    randombytes_buf(scalar.data(), scalar.size());
    bool agreed = crypto_scalarmult_base(result.publicKey.data(), scalar.data()) == 0 &&
                  crypto_scalarmult(point.data(), scalar.data(), serverKey.data()) == 0;
    crypto_hash_sha512_state hash;
    crypto_hash_sha512_init(&hash);
    // The order is part of the agreement: shared point, client key, server key. The server must
    // hash the same sequence to get the same 64 bytes.
    for (const Key* part : {&std::as_const(point), &std::as_const(result.publicKey), &serverKey})
        crypto_hash_sha512_update(&hash, part->data(), part->size());
    crypto_hash_sha512_final(&hash, result.secret.data());
    // Either of these would be enough to work out the secret again.
    for (Key* part : {&scalar, &point}) sodium_memzero(part->data(), part->size());
    return agreed;
}

}  // namespace

std::string toHex(std::string_view bytes) {
    // sodium_bin2hex also writes a closing zero, hence one character more, which is removed again:
    // 32 bytes need 65 characters and give 64.
    std::string text(2 * bytes.size() + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    text.pop_back();
    return text;
}

OrvexEncryptor::OrvexEncryptor(const TransportOption& option)
    : wanted_(option.Encryption), allowPlain_(option.AllowPlainMessages) {
    // Makes its random numbers safe for threads, and chooses the fastest ciphers for this processor.
    [[maybe_unused]] static const int started = sodium_init();
}

// Unreadable digits return false and leave the former key in place.
bool OrvexEncryptor::public_key(std::string_view digits) {
    std::optional<Key> key = readKey(digits);
    if (key) defaultKey = key;
    return key.has_value();
}

// Reads a list such as HELLO!-7,x,8, which gives 7 and 8. Both 7,x and a list ending in a comma
// give nothing, while an empty list is a valid offer of no types.
std::optional<std::vector<EncryptionType>> OrvexEncryptor::readOffer(std::string_view hello) {
    constexpr std::string_view begin = "HELLO!-";
    if (!hello.starts_with(begin)) return std::nullopt;
    hello.remove_prefix(begin.size());

    std::vector<EncryptionType> offer;
    while (!hello.empty()) {
        size_t comma = hello.find(',');
        std::optional<EncryptionType> type = readType(hello.substr(0, comma));
        if (type) offer.push_back(*type);
        // Entries that this client does not understand are passed over, but not the last one.
        if (comma >= hello.size() - 1)
            return type && comma == hello.npos ? std::optional(offer) : std::nullopt;
        hello.remove_prefix(comma + 1);
    }
    return offer;
}

// Returns one answer for each cipher made, or nothing if a key that is needed is missing or the
// exchange fails. An empty list is a success without ciphers.
std::optional<std::vector<std::string>> OrvexEncryptor::agree(const std::vector<EncryptionType>& offer,
                                                              std::string_view serverKey) {
    // The wanted type goes first, so it becomes the default if this client can use it; otherwise
    // the first usable type of the offer does.
    std::vector<EncryptionType> types = {wanted_};
    types.insert(types.end(), offer.begin(), offer.end());
    std::erase_if(types, [](EncryptionType type) {
        return type != kDummyEncryption && type != kChaCha20Encryption && type != kAes128Encryption;
    });
    if (!types.empty()) default_ = types.front();

    std::optional<Key> key = serverKey.empty() ? defaultKey : readKey(serverKey);
    std::vector<std::string> answers;
    // Going through the ciphers and not through types makes duplicates harmless, as when the
    // wanted type is also on offer.
    for (EncryptionType type : {kChaCha20Encryption, kAes128Encryption}) {
        if (std::ranges::find(types, type) == types.end()) continue;
        // Without a server key, only the default type is worth failing for; another cipher is left
        // out.
        if (!key && type != default_) continue;
        // Made anew for each type, so the two ciphers don't share a secret.
        Agreement agreement;
        if (!key || !agreeWith(*key, agreement)) return std::nullopt;
        std::span<const uint8_t, 64> secret = agreement.secret;
        // Both directions use the same key and differ in the second argument: bytes 40 to 47 and
        // 32 to 39 of the secret for ChaCha20, 32 to 47 and 16 to 31 for AES. Both sides must cut
        // the secret at the same places.
        ciphers_[type] = type == kChaCha20Encryption
                             ? Ciphers{makeChaCha20(secret.first<32>(), secret.subspan<40, 8>()),
                                       makeChaCha20(secret.first<32>(), secret.subspan<32, 8>())}
                             : Ciphers{makeAes128(secret.first<16>(), secret.subspan<32, 16>()),
                                       makeAes128(secret.first<16>(), secret.subspan<16, 16>())};
        const Key& own = agreement.publicKey;
        // The type's number, a dash and 64 hex digits of the public key made for it.
        answers.push_back(std::to_string(int(type)) + "-" +
                          toHex({reinterpret_cast<const char*>(own.data()), own.size()}));
    }
    return answers;
}

// The first two types need no cipher and are there even before agree.
bool OrvexEncryptor::has(EncryptionType type) const {
    return type == kNoneEncryption || type == kDummyEncryption || ciphers_.contains(type);
}

void OrvexEncryptor::encrypt(EncryptionType type, std::span<char> body) {
    auto found = ciphers_.find(type);
    // A type without a cipher leaves the body as it is, so ask has first where that matters.
    if (found != ciphers_.end() && !body.empty()) found->second.send->apply(body);
}

// Returns whether the body may be used. On true it has been decrypted in place, or was allowed to
// come plain; on false it is unchanged.
bool OrvexEncryptor::decrypt(std::string_view encryption, std::span<char> body) {
    const bool plainAllowed = allowPlain_ || !encrypts();
    // A single space counts as no encryption, just like a missing field.
    if (encryption.empty() || encryption == " ") return plainAllowed;
    // The first dash must be the last character: 104- passes, while 104 and 104-ab don't.
    if (encryption.find('-') != encryption.size() - 1) return false;
    std::optional<EncryptionType> type = readType(encryption.substr(0, encryption.size() - 1));
    // Dummy encryption changes nothing, so it falls under the same rule as plain bodies.
    if (type == kDummyEncryption) return plainAllowed;
    auto found = type ? ciphers_.find(*type) : ciphers_.end();
    if (found == ciphers_.end()) return false;
    found->second.receive->apply(body);
    return true;
}

}  // namespace halvard
