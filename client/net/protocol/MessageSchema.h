#pragma once

// Constant tables that describe the generated classes; codec, log form and catalogue walk them.

#include <cstddef>
#include <cstring>

#include "client/net/protocol/Message.h"

namespace halvard {

enum class FieldType : uint8_t { u32, i32, u64, i64, boolean, enumeration, f32, f64, text, bytes, record };
enum class FieldForm : uint8_t { optional, plain, list };

struct EnumSchema {
    std::string_view (*name)(int32_t value);  // empty for an undeclared value
    int32_t first, last;
    bool gaps;

    bool declares(int32_t value) const {
        return value >= first && value <= last && (!gaps || !name(value).empty());
    }
};

struct MessageField {
    const char* name;
    uint16_t number;
    uint16_t offset;
    FieldType type;
    FieldForm form;
    uint16_t tag;                 // the one or two bytes before each value
    uint64_t presentBits;
    uint16_t presentWord;
    const EnumSchema* values;     // of an enumeration
    const MessageSchema* record;  // of a record

    constexpr MessageField(const char* name, uint16_t number, FieldType type, FieldForm form, uint16_t offset,
                           const EnumSchema* values, const MessageSchema* record)
        : name(name), number(number), offset(offset), type(type), form(form), tag(0), presentBits(~0ull), presentWord(offset), values(values), record(record) {
        const int wire = type == FieldType::f32 ? 5 : type == FieldType::f64 ? 1 : type >= FieldType::text ? 2 : 0;
        tag = number << 3 | wire;
        if (number > 15) tag = (tag & 0x7f) | 0x80 | (tag >> 7) << 8;
        if (form == FieldForm::plain) presentWord = 0;
        if (form == FieldForm::optional && type != FieldType::record) {
            int size = type == FieldType::boolean ? 1 : type == FieldType::u64 || type == FieldType::i64 || type == FieldType::f64 ? 8 : type == FieldType::text || type == FieldType::bytes ? 32 : 4;
            presentWord = (offset + size) & ~7;
            presentBits = 0xffull << ((offset + size) % 8 * 8);
        }
    }

    bool isPresent(const char* object) const {
        uint64_t word;
        std::memcpy(&word, object + presentWord, sizeof word);
        return word & presentBits;
    }
};

// How others hold records of one class: alone in a Rec, or in a std::vector of them.
struct RecordAccess {
    const Message* (*get)(const void* rec);
    Message& (*make)(void* rec);  // the record held, a new one if there was none
    Message& (*append)(void* list);
    std::span<const std::byte> (*items)(const void* list);
};

struct MessageSchema {
    std::string_view name;
    std::span<const MessageField> fields;  // by ascending number
    size_t size;
    std::shared_ptr<Message> (*create)();
    RecordAccess access;  // of a class that others hold
};

template <class T>
std::shared_ptr<T> newMessage() {
    return std::make_shared<T>();
}

template <class T>
constexpr RecordAccess heldAs = {
    [](const void* rec) -> const Message* { return static_cast<const Rec<T>*>(rec)->get(); },
    [](void* rec) -> Message& {
        auto& record = *static_cast<Rec<T>*>(rec);
        if (!record) record = newMessage<T>();
        return *record.get();
    },
    [](void* place) -> Message& {
        auto& list = *static_cast<std::vector<Rec<T>>*>(place);
        if (list.empty()) list.reserve(4);
        return *list.emplace_back(newMessage<T>()).get();
    },
    [](const void* list) { return std::as_bytes(std::span(*static_cast<const std::vector<Rec<T>>*>(list))); },
};

template <class T>
constexpr MessageSchema schemaOf(std::string_view name, std::span<const MessageField> fields,
                                 const RecordAccess& access = {}) {
    return {name, fields, sizeof(T), []() -> std::shared_ptr<Message> { return newMessage<T>(); }, access};
}

}  // namespace halvard
