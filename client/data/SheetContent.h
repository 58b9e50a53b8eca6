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

    uint32_t size() const { return size_; }
    std::byte* row(uint32_t at) { return rows_.get() + size_t(at) * layout_.rowSize; }

    template <class Value>
    void set(uint32_t at, const Column& column, Value value) {
        std::memcpy(row(at) + column.offset, &value, sizeof value);
    }

    // Room for a text that lives as long as the rows.
    char* newText(size_t size) { return static_cast<char*>(texts_.allocate(size, 1)); }
    std::string_view keepText(std::string_view text);

private:
    friend SheetBase;

    uint32_t id(uint32_t at) const;
    void sortById();

    const SheetLayout& layout_;
    uint32_t size_;
    std::unique_ptr<std::byte[]> rows_;
    std::pmr::monotonic_buffer_resource texts_;
    KeyOrder<uint32_t> ids_;
};

}  // namespace halvard
