#pragma once

// What an NPC says when a quest sends the character to it.

#include "client/ui/quests/SpeechPanel.h"

namespace halvard {

// Arguments: the NPC's id (uint32_t), and an Action<bool> that hears whether the talk has come to its end.
class UINpcTalkPanel : public SpeechPanel {
public:
    UINpcTalkPanel() { changesSpeaker_ = true; }

    void LateInit() override;

private:
    void finish() override;
    void leave(bool hasTalked);

    uint32_t NpcTid = 0;
    Action<bool> NPCEventCallBack;
};

}  // namespace halvard
