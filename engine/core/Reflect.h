#pragma once

// One list of fields per class and one list of names per enumeration; templates, tables, JSON,
// messages and logs all walk these lists.
//
//     struct StageQuestSaveData {
//         uint32_t LastQuest = 0;
//         std::vector<uint32_t> QuestList;
//         FIELDS(StageQuestSaveData, LastQuest, QuestList)
//     };
//     enum class eLocaleLanguage { KR, EN, CN, TW };
//     NAMES(eLocaleLanguage, KR, EN, CN, TW)

#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace halvard {

namespace detail {

void* fieldParent(void*, const void*);  // the end of every chain of base classes

template <class T>
using FieldParent =
    std::remove_pointer_t<decltype(fieldParent(static_cast<T*>(nullptr), static_cast<T*>(nullptr)))>;

}  // namespace detail

template <class T>
concept HasFields = requires {
    typename T::FieldOwner;
};

// Calls visit(name, pointer to member) for each field of T, those of its base classes first.
template <HasFields T, class Visit>
constexpr void eachField(Visit&& visit) {
    using Owner = typename T::FieldOwner;
    using Parent = detail::FieldParent<Owner>;
    if constexpr (!std::is_void_v<Parent>) eachField<Parent>(visit);
    Owner::ownFields(visit);
}

// Calls visit(name, value) for each field of the object, those of its base classes first.
template <class T, class Visit>
requires HasFields<std::remove_const_t<T>>
constexpr void eachField(T& object, Visit&& visit) {
    eachField<std::remove_const_t<T>>(
        [&](std::string_view name, auto member) { visit(name, object.*member); });
}

// The authored name of a member: a private one's "width_" is "width".
constexpr std::string_view fieldName(std::string_view member) {
    if (member.ends_with('_')) member.remove_suffix(1);
    return member;
}

// A field that wraps its value, `*field`, as those of messages do. Texts and arguments take the value.
template <class T>
concept WrapsValue = requires {
    typename T::StandsFor;
};

template <class E>
struct EnumName {
    std::string_view name;
    E value;
};

template <class E>
concept HasNames = std::is_enum_v<E> && requires(E value) {
    enumNames(value);
};

// The name of a value; empty for a value without one.
template <HasNames E>
constexpr std::string_view nameOf(E value) {
    for (const auto& entry : enumNames(value))
        if (entry.value == value) return entry.name;
    return {};
}

constexpr bool equalIgnoringCase(std::string_view a, std::string_view b) {
    if (a.size() != b.size()) return false;
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    for (size_t i = 0; i < a.size(); ++i)
        if (lower(a[i]) != lower(b[i])) return false;
    return true;
}

// The value with this name, ignoring case; nothing if no value has it.
template <HasNames E>
constexpr std::optional<E> valueNamed(std::string_view name) {
    for (const auto& entry : enumNames(E{}))
        if (equalIgnoringCase(entry.name, name)) return entry.value;
    return std::nullopt;
}

}  // namespace halvard

// HALVARD_EACH(macro, context, a, b, ...) expands to macro(context, a) macro(context, b) ..., for up to
// 340 items.
#define HALVARD_PARENS ()
#define HALVARD_EXPAND(...) HALVARD_EXPAND3(HALVARD_EXPAND3(HALVARD_EXPAND3(HALVARD_EXPAND3(__VA_ARGS__))))
#define HALVARD_EXPAND3(...) HALVARD_EXPAND2(HALVARD_EXPAND2(HALVARD_EXPAND2(HALVARD_EXPAND2(__VA_ARGS__))))
#define HALVARD_EXPAND2(...) HALVARD_EXPAND1(HALVARD_EXPAND1(HALVARD_EXPAND1(HALVARD_EXPAND1(__VA_ARGS__))))
#define HALVARD_EXPAND1(...) HALVARD_EXPAND0(HALVARD_EXPAND0(HALVARD_EXPAND0(HALVARD_EXPAND0(__VA_ARGS__))))
#define HALVARD_EXPAND0(...) __VA_ARGS__
#define HALVARD_EACH(macro, context, ...) \
    __VA_OPT__(HALVARD_EXPAND(HALVARD_EACH_STEP(macro, context, __VA_ARGS__)))
#define HALVARD_EACH_STEP(macro, context, first, ...) \
    macro(context, first) __VA_OPT__(HALVARD_EACH_AGAIN HALVARD_PARENS(macro, context, __VA_ARGS__))
#define HALVARD_EACH_AGAIN() HALVARD_EACH_STEP

#define HALVARD_FIELD(Class, name) visit(::halvard::fieldName(#name), &Class::name);
#define HALVARD_NAME(Enum, name) ::halvard::EnumName<Enum>{#name, Enum::name},

#define FIELDS(Class, ...)                                                                        \
    using FieldOwner = Class;                                                                     \
    template <class Visit>                                                                        \
    static constexpr void ownFields([[maybe_unused]] Visit&& visit) {                             \
        HALVARD_EACH(HALVARD_FIELD, Class, __VA_ARGS__)                                           \
    }                                                                                             \
    template <class Derived>                                                                      \
    requires(!std::is_same_v<Derived, Class>) friend Class* fieldParent(Derived*, const Class*) { \
        return nullptr;                                                                           \
    }

#define NAMES(Enum, ...)                                                                                  \
    constexpr auto enumNames(Enum) {                                                                      \
        return std::to_array<::halvard::EnumName<Enum>>({HALVARD_EACH(HALVARD_NAME, Enum, __VA_ARGS__)}); \
    }
