#pragma once

// What the screens of events and of offers have in common: tabs at the left, their way to open in front of
// the HUD, and that closing them leads on to the next popup that has waited since the login.

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/UIDynamicTab.h"

namespace halvard {

class LiveEventTab : public UIDynamicTab {
public:
    FIELDS(LiveEventTab)
};

class LiveEventPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(LiveEventPanel, CloseButton)

    void Init() override;
    void LateInit() override;
    void Close() override;

protected:
    // At each opening, unless a tutorial or a speech needs the player: then it closes at once.
    virtual void ShowTabs() = 0;
};

}  // namespace halvard
