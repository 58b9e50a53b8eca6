#pragma once

// Sums that stop at the limits of their type instead of wrapping round.

#include <concepts>
#include <limits>

namespace halvard {

template <std::integral T>
constexpr T saturatingAdd(T value, std::integral auto change) {
    T sum = 0;
    if (!__builtin_add_overflow(value, change, &sum)) return sum;
    return change > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

}  // namespace halvard
