#pragma once

// The controls and displays in the field.

#include "engine/core/NotBuilt.h"

namespace halvard::HUDPanel {

// Everything on it, after the character has come back into the stage.
inline void OnReconnectRefreshHudPanelEvents() {
    NOT_BUILT("HUDPanel.OnReconnectRefreshHudPanelEvents");
}
inline void RecoverUpdateDefault() {
    NOT_BUILT("HUDPanel.RecoverUpdateDefault");
}

// Its own popups and menus; without a HUD nothing happens.
inline void EnableGoodsPopup(bool) {
    NOT_BUILT("HUDPanel.EnableGoodsPopup");
}
inline void HolyBibleInfoPopupEnable(bool) {
    NOT_BUILT("HUDPanel.HolyBibleInfoPopupEnable");
}
inline void MenuButtonnEvent(bool) {
    NOT_BUILT("HUDPanel.MenuButtonnEvent");
}
inline void OnEnableTargetSelect(bool) {
    NOT_BUILT("HUDPanel.OnEnableTargetSelect");
}

}  // namespace halvard::HUDPanel
