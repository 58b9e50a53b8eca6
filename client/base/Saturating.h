#pragma once

// Sums and products that stop at the limits of their type instead of wrapping round.

#include <concepts>
#include <limits>

namespace halvard {

template <std::integral T>
constexpr T saturatingAdd(T value, std::integral auto change) {
    T sum = 0;
    if (!__builtin_add_overflow(value, change, &sum)) return sum;
    return change > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}

template <std::unsigned_integral T>
constexpr T saturatingProduct(T a, std::unsigned_integral auto b) {
    T product = 0;
    return __builtin_mul_overflow(a, b, &product) ? std::numeric_limits<T>::max() : product;
}

}  // namespace halvard
