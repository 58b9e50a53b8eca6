/*
 * Declares the points page and the row it repeats for each step. The page passes every
 * CardPointStep to a row's SetData, which writes the labels and shows the tick. Neither class
 * stores what it shows, so Refresh can be called again at will.
 */
#pragma once

// The points of all held cards, and what they grant.

#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class Label;
class UISimpleList;
struct CardPointStep;

class CardPointItem : public Component {
public:
    Ref<Label> LevelLabel, PointLabel, BuffTextLabel;
    Ref<SceneObject> ClearVisualObject;
    FIELDS(CardPointItem, LevelLabel, PointLabel, BuffTextLabel, ClearVisualObject)

    void SetData(const CardPointStep& step);
};

class CardGroup_Point : public CardGroup_Base {
public:
    Ref<Label> TotalPoionCountLabel;
    Ref<UISimpleList> PointList, PointStatusList;
    Ref<SceneObject> InfomationButton, EmptyLabel;
    FIELDS(CardGroup_Point, TotalPoionCountLabel, PointList, PointStatusList, InfomationButton, EmptyLabel)

    void Init() override;
    void Refresh() override;
};

}  // namespace halvard
