#pragma once

#include <cstddef>

// How often this thread has called operator new, which TablesBench.cpp replaces.
inline thread_local size_t allocationCount = 0;
