#pragma once

// How a soul looks: in its slot, in the list, and what it grants.

#include "client/game/rules/cards/CardSouls.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class RedDotObject_Code;
class RedDotObject_Paging;
class Sprite;

// A slot.
class CardSoulIconItem : public Component {
public:
    Ref<SceneObject> Soul, ClearButton, SelectEffect;
    Ref<Sprite> SpellSprite, SoulIconSprite, GradeSprite;
    std::vector<Ref<Sprite>> SoulColorSprites;
    Ref<Label> SoulName;
    Ref<RedDotObject_Code> RedDotObjectCode;
    FIELDS(CardSoulIconItem, Soul, ClearButton, SelectEffect, SpellSprite, SoulIconSprite, GradeSprite,
           SoulColorSprites, SoulName, RedDotObjectCode)

    void SetData(const CardKind& kind, uint32_t slot);  // flashes if the soul of another card has come

private:
    uint32_t ItemTid = 0;  // the card that it showed last
    bool IsInit = false;
};

// What the soul in a slot grants.
class CardSoulStatItem : public Component {
public:
    Ref<Sprite> SoulSpellSprite;
    Ref<Label> SoulNameLabel, SoupOptionNameLabel, SoulOptionLabel;
    FIELDS(CardSoulStatItem, SoulSpellSprite, SoulNameLabel, SoupOptionNameLabel, SoulOptionLabel)

    void SetData(uint32_t slot, const CardSoul& soul);
};

// An entry of the list.
class CardSoulItem : public Component {
public:
    Ref<Label> SoulName;
    Ref<Sprite> SoulIconSprite, GradeSprite;
    std::vector<Ref<Sprite>> SoulColors;
    std::vector<Ref<Label>> StatLabelList, StatValueLabelList;
    Ref<SceneObject> ChangeButton, EquipSprite;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(CardSoulItem, SoulName, SoulIconSprite, GradeSprite, SoulColors, StatLabelList, StatValueLabelList,
           ChangeButton, EquipSprite, RedDotObjectPaging)

    void SetData(const CardKind& kind, const CardSoul& soul);
};

}  // namespace halvard
