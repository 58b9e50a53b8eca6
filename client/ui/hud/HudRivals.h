#pragma once

// Which screens make way for others in front of the HUD.

#include "client/game/rules/hud/HudButton.h"
#include "client/services/Hud.h"
#include "client/widgets/frame/UIPanelCloser.h"

namespace halvard::UIPanelCloser {

void OnClosePanels_RuneEnchantToolTipClick();
void OnCloseFullSizePanels();

// What lies in front of the HUD, and the rivals of the screen that is being opened.
template <class Opened>
void OnClickItemInfoButton() {
    OnCloseHUDFrontPanels();
    Leave({"-EquipmentEnchantPanel", "UIItemCollectionPanel", "NPCPurchaseShopPanel", "JewelEquipPopupPanel"},
          &classInfo<Opened>());
}
template <class Opened>
void OnOpenNpcFunction() {
    OnCloseHUDFrontPanels();
    Leave({"NPCPurchaseShopPanel", "NPCShopPanel", "StoragePanel"}, &classInfo<Opened>());
}

// What would lie over the screen that a HUD button opens.
void OnCloseHudPopupList(eHudButton pressed);

// The player's character has fallen, or is elsewhere all at once: whoever it spoke to is out of reach.
void OnTakenAway();

// Makes the list of targets invisible, or visible if its tab is the current one.
void OnEanbleUITargetSearchPanel(bool enable);
inline void OnStartTeleport(bool start) {
    OnEanbleUITargetSearchPanel(!start);
}

}  // namespace halvard::UIPanelCloser
