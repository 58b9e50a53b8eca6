#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// A page in front of the field. Until it is hidden or closed the field's music pauses, and neither the world
// behind it nor anything of the HUD shows.
class UIPage : public UIBasePanel {
public:
    void LateInit() override;
    void onEnable() override;
    void onDisable() override;

protected:
    // Set in Init
    bool showsWorld = false;      // by those that lie beside it and only pause its music
    bool endsNpcFunction = true;  // not by those at which one only looks on the way
};

}  // namespace halvard
