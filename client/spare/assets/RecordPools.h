#pragma once

// Plain records and arrays for code that needs new ones in every frame. The pool owns them; one that is given
// back twice, or was never taken from the pool, is ignored.
//
//     CollisionHit* hit = ReferenceObjectPool<CollisionHit>::Instance().Get();
//     ...
//     ReferenceObjectPool<CollisionHit>::Instance().Free(hit);

#include <algorithm>
#include <deque>
#include <memory>
#include <span>
#include <unordered_map>

#include "client/base/Singletons.h"

namespace halvard {

namespace detail {

// Arrays by their length; the one that has been free longest is lent first.
template <class T>
class Lender {
public:
    std::span<T> lend(size_t size) {
        std::deque<T*>& free = free_[size];
        if (free.empty()) {
            auto items = std::make_unique<T[]>(size);
            free.push_back(items.get());
            arrays_.emplace(free.back(), Array{std::move(items), size});
        }
        T* first = free.front();
        free.pop_front();
        arrays_.at(first).isLent = true;
        return {first, size};
    }

    // The whole array; an empty one if it was not lent.
    std::span<T> takeBack(T* first) {
        auto found = arrays_.find(first);
        if (found == arrays_.end() || !std::exchange(found->second.isLent, false)) return {};
        free_[found->second.size].push_back(first);
        return {first, found->second.size};
    }

    void dropFree() {
        free_.clear();
        std::erase_if(arrays_, [](const auto& array) { return !array.second.isLent; });
    }

private:
    struct Array {
        std::unique_ptr<T[]> items;
        size_t size;
        bool isLent = false;
    };
    std::unordered_map<T*, Array> arrays_;
    std::unordered_map<size_t, std::deque<T*>> free_;
};

}  // namespace detail

// Clear() makes a record as good as new, and may keep the memory of its lists.
template <class T>
concept IPoolable = requires(T record) {
    record.Clear();
};

template <IPoolable T>
class ReferenceObjectPool : public LazySingleton<ReferenceObjectPool<T>> {
public:
    void Initialize() {}

    T* Get() {
        T* record = records_.lend(1).data();
        record->Clear();
        return record;
    }
    void Free(T* old) {
        if (!old) return logError("[CustomMsg] [ReferenceObjectPool::Free] The parameter is null.");
        for (T& record : records_.takeBack(old)) record.Clear();
    }
    void Destroy() { records_.dropFree(); }  // those in use stay

private:
    detail::Lender<T> records_;
};

template <class T>
class ArrayPool : public LazySingleton<ArrayPool<T>> {
public:
    void Initialize() {}

    std::span<T> Get(size_t arraySize) { return arrays_.lend(arraySize); }  // of default values
    std::span<T> Copy(std::span<const T> source) {
        const std::span<T> array = Get(source.size());
        std::ranges::copy(source, array.begin());
        return array;
    }
    void Free(std::span<T> array) { std::ranges::fill(arrays_.takeBack(array.data()), T()); }
    void Destroy() { arrays_.dropFree(); }  // those in use stay

private:
    detail::Lender<T> arrays_;
};

}  // namespace halvard
