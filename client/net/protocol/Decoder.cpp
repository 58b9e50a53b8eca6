/*
 * Turns protobuf bytes into message objects by walking their schemas, and reports where a failure
 * lies. decode runs a Decoder over the input: message reads one tag after another and passes the
 * data to value or packed, and a nested record leads through record back to message. Null means
 * failure; as it passes outward, failIn puts the class, and the field if there is one, in front of
 * the reason once. Fields the schema lacks are kept as raw bytes, and takeField picks embedded
 * messages out of such bytes.
 */
#include <bit>
#include <cstring>
#include <limits>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"

// readFixed copies numbers as they lie in the input, and protobuf sends them with the lowest byte
// first.
static_assert(std::endian::native == std::endian::little);

namespace halvard {
namespace {

enum WireType : uint32_t { varint, fixed64, sized, groupStart, groupEnd, fixed32 };

// An empty record takes two bytes to send and hundreds to hold. A message may cost this much memory for each
// of its bytes, beyond what is free.
constexpr size_t memoryPerByte = 32;
// An input of 100 bytes may hold 1048576 + 32 * 100 = 1051776 bytes of records.
constexpr size_t freeMemory = 1 << 20;

constexpr ptrdiff_t longestNumber = 10;

// A value and the place behind it, which is null if the bytes hold no such value.
template <class T>
struct Read {
    const char* next;
    T value;
};

template <class T>
Read<T> readFixed(const char* next, const char* end) {
    T value{};
    if (size_t(end - next) < sizeof value) return {nullptr, value};
    std::memcpy(&value, next, sizeof value);
    return {next + sizeof value, value};
}

Read<double> readReal(uint32_t wire, const char* next, const char* end) {
    if (wire == fixed64) return readFixed<double>(next, end);
    if (wire != fixed32) return {nullptr, 0};
    const auto [after, value] = readFixed<float>(next, end);
    return {after, value};
}

// Copying the bytes serves enumerations too, which are held as their own type.
template <class T>
void put(const MessageField& field, char* place, T value) {
    if (field.form == FieldForm::optional) {
        const Opt<T> present = value;
        std::memcpy(place, &present, sizeof present);
    } else if (field.form == FieldForm::plain) {
        std::memcpy(place, &value, sizeof value);
    } else {
        auto& list = *reinterpret_cast<std::vector<T>*>(place);
        if (list.empty()) list.reserve(4);
        list.push_back(value);
    }
}

class Decoder {
public:
    explicit Decoder(std::string_view bytes)
        : end_(bytes.data() + bytes.size()), memory_(freeMemory + memoryPerByte * bytes.size()) {}

    // These begin at `next` and return the place behind, or null after an error. `end` is that of the message
    // which holds the field.
    const char* message(Message& message, const char* next, const char* end);
    const char* skip(uint64_t tag, const char* next, const char* end, int depth = 0) const;
    Read<uint64_t> number(const char* next, const char* end) const;
    Read<std::string_view> bytes(const char* next, const char* end) const;

    const std::string& failure() const { return failure_; }

private:
    const char* value(const MessageField& field, uint32_t wire, char* place, const char* next, const char* end);
    const char* packed(const MessageField& field, char* place, const char* next, const char* end);
    const char* record(const MessageField& field, char* place, const char* next, const char* end);
    Read<uint64_t> integer(uint32_t wire, bool isSigned, const char* next, const char* end) const;
    const char* fail(const char* reason) {
        failure_ = reason;
        return nullptr;
    }
    const char* failIn(const Message& message, const MessageField* field = nullptr);

