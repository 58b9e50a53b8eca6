#pragma once

// The rankings of all characters and of the citizens of each city, and what their ranks earn.

#include <optional>

#include "client/game/rules/rankings/UIRankingHelper.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class RankingGroupList;
class RankingGroupReward;
class UIToggleTab;

// Argument: the tab (int), one of eRankingType.
class RankingPanel : public UIPage {
public:
    Ref<SceneObject> CloseButton, InformationButton;
    Ref<UIToggleTab> TogleTabs;
    Ref<RankingGroupList> Places;
    Ref<RankingGroupReward> Rewards;
    FIELDS(RankingPanel, CloseButton, InformationButton, TogleTabs, Places, Rewards)

    void Init() override;
    void LateInit() override;

private:
    void OnEventToggleTab(int32_t tab);
    void Show(int32_t tab);

    std::optional<int32_t> chosen_;  // it shows once its ranking is there
};

}  // namespace halvard
