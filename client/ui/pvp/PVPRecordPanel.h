#pragma once

// The player's fights with others, the ranking of fighters, and what its ranks earn.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class UIToggleTab;

// A tab, made anew whenever the player comes to it.
class PVPGroup_Base : public Component {
public:
    virtual void Init() {}
};

class PVPRecordPanel : public UIPage {
public:
    enum class ePanelType { PVPRecord, PVPRanking, PVPRankingReward };

    Ref<SceneObject> CloseButton;
    Ref<UIToggleTab> TabToggle;
    std::vector<Ref<PVPGroup_Base>> PVPGroupList;
    FIELDS(PVPRecordPanel, CloseButton, TabToggle, PVPGroupList)

    void Init() override;
    void LateInit() override;

private:
    void OnEventToggleTab(int32_t tab);
    void Show(ePanelType tab);

    ePanelType CurrentPanelType{};
};

}  // namespace halvard
