#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// Invites to a test of the game, with a way to its page.
class Event_CBTPanel : public UIBasePanel {
public:
    Ref<SceneObject> ConfirmButton, CloseButton;
    FIELDS(Event_CBTPanel, ConfirmButton, CloseButton)

    void Init() override;
};

}  // namespace halvard
