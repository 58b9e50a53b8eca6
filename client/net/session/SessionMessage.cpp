#include "client/net/session/SessionMessage.h"

#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/session.h"

namespace halvard {
namespace {

using Json = nlohmann::json;

template <class T>
std::optional<T> field(const Json& json, const char* name) {
    auto found = json.find(name);
    if (found == json.end()) return std::nullopt;
    if constexpr (std::is_same_v<T, std::string>) {
        if (!found->is_string()) return std::nullopt;
    } else {
        if (!found->is_number_integer()) return std::nullopt;
    }
    return found->get<T>();
}

// Messages that the session itself sends and reads.
template <class Body>
SessionMessage wrap(const Body& body) {
    auto envelope = makeRec<OrvMessage>();
    if (encodeField(uint32_t(Body::kind), body, envelope->unknownFields)) return {};
    return envelope;
}

template <class Body>
std::optional<Body> unwrap(const SessionMessage& message) {
    Rec<Message> body;
    if (decodeField(uint32_t(Body::kind), &Body::schema, message.envelope->unknownFields, body) || !body)
        return std::nullopt;
    return *messageAs<Body>(body);
}

}  // namespace

std::optional<int32_t> numberOf(std::string_view type) {
    constexpr std::string_view prefix = "_int#";
    int32_t number = 0;
    const char* end = type.data() + type.size();
    if (!type.starts_with(prefix) || std::from_chars(type.data() + prefix.size(), end, number).ptr != end)
        return std::nullopt;
    return number;
}

MessageName::MessageName(MessageType kind) : text(MessageTable::Lookup(kind)) {}

std::optional<std::string> encodeMessage(const SessionMessage& message, const MessageHeader& header) {
    std::string bytes;
    if (message.json) {
        Json json = *message.json;
        if (header.session.IsValid()) json["_sid"] = header.session.text();
        if (!header.type.empty()) json["_msgtype"] = header.type;
        if (header.seq) json["_seq"] = *header.seq;
        if (header.ack) json["_ack"] = *header.ack;
        if (header.udpHandshake.IsValid()) json["_udp_handshake_id"] = header.udpHandshake.text();
        return json.dump(-1, ' ', true, Json::error_handler_t::replace);
    }
    OrvMessage envelope;
    if (header.session.IsValid()) envelope.sid = header.session.bytes();
    if (std::optional<int32_t> number = numberOf(header.type))
        envelope.msgtype2 = *number;
    else if (!header.type.empty())
        envelope.msgtype = header.type;
    if (header.seq) envelope.seq = *header.seq;
    if (header.ack) envelope.ack = *header.ack;
    if (header.udpHandshake.IsValid()) envelope.udp_handshake_id = header.udpHandshake.bytes();
    envelope.urgent = message.envelope->urgent;
    if (encode(envelope, bytes)) return std::nullopt;
    return bytes += message.envelope->unknownFields;
}

std::optional<SessionMessage> decodeMessage(std::string_view bytes, OrvEncoding encoding) {
    if (encoding == OrvEncoding::kJson) {
        auto json = makeRec<Json>(Json::parse(bytes, nullptr, false));
        return json->is_object() ? std::optional<SessionMessage>(json) : std::nullopt;
    }
    auto envelope = makeRec<OrvMessage>();
    return decode(*envelope, bytes) ? std::nullopt : std::optional<SessionMessage>(envelope);
}

MessageHeader headerOf(const SessionMessage& message) {
    MessageHeader header;
    if (message.json) {
        const Json& json = *message.json;
        header.session = SessionId::fromText(field<std::string>(json, "_sid").value_or(""));
        header.type = field<std::string>(json, "_msgtype").value_or("");
        header.seq = field<uint32_t>(json, "_seq");
        header.ack = field<uint32_t>(json, "_ack");
        header.udpHandshake = SessionId::fromText(field<std::string>(json, "_udp_handshake_id").value_or(""));
        return header;
    }
    const OrvMessage& envelope = *message.envelope;
    header.session = SessionId::fromBytes(envelope.sid);
    header.type = envelope.msgtype;
    if (envelope.seq.has()) header.seq = envelope.seq;
    if (envelope.ack.has()) header.ack = envelope.ack;
    header.udpHandshake = SessionId::fromBytes(envelope.udp_handshake_id);
    if (!envelope.msgtype2.has()) return header;

    header.number = envelope.msgtype2;
    if (!header.type.empty()) return header;
    const MessageType kind{*envelope.msgtype2};
    header.type = kind == MessageType::multicast          ? "_multicast"
                  : kind == MessageType::pbuf_maintenance ? "_maintenance"
                                                          : MessageName(kind).text;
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

std::optional<int64_t> pingTimestamp(const SessionMessage& ping) {
    if (ping.json) return field<int64_t>(*ping.json, "timestamp").value_or(0);
    std::optional<OrvPingMessage> body = unwrap<OrvPingMessage>(ping);
    return body ? std::optional(body->timestamp) : std::nullopt;
}

SessionMessage answerPing(const SessionMessage& ping) {
    if (ping.json) return makeRec<Json>(*ping.json);
    OrvPingMessage answer;
    if (std::optional<OrvPingMessage> body = unwrap<OrvPingMessage>(ping)) {
        answer.timestamp = body->timestamp;
        answer.data = body->data;
    }
    return wrap(answer);
}

std::optional<RedirectOrder> readRedirect(const SessionMessage& message) {
    RedirectOrder order;
    if (message.json) {
        const Json& json = *message.json;
        auto texts = [&](const char* name, std::vector<std::string>& out) {
            for (const Json& item : json.value(name, Json::array()))
                if (item.is_string()) out.push_back(item);
        };
        order.host = field<std::string>(json, "host").value_or("");
        order.token = field<std::string>(json, "token").value_or("");
        order.flavor = field<std::string>(json, "flavor").value_or("");
        texts("current_tags", order.currentTags);
        texts("target_tags", order.targetTags);
        for (const Json& port : json.value("ports", Json::array()))
            order.ports.push_back({TransportProtocol(field<int32_t>(port, "protocol").value_or(0)),
                                   OrvEncoding(field<int32_t>(port, "encoding").value_or(0)),
                                   field<int64_t>(port, "port").value_or(0)});
    } else if (std::optional<OrvRedirectMessage> body = unwrap<OrvRedirectMessage>(message)) {
        order = {body->host, body->token, body->flavor, body->current_tags, body->target_tags, {}};
        for (const auto& port : body->ports)
            order.ports.push_back(
                {TransportProtocol(port->protocol), OrvEncoding(port->encoding), port->port});
    }
    auto impossible = [](const RedirectOrder::Port& port) {
        return port.port < 1 || port.port > 65535 || port.protocol <= TransportProtocol::kDefault ||
               port.protocol > TransportProtocol::kWebsocket || port.encoding == OrvEncoding::kNone;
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

std::optional<int64_t> redirectResult(const SessionMessage& answer) {
    if (answer.json) return field<int64_t>(*answer.json, "result");
    std::optional<OrvRedirectConnectMessage> body = unwrap<OrvRedirectConnectMessage>(answer);
    return body ? std::optional(int64_t(*body->result)) : std::nullopt;
}

}  // namespace halvard
