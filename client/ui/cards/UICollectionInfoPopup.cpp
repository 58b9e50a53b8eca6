/*
 * Lists the collections that contain the given card, or a note if there are none. Opened finds
 * them and leaves each entry to CollectionItem::SetData.
 */
#include "client/ui/cards/UICollectionInfoPopup.h"

#include "client/game/rules/cards/CardCollections.h"
#include "client/ui/cards/CollectionItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"

namespace halvard {

SCREEN(UICollectionInfoPopup, "Popup/Popup/UICollectionInfoPopup")
HINTS(UICollectionInfoPopup, depth(20),
      popup({900, 560}, {header(title(91395032), "CloseButton"),
                         stack({scroll("View", {list<CollectionItem>("CollectionItems")}).over(),
                                paragraph("NoneLabel", 91395033).tint(theme::dim).over().hidden()})
                             .fill()}))

void UICollectionInfoPopup::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UICollectionInfoPopup::Close>(this));
}

void UICollectionInfoPopup::Opened(const Arguments& asked) {
    const CardKind& kind = CardKind::of(asked.type);
    const auto collections = collectionsWith(kind, asked.card);
    // `kind` is passed on as the second argument of SetData, after the collection of each entry.
    CollectionItems->Show(collections, &CollectionItem::SetData, kind);
    // The note lies over the list and is laid out hidden, so it has to be switched both ways here.
    NoneLabel->setActive(collections.empty());
}

}  // namespace halvard
