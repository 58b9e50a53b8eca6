/*
 * Fixes a deadline on the replaceable workClock when built, and compares the same clock with it on
 * each query.
 */
#include "engine/core/Budget.h"

#include <chrono>

namespace halvard {

std::function<double()> workClock = [] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
};

Budget::Budget(double seconds) : end_(workClock() + seconds) {}

bool Budget::spent() const {
    return workClock() >= end_;
}

}  // namespace halvard
