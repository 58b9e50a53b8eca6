/*
 * Declares the card window and what a caller passes to open it: the card, its kind, and the place
 * where the window should stand.
 */
#pragma once

// A card and what it grants.

#include "client/game/rules/cards/CardType.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CardItem;
class Label;
class UISimpleList;

class CardTooltip : public UIBasePanel {
public:
    // Center and Right are used as indices into Anchors.
    enum class eAnchor { Center, Right, Max };  // Max: where it is

    struct Arguments {
        uint32_t card = 0;
        eAnchor anchor = {};
        UILogic::eCardType type = {};
    };

    std::vector<Ref<SceneObject>> Anchors;
    Ref<SceneObject> ItemObject, ConfirmButton;
    Ref<Label> NameLabel;
    // Qualified because the field hides the class of the same name.
    Ref<halvard::CardItem> CardItem;
    Ref<UISimpleList> DescSimpleList;
    FIELDS(CardTooltip, Anchors, ItemObject, ConfirmButton, NameLabel, CardItem, DescSimpleList)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
