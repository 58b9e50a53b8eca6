#pragma once

// The wallet app, with which players can sign in.

namespace halvard::TessvikWalletMgr {

void InitData();
void MoveTessvikApp();  // switches to it

}  // namespace halvard::TessvikWalletMgr
