#pragma once

// The way to a network of advertisements that players watch for rewards, on devices that have one. It knows a
// product by its advertisement unit, and tells ADJustMgr what each showing has earned.

#include <functional>
#include <string>

#include "engine/objects/Action.h"

namespace halvard {

enum class AdOutcome { NotShown, Closed, Rewarded };  // closed too early, or watched to its end

struct AdNetwork {
    Action<const std::string&> load;  // may take a while, or fail; doing it again does no harm
    std::function<bool(const std::string&)> isLoaded;
    Action<const std::string&, Action<AdOutcome>> show;  // covers the client until it answers
};

}  // namespace halvard
