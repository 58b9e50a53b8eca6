#include "client/ui/making/DecompositionPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void DecompositionPanel_New::SelectItemUpdate() {
    NOT_BUILT("DecompositionPanel_New.SelectItemUpdate");
}

void DecompositionPanel_New::OnItemAddSetting(uint64_t) {
    NOT_BUILT("DecompositionPanel_New.OnItemAddSetting");
}

}  // namespace halvard
