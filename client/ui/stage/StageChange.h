#pragma once

// The way out of a stage, after the server has moved the character to another stage or channel.

namespace halvard {

// After CharacterMgr::ClearAll: takes leave for about a second, and then loads the stage of MainUserInfo. In
// place of one that runs.
void startStageChange();

}  // namespace halvard
