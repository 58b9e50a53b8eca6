#pragma once

// The polymorph and the pet of the preset, with what they grant.

#include "client/ui/character/CharacterInfoGroup.h"

namespace halvard {

class CardItem;
class Label;
class SceneObject;
class UISimpleList;

class CharacterInfoSubGroup_Pet : public CharacterInfoGroup {
public:
    struct CardData {
        Ref<SceneObject> On, Off;  // Off is for no card
        Ref<CardItem> Card;
        Ref<Label> NameLabel;
        Ref<UISimpleList> DescSimpleList;
        FIELDS(CardData, On, Off, Card, NameLabel, DescSimpleList)
    };
    std::vector<CardData> CardItems;  // by UILogic::eCardType
    FIELDS(CharacterInfoSubGroup_Pet, CardItems)

    void Refresh() override;

    void onWake() override;
};

}  // namespace halvard
