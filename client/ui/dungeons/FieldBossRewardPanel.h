#pragma once

// The skills of a boss, and what it drops. It is opened without arguments, and then told of the boss.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CoreDropList;
class Label;
class Sprite;
class UISimpleList;
class UIToggleTab;

class FieldBossSkillItem : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel, ContentsLabel;
    FIELDS(FieldBossSkillItem, IconSprite, NameLabel, ContentsLabel)

    void OnInit(uint32_t skillTid);
};

class FieldBossRewardPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<Label> NameLabel;
    Ref<UIToggleTab> Tabs;
    std::vector<Ref<SceneObject>> Pages;
    Ref<UISimpleList> SkillList;
    Ref<CoreDropList> RewardList;
    FIELDS(FieldBossRewardPanel, CloseButton, CloseButton2, NameLabel, Tabs, Pages, SkillList, RewardList)

    void OnInit(Row<MonsterLowData::MonsterInfo> boss);
    void OnInitRaid(Row<StageLowData::DungeonInfoInfo> dungeon);  // only the drops of its boss

    void Init() override;

private:
    enum Tab { Skills, Rewards };
    void Show(Row<MonsterLowData::MonsterInfo> boss, Tab tab);
    void SetActiveTab(int32_t tab);
};

}  // namespace halvard
