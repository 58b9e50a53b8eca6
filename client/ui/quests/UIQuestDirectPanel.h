#pragma once

// The speech with which a quest begins.

#include "client/ui/quests/SpeechPanel.h"

namespace halvard {

// Arguments: the group of its lines, and the quest; 0 for none. At its end the quest counts as accepted.
class UIQuestDirectPanel : public SpeechPanel {
public:
    void LateInit() override;

private:
    void finish() override;
    Routine CastingCheck();

    uint32_t QuestTid = 0;
    RoutineHandle castingCheck_;
};

}  // namespace halvard
