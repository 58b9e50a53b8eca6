/*
 * Each method here consists of a single NOT_BUILT call that passes its own qualified name as text.
 */
#include "client/ui/hud/UnitNameUI.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UnitNameUI::UpdateName() {
    NOT_BUILT("UnitNameUI.UpdateName");
}

void UnitNameUI::AddScanNumText(bool, int32_t) {
    NOT_BUILT("UnitNameUI.AddScanNumText");
}

void UnitNameUI::OpenQuestPanel() {
    NOT_BUILT("UnitNameUI.OpenQuestPanel");
}

}  // namespace halvard
