/*
 * Lists quests in a scrolling grid, one row per quest with its text, progress and rewards.
 * UIQuestGroup_Rewards asks find() which quests belong to it, and each derived tab answers from
 * its own rule. UIQuestPanel drives the groups through Init() and then Refresh().
 */
#pragma once

// The tabs of achievements and of daily missions: lists of quests whose reward is taken right there.

#include "client/game/rules/quests/RewardQuests.h"
#include "client/ui/quests/UIQuestPanel.h"

namespace halvard {

class Bar;
class Grid;
class Label;
class ScrollView;
class UIPaging;
class UISimpleList;

class UIQuestGroup_RewardItem : public Component {
public:
    Ref<Label> TitleLabel, DescLabel, ProgressValueLabel;
    Ref<Bar> ProgressSlider;
    Ref<UISimpleList> RewardList;
    Ref<SceneObject> GetRewardButton, NoRewardObject, IsGetRewardObject;  // one of them shows
    FIELDS(UIQuestGroup_RewardItem, TitleLabel, DescLabel, ProgressValueLabel, ProgressSlider, RewardList,
           GetRewardButton, NoRewardObject, IsGetRewardObject)

    void SetData(const RewardQuest& data);

private:
    // The row's own copy, because the vector that find() returns by value does not outlive its
    // caller.
    RewardQuest data_;
};

class UIQuestGroup_Rewards : public UIQuestGroup_Base {
public:
    Ref<ScrollView> ScrollPanel;
    // The type is qualified because the member has the same name and hides it inside the class.
    Ref<halvard::Grid> Grid;
    FIELDS(UIQuestGroup_Rewards, ScrollPanel, Grid)

    void Init() override;
    void Refresh() override;

protected:
    // The step a tab has to supply. Each call returns a separate list, so a caller may change or
    // keep it.
    virtual std::vector<RewardQuest> find() const = 0;

private:
    Ref<UIPaging> list_;
};

class UIQuestGroup_Achieve : public UIQuestGroup_Rewards {
protected:
    std::vector<RewardQuest> find() const override { return openAchievements(); }
};

class UIQuestGroup_DailyMission : public UIQuestGroup_Rewards {
public:
    void Init() override;

protected:
    std::vector<RewardQuest> find() const override { return dailyMissions(); }

private:
    void UpdateTime(int32_t hour);
};

}  // namespace halvard
