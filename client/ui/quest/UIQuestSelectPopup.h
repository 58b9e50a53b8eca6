#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// Offers a quest, or its reward. Arguments: quest, state, mission slot.
class UIQuestSelectPopup : public UIBasePanel {
public:
    enum class eState { Accept, GetReward };

    uint32_t QuestTid = 0;
    eState CurrentState = eState::Accept;
};

}  // namespace halvard
