/*
 * Reads dates from texts and table numbers and compares them with the server's time. The checks
 * take the present from serverTime, and most read their text with GetDate, which turns an
 * unreadable one into a default DateTime. Those that must tell unreadable texts apart call
 * DateTime::parse themselves.
 */
#include "client/game/rules/time/Dates.h"

#include "client/game/store/NetData.h"
#include "client/net/protocol/RecordRules.h"

namespace halvard {

DateTime UILogic::serverTime() {
    const auto net = NetData::instance();
    // Without NetData the device's own clock stands in.
    return net ? net->ServerTime() : DateTime::now();
}

DateTime UILogic::GetDate(std::string_view text) {
    return DateTime::parse(text).value_or(DateTime());
}

DateTime UILogic::ConvertTableTime(uint32_t ApplyTime) {
    if (ApplyTime == 0) return {};
    // The number is read as hhmmss: 93015 gives 32400 + 1800 + 15 seconds, which is 09:30:15
    // today. As 0 means no time, midnight cannot be written that way.
    const uint32_t seconds = ApplyTime / 10000 * 3600 + ApplyTime / 100 % 100 * 60 + ApplyTime % 100;
    return serverTime().date() + TimeSpan::fromSeconds(seconds);
}

bool UILogic::IsDateYear1970(std::string_view text) {
    return isUnset(GetDate(text));
}

bool UILogic::ExpireCheck(std::string_view text) {
    const DateTime date = GetDate(text);
    // An unset date never expires.
    return isUnset(date) || date >= serverTime();
}

bool UILogic::IsValidEndDate(std::string_view text) {
    return GetDate(text) > serverTime();
}

bool UILogic::IsDateRemainTime(std::string_view text) {
    const auto date = DateTime::parse(text);
    // An unreadable date counts as time remaining.
    return !date || *date > serverTime();
}

bool UILogic::GetDateCheck_Day(std::string_view text) {
    return GetDate(text).day() == serverTime().day();
}

bool UILogic::IsDateCheck_Day(std::string_view text) {
    // True for yesterday at 23:59, false from today's midnight on.
    return GetDate(text) < serverTime().date();
}

bool UILogic::IsVaildDate(std::string_view InStartDateTime, int64_t InAddSecond) {
    return lasts(InStartDateTime, InAddSecond, serverTime());
}

UILogic::TimeLeft UILogic::GetDiffTime(std::string_view sDate, std::string_view eDate) {
    const auto start = DateTime::parse(sDate), end = DateTime::parse(eDate);
    if (!start || !end) return {};
    // From 10:00 to 12:00, at 11:30, this gives 1800 seconds left of 7200. The first value turns
    // negative after the end.
    return {(*end - serverTime()).totalSeconds(), (*end - *start).totalSeconds()};
}

}  // namespace halvard
