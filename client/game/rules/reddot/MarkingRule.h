#pragma once

// The base of rules that mark single things, and with any of them their bound badges:
//
//     void UpdateAction(ERedDotPoints, uint64_t) override { show({{HUD_ENCHANT_AWAKEN, gsn}}); }

#include <set>
#include <utility>

#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {

class MarkingRule : public RedDotEventBase {
public:
    void Clear() override {
        marks_.clear();
        RedDotEventBase::Clear();
    }
    void InitAction() override { UpdateAction(NONE, 0); }

protected:
    using Marks = std::set<std::pair<ERedDotPoints, uint64_t>>;

    // In place of those before. The bound badges stay dark while the player cannot get there.
    void show(Marks marks, bool isReachable = true) {
        const Marks before = std::exchange(marks_, std::move(marks));
        for (const auto& [point, id] : before)
            if (!marks_.contains({point, id})) RedDotManager::UpdateRedDotPoint(EventType, point, id, false);
        for (const auto& [point, id] : marks_)
            if (!before.contains({point, id})) RedDotManager::UpdateRedDotPoint(EventType, point, id, true);
        UpdateBindingList(showsAny() && isReachable);
    }
    // To those before.
    void add(std::initializer_list<Marks::value_type> marks) {
        for (const auto& [point, id] : marks)
            if (marks_.emplace(point, id).second)
                RedDotManager::UpdateRedDotPoint(EventType, point, id, true);
        UpdateBindingList(true);
    }
    bool showsAny() const { return !marks_.empty(); }
    bool shows(ERedDotPoints point, uint64_t id) const { return marks_.contains({point, id}); }

private:
    Marks marks_;
};

}  // namespace halvard
