/*
 * Reads protobuf's binary form into message objects, guided by their schemas, and picks embedded
 * fields out of raw bytes. Decoder::message walks one message: it reads a tag, finds the field and
 * hands the data to value or packed, and for a nested record the path leads through record back to
 * message. Readers return the place behind what they consumed, and null travels outward as the
 * sign of failure. One Decoder serves one input, so nested records draw on the same memory budget.
 */
#include <bit>
#include <cstring>
#include <limits>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"

// Fixed-size values are copied straight from the input, where protobuf puts the lowest byte first.
static_assert(std::endian::native == std::endian::little);

namespace halvard {
namespace {

// The order gives protobuf's wire type numbers, 0 to 5, which are the lowest three bits of a tag.
// skip also relies on groupEnd being one more than groupStart.
enum WireType : uint32_t { varint, fixed64, sized, groupStart, groupEnd, fixed32 };

// Each byte of input may cost this much memory for records, beyond what is free. A short message of many
// empty records costs more than any server needs.
constexpr size_t memoryPerByte = 128;
// A message of 1000 bytes may thus hold records of 1048576 + 128 * 1000 = 1176576 bytes.
constexpr size_t freeMemory = 1 << 20;

// At seven bits a byte, nine bytes carry 63 bits of a uint64_t and a tenth carries the last one.
// That is why number accepts just 0 or 1 in the tenth.
constexpr ptrdiff_t longestNumber = 10;

// A value and the place behind it, which is null if the bytes do not hold one.
template <class T>
struct Read {
    const char* next;
    T value;
};

class Decoder {
public:
    explicit Decoder(std::string_view bytes)
        : end_(bytes.data() + bytes.size()), memory_(freeMemory + memoryPerByte * bytes.size()) {}

    // These return the place behind what they read, or null after an error. `end` is that of the message around.
    const char* message(Message& message, const char* next, const char* end);
    const char* skip(uint64_t tag, const char* next, const char* end, int depth = 0);

    Read<uint64_t> number(const char* next, const char* end) const;
    Read<std::string_view> bytes(const char* next, const char* end) const;

    std::string reason;

private:
    const char* value(const MessageField& field, uint32_t wire, char* place, const char* next, const char* end);
    const char* record(const MessageField& field, char* place, const char* next, const char* end);
    const char* packed(const MessageField& field, char* place, const char* next, const char* end);
    Read<uint64_t> integer(uint32_t wire, bool isSigned, const char* next, const char* end) const;
    const char* fail(const char* text) {
        if (reason.empty()) reason = text;
        return nullptr;
    }

