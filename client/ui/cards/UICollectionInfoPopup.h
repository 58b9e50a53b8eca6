/*
 * Declares the popup that shows a card's collections, opened with the card and its kind.
 */
#pragma once

#include "client/game/rules/cards/CardType.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// The collections that a card belongs to.
class UICollectionInfoPopup : public UIBasePanel {
public:
    struct Arguments {
        UILogic::eCardType type = {};
        uint32_t card = 0;
    };

    Ref<UISimpleList> CollectionItems;
    // NoneLabel is held as an object because it is only switched on and off, and its text comes
    // from the layout.
    Ref<SceneObject> CloseButton, NoneLabel;
    FIELDS(UICollectionInfoPopup, CollectionItems, CloseButton, NoneLabel)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
