#pragma once

namespace halvard::UIMgr {

void ShowHUDPanel(bool active);  // made at its first use
void DestroyHUDPanel();          // when the stage is left

}  // namespace halvard::UIMgr