    // The end of the whole input, not of a nested message. number uses it to tell whether it may
    // read ahead.
    const char* const end_;
    size_t memory_;
};

// Reads a varint. With at least ten bytes left in the input it reads without a bound and compares
// with `end` afterwards, since a nested message may end sooner. Near the end of the input it
// checks before each byte.
[[gnu::always_inline]] inline Read<uint64_t> Decoder::number(const char* next, const char* end) const {
    uint64_t value = 0;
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
        // For the bytes AC 02 the value begins as 172, mark included. Adding (2 - 1) << 7 = 128
        // gives 300, the same as 44 + 256.
        value += (byte - 1) << shift;  // takes back the mark of the byte before
        if (byte < 0x80) return {next <= end && (shift < 63 || byte < 2) ? next : nullptr, value};
    }
    return {nullptr, 0};
}

template <class T>
Read<T> readFixed(const char* next, const char* end) {
    T value{};
    if (size_t(end - next) < sizeof value) return {nullptr, value};
    std::memcpy(&value, next, sizeof value);
    return {next + sizeof value, value};
}

inline Read<std::string_view> Decoder::bytes(const char* next, const char* end) const {
    const auto [start, size] = number(next, end);
    // Comparing the size with the bytes left, before adding it to the pointer, keeps a huge size
    // from running past the end.
    if (!start || size > size_t(end - start)) return {nullptr, {}};
    return {start + size, {start, size_t(size)}};
}

// Passes over the value of an unknown field.
const char* Decoder::skip(uint64_t tag, const char* next, const char* end, int depth) {
    switch (tag & 7) {
        case varint: next = number(next, end).next; break;
        case fixed64: next = readFixed<uint64_t>(next, end).next; break;
        case fixed32: next = readFixed<uint32_t>(next, end).next; break;
        case sized: next = bytes(next, end).next; break;
        case groupStart:
            if (depth == 32) return fail("groups too deep");
            while (true) {
                const auto inner = number(next, end);
                // The end tag of a group has the same number as its start and is one more: 43
                // opens group 5 and 44 closes it. The end tag of another group falls to the
                // default case and fails.
                if (!inner.next || inner.value == tag + groupEnd - groupStart) return inner.next;
                next = skip(inner.value, inner.next, end, depth + 1);
                if (!next) return nullptr;
            }
        default: return fail("unknown wire type");
    }
    return next ? next : fail("damaged value");
}

// Integers also come with a fixed size.
[[gnu::always_inline]] inline Read<uint64_t> Decoder::integer(uint32_t wire, bool isSigned, const char* next, const char* end) const {
    if (wire == varint) [[likely]]
        return number(next, end);
    if (wire == fixed64) return readFixed<uint64_t>(next, end);
    if (wire != fixed32) return {nullptr, 0};
    const auto [after, value] = readFixed<uint32_t>(next, end);
    // FF FF FF FF becomes -1 for a signed field by sign extension, and 4294967295 for an unsigned
    // one.
    return {after, isSigned ? uint64_t(int32_t(value)) : value};
}

Read<double> readReal(uint32_t wire, const char* next, const char* end) {
    if (wire == fixed64) return readFixed<double>(next, end);
    if (wire != fixed32) return {nullptr, 0};
    const auto [after, value] = readFixed<float>(next, end);
    return {after, value};
}

// Copying the bytes keeps this legal for enumerations, which are held as their own type.
template <class T>
inline void put(const MessageField& field, char* place, T value) {
    if (field.form == FieldForm::optional) {
        Opt<T> present = value;
        std::memcpy(place, &present, sizeof present);
    } else if (field.form == FieldForm::plain) {
        std::memcpy(place, &value, sizeof value);
    } else {
        auto& list = *reinterpret_cast<std::vector<T>*>(place);
        if (list.empty()) list.reserve(4);
        list.push_back(value);
    }
}

const char* Decoder::record(const MessageField& field, char* place, const char* next, const char* end) {
    const auto [after, body] = bytes(next, end);
    if (!after) return fail("damaged value");
    // Charged before the record is made, so a refused one takes no memory.
    if (memory_ < field.record->size) return fail("too many records for so few bytes");
    memory_ -= field.record->size;
    const RecordAccess& access = field.record->access;
    return message(field.form == FieldForm::list ? access.append(place) : access.make(place), body.data(), after);
}

[[gnu::always_inline]] inline const char* Decoder::value(const MessageField& field, uint32_t wire, char* place, const char* next,
                           const char* end) {
    constexpr uint64_t max32 = std::numeric_limits<uint32_t>::max();
    switch (field.type) {
        case FieldType::u32: {
            const auto [after, value] = integer(wire, false, next, end);
            if (!after || value > max32) return fail("damaged number");
            put(field, place, uint32_t(value));
            return after;
        }
        case FieldType::i32:
        case FieldType::enumeration: {
            const auto [after, value] = integer(wire, true, next, end);
            // Both forms of -1 pass: 4294967295, and the sign-extended one with 64 bits set.
            // 4294967296 does not fit and fails.
            if (!after || (value > max32 && int64_t(value) != int32_t(value))) return fail("damaged number");
            if (field.values && !field.values->declares(int32_t(value))) return fail("undeclared value");
            put(field, place, int32_t(value));
            return after;
        }
        case FieldType::u64:
        case FieldType::i64: {
            const auto [after, value] = integer(wire, field.type == FieldType::i64, next, end);
            if (!after) return fail("damaged number");
            if (field.type == FieldType::u64)
                put(field, place, value);
            else
                put(field, place, int64_t(value));
            return after;
        }
        case FieldType::boolean: {
            const auto [after, value] = integer(wire, false, next, end);
            if (!after || value > 1) return fail("neither true nor false");
            put(field, place, value == 1);
            return after;
        }
        case FieldType::f32:
        case FieldType::f64: {
            const auto [after, value] = readReal(wire, next, end);
            if (!after) return fail("damaged number");
            if (field.type == FieldType::f32)
                put(field, place, float(value));
            else
                put(field, place, value);
            return after;
        }
        case FieldType::text:
        case FieldType::bytes: {
            if (wire != sized) return fail("unfit wire type");
            const auto [after, text] = bytes(next, end);
            if (!after) return fail("damaged value");
            if (field.form == FieldForm::list)
                reinterpret_cast<std::vector<std::string>*>(place)->emplace_back(text);
            else if (field.type == FieldType::text)
                reinterpret_cast<Opt<std::string>*>(place)->edit().assign(text);
            else
                reinterpret_cast<Opt<std::string>*>(place)->edit().append(text);
            return after;
        }
        case FieldType::record:
            return wire == sized ? record(field, place, next, end) : fail("unfit wire type");
    }
    return nullptr;
}

// The elements come without tags, so their wire type follows from the field's type. `after` bounds
// them: in the bytes 04 01 02 96 01 the length is 4 and the list gains 1, 2 and 150. An element
// that runs past the list is an error, and an empty list adds nothing.
const char* Decoder::packed(const MessageField& field, char* place, const char* next, const char* end) {
    const auto [after, items] = bytes(next, end);
    if (!after) return fail("damaged value");
    const uint32_t wire = field.type == FieldType::f32 ? fixed32 : field.type == FieldType::f64 ? fixed64 : varint;
    for (next = items.data(); next != after;) {
        next = value(field, wire, place, next, after);
        if (!next) return nullptr;
    }
    return after;
}

const char* Decoder::message(Message& message, const char* next, const char* end) {
    const auto fields = message.messageSchema().fields;
    const MessageField* const first = fields.data();
    const MessageField* const last = first + fields.size();
    // Needs the schema's fields in ascending order of number. After field 5, a tag for 3 sends the
    // search back to the first field, and another tag for 5 stays where it is.
    const MessageField* field = first;
    while (next != end) {
        const char* start = next;
        const auto [after, tag] = number(next, end);
        const uint64_t number = tag >> 3;
        // Zero wraps around to the largest uint64_t, so one comparison refuses both 0 and the
        // numbers from 2^29 up.
        if (!after || number - 1 >= (1 << 29) - 1) return fail("damaged field header");
        // Fields mostly come in their order, so the search begins at the last one.
        if (field == last || field->number > number) field = first;
        while (field != last && field->number < number) ++field;
        if (field == last || field->number != number) {
            next = skip(tag, after, end);
            if (!next) return nullptr;
            // Kept from `start`, with its tag, so the bytes stay whole fields that takeField can
            // walk.
            message.unknownFields.edit().append(start, next);
            continue;
        }
        char* place = reinterpret_cast<char*>(&message) + field->offset;
        const uint32_t wire = tag & 7;
        // A list of numbers may come packed or one by one. The comparison relies on FieldType
        // naming the types that can be packed before text.
        const bool isPacked = field->form == FieldForm::list && wire == sized && field->type < FieldType::text;
        next = isPacked ? packed(*field, place, after, end) : value(*field, wire, place, after, end);
        if (!next) return nullptr;
    }
    return next;
}

}  // namespace

CodecError decode(Message& message, std::string_view bytes) {
    Decoder decoder(bytes);
    // An empty view may hold a null pointer, which message would hand back and which would then
    // look like an error.
    if (bytes.empty() || decoder.message(message, bytes.data(), bytes.data() + bytes.size())) return std::nullopt;
    return std::string(message.messageSchema().name) + ": " + decoder.reason;
}

// Finds the next embedded field with this number and gives its body, a view into the caller's
// bytes. `fields` then begins behind it, so repeated calls walk through them. With none left, or
// after damage, the result is empty and `fields` stays as it was.
std::optional<std::string_view> takeField(uint32_t number, std::string_view& fields) {
    Decoder decoder(fields);
    const char* next = fields.data();
    const char* const end = next + fields.size();
    while (next && next != end) {
        const auto [after, tag] = decoder.number(next, end);
        if (!after) break;
        if (tag == (number << 3 | sized)) {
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
