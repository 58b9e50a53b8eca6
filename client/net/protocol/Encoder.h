#pragma once

// Writes messages in protobuf's binary form. Each class has a generated function that hands over its fields.

#include <concepts>

#include "client/net/protocol/MessageSchema.h"

namespace halvard {

class Encoder {
public:
    Encoder();

    // These write at `next` and return the place behind. A tag is a field's number and wire type. After a
    // failure the bytes are of no use.
    char* message(char* next, const Message& message);
    template <class T, auto... absent, class... Values>
    char* field(char* next, uint32_t tag, const Opt<T, absent...>& value, const Values&... values) {
        return value.has() ? field(next, tag, *value, values...) : next;
    }
    template <std::integral T>
    char* field(char* next, uint32_t tag, T value) {
        return number(next, tag, uint64_t(value));
    }
    template <class E>
    requires std::is_enum_v<E>
    char* field(char* next, uint32_t tag, E value, const EnumSchema& values) {
        if (!values.declares(int32_t(value))) fail(tag, "undeclared value");
        return number(next, tag, uint64_t(value));
    }
    char* field(char* next, uint32_t tag, float value);
    char* field(char* next, uint32_t tag, double value);
    char* field(char* next, uint32_t tag, const std::string& text);
    template <class T>
    char* field(char* next, uint32_t tag, const Rec<T>& record) {
        return record ? this->record(next, tag, *record.get()) : next;
    }
    template <class T>
    char* field(char* next, uint32_t tag, const std::vector<T>& list) {
        for (const T& item : list) next = field(next, tag, item);
        return next;
    }
    template <class T>
    char* field(char* next, uint32_t tag, const std::vector<Rec<T>>& list) {
        for (const Rec<T>& item : list) {
            if (!item) fail(tag, "missing record");
            next = field(next, tag, item);
        }
        return next;
    }
    char* record(char* next, uint32_t tag, const Message& record);

    char* begin() const { return begin_; }
    const std::string& failure() const { return failure_; }  // empty if all went well

private:
    char* number(char* next, uint32_t tag, uint64_t value);
    [[gnu::noinline]] char* numberAfterGrowing(char* next, uint32_t tag, uint64_t value);
    template <class T>
    char* fixed(char* next, uint32_t tag, T value);
    char* insertSize(char* next, size_t start, size_t size);
    char* room(char* next, size_t size);  // makes sure that so many bytes may follow
    [[gnu::noinline]] char* grow(char* next, size_t size);
    void fail(uint32_t tag, const char* reason);
    void nameFailure(const MessageSchema& schema);

    char* begin_;
    char* end_;
    std::string failure_;
    uint32_t failedTag_ = 0;  // until the failure has been given the name of its field
};

}  // namespace halvard
