#pragma once

// Somebody speaks, line by line: the base of a quest's opening and of the talk with an NPC. A tap or the back
// key asks for the next line.

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Picture;

class SpeechPanel : public UIBasePanel {
public:
    Ref<SceneObject> NextButton, NextSprite, SkipButton;
    Ref<Label> NpcNameLabel, NpcJobLabel, NpcTalkLabel;
    Ref<Picture> NpcTexture;
    FIELDS(SpeechPanel, NextButton, NextSprite, SkipButton, NpcNameLabel, NpcJobLabel, NpcTalkLabel,
           NpcTexture)

    void Init() override;
    PrevReturnType Prev() override;

protected:
    bool speak(Rows<QuestLowData::DirectInfo> lines);  // false if there is none
    virtual void finish() = 0;                         // after the last line, or when the player skips it

    bool changesSpeaker_ = false;  // by the names of the lines; otherwise the first speaks them all

private:
    void Next();
    void showNextLine();
    void showSpeaker(const QuestLowData::DirectInfo& line);

    Rows<QuestLowData::DirectInfo> DirectInfos;
    size_t shown_ = 0;      // of them, the one on the screen too
    double nextClick_ = 0;  // before that time presses do not count
};

}  // namespace halvard
