#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// The ways to sign in, as a popup. None of them is connected yet, and nothing opens it.
class UIPopupLoginAccountPanel : public UIBasePanel {
public:
    Ref<SceneObject> GoogleLoginButton, GuestLoginButton, CloseButton, IDInputCloseButton, InputObject;
    FIELDS(UIPopupLoginAccountPanel, GoogleLoginButton, GuestLoginButton, CloseButton, IDInputCloseButton,
           InputObject)

    void Init() override;
};

}  // namespace halvard
