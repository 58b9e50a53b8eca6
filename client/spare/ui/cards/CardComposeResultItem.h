#pragma once

// A card that the player turns over to see what it is.

#include "client/game/rules/cards/CardType.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class CardItem;
class CardTurn;
class Label;

class CardComposeResultItem : public Component {
public:
    Ref<CardTurn> Turn;
    Ref<halvard::CardItem> CardItem;
    Ref<Label> NameLabel;
    FIELDS(CardComposeResultItem, Turn, CardItem, NameLabel)

    void Init(UILogic::eCardType type, uint32_t tid, Action<> EndFunc);
    uint32_t GetGrade() const;

    void onWake() override;

private:
    Action<> EndFunc;  // once it lies open
    bool isTurned_ = false;
};

}  // namespace halvard
