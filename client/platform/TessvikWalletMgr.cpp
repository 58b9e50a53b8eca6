#include "client/platform/TessvikWalletMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void TessvikWalletMgr::InitData() {
    NOT_BUILT("TessvikWalletMgr.InitData");
}

}  // namespace halvard
