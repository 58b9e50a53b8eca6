#include <bit>
#include <cstring>
#include <limits>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"

static_assert(std::endian::native == std::endian::little);

namespace halvard {
namespace {

enum WireType : uint32_t { varint, fixed64, sized, groupStart, groupEnd, fixed32 };

// Each byte of input may cost this much memory for records, beyond what is free. A short message of many
// empty records costs more than any server needs.
constexpr size_t memoryPerByte = 128;
constexpr size_t freeMemory = 1 << 20;

class Decoder {
public:
    explicit Decoder(std::string_view bytes)
        : next_(bytes.data()), end_(next_ + bytes.size()), memory_(freeMemory + memoryPerByte * bytes.size()) {}

    bool message(Message& message);
    bool skip(uint64_t tag, int depth = 0);
    bool number(uint64_t& value);
    bool take(std::string_view& bytes);

    bool atEnd() const { return next_ == end_; }
    const char* next() const { return next_; }
    const char* reason() const { return reason_; }
    const MessageField* place() const { return place_; }

private:
    bool field(const MessageField& field, uint32_t wire, void* place);
    bool value(const MessageField& field, uint32_t wire, void* place);
    template <class T>
    bool put(const MessageField& field, void* place, T value);
    bool record(const MessageField& field, void* rec);
    bool integer(uint32_t wire, bool isSigned, uint64_t& value);
    bool real(uint32_t wire, double& value);
    template <class T>
    bool raw(T& value);
    bool fail(const char* reason) {
        reason_ = reason;
        return false;
    }

