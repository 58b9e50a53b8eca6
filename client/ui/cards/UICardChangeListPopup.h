#pragma once

#include "client/game/rules/cards/CardType.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

// What an exchange can make of a card.
class UICardChangeListPopup : public UIBasePanel {
public:
    struct Arguments {
        UILogic::eCardType type = {};
        uint32_t card = 0;
    };

    Ref<UISimpleList> Items;
    Ref<SceneObject> CloseButton;
    FIELDS(UICardChangeListPopup, Items, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
