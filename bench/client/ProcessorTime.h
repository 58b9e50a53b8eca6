#pragma once

#include <ctime>

namespace halvard {

// Of this thread, in seconds. It goes on being right while others build on the same machine.
inline double processorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

}  // namespace halvard
