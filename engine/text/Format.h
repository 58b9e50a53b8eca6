#pragma once

// Texts with places for values, as the locale tables write them:
//
//     formatText("{0} ({1:N0}/{2:N0})", name, count, limit)

#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/Reflect.h"

namespace halvard {

// A value for one place. Refers to texts, so it must not outlive them.
class FormatArg {
public:
    FormatArg(bool value) : value_(std::string_view(value ? "True" : "False")) {}
    FormatArg(std::signed_integral auto value) : value_(int64_t(value)) {}
    FormatArg(std::unsigned_integral auto value) : value_(uint64_t(value)) {}
    FormatArg(char) = delete;
    FormatArg(float value) : value_(value) {}
    FormatArg(double value) : value_(value) {}
    FormatArg(std::string_view text) : value_(text) {}
    FormatArg(const std::string& text) : value_(std::string_view(text)) {}
    FormatArg(const char* text) : value_(std::string_view(text)) {}
    FormatArg(const WrapsValue auto& field) : FormatArg(*field) {}
    template <class E>
    requires std::is_enum_v<E> FormatArg(E value) : value_(int64_t(value)) {
        if constexpr (HasNames<E>)
            if (std::string_view name = nameOf(value); !name.empty()) value_ = name;
    }

    using Value = std::variant<int64_t, uint64_t, float, double, std::string_view>;
    const Value& value() const { return value_; }

private:
    Value value_;
};

// Places are {0}, {1} ..., a number's form follows a colon: N, F, P (a part as percentage) and D with a
// count of digits, as in {0:N2}, or a pattern of # and 0, as in {0:#,0.##}. Halves round away from zero.
// "{{" and "}}" stand for braces. With a missing value or an unknown form the format comes back unchanged.
std::string formatText(std::string_view format, std::span<const FormatArg> values);

template <class... Values>
requires(std::constructible_from<FormatArg, const Values&>&&...) std::string
    formatText(std::string_view format, const Values&... values) {
    const std::array<FormatArg, sizeof...(Values)> list{FormatArg(values)...};
    return formatText(format, std::span<const FormatArg>(list));
}

}  // namespace halvard
