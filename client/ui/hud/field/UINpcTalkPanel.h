#pragma once

// What an NPC says when a quest sends the character to it.

#include "client/data/tables/Forward.h"
#include "client/ui/frame/UIBasePanel.h"
#include "engine/core/Rec.h"

namespace halvard {

class Label;
class Picture;
class Typewriter;

// Arguments: the NPC's id (uint32_t), and an Action<bool> that hears whether the talk has come to its end.
class UINpcTalkPanel : public UIBasePanel {
public:
    Ref<SceneObject> NextButton, NextSprite, SkipButton;
    Ref<Label> NpcNameLabel, NpcJobLabel, NpcTalkLabel;
    Ref<Picture> NpcTexture;
    FIELDS(UINpcTalkPanel, NextButton, NextSprite, SkipButton, NpcNameLabel, NpcJobLabel, NpcTalkLabel,
           NpcTexture)

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override;

private:
    void Next();
    void showNextLine();
    void finish();
    void leave(bool hasTalked);

    uint32_t NpcTid = 0;
    Action<bool> NPCEventCallBack;
    std::vector<Row<QuestLowData::DirectInfo>> DirectInfos;  // those to come, the next one last
    double nextClick_ = 0;
};

}  // namespace halvard
