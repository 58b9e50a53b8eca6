#pragma once

// The memory behind the rows of a sheet, filled by the readers of its two forms.

#include <cstring>
#include <memory_resource>

#include "client/data/Sheet.h"

namespace halvard {

class SheetContent {
public:
    // All cells are 0 or empty at first. textSize is the expected size of all texts together.
    SheetContent(const SheetLayout& layout, uint32_t size, size_t textSize);

    const SheetLayout& layout() const { return layout_; }
    uint32_t size() const { return size_; }

    std::byte* cell(uint32_t at, const Column& column) const { return row(at) + column.offset; }
    template <class Value>
    Value get(uint32_t at, const Column& column) const {
        Value value;
        std::memcpy(&value, cell(at, column), sizeof value);
        return value;
    }
    template <class Value>
    void set(uint32_t at, const Column& column, const Value& value) {
        std::memcpy(cell(at, column), &value, sizeof value);
    }

    // Copies a text to where it lives as long as the rows.
    std::string_view keep(std::string_view text);

private:
    friend SheetBase;

    uint32_t id(uint32_t at) const { return get<uint32_t>(at, layout_.columns[0]); }
    std::byte* row(uint32_t at) const { return rows_.get() + size_t(at) * layout_.rowSize; }
    void sortById();
    void indexIds();
    void dropRepeatedIds();

    const SheetLayout& layout_;
    uint32_t size_;
    std::unique_ptr<std::byte[]> rows_;
    std::pmr::monotonic_buffer_resource texts_;
    KeyOrder<uint32_t> ids_;
};

}  // namespace halvard
