#pragma once

// The screen of all quests. Each tab shows a group, and only the group that shows is kept up to date.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class UIToggleTab;

class UIQuestGroup_Base : public Component {
public:
    virtual void Init() {}     // once, before the first Refresh
    virtual void Refresh() {}  // shows the present state
};

class UIQuestPanel : public UIPage {
public:
    enum class eTab { Main, Sub, Achieve, DailyMission };

    Ref<SceneObject> CloseButton;
    Ref<UIToggleTab> ToggleTab;
    std::vector<Ref<UIQuestGroup_Base>> Groups;  // by tab
    FIELDS(UIQuestPanel, CloseButton, ToggleTab, Groups)

    void Init() override;
    void LateInit() override;
    void Close() override;

private:
    void Refresh();
    void RefreshSoon();  // once, however much has changed
    void OnEventToggleTab(int32_t tab);

    eTab CurrentTab = eTab::Main;
};

}  // namespace halvard
