#pragma once

// A collection in the list: its slots, how far it is, and what it grants.

#include <optional>

#include "client/game/rules/collections/CollectionRules.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class UIItemIcon;
class UISimpleList;

// A slot, with the picture of what it asks for.
class UIItemCollectionItem : public Component {
public:
    enum class eState { None, HasItem, IsRegiste };  // HasItem: the character could fill it

    Ref<UIItemIcon> ItemIcon;
    Ref<SceneObject> SelectObject, RegisteObject, NoInvenItem, RedDotObject;
    FIELDS(UIItemCollectionItem, ItemIcon, SelectObject, RegisteObject, NoInvenItem, RedDotObject)

    static eState stateOf(const ItemCollectionSlot& slot, const CollectionProgress& progress);

    void SetData(const ItemCollectionSlot& slot, const CollectionProgress& progress, bool isSelected,
                 Action<const ItemCollectionSlot&> click);
};

class UIItemCollectionGroup : public Component {
public:
    Ref<Label> TitleLabel, StatLabel, PercentLabel, EventScheduleLocaleLabel;
    Ref<SceneObject> CompletePercentObject, BookMarkButton, BookMarkOn;
    Ref<UISimpleList> ItemList;
    FIELDS(UIItemCollectionGroup, TitleLabel, StatLabel, PercentLabel, EventScheduleLocaleLabel,
           CompletePercentObject, BookMarkButton, BookMarkOn, ItemList)

    void SetData(CollectionRow collection, const CollectionProgress& progress,
                 const std::optional<ItemCollectionSlot>& selected, Action<const ItemCollectionSlot&> click);

private:
    void ShowProgress(CollectionRow collection, uint32_t filled, uint32_t slots);
    void BookMarkUpdate(uint32_t collection);
};

}  // namespace halvard
