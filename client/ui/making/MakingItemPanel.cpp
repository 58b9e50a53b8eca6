#include "client/ui/making/MakingItemPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MakingItemPanel::SetLateInit(uint32_t) {
    NOT_BUILT("MakingItemPanel.SetLateInit");
}

}  // namespace halvard
