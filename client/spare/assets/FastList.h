#pragma once

// A list for code that runs in every frame: it can wait in a ReferenceObjectPool with its memory, and a wrong
// index costs an error in the log, not the game. Elsewhere std::vector serves.

#include <algorithm>
#include <span>
#include <vector>

#include "client/base/Logger.h"
#include "client/spare/assets/RecordPools.h"

namespace halvard {

template <class T>
class FastList {
public:
    FastList() = default;
    explicit FastList(size_t capacity) { items_.reserve(capacity); }

    int32_t Count() const { return int32_t(items_.size()); }
    int32_t Pointer() const { return Count() - 1; }  // the last index
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

    T Get(int32_t index) const {
        return has(index, "[FastList::Get] index is too big.") ? items_[size_t(index)] : T();
    }
    // A constant copy, so that an assignment to it, which would be lost, does not compile: InsertAt writes.
    const T operator[](int32_t index) const { return Get(index); }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int32_t IndexOf(const T& item) const {  // -1 if it is not there
        const auto found = std::ranges::find(items_, item);
        return found == end() ? -1 : int32_t(found - begin());
    }
    // To be given back to its ArrayPool.
    std::span<T> ToArray() const { return ArrayPool<T>::Instance().Copy(items_); }

    // An empty reference is refused.
    void Add(T item) {
        if constexpr (requires { *item; })
            if (!item) return Logger::Error("[FastList::Add] the parameter is null.");
        items_.push_back(std::move(item));
    }
    void Add(std::span<const T> items) { items_.insert(items_.end(), items.begin(), items.end()); }
    void Set(std::vector<T> items) { items_ = std::move(items); }
    // In place of the item that is there.
    void InsertAt(int32_t index, T item) {
        if (has(index, "[FastList::InsertAt] index is too big.")) items_[size_t(index)] = std::move(item);
    }
    void Set(int32_t Index, T Value) { InsertAt(Index, std::move(Value)); }

    bool Remove(const T& item) {  // the first of them
        const int32_t index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    void RemoveAt(int32_t index) {
        if (has(index, "[FastList::RemoveAt] The index is too big.")) items_.erase(begin() + index);
    }
    void Clear() { items_.clear(); }
    void Trim() { items_.shrink_to_fit(); }
    void Resize(int32_t newSize) { items_.reserve(size_t(std::max(newSize, 0))); }  // room, not items
    void Destroy() {  // also the arrays that nobody uses
        items_ = {};
        ArrayPool<T>::Instance().Destroy();
    }

    void Reverse() { std::ranges::reverse(items_); }
    template <class Less = std::less<>>
    void Sort(Less less = {}) {
        std::ranges::stable_sort(items_, less);
    }

private:
    bool has(int32_t index, std::string_view complaint) const {
        const bool within = index >= 0 && index < Count();
        if (!within) Logger::Error(complaint);
        return within;
    }

    std::vector<T> items_;
};

}  // namespace halvard
