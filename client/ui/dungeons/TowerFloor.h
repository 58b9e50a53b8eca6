#pragma once

// What a floor of the infinity tower gives and costs, and the way into it.

#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class UIMoneyIcon;

// None if the columns of the stage have different lengths.
std::optional<std::vector<UIItemIcon::Data>> clearRewardsOf(const StageLowData::StageInfoInfo& stage);

// What the character pays to enter, or that it need not.
class EntryCost : public Component {
public:
    Ref<UIMoneyIcon> CostIcon;
    Ref<SceneObject> CostFreeLabel;
    FIELDS(EntryCost, CostIcon, CostFreeLabel)

    void SetCostInfo(const StageLowData::StageInfoInfo& stage);
};

// Each tells the player if not.
bool canPayFor(const StageLowData::StageInfoInfo& stage);
bool hasLevelFor(const StageLowData::StageInfoInfo& stage);
bool climbsAlone();
// The stage changes after a success. Whoever asks may be gone by then.
void enterTowerFloor(const StageLowData::StageInfoInfo& stage, Action<bool> callback = {});

}  // namespace halvard
