#pragma once

// The speech with which a quest begins. At its end the quest counts as accepted.

#include "client/ui/quests/SpeechPanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class UIQuestDirectPanel : public SpeechPanel {
public:
    struct Arguments {
        uint32_t lines = 0;  // their group
        uint32_t quest = 0;  // 0 for none
    };

    void Opened(const Arguments& asked);

private:
    void finish() override;
    Routine CastingCheck();

    uint32_t QuestTid = 0;
    RoutineHandle castingCheck_;
};

}  // namespace halvard
