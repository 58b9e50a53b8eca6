#pragma once

#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

// Names the war while the hall opens.
struct UIFightBattleTitlePanel_New : Component {
    void Init(const Action<>& shown) { shown(); }
};

}  // namespace halvard
