/*
 * Draws the picture of a card and colours its plate, frame and aura by grade. The overload that
 * takes an id looks up the row first and passes it on.
 */
#include "client/ui/cards/CardFace.h"

#include "client/data/Codes.h"
#include "client/data/UIConstants.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(CardFace)
HINTS(CardFace,
      stack({stack("GradeBgSprite").look("item_plate").over(3), stack("AuraSprite").look("item_aura").over(3),
             picture("IconSprite", 116).moved(0, 10), stack("GradeFrameSprite").look("card_frame").over()})
          .size(CardFace::width, CardFace::height))

void CardFace::Show(const CardRow& card) {
    // The grade indexes three colour tables here without a check, so it must lie within each of
    // them.
    GradeBgSprite->color = UIConstants::ExGradeBgColor[card.Grade];
    GradeFrameSprite->color = UIConstants::ExGradeFrameColor[card.Grade];
    // The aura shows from Rare upwards; it is switched both ways because a face can be reused for
    // a lower grade.
    AuraSprite->object()->setActive(card.Grade >= uint32_t(eGrade::Rare));
    AuraSprite->color = UIConstants::GradeComposeFontColor[card.Grade];
    showSprite(IconSprite, card.Icon);
}

void CardFace::Show(UILogic::eCardType type, uint32_t tid) {
    if (const CardRow card = CardKind::of(type).card(tid)) Show(card);
}

}  // namespace halvard
