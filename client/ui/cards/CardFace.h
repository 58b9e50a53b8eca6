#pragma once

// Only the picture of a card, on the colour of its grade. CardItem adds all else.

#include "client/game/rules/cards/CardType.h"
#include "engine/objects/Component.h"

namespace halvard {

class Sprite;
struct CardRow;

class CardFace : public Component {
public:
    static constexpr float width = 132, height = 172;

    Ref<Sprite> GradeBgSprite, GradeFrameSprite, AuraSprite, IconSprite;
    FIELDS(CardFace, GradeBgSprite, GradeFrameSprite, AuraSprite, IconSprite)

    void Show(const CardRow& card);
    void Show(UILogic::eCardType type, uint32_t tid);  // without a row it stays as it is
};

}  // namespace halvard
