#pragma once

// Who holds a holy thing, and how it stands.

#include "client/ui/frame/UIBasePanel.h"
#include "engine/text/DateTime.h"

namespace halvard {

// Arguments: its monster (uint32_t), and its present and greatest health (int32_t).
class WarPossessionOccupationPanel : public UIBasePanel {
public:
    void OnSettingRealTimeSync(int32_t hp, int32_t maxHp, DateTime invincibleUntil);
};

}  // namespace halvard
