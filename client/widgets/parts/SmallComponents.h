#pragma once

// What templates do without any code of their screen.

#include "engine/objects/Component.h"

namespace halvard {

class UIBasePanel;

// Its object closes a screen when it is clicked.
struct UIAddCloseButton : Component {
    Ref<UIBasePanel> ParentPanel;
    FIELDS(UIAddCloseButton, ParentPanel)

    void onWake() override;
};

// Hides its object some time after it was shown.
struct UIActiveTimer : Component {
    float LifeTime = 1;  // seconds
    FIELDS(UIActiveTimer, LifeTime)

    void onEnable() override;
    void onDisable() override { cancel("LifeTime"); }
};

}  // namespace halvard
