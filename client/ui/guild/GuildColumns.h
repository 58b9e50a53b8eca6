#pragma once

// Lists whose columns have names.

#include <span>

#include "client/widgets/layout/Hints.h"

namespace halvard {

struct ListColumn {
    float width = 0;     // 0 takes what is left
    uint32_t title = 0;  // its text
    bool isRight = false;
};

UiBox inColumns(std::span<const ListColumn> columns, const UiBoxes& boxes);  // a row
UiBox columnTitles(std::span<const ListColumn> columns, int lines = 1);      // above the rows

}  // namespace halvard
