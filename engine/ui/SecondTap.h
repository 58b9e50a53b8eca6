#pragma once

// Of two quick taps at one place the second is meant for what the first has hit, even if that has gone and
// something else lies there by now. It is done in Touch.cpp.

namespace halvard {

bool isSecondTap();  // the latest touch is such a one, and has hit that something else

}  // namespace halvard
