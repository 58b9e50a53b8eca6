#pragma once

// The icons of the main character's buffs and of the bonus hours.

#include <string_view>
#include <vector>

#include "engine/objects/Component.h"

namespace halvard {

class Sprite;
struct HudBuff;

struct HudBuffIcon : Component {
    Ref<SceneObject> ParentObject;
    Ref<Sprite> BuffLineSprite, BuffSprite;
    FIELDS(HudBuffIcon, ParentObject, BuffLineSprite, BuffSprite)

    void OnInitIcon(const HudBuff& shown);
    void Show(std::string_view sprite, Color frame);
    void ClearIcon();
};

// Follows the buffs by itself, wherever it is put.
struct HudBuffGrid : Component {
    std::vector<Ref<HudBuffIcon>> Icons;
    FIELDS(HudBuffGrid, Icons)

    void onWake() override;
    void onEnable() override { Refresh(); }
    void Refresh();
};

}  // namespace halvard
