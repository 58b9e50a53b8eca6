/*
 * Defines how everything looks in bytes: frames with a header of text lines, messages as protobuf
 * envelopes or JSON objects, bodies built from records, and their compression. A received frame
 * passes through cutFrame, then decompress if it names an unpacked size, then readMessage; sending
 * goes the opposite way and ends in writeFrame. Envelopes are handled as unknown fields, by
 * number, so no generated message classes are needed. Frames and messages that break the rules
 * raise Fault.
 */
#include "practice/wire/Protocol.h"

#include <google/protobuf/unknown_field_set.h>
#include <zlib.h>
#include <zstd.h>

#include <algorithm>
#include <array>
#include <memory>
#include <nlohmann/json.hpp>

namespace halvard::server {
namespace {

using google::protobuf::UnknownField;
using google::protobuf::UnknownFieldSet;
using nlohmann::json;

// 16 << 20 is 16777216 bytes. The limit holds for the length of a body and for its unpacked size,
// and so bounds what decompress allocates.
constexpr size_t kMostBytes = 16 << 20, kLongestHeader = 1024;

// Digits only, as clients write numbers.
size_t readNumber(const std::string& text) {
    // Nine digits at most keep stoul from overflowing. "0" passes, "007" and an empty text do not.
    if (text.empty() || text.size() > 9 || !std::all_of(text.begin(), text.end(), isdigit) ||
        (text.size() > 1 && text[0] == '0'))
        throw Fault("not a number: '" + text + "'");
    const size_t number = std::stoul(text);
    if (number > kMostBytes) throw Fault("too long: " + text);
    return number;
}

std::string toBytes(const UnknownFieldSet& fields) {
    std::string bytes;
    fields.SerializeToString(&bytes);
    return bytes;
}

// Numbers of the envelope's own fields. The body travels in a field whose number is the message's
// kind, so a kind must lie above these.
enum { kSession = 1, kType = 2, kSeq = 3, kAck = 4, kUrgent = 5, kNumber = 6, kUdpHandshake = 7 };

// Writes the fields in ascending order, because readEnvelope accepts no other. Empty texts and
// unset numbers are left out, but a number that is set to 0 is written.
std::string writeEnvelope(const Message& message) {
    UnknownFieldSet fields;
    if (!message.session.empty()) fields.AddLengthDelimited(kSession, message.session);
    if (!message.type.empty()) fields.AddLengthDelimited(kType, message.type);
    if (message.seq) fields.AddVarint(kSeq, *message.seq);
    if (message.ack) fields.AddVarint(kAck, *message.ack);
    // Widened with its sign, as protobuf does for int32: -1 becomes 64 one bits, and the cast in
    // readEnvelope makes it -1 again.
    if (message.number) fields.AddVarint(kNumber, uint64_t(int64_t(*message.number)));
    if (!message.udpHandshake.empty()) fields.AddLengthDelimited(kUdpHandshake, message.udpHandshake);
    if (message.kind) fields.AddLengthDelimited(message.kind, message.body);
    return toBytes(fields);
}

Message readEnvelope(const std::string& bytes) {
    UnknownFieldSet fields;
    if (!fields.ParseFromString(bytes)) throw Fault("not an envelope");
    Message message;
    int last = 0;
    for (int i = 0; i < fields.field_count(); ++i) {
        const UnknownField& field = fields.field(i);
        // Fields 3 to 6 are numbers; all others, the body included, carry a length and bytes.
        const bool isNumber = field.number() >= kSeq && field.number() <= kNumber;
        // Each number must be higher than the last, which refuses repeated fields as well as those
        // out of order: 3 after 3 fails just like 2 after 3.
        if (field.type() != (isNumber ? UnknownField::TYPE_VARINT : UnknownField::TYPE_LENGTH_DELIMITED) ||
            field.number() <= last)
            throw Fault("field " + std::to_string(field.number()) + " of an envelope is out of place");
        last = field.number();
        switch (field.number()) {
            case kSession:
                message.session = field.length_delimited();
                break;
            case kType:
                message.type = field.length_delimited();
                break;
            case kSeq:
                message.seq = uint32_t(field.varint());
                break;
            case kAck:
                message.ack = uint32_t(field.varint());
                break;
            case kNumber:
                message.number = int32_t(field.varint());
                break;
            // Accepted in its place, but its value is not kept.
            case kUrgent:
                break;
            case kUdpHandshake:
                message.udpHandshake = field.length_delimited();
                break;
            default:
                message.kind = field.number();
                message.body = field.length_delimited();
        }
    }
    return message;
}

// Puts the envelope's keys next to the body's own in one object. The body must therefore be the
// text of a JSON object, and an envelope key replaces a body key of the same name. The kind and
// the number have no key here.
std::string writeObject(const Message& message) {
    json object = message.body.empty() ? json::object() : json::parse(message.body);
    if (!message.session.empty()) object["_sid"] = message.session;
    if (!message.type.empty()) object["_msgtype"] = message.type;
    if (message.seq) object["_seq"] = *message.seq;
    if (message.ack) object["_ack"] = *message.ack;
    if (!message.udpHandshake.empty()) object["_udp_handshake_id"] = message.udpHandshake;
    return object.dump();
}

Message readObject(const std::string& bytes) {
    try {
        json object = json::parse(bytes);
        Message message;
        // Moves one key out of the object. An absent key leaves the message's field unset.
        auto take = [&](const char* key, auto&& set) {
            const auto field = object.find(key);
            if (field == object.end()) return;
            set(*field);
            // Only after set has run, since it is given a reference into the object.
            object.erase(field);
        };
        take("_sid", [&](const json& value) { message.session = value; });
        take("_msgtype", [&](const json& value) { message.type = value; });
        take("_seq", [&](const json& value) { message.seq = value; });
        take("_ack", [&](const json& value) { message.ack = value; });
        take("_udp_handshake_id", [&](const json& value) { message.udpHandshake = value; });
        // What is left once the envelope's keys are gone is the body. It is written anew, so
        // spacing and the order of keys may differ from what the client sent.
        if (!object.empty()) message.body = object.dump();
        return message;
    } catch (const json::exception& error) {
        // Also catches values of the wrong type, such as a text under "_seq", not only broken
        // JSON.
        throw Fault(error.what());
    }
}

}  // namespace

// An encryption of "104-" and a body of 5 bytes give "VER:1\nLEN:5\nENC:104-\n\n" and then the
// body. LEN counts the body as it travels, after compression and encryption.
std::string writeFrame(const Frame& frame) {
    std::string bytes = "VER:1\nLEN:" + std::to_string(frame.body.size()) + "\n";
    if (!frame.encryption.empty()) bytes += "ENC:" + frame.encryption + "\n";
    if (frame.uncompressed) bytes += "C:" + std::to_string(frame.uncompressed) + "\n";
    return bytes + "\n" + frame.body;
}

// Takes one frame off the front. If it is not complete, the bytes are left untouched and nullopt
// is returned, so the caller can append more and try again.
std::optional<Frame> cutFrame(std::string& received) {
    const size_t end = received.find("\n\n");
    // Without a blank line, end is npos and the smaller value is all that has arrived. So an
    // endless header is refused as soon as more than 1024 bytes have gathered, as is a finished
    // one that is too long.
    if (std::min(end, received.size()) > kLongestHeader) throw Fault("a header without an end");
    if (end == received.npos) return std::nullopt;

    // Clients write these lines, in this order, and no others.
    constexpr std::array names = {"VER", "PVER", "LEN", "ENC", "C"};
    std::array<std::optional<std::string>, names.size()> lines;
    size_t next = 0;
    for (size_t at = 0; at < end;) {
        const size_t lineEnd = received.find('\n', at);
        const std::string line = received.substr(at, lineEnd - at);
        const size_t colon = line.find(':');
        while (next < names.size() && line.substr(0, colon) != names[next]) ++next;
        // The search goes on from the last name found, so lines may be missing but not repeated or
        // out of order: LEN after ENC runs past the end of the names and fails.
        if (next == names.size() || colon == line.npos) throw Fault("header line '" + line + "'");
        lines[next++] = line.substr(colon + 1);
        // The last line ends at the first of the two line feeds, which is end itself, so this
        // steps past end and stops the loop.
        at = lineEnd + 1;
    }
    const auto& [version, plugin, length, encryption, uncompressed] = lines;
    // A missing VER differs from "1" too and is refused. PVER may be missing, but must be 340 if
    // it is there.
    if (version != "1" || !length || (plugin && plugin != "340"))
        throw Fault("header '" + received.substr(0, end) + "'");

    const size_t size = readNumber(*length);
    // The header has been checked by now, so a bad one fails without waiting for its body. The 2
    // is the pair of line feeds.
    if (received.size() < end + 2 + size) return std::nullopt;
    Frame frame = {.encryption = encryption.value_or(""),
                   .uncompressed = uncompressed ? readNumber(*uncompressed) : 0,
                   .body = received.substr(end + 2, size),
                   .introduces = plugin.has_value()};
    // Only this frame goes; the beginning of the next one may already follow.
    received.erase(0, end + 2 + size);
    return frame;
}

// Builds both forms side by side from the same record, by number for protobuf and by name for
// JSON, and returns the one that is asked for.
std::string writeBody(const Field::Record& record, bool isJson) {
    UnknownFieldSet fields;
    json object = json::object();
    for (const auto& [number, name, value] : record) {
        if (const auto* whole = std::get_if<int64_t>(&value)) {
            fields.AddVarint(number, uint64_t(*whole));
            object[name] = *whole;
        } else if (const auto* flag = std::get_if<bool>(&value)) {
            fields.AddVarint(number, *flag);
            object[name] = *flag;
        } else if (const auto* text = std::get_if<std::string>(&value)) {
            fields.AddLengthDelimited(number, *text);
            object[name] = *text;
        } else if (const auto* texts = std::get_if<std::vector<std::string>>(&value)) {
            // Protobuf repeats the field for each text, so an empty list leaves no trace there,
            // while JSON gets an empty array.
            for (const std::string& item : *texts) fields.AddLengthDelimited(number, item);
            object[name] = *texts;
        } else {
            object[name] = json::array();
            for (const Field::Record& item : std::get<std::vector<Field::Record>>(value)) {
                // Nested records are written once in each form, whichever is wanted in the end.
                // The JSON comes back as text and is parsed again so that it is nested as an
                // object and not as a string.
                fields.AddLengthDelimited(number, writeBody(item, false));
                object[name].push_back(json::parse(writeBody(item, true)));
            }
        }
    }
    return isJson ? object.dump() : toBytes(fields);
}

// Reads one text without raising Fault: a body that does not parse and a field that is absent both
// give an empty text.
std::string readText(std::string_view body, const Field& field, bool isJson) {
    if (isJson) {
        // The last argument turns exceptions off; broken JSON gives a value that is not an object.
        const json object = json::parse(body, nullptr, false);
        return object.is_object() ? object.value(field.name, std::string()) : "";
    }
    UnknownFieldSet fields;
    if (!fields.ParseFromArray(body.data(), int(body.size()))) return "";
    // Takes the first field with this number that holds bytes, and passes over one of another
    // type.
    for (int i = 0; i < fields.field_count(); ++i)
        if (fields.field(i).number() == field.number &&
            fields.field(i).type() == UnknownField::TYPE_LENGTH_DELIMITED)
            return fields.field(i).length_delimited();
    return "";
}

std::string writeMessage(const Message& message, bool json) {
    return json ? writeObject(message) : writeEnvelope(message);
}

Message readMessage(const std::string& bytes, bool json) {
    return json ? readObject(bytes) : readEnvelope(bytes);
}

// Anything but Deflate is packed with Zstandard, so callers must not come with None;
// Connection::send tests for that. The dictionary matters only to Zstandard.
std::string compress(const std::string& body, Compression type, const std::string& dictionary) {
    if (type == Compression::Deflate) {
        // The bound is the worst case, so the output is sure to fit. size then holds the real
        // length, to which the text is cut.
        uLongf size = compressBound(body.size());
        std::string packed(size, '\0');
        ::compress(reinterpret_cast<Bytef*>(packed.data()), &size,
                   reinterpret_cast<const Bytef*>(body.data()), body.size());
        packed.resize(size);
        return packed;
    }
    const std::unique_ptr<ZSTD_CCtx, size_t (*)(ZSTD_CCtx*)> context(ZSTD_createCCtx(), ZSTD_freeCCtx);
    std::string packed(ZSTD_compressBound(body.size()), '\0');
    packed.resize(ZSTD_compress_usingDict(context.get(), packed.data(), packed.size(), body.data(),
                                          body.size(), dictionary.data(), dictionary.size(), 1));
    return packed;
}

// The size comes from the frame's C line and must be met exactly. If it says 400 and the data
// unpack to 300, or to 500, the body is refused.
std::string decompress(const std::string& body, size_t size, Compression type,
                       const std::string& dictionary) {
    std::string result(size, '\0');
    bool whole = false;
    if (type == Compression::Deflate) {
        uLongf written = size;
        whole = uncompress(reinterpret_cast<Bytef*>(result.data()), &written,
                           reinterpret_cast<const Bytef*>(body.data()), body.size()) == Z_OK &&
                written == size;
    } else {
        const std::unique_ptr<ZSTD_DCtx, size_t (*)(ZSTD_DCtx*)> context(ZSTD_createDCtx(), ZSTD_freeDCtx);
        // Errors come back as very large numbers, so the one comparison with size catches them as
        // well as a wrong length.
        whole = ZSTD_decompress_usingDict(context.get(), result.data(), size, body.data(), body.size(),
                                          dictionary.data(), dictionary.size()) == size;
    }
    if (!whole) throw Fault("a body that cannot be decompressed");
    return result;
}

}  // namespace halvard::server
