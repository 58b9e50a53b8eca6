#pragma once

// The screen of the player's guild. Only the tab that shows is kept up to date.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class UIGuildGroup_Base;
class UIToggleTab;

class UIGuildPanel : public UIPage {
public:
    enum class eSubGroup { Main, Manager, Quest, Storage, Rank, Raid, Max };

    std::vector<Ref<UIGuildGroup_Base>> SubGroups;  // by eSubGroup
    Ref<UIToggleTab> ToggleTabs;
    Ref<SceneObject> CloseButton;
    FIELDS(UIGuildPanel, SubGroups, ToggleTabs, CloseButton)

    void Init() override;
    void LateInit() override;
    void Close() override;
    void Refresh();

private:
    void showTabButtons();
    void OnEventOnTabs(int32_t inIdx);
    void show(eSubGroup group);

    eSubGroup CurrentGroup = eSubGroup::Main;
    bool IsInterServer = false, wasLeader_ = false;
};

}  // namespace halvard
