#pragma once

// How the target search orders its list, and which monsters and players it lists. Only the close buttons keep
// what the player has changed.

#include <array>

#include "client/ui/hud/targets/TargetScan.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

enum class Setting;

class UITargetSearchSettingPanel : public UIBasePanel {
public:
    Ref<SceneObject> PreferencesButton, CloseButton, CloseButton2;
    Ref<SceneObject> Tab_ScanTargetSelect, Tab_ScanExceptMonster, Tab_ScanExceptPlayer;
    FIELDS(UITargetSearchSettingPanel, PreferencesButton, CloseButton, CloseButton2, Tab_ScanTargetSelect,
           Tab_ScanExceptMonster, Tab_ScanExceptPlayer)

    void Init() override;
    void LateInit() override;

private:
    struct Group {
        Ref<SceneObject> boxes;
        std::span<const ScanFilter> filters;
        Setting setting;
    };
    std::array<Group, 2> groups() const;
    void OnClickButtonScanTargetSelect(bool isDistance);
    void OnClickPreferencesButton();
    void OnClickCloseButton();
};

}  // namespace halvard
