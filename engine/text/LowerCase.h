#pragma once

// For names of files, bundles and assets, which are compared without regard to case.

#include <string>
#include <string_view>

namespace halvard {

// Only A to Z change, whatever the system's language.
inline std::string lowerCase(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return result;
}

}  // namespace halvard