    const char* const end_;
    // What is left for records in the whole input. record takes from it at whatever depth and
    // gives nothing back.
    size_t memory_;
    std::string failure_;
    // Set once the failure names its place, so the messages further out leave it as it is.
    bool isNamed_ = false;
};

// Most of the time is spent in the four functions that are always inlined.
[[gnu::always_inline]] inline Read<uint64_t> Decoder::number(const char* next, const char* end) const {
    uint64_t value = 0;
    // Far from the end of the input, the code below can read ten bytes unchecked and test `end`
    // once it is done. A number that crosses the end of a nested message is thus read first and
    // then refused.
    if (end_ - next < longestNumber) [[unlikely]] {
        for (int shift = 0; shift < 64 && next != end; shift += 7) {
            const uint64_t byte = uint8_t(*next++);
            value |= (byte & 0x7f) << shift;
            if (byte < 0x80) return {shift < 63 || byte < 2 ? next : nullptr, value};
        }
        return {nullptr, 0};
    }
    value = uint8_t(*next++);
    if (value < 0x80) return {next <= end ? next : nullptr, value};
    for (int shift = 7; shift < 70; shift += 7) {
        const uint64_t byte = uint8_t(*next++);
        // The highest bit counts 128, which is one unit of the next byte. So 96 01 begins as 150,
        // and (1 - 1) << 7 adds 0, which gives the right 22 + 128 = 150.
        value += (byte - 1) << shift;  // takes back the highest bit of the byte before
        if (byte < 0x80) return {next <= end && (shift < 63 || byte < 2) ? next : nullptr, value};
    }
    return {nullptr, 0};
}

[[gnu::always_inline]] inline Read<std::string_view> Decoder::bytes(const char* next, const char* end) const {
    const auto [start, size] = number(next, end);
    if (!start || size > size_t(end - start)) return {nullptr, {}};
    return {start + size, {start, size_t(size)}};
}

// Integers also come with a fixed size.
[[gnu::always_inline]] inline Read<uint64_t> Decoder::integer(uint32_t wire, bool isSigned, const char* next,
                                                              const char* end) const {
    if (wire == varint) return number(next, end);
    if (wire == fixed64) return readFixed<uint64_t>(next, end);
    if (wire != fixed32) return {nullptr, 0};
    const auto [after, value] = readFixed<uint32_t>(next, end);
    // For an i64 field the four bytes FE FF FF FF must give -2. Without the sign extension they
    // would give 4294967294.
    return {after, isSigned ? uint64_t(int32_t(value)) : value};
}

[[gnu::always_inline]] inline const char* Decoder::value(const MessageField& field, uint32_t wire, char* place,
                                                         const char* next, const char* end) {
    constexpr uint64_t max32 = std::numeric_limits<uint32_t>::max();
    switch (field.type) {
        case ValueType::u32: {
            const auto [after, value] = integer(wire, false, next, end);
            if (!after || value > max32) return fail("not a number of 32 bits");
            put(field, place, uint32_t(value));
            return after;
        }
        case ValueType::i32:
        case ValueType::enumeration: {
            const auto [after, value] = integer(wire, true, next, end);
            const auto number = int32_t(value);
            // A negative number may come as 32 bits or sign-extended to 64. So -2 passes as
            // 4294967294 and as 2^64 - 2, while 2^32 + 5 fails instead of being cut down to 5.
            if (!after || (value > max32 && int64_t(value) != number)) return fail("not a number of 32 bits");
            if (field.values && !field.values->declares(number)) return fail("undeclared value");
            put(field, place, number);
            return after;
        }
        case ValueType::u64: {
            const auto [after, value] = integer(wire, false, next, end);
            if (!after) return fail("not a number");
            put(field, place, value);
            return after;
        }
        case ValueType::i64: {
            const auto [after, value] = integer(wire, true, next, end);
            if (!after) return fail("not a number");
            put(field, place, int64_t(value));
            return after;
        }
        case ValueType::boolean: {
            const auto [after, value] = integer(wire, false, next, end);
            if (!after || value > 1) return fail("neither true nor false");
            put(field, place, value == 1);
            return after;
        }
        case ValueType::f32: {
            const auto [after, value] = readReal(wire, next, end);
            if (!after) return fail("not a real number");
            put(field, place, float(value));
            return after;
        }
        case ValueType::f64: {
            const auto [after, value] = readReal(wire, next, end);
            if (!after) return fail("not a real number");
            put(field, place, value);
            return after;
        }
        case ValueType::text:
        case ValueType::bytes: {
            const auto [after, text] = bytes(next, end);
            if (!after || wire != sized) return fail("not a text");
            if (field.form == FieldForm::list)
                reinterpret_cast<std::vector<std::string>*>(place)->emplace_back(text);
            else if (field.type == ValueType::text)
                reinterpret_cast<Opt<std::string>*>(place)->edit().assign(text);
            else
                reinterpret_cast<Opt<std::string>*>(place)->edit().append(text);
            return after;
        }
        case ValueType::record: return wire == sized ? record(field, place, next, end) : fail("not a record");
    }
    return nullptr;
}

// The list is one sized block of bare values. For three floats the length is 12, and value runs
// three times with fixed32. With a length of 13 the last byte is too short for a float, and the
// list fails.
const char* Decoder::packed(const MessageField& field, char* place, const char* next, const char* end) {
    const auto [after, items] = bytes(next, end);
    if (!after) return fail("not a list");
    const uint32_t wire = field.type == ValueType::f32 ? fixed32 : field.type == ValueType::f64 ? fixed64 : varint;
    next = items.data();
    while (next && next != after) next = value(field, wire, place, next, after);
    return next;
}

const char* Decoder::record(const MessageField& field, char* place, const char* next, const char* end) {
    const auto [after, body] = bytes(next, end);
    if (!after) return fail("not a record");
    // Checked before the record is made. A single record that comes twice is charged twice.
    if (memory_ < field.record->size) return fail("too many records for so few bytes");
    memory_ -= field.record->size;
    const RecordAccess& access = field.record->access;
    // `after` is also the end of the nested body. message gives it back on success, so the outer
    // walk goes on behind the record.
    return message(field.form == FieldForm::list ? access.append(place) : access.make(place), body.data(), after);
}

const char* Decoder::message(Message& message, const char* next, const char* end) {
    const auto fields = message.messageSchema().fields;
    const MessageField* const last = fields.data() + fields.size();
    // Works on fields sorted by number: the search moves forward past the smaller ones and starts
    // anew when a smaller number comes.
    const MessageField* field = fields.data();
    while (next != end) {
        const char* const start = next;
        const auto [after, tag] = number(next, end);
        const uint64_t number = tag >> 3;
        if (!after || number == 0 || number >= 1 << 29) return fail("damaged field"), failIn(message);
        // Fields mostly come in their order, so the search goes on from the last one.
        if (field == last || field->number > number) field = fields.data();
        while (field != last && field->number < number) ++field;
        if (field == last || field->number != number) {
            next = skip(tag, after, end);
            if (!next) return fail("damaged unknown field"), failIn(message);
            message.unknownFields.edit().append(start, next);
            continue;
        }
        const uint32_t wire = tag & 7;
        char* const place = reinterpret_cast<char*>(&message) + field->offset;
        // Numbers in a list come packed, or singly with a tag each, and both ways end in put.
        // ValueType must keep the packable types in front of text.
        const bool isPacked = field->form == FieldForm::list && wire == sized && field->type < ValueType::text;
        next = isPacked ? packed(*field, place, after, end) : value(*field, wire, place, after, end);
        if (!next) return failIn(message, field);
    }
    return next;
}

// Passes over a value.
const char* Decoder::skip(uint64_t tag, const char* next, const char* end, int depth) const {
    switch (tag & 7) {
        case varint: return number(next, end).next;
        case fixed64: return readFixed<uint64_t>(next, end).next;
        case fixed32: return readFixed<uint32_t>(next, end).next;
        case sized: return bytes(next, end).next;
        case groupStart:
            // Groups nest, so skip calls itself for what lies inside, and the 33rd level gives
            // null. A groupEnd without its start has no case here and gives null too.
            while (next && depth < 32) {
                const auto [after, inner] = number(next, end);
                // With groupEnd one above groupStart, tag 11 opens group 1 and tag 12 closes it.
                if (!after || inner == tag + groupEnd - groupStart) return after;
                next = skip(inner, after, end, depth + 1);
            }
    }
    return nullptr;
}

// Adds to the failure where it lies: in the innermost class.
const char* Decoder::failIn(const Message& message, const MessageField* field) {
    // The innermost message gets here first, as the null travels outward. A 32-bit field Tid of
    // ItemInfo with too large a number gives "ItemInfo.Tid: not a number of 32 bits".
    if (isNamed_) return nullptr;
    isNamed_ = true;
    const std::string place = field ? std::string(".") + field->name : "";
    failure_ = std::string(message.messageSchema().name) + place + ": " + failure_;
    return nullptr;
}

}  // namespace

CodecError decode(Message& message, std::string_view bytes) {
    // Without this, the null pointer of an empty view would come back from message and count as a
    // failure.
    if (bytes.empty()) return std::nullopt;
    Decoder decoder(bytes);
    if (decoder.message(message, bytes.data(), bytes.data() + bytes.size())) return std::nullopt;
    return decoder.failure();
}

// Gives the body of the first embedded field with this number and cuts `fields` down to what
// follows it, dropping the fields before it as well. Calling it until it gives nothing yields them
// in order. The body points into the caller's bytes, which must outlive it.
std::optional<std::string_view> takeField(uint32_t number, std::string_view& fields) {
    const Decoder decoder(fields);
    const char* next = fields.data();
    const char* const end = next + fields.size();
    while (next && next != end) {
        const auto [after, tag] = decoder.number(next, end);
        if (!after) break;
        // For number 3 the tag is 3 << 3 | 2 = 26. The same number with another wire type is
        // passed over.
        if (tag == (uint64_t(number) << 3 | sized)) {
            const auto [rest, body] = decoder.bytes(after, end);
            if (!rest) break;
            fields.remove_prefix(rest - fields.data());
            return body;
        }
        next = decoder.skip(tag, after, end);
    }
    return std::nullopt;
}

}  // namespace halvard
