#include <bit>
#include <cstring>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"

namespace halvard {
namespace {

enum WireType : uint32_t { varint = 0, fixed64 = 1, sized = 2, fixed32 = 5 };

// Writes from the last byte to the first, so that the size of a record is known when it is due.
class Encoder {
public:
    bool message(const Message& message);
    void tag(uint32_t number, WireType wire) { this->number(number << 3 | wire); }
    void number(uint64_t value);
    size_t size() const { return end() - front_; }
    std::string_view bytes() const { return {front_, size()}; }
    const std::string& reason() const { return reason_; }

private:
    bool field(const MessageField& field, const char* place);
    bool record(const MessageField& field, const Message* record);
    template <class T>
    void raw(T value);
    char* room(size_t size);
    const char* end() const { return buffer_.data() + buffer_.size(); }
    bool fail(const MessageField& field, const char* reason);

    std::vector<char> buffer_ = std::vector<char>(4096);
    char* front_ = buffer_.data() + buffer_.size();
    std::string reason_;
};

char* Encoder::room(size_t size) {
    if (size_t(front_ - buffer_.data()) < size) {
        std::vector<char> larger(2 * buffer_.size() + size);
        char* front = larger.data() + larger.size() - this->size();
        std::memcpy(front, front_, this->size());
        buffer_.swap(larger);
        front_ = front;
    }
    return front_ -= size;
}

void Encoder::number(uint64_t value) {
    if (value < 0x80) {
        *room(1) = char(value);
        return;
    }
    size_t size = (std::bit_width(value) + 6) / 7;
    char* at = room(size);
    for (; value >= 0x80; value >>= 7) *at++ = char(value | 0x80);
    *at = char(value);
}

template <class T>
void Encoder::raw(T value) {
    std::memcpy(room(sizeof value), &value, sizeof value);
}

bool Encoder::fail(const MessageField& field, const char* reason) {
    reason_ = std::string(field.name) + ": " + reason;
    return false;
}

// Calls write for each value that the field holds, the last one first.
template <class T, class Write>
void eachValue(const MessageField& field, const char* place, Write write) {
    if (field.form == FieldForm::optional) {
        Opt<T> value;
        std::memcpy(&value, place, sizeof value);
        if (value.has()) write(*value);
    } else if (field.form == FieldForm::plain) {
        T value;
        std::memcpy(&value, place, sizeof value);
        write(value);
    } else {
        const auto& list = *reinterpret_cast<const std::vector<T>*>(place);
        for (auto item = list.rbegin(); item != list.rend(); ++item) write(*item);
    }
}

bool Encoder::record(const MessageField& field, const Message* record) {
    if (!record) return fail(field, "an empty record in the list");
    const size_t after = size();
    if (!message(*record)) return false;
    number(size() - after);
    tag(field.number, sized);
    return true;
}

bool Encoder::field(const MessageField& field, const char* place) {
    auto writeNumber = [&](auto value) {
        number(value);
        tag(field.number, varint);
    };
    auto writeText = [&](const std::string& text) {
        std::memcpy(room(text.size()), text.data(), text.size());
        number(text.size());
        tag(field.number, sized);
    };
    switch (field.type) {
        case FieldType::u32: eachValue<uint32_t>(field, place, writeNumber); break;
        case FieldType::i32: eachValue<int32_t>(field, place, writeNumber); break;
        case FieldType::u64: eachValue<uint64_t>(field, place, writeNumber); break;
        case FieldType::i64: eachValue<int64_t>(field, place, writeNumber); break;
        case FieldType::boolean: eachValue<bool>(field, place, writeNumber); break;
        case FieldType::enumeration: {
            bool declared = true;
            eachValue<int32_t>(field, place, [&](int32_t value) {
                declared = field.values->declares(value);
                writeNumber(value);
            });
            return declared || fail(field, "undeclared value");
        }
        case FieldType::f32:
            eachValue<float>(field, place, [&](float value) {
                raw(value);
                tag(field.number, fixed32);
            });
            break;
        case FieldType::f64:
            eachValue<double>(field, place, [&](double value) {
                raw(value);
                tag(field.number, fixed64);
            });
            break;
        case FieldType::text:
        case FieldType::bytes:
            if (field.form == FieldForm::list) {
                const auto& list = *reinterpret_cast<const std::vector<std::string>*>(place);
                for (auto item = list.rbegin(); item != list.rend(); ++item) writeText(*item);
            } else if (const auto& text = *reinterpret_cast<const Opt<std::string>*>(place); text.has()) {
                writeText(text);
            }
            break;
        case FieldType::record: {
            const RecordAccess& access = *field.record->access;
            if (field.form != FieldForm::list) {
                const Message* held = access.get(place);
                return !held || record(field, held);
            }
            auto items = access.items(place);
            for (auto item = items.data() + items.size(); item != items.data();)
                if (!record(field, access.get(item -= sizeof(Rec<Message>)))) return false;
        }
    }
    return true;
}

bool Encoder::message(const Message& message) {
    const auto& unknown = message.unknownFields;
    if (!unknown.empty()) std::memcpy(room(unknown.size()), unknown.data(), unknown.size());
    const auto fields = message.messageSchema().fields;
    for (auto field = fields.end(); field != fields.begin();) {
        --field;
        if (!this->field(*field, reinterpret_cast<const char*>(&message) + field->offset)) return false;
    }
    return true;
}

}  // namespace

CodecError encode(const Message& message, std::string& out) {
    Encoder encoder;
    if (!encoder.message(message)) return std::string(message.messageSchema().name) + ": " + encoder.reason();
    out += encoder.bytes();
    return std::nullopt;
}

CodecError encodeField(uint32_t number, const Message& message, std::string& out) {
    Encoder encoder;
    if (!encoder.message(message)) return std::string(message.messageSchema().name) + ": " + encoder.reason();
    encoder.number(encoder.size());
    encoder.tag(number, sized);
    out += encoder.bytes();
    return std::nullopt;
}

}  // namespace halvard
