#pragma once

// What an NPC says when a quest sends the character to it.

#include "client/ui/quests/SpeechPanel.h"

namespace halvard {

class UINpcTalkPanel : public SpeechPanel {
public:
    struct Arguments {
        uint32_t npc = 0;
        Action<bool> talked = {};  // whether the talk has come to its end
    };

    UINpcTalkPanel() { changesSpeaker_ = true; }

    void Opened(const Arguments& asked);

private:
    void finish() override;
    void leave(bool hasTalked);

    uint32_t NpcTid = 0;
    Action<bool> NPCEventCallBack;
};

}  // namespace halvard
