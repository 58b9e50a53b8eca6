#pragma once

// An accessory of the jewel manager with its sockets.

#include <vector>

#include "client/game/rules/items/ItemKey.h"
#include "client/spare/game/jewels/WornAccessories.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class InvenObject;
class Label;
class Sprite;

class JewelManagerGrid : public Component {
public:
    Ref<InvenObject> AccessoryItem;
    std::vector<Ref<InvenObject>> JewelItem;  // by socket
    Ref<SceneObject> AllUnEquipButton, EmptyObject;
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel, NoticeLabel;
    FIELDS(JewelManagerGrid, AccessoryItem, JewelItem, AllUnEquipButton, EmptyObject, IconSprite, NameLabel,
           NoticeLabel)

    // The first hears of taps on a socket, the other one of the button that takes all jewels out.
    void Init(Action<int32_t /*group*/, int32_t /*socket*/> tapped, Action<int32_t /*group*/> emptied);
    void Refresh(const JewelGroupData& place);
    void SetSelect(int32_t group, int32_t socket);

    int32_t GetGroupId() const { return groupId_; }
    ItemKey accessory() const;
    ItemKey jewelAt(int32_t socket) const;

private:
    void DefaultSetting();
    void SlotUpdate(uint32_t count);
    void OnEventAllUnEquip();

    int32_t groupId_ = 0;
    Action<int32_t, int32_t> tapped_;
    Action<int32_t> emptied_;
};

}  // namespace halvard
