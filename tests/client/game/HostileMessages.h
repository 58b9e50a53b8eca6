/*
 * Writes messages byte by byte in the protobuf wire format, led by the schema of their kind.
 * body() walks the fields and calls itself for nested records, value() picks the encoding by the
 * field's type, and envelope() wraps the result as a message of the given kind. The filling
 * decides how much is present and how extreme the values are.
 */
#pragma once

// Messages of any kind that no sound server would send.

#include <bit>
#include <limits>

#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/session.h"

namespace halvard::hostile {

// The order counts: body() writes plain values from Ones onwards, so a filling without values must
// stand before it.
enum class Filling {
    Empty,
    Shallow,  // every record is there, but empty
    Hollow,   // likewise in the records
    Ones,     // so that the serials in one message name what another has brought
    Highest,
    Lowest,
};
NAMES(Filling, Empty, Shallow, Hollow, Ones, Highest, Lowest)

inline std::string varint(uint64_t value) {
    std::string bytes;
    // Seven bits a byte, the lowest first, with the top bit set while more follow: 300 becomes AC
    // 02.
    for (; value >= 0x80; value >>= 7) bytes += char(value | 0x80);
    return bytes + char(value);
}

inline std::string framed(uint32_t number, const std::string& bytes) {
    // The 2 marks a field with a length: field 1 with "ab" becomes 0A 02 61 62.
    return varint(number << 3 | 2) + varint(bytes.size()) + bytes;
}

template <class T>
std::string number(uint32_t field, Filling filling) {
    const T value = filling == Filling::Ones      ? T(1)
                    : filling == Filling::Highest ? std::numeric_limits<T>::max()
                                                  : std::numeric_limits<T>::lowest();
    // Negative values are widened to 64 bits first and so take ten bytes, as the format wants for
    // int32 too.
    if constexpr (std::is_integral_v<T>) return varint(field << 3) + varint(uint64_t(value));
    const auto bytes = std::bit_cast<std::array<char, sizeof(T)>>(value);
    // Floats are tagged 5 for four bytes and 1 for eight. The bytes keep the order of the machine,
    // which must be little-endian to match the format.
    return varint(field << 3 | (sizeof(T) == 4 ? 5 : 1)) + std::string(bytes.begin(), bytes.end());
}

inline std::string value(const MessageField& field, Filling filling) {
    switch (field.type) {
        case ValueType::u32:
            return number<uint32_t>(field.number, filling);
        case ValueType::i32:
            return number<int32_t>(field.number, filling);
        case ValueType::u64:
            return number<uint64_t>(field.number, filling);
        case ValueType::i64:
            return number<int64_t>(field.number, filling);
        case ValueType::boolean:
            return number<bool>(field.number, filling);
        case ValueType::f32:
            return number<float>(field.number, filling);
        case ValueType::f64:
            return number<double>(field.number, filling);
        case ValueType::enumeration:
            // Ones gives the first value of the enumeration, too, not the value 1.
            return varint(field.number << 3) +
                   varint(uint64_t(filling == Filling::Highest ? field.values->last : field.values->first));
        default:
            return framed(field.number, filling == Filling::Highest ? "9999-12-31 23:59:59" : "../{0}{9}[-]");
    }
}

inline std::string body(const MessageSchema& schema, Filling filling) {
    std::string bytes;
    if (filling == Filling::Empty) return bytes;
    for (const MessageField& field : schema.fields) {
        std::string one;
        // Shallow turns to Empty one level down, while Hollow goes on to the innermost records.
        // Apart from Empty and Shallow, a schema that contains itself would never end.
        if (field.type == ValueType::record)
            one = framed(field.number,
                         body(*field.record, filling == Filling::Shallow ? Filling::Empty : filling));
        else if (filling >= Filling::Ones)
            one = value(field, filling);
        // A list of plain values gets two elements, a list of records one.
        bytes += field.form == FieldForm::list && field.type != ValueType::record ? one + one : one;
    }
    return bytes;
}

inline OrvMessage envelope(MessageType kind, const std::string& body) {
    OrvMessage message;
    // The kind serves as the field number of the body.
    message.unknownFields = framed(uint32_t(kind), body);
    return message;
}

inline OrvMessage envelope(MessageType kind, Filling filling) {
    return envelope(kind, body(*MessageTable::GetType(kind), filling));
}

}  // namespace halvard::hostile
