/*
 * Draws all numbers from one Mersenne Twister, created and seeded at its first use.
 */
#include "engine/services/Random.h"

#include <chrono>
#include <random>

namespace halvard {
namespace {

std::mt19937& generator() {
    static std::mt19937 instance(uint32_t(std::chrono::system_clock::now().time_since_epoch().count()));
    return instance;
}

}  // namespace

int32_t randomInt(int32_t low, int32_t high) {
    // The distribution includes both ends, hence high - 1: randomInt(0, 3) gives 0, 1 or 2.
    return low < high ? std::uniform_int_distribution<int32_t>(low, high - 1)(generator()) : low;
}

float randomFloat(float low, float high) {
    return low + (high - low) * std::uniform_real_distribution<float>()(generator());
}

void seedRandom(uint32_t seed) {
    generator().seed(seed);
}

}  // namespace halvard
