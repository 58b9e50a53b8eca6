/*
 * Builds an id from either form, keeping the received form in bytes_ for the envelope and the text
 * form for comparison and JSON.
 */
#include "client/net/session/SessionId.h"

#include "client/net/session/OrvexEncryptor.h"

namespace halvard {

SessionId SessionId::fromText(std::string_view text) {
    SessionId id;
    id.text_ = id.bytes_ = text;
    return id;
}

SessionId SessionId::fromBytes(std::string_view bytes) {
    SessionId id;
    id.bytes_ = bytes;
    if (bytes.size() == 36) id.text_ = bytes;
    if (bytes.size() == 16) {
        id.text_ = toHex(bytes);
        // The places must rise, as each counts the hyphens already inserted: 32 digits become 36
        // characters.
        for (size_t place : {8, 13, 18, 23}) id.text_.insert(place, "-");
    }
    return id;
}

}  // namespace halvard
