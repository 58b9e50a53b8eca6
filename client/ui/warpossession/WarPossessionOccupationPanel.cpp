#include "client/ui/warpossession/WarPossessionOccupationPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void WarPossessionOccupationPanel::OnSettingRealTimeSync(int32_t, int32_t, DateTime) {
    NOT_BUILT("WarPossessionOccupationPanel.OnSettingRealTimeSync");
}

}  // namespace halvard
