#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// What a cleared floor has given. Arguments: its stage (uint32_t), and an Action<> that follows however the
// popup is closed.
class InfinityTowerRewardPopup : public UIBasePanel {
public:
    Ref<UISimpleList> RewardList;
    Ref<SceneObject> CloseButton;
    FIELDS(InfinityTowerRewardPopup, RewardList, CloseButton)

    void Init() override;
    void LateInit() override;
    void onFrame() override;

private:
    float SkipTime = 0;  // seconds; a tap that was meant for the fight does not close it
};

}  // namespace halvard
