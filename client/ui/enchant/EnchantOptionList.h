#pragma once

// What every enchant level of a piece or a jewel adds, in front of the page.

#include "client/game/rules/items/ItemKey.h"
#include "engine/objects/Component.h"

namespace halvard {

class InvenObject;
class Label;
class ScrollView;

class EnchantOptionList : public Component {
public:
    Ref<InvenObject> CurInvenObject;
    Ref<Label> ItemNameLabel, ContentsLabel;  // its stats without enchanting
    Ref<ScrollView> View;
    Ref<Label> EquipmentContentsLabel;
    Ref<SceneObject> Closebutton;
    FIELDS(EnchantOptionList, CurInvenObject, ItemNameLabel, ContentsLabel, View, EquipmentContentsLabel,
           Closebutton)

    void Show(const ItemKey& thing);  // hides for one that is not owned

    void onWake() override;
};

}  // namespace halvard
