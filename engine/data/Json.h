#pragma once

// JSON texts from and to classes with FIELDS: a member for each field, in order. Lists, maps with text
// keys, vectors ({"x": 1, "y": 2}) and enumerations (by name) work as fields too. Reading ignores unknown
// members; missing and null ones keep their defaults.
//
//     std::string text = toJson(data);
//     auto data = fromJson<StageQuestSaveData>(text, "saved quests");

#include <cstdint>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/Reflect.h"

namespace halvard {

// Whether it has more than 200 levels, as no honest text does. A parser takes seconds for millions of them,
// and whoever calls itself for each runs out of stack. A JsonReader refuses such a text.
bool nestsTooDeeply(std::string_view text);

// Stands at one value of a text at a time. Asking it for another kind of value than it is, is a failure:
// the first one is kept, and the answer is 0 or empty.
class JsonReader {
public:
    explicit JsonReader(std::string_view text);
    ~JsonReader();

    // Steps into an object's member of this name; false, without a step, if there is none.
    bool enter(std::string_view name);
    void leave();

    // Steps through all items of a list or members of an object:
    //     for (bool more = in.firstItem(); more; more = in.next()) ...
    bool firstItem();
    bool firstMember();
    bool next();  // leaves after the last one
    std::string_view memberName() const;

    bool isNull() const;
    bool isText() const;
    bool isInteger() const;
    bool isList() const;
    size_t count() const;  // of items or members

    bool boolean();
    double number();
    uint64_t integer(int64_t least, uint64_t most);  // negative ones as their two's complement
    std::string text();

    void fail(std::string_view reason);
    const std::string& error() const;  // with its place in the text; empty if all is well

private:
    struct State;
    std::unique_ptr<State> state_;
};

class JsonWriter {
public:
    explicit JsonWriter(bool indented = false) : indented_(indented) {}

    void beginObject() { begin('{'); }
    void endObject() { end('}'); }
    void beginList() { begin('['); }
    void endList() { end(']'); }
    void name(std::string_view name);  // of the member that follows

    void value(bool value) { append(value ? "true" : "false"); }
    void value(int64_t value) { append(std::to_string(value)); }
    void value(uint64_t value) { append(std::to_string(value)); }
    void value(float value);
    void value(double value);
    void value(std::string_view text);
    void null() { append("null"); }

    std::string take() { return std::move(text_); }

private:
    void begin(char bracket);
    void end(char bracket);
    void append(std::string_view value);
    void startValue();
    void startLine();

    std::string text_;
    bool indented_;
    bool first_ = true, named_ = false;
    int depth_ = 0;
};

namespace detail {

// Records and vectors: visit(name, value) for each of their parts.
template <class T>
concept HasMembers = HasFields<T> || requires(T vector) {
    vector.x;
    T::length();
};

template <class T, class Visit>
void eachMember(T& value, Visit visit) {
    if constexpr (HasFields<T>)
        eachField(value, visit);
    else
        for (int i = 0; i < T::length(); ++i) visit(std::string_view(&"xyzw"[i], 1), value[i]);
}

}  // namespace detail

template <class T>
void readJson(JsonReader& in, T& value) {
    if (in.isNull()) return;
    if constexpr (std::is_same_v<T, bool>) {
        value = in.boolean();
    } else if constexpr (std::is_same_v<T, std::string>) {
        value = in.text();
    } else if constexpr (std::is_floating_point_v<T>) {
        value = T(in.number());
    } else if constexpr (std::is_integral_v<T>) {
        value = T(in.integer(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (HasNames<T>) {
            if (in.isText()) {
                auto named = valueNamed<T>(in.text());
                return named ? void(value = *named) : in.fail("unknown name");
            }
        }
        std::underlying_type_t<T> number{};
        readJson(in, number);
        value = T(number);
    } else if constexpr (detail::HasMembers<T>) {
        detail::eachMember(value, [&](std::string_view name, auto& field) {
            if (!in.enter(name)) return;
            readJson(in, field);
            in.leave();
        });
    } else if constexpr (requires { typename T::mapped_type; }) {
        for (bool more = in.firstMember(); more; more = in.next())
            readJson(in, value[std::string(in.memberName())]);
    } else {
        value.clear();
        for (bool more = in.firstItem(); more; more = in.next()) {
            typename T::value_type item{};
            readJson(in, item);
            value.push_back(std::move(item));
        }
    }
}

template <class T>
void writeJson(JsonWriter& out, const T& value) {
    if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
        out.value(value);
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        out.value(std::string_view(value));
    } else if constexpr (std::is_integral_v<T>) {
        out.value(std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>(value));
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (HasNames<T>)
            if (std::string_view name = nameOf(value); !name.empty()) return out.value(name);
        writeJson(out, std::underlying_type_t<T>(value));
    } else if constexpr (detail::HasMembers<T>) {
        out.beginObject();
        detail::eachMember(value, [&](std::string_view name, const auto& field) {
            out.name(name);
            writeJson(out, field);
        });
        out.endObject();
    } else if constexpr (requires { typename T::mapped_type; }) {
        out.beginObject();
        for (const auto& [name, member] : value) {
            out.name(name);
            writeJson(out, member);
        }
        out.endObject();
    } else {
        out.beginList();
        for (const auto& item : value) writeJson(out, item);
        out.endList();
    }
}

template <class T>
std::string toJson(const T& value, bool indented = false) {
    JsonWriter out(indented);
    writeJson(out, value);
    return out.take();
}

void reportUnreadable(std::string_view source, std::string_view reason);

// Nothing if the text is not JSON or a value has the wrong kind; the log tells the source and the reason.
template <class T>
std::optional<T> fromJson(std::string_view text, std::string_view source) {
    JsonReader in(text);
    T value{};
    readJson(in, value);
    if (in.error().empty()) return value;
    reportUnreadable(source, in.error());
    return std::nullopt;
}

}  // namespace halvard
