#include "client/ui/making/DecompositionPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void DecompositionPanel_New::SelectItemUpdate() {
    NOT_BUILT("DecompositionPanel_New.SelectItemUpdate");
}

}  // namespace halvard
