/*
 * Each entry point to the wallet app only passes its own name to NOT_BUILT.
 */
#include "client/platform/TessvikWalletMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TessvikWalletMgr::InitData() {
    NOT_BUILT("TessvikWalletMgr.InitData");
}

void TessvikWalletMgr::MoveTessvikApp() {
    NOT_BUILT("TessvikWalletMgr.MoveTessvikApp");
}

}  // namespace halvard
