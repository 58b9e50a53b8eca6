#pragma once

// What the engine owns: scene objects, components and assets. Everybody else holds a Ref, which does not own.
// A Ref is live, dead (destroyed; its fields and functions still work for a minute, so that a screen can
// destroy itself inside its own click handler) or gone (using it raises MissingObject). Main thread only.

#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>

#include "engine/core/Rec.h"

namespace halvard {

class Object;

namespace detail {

// Outlives its object for as long as somebody refers to it.
struct Handle {
    Object* object;  // none once the memory is freed
    int32_t id;
    uint32_t references = 0;
    bool alive = true;

    void hold() { ++references; }
    void release() {
        if (--references == 0) free();
    }
    void free();
};

}  // namespace detail

class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    int32_t id() const { return handle_->id; }  // never reused in a run
    bool alive() const { return handle_->alive; }
    virtual std::string describe() const;  // for the log

protected:
    Object();
    virtual ~Object();

    // For operations of the engine: false, with a log line in development builds, if the object is dead.
    bool usable(const char* operation) const;

private:
    friend class Engine;
    template <class T>
    friend class Ref;

    detail::Handle* handle_;
};

template <class T>
class Ref {
public:
    using Type = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : Ref(object, object ? static_cast<const Object*>(object)->handle_ : nullptr) {}
    Ref(const Ref& other) : Ref(other.object_, other.handle_) {}
    Ref(Ref&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), handle_(std::exchange(other.handle_, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.object_, other.handle_) {}
    // An object seen as another of its classes or interfaces.
    template <class U>
    Ref(T* object, const Ref<U>& same) : Ref(object, object ? same.handle_ : nullptr) {}
    ~Ref() {
        if (handle_) handle_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        std::swap(handle_, other.handle_);
        return *this;
    }

    explicit operator bool() const { return handle_ && handle_->alive; }
    bool gone() const { return !handle_ || !handle_->object; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (gone()) raiseMissing("object");
        return *object_;
    }
    T* get() const { return gone() ? nullptr : object_; }  // also a dead one
    int32_t id() const { return handle_ ? handle_->id : 0; }
    // Nobody else refers to the object.
    bool isOnlyOne() const { return handle_ && handle_->references == 2; }  // its own and this one

    // By identity, dead objects too, so that a destroyed screen can still remove itself from a list.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return handle_ == other.handle_;
    }
    bool operator==(const T* object) const { return object ? id() == object->id() : !*this; }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class U>
    friend class Ref;

    Ref(T* object, detail::Handle* handle) : object_(object), handle_(handle) {
        if (handle_) handle_->hold();
    }

    T* object_ = nullptr;
    detail::Handle* handle_ = nullptr;
};

// The object as a T, or none if it is none.
template <class T, class U>
Ref<T> cast(const Ref<U>& ref) {
    return Ref<T>(dynamic_cast<T*>(ref.get()), ref);
}

// A named piece of content: a template, texture, sound ... Made with new, it belongs to the engine, which
// frees it some time after the last Ref to it has gone.
class Asset : public Object {
public:
    explicit Asset(std::string name);
    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    std::string describe() const override { return name_; }

private:
    std::string name_;
};

}  // namespace halvard

template <class T>
struct std::hash<halvard::Ref<T>> {
    size_t operator()(const halvard::Ref<T>& ref) const { return size_t(ref.id()); }
};
