#include "client/ui/hud/FieldPanels.h"

#include "engine/core/Engine.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void UITargetSearchPanel::AllDisableItem() {
    NOT_BUILT("UITargetSearchPanel.AllDisableItem");
}

void HUDNpcCitizenPanel::EndPlayerMoveToNpc() {
    NOT_BUILT("HUDNpcCitizenPanel.EndPlayerMoveToNpc");
}

void endWalkToNpc() {
    if (const auto list = findOne<HUDNpcCitizenPanel>()) list->EndPlayerMoveToNpc();
}

void UITargetSearchPanel::OnClickButtonTargetSearch() {
    NOT_BUILT("UITargetSearchPanel.OnClickButtonTargetSearch");
}

void HUDNpcCitizenPanel::CreateNpcCitizenList(uint32_t) {
    NOT_BUILT("HUDNpcCitizenPanel.CreateNpcCitizenList");
}

bool HUDNpcCitizenPanel::isOpenNpcList() const {
    NOT_BUILT("HUDNpcCitizenPanel.isOpenNpcList");
    return false;
}

void HUDNpcCitizenPanel::OnActiveGrid(bool) {
    NOT_BUILT("HUDNpcCitizenPanel.OnActiveGrid");
}

bool HUDNpcCitizenPanel::isListShown() const {
    NOT_BUILT("HUDNpcCitizenPanel.isListShown");
    return false;
}

void UITargetSelectMenu::AddOwnerUnit(const Ref<Unit>&) {
    NOT_BUILT("UITargetSelectMenu.AddOwnerUnit");
}

void UITargetSelectMenu::ClearUnitInfo() {
    NOT_BUILT("UITargetSelectMenu.ClearUnitInfo");
}

bool UITargetSelectMenu::IsTargetUnitSelect() const {
    NOT_BUILT("UITargetSelectMenu.IsTargetUnitSelect");
    return false;
}

}  // namespace halvard
