#pragma once

// Of two quick taps at one place the second is meant for what the first has hit: it clicks nothing else that
// lies there by now. Whoever then taps on and on means it. It is done in Touch.cpp.

namespace halvard {

void dropSecondTap();   // clicks nothing at all, for the first has begun what is not meant to happen twice
void forgetFirstTap();  // the next one counts, however soon it comes
void awaitSecondTap(double since);  // from now on, if the first came since then or just before

bool isTapping();  // a finger that goes down or up is being handled: what is done now, the player wants

}  // namespace halvard
