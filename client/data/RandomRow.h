#pragma once

// Rows picked by chance.

#include <vector>

#include "client/data/Sheet.h"
#include "engine/services/Random.h"

namespace halvard {

// One of the rows that pass the test, or an empty one.
template <class List, class Test>
auto randomRow(const List& rows, Test test) {
    std::vector<std::ranges::range_value_t<const List>> left;
    std::ranges::copy_if(rows, std::back_inserter(left), test);
    if (left.empty()) return typename decltype(left)::value_type();
    return left[size_t(randomInt(0, int32_t(left.size())))];
}

}  // namespace halvard
