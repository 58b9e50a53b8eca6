#pragma once

// The list of all tables. The row classes and sheets of each are made from client/data/tables/*.table.

#include <span>
#include <string_view>

namespace halvard {

class SheetBase;

struct DataTable {
    std::string_view word;  // names its bundle and begins the names of its sheets: "Monster"
    std::span<SheetBase* const> sheets;
};

std::span<const DataTable> allTables();

}  // namespace halvard
