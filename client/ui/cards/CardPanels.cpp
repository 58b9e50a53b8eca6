#include "client/ui/cards/CardPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIPolymorphPanel::RefreshExtractView() {
    NOT_BUILT("UIPolymorphPanel.RefreshExtractView");
}

void UIPuppetPanel::RefreshExtractView() {
    NOT_BUILT("UIPuppetPanel.RefreshExtractView");
}

}  // namespace halvard
