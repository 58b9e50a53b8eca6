/*
 * Evaluates a cubic Hermite curve between the two keys around a time, found by binary search, so
 * keys must be sorted.
 */
#include "engine/core/Curve.h"

#include <algorithm>

namespace halvard {

float Curve::at(float time) const {
    if (keys.empty()) return 0;
    // Finds the first key strictly later than time, so length below is above zero even if two keys
    // share a time.
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float time, const Key& key) { return time < key.time; });
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key &a = next[-1], &b = *next;
    float length = b.time - a.time, t = (time - a.time) / length;
    float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * a.out * length +
           (3 * t2 - 2 * t3) * b.value + (t3 - t2) * b.in * length;
}

}  // namespace halvard
