#pragma once

// One value of any kind, for screens that open with a list of arguments and for events: nothing, bool,
// number, enumeration, text, Rec, Row, Ref, Action, list.

#include <any>
#include <concepts>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Reflect.h"
#include "engine/objects/Object.h"

namespace halvard {

namespace detail {

template <class Call>
struct Bound;

template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;

}  // namespace detail

class Arg {
public:
    Arg() = default;
    Arg(std::nullptr_t) {}
    Arg(bool value) : value_(value) {}
    template <class T>
    requires((std::integral<T> && !std::same_as<T, bool>) || std::is_enum_v<T>) Arg(T value) {
        if constexpr (std::is_enum_v<T>)
            value_ = int64_t(value);
        else if constexpr (std::is_signed_v<T>)
            value_ = int64_t(value);
        else
            value_ = uint64_t(value);
    }
    Arg(float value) : value_(double(value)) {}
    Arg(double value) : value_(value) {}
    Arg(const char* text) : value_(std::string(text)) {}
    Arg(std::string_view text) : value_(std::string(text)) {}
    Arg(std::string text) : value_(std::move(text)) {}
    template <class T>
    requires std::is_base_of_v<Object, T> Arg(T* object) : value_(Ref<Object>(object)) {}
    template <class T>
    Arg(const Ref<T>& ref) : value_(Ref<Object>(ref)) {}
    Arg(const WrapsValue auto& field) : Arg(*field) {}
    template <class T>
    requires(std::is_class_v<T> && !std::is_convertible_v<T, std::string_view> && !WrapsValue<T>) Arg(T value)
        : value_(std::any(std::move(value))) {}
    // Nobody could ask for it by its type: pass Action<...>(bind(...)).
    template <class Call>
    Arg(detail::Bound<Call>) = delete;

    bool empty() const { return value_.index() == 0; }

    // Whether the value is a T. Integers and enumerations are one kind and fit when their value does.
    template <class T>
    bool is() const {
        return find<T>().has_value();
    }
    // Raises MissingObject for a value of another kind.
    template <class T>
    T as() const {
        if (auto found = find<T>()) return *std::move(found);
        raiseMissing("argument of the expected kind");
    }
    // The fallback if it is empty, or its object is gone; also, with an error in the log, for another kind.
    template <class T>
    T get(T fallback = {}) const {
        if (auto found = find<T>()) return *std::move(found);
        reportOtherKind(typeid(T));
        return fallback;
    }

private:
    void reportOtherKind(const std::type_info& asked) const;

    template <class T>
    std::optional<T> find() const {
        if constexpr (std::is_same_v<T, bool>) {
            if (auto value = std::get_if<bool>(&value_)) return *value;
        } else if constexpr (std::is_enum_v<T>) {
            if (auto value = find<std::underlying_type_t<T>>()) return T(*value);
        } else if constexpr (std::integral<T>) {
            if (auto value = std::get_if<int64_t>(&value_); value && std::in_range<T>(*value))
                return T(*value);
            if (auto value = std::get_if<uint64_t>(&value_); value && std::in_range<T>(*value))
                return T(*value);
        } else if constexpr (std::floating_point<T>) {
            if (auto value = std::get_if<double>(&value_)) return T(*value);
        } else if constexpr (std::is_same_v<T, std::string>) {
            if (auto value = std::get_if<std::string>(&value_)) return *value;
        } else if constexpr (detail::isRef<T>) {
            if (auto value = std::get_if<Ref<Object>>(&value_))
                if (auto same = cast<typename T::Type>(*value); !same.gone()) return same;
        } else {
            if (auto value = std::get_if<std::any>(&value_))
                if (auto same = std::any_cast<T>(value)) return *same;
        }
        return std::nullopt;
    }

    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Ref<Object>, std::any> value_;
};

using Args = std::vector<Arg>;

// The argument at this place; an empty one behind the end, since callers leave out the last ones.
inline const Arg& at(const Args& args, size_t place) {
    static const Arg none;
    return place < args.size() ? args[place] : none;
}

}  // namespace halvard
