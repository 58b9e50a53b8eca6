#pragma once

// The base of every protocol message and record, and how their fields are held. The classes themselves are
// generated from the .proto files of this folder: items.proto gives "client/net/protocol/items.h".

#include <concepts>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Rec.h"
#include "engine/core/Reflect.h"

namespace halvard {

enum class MessageType : int32_t;
struct MessageSchema;

// A field that knows whether it was set, which alone decides whether it is sent. Reading an absent one gives
// its default: 0, false, the empty text, or the first declared value of an enumeration. It mostly serves as
// its value; `*field` is that value for certain. `a = b` of one type copies absence too, `a = *b` sets `a`.
template <class T, auto... absent>
class Opt {
    static constexpr bool isText = std::is_same_v<T, std::string>;

public:
    using StandsFor = T;

    Opt() = default;
    template <class U = T>
    requires(std::is_convertible_v<U, T> && !std::is_same_v<std::remove_cvref_t<U>, Opt>) Opt(U&& value)
        : value_(std::forward<U>(value)), has_(true) {}
    template <std::same_as<std::string_view> U>
    requires isText Opt(U text) : value_(text), has_(true) {}

    bool has() const { return has_; }
    void clear() { *this = Opt(); }

    const T& operator*() const { return value_; }
    const T* operator->() const { return &value_; }
    operator const T&() const { return value_; }
    operator std::string_view() const requires isText { return value_; }

    // The value to change in place; the field counts as set from now on.
    T& edit() {
        has_ = true;
        return value_;
    }
    template <class U>
    Opt& operator+=(const U& more) {
        edit() += more;
        return *this;
    }
    template <class U>
    Opt& operator-=(const U& less) {
        edit() -= less;
        return *this;
    }

    // Numbers compare by conversion, which the operators of texts do not allow.
    template <std::convertible_to<std::string_view> U>
    requires isText bool operator==(const U& other) const { return value_ == std::string_view(other); }

private:
    T value_{absent...};
    bool has_ = false;
};

// The fields of a received message that this client does not know; they are sent back after the known ones.
// Few messages have any, so they take no more room than a pointer.
class UnknownFields {
public:
    UnknownFields() = default;
    UnknownFields(const UnknownFields& other) { *this = other; }
    UnknownFields(UnknownFields&&) = default;
    UnknownFields& operator=(const UnknownFields& other) {
        bytes_ = other.bytes_ ? std::make_unique<std::string>(*other.bytes_) : nullptr;
        return *this;
    }
    UnknownFields& operator=(UnknownFields&&) = default;
    UnknownFields& operator=(std::string bytes) {
        edit() = std::move(bytes);
        return *this;
    }

    friend bool operator==(const UnknownFields& a, std::string_view b) { return std::string_view(a) == b; }
    operator std::string_view() const { return bytes_ ? std::string_view(*bytes_) : std::string_view(); }
    std::string& edit() {
        if (!bytes_) bytes_ = std::make_unique<std::string>();
        return *bytes_;
    }

private:
    std::unique_ptr<std::string> bytes_;
};

struct Message {
private:
    const MessageSchema* schema_;

public:
    const MessageSchema& messageSchema() const { return *schema_; }

    UnknownFields unknownFields;

protected:
    explicit Message(const MessageSchema& schema) : schema_(&schema) {}
};

// The base of the class T. It lets T be an aggregate: ReqPetSommon{.Tid = tid, .PresetIdx = preset}
template <class T>
struct MessageOf : Message {
    MessageOf() : Message(T::schema) {}
};

// The message as its own class; nothing when it is of another one.
template <class T>
Rec<T> messageAs(const Rec<Message>& message) {
    if (!message || &message->messageSchema() != &T::schema) return nullptr;
    return std::static_pointer_cast<T>(message.shared());
}

}  // namespace halvard
