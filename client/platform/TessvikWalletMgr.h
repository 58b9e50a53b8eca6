#pragma once

// The wallet app, with which players can sign in.

#include "engine/core/NotBuilt.h"

namespace halvard::TessvikWalletMgr {

inline void InitData() {
    NOT_BUILT("TessvikWalletMgr.InitData");
}

}  // namespace halvard::TessvikWalletMgr
