#pragma once

// The boards on which the player claims a reward each day: which of them he sees, and buying one.
// UIAttendanceHelper.h tells what can be done with each.

#include <string>
#include <vector>

#include "client/game/rules/events/UIAttendanceHelper.h"
#include "engine/text/DateTime.h"

namespace halvard::UIAttendanceHelper {

using AttendanceBoards = std::vector<Row<AttendanceLowData::AttendanceInfo>>;

std::vector<AttendanceBoards> GetAllAttendanceInfo();  // by tab, with those that this player does not see
AttendanceBoards shownBoards(const AttendanceBoards& tab);  // two at most

enum class eAttendanceUserType { None, Normal, New, ComeBack };
// As whom the player sees the board.
eAttendanceUserType GetAttendanceUserType(const AttendanceLowData::AttendanceInfo& board);

// Some boards count for each channel. An absent record is anybody's.
bool isMyDailyAttendanceInfo(const AttendanceLowData::AttendanceInfo& board,
                             const Rec<WorldAttendanceInfo>& record);
// What the player has claimed on it: of several records, the one with the latest claim.
Rec<WorldAttendanceInfo> attendanceRecordOf(const AttendanceLowData::AttendanceInfo& board);

// As if the board had been bought, also if it is free.
eAttendanceGetType GetFirstPurchaseEvventAttendanceType(const Rec<WorldAttendanceInfo>& record,
                                                        const AttendanceLowData::AttendanceInfo& board);
// When so many daily resets have passed since the board was opened.
DateTime GetNextAttendanceTime(const WorldAttendanceInfo& record, int32_t MaxAttCount, uint8_t ResetTime);
std::string GetShortCostText(uint32_t item);  // that there is too little of it

void ServerAccountAttendacneBuy(uint32_t Tid, Action<bool> SuccessCB);

}  // namespace halvard::UIAttendanceHelper
