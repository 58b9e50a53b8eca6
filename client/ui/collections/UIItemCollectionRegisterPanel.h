/*
 * Declares the popup that offers candidates for one slot, and the row that draws each of them. The
 * panel keeps the candidates and the pick; a row keeps neither and is told at each Show what to
 * draw, whether it is selected and what a click does.
 */
#pragma once

// Fills a slot of a collection with one of the things that fit.

#include "client/game/rules/collections/CollectionRules.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class InvenObject;
class Label;
class ScrollView;
class UIItemIcon;
class UIPaging;

class UIItemCollectionRegisterItem : public Component {
public:
    Ref<InvenObject> InvenItem;  // for what the character owns
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemName;
    Ref<SceneObject> SelectObject;
    FIELDS(UIItemCollectionRegisterItem, InvenItem, ItemIcon, ItemName, SelectObject)

    void Show(const ItemObject& thing, bool isSelected, Action<> click);
};

class UIItemCollectionRegisterPanel : public UIBasePanel {
public:
    struct Arguments {
        ItemCollectionSlot slot = {};
        // True just to look: rows cannot be picked, and neither register button shows.
        bool isList = false;
    };

    Ref<Label> TitleLabel, EmptyLabel;
    Ref<ScrollView> ItemView;
    Ref<halvard::Grid> ItemGrid;
    Ref<SceneObject> CloseButton, BlockButton, RegisterButton, RegisterButton_Off;
    FIELDS(UIItemCollectionRegisterPanel, TitleLabel, EmptyLabel, ItemView, ItemGrid, CloseButton,
           BlockButton, RegisterButton, RegisterButton_Off)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Refresh();
    void ShowThing(UIItemCollectionRegisterItem& row, const ItemObject& thing);
    void Pick(const ItemKey& key);
    void OnEventRegisterItem();

    ItemCollectionSlot slot_{};
    bool isList_ = false;
    std::vector<ItemObject> things_;  // owned ones, or rows of tables
    // Empty while nothing is picked. It is matched against the key of each row drawn, and resolved
    // to the thing itself only on registering.
    ItemKey picked_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
