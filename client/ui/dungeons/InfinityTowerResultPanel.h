/*
 * Declares the panel shown at the end of a tower game, whose Opened stores the floors that the
 * button handlers need later and so has to run before them.
 */
#pragma once

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/infinity_tower.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class EntryCost;
class Label;

// How a game in the infinity tower has ended, and the ways on.
class InfinityTowerResultPanel : public UIBasePanel {
public:
    // Without a result the panel closes again at once.
    struct Arguments {
        Rec<NotiInfinityGameClear> result = {};
    };

    // Whichever list fits the outcome is shown, the other hidden.
    std::vector<Ref<SceneObject>> WinObjs, LoseObjs;
    Ref<Label> WinTitleLabel, WinTimeLabel, WinRankingLabel, WinUpLabel, WinDownLabel, WinNewLabel;
    Ref<Label> LoseTitleLabel;
    Ref<EntryCost> WinCostInfo, LoseCostInfo;
    // NextFloor is the cost box of the next floor, hidden on the top one.
    Ref<SceneObject> NextFloor, WinReturnHomeButton, WinNextLevelStartButton, WinRewardGetButton;
    Ref<SceneObject> LoseReStartButton, LoseReturnHomeButton;
    FIELDS(InfinityTowerResultPanel, WinObjs, LoseObjs, WinTitleLabel, WinTimeLabel, WinRankingLabel,
           WinUpLabel, WinDownLabel, WinNewLabel, LoseTitleLabel, WinCostInfo, LoseCostInfo, NextFloor,
           WinReturnHomeButton, WinNextLevelStartButton, WinRewardGetButton, LoseReStartButton,
           LoseReturnHomeButton)

    void Init() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::Not; }
    void onFrame() override;

private:
    // Takes an empty record too, which shows as unranked.
    void ShowRanking(const Rec<InfinityRankingInfo>& ranking);
    void TakeReward();
    // The floor must not be empty, as it is dereferenced to enter.
    void Enter(Row<StageLowData::StageInfoInfo> floor);
    void AskToReturnHome();

    Row<StageLowData::StageInfoInfo> floor_, next_;  // none above the top
    float CloseTime = 0;                             // seconds until the way home opens
};

}  // namespace halvard
