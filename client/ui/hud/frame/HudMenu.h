#pragma once

// The row of buttons at the top right, and the menu that unfolds below it.

#include "client/ui/hud/frame/HudButtons.h"

namespace halvard {

class Grid;

class HudMenu : public Component {
public:
    std::vector<Ref<HudButton>> HudButtons;
    Ref<SceneObject> MenuOpen, CheatkeyButton;
    Ref<Grid> MenuGrid;
    Ref<Sprite> WeightSprite;
    Ref<Label> WeightLabel;
    FIELDS(HudMenu, HudButtons, MenuOpen, CheatkeyButton, MenuGrid, WeightSprite, WeightLabel)

    Ref<SceneObject> button(eHudButton which) const;  // none for one that is elsewhere
    void setOpen(bool open);
    void closeSoon();  // when the screen that was chosen covers it

    void onWake() override;
    void onEnable() override;

private:
    void Refresh();
    void showWeight();
};

}  // namespace halvard
