#pragma once

// The controls and displays in the field.

#include "engine/core/NotBuilt.h"

namespace halvard::UIMgr {

inline void DestroyHUDPanel() {
    NOT_BUILT("UIMgr.DestroyHUDPanel");
}

}  // namespace halvard::UIMgr

namespace halvard::HUDPanel {

// Everything on it, after the character has come back into the stage.
inline void OnReconnectRefreshHudPanelEvents() {
    NOT_BUILT("HUDPanel.OnReconnectRefreshHudPanelEvents");
}

}  // namespace halvard::HUDPanel
