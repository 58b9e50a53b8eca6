#pragma once

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

struct UICommonAllGoodsItem : Component {
    Ref<Sprite> ItemSprite;
    Ref<Label> ItemCountLabel;
    FIELDS(UICommonAllGoodsItem, ItemSprite, ItemCountLabel)

    // A touch tells more about the item.
    void OnInit(uint32_t ItemId, uint64_t ItemCount);
};

// Lists all that the player can pay with. The HUD shows it and calls OnInit.
class UICommonAllGoodsPopup : public Component {
public:
    Ref<Sprite> BgSprite;
    Ref<SceneObject> CloseButton;
    Ref<UISimpleList> GoodsGrid;
    FIELDS(UICommonAllGoodsPopup, BgSprite, CloseButton, GoodsGrid)

    void OnInit();

    void onWake() override;
};

}  // namespace halvard
