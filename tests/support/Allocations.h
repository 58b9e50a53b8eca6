#pragma once

#include <cstddef>

namespace halvard {

size_t allocationCount();  // of the calling thread, so far

}  // namespace halvard
