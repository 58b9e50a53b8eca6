#pragma once

// Celebrates rewards that were received.

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class ParticleSystem;
class UISimpleList;

// Arguments, both uint32_t: the quest, and 0 for an achievement or 1 for a daily mission; or 0 and 2, and
// then CreateRewardItems tells the rewards.
class UIAchieveRewardPopup : public UIBasePanel {
public:
    Ref<Label> PanelTypeLabel, TitleLabel, DescLabel;
    Ref<SceneObject> ConfirmButton;
    Ref<UISimpleList> RewardList;
    std::vector<Ref<ParticleSystem>> EffectArr;
    FIELDS(UIAchieveRewardPopup, PanelTypeLabel, TitleLabel, DescLabel, ConfirmButton, RewardList, EffectArr)

    void Init() override;
    void LateInit() override;

    void CreateRewardItems(const std::vector<UIItemIcon::Data>& items);

protected:
    void Celebrate();

private:
    void CreateQuestItems(const QuestLowData::QuestInfo& quest);
};

UiBox celebrationBox();  // of its fields

}  // namespace halvard
