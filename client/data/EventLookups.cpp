/*
 * Builds the event, attendance and menu lookups over columns of their tables, and finds the season
 * for a given moment. For that, the start date and hour of a season row become one DateTime, and
 * rows without a usable start are passed over.
 */
#include "client/data/EventLookups.h"

#include "client/data/tables/AttendanceLowData.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/data/tables/EventLowData.h"
#include "client/data/tables/SeasonLowData.h"

namespace halvard::LowDataMgr {

using namespace AttendanceLowData;
using namespace ContentsMenuOpenInfoLowData;
using namespace EventLowData;
using namespace SeasonLowData;

const FirstBy<EventInfo, uint32_t> GetEventInfo_EventType(EventInfoList, &EventInfo::EventType);
const RowsBy<EventInfo, uint32_t> GetEventInfoByGroup(EventInfoList, &EventInfo::EventGroup);
const RowsBy<AttendanceGroupInfo, uint32_t> GetAttendanceGroupList(AttendanceGroupInfoList,
                                                                   &AttendanceGroupInfo::AttendanceGroup);
const FirstBy<UpdateContentsMenuPreInfoInfo, uint32_t> GetUpdateContentsMenuPreInfoInfo(
    UpdateContentsMenuPreInfoInfoList, &UpdateContentsMenuPreInfoInfo::ContentsFlag);

// Nothing for a date that does not exist.
static std::optional<DateTime> startOf(const SeasonInfo& season) {
    const auto date = season.StartDate.ids();
    auto within = [](uint32_t number, uint32_t most) { return number >= 1 && number <= most; };
    if (date.size() < 3 || !within(date[0], 9999) || !within(date[1], 12) || !within(date[2], 31)) return {};
    const DateTime day{int(date[0]), int(date[1]), int(date[2])};
    // A date such as 2023, 2, 30 passes the bounds above; it is dropped here because the day read
    // back differs. StartTime is an hour from 0 to 23.
    if (uint32_t(day.day()) != date[2] || season.StartTime >= 24) return {};
    return day + TimeSpan{int64_t(season.StartTime) * TimeSpan::perHour};
}

Row<SeasonInfo> GetSeasonInfoByDateTime(DateTime dateTime) {
    Row<SeasonInfo> current;
    // The last match in table order wins, not the latest start, so the sheet must list seasons by
    // rising start. If none has begun, the row stays empty.
    for (auto season : SeasonInfoList)
        if (auto start = startOf(*season); start && *start <= dateTime) current = season;
    return current;
}

}  // namespace halvard::LowDataMgr
