#pragma once

// The speech with which a quest begins, line by line.

#include "client/data/Sheet.h"
#include "client/data/tables/Forward.h"
#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Picture;

// Arguments: the group of its lines, and the quest; 0 for none. At its end the quest counts as accepted.
class UIQuestDirectPanel : public UIBasePanel {
public:
    Ref<SceneObject> NextButton, NextButton2, SkipButton;
    Ref<Label> NpcNameLabel, NpcTalkLabel;
    Ref<Picture> NpcTexture;
    FIELDS(UIQuestDirectPanel, NextButton, NextButton2, SkipButton, NpcNameLabel, NpcTalkLabel, NpcTexture)

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override;

private:
    void OnEventNextButton();
    void ShowNextLine();
    void ShowSpeaker(const QuestLowData::DirectInfo& line);
    void DirectEnd();
    Routine CastingCheck();

    Rows<QuestLowData::DirectInfo> DirectInfos;
    size_t shown_ = 0;  // of them, the one on the screen too
    uint32_t QuestTid = 0;
    double nextClick_ = 0;  // before that time presses do not count
    RoutineHandle castingCheck_;
};

}  // namespace halvard
