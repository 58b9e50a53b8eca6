#pragma once

// What the hidden award of a gacha can be.

#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class GachaPopupHelpItem : public Component {
public:
    struct Data {
        uint32_t RewardId, RewardCnt, CardNum;
    };

    Ref<Sprite> CardSprite, BoxSprite;
    Ref<Label> ItemNameLabel, CountLabel;
    FIELDS(GachaPopupHelpItem, CardSprite, BoxSprite, ItemNameLabel, CountLabel)

    void SetData(const Data& award);
};

class GachaPopupHelpPanel : public Component {
public:
    Ref<UISimpleList> SimpleList;
    Ref<SceneObject> CloseButton;
    FIELDS(GachaPopupHelpPanel, SimpleList, CloseButton)

    void SetGachaData(uint32_t gacha);  // shows it, unless there is nothing to tell

    void onWake() override;
    void onFrame() override;
};

}  // namespace halvard
