#pragma once

// Lists that hold one record per key, in the order of arrival. A key is a field, or a function of the record:
//
//     merge(ItemInfos, info, &ItemInfo::Tid, &ItemInfo::Cnt);
//     replace(Slots, slot, [](const SlotInfo& s) { return std::pair(*s.Page, *s.Index); });
//
// An absent record changes nothing.

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/core/Rec.h"

namespace halvard {

template <class T>
using Records = std::vector<Rec<T>>;

namespace detail {

template <class T>
auto plainValue(const T& value) {
    if constexpr (requires { typename T::StandsFor; })
        return *value;
    else
        return value;
}

template <class T>
auto hasKey(auto key, const auto& value) {
    return [key, wanted = plainValue(value)](const Rec<T>& record) {
        return record && plainValue(std::invoke(key, *record)) == wanted;
    };
}

// Appends the record, or hands it to `update` with the listed one.
template <class T>
Rec<T> put(Records<T>& list, Rec<T> record, auto key, auto update) {
    if (!record) return nullptr;
    const auto listed = std::find_if(list.begin(), list.end(), hasKey<T>(key, std::invoke(key, *record)));
    if (listed == list.end()) return list.emplace_back(std::move(record));
    update(*listed, record);
    return *listed;
}

}  // namespace detail

template <class T>
void takeIfPresent(Rec<T>& kept, const Rec<T>& record) {
    if (record) kept = record;
}

// None if no record has this key.
template <class T>
Rec<T> findBy(const Records<T>& list, auto key, const auto& value) {
    const auto listed = std::find_if(list.begin(), list.end(), detail::hasKey<T>(key, value));
    return listed == list.end() ? nullptr : *listed;
}

// The record that it took out, or none.
template <class T>
Rec<T> removeBy(Records<T>& list, auto key, const auto& value) {
    const Rec<T> listed = findBy(list, key, value);
    if (listed) std::erase(list, listed);
    return listed;
}

// Copies these fields into the listed record, or all if none is named, so that screens that hold it see the
// change. A new record is appended. Gives the one that is listed now.
template <class T, class... Fields>
Rec<T> merge(Records<T>& list, const Rec<T>& record, auto key, Fields T::*... fields) {
    return detail::put(list, record, key, [&](const Rec<T>& listed, const Rec<T>& fresh) {
        if constexpr (sizeof...(fields) == 0) *listed = *fresh;
        (((*listed).*fields = (*fresh).*fields), ...);
    });
}

// The same, but the record takes the place of the listed one.
template <class T>
Rec<T> replace(Records<T>& list, const Rec<T>& record, auto key) {
    return detail::put(list, record, key, [](Rec<T>& listed, const Rec<T>& fresh) { listed = fresh; });
}

}  // namespace halvard
