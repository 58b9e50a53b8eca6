/*
 * Shows a card face down until the player touches it, then turns it over and tells the owner
 * through EndFunc once the turn has ended. Init must come first, and lays the card down again for
 * another use.
 */
#include "client/spare/ui/cards/CardComposeResultItem.h"

#include <utility>

#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(CardComposeResultItem)
HINTS(CardComposeResultItem,
      column({cardTurn("Turn", {part("CardItem")}), label("NameLabel").font(16).centered().height(24)})
          .touchable())

void CardComposeResultItem::onWake() {
    onClick(object(), bind(this, [this] {
                // Further touches are ignored, so EndFunc runs once for each Init.
                if (std::exchange(isTurned_, true)) return;
                // The item is passed as an argument, not captured, because captures would die with
                // the lambda while the routine still waits.
                start([](CardComposeResultItem* self) -> Routine {
                    co_await self->Turn->TurnOver();
                    self->EndFunc();
                }(this));
            }));
}

void CardComposeResultItem::Init(UILogic::eCardType type, uint32_t tid, Action<> EndFunc) {
    this->EndFunc = std::move(EndFunc);
    isTurned_ = false;
    CardItem->Init(tid, type);
    CardItem->SetIsToolTip(true);
    NameLabel->setText(CardItem->CardName);
    Turn->Lay(false);
}

uint32_t CardComposeResultItem::GetGrade() const {
    return CardItem->Grade;
}

}  // namespace halvard
