#include "client/net/protocol/Encoder.h"

#include <algorithm>
#include <cstring>

#include "client/net/protocol/Codec.h"

namespace halvard {
namespace {

// The longest number takes ten bytes, and what stands before a field's value at most as many.
constexpr size_t numberRoom = 20;

// Shared by all messages that a thread encodes.
thread_local std::vector<char> buffer(1024);

inline char* write(char* next, uint64_t number) {
    for (; number >= 0x80; number >>= 7) *next++ = char(number | 0x80);
    *next++ = char(number);
    return next;
}

}  // namespace

Encoder::Encoder() : begin_(buffer.data()), end_(begin_ + buffer.size()) {}

inline char* Encoder::room(char* next, size_t size) {
    return size_t(end_ - next) >= size ? next : grow(next, size);
}

char* Encoder::grow(char* next, size_t size) {
    const size_t used = next - begin_;
    buffer.resize(2 * buffer.size() + size);
    begin_ = buffer.data();
    end_ = begin_ + buffer.size();
    return begin_ + used;
}

void Encoder::fail(uint32_t tag, const char* reason) {
    if (!failure_.empty()) return;
    failure_ = reason;
    failedTag_ = tag;
}

char* Encoder::number(char* next, uint32_t tag, uint64_t value) {
    // Growing apart from this function keeps it short; most of the time is spent here.
    if (size_t(end_ - next) < numberRoom) [[unlikely]]
        return numberAfterGrowing(next, tag, value);
    return write(write(next, tag), value);
}

char* Encoder::numberAfterGrowing(char* next, uint32_t tag, uint64_t value) {
    return number(grow(next, numberRoom), tag, value);
}

template <class T>
char* Encoder::fixed(char* next, uint32_t tag, T value) {
    next = write(room(next, numberRoom), tag);
    std::memcpy(next, &value, sizeof value);
    return next + sizeof value;
}

char* Encoder::field(char* next, uint32_t tag, float value) {
    return fixed(next, tag, value);
}

char* Encoder::field(char* next, uint32_t tag, double value) {
    return fixed(next, tag, value);
}

char* Encoder::field(char* next, uint32_t tag, const std::string& text) {
    next = write(write(room(next, numberRoom + text.size()), tag), text.size());
    return std::copy(text.begin(), text.end(), next);
}

inline char* Encoder::message(char* next, const Message& message) {
    const MessageSchema& schema = message.messageSchema();
    next = schema.write(message, next, *this);
    if (failedTag_) [[unlikely]]
        nameFailure(schema);
    const std::string_view unknown = message.unknownFields;
    return unknown.empty() ? next : std::copy(unknown.begin(), unknown.end(), room(next, unknown.size()));
}

char* Encoder::record(char* next, uint32_t tag, const Message& record) {
    if (failedTag_) [[unlikely]]
        return next;  // the field that failed is the holder's, which must be the one to name it
    // Its size is known afterwards and mostly takes one byte.
    next = write(room(next, numberRoom), tag) + 1;
    const size_t start = next - begin_;
    next = message(next, record);
    const size_t size = next - begin_ - start;
    if (size >= 0x80) return insertSize(next, start, size);
    begin_[start - 1] = char(size);
    return next;
}

// Moves a record whose size takes more than the one byte before it.
char* Encoder::insertSize(char* next, size_t start, size_t size) {
    char bytes[numberRoom];
    const size_t more = write(bytes, size) - bytes - 1;
    next = room(next, more) + more;
    std::memmove(begin_ + start + more, begin_ + start, size);
    std::memcpy(begin_ + start - 1, bytes, more + 1);
    return next;
}

void Encoder::nameFailure(const MessageSchema& schema) {
    const auto field = std::ranges::find(schema.fields, failedTag_ >> 3, &MessageField::number);
    failure_ = std::string(schema.name) + "." + field->name + ": " + failure_;
    failedTag_ = 0;
}

CodecError encode(const Message& message, std::string& out) {
    Encoder encoder;
    char* end = encoder.message(encoder.begin(), message);
    if (!encoder.failure().empty()) return encoder.failure();
    out.append(encoder.begin(), end);
    return std::nullopt;
}

CodecError encodeField(uint32_t number, const Message& message, UnknownFields& out) {
    Encoder encoder;
    char* end = encoder.record(encoder.begin(), number << 3 | 2, message);
    if (!encoder.failure().empty()) return encoder.failure();
    out.edit().append(encoder.begin(), end);
    return std::nullopt;
}

}  // namespace halvard
