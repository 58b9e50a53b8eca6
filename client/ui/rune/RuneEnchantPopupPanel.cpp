/*
 * Defines two calls of the rune popup, each of which passes its own name to NOT_BUILT.
 */
#include "client/ui/rune/RuneEnchantPopupPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void RuneEnchantPopupPanel::SetRuneData(uint64_t) {
    NOT_BUILT("RuneEnchantPopupPanel.SetRuneData");
}

void RuneEnchantPopupPanel::OnCallCurrentPagingCallBack() {
    NOT_BUILT("RuneEnchantPopupPanel.OnCallCurrentPagingCallBack");
}

}  // namespace halvard
