/*
 * Takes either a quest with its kind or, for PlainList, ready icon data in items.
 * UIQuestGroup_Rewards.cpp opens it with a quest and a kind once the server reports that a claim
 * succeeded.
 */
#pragma once

// Celebrates rewards that were received.

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class ParticleSystem;
class UISimpleList;

class UIAchieveRewardPopup : public UIBasePanel {
public:
    // The opener chooses the kind: takeReward passes DailyMission for quest types from
    // Daily_Normal on and Achievement for the rest.
    enum Kind { Achievement, DailyMission, PlainList };
    struct Arguments {
        uint32_t quest = 0;
        Kind kind = Achievement;
        std::vector<UIItemIcon::Data> items = {};  // of a plain list, which has no quest
    };

    Ref<Label> PanelTypeLabel, TitleLabel, DescLabel;
    Ref<Widget> Frame;
    Ref<SceneObject> ConfirmButton;
    Ref<UISimpleList> RewardList;
    std::vector<Ref<ParticleSystem>> EffectArr;
    FIELDS(UIAchieveRewardPopup, PanelTypeLabel, TitleLabel, DescLabel, Frame, ConfirmButton, RewardList,
           EffectArr)

    void Init() override;
    void Opened(const Arguments& asked);

protected:
    void CreateRewardItems(const std::vector<UIItemIcon::Data>& items);
    void Celebrate();

private:
    void ShowRewards(const std::vector<UIItemIcon::Data>& items);
    void CreateQuestItems(const QuestLowData::QuestInfo& quest);
};

UiBox celebrationBox();  // of its fields

}  // namespace halvard
