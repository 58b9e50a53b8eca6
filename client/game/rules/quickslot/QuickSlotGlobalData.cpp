/*
 * Drops the pending choice whenever the filling screen changes.
 */
#include "client/game/rules/quickslot/QuickSlotGlobalData.h"

#include "client/base/EventListner.h"

namespace halvard {

void SelectQuickSlotItemData::Clear() {
    IsValid = false;
    fire(ShowingPanelUpdateEvent);
}

void QuickSlotGlobalData::SetShowingPanel(eShowingPanel panel) {
    // Set before Clear fires the event, so that listeners already find the new panel.
    ShowingPanel = panel;
    DeleteSlotIndex.reset();
    QuickSlotItemData.Clear();
}

}  // namespace halvard
