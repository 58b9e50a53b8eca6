/*
 * Declares the help popup, whose tab handler picks one page out of a list of groups.
 */
#pragma once

// How fights between players are counted.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UIToggleTab;

class PVPRecordHelpPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, CloseButton2;
    Ref<UIToggleTab> TabToggle;
    // Indexed by tab number, so the order of pages must match that of the tabs.
    std::vector<Ref<SceneObject>> GroupList;
    FIELDS(PVPRecordHelpPanel, CloseButton, CloseButton2, TabToggle, GroupList)

    void Init() override;
    void LateInit() override;

private:
    void OnEventToggleTab(int32_t tab);
};

}  // namespace halvard
