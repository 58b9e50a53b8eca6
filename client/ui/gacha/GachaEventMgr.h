#pragma once

namespace halvard::GachaEventMgr {

// What stands behind all gacha presentations.
void LoadBackground();

}  // namespace halvard::GachaEventMgr
