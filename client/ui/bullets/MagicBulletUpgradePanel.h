#pragma once

// Both magic bullets side by side.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class MagicBulletUpgradeItem;

class MagicBulletUpgradePanel : public UIPage {
public:
    Ref<SceneObject> CloseButton;
    Ref<MagicBulletUpgradeItem> AtkStatus, DefStatus;
    FIELDS(MagicBulletUpgradePanel, CloseButton, AtkStatus, DefStatus)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
