#pragma once

// The rows of one sheet of the game data tables, with lookups by id and by any other value. Rows are read
// in one go and never change; no lookup allocates.

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <iterator>
#include <memory>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "client/data/JsonCustomData.h"
#include "engine/core/Rec.h"

namespace halvard {

class SheetContent;

enum class CellType : uint8_t { UInt8, Int16, Int32, UInt32, Int64, UInt64, Float, Text, List };

struct Column {
    std::string_view key;  // with its type, as the text form writes it: "TID_ui"
    CellType type;
    uint16_t offset;

    constexpr std::string_view field() const { return key.substr(0, key.rfind('_')); }
};

struct SheetLayout {
    std::string_view name;      // table word and sheet: "Monster_MonsterAI"
    std::string_view rowClass;  // "MonsterLowData+MonsterAIInfo"
    std::span<const Column> columns;
    uint32_t rowSize;
    bool sorted;    // rows stand in the order of their ids, whatever the order in the file
    bool lastWins;  // of several rows with one id the last is found, not the first
    bool unique;    // of several rows with one id only the first is kept; needs `sorted`
};

// Positions of rows in the order of a key; rows with the same key keep their order.
template <class Key>
class KeyOrder {
public:
    using Entry = std::pair<Key, uint32_t>;

    void build(std::vector<Entry> entries);
    std::span<const uint32_t> find(const Key& key) const;

    const std::vector<Key>& keys() const { return keys_; }

private:
    std::vector<Key> keys_;
    std::vector<uint32_t> positions_;
};

template <class Key>
void KeyOrder<Key>::build(std::vector<Entry> entries) {
    if (!std::ranges::is_sorted(entries)) std::ranges::sort(entries);
    keys_.resize(entries.size());
    positions_.resize(entries.size());
    std::ranges::transform(entries, keys_.begin(), &Entry::first);
    std::ranges::transform(entries, positions_.begin(), &Entry::second);
}

template <class Key>
std::span<const uint32_t> KeyOrder<Key>::find(const Key& key) const {
    // A search without branches takes a third of the time of the standard one.
    const Key *first = keys_.data(), *end = first + keys_.size();
    for (size_t left = keys_.size(); left > 1; left -= left / 2)
        first += (first[left / 2 - 1] < key) * (left / 2);
    if (first != end && *first < key) ++first;
    const Key* last = first;
    while (last != end && *last == key) ++last;
    return {positions_.data() + (first - keys_.data()), size_t(last - first)};
}

// Made once, in Sheet.cpp: they take most of the time that a source with lookups needs to compile.
extern template class KeyOrder<uint32_t>;
extern template class KeyOrder<std::array<uint32_t, 2>>;
extern template class KeyOrder<std::array<uint32_t, 3>>;
extern template class KeyOrder<std::string_view>;

// Some rows of a sheet, in order. Cheap to copy and as lasting as the rows.
template <class T>
class Rows {
public:
    class Iterator {
    public:
        using iterator_category = std::random_access_iterator_tag;
        using value_type = Row<T>;
        using difference_type = ptrdiff_t;
        using pointer = void;
        using reference = Row<T>;

        Iterator() = default;
        Iterator(const Rows* rows, uint32_t at) : first_(rows->first_), order_(rows->order_), at_(at) {}

        Row<T> operator*() const { return first_ + (order_ ? order_[at_] : at_); }
        Row<T> operator[](ptrdiff_t n) const { return *(*this + n); }
        Iterator& operator+=(ptrdiff_t n) { return at_ += n, *this; }
        Iterator& operator-=(ptrdiff_t n) { return at_ -= n, *this; }
        Iterator& operator++() { return *this += 1; }
        Iterator& operator--() { return *this -= 1; }
        Iterator operator++(int) { return std::exchange(*this, *this + 1); }
        Iterator operator--(int) { return std::exchange(*this, *this - 1); }
        friend Iterator operator+(Iterator it, ptrdiff_t n) { return it += n; }
        friend Iterator operator+(ptrdiff_t n, Iterator it) { return it += n; }
        friend Iterator operator-(Iterator it, ptrdiff_t n) { return it -= n; }
        friend ptrdiff_t operator-(const Iterator& a, const Iterator& b) { return a.at_ - b.at_; }
        friend bool operator==(const Iterator& a, const Iterator& b) { return a.at_ == b.at_; }
        friend auto operator<=>(const Iterator& a, const Iterator& b) { return a.at_ <=> b.at_; }

    private:
        const T* first_ = nullptr;
        const uint32_t* order_ = nullptr;
        ptrdiff_t at_ = 0;
    };

    Rows() = default;
    Rows(const T* first, uint32_t size) : first_(first), size_(size) {}
    Rows(const T* first, std::span<const uint32_t> order)
        : first_(first), order_(order.data()), size_(uint32_t(order.size())) {}

