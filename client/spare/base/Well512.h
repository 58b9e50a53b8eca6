#pragma once

// The generator WELL512a, with which two parties that share a seed draw the same numbers. For the main
// thread.

#include <cstdint>
#include <span>

namespace halvard::Randoms::Well512 {

// Takes the first 16 words, which must not all be 0; false for fewer. Until then the clock is the seed.
bool SetSeed(std::span<const uint32_t> seed);

uint32_t Next();
// Below the maximum; an empty range sets no limit.
uint32_t Next(uint32_t maximum);
uint32_t Next(int32_t minimum, int32_t maximum);

}  // namespace halvard::Randoms::Well512
