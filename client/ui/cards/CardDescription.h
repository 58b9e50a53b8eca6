#pragma once

// Name and stats of a chosen card.

#include "client/game/rules/cards/CardKind.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

class CardDescription : public Component {
public:
    Ref<Sprite> UseWeaponIcon;
    Ref<Label> CardNameLabel, GradeLabel;
    Ref<UISimpleList> DescSimpleList;
    FIELDS(CardDescription, UseWeaponIcon, CardNameLabel, GradeLabel, DescSimpleList)

    void Show(const CardRow& card);  // one without a row leaves it empty
};

void showCardStats(UISimpleList& rows, uint32_t skillContinuance);  // as UICommonNameValueItem

}  // namespace halvard
