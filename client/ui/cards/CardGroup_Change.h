#pragma once

// Taking the shape of a monster, or summoning a puppet; all about the chosen card, and the ways to it. Spare
// cards are extracted here.

#include "client/game/rules/cards/CardLists.h"
#include "client/ui/cards/CardGroup_Base.h"
#include "engine/objects/Routine.h"

namespace halvard {

class CardDescription;
class CardGrid;
class CardItem;
class CardModelPicture;
class Label;
class SourceButtons;

class CardGroup_Change : public CardGroup_Base {
public:
    Ref<CardGrid> Cards;
    Ref<Label> SlotCount, CardCountLabel, UseLimitTimeLabel, UseLabel, EmptyLabel, ExtractLabel;
    Ref<SceneObject> ExperienceGroup;  // of a lent card
    Ref<CardModelPicture> Model;
    Ref<CardDescription> Description;
    Ref<SourceButtons> Sources;
    Ref<SceneObject> UseButton, EmptyButton, CancelButton;  // one of them shows
    Ref<SceneObject> CollectionInfoButton, ExtractButton;
    FIELDS(CardGroup_Change, Cards, SlotCount, CardCountLabel, UseLimitTimeLabel, UseLabel, EmptyLabel,
           ExtractLabel, ExperienceGroup, Model, Description, Sources, UseButton, EmptyButton, CancelButton,
           CollectionInfoButton, ExtractButton)

    void ExtractRefresh();  // chooses the first card again

    // For the tutorial. The card goes to the front of the list and stays there; none if the list lacks it.
    Ref<SceneObject> GetCardItem(uint32_t tid);
    Ref<SceneObject> GetUseButton() const { return UseButton; }

    void OnChangeGroup() override { IsSelectReset = true; }
    void Init() override;
    void Refresh() override;
    void onEnable() override;

private:
    std::vector<CardData> ListedCards() const;
    void SlotUpdate();
    void ShowTimeAndCount(const CardData& card) const;
    void FillCard(const CardData& card, CardItem& item) const;
    void OnClickCardItem(const CardData& card, CardItem& item);
    void OnEventUse();
    void OnEventCancel();
    void Summon(uint32_t tid);
    void OnEventCollectionInfoButton();
    Routine followTheClock();

    void OnEventExtractButton();
    void OnEventExtractResult();
    void ShowCoolTime() const;

    uint32_t SelectTid = 0, TutorialSelectId = 0;
    bool IsSelectReset = true;
};

}  // namespace halvard
