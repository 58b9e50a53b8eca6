#pragma once

// A relic that was tapped in the field.

#include "client/ui/relics/WarPossessionOccupationItem.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// Arguments: its monster (uint32_t), and its present and greatest health (int32_t).
class WarPossessionOccupationPanel : public UIBasePanel {
public:
    Ref<WarPossessionOccupationItem> RelicItem;
    FIELDS(WarPossessionOccupationPanel, RelicItem)

    Ref<Component> plate;  // of the relic that it shows: nobody else may feed or hide it

    void OnSettingRealTimeSync(int32_t hp, int32_t maxHp, DateTime invincibleUntil);

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }
};

namespace WarPossessionHelper {
bool isOccupationPanelOpenPossible();  // no screen is in its way
}

}  // namespace halvard
