#pragma once

// Leaves screens by their class; what is not shown is left alone.

#include "client/game/rules/hud/HudButton.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard::UIPanelCloser {

template <class... Screens>
requires(sizeof...(Screens) > 0) void Close() {
    auto close = [](auto screen) {
        if (screen) screen->Close();
    };
    (close(findOne<Screens>()), ...);
}
template <class Screen>
void Hide() {
    if (auto screen = findOne<Screen>()) screen->Hide();
}
template <class Screen>
void DelayedHide() {
    if (auto screen = findOne<Screen>()) screen->DelayedHide();
}
template <class Screen>
void DelayedClose() {
    if (auto screen = findOne<Screen>()) screen->DelayedClose();
}

Ref<UIBasePanel> shownScreen(std::string_view className);  // none unless one shows

// By class name, for groups of screens that know nothing of each other; a "-" before it only hides.
void Leave(std::initializer_list<std::string_view> classes, const ClassInfo* spared = nullptr);

// Before something else opens in front of the HUD.
void OnCloseHUDFrontPanels();
void OnCloseHudFrontSimplePanels();
void OnClosePanels_RuneEnchantToolTipClick();
void OnCloseFullSizePanels();

// The same, and the rivals of the screen that is being opened.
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

// Makes the list of targets invisible, or visible if its tab is the current one.
void OnEanbleUITargetSearchPanel(bool enable);
inline void OnStartTeleport(bool start) {
    OnEanbleUITargetSearchPanel(!start);
}

}  // namespace halvard::UIPanelCloser