    uint32_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    Iterator begin() const { return {this, 0}; }
    Iterator end() const { return {this, size_}; }

    // An empty row for a position outside.
    Row<T> operator[](size_t at) const { return at < size_ ? begin()[ptrdiff_t(at)] : Row<T>(); }
    Row<T> front() const { return (*this)[0]; }
    Row<T> back() const { return (*this)[size_t(size_) - 1]; }

private:
    const T* first_ = nullptr;
    const uint32_t* order_ = nullptr;
    uint32_t size_ = 0;
};

class SheetIndex;

// What a sheet does whatever the class of its rows.
class SheetBase {
public:
    constexpr explicit SheetBase(const SheetLayout& layout) : layout_(layout) {}
    SheetBase(const SheetBase&) = delete;

    const SheetLayout& layout() const { return layout_; }
    uint32_t size() const { return size_; }
    bool empty() const { return size_ == 0; }

    // Replaces the rows; those handed out before are gone. Tells the ids that stood in more than one row.
    std::vector<uint32_t> load(std::shared_ptr<SheetContent> content);
    void clear();

protected:
    std::span<const uint32_t> positions(uint32_t id) const { return ids_->find(id); }

    const std::byte* first_ = nullptr;
    uint32_t size_ = 0;

private:
    friend SheetIndex;

    const SheetLayout& layout_;
    std::shared_ptr<SheetContent> content_;
    const KeyOrder<uint32_t>* ids_ = nullptr;
    SheetIndex* indexes_ = nullptr;
};

// The rows of a sheet. The first column is the id of a row.
template <class T>
class Sheet : public SheetBase {
public:
    using SheetBase::SheetBase;

    Rows<T> rows() const { return {reinterpret_cast<const T*>(first_), size_}; }
    operator Rows<T>() const { return rows(); }
    auto begin() const { return rows().begin(); }
    auto end() const { return rows().end(); }
    Row<T> operator[](size_t at) const { return rows()[at]; }

    // An empty row if none has this id.
    Row<T> find(uint32_t id) const {
        if (empty()) return {};
        const Rows<T> found(reinterpret_cast<const T*>(first_), positions(id));
        return layout().lastWins ? found.back() : found.front();
    }
};

// Brought up to date whenever its sheet is read.
class SheetIndex {
public:
    SheetIndex(const SheetIndex&) = delete;

protected:
    explicit SheetIndex(SheetBase& sheet) : next_(std::exchange(sheet.indexes_, this)) {}
    ~SheetIndex() = default;

private:
    friend SheetBase;
    virtual void build() = 0;

    SheetIndex* next_;
};

// Finds rows by another value than their id. The value is a column, or what a function makes of a row: a
// pair for two keys, a vector to file the row under each of its elements. Lives as long as the program:
//
//     const Index dropsByGroup(DropGroupInfoList, &DropGroupInfo::DropGroup);
//     for (auto drop : dropsByGroup.all(group)) ...
template <class T, class KeyOf>
class Index : SheetIndex {
    using Result = std::remove_cvref_t<std::invoke_result_t<KeyOf, const T&>>;
    template <class R>
    struct KeyType {
        using Type = R;
        static constexpr bool many = false;
    };
    template <class E>
    struct KeyType<std::vector<E>> {
        using Type = E;
        static constexpr bool many = true;
    };

public:
    using Key = typename KeyType<Result>::Type;

    Index(Sheet<T>& sheet, KeyOf keyOf) : SheetIndex(sheet), sheet_(sheet), keyOf_(keyOf) { build(); }

    Rows<T> all(const Key& key) const { return {sheet_[0].get(), order_.find(key)}; }
    Row<T> first(const Key& key) const { return all(key).front(); }
    Row<T> last(const Key& key) const { return all(key).back(); }

    // The keys of all rows, ascending; a key stands there once for each of its rows.
    const std::vector<Key>& keys() const { return order_.keys(); }

private:
    void build() override {
        std::vector<typename KeyOrder<Key>::Entry> entries;
        entries.reserve(sheet_.size());
        for (uint32_t at = 0; at < sheet_.size(); ++at) {
            auto found = std::invoke(keyOf_, *sheet_[at]);
            if constexpr (KeyType<Result>::many)
                for (auto& key : found) entries.emplace_back(std::move(key), at);
            else
                entries.emplace_back(std::move(found), at);
        }
        order_.build(std::move(entries));
    }

    const Sheet<T>& sheet_;
    KeyOf keyOf_;
    mutable KeyOrder<Key> order_;  // indexes are declared const, and their sheet still rebuilds them
};

}  // namespace halvard

template <class T>
inline constexpr bool std::ranges::enable_borrowed_range<halvard::Rows<T>> = true;
