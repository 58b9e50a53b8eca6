/*
 * Finds the first reset after a date and, from that, whether a counter last touched then has run
 * out. GetResetTime only calculates; the other functions compare its result with the server's
 * clock. The three OnInit functions go through records in the stores and set run-out counters to
 * zero in place.
 */
#include "client/game/rules/time/ResetTimes.h"

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/MakingStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/making.h"

namespace halvard {

DateTime UILogic::GetResetTime(DateTime date, ResetCycle cycle, uint32_t day, uint32_t hour) {
    const TimeSpan time{hour * TimeSpan::perHour};
    // A date exactly on the reset hour counts as past, so the result is always later than the
    // date: at hour 5, 04:59 gives 05:00 today, but 05:00 gives 05:00 tomorrow.
    const bool isPast = date.timeOfDay() >= time;
    if (cycle == ResetCycle::Monthly)
        return DateTime(date.year(), date.month() + (date.day() > 1 || isPast), 1) + time;
    if (cycle == ResetCycle::Daily) return date.date() + TimeSpan::fromDays(isPast) + time;
    if (cycle != ResetCycle::Weekly || day == 0) return {};
    // Day 7 becomes 0 for Sunday, and the added 7 keeps the difference from going negative. From a
    // Wednesday to day 1: (1 - 3 + 7) % 7 = 5 days.
    const int days = (int(day % 7) - date.dayOfWeek() + 7) % 7;
    return date.date() + TimeSpan::fromDays(days == 0 && isPast ? 7 : days) + time;
}

bool UILogic::IsDateCheckHour(int32_t inHourTime, DateTime date) {
    return isUnset(date) || GetResetTime(date, ResetCycle::Daily, 0, inHourTime) <= serverTime();
}

bool UILogic::IsDateCheckHour(int32_t inHourTime, std::string_view inDate) {
    const auto date = DateTime::parse(inDate);
    return date && IsDateCheckHour(inHourTime, *date);
}

bool UILogic::IsServerTimeCurrentDay(DateTime date) {
    // Two moments share a day if their next reset is the same. With reset hour 5, 06:00 on the 1st
    // and 04:00 on the 2nd both give 05:00 on the 2nd.
    const auto endOfDay = [](DateTime of) {
        return GetResetTime(of, ResetCycle::Daily, 0, TimeMgr::ResetTimeH());
    };
    return endOfDay(date) == endOfDay(serverTime());
}

bool UILogic::isInitMakingItemCount(uint32_t ItemTid, std::string_view LastBuyDt) {
    constexpr uint32_t weekdayOfReset = 8011;
    const auto recipe = LowDataMgr::GetMakeItemInfoInfo(ItemTid);
    if (!recipe || ResetCycle(recipe->ResetCycle) == ResetCycle::Never) return false;
    // An unreadable date becomes the year 1 here and so counts as reset, unlike in
    // IsDateCheckHour.
    return GetResetTime(GetDate(LastBuyDt), ResetCycle(recipe->ResetCycle),
                        uint32_t(LowDataMgr::GetConfigValue(weekdayOfReset)),
                        recipe->ResetTime) < serverTime();
}

void UILogic::OnInitMakingItemLimitNetData() {
    const auto reset = [](const auto& limits) {
        for (const auto& limit : limits) {
            if (!isInitMakingItemCount(limit->production_id, limit->last_production_dt)) continue;
            limit->production_cnt = 0;
            limit->last_production_dt = unsetDate;
        }
    };
    const auto making = MakingStore::instance();
    reset(making->MakingItemChannelLimitInfos);
    reset(making->MakingItemUnitLimitInfos);
    reset(making->MakingItemWorldLimitInfos);
}

void UILogic::OnInitMessageSendNetData() {
    const auto letters = MailStore::instance()->m_UnitMessageLimitInfo;
    if (IsDateCheckHour(TimeMgr::ResetTimeH(), letters->LastUpdateDT))
        letters->TodaySendCnt = letters->TodayGuildSendCnt = 0;
}

void UILogic::OnInitFriendDeleteCntNetdata() {
    const auto friends = FriendStore::instance()->FriendInfoDatainfo;
    if (IsDateCheckHour(TimeMgr::ResetTimeH(), friends->LastDeleteDT)) friends->TodayDeleteCnt = 0;
}

}  // namespace halvard
