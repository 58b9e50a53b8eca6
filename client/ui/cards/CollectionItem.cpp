/*
 * Fills one entry of a list of collections: its cards on one side, its title, progress and bonus
 * on the other. SetData rewrites all of these on each call, so an entry can be reused for another
 * collection.
 */
#include "client/ui/cards/CollectionItem.h"

#include "client/data/Locale.h"
#include "client/game/rules/cards/CardCollections.h"
#include "client/ui/cards/CardItem.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(CollectionItem)
HINTS(CollectionItem,
      row({column({row({heading("TitleLabel"), icon("CompleteObject", theme::tick, 30),
                        label("CountLabel").right().width(60)}),
                   divider(),
                   label("ValueLabel").font(theme::smallFont).lines(3).align(Pivot::TopLeft).fill()})
               .width(300),
           scroll("CardView", {list("Cards", part<CardItem>("Prefab").scaled(0.7f), 0)}).sideways()})
          .gap(theme::wideGap)
          .pad(12, 8)
          .height(138)
          .look(theme::raised))

void CollectionItem::SetData(const CardCollection& collection, const CardKind& kind) {
    const auto items = Cards->Refresh<CardItem>(collection.cards.size());
    for (size_t i = 0; i < items.size(); ++i) {
        // One index serves the items, `cards` and `isHeld`, so isHeld needs a value for every
        // card.
        const auto& item = items[i];
        item->Init(collection.cards[i], kind.type);
        // A card whose Tid is 0 after Init is drawn as empty and gets no tooltip.
        item->ShowEmpty(item->Tid == 0);
        item->ShowName(true);
        item->ShowGetEffect(collection.isHeld[i]);
        item->ShowToolTip(item->Tid != 0, CardTooltip::eAnchor::Right);
    }
    const bool isComplete = collection.hasAll();
    TitleLabel->setText(GetLocale(collection.row.Name));
    // The count and the tick exclude each other: two of five cards show "2/5", and all five show
    // the tick alone.
    CountLabel->object()->setActive(!isComplete);
    CountLabel->setText(formatText("{0}/{1}", collection.heldCount(), collection.cards.size()));
    CompleteObject->setActive(isComplete);
    ValueLabel->setText(UILogic::collectionBonusText(collection.row.RewardOption, isComplete));
    ValueLabel->color = isComplete ? theme::plain : theme::dim;
}

}  // namespace halvard
