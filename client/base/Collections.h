#pragma once

// Small helpers for lists and maps.

#include <algorithm>
#include <random>
#include <utility>
#include <vector>

#include "engine/core/Reflect.h"
#include "engine/services/Random.h"

namespace halvard {

namespace EnumeratorList {

// Calls back with each index and a copy of its element, also with those that the callback appends.
void AddCallBack(const auto& EnumerList, auto CB) {
    for (size_t i = 0; i < EnumerList.size(); ++i) {
        auto element = EnumerList[i];
        CB(int32_t(i), element);
    }
}

}  // namespace EnumeratorList

namespace EnumeratorDictionary {

void AddCallBack(const auto& EnumerDic, auto CB) {
    for (const auto& [key, value] : EnumerDic) CB(key, value);
}

}  // namespace EnumeratorDictionary

namespace ArrayHelper {

void Shuffle(auto& array) {
    shuffle(array);
}

// With a generator of one's own, as the standard library has them.
void Shuffle(auto& random, auto& array) {
    for (size_t left = array.size(); left > 1; --left)
        std::swap(array[left - 1], array[std::uniform_int_distribution<size_t>(0, left - 1)(random)]);
}

// The first elements, as far as both lists reach.
void Copy(const auto& source, auto& dest, size_t length) {
    std::copy_n(source.begin(), std::min({length, source.size(), dest.size()}), dest.begin());
}

}  // namespace ArrayHelper

namespace IListExtension {

// None but the first two elements keeps its place, and two alone are never swapped.
auto& Shuffle(auto& input) {
    for (auto i = int32_t(input.size()) - 1; i > 1; --i)
        std::swap(input[size_t(i)], input[size_t(randomInt(0, i))]);
    return input;
}

}  // namespace IListExtension

// A small map that templates can hold, as two lists. Of equal keys the last counts.
template <class TKey, class TValue>
struct SerializableDictionary {
    std::vector<TKey> keys;
    std::vector<TValue> values;
    FIELDS(SerializableDictionary, keys, values)

    // None if the key is missing or has no value.
    TValue* find(const TKey& key) {
        for (size_t i = std::min(keys.size(), values.size()); i-- > 0;)
            if (keys[i] == key) return &values[i];
        return nullptr;
    }

    TValue& operator[](const TKey& key) {
        if (TValue* found = find(key)) return *found;
        keys.push_back(key);
        values.resize(keys.size() - 1);
        return values.emplace_back();
    }
};

}  // namespace halvard
