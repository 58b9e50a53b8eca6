#pragma once

// Attendance, events, offers, and what is left of the last season.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/events.h"
#include "client/net/protocol/forward/shop.h"

namespace halvard {

enum class ePhoneEventProgress { UnKnown, NeedToAuth, NeedReceiveReward, Complete };

struct EventStore : Store<EventStore> {
    Records<WorldAttendanceInfo> WorldAttendanceInfos;
    Rec<WorldAttendanceInfo> AddWorldAttendanceInfo(const Rec<WorldAttendanceInfo>&);  // the one listed now

    std::vector<uint32_t> listEndEventGsn;  // events whose last reward was taken
    void AddEndEventGsn(uint32_t gsn) { listEndEventGsn.push_back(gsn); }
    bool EndEventCheck(uint32_t gsn) const;  // never for 0

    Records<OpenProducePopupInfo> listOpenProducePopupInfo;  // since when timed offers are open
    void AddOpenProducePopupInfo(const Rec<OpenProducePopupInfo>&);
    Rec<OpenProducePopupInfo> GetOpenProducePopupInfo(uint32_t tid) const;

    std::vector<uint32_t> HotTimeEventList;  // bonuses that are on, rows of their schedule
    ePhoneEventProgress PhoneEventProgress{};

    Records<SeasonCarryoverItemInfo> list_season_carryover_item;
    bool can_recv_season_carryover_item = false;
};

}  // namespace halvard
