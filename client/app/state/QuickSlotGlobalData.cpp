/*
 * Changes the quick slot selection and fires the event after the new value is stored, so listeners
 * read the current state.
 */
#include "client/app/state/QuickSlotGlobalData.h"

#include "client/base/EventListner.h"

namespace halvard {

static void tellTheBar() {
    fire(ShowingPanelUpdateEvent);
}

void SelectQuickSlotItemData::Clear() {
    // Gsn and SlotType keep their old values, so they mean something only while IsValid is true.
    IsValid = false;
    tellTheBar();
}

void QuickSlotGlobalData::SetShowingPanel(eShowingPanel panel) {
    ShowingPanel = panel;
    tellTheBar();
}

}  // namespace halvard
