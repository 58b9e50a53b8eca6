#pragma once

// Rows picked by chance.

#include <vector>

#include "client/data/Sheet.h"
#include "engine/services/Random.h"

namespace halvard {

// One of the rows, or an empty one.
template <class List>
std::ranges::range_value_t<const List> randomRow(const List& rows) {
    if (rows.empty()) return {};
    return rows[size_t(randomInt(0, int32_t(rows.size())))];
}

// The same of those that pass the test.
template <class List, class Test>
auto randomRow(const List& rows, Test test) {
    std::vector<std::ranges::range_value_t<const List>> left;
    std::ranges::copy_if(rows, std::back_inserter(left), test);
    return randomRow(left);
}

}  // namespace halvard
