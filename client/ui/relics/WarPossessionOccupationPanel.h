#pragma once

// A relic that was tapped in the field.

#include "client/ui/relics/WarPossessionOccupationItem.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class WarPossessionOccupationPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t monster = 0;
        int32_t health = 0, fullHealth = 0;
    };

    Ref<WarPossessionOccupationItem> RelicItem;
    FIELDS(WarPossessionOccupationPanel, RelicItem)

    Ref<Component> plate;  // of the relic that it shows: nobody else may feed or hide it

    void OnSettingRealTimeSync(int32_t hp, int32_t maxHp, DateTime invincibleUntil);

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);
    PrevReturnType Prev() override { return PrevReturnType::Not; }
};

namespace WarPossessionHelper {
bool isOccupationPanelOpenPossible();  // no screen is in its way
}

}  // namespace halvard
