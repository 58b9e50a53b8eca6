#pragma once

// The quests that the floors of a dungeon give, those that are done first. It is opened without arguments,
// and then told of the floors.

#include "client/ui/quests/UIQuestGroup_Rewards.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class DungeonQuestItem : public UIQuestGroup_RewardItem {
public:
    struct Data {
        RewardQuest quest;
        Row<StageLowData::StageInfoInfo> floor;  // that gives it
    };
    void SetData(const Data& data);
};

class DungeonQuestPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    Ref<UISimpleList> QuestList;
    FIELDS(DungeonQuestPanel, CloseButton, QuestList)

    void InitDungeonQuestInfo(uint32_t stageGroup);

    void Init() override;

private:
    void Refresh() { InitDungeonQuestInfo(stageGroup_); }

    uint32_t stageGroup_ = 0;
};

}  // namespace halvard
