#pragma once

// What shows in the field beside the HUD.

#include "client/ui/frame/UIBasePanel.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"

namespace halvard {

class Unit;

// The units nearby; it belongs to the target tab.
class UITargetSearchPanel : public UIBasePanel {
public:
    void AllDisableItem();
    void OnClickButtonTargetSearch();
};

// The list of the town's NPCs.
class HUDNpcCitizenPanel : public Component {
public:
    void CreateNpcCitizenList(uint32_t areaTid);
    bool isOpenNpcList() const;  // the area has some
    void OnActiveGrid(bool show);
    bool isListShown() const;
    void EndPlayerMoveToNpc();
};

void endWalkToNpc();  // tells that list, if it shows

// What can be done with another player. The HUD shows its place instead of the money.
class UITargetSelectMenu : public Component {
public:
    void AddOwnerUnit(const Ref<Unit>& player);
    void ClearUnitInfo();
    bool IsTargetUnitSelect() const;
};

}  // namespace halvard
