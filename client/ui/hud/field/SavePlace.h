#pragma once

// Saves the place where the character stands, for itself or for its guild. The player is asked for a name.

namespace halvard {

void OnEventNormalMemorySaveButton();
void OnEventGuildMemorySaveButton();

}  // namespace halvard
