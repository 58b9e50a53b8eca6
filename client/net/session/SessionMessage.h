#pragma once

// A message as a session carries it, and all that depends on how it is encoded.

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/net/protocol/forward/session.h"
#include "client/net/session/SessionId.h"
#include "client/net/session/SessionTypes.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class MessageType : int32_t;

// Names a type of message: by its kind in the catalogue, as text, or as a plain number, which becomes
// "_int#7".
struct MessageName {
    MessageName(MessageType kind);
    MessageName(int32_t number) : text("_int#" + std::to_string(number)) {}
    MessageName(std::string name) : text(std::move(name)) {}
    MessageName(const char* name) : text(name) {}

    std::string text;
};

// An envelope for protobuf transports, or an object for JSON ones. An empty one has no body.
struct SessionMessage {
    Rec<OrvMessage> envelope;
    Rec<nlohmann::json> json;

    SessionMessage() = default;
    SessionMessage(Rec<OrvMessage> message) : envelope(std::move(message)) {}
    SessionMessage(Rec<nlohmann::json> message) : json(std::move(message)) {}

    OrvEncoding encoding() const {
        return envelope ? OrvEncoding::kProtobuf : json ? OrvEncoding::kJson : OrvEncoding::kNone;
    }
};

// The number in a type such as "_int#7".
std::optional<int32_t> numberOf(std::string_view type);

// What the session writes beside a message, and reads there.
struct MessageHeader {
    SessionId session;              // not valid when absent
    std::string type;               // as of MessageName; empty when absent
    std::optional<int32_t> number;  // received: the type as a number, if it came as one
    std::optional<uint32_t> seq;
    std::optional<uint32_t> ack;  // the next seq that the sender expects
    SessionId udpHandshake;       // of the connection that is being made over UDP
};

std::optional<std::string> encodeMessage(const SessionMessage& message, const MessageHeader& header);
std::optional<SessionMessage> decodeMessage(std::string_view bytes, OrvEncoding encoding);
MessageHeader headerOf(const SessionMessage& message);

// For messages that wait: the game may go on changing its JSON object. Envelopes are complete when made.
SessionMessage copyJson(const SessionMessage& message);

// A message that has nothing but its header.
SessionMessage makeEmpty(OrvEncoding encoding);

SessionMessage makePing(OrvEncoding encoding, int64_t timestamp);
std::optional<int64_t> pingTimestamp(const SessionMessage& ping);
SessionMessage answerPing(const SessionMessage& ping);

struct RedirectOrder {
    struct Port {
        TransportProtocol protocol;
        OrvEncoding encoding;
        int64_t port;
    };

    std::string host;
    std::string token;
    std::string flavor;
    std::vector<std::string> currentTags;
    std::vector<std::string> targetTags;
    std::vector<Port> ports;
};

std::optional<RedirectOrder> readRedirect(const SessionMessage& message);
SessionMessage makeRedirectToken(OrvEncoding encoding, const std::string& token);
std::optional<int64_t> redirectResult(const SessionMessage& answer);  // 0: the token was accepted

}  // namespace halvard
