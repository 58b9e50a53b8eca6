#pragma once

// Marks an operation whose subsystem is still to come: logs its name once and does nothing else.

#include <string_view>

namespace halvard {

void reportNotBuilt(std::string_view operation);

}  // namespace halvard

#define NOT_BUILT(operation)                                                       \
    do {                                                                           \
        static const bool reported = (::halvard::reportNotBuilt(operation), true); \
        (void)reported;                                                            \
    } while (false)
