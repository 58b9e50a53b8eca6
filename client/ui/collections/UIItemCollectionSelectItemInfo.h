/*
 * Declares the component that shows one wanted item with the actions for it. It remembers the slot
 * and the item shown last: the slot goes to the register panel, and the item's name feeds the
 * searches for collections and market offers.
 */
#pragma once

// What the selected slot of a collection asks for, where to get it, and the way to fill the slot.

#include "client/game/rules/collections/CollectionRules.h"
#include "client/game/rules/items/LowMainObject.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ItemInfoPopupItem;
class ItemPicture;
class Label;
class ScrollView;
class UIMoneyIcon;

class UIItemCollectionSelectItemInfo : public Component {
public:
    Ref<ItemPicture> ItemSprite;
    Ref<Label> NameLabel;
    Ref<UIMoneyIcon> SellPrice;
    Ref<SceneObject> SellGroup;
    Ref<ScrollView> TableScrollView;
    std::vector<Ref<ItemInfoPopupItem>> LineList;
    Ref<SceneObject> SelectlItemInfoClose, CollectionButton, TradeMarketButton;
    Ref<SceneObject> RegistButton, RegistDisableButton, ChangeListButton;
    FIELDS(UIItemCollectionSelectItemInfo, ItemSprite, NameLabel, SellPrice, SellGroup, TableScrollView,
           LineList, SelectlItemInfoClose, CollectionButton, TradeMarketButton, RegistButton,
           RegistDisableButton, ChangeListButton)

    void Init(const ItemCollectionSlot& slot, const CollectionProgress& progress);
    // Draws the item but leaves slot_ and the register buttons as they were, so a change of slot
    // has to go through Init.
    void SetData(const LowMainObject& item);

    void onWake() override;

private:
    void OpenRegisterPanel(bool isList);

    // Also compared with the next item, to tell whether the scroll position may stay.
    LowMainObject item_;
    ItemCollectionSlot slot_{};
};

}  // namespace halvard
