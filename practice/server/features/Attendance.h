#pragma once

// The attendance boards of a character.

#include "client/game/store/Records.h"
#include "practice/server/Character.h"

namespace halvard::practice {

Rec<WorldAttendanceInfo> attendanceOf(const Character& me, uint32_t board);  // none before it is opened
// With so many days claimed, the last of them so long ago.
Rec<WorldAttendanceInfo> openBoard(Character& me, uint32_t board, uint32_t claimed = 0,
                                   double secondsAgo = 0);

}  // namespace halvard::practice
