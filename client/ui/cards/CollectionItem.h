#pragma once

// A collection with its cards, what it grants, and how far the player is.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UISimpleList;
struct CardCollection;
struct CardKind;

class CollectionItem : public Component {
public:
    Ref<UISimpleList> Cards;
    Ref<Label> TitleLabel, CountLabel, ValueLabel;
    Ref<SceneObject> CompleteObject;
    FIELDS(CollectionItem, Cards, TitleLabel, CountLabel, ValueLabel, CompleteObject)

    void SetData(const CardCollection& collection, const CardKind& kind);
};

}  // namespace halvard
