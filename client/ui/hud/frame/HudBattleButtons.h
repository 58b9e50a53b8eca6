#pragma once

// The lower right of the HUD: attack, automatic battle and scan.

#include "engine/objects/Component.h"

namespace halvard {

class HudBattleButtons : public Component {
public:
    Ref<SceneObject> AttackButton, AutoButton, ScanButton;
    Ref<SceneObject> Effect_UI_HUD_AtkBtn, Effect_UI_HUD_AutoBtn;  // while it attacks, and does so by itself
    FIELDS(HudBattleButtons, AttackButton, AutoButton, ScanButton, Effect_UI_HUD_AtkBtn,
           Effect_UI_HUD_AutoBtn)

    void onWake() override;
    void onLateFrame() override;
};

}  // namespace halvard
