/*
 * Keeps one removal action per event name, refuses a second, and empties the map before RemoveAll
 * runs them.
 */
#include "client/base/EventListner.h"

namespace halvard {

void EventListnerContainer::keep(std::string_view id, Action<> remove) {
    if (!ActionDic.emplace(id, std::move(remove)).second)
        throw std::invalid_argument("There is already a handler for " + std::string(id));
}

void EventListnerContainer::RemoveAll() {
    for (const auto& [id, remove] : std::exchange(ActionDic, {})) remove();
}

}  // namespace halvard
