/*
 * Draws numbers from one state of 16 words that all callers share, so each draw changes what the
 * next caller gets. Two parties stay in step only if they seed alike and then draw equally often.
 */
#include "client/spare/base/Well512.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <random>

namespace halvard::Randoms::Well512 {
namespace {

struct Words {
    std::array<uint32_t, 16> state;
    uint32_t index = 0;

    Words() {
        // This engine does not yield 0, so the state cannot start as all zeros, from which only
        // zeros would come.
        std::minstd_rand seeds(uint32_t(std::chrono::system_clock::now().time_since_epoch().count()));
        for (uint32_t& word : state) word = uint32_t(seeds());
    }
    uint32_t& operator[](uint32_t ahead) { return state[(index + ahead) % state.size()]; }
};

Words& words() {
    static Words all;
    return all;
}

}  // namespace

bool SetSeed(std::span<const uint32_t> seed) {
    Words& w = words();
    if (seed.size() < w.state.size()) return false;
    std::copy_n(seed.begin(), w.state.size(), w.state.begin());
    w.index = 0;
    return true;
}

uint32_t Next() {
    Words& w = words();
    const uint32_t b = w[0] ^ w[13] ^ (w[0] << 16) ^ (w[13] << 15);
    const uint32_t c = w[9] ^ (w[9] >> 11);
    w[0] = b ^ c;
    const uint32_t d = w[0] ^ ((w[0] << 5) & 0xDA442D20);
    // 15 ahead modulo 16 is one step back: w[0] below is the word that was w[15] above.
    w.index = (w.index + 15) % w.state.size();
    return w[0] ^= b ^ d ^ (w[0] << 2) ^ (b << 18) ^ (c << 28);
}

uint32_t Next(uint32_t maximum) {
    return maximum ? Next() % maximum : Next();
}

uint32_t Next(int32_t minimum, int32_t maximum) {
    return uint32_t(minimum) + Next(uint32_t(std::abs(int64_t(maximum) - minimum)));
}

}  // namespace halvard::Randoms::Well512
