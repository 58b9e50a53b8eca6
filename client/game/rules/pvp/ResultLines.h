#pragma once

namespace halvard {

// Whether the character says its line after a fight with another player. On at first; kept on the device.
bool saysResult(bool hasWon);
void setSaysResult(bool hasWon, bool says);

}  // namespace halvard
