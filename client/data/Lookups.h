#pragma once

// Kinds of lookups in the game data tables. One line makes a lookup, and it is called like a function:
//
//     inline constexpr ById<ItemLowData::ItemInfoInfoList> GetItemInfo;                          // header
//     extern const RowsBy<SkillLowData::BuffInfo, uint32_t> GetBuffInfosByGroup;                 // header
//     const RowsBy<BuffInfo, uint32_t> GetBuffInfosByGroup(BuffInfoList, &BuffInfo::BuffGroup);  // source
//
// Callers include the tables whose rows they read.

#include <array>
#include <cstdint>
#include <functional>
#include <span>
#include <type_traits>
#include <vector>

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"

namespace halvard {

// The row with an id, or an empty one.
template <auto& sheet>
struct ById {
    auto operator()(uint32_t id) const { return sheet.find(id); }
};

// The rows with these ids, in this order; ids without a row are left out.
template <auto& sheet>
struct ByIds {
    auto operator()(std::span<const uint32_t> ids) const {
        std::vector<decltype(sheet.find(0))> rows;
        for (uint32_t id : ids)
            if (auto row = sheet.find(id)) rows.push_back(row);
        return rows;
    }
};

template <auto& sheet>
struct AllRows {
    auto operator()() const { return sheet.rows(); }
};

// Finds rows by one column, or by several that hold numbers. Keys may be wider than their columns: nothing
// has the grade 256.
template <class T, class Key, class... Keys>
class ByColumns {
public:
    template <class... Columns>
    ByColumns(Sheet<T>& sheet, Columns T::*... columns)
        : index_(sheet, [=](const T& row) { return AllKeys{static_cast<Key>(row.*columns)...}; }) {}

protected:
    using AllKeys = std::conditional_t<sizeof...(Keys) == 0, Key, std::array<Key, 1 + sizeof...(Keys)>>;
    Index<T, std::function<AllKeys(const T&)>> index_;
};

// All rows with these values, in the order of the sheet.
template <class T, class... Keys>
struct RowsBy : ByColumns<T, Keys...> {
    using ByColumns<T, Keys...>::ByColumns;
    Rows<T> operator()(Keys... keys) const { return this->index_.all({keys...}); }
};

// The first of them, or an empty row.
template <class T, class... Keys>
struct FirstBy : ByColumns<T, Keys...> {
    using ByColumns<T, Keys...>::ByColumns;
    Row<T> operator()(Keys... keys) const { return this->index_.first({keys...}); }
};

// The last of them, or an empty row.
template <class T, class... Keys>
struct LastBy : ByColumns<T, Keys...> {
    using ByColumns<T, Keys...>::ByColumns;
    Row<T> operator()(Keys... keys) const { return this->index_.last({keys...}); }
};

}  // namespace halvard
