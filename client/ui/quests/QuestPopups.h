#pragma once

// Popups of quests that can be accepted or are done. Each is offered once to a character on this device.

#include "client/ui/quests/UIQuestSelectPopup.h"

namespace halvard::UIMgr {

struct QueueData {
    uint32_t QuestTid = 0;
    UIQuestSelectPopup::eState PanelState{};
    uint32_t MissionSlotId = 0;
    PrevReturnType PanelType = PrevReturnType::None;
};

// Shows it when no other such popup is open: a reward only if the quest ends with talking to somebody, and an
// offer only right after such a reward.
void AddQueueQuest(const QueueData& inData);

}  // namespace halvard::UIMgr
