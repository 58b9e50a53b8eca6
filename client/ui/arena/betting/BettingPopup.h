#pragma once

#include "engine/core/Component.h"

namespace halvard {

// A popup of the older arena. Its button and the back key close it; while it shows, that key does not leave
// the arena.
class BettingPopup : public Component {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(BettingPopup, CloseButton)

    void onWake() override;
    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

protected:
    void Close();
};

}  // namespace halvard
