/*
 * Lowers the price of enchanting by the first listed event of the right type; without one the
 * price stays as it is. Later events are not added to it.
 */
#include "client/game/rules/runes/RunePrices.h"

#include <algorithm>
#include <cmath>

#include "client/data/EventLookups.h"
#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/game/store/EventStore.h"

namespace halvard {

uint32_t UIMgr::GetRuneEnchantHotTimeResultCost(uint32_t defaultCost) {
    return GetRuneEnchantHotTimeResultCost(defaultCost, EventStore::instance()->HotTimeEventList);
}

uint32_t UIMgr::GetRuneEnchantHotTimeResultCost(uint32_t defaultCost,
                                                const std::vector<uint32_t>& bonusHours) {
    constexpr uint32_t cheaperRunes = 4;
    constexpr uint64_t whole = 10'000'000;  // rates are exact to seven digits
    for (uint32_t tid : bonusHours) {
        auto event = LowDataMgr::GetHotTimeEventScheduleInfo(tid);
        if (!event || event->EventType != cheaperRunes) continue;
        // Whole numbers keep float errors out of the price: a rate of 0.3 becomes 3,000,000, so
        // 1000 costs 1000 * 7,000,000 / 10,000,000 = 700. Fractions of the result are dropped.
        const auto saved =
            uint64_t(std::llround(std::clamp(event->EventValueRate, 0.0f, 1.0f) * float(whole)));
        return uint32_t(defaultCost * (whole - saved) / whole);
    }
    return defaultCost;
}

}  // namespace halvard
