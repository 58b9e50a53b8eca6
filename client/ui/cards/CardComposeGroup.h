#pragma once

// One of the groups in which cards lie that are to be composed.

#include "client/game/rules/cards/ComposeSlots.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class CardFace;
class Label;
class Sprite;

class UIComposeSlotItem : public Component {
public:
    Ref<CardFace> Face;
    Ref<Label> CountLabel;
    Ref<SceneObject> SelectEffect;
    FIELDS(UIComposeSlotItem, Face, CountLabel, SelectEffect)

    uint32_t Tid = 0, Cnt = 0;  // 0: empty

    void SetData(UILogic::eCardType type, const ComposeSlots::Part& part, bool isComplete);
    void Clear();
};

class CardComposeGroup : public Component {
public:
    std::vector<Ref<UIComposeSlotItem>> SlotItemArr;
    Ref<SceneObject> EffectGroup, GradeInfo;  // of a full one
    Ref<Label> TopLabel, BottomLabel;         // the grade of the new card, and that of those laid in
    FIELDS(CardComposeGroup, SlotItemArr, EffectGroup, GradeInfo, TopLabel, BottomLabel)

    void Show(UILogic::eCardType type, const ComposeSlots::Group& group, uint32_t grade);
};

}  // namespace halvard
