#include "client/app/state/QuickSlotGlobalData.h"

#include "client/base/EventListner.h"

namespace halvard {

static void tellTheBar() {
    EventListner::instance().TriggerEvent("ShowingPanelUpdateEvent", Arg());
}

void SelectQuickSlotItemData::Clear() {
    IsValid = false;
    tellTheBar();
}

void QuickSlotGlobalData::SetShowingPanel(eShowingPanel panel) {
    ShowingPanel = panel;
    tellTheBar();
}

}  // namespace halvard
