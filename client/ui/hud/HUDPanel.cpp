#include "client/ui/hud/HUDPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void HUDPanel::OnReconnectRefreshHudPanelEvents() {
    NOT_BUILT("HUDPanel.OnReconnectRefreshHudPanelEvents");
}

void HUDPanel::RecoverUpdateDefault() {
    NOT_BUILT("HUDPanel.RecoverUpdateDefault");
}

void HUDPanel::OnEnableCastingEvent(bool) {
    NOT_BUILT("HUDPanel.OnEnableCastingEvent");
}

void HUDPanel::EnableGoodsPopup(bool) {
    NOT_BUILT("HUDPanel.EnableGoodsPopup");
}

void HUDPanel::HolyBibleInfoPopupEnable(bool) {
    NOT_BUILT("HUDPanel.HolyBibleInfoPopupEnable");
}

void HUDPanel::MenuButtonnEvent(bool) {
    NOT_BUILT("HUDPanel.MenuButtonnEvent");
}

void HUDPanel::OnEnableTargetSelect(bool, const Ref<Unit>&) {
    NOT_BUILT("HUDPanel.OnEnableTargetSelect");
}

void HUDPanel::ShowStoragePanel() {
    NOT_BUILT("HUDPanel.ShowStoragePanel");
}

}  // namespace halvard
