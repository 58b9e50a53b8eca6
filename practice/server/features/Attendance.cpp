// Boards on which a character claims a day's reward.

#include "practice/server/features/Attendance.h"

#include "client/data/Codes.h"
#include "client/data/EventLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/events.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {

using AttendanceLowData::AttendanceInfo;

// A board never opened has no record and can't be claimed; the test for null comes first because
// the rest reads the record.
static bool canClaim(const Rec<WorldAttendanceInfo>& record, const AttendanceInfo& board) {
    using namespace UIAttendanceHelper;
    return record && GetAttendanceGetType(record, board) == eAttendanceGetType::Active;
}

// The day counts from zero and is the number of days claimed before this one, so a count of 0
// picks the first row of the board's group.
static void giveDaysReward(Character& me, const AttendanceInfo& board, uint32_t day,
                           ResAccountAttendacne& reply) {
    const auto days = LowDataMgr::GetAttendanceGroupList(board.AttendanceGroup);
    // Past the last row there is no daily reward, yet the claim goes on: the caller still gives
    // the reward of the claim and counts the day.
    if (day >= days.size()) return;
    const uint32_t classType = LowDataMgr::GetCharacterInfo(me.tid)->ClassType;
    if (const auto reward = UIAttendanceHelper::GetClassTypeRewardInfo(days[day], classType))
        reply.AddItemInfo.push_back(me.gain(reward->RewardItemID, reward->RewardItemCount));
}

// The reply has room for stacks only.
static void giveRewardOfClaim(Character& me, const AttendanceInfo& board, ResAccountAttendacne& reply) {
    using enum eRewardType;
    const auto type = eRewardType(board.DailyRewardType);
    const uint32_t tid = board.DailyRewardID;
    NotiEventReward gift;
    if (type == Item) reply.AddItemInfo.push_back(me.gain(tid, board.DailyRewardCount));
    if (type == Equip) gift.EquipmentInfoList.push_back(gainPiece(me, tid));
    if (type == Rune) gift.RuneInfoList.push_back(gainRune(me, tid));
    if (type == Jewel) gift.JewelInfoList.push_back(gainJewel(me, tid));
    // Pieces, runes and jewels go out in a notice of their own, and before the reply, which the
    // caller sends last. A reward without an id sends none.
    if (type != Item && tid) me.send(gift);
}

Rec<WorldAttendanceInfo> attendanceOf(const Character& me, uint32_t board) {
    return findBy(me.saved.listWorldAttendanceInfo, &WorldAttendanceInfo::attendance_id, board);
}

// Adds a record without looking for one of the same board, so callers must know that there is none
// yet. With 13 days claimed and a day ago, the board counts 13 and was both opened and last
// claimed one day back. With none claimed the last claim stays unset.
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
    // The count has to be reset before the claim is judged and before it serves as the index of
    // the reward, so that a new round starts from the first row.
    if (board && record && UIAttendanceHelper::beginsAnew(*record, *board)) record->attendance_cnt = 0;
    if (!board || !canClaim(record, *board)) return me.refuse();
    ResAccountAttendacne reply{.WorldAttendanceinfo = record};
    // The old count is the index: after 13 claims this gives row 13, the fourteenth, and only then
    // does the count become 14.
    giveDaysReward(me, *board, record->attendance_cnt, reply);
    giveRewardOfClaim(me, *board, reply);
    record->attendance_cnt += 1;
    record->last_attendance_dt = record->last_upd_dt = Server::date();
    me.send(reply);
}

ON_REQUEST(ReqAccountAttendacneBuy) {
    using namespace UIAttendanceHelper;
    const auto board = LowDataMgr::GetAttendanceInfo(request.Tid);
    auto record = attendanceOf(me, request.Tid);
    // Unlike a claim, buying works without a record, since a board may be bought before it was
    // ever opened.
    if (!board || GetAttendanceGetType(record, *board) != eAttendanceGetType::Buy) return me.refuse();
    // Payment comes before the board is opened or reset, so a character who can't pay keeps
    // everything as it was.
    const auto paid = me.spend(board->CostItemID, board->CostItemCount);
    if (!paid) return me.refuse(NetError::NotItemCnt);
    if (!record) record = openBoard(me, board->TID);
    // A board bought again keeps its record but starts over, with no days claimed and no last
    // claim.
    record->attendance_cnt = 0;
    record->attendance_reg_dt = record->last_upd_dt = Server::date();
    record->last_attendance_dt = UILogic::unsetDate;
    me.send(ResAccountAttendacneBuy{.WorldAttendanceinfo = record, .UseItemInfo = {paid}});
}

ON(gifts, beginAttendance, Character& me) {
    constexpr uint32_t month = 1000, firstSteps = 2000, comeBack = 3000, blessing = 4000, support = 5000;
    constexpr double day = 24 * 3600;
    if (me.server.settings.packsGifts) {
        openBoard(me, month);
        openBoard(me, firstSteps);
        return;
    }
    // Without packed gifts the boards stand at different stages. Those with days claimed were last
    // claimed a day ago; the one opened without a count has never been claimed.
    openBoard(me, month, 13, day);
    openBoard(me, comeBack, 2, day);
    openBoard(me, support);
    openBoard(me, blessing, 6, day);
}

}  // namespace halvard::practice
