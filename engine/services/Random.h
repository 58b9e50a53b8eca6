#pragma once

// Chance for looks and picks: one generator for the main thread, seeded from the clock. Not for secrets.

#include <cstddef>
#include <cstdint>
#include <utility>

namespace halvard {

int32_t randomInt(int32_t low, int32_t high);  // high is excluded; an empty range gives low
float randomFloat(float low, float high);
void shuffle(auto& list) {
    for (auto left = int32_t(list.size()); left > 1; --left)
        std::swap(list[size_t(left - 1)], list[size_t(randomInt(0, left))]);
}

// The same seed gives the same numbers.
void seedRandom(uint32_t seed);

}  // namespace halvard
