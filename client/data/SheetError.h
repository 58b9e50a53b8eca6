#pragma once

// Raised by the readers of a sheet's two forms; the text names the sheet and what is wrong with it.

#include <stdexcept>

namespace halvard {

struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace halvard
