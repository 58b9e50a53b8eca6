/*
 * Decides which attendance boards the player sees and which record counts for each.
 * GetAllAttendanceInfo groups the table rows by tab, and shownBoards narrows a tab down by the
 * record and by GetAttendanceUserType. Both of these read WorldAttendanceInfos in the EventStore
 * and leave out records of another channel through isMyDailyAttendanceInfo.
 */
#include "client/game/rules/events/AttendanceBoards.h"

#include <map>

#include "client/data/EventLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/units.h"

namespace halvard::UIAttendanceHelper {

using AttendanceLowData::AttendanceInfo;

std::vector<AttendanceBoards> GetAllAttendanceInfo() {
    constexpr uint8_t isListed = 1;
    // The map puts the tabs in order of their number. Numbers without a listed board leave no gap,
    // so a position in the result is not the CategoryTab.
    std::map<uint8_t, AttendanceBoards> tabs;
    for (const auto board : AttendanceLowData::AttendanceInfoList)
        if (board->UIHide == isListed) tabs[board->CategoryTab].push_back(board);
    std::vector<AttendanceBoards> inOrder;
    for (auto& [number, boards] : tabs) inOrder.push_back(std::move(boards));
    return inOrder;
}

AttendanceBoards shownBoards(const AttendanceBoards& tab) {
    constexpr size_t places = 2;
    AttendanceBoards shown;
    for (const auto board : tab) {
        // A board with BuyType 0 is shown only once there is a record for it; others need none.
        // The table order decides which two are kept.
        const bool isOffered = board->BuyType != 0 || attendanceRecordOf(*board);
        if (isOffered && GetAttendanceUserType(*board) != eAttendanceUserType::None) shown.push_back(board);
        if (shown.size() == places) break;
    }
    return shown;
}

// Whoever has come back sees the boards for new players too.
eAttendanceUserType GetAttendanceUserType(const AttendanceInfo& board) {
    constexpr uint32_t DailyNewTID = 2000, DailyComBackTID = 3000;
    enum Condition { Anybody, Everybody, NewPlayers, ReturningPlayers };
    // Conditions 0 and 1 are open to all, and anything above 3 is shown to nobody. What remains
    // depends on the records of two particular boards, of which the first in the store that counts
    // here decides.
    if (board.ActiveUserCondition <= Everybody) return eAttendanceUserType::Normal;
    if (board.ActiveUserCondition > ReturningPlayers) return eAttendanceUserType::None;
    for (const auto& record : EventStore::instance()->WorldAttendanceInfos) {
        const uint32_t id = record->attendance_id;
        if (id != DailyNewTID && id != DailyComBackTID) continue;
        const auto own = LowDataMgr::GetAttendanceInfo(id);
        if (own && isMyDailyAttendanceInfo(*own, record))
            return id == DailyNewTID ? eAttendanceUserType::New : eAttendanceUserType::ComeBack;
    }
    return eAttendanceUserType::None;
}

bool isMyDailyAttendanceInfo(const AttendanceInfo& board, const Rec<WorldAttendanceInfo>& record) {
    constexpr uint8_t countsPerChannel = 1;
    // The channel matters only where BuyCodition is 1; otherwise a record from any channel counts.
    return !record || board.BuyCodition != countsPerChannel ||
           record->channel_id == *NetData::instance()->MyUnitInfo->ServerChannelID;
}

Rec<WorldAttendanceInfo> attendanceRecordOf(const AttendanceInfo& board) {
    const auto lastClaim = [](const auto& record) { return UILogic::GetDate(*record->last_attendance_dt); };
    Rec<WorldAttendanceInfo> latest;
    for (const auto& record : EventStore::instance()->WorldAttendanceInfos)
        if (record->attendance_id == board.TID && isMyDailyAttendanceInfo(board, record) &&
            (!latest || lastClaim(record) > lastClaim(latest)))
            latest = record;
    return latest;
}

eAttendanceGetType GetFirstPurchaseEvventAttendanceType(const Rec<WorldAttendanceInfo>& record,
                                                        const AttendanceInfo& board) {
    constexpr uint8_t isForSale = 1;
    // The record of another board is treated as none.
    if (!record || record->attendance_id != board.TID) return GetAttendanceGetType(nullptr, board);
    // BuyType is changed on a copy, so the shared table row stays as it is.
    AttendanceInfo sold = board;
    sold.BuyType = isForSale;
    return GetAttendanceGetType(record, sold);
}

DateTime GetNextAttendanceTime(const WorldAttendanceInfo& record, int32_t MaxAttCount, uint8_t ResetTime) {
    const DateTime opened = UILogic::GetDate(*record.attendance_reg_dt);
    // Before the reset hour, the reset of the opening day itself is still to come and counts as
    // the first. With a reset at 5 and a count of 7, a board opened on day 3 at 02:00 gives day 9
    // at 05:00; opened at 08:00, it gives day 10 at 05:00.
    const int32_t days = opened.hour() < ResetTime ? MaxAttCount - 1 : MaxAttCount;
    return opened.date() + TimeSpan::fromSeconds((days * 24 + ResetTime) * 3600.0);
}

std::string GetShortCostText(uint32_t item) {
    constexpr uint32_t tooLittleText = 10000307;
    const auto row = LowDataMgr::GetItemInfo(item);
    return GetLocale(tooLittleText, row ? GetLocale(row->ItemName) : "");
}

void ServerAccountAttendacneBuy(uint32_t Tid, Action<bool> SuccessCB) {
    MClient::AccountAttendacneBuy(Tid, UILogic::replyTo(SuccessCB));
}

}  // namespace halvard::UIAttendanceHelper
