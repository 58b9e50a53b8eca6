/*
 * Declares the callable lookups through which other code reaches event, attendance, season, menu
 * and mail rows. Those that need only a table are complete here as constants; those keyed by a
 * chosen column are extern objects defined in EventLookups.cpp, where the search for a season by
 * date also stands.
 */
#pragma once

// Lookups of events, attendance, seasons, menus and mails.

#include "client/data/Lookups.h"
#include "engine/text/DateTime.h"

namespace halvard::LowDataMgr {

inline constexpr ById<EventLowData::EventInfoList> GetEventInfo;
extern const FirstBy<EventLowData::EventInfo, uint32_t> GetEventInfo_EventType;
// Several events can share a group, so this gives a list of rows where the lookup by type gives
// one.
extern const RowsBy<EventLowData::EventInfo, uint32_t> GetEventInfoByGroup;
inline constexpr ById<HotTimeEventScheduleLowData::HotTimeEventScheduleInfoList> GetHotTimeEventScheduleInfo;
inline constexpr ById<PopUpProductLowData::PopUpProductInfoList> GetPopUpProductInfo;

inline constexpr ById<AttendanceLowData::AttendanceInfoList> GetAttendanceInfo;
extern const RowsBy<AttendanceLowData::AttendanceGroupInfo, uint32_t> GetAttendanceGroupList;

inline constexpr ById<SeasonLowData::SeasonInfoList> GetSeasonInfoByTid;
inline constexpr AllRows<SeasonLowData::SeasonInfoList> GetSeasonInfoList;
// The last season that has begun by then.
Row<SeasonLowData::SeasonInfo> GetSeasonInfoByDateTime(DateTime dateTime);

inline constexpr AllRows<ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfoList> GetContentsMenuInfoList;
extern const FirstBy<ContentsMenuOpenInfoLowData::UpdateContentsMenuPreInfoInfo, uint32_t>
    GetUpdateContentsMenuPreInfoInfo;  // ContentsFlag

inline constexpr ById<MailLowData::MailInfoInfoList> GetMailInfo;

}  // namespace halvard::LowDataMgr
