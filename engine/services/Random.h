#pragma once

// Chance for looks and picks: one generator for the main thread, seeded from the clock. Not for secrets.

#include <cstdint>

namespace halvard {

int32_t randomInt(int32_t low, int32_t high);  // high is excluded; an empty range gives low
float randomFloat(float low, float high);

// The same seed gives the same numbers.
void seedRandom(uint32_t seed);

}  // namespace halvard
