/*
 * Declares the list of results and its row. The caller hands over a whole piece; rows get only an
 * id and a level.
 */
#pragma once

// What a change of options can make of an awakened piece.

#include "client/net/protocol/forward/items.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UIItemIcon;
class UISimpleList;

class AwakenDropItem : public Component {
public:
    struct Data {
        // Both are copied out of the piece, so a row does not depend on it afterwards.
        uint32_t ItemId = 0, ItemEnchant = 0;
    };
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemName;
    FIELDS(AwakenDropItem, ItemIcon, ItemName)

    void SetData(const Data& data);
};

class AwakenDropListPanel : public Component {
public:
    Ref<SceneObject> CloseButton, BlockButton;
    Ref<Label> EmptyLabel;
    Ref<UISimpleList> ItemList;
    FIELDS(AwakenDropListPanel, CloseButton, BlockButton, EmptyLabel, ItemList)

    void SetData(const EquipmentInfo& piece);

    void onWake() override;
};

}  // namespace halvard
