#include "client/base/EventListner.h"

namespace halvard {

void EventListnerContainer::Add(const std::string& id, EventListner::Handler1 act) {
    if (!ActionDic.emplace(id, act).second)
        throw std::invalid_argument("There is already a handler for " + id);
    EventListner::instance().RegisterListner(id, std::move(act));
}

void EventListnerContainer::Remove(const std::string& id) {
    auto found = ActionDic.find(id);
    if (found == ActionDic.end()) return;
    EventListner::instance().RemoveEvent(id, found->second);
    ActionDic.erase(found);
}

void EventListnerContainer::RemoveAll() {
    for (const auto& [id, act] : ActionDic) EventListner::instance().RemoveEvent(id, act);
    ActionDic.clear();
}

}  // namespace halvard
