#pragma once

#include "engine/core/Component.h"

namespace halvard {

class Label;

// How to bet on the monsters of the arena. Its button and the back key close it.
class UIMonsterHelpPopup : public Component {
public:
    Ref<SceneObject> CloseButton;
    Ref<Label> TitleLabel, InfoLabel;
    FIELDS(UIMonsterHelpPopup, CloseButton, TitleLabel, InfoLabel)

    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;
};

}  // namespace halvard
