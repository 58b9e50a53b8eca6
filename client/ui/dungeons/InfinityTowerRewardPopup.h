#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// What a cleared floor has given.
class InfinityTowerRewardPopup : public UIBasePanel {
public:
    struct Arguments {
        uint32_t stage = 0;
        Action<> closed = {};
    };

    Ref<UISimpleList> RewardList;
    Ref<SceneObject> CloseButton;
    FIELDS(InfinityTowerRewardPopup, RewardList, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);
    void onFrame() override;

private:
    float SkipTime = 0;  // seconds; a tap that was meant for the fight does not close it
};

}  // namespace halvard
