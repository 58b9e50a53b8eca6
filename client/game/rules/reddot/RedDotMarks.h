#pragma once

// The marks on all badges, and who listens to each. The rest of the client goes through RedDotManager.

#include <unordered_map>
#include <vector>

#include "client/base/Singletons.h"
#include "client/services/RedDots.h"
#include "engine/objects/Action.h"

namespace halvard {

struct RedDotMarks : Singleton<RedDotMarks> {
    struct Key {
        ERedDotPoints point;
        uint64_t id;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const noexcept {
            return size_t(key.id * 1021 + uint64_t(key.point));
        }
    };

    std::unordered_map<Key, uint64_t, Hash> RedDotPointDic;  // a bit for each event; never 0
    std::unordered_map<Key, std::vector<Action<>>, Hash> EventMap;

    void darken();  // removes all marks, and tells the listeners of those badges
};

}  // namespace halvard
