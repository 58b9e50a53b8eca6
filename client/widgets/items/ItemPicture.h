#pragma once

// How a thing looks wherever it is shown: its picture or rune on the colour of its grade, with its aura,
// blessing or curse, relic frame and option mark. It takes no touches and has no texts. A screen uses it as a
// part of any size; icons and slots derive from it.

#include <string_view>

#include "engine/objects/Component.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class LowMainObject;
class Sprite;
class UIRuneIcon;

class ItemPicture : public Component {
public:
    Ref<Sprite> GradeSprite, AuraSprite, ItemSprite, RelicSprite, AccOptionIconSprite;
    Ref<UIRuneIcon> UiRuneIcon;
    Ref<SceneObject> BlessEffect, CurseEffect;
    FIELDS(ItemPicture, GradeSprite, AuraSprite, ItemSprite, RelicSprite, AccOptionIconSprite, UiRuneIcon,
           BlessEffect, CurseEffect)

    // The box of a derived class: a slot with the picture, and these over it.
    static UiBox boxWith(const UiBoxes& marks);

    // Neither leaves anything of what was shown before. Without a table row the slot is empty.
    void Paint(const LowMainObject& item);
    void Paint(std::string_view sprite, uint32_t grade = 0);  // without a grade nothing lies behind it

    void SetSprite(std::string_view sprite);  // only the picture changes
    void SetGradeAura(uint32_t grade);
};

// Shows a sprite with this picture, or hides it if the name is empty.
void showSprite(const Ref<Sprite>& sprite, std::string_view name);

}  // namespace halvard
