/*
 * Hides from the session whether a message is a JSON object or a protobuf envelope. On the way out
 * encodeMessage joins a MessageHeader to the body and yields bytes; on the way in decodeMessage
 * makes a message of the bytes and headerOf reads the header back. In JSON, header and body share
 * one object, while an envelope carries its body as encoded bytes in unknownFields. The functions
 * for pings and redirects make and read such bodies in both encodings.
 */
#include "client/net/session/SessionMessage.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/JsonAccessor.h"
#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/session.h"
#include "engine/text/Decimal.h"

namespace halvard {
namespace {

using Json = nlohmann::json;

std::string textField(const Json& json, const char* name) {
    return JsonAccessor::GetStringField(json, name).value_or("");
}

// A field that is absent reads as 0. In a redirect port this makes the protocol kDefault or the
// port 0, and readRedirect refuses either.
int64_t numberField(const Json& json, const char* name) {
    return JsonAccessor::GetIntegerField(json, name).value_or(0);
}

// Messages that the session itself sends and reads.
template <class Body>
SessionMessage wrap(const Body& body) {
    // The body becomes a field numbered by its kind. encodeField reports an error as true, and
    // then the result is a message with neither envelope nor object.
    auto envelope = makeRec<OrvMessage>();
    if (encodeField(uint32_t(Body::kind), body, envelope->unknownFields)) return {};
    return envelope;
}

template <class Body>
std::optional<Body> unwrap(const SessionMessage& message) {
    // Needs an envelope, so the readers below handle JSON first. A body that is broken and one
    // that is absent both give nothing.
    Rec<Message> body;
    if (decodeField(uint32_t(Body::kind), &Body::schema, message.envelope->unknownFields, body) || !body)
        return std::nullopt;
    return *messageAs<Body>(body);
}

}  // namespace

std::optional<int32_t> numberOf(std::string_view type) {
    constexpr std::string_view prefix = "_int#";
    return type.starts_with(prefix) ? readDecimal<int32_t>(type.substr(prefix.size())) : std::nullopt;
}

MessageName::MessageName(MessageType kind) : text(MessageTable::Lookup(kind)) {}

// Gives nothing if the JSON is no object or the envelope cannot be encoded. A message without JSON
// must have an envelope.
std::optional<std::string> encodeMessage(const SessionMessage& message, const MessageHeader& header) {
    std::string bytes;
    if (message.json) {
        // The header is written into a copy, so the object that the message refers to stays
        // unchanged.
        Json json = *message.json;
        if (!json.is_object()) return std::nullopt;
        // A message that is passed on, such as a ping, still has the numbers of its sender.
        for (const char* number : {"_seq", "_ack"}) json.erase(number);
        if (header.session.IsValid()) json["_sid"] = header.session.text();
        if (!header.type.empty()) json["_msgtype"] = header.type;
        if (header.seq) json["_seq"] = *header.seq;
        if (header.ack) json["_ack"] = *header.ack;
        if (header.udpHandshake.IsValid()) json["_udp_handshake_id"] = header.udpHandshake.text();
        return JsonAccessor::Serialize(json);
    }
    OrvMessage envelope;
    if (header.session.IsValid()) envelope.sid = header.session.bytes();
    // A type such as "_int#7" travels as the number 7 in msgtype2, any other as text.
    if (std::optional<int32_t> number = numberOf(header.type))
        envelope.msgtype2 = *number;
    else if (!header.type.empty())
        envelope.msgtype = header.type;
    if (header.seq) envelope.seq = *header.seq;
    if (header.ack) envelope.ack = *header.ack;
    if (header.udpHandshake.IsValid()) envelope.udp_handshake_id = header.udpHandshake.bytes();
    envelope.urgent = message.envelope->urgent;
    if (encode(envelope, bytes)) return std::nullopt;
    // Encoded protobuf fields may simply follow one another, so the body is appended as it stands.
    // The header comes from a new envelope, which leaves out the sender's seq and ack; only urgent
    // is taken over.
    return bytes += message.envelope->unknownFields;
}

std::optional<SessionMessage> decodeMessage(std::string_view bytes, OrvEncoding encoding) {
    if (encoding == OrvEncoding::kJson) {
        std::optional<Json> json = JsonAccessor::Deserialize(bytes);
        if (!json || !json->is_object()) return std::nullopt;
        return makeRec<Json>(std::move(*json));
    }
    // Whatever is not kJson is read as an envelope. decode reports an error as true.
    auto envelope = makeRec<OrvMessage>();
    return decode(*envelope, bytes) ? std::nullopt : std::optional<SessionMessage>(envelope);
}

MessageHeader headerOf(const SessionMessage& message) {
    MessageHeader header;
    if (message.json) {
        const Json& json = *message.json;
        header.session = SessionId::fromText(textField(json, "_sid"));
        header.type = textField(json, "_msgtype");
        header.seq = JsonAccessor::GetIntegerField(json, "_seq");
        header.ack = JsonAccessor::GetIntegerField(json, "_ack");
        header.udpHandshake = SessionId::fromText(textField(json, "_udp_handshake_id"));
        return header;
    }
    const OrvMessage& envelope = *message.envelope;
    header.session = SessionId::fromBytes(envelope.sid);
    header.type = envelope.msgtype;
    // has() tells an absent number from a 0 that was sent.
    if (envelope.seq.has()) header.seq = envelope.seq;
    if (envelope.ack.has()) header.ack = envelope.ack;
    header.udpHandshake = SessionId::fromBytes(envelope.udp_handshake_id);
    if (!envelope.msgtype2.has()) return header;

    header.number = envelope.msgtype2;
    // A type sent as text wins over the number, which is still kept in header.number.
    if (!header.type.empty()) return header;
    const MessageType kind{*envelope.msgtype2};
    header.type = kind == MessageType::multicast          ? "_multicast"
                  : kind == MessageType::pbuf_maintenance ? "_maintenance"
                                                          : MessageName(kind).text;
    // A number that got no name keeps its plain form: 7 becomes "_int#7", which encodeMessage
    // turns into 7 again.
    if (header.type.empty()) header.type = MessageName(*header.number).text;
    return header;
}

SessionMessage copyJson(const SessionMessage& message) {
    return message.json ? SessionMessage(makeRec<Json>(*message.json)) : message;
}

SessionMessage makeEmpty(OrvEncoding encoding) {
    if (encoding == OrvEncoding::kJson) return makeRec<Json>(Json::object());
    return makeRec<OrvMessage>();
}

SessionMessage makePing(OrvEncoding encoding, int64_t timestamp) {
    if (encoding == OrvEncoding::kJson) return makeRec<Json>(Json{{"timestamp", timestamp}});
    OrvPingMessage ping;
    ping.timestamp = timestamp;
    return wrap(ping);
}

// A JSON ping without a timestamp gives 0, an envelope without a readable ping gives nothing.
std::optional<int64_t> pingTimestamp(const SessionMessage& ping) {
    if (ping.json) return numberField(*ping.json, "timestamp");
    std::optional<OrvPingMessage> body = unwrap<OrvPingMessage>(ping);
    return body ? std::optional(body->timestamp) : std::nullopt;
}

// A JSON answer repeats the whole object, and encodeMessage later replaces the header fields. From
// an envelope only timestamp and data are taken; if its body cannot be read, the answer is a ping
// without them.
SessionMessage answerPing(const SessionMessage& ping) {
    if (ping.json) return makeRec<Json>(*ping.json);
    OrvPingMessage answer;
    if (std::optional<OrvPingMessage> body = unwrap<OrvPingMessage>(ping)) {
        answer.timestamp = body->timestamp;
        answer.data = body->data;
    }
    return wrap(answer);
}

// Reads an order whole or not at all: host, token and at least one port are required, while flavor
// and tags may be empty.
std::optional<RedirectOrder> readRedirect(const SessionMessage& message) {
    RedirectOrder order;
    if (message.json) {
        const Json& json = *message.json;
        auto texts = [&](const char* name, std::vector<std::string>& out) {
            // Items that are not strings are skipped and do not spoil the order.
            for (const Json& item : json.value(name, Json::array()))
                if (item.is_string()) out.push_back(item);
        };
        order.host = textField(json, "host");
        order.token = textField(json, "token");
        order.flavor = textField(json, "flavor");
        texts("current_tags", order.currentTags);
        texts("target_tags", order.targetTags);
        for (const Json& port : json.value("ports", Json::array()))
            order.ports.push_back({TransportProtocol(numberField(port, "protocol")),
                                   OrvEncoding(numberField(port, "encoding")), numberField(port, "port")});
    } else if (std::optional<OrvRedirectMessage> body = unwrap<OrvRedirectMessage>(message)) {
        order = {body->host, body->token, body->flavor, body->current_tags, body->target_tags, {}};
        for (const auto& port : body->ports)
            order.ports.push_back(
                {TransportProtocol(port->protocol), OrvEncoding(port->encoding), port->port});
    }
    // One impossible port refuses the entire order, for example port 0 or 65536, or the encoding
    // kNone. OrvexSession::moveToNewServer relies on this when it uses the protocol as an index.
    auto impossible = [](const RedirectOrder::Port& port) {
        return port.port < 1 || port.port > 65535 || !isUsable(port.protocol, port.encoding);
    };
    const bool usable = !order.host.empty() && !order.token.empty() && !order.ports.empty() &&
                        std::ranges::none_of(order.ports, impossible);
    return usable ? std::optional(order) : std::nullopt;
}

SessionMessage makeRedirectToken(OrvEncoding encoding, const std::string& token) {
    if (encoding == OrvEncoding::kJson) return makeRec<Json>(Json{{"token", token}});
    OrvRedirectConnectMessage body;
    body.token = token;
    return wrap(body);
}

// Nothing comes back for JSON without an integer result or an envelope without a readable body.
// That differs from a result other than 0, which is a refusal.
std::optional<int64_t> redirectResult(const SessionMessage& answer) {
    if (answer.json) return JsonAccessor::GetIntegerField(*answer.json, "result");
    std::optional<OrvRedirectConnectMessage> body = unwrap<OrvRedirectConnectMessage>(answer);
    return body ? std::optional(int64_t(*body->result)) : std::nullopt;
}

}  // namespace halvard
