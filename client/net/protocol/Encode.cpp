#include <cstring>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"

namespace halvard {
namespace {

// The longest number takes ten bytes, and a field's header at most five.
constexpr size_t numberRoom = 16;
constexpr size_t messageRoom = 128 * numberRoom;

class Encoder {
public:
    // These write at `next` and return the place behind, or null after an error.
    char* message(const Message& message, char* next);
    char* record(const Message& message, char* next);

    char* room(size_t size, char* next) { return size_t(end_ - next) >= size ? next : grow(size, next); }
    char* start() { return buffer_.data(); }

    std::string reason;

private:
    char* field(const MessageField& field, const char* place, char* next);
    char* list(const MessageField& field, const char* place, char* next);
    template <class T>
    char* value(const MessageField& field, const char* place, char* next);
    template <class T>
    char* value(const MessageField& field, T value, char* next);
    template <class T>
    char* numbers(const MessageField& field, const char* place, char* next);
    char* text(const MessageField& field, std::string_view text, char* next);
    char* grow(size_t size, char* next);
    char* fail(const MessageField& field, const char* text) {
        reason = std::string(field.name) + ": " + text;
        return nullptr;
    }

    static thread_local std::vector<char> scratch;
    std::vector<char>& buffer_ = scratch;
    char* end_ = buffer_.data() + buffer_.size();
};

thread_local std::vector<char> Encoder::scratch(4096);

char* Encoder::grow(size_t size, char* next) {
    const size_t used = next - buffer_.data();
    buffer_.resize(2 * buffer_.size() + size);
    end_ = buffer_.data() + buffer_.size();
    return buffer_.data() + used;
}

inline char* writeNumber(uint64_t value, char* next) {
    next[0] = char(value);
    if (value < 0x80) return next + 1;
    next[0] |= char(0x80);
    next[1] = char(value >>= 7);
    if (value < 0x80) return next + 2;
    next[1] |= char(0x80);
    next[2] = char(value >>= 7);
    if (value < 0x80) return next + 3;
    next[2] |= char(0x80);
    next[3] = char(value >>= 7);
    if (value < 0x80) return next + 4;
    next[3] |= char(0x80);
    next += 4;
    for (value >>= 7; value >= 0x80; value >>= 7) *next++ = char(value | 0x80);
    *next++ = char(value);
    return next;
}

inline char* writeTag(const MessageField& field, char* next) {
    std::memcpy(next, &field.tag, sizeof field.tag);
    return next + (field.number > 15 ? 2 : 1);
}

char* Encoder::text(const MessageField& field, std::string_view text, char* next) {
    next = room(text.size() + messageRoom, next);
    next = writeNumber(text.size(), writeTag(field, next));
    std::memcpy(next, text.data(), text.size());
    return next + text.size();
}

char* Encoder::record(const Message& message, char* next) {
    // Its size is known afterwards and mostly takes one byte.
    const size_t start = ++next - buffer_.data();
    next = this->message(message, next);
    if (!next) return nullptr;
    const size_t size = next - buffer_.data() - start;
    if (size < 0x80) {
        next[-ptrdiff_t(size) - 1] = char(size);
        return next;
    }
    char header[numberRoom];
    const size_t more = writeNumber(size, header) - header - 1;
    next = room(more+messageRoom, next);
    char* body = buffer_.data() + start;
    std::memmove(body + more, body, size);
    std::memcpy(body - 1, header, more + 1);
    return next + more;
}

template <class T>
inline char* Encoder::value(const MessageField& field, T value, char* next) {
    next = writeTag(field, next);
    if constexpr (std::is_integral_v<T>) return writeNumber(value, next);
    std::memcpy(next, &value, sizeof value);
    return next + sizeof value;
}

template <class T>
inline char* Encoder::value(const MessageField& field, const char* place, char* next) {
    T held;
    std::memcpy(&held, place, sizeof held);
    return value(field, held, next);
}

inline char* Encoder::field(const MessageField& field, const char* place, char* next) {
    switch (field.type) {
        case FieldType::u32: return value<uint32_t>(field, place, next);
        case FieldType::i32: return value<int32_t>(field, place, next);
        case FieldType::u64:
        case FieldType::i64: return value<uint64_t>(field, place, next);
        case FieldType::boolean: return value<bool>(field, place, next);
        case FieldType::f32: return value<float>(field, place, next);
        case FieldType::f64: return value<double>(field, place, next);
        case FieldType::enumeration: {
            int32_t number;
            std::memcpy(&number, place, sizeof number);
            return field.values->declares(number) ? value(field, number, next) : fail(field, "undeclared value");
        }
        case FieldType::text:
        case FieldType::bytes: return text(field, *reinterpret_cast<const Opt<std::string>*>(place), next);
        case FieldType::record:
            return record(*field.record->access.get(place), writeTag(field, room(messageRoom, next)));
    }
    __builtin_unreachable();
}

template <class T>
char* Encoder::numbers(const MessageField& field, const char* place, char* next) {
    for (T item : *reinterpret_cast<const std::vector<T>*>(place)) next = value(field, item, room(messageRoom, next));
    return next;
}

char* Encoder::list(const MessageField& field, const char* place, char* next) {
    switch (field.type) {
        case FieldType::u32: return numbers<uint32_t>(field, place, next);
        case FieldType::i32: return numbers<int32_t>(field, place, next);
        case FieldType::u64: return numbers<uint64_t>(field, place, next);
        case FieldType::i64: return numbers<int64_t>(field, place, next);
        case FieldType::boolean: return numbers<bool>(field, place, next);
        case FieldType::f32: return numbers<float>(field, place, next);
        case FieldType::f64: return numbers<double>(field, place, next);
        case FieldType::enumeration: break;
        case FieldType::text:
        case FieldType::bytes:
            for (const std::string& item : *reinterpret_cast<const std::vector<std::string>*>(place))
                next = text(field, item, next);
            return next;
        case FieldType::record: {
            const RecordAccess& access = field.record->access;
            const auto items = access.items(place);
            for (size_t i = 0; i < items.size() && next; i += sizeof(Rec<Message>)) {
                const Message* held = access.get(&items[i]);
                if (!held) return fail(field, "an empty record in the list");
                next = record(*held, writeTag(field, room(messageRoom, next)));
            }
            return next;
        }
    }
    return nullptr;
}

char* Encoder::message(const Message& message, char* next) {
    const char* object = reinterpret_cast<const char*>(&message);
    for (const MessageField& each : message.messageSchema().fields) {
        if (!each.isPresent(object)) continue;
        next = each.form == FieldForm::list ? list(each, object + each.offset, next) : field(each, object + each.offset, next);
        if (!next) return nullptr;
    }
    if (const std::string_view unknown = message.unknownFields; !unknown.empty()) {
        next = room(unknown.size(), next);
        std::memcpy(next, unknown.data(), unknown.size());
        next += unknown.size();
    }
    return next;
}

}  // namespace

CodecError encode(const Message& message, std::string& out) {
    Encoder encoder;
    char* end = encoder.message(message, encoder.start());
    if (!end) return std::string(message.messageSchema().name) + "." + encoder.reason;
    out.append(encoder.start(), end);
    return std::nullopt;
}

CodecError encodeField(uint32_t number, const Message& message, UnknownFields& out) {
    Encoder encoder;
    char* body = writeNumber(number << 3 | 2, encoder.room(numberRoom, encoder.start()));
    char* end = encoder.record(message, body);
    if (!end) return std::string(message.messageSchema().name) + "." + encoder.reason;
    out.edit().append(encoder.start(), end);
    return std::nullopt;
}

}  // namespace halvard
