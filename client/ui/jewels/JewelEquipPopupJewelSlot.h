#pragma once

// A socket of the piece that the jewel screen shows: locked, empty, or with its jewel.

#include "client/net/protocol/forward/items.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class InvenObject;
class Label;
class Sprite;

class JewelEquipPopupJewelSlot : public Component {
public:
    Ref<Sprite> BackgroundSprite;
    Ref<SceneObject> LockObject, EmptyMark, FrameEffect;
    Ref<Label> LockLabel, NameLabel, OptionLabel;
    Ref<InvenObject> JewelSlot;
    FIELDS(JewelEquipPopupJewelSlot, BackgroundSprite, LockObject, EmptyMark, FrameEffect, LockLabel,
           NameLabel, OptionLabel, JewelSlot)

    // The enchant level that opens it, and who hears of taps on its jewel.
    void Init(uint32_t limitLevel, bool isOpen, Action<Rec<JewelInfo>> tapped);
    void RefreshUI(const Rec<JewelInfo>& jewel);  // none empties it

    void onWake() override;

private:
    void ResetSlot();
    void OnClickSlot();

    uint32_t limitLevel_ = 0;
    bool isOpen_ = false;
    Action<Rec<JewelInfo>> tapped_;
    Rec<JewelInfo> jewel_;
};

}  // namespace halvard
