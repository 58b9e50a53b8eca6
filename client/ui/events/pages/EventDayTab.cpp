/*
 * Builds the day tabs of an event on top of UIDynamicTab and switches the padlock on each.
 */
#include "client/ui/events/pages/EventDayTab.h"

#include "client/data/Locale.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(EventDayTab)
HINTS(EventDayTab,
      cells("ItemGrid",
            part("ItemPrefab")
                .width(84)
                .holding({icon("LockSprite", theme::padlock, 20).at(Pivot::TopRight, 1).hidden()}),
            0)
          .gap(4))

void EventDayTab::ShowDays(const std::vector<uint32_t>& days, Action<int32_t> click) {
    constexpr uint32_t dayText = 10005831;
    std::vector<std::string> names;
    for (uint32_t day : days) names.push_back(GetLocale(dayText, day));
    InitDefault(names, std::move(click));
}

// Call it after ShowDays, which makes the tabs. The place counts from 0 in the list given there
// and is not the day's number: with days 3, 4 and 5, day 4 is at place 1.
void EventDayTab::ShowLock(size_t place, bool isLocked) {
    GetItemList().at(place)->object()->child("LockSprite")->setActive(isLocked);
}

}  // namespace halvard
