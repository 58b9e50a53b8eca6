#pragma once

// What shows in the field beside the HUD.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIQuestAndParyPanel : public UIBasePanel {
public:
    static constexpr int32_t TargetTab = 1;
    int32_t CurrentTabType = 0;

    void OnEventToggleTab(int32_t tab);
    void OnSettingInfinityTower();
};

}  // namespace halvard
