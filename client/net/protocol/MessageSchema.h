#pragma once

// Constant tables that describe the generated classes; codec, log form and catalogue walk them.

#include <cstddef>

#include "client/net/protocol/Message.h"

namespace halvard {

class Encoder;

enum class ValueType : uint8_t { u32, i32, u64, i64, boolean, enumeration, f32, f64, text, bytes, record };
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
    ValueType type;
    FieldForm form;
    uint16_t offset;
    bool secret;
    const EnumSchema* values;     // of an enumeration
    const MessageSchema* record;  // of a record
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
    char* (*write)(const Message& message, char* next, Encoder& out);  // all known fields that are set
    RecordAccess access;                                               // of a class that others hold
};

template <class T>
std::shared_ptr<T> newMessage() {
    return std::make_shared_for_overwrite<T>();  // without zeroing it before its fields do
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
                                 char* (*write)(const Message&, char*, Encoder&),
                                 const RecordAccess& access = {}) {
    return {name,  fields, sizeof(T), []() -> std::shared_ptr<Message> { return newMessage<T>(); },
            write, access};
}

}  // namespace halvard
