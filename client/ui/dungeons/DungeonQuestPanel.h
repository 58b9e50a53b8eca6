#pragma once

// The quests that the floors of a dungeon give, those that are done first.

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
    struct Arguments {
        uint32_t stageGroup = 0;
    };

    Ref<SceneObject> CloseButton;
    Ref<UISimpleList> QuestList;
    FIELDS(DungeonQuestPanel, CloseButton, QuestList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Refresh();

    uint32_t stageGroup_ = 0;
};

}  // namespace halvard
