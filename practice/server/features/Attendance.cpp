// Boards on which a character claims a day's reward.

#include "practice/server/features/Attendance.h"
#include "client/data/EventLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/rules/shared/ResetTimes.h"
#include "client/net/protocol/events.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

static bool canClaim(const WorldAttendanceInfo& record, const AttendanceLowData::AttendanceInfo& board) {
    const DateTime last = UILogic::GetDate(record.last_attendance_dt), now = UILogic::GetDate(Server::date());
    return record.attendance_cnt < board.AttendanceCount &&
           UILogic::GetResetTime(last, ResetCycle::Daily, 0, board.ResetTime) <= now;
}

Rec<WorldAttendanceInfo> attendanceOf(const Character& me, uint32_t board) {
    return findBy(me.saved.listWorldAttendanceInfo, &WorldAttendanceInfo::attendance_id, board);
}

Rec<WorldAttendanceInfo> openBoard(Character& me, uint32_t board, uint32_t claimed, double secondsAgo) {
    const auto record = me.saved.listWorldAttendanceInfo.emplace_back(makeRec<WorldAttendanceInfo>());
    record->unit_gsn = me.cuid();
    record->account_gsn = me.account.id;
    record->attendance_id = board;
    record->server_id = record->channel_id = Server::kChannel;
    record->attendance_cnt = claimed;
    record->attendance_reg_dt = Server::date(-secondsAgo);
    record->last_attendance_dt = claimed ? Server::date(-secondsAgo) : UILogic::unsetDate;
    record->last_upd_dt = Server::date();
    return record;
}

ON_REQUEST(ReqAccountAttendacne) {
    const auto board = LowDataMgr::GetAttendanceInfo(request.Tid);
    const auto record = attendanceOf(me, request.Tid);
    if (!record || !board || !canClaim(*record, *board)) return me.refuse();
    const auto day = LowDataMgr::GetAttendanceGroupList(board->AttendanceGroup)[record->attendance_cnt];
    record->attendance_cnt += 1;
    record->last_attendance_dt = record->last_upd_dt = Server::date();
    ResAccountAttendacne reply{.WorldAttendanceinfo = record};
    // Every class gets the same here.
    if (day) reply.AddItemInfo.push_back(me.gain(day->WarriorsRewardItemID, day->WarriorsRewardItemCount));
    if (board->DailyRewardID)
        reply.AddItemInfo.push_back(me.gain(board->DailyRewardID, board->DailyRewardCount));
    me.send(reply);
    me.tellWeight();
}

}  // namespace halvard::practice
