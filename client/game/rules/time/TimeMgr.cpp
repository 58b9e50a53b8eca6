/*
 * Runs one routine that wakes every five seconds, calls the named alarms, counts towards the
 * minute alarm and then compares the server's clock with the last look. Whatever hour, day or week
 * began between the two looks is handled once. TimeMgrInit must set the first look, or the
 * comparison would start from the earliest date.
 */
#include "client/game/rules/time/TimeMgr.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/DailyReset.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

constexpr float kPause = 5;  // seconds
constexpr uint32_t kMonday = 1;

// Whole lengths since the start of the calendar; two moments lie in the same hour if their counts
// are equal.
int64_t countOf(int64_t length, DateTime moment) {
    return moment.ticks / length;
}

// Each hour of the day at most once, however long ago the last look was.
void tellHours(DateTime lastLook, DateTime now) {
    const int64_t hour = countOf(TimeSpan::perHour, now);
    // From 22:10 to 01:05 this fires 23, 0 and 1. After three days it fires only the last 24
    // hours.
    for (int64_t h = std::max(countOf(TimeSpan::perHour, lastLook), hour - 24) + 1; h <= hour; ++h)
        fire(UpdateTimeEvent, int32_t(h % 24));
}

}  // namespace

void TimeMgr::TimeMgrInit() {
    lastLook_ = NetData::instance()->ServerTime();
    // A further login only moves the last look; the running routine goes on.
    if (watch_.done()) watch_ = start(Watch());
}

int32_t TimeMgr::ResetTimeH() {
    return int32_t(LowDataMgr::GetConfigValue(800, 5));
}

void TimeMgr::AddTimeAlarmEvent(const std::string& name, Action<> CallBack) {
    TimeAlarmEvents.insert_or_assign(name, std::move(CallBack));
}

void TimeMgr::RemoveTimeAlarmEvent(std::string_view name) {
    if (auto found = TimeAlarmEvents.find(name); found != TimeAlarmEvents.end()) TimeAlarmEvents.erase(found);
}

void TimeMgr::AddCoreSightAddItemInfo(Action<bool> CallBack) {
    CoreSightTimeAlarmAction = std::move(CallBack);
    CoreSightAddRefeatSec = 0;
    isCallBackMethodA = true;
}

void TimeMgr::CallCurrentCoreSightAlarmCallBack() const {
    const auto alarm = CoreSightTimeAlarmAction;  // it may put another one in its place
    alarm(isCallBackMethodA);
}

Routine TimeMgr::Watch() {
    for (;;) {
        co_await seconds(kPause);
        const auto alarms = TimeAlarmEvents;  // an alarm may add and remove others
        for (const auto& [name, alarm] : alarms) guarded(this, alarm);
        guarded(this, [this] { CountMinute(); });
        guarded(this, [this] { Look(); });
    }
}

void TimeMgr::CountMinute() {
    CoreSightAddRefeatSec += kPause;
    if (CoreSightAddRefeatSec < 60) return;
    CoreSightAddRefeatSec = 0;
    const auto alarm = CoreSightTimeAlarmAction;
    // The flag is turned before the call, so an alarm that registers a successor leaves it at
    // true.
    alarm(std::exchange(isCallBackMethodA, !isCallBackMethodA));
}

void TimeMgr::Look() {
    if (NetData::instance()->MainUserInfo->Cuid == 0) return;  // a logout forgets the server's time
    const DateTime now = NetData::instance()->ServerTime();
    // A clock that is set back a little must not begin the same hour twice.
    if (now < lastLook_ && lastLook_.ticks - now.ticks < TimeSpan::perHour) return;
    // A clock set back by an hour or more gets this far and becomes the new base; tellHours then
    // has nothing to fire.
    const DateTime last = std::exchange(lastLook_, now);
    const uint32_t hour = uint32_t(ResetTimeH());
    if (countOf(TimeSpan::perHour, last) != countOf(TimeSpan::perHour, now)) beginHour();
    // The first reset after the last look has been reached, so at least one lies between. Several
    // missed weeks still begin only one.
    if (UILogic::GetResetTime(last, ResetCycle::Weekly, kMonday, hour) <= now) beginWeek();
    if (UILogic::GetResetTime(last, ResetCycle::Daily, 0, hour) <= now) beginDay();
    tellHours(last, now);

    constexpr int64_t fiveMinutes = 5 * TimeSpan::perMinute;
    // Compares marks on the clock, not time elapsed: 12:04:58 and 12:05:03 lie on either side of
    // one.
    if (countOf(fiveMinutes, last) != countOf(fiveMinutes, now))
        RedDotManager::UpdateEvent(ERedDotEvents::MAIL_GET, {}, 0);
}

bool TimeMgr::isInitShopBuyCount(uint32_t product_Id, std::string_view LastBuyDt) {
    const auto product = LowDataMgr::GetShopInfoInfo(product_Id);
    if (!product || product->BuyResetCycle == 0) return false;
    const DateTime reset = UILogic::GetResetTime(
        DateTime::parse(LastBuyDt).value_or(DateTime()), ResetCycle(product->BuyResetCycle),
        uint32_t(LowDataMgr::GetConfigValue(8011, kMonday)), product->BuyResetTime);
    return reset < NetData::instance()->ServerTime();
}

}  // namespace halvard
