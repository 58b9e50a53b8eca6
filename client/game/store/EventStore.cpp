/*
 * Keeps attendance books, the numbers of ended events and popup records, and finds them by key; it
 * fires no events itself.
 */
#include "client/game/store/EventStore.h"

#include "client/net/protocol/events.h"
#include "client/net/protocol/shop.h"

namespace halvard {

Rec<WorldAttendanceInfo> EventStore::AddWorldAttendanceInfo(const Rec<WorldAttendanceInfo>& info) {
    using T = WorldAttendanceInfo;
    // attendance_id alone is not enough, as two units may each have a book for the same
    // attendance.
    auto key = [](const T& book) { return std::pair(*book.attendance_id, *book.unit_gsn); };
    return merge(WorldAttendanceInfos, info, key, &T::attendance_cnt, &T::last_attendance_dt,
                 &T::last_upd_dt);
}

bool EventStore::EndEventCheck(uint32_t gsn) const {
    // 0 never counts as an ended event, even if the list holds a 0.
    return gsn != 0 && std::ranges::find(listEndEventGsn, gsn) != listEndEventGsn.end();
}

void EventStore::AddOpenProducePopupInfo(const Rec<OpenProducePopupInfo>& info) {
    replace(listOpenProducePopupInfo, info, &OpenProducePopupInfo::PopupTid);
}

Rec<OpenProducePopupInfo> EventStore::GetOpenProducePopupInfo(uint32_t tid) const {
    return findBy(listOpenProducePopupInfo, &OpenProducePopupInfo::PopupTid, tid);
}

}  // namespace halvard
