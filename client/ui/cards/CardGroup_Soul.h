#pragma once

// The souls of cards, worn in five slots.

#include "client/game/rules/cards/CardSouls.h"
#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class Grid;
class Label;
class RedDotObject_Code;
class RedDotObject_Paging;
class ScrollView;
class Sprite;
class UIPaging;
class UISimpleList;
class UIToggleTab;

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

class CardGroup_Soul : public CardGroup_Base {
public:
    Ref<UIToggleTab> SoulSubTabs;
    Ref<ScrollView> SoulItemScrollView;
    Ref<Grid> SoulItemGrid;
    std::vector<Ref<CardSoulIconItem>> Slots;
    Ref<UISimpleList> SoulStatusList;
    Ref<SceneObject> AllReleaseButton, InfomationButton;
    FIELDS(CardGroup_Soul, SoulSubTabs, SoulItemScrollView, SoulItemGrid, Slots, SoulStatusList,
           AllReleaseButton, InfomationButton)

    void Init() override;
    void Refresh() override;

private:
    void ShowTab(int32_t tab);
    void RedrawSouls();
    void FillSoul(size_t index, const Ref<SceneObject>& row);
    void Wear(CardSoul soul);
    void Release(uint32_t slot);
    void ReleaseAll();
    void ReleaseFrom(uint32_t slot, bool hasReleased);
    bool isTooSoon(std::string_view key) const;

    std::vector<CardSoul> SoulItemInfoList;
    uint32_t slot_ = 1;  // whose souls are listed
    Ref<UIPaging> SoulListPaging;
};

}  // namespace halvard
