#pragma once

// Checked pointers to plain data. Using an empty one raises MissingObject instead of crashing; the engine
// ends the call in which that happens, logs it and goes on.

#include <cstddef>
#include <memory>
#include <stdexcept>
#include <typeinfo>
#include <utility>

namespace halvard {

struct MissingObject : std::runtime_error {
    using std::runtime_error::runtime_error;
};

[[noreturn]] void raiseMissing(const char* kind);
[[noreturn]] void raiseMissingRow(const std::type_info& rowClass);

// A shared, changeable record: what the server sent, held by the state store, units and open screens alike.
template <class T>
class Rec {
public:
    Rec() = default;
    Rec(std::nullptr_t) {}
    Rec(std::shared_ptr<T> record) : record_(std::move(record)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Rec(const Rec<U>& other) : record_(other.shared()) {}

    explicit operator bool() const { return record_ != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!record_) raiseMissing("record");
        return *record_;
    }
    T* get() const { return record_.get(); }
    const std::shared_ptr<T>& shared() const { return record_; }

    friend bool operator==(const Rec&, const Rec&) = default;
    friend bool operator==(const Rec& record, std::nullptr_t) { return !record; }

private:
    std::shared_ptr<T> record_;
};

template <class T, class... Args>
Rec<T> makeRec(Args&&... args) {
    return Rec<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

// A table row: loaded once, never changed, alive for the whole run.
template <class T>
class Row {
public:
    Row() = default;
    Row(std::nullptr_t) {}
    Row(const T* row) : row_(row) {}

    explicit operator bool() const { return row_ != nullptr; }
    const T* operator->() const { return &**this; }
    const T& operator*() const {
        if (!row_) raiseMissingRow(typeid(T));
        return *row_;
    }
    const T* get() const { return row_; }

    friend bool operator==(const Row&, const Row&) = default;

private:
    const T* row_ = nullptr;
};

}  // namespace halvard

template <class T>
struct std::hash<halvard::Rec<T>> {
    size_t operator()(const halvard::Rec<T>& record) const { return std::hash<T*>()(record.get()); }
};
