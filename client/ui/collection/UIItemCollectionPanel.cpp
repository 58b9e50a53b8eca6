/*
 * Answers a shortcut request with the NOT_BUILT marker and its name.
 */
#include "client/ui/collection/UIItemCollectionPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIItemCollectionPanel::SetShotCut(const std::string&) {
    NOT_BUILT("UIItemCollectionPanel.SetShotCut");
}

}  // namespace halvard
