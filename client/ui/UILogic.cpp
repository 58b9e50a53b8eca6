#include "client/ui/UILogic.h"

#include "engine/world/Camera.h"

namespace halvard {

void UILogic::OnMainCameraEnable(bool enable) {
    static Ref<Camera> switchedOff;
    if (enable && switchedOff) switchedOff->setEnabled(true);
    if (enable || !mainCamera()) return;
    switchedOff = mainCamera();
    switchedOff->setEnabled(false);
}

}  // namespace halvard
