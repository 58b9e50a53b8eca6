#pragma once

// A place on the character's body or in a preset, with what is worn there: its enchant level, count and
// sockets lie over its picture. Held, it opens the details. What a tap does is up to the page.

#include "client/game/rules/items/LowMainObject.h"
#include "client/widgets/items/ItemPicture.h"

namespace halvard {

class Label;

class CharacterInfoIconItem : public ItemPicture {
public:
    Ref<Sprite> EmptySprite;  // the sign of the place, while nothing is there
    Ref<Label> ItemCountLabel, EnchantLabel;
    Ref<SceneObject> SelectObject;
    std::vector<Ref<Sprite>> Sockets;
    Ref<Sprite> ProgressBar;  // of the long press
    FIELDS(CharacterInfoIconItem, EmptySprite, ItemCountLabel, EnchantLabel, SelectObject, Sockets,
           ProgressBar)

    ItemObject MainObject;  // none while the place is empty

    void Init(const ItemObject& obj);  // without anything, and with what is not owned any more, it is empty
    void SetSelect(bool inFlag, bool inEffect = false);  // the effect is a short glow

private:
    void ShowSockets(const Rec<EquipmentInfo>& piece);
    void OpenDetails();
};

}  // namespace halvard
