#pragma once

// What shows in the field beside the HUD.

#include "client/ui/frame/UIBasePanel.h"
#include "client/ui/hud/InGameBoardPanel.h"

namespace halvard {

class UIQuestAndParyPanel : public UIBasePanel {
public:
    static constexpr int32_t TargetTab = 1;
    int32_t CurrentTabType = 0;
};

// The units nearby; it belongs to the target tab.
class UITargetSearchPanel : public UIBasePanel {
public:
    void AllDisableItem();
};

// The list of the town's NPCs.
class HUDNpcCitizenPanel : public UIBasePanel {
public:
    void EndPlayerMoveToNpc();
};

void endWalkToNpc();  // tells that list, if it shows

}  // namespace halvard
