/*
 * Answers questions of time about an item from its table row and the server's clock. Cooldowns are
 * kept under an id that coolTimeIdOf picks, so items of one group find the same entry.
 */
#include "client/game/rules/items/ItemTimes.h"

#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/Dates.h"

namespace halvard {

uint32_t UILogic::coolTimeIdOf(Row<ItemLowData::ItemInfoInfo> item) {
    constexpr uint8_t perGroup = 2;
    if (!item) return 0;
    return item->CoolTimeManagementType == perGroup ? item->CoolTimeGroup : item->TID;
}

const CoolTimeData* UILogic::coolTimeOf(Row<ItemLowData::ItemInfoInfo> item) {
    return item ? GlobalData::instance().CoolTimeData.GetItemCooltimeData(coolTimeIdOf(item)) : nullptr;
}

std::string UILogic::expiryText(DateTime expiry) {
    constexpr uint32_t secondsText = 10000106;
    constexpr std::pair<int64_t, uint32_t> units[] = {{86400, 10000109}, {3600, 10000108}, {60, 10000107}};
    const double left = (expiry - serverTime()).totalSeconds();
    // Tested before the casts below, which cut toward zero and would turn -0.5 into 0 seconds
    // left.
    if (left < 0) return GetLocale(texts::expired);
    // The units run from large to small and the first that fits wins, rounded down: 90000 seconds
    // give 1 of the 86400 unit, and 45 fit none and are told in seconds.
    for (auto [length, text] : units)
        if (int64_t(left) >= length) return GetLocale(text, int64_t(left) / length);
    return GetLocale(secondsText, int64_t(left));
}

bool UILogic::isExpiredEndDate(Row<ItemLowData::ItemInfoInfo> item) {
    return item && !isNoDate(item->UseEndDate) && GetDate(item->UseEndDate) < serverTime();
}

}  // namespace halvard
