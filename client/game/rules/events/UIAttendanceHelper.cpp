/*
 * Derives the state of an attendance board from its table row, the character's record and the
 * server's time. The daily reset after the last claim decides whether another claim is open.
 * Nothing is cached, so the state has to be asked for again after a claim or a reset. Full boards
 * that repeat are set back in the store itself, which other readers of the records then see.
 */
#include "client/game/rules/events/UIAttendanceHelper.h"

#include "client/data/Codes.h"
#include "client/data/EventLookups.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/EventStore.h"
#include "client/net/protocol/events.h"

namespace halvard::UIAttendanceHelper {

using enum eAttendanceGetType;

bool beginsAnew(const WorldAttendanceInfo& record, const AttendanceLowData::AttendanceInfo& board) {
    constexpr uint32_t repeats = 1;
    const DateTime last = UILogic::GetDate(*record.last_attendance_dt);
    // A repeating board of 7 days with 7 claims begins anew at the reset after the seventh. With 6
    // claims it does not, however long ago the last one was.
    return board.RepeatType == repeats && record.attendance_cnt >= board.AttendanceCount &&
           UILogic::GetResetTime(last, ResetCycle::Daily, 0, board.ResetTime) <= UILogic::serverTime();
}

eAttendanceGetType GetAttendanceGetType(const Rec<WorldAttendanceInfo>& record,
                                        const AttendanceLowData::AttendanceInfo& board) {
    enum Purchase { Free, ForAnItem };
    enum Repeat { Again = 1, Once };
    // What a board that has to be bought says while the character does not hold it: on sale, or no
    // longer to be had.
    const auto offered = board.BuyOnFlag ? Buy : Expiration;
    const bool isBought = board.BuyType == ForAnItem;
    if (board.BuyType > ForAnItem) return None;
    // Must come before the record is read below, as it may be null. A free board can be claimed at
    // once, one for sale has to be bought first.
    if (!record || record->attendance_id != board.TID) return isBought ? offered : Active;

    const uint32_t claimed = record->attendance_cnt;
    const DateTime next = UILogic::GetResetTime(UILogic::GetDate(*record->last_attendance_dt),
                                                ResetCycle::Daily, 0, board.ResetTime);
    const auto today = next <= UILogic::serverTime() ? Active : Received;
    if (isBought) {
        // A registration date in 1970 means that the board has not been bought, so its claims do
        // not matter.
        if (UILogic::IsDateYear1970(*record->attendance_reg_dt)) return offered;
        if (claimed < board.AttendanceCount) return today;
        // A full round is the end of a board that runs once; any other can be bought again if it
        // is on sale.
        return board.RepeatType == Once ? Expiration : offered;
    }
    // A free board that repeats does not expire, so its number of claims is not looked at.
    if (board.RepeatType == Again) return today;
    if (board.RepeatType != Once || claimed == 0) return Active;
    // For a free board of 7 days that runs once, 3 claims give Active or Received, depending on
    // the reset, and 7 give Expiration.
    return claimed < board.AttendanceCount ? today : Expiration;
}

// Each class has its own pair of columns in the day's row. A null day is allowed and gives none.
std::optional<ClassTypeRewardData> GetClassTypeRewardInfo(Row<AttendanceLowData::AttendanceGroupInfo> day,
                                                          uint32_t classType) {
    if (!day) return std::nullopt;
    switch (eClassType(classType)) {
        case eClassType::Paladin:
            return ClassTypeRewardData{day->PaladinRewardItemID, day->PaladinRewardItemCount};
        case eClassType::Warrior:
            return ClassTypeRewardData{day->WarriorsRewardItemID, day->WarriorsRewardItemCount};
        case eClassType::Archer:
            return ClassTypeRewardData{day->ArcherRewardItemID, day->ArcherRewardItemCount};
        case eClassType::WarRock:
            return ClassTypeRewardData{day->WarlockRewardItemID, day->WarlockRewardItemCount};
        case eClassType::Sorceress:
            return ClassTypeRewardData{day->SorceressRewardItemID, day->SorceressRewardItemCount};
        default:
            return std::nullopt;
    }
}

void OnWorldAttendanceInfoVerification() {
    for (const auto& board : EventStore::instance()->WorldAttendanceInfos) {
        const auto row = LowDataMgr::GetAttendanceInfo(board->attendance_id);
        // The date of the last claim stays, and since its reset has passed, the board counts as
        // open. A board whose row is unknown is left alone.
        if (row && beginsAnew(*board, *row)) board->attendance_cnt = 0;
    }
}

void ServerAccountAttendacne(uint32_t Tid, Action<bool> SuccessCB) {
    MClient::AccountAttendacne(Tid, UILogic::replyTo(SuccessCB));
}

}  // namespace halvard::UIAttendanceHelper
