/*
 * Picks the event banners to show today and keeps one preference for each character and banner
 * that tells whether it is hidden. ofToday lets beginDay undo the hiding before it filters, so
 * what was hidden yesterday is back in the list at the first call of a new day.
 */
#include "client/game/rules/shop/EventBanners.h"

#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

std::string flagOf(uint32_t banner) {
    return formatText("CashEventPopupTodayShow_{0}_{1}", *NetData::instance()->MainUserInfo->Cuid, banner);
}

// Hidden banners come back with the date, and once more in the hour in which the game's day begins.
void beginDay(const std::vector<EventBanners::Banner>& banners) {
    const std::string key =
        formatText("CashEventPopupTodayShowInitTime_{0}", *NetData::instance()->MainUserInfo->Cuid);
    const DateTime last = UILogic::GetDate(preferences().getText(key)), now = UILogic::serverTime();
    const int reset = TimeMgr::ResetTimeH();
    // With a reset hour of 5, a stored time of 03:00 and a present one of 06:00 on the same date
    // mean a new day, while 06:00 and 09:00 do not. The stored time moves only when a day begins,
    // not at each call.
    const bool isAnotherDay = last.date() != now.date() || (now.hour() >= reset && last.hour() < reset);
    if (!isAnotherDay) return;
    for (auto banner : banners) EventBanners::setShown(banner->TID, true);
    preferences().setText(key, now.text());
}

}  // namespace

std::vector<EventBanners::Banner> EventBanners::ofToday() {
    auto banners = LowDataMgr::GetEventPopupInfoList();
    if (banners.empty()) return banners;
    beginDay(banners);
    std::erase_if(banners, [](auto banner) { return preferences().getText(flagOf(banner->TID)) == "False"; });
    return banners;
}

void EventBanners::setShown(uint32_t banner, bool isShown) {
    preferences().setText(flagOf(banner), isShown ? "True" : "False");
}

}  // namespace halvard
