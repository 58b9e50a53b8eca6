#pragma once

#include "engine/core/Action.h"
#include "engine/core/Component.h"

namespace halvard {

// Names the war while the hall opens.
struct UIFightBattleTitlePanel_New : Component {
    void Init(const Action<>& shown) { shown(); }
};

}  // namespace halvard
