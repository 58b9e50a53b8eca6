/*
 * Declares the popup on a boss's skills and drops, and the row for one skill. The caller passes
 * Arguments to Opened, which fills both pages.
 */
#pragma once

// The skills of a boss, and what it drops.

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
    struct Arguments {
        // May be empty; the popup then opens without a name or skills.
        Row<MonsterLowData::MonsterInfo> boss = {};
        // Opens on the drops and takes the skills tab away.
        bool onlyRewards = false;
    };

    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<Label> NameLabel;
    Ref<UIToggleTab> Tabs;
    std::vector<Ref<SceneObject>> Pages;
    Ref<UISimpleList> SkillList;
    Ref<CoreDropList> RewardList;
    FIELDS(FieldBossRewardPanel, CloseButton, CloseButton2, NameLabel, Tabs, Pages, SkillList, RewardList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // The values are indexes into Pages, so a new tab needs its page at the same position.
    enum Tab { Skills, Rewards };
    void SetActiveTab(int32_t tab);
};

}  // namespace halvard
