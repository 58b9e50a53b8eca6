#pragma once

namespace halvard::GachaDoorSceneMgr {

// The door that opens in a gacha presentation.
void HideEvent();

}  // namespace halvard::GachaDoorSceneMgr
