#pragma once

// The buttons through which the player reaches the features: one table tells how each looks, when it is
// locked or hidden, and what it does.

#include "client/game/rules/hud/HudButton.h"
#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Sprite;

// Its sound, and then its feature; or the level that is needed.
void pressHudButton(eHudButton button);
void openShopAt(uint32_t product);

class HudButton : public Component {
public:
    eHudButton Button{};
    Ref<Sprite> Icon;
    Ref<SceneObject> Lock;
    Ref<Label> LockLabel, NameLabel;  // a round one has no name
    FIELDS(HudButton, Button, Icon, Lock, LockLabel, NameLabel)

    // Over its face, but below its picture and badge, there may be more, as a ring.
    static UiBox round(eHudButton button, float size, const UiBoxes& below = {});
    static UiBox inMenu(eHudButton button);

    void Refresh();  // also shows or hides it

    void onWake() override;
};

}  // namespace halvard
