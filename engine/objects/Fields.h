/*
 * Turns the field list of a class into a table of names, byte offsets and type descriptions, so
 * that code holding only a void pointer can read, copy and resize values. fieldType() makes the
 * description of a type on first use, and describeField() picks its kind and fills in the
 * functions for it. Records and lists point to the descriptions of their parts, so nested data is
 * walked by following them. Look at the kind first: the pointers that belong to other kinds stay
 * null.
 */
#pragma once

// The run-time view of the FIELDS lists: templates, copies and generated templates read and write authored
// fields through it without knowing the classes.

#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Reflect.h"
#include "engine/objects/Object.h"

namespace halvard {

struct ClassInfo;
class SceneObject;
class Component;
struct FieldType;

struct Field {
    std::string_view name;
    const FieldType* type;
    ptrdiff_t offset;

    // The owner must be the start of an object of the very class that the table was made for: a
    // void pointer to one of its bases is not adjusted here.
    void* in(void* owner) const { return static_cast<char*>(owner) + offset; }
};

struct FieldType {
    enum class Kind { Bool, Integer, Real, Text, Enum, Reference, Record, List, Opaque };

    Kind kind =
        Kind::Opaque;  // opaque values, such as maps, are copied as they are and never read from files
    uint8_t size = 0;  // of numbers and enumerations
    bool isSigned = false;
    void (*assign)(void* to, const void* from) = nullptr;

    const std::vector<EnumName<int64_t>>* names = nullptr;  // Enum

    const std::vector<Field>* fields = nullptr;  // Record

    const FieldType* element = nullptr;  // List
    size_t (*count)(const void*) = nullptr;
    void (*resize)(void*, size_t) = nullptr;
    // The place is not checked and must be below count(). A later resize() can move the elements
    // and leave the pointer dangling.
    void* (*at)(void*, size_t) = nullptr;

    enum class Target { SceneObject, Component, Asset };  // Reference
    Target target = Target::SceneObject;
    const ClassInfo* targetClass = nullptr;  // of components
    Object* (*get)(const void*) = nullptr;
    bool (*set)(void*, Object*) = nullptr;  // false if the object is of another class
};

template <class T>
const ClassInfo& classInfo();

template <class T>
const FieldType& fieldType();

namespace detail {

template <class T>
inline constexpr bool isVector = false;
template <class T>
inline constexpr bool isVector<std::vector<T>> = true;

// The member's place is measured on a real object, so that base classes are right.
template <class T>
std::vector<Field> fieldsOf(T& sample) {
    std::vector<Field> fields;
    eachField<T>([&](std::string_view name, auto member) {
        auto& value = sample.*member;
        // The description belongs to the plain type, so the reference is stripped first. A sample
        // at address 1000 with the field at 1024 gives the offset 24.
        fields.push_back({name, &fieldType<std::remove_cvref_t<decltype(value)>>(),
                          reinterpret_cast<char*>(&value) - reinterpret_cast<char*>(&sample)});
    });
    return fields;
}

template <class T, int count>
const std::vector<Field>& componentsOf() {
    static const std::vector<Field> fields = [] {
        constexpr std::string_view names[] = {"x", "y", "z", "w"};
        std::vector<Field> list;
        // The components are taken as floats that lie side by side: with four-byte floats, z has i
        // = 2 and the offset 8.
        for (int i = 0; i < count; ++i)
            list.push_back({names[i], &fieldType<float>(), i * ptrdiff_t(sizeof(float))});
        return list;
    }();
    return fields;
}

template <class T>
void describeReference(FieldType& type) {
    if constexpr (std::is_same_v<T, SceneObject>) {
        type.target = FieldType::Target::SceneObject;
    } else if constexpr (std::is_base_of_v<Asset, T>) {
        type.target = FieldType::Target::Asset;
    } else {
        type.target = FieldType::Target::Component;
        type.targetClass = &classInfo<T>();
    }
    // A destroyed object reads as none here, even while its memory remains.
    type.get = [](const void* ref) -> Object* {
        auto object = Ref<Object>(*static_cast<const Ref<T>*>(ref));
        return object ? object.get() : nullptr;
    };
    // The field is written in either case: an object of a wrong class leaves it empty and gives
    // false, whereas null empties it and gives true.
    type.set = [](void* ref, Object* object) {
        auto same = cast<T>(Ref<Object>(object));
        *static_cast<Ref<T>*>(ref) = same;
        return same || !object;
    };
}

template <class T>
FieldType describeField() {
    using Kind = FieldType::Kind;
    FieldType type;
    type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    // The order matters: bool is an integral type too and would otherwise be described as an
    // integer. What matches no branch stays Opaque and can only be assigned.
    if constexpr (std::is_same_v<T, bool>) {
        type.kind = Kind::Bool;
    } else if constexpr (std::is_integral_v<T>) {
        type.kind = Kind::Integer;
        type.isSigned = std::is_signed_v<T>;
        type.size = sizeof(T);
    } else if constexpr (std::is_floating_point_v<T>) {
        type.kind = Kind::Real;
        type.size = sizeof(T);
    } else if constexpr (std::is_same_v<T, std::string>) {
        type.kind = Kind::Text;
    } else if constexpr (HasNames<T>) {
        static const std::vector<EnumName<int64_t>> names = [] {
            std::vector<EnumName<int64_t>> list;
            for (const auto& entry : enumNames(T{})) list.push_back({entry.name, int64_t(entry.value)});
            return list;
        }();
        type.kind = Kind::Enum;
        type.size = sizeof(T);
        type.names = &names;
    } else if constexpr (std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4>) {
        type.kind = Kind::Record;
        type.fields = &componentsOf<T, T::length()>();
    } else if constexpr (requires {
                             typename T::Type;
                             requires std::is_same_v<T, Ref<typename T::Type>>;
                         }) {
        type.kind = Kind::Reference;
        describeReference<typename T::Type>(type);
    } else if constexpr (isVector<T>) {
        type.kind = Kind::List;
        type.element = &fieldType<typename T::value_type>();
        type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        type.resize = [](void* list, size_t count) { static_cast<T*>(list)->resize(count); };
        type.at = [](void* list, size_t place) -> void* { return &(*static_cast<T*>(list))[place]; };
    } else if constexpr (HasFields<T>) {
        // The offsets are measured on this one object, so the type needs a default constructor.
        // The table is static because the description keeps its address.
        static T sample;
        static const std::vector<Field> fields = fieldsOf(sample);
        type.kind = Kind::Record;
        type.fields = &fields;
    }
    return type;
}

}  // namespace detail

template <class T>
const FieldType& fieldType() {
    // Built once per type and never moved, so other descriptions may keep its address.
    static const FieldType type = detail::describeField<T>();
    return type;
}

}  // namespace halvard
