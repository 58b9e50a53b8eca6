#pragma once

// Leaves screens by their class; what is not shown is left alone.

#include "client/ui/HudButton.h"
#include "client/ui/UIBasePanel.h"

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

// By class name, for groups of screens that know nothing of each other; a "-" before it only hides.
void Leave(std::initializer_list<std::string_view> classes);

// Before something else opens in front of the HUD.
void OnCloseHUDFrontPanels();
void OnCloseHudFrontSimplePanels();
void OnClosePanels_RuneEnchantToolTipClick();
void OnCloseFullSizePanels();
// The class is that of the screen that asks; while it shows, less goes.
void OnClickItemInfoButton(const ClassInfo& opened);
void OnOpenNpcFunction(const ClassInfo& opened);

// What would lie over the screen that a HUD button opens.
void OnCloseHudPopupList(eHudButton pressed);

}  // namespace halvard::UIPanelCloser