    const char* next_;
    const char* end_;
    size_t memory_;
    const char* reason_ = nullptr;
    const MessageField* place_ = nullptr;
};

bool Decoder::number(uint64_t& value) {
    if (next_ < end_ && *next_ >= 0) {
        value = uint8_t(*next_++);
        return true;
    }
    value = 0;
    for (int shift = 0; shift < 64 && next_ < end_; shift += 7) {
        uint64_t byte = uint8_t(*next_++);
        value |= (byte & 0x7f) << shift;
        if (byte < 0x80) return shift < 63 || byte < 2 || fail("number too large");
    }
    return fail(next_ < end_ ? "number too large" : "the bytes end inside a field");
}

template <class T>
bool Decoder::raw(T& value) {
    if (size_t(end_ - next_) < sizeof value) return fail("the bytes end inside a field");
    std::memcpy(&value, next_, sizeof value);
    next_ += sizeof value;
    return true;
}

bool Decoder::take(std::string_view& bytes) {
    uint64_t size;
    if (!number(size)) return false;
    if (size > size_t(end_ - next_)) return fail("the bytes end inside a field");
    bytes = {next_, size_t(size)};
    next_ += size;
    return true;
}

// Passes over the value of an unknown field.
bool Decoder::skip(uint64_t tag, int depth) {
    uint64_t number8;
    uint32_t number4;
    std::string_view bytes;
    switch (tag & 7) {
        case varint: return number(number8);
        case fixed64: return raw(number8);
        case fixed32: return raw(number4);
        case sized: return take(bytes);
        case groupStart:
            if (depth == 32) return fail("groups too deep");
            for (uint64_t inner; number(inner);) {
                if (inner == tag + groupEnd - groupStart) return true;
                if (!skip(inner, depth + 1)) return false;
            }
            return false;
    }
    return fail("unknown wire type");
}

bool Decoder::integer(uint32_t wire, bool isSigned, uint64_t& value) {
    uint32_t small;
    switch (wire) {
        case varint: return number(value);
        case fixed64: return raw(value);
        case fixed32:
            if (!raw(small)) return false;
            value = isSigned ? uint64_t(int32_t(small)) : small;
            return true;
    }
    return fail("unfit wire type");
}

bool Decoder::real(uint32_t wire, double& value) {
    float small;
    switch (wire) {
        case fixed64: return raw(value);
        case fixed32:
            if (!raw(small)) return false;
            value = small;
            return true;
    }
    return fail("unfit wire type");
}

// Copying the bytes keeps this legal for enumerations, which are held as their own type.
template <class T>
bool Decoder::put(const MessageField& field, void* place, T value) {
    if (field.form == FieldForm::optional) {
        Opt<T> present = value;
        std::memcpy(place, &present, sizeof present);
    } else if (field.form == FieldForm::plain) {
        std::memcpy(place, &value, sizeof value);
    } else {
        static_cast<std::vector<T>*>(place)->push_back(value);
    }
    return true;
}

bool Decoder::record(const MessageField& field, void* place) {
    std::string_view bytes;
    if (!take(bytes)) return false;
    const RecordAccess& access = *field.record->access;
    const bool isList = field.form == FieldForm::list;
    if (isList || !access.get(place)) {
        if (memory_ < field.record->size) return fail("too many records for so few bytes");
        memory_ -= field.record->size;
    }
    const char* end = std::exchange(end_, next_);
    next_ = bytes.data();
    if (!message(isList ? access.append(place) : access.make(place))) return false;
    end_ = end;
    return true;
}

bool Decoder::value(const MessageField& field, uint32_t wire, void* place) {
    constexpr uint64_t max32 = std::numeric_limits<uint32_t>::max();
    uint64_t number;
    double real;
    std::string_view bytes;
    switch (field.type) {
        case FieldType::u32:
            if (!integer(wire, false, number)) return false;
            return number <= max32 ? put(field, place, uint32_t(number)) : fail("number too large");
        case FieldType::i32:
        case FieldType::enumeration:
            if (!integer(wire, true, number)) return false;
            if (number > max32 && int64_t(number) != int32_t(number)) return fail("number too large");
            if (field.values && !field.values->declares(int32_t(number))) return fail("undeclared value");
            return put(field, place, int32_t(number));
        case FieldType::u64:
            return integer(wire, false, number) && put(field, place, number);
        case FieldType::i64:
            return integer(wire, true, number) && put(field, place, int64_t(number));
        case FieldType::boolean:
            if (!integer(wire, false, number)) return false;
            return number <= 1 ? put(field, place, number == 1) : fail("neither true nor false");
        case FieldType::f32:
            return this->real(wire, real) && put(field, place, float(real));
        case FieldType::f64:
            return this->real(wire, real) && put(field, place, real);
        case FieldType::text:
        case FieldType::bytes: {
            if (wire != sized) return fail("unfit wire type");
            if (!take(bytes)) return false;
            if (field.form == FieldForm::list) {
                static_cast<std::vector<std::string>*>(place)->emplace_back(bytes);
                return true;
            }
            std::string& held = static_cast<Opt<std::string>*>(place)->edit();
            if (field.type == FieldType::text) held.clear();
            held += bytes;
            return true;
        }
        case FieldType::record:
            return wire == sized ? record(field, place) : fail("unfit wire type");
    }
    return false;
}

bool Decoder::field(const MessageField& field, uint32_t wire, void* place) {
    const bool isPacked = field.form == FieldForm::list && wire == sized && field.type < FieldType::text;
    if (!isPacked) return value(field, wire, place);
    std::string_view items;
    if (!take(items)) return false;
    const uint32_t itemWire = field.type == FieldType::f32 ? fixed32 : field.type == FieldType::f64 ? fixed64 : varint;
    const char* end = std::exchange(end_, next_);
    next_ = items.data();
    while (next_ != end_)
        if (!value(field, itemWire, place)) return false;
    end_ = end;
    return true;
}

bool Decoder::message(Message& message) {
    const auto fields = message.messageSchema().fields;
    auto field = fields.begin();
    while (next_ != end_) {
        const char* start = next_;
        uint64_t tag;
        if (!number(tag)) return false;
        uint64_t number = tag >> 3;
        if (number - 1 >= (1 << 29) - 1) return fail("field number out of range");
        // Fields mostly come in their order, so the search begins at the last one.
        if (field == fields.end() || field->number > number) field = fields.begin();
        while (field != fields.end() && field->number < number) ++field;
        if (field == fields.end() || field->number != number) {
            if (!skip(tag)) return false;
            message.unknownFields.append(start, next_);
        } else if (!this->field(*field, tag & 7, reinterpret_cast<char*>(&message) + field->offset)) {
            if (!place_) place_ = &*field;
            return false;
        }
    }
    return true;
}

}  // namespace

CodecError decode(Message& message, std::string_view bytes) {
    Decoder decoder(bytes);
    if (decoder.message(message)) return std::nullopt;
    std::string reason(message.messageSchema().name);
    if (decoder.place()) reason += std::string(" (") + decoder.place()->name + ")";
    return reason + ": " + decoder.reason();
}

std::optional<std::string_view> takeField(uint32_t number, std::string_view& fields) {
    Decoder decoder(fields);
    for (uint64_t tag; !decoder.atEnd() && decoder.number(tag);) {
        std::string_view body;
        if (tag == (number << 3 | sized)) {
            if (!decoder.take(body)) break;
            fields.remove_prefix(decoder.next() - fields.data());
            return body;
        }
        if (!decoder.skip(tag)) break;
    }
    return std::nullopt;
}

}  // namespace halvard
