#pragma once

// The controls and displays in the field.

#include "engine/core/Object.h"

namespace halvard {
class Unit;
}

namespace halvard::HUDPanel {

// Everything on it, after the character has come back into the stage.
void OnReconnectRefreshHudPanelEvents();
void RecoverUpdateDefault();
void OnEnableCastingEvent(bool);  // the gauge of a cast

// Its own popups and menus; without a HUD nothing happens.
void EnableGoodsPopup(bool);
void HolyBibleInfoPopupEnable(bool);
void MenuButtonnEvent(bool);
void ShowStoragePanel();
void OnEnableTargetSelect(bool, const Ref<Unit>& player = nullptr);

}  // namespace halvard::HUDPanel
