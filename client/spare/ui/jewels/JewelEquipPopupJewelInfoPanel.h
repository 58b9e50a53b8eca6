#pragma once

// What the jewels of a piece grant, socket by socket.

#include "client/net/protocol/forward/items.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;

class JewelEquipPopupJewelInfoItem : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<SceneObject> NoneObject;
    Ref<Label> NameLabel, OptionLabel;
    FIELDS(JewelEquipPopupJewelInfoItem, IconSprite, NoneObject, NameLabel, OptionLabel)

    void RefreshUI(const Rec<JewelInfo>& jewel);  // none for an empty socket
};

class JewelEquipPopupJewelInfoPanel : public Component {
public:
    std::vector<Ref<JewelEquipPopupJewelInfoItem>> JewelInfos;  // by socket
    Ref<SceneObject> CloseButton;
    FIELDS(JewelEquipPopupJewelInfoPanel, JewelInfos, CloseButton)

    void Init();  // all sockets are empty
    void Open();
    void Close();
    void RefreshUI(const Rec<EquipmentInfo>& piece);

    void onWake() override;
};

}  // namespace halvard
