/*
 * Packs a message into an envelope by encoding it as a field whose number is its kind, kept in the
 * envelope's unknownFields, and unpacks it by looking for that number again. The same templates
 * serve both envelopes. A multicast envelope is itself a body inside an OrvMessage, so reaching
 * what it carries takes two unwrapping steps. Failures of wrap and unwrap go through
 * reportFailure, and the caller gets null.
 */
#include "client/net/protocol/OrvexMessage.h"

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/Describe.h"
#include "client/net/protocol/MessageSchema.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

template <class Kind>
void reportFailure(std::string_view what, Kind kind, const std::string& reason) {
    const MessageSchema* type = MessageTable::GetType(kind);
    // A number without a class has no schema to take a name from, so the name stays empty and the
    // kind itself tells what failed.
    logError(formatText("[CustomMsg] OrvexMessage.{0} '{1}' ({2})\n{3}", what, type ? type->name : "", kind, reason));
    // Calling an empty std::function would throw, so the callback is optional.
    if (OrvexMessage::ParsingErrorCallback) OrvexMessage::ParsingErrorCallback(type);
}

template <class Envelope, class Kind>
Rec<Envelope> wrap(std::string_view operation, const Message& body, Kind kind) {
    auto envelope = makeRec<Envelope>();
    const CodecError error = encodeField(uint32_t(kind), body, envelope->unknownFields);
    if (!error) return envelope;
    reportFailure(formatText("{0} - Failed to create", operation), kind, *error);
    return nullptr;
}

// Several bodies of one kind merge. None at all is no error.
template <class Kind>
CodecError read(const Message& envelope, Kind kind, Rec<Message>& body) {
    const MessageSchema* type = MessageTable::GetType(kind);
    // The loop uses up a view, not the envelope's own bytes, so the same envelope can be read
    // again, for this kind or another.
    std::string_view fields = envelope.unknownFields;
    while (std::optional<std::string_view> bytes = takeField(uint32_t(kind), fields)) {
        // Checked only once a field with the number has turned up: an unknown kind that is not in
        // the envelope is no error.
        if (!type) return "no kind has this number";
        // Created at the first field and kept for later ones, which decode into the same object. A
        // field with no bytes still gives a message, not null.
        if (!body) body = type->create();
        if (CodecError error = decode(*body, *bytes)) return error;
    }
    return std::nullopt;
}

template <class Kind>
Rec<Message> unwrap(std::string_view operation, const Message& envelope, Kind kind) {
    Rec<Message> body;
    const CodecError error = read(envelope, kind, body);
    // After an error body may be half decoded; it is dropped here, so callers get a whole message
    // or none.
    if (!error) return body;
    reportFailure(formatText("{0} - Failed to decode", operation), kind, *error);
    return nullptr;
}

// The described message on one line, with a brace only in front.
std::string onOneLine(const Message& message) {
    std::string line = "{";
    auto trim = [&line] { line.erase(line.find_last_not_of(' ') + 1); };
    for (char c : describe(message)) {
        if (std::string_view("{}\t\r\n").find(c) != std::string_view::npos) continue;
        if (c == ',') trim();
        // Spaces after a comma or the opening brace go, others stay: "{ a: 1 , b: 2 }" becomes
        // "{a: 1,b: 2". The line starts with a brace that trim cannot remove, so back() has a
        // character to look at.
        if (c != ' ' || (line.back() != ',' && line.back() != '{')) line += c;
    }
    trim();
    return line;
}

}  // namespace

Rec<OrvMessage> OrvexMessage::CreateOrvMessage(const Message& msg, MessageType msg_type) {
    return wrap<OrvMessage>("CreateOrvMessage", msg, msg_type);
}

Rec<Message> OrvexMessage::GetMessage(const OrvMessage& msg, MessageType msg_type) {
    return unwrap("GetMessage", msg, msg_type);
}

Rec<OrvMulticastMessage> OrvexMessage::CreateMulticastMessage(const Message& msg, MulticastMessageType msg_type) {
    return wrap<OrvMulticastMessage>("CreateMulticastMessage", msg, msg_type);
}

Rec<Message> OrvexMessage::GetMulticastMessage(const OrvMulticastMessage& msg, MulticastMessageType msg_type) {
    return unwrap("GetMulticastMessage", msg, msg_type);
}

std::string OrvexMessage::DebugString(const OrvMessage& msg) {
    std::string log;
    // Bodies appear in the order of the enum, not in that of the envelope.
    for (const auto& [name, kind] : enumNames(MessageType{})) {
        Rec<Message> body;
        // A failure ends the text with its reason, after what was read so far. It does not go
        // through reportFailure, so writing a log does not set off ParsingErrorCallback.
        if (CodecError error = read(msg, kind, body)) return log + " " + *error;
        if (!body) continue;
        log += " " + onOneLine(*body);
        if (messageAs<OrvMulticastMessage>(body))
            for (auto nested : {MulticastMessageType::pbuf_hello, MulticastMessageType::chat}) {
                Rec<Message> inner;
                if (CodecError error = read(*body, nested, inner)) return log + " " + *error;
                // The outer body is still open here, since onOneLine leaves out the closing brace.
                // Nested messages thus land inside it, as in " {a: 1 {b: 2}}".
                if (inner) log += " " + onOneLine(*inner) + "}";
            }
        log += "}";
    }
    return log;
}

}  // namespace halvard
