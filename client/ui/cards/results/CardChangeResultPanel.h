/*
 * Declares the panel for pending cards and the entry of its list. The entry only displays what
 * SetData is given; the panel holds all state and decides what a click does.
 */
#pragma once

#include "client/game/rules/cards/CardExchange.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CardItem;
class CardTurn;
class Grid;
class Label;
class ScrollView;
class UIMoneyIcon;
class UIPaging;

class CardChangeResultItem : public Component {
public:
    Ref<CardItem> Item;
    Ref<Label> NameLabel, RemainCountLabel, RemainTimeLabel;
    Ref<UIMoneyIcon> Cost;
    // Their handlers are set by the panel in ShowCard, not by the entry itself.
    Ref<SceneObject> ConfirmButton, RetryButton;
    FIELDS(CardChangeResultItem, Item, NameLabel, RemainCountLabel, RemainTimeLabel, Cost, ConfirmButton,
           RetryButton)

    void SetData(const CardKind& kind, const PendingCard& card);
};

// All new cards at once, to be kept or exchanged without a question. What an exchange has brought lies face
// down until it is touched.
class CardChangeResultPanel : public UIBasePanel {
public:
    struct Arguments {
        // A panel opened without a type shows polymorphs.
        UILogic::eCardType type = UILogic::eCardType::Polymorph;
    };

    Ref<ScrollView> ScrollPanel;
    // Written with its namespace because the field has the same name as the class.
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> CloseObject, ListObject, EmptyLabel;
    Ref<SceneObject> EffBg, TouchObject, Buttons, CancelButton, OKButton;  // of the exchanged card
    Ref<CardTurn> Turn;
    Ref<CardItem> ResultCard;
    Ref<Label> ResultNameLabel;
    FIELDS(CardChangeResultPanel, ScrollPanel, Grid, CloseObject, ListObject, EmptyLabel, EffBg, TouchObject,
           Buttons, CancelButton, OKButton, Turn, ResultCard, ResultNameLabel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // Looked up at each call, so it follows CardType without a copy to keep in step.
    const CardKind& kind() const { return CardKind::of(CardType); }
    void ShowList();
    void ShowCard(CardChangeResultItem& row, const PendingCard& card);
    void Keep(uint32_t gsn);
    void Exchange(uint32_t gsn);
    void ShowResult(uint32_t gsn);
    void ShowAnswers(bool isTurned);
    Routine TurnOver();

    UILogic::eCardType CardType = UILogic::eCardType::Polymorph;
    Ref<UIPaging> list_;
    // Set by ShowResult before the OKButton can be seen; 0 until a first exchange.
    uint32_t ResultGsn = 0;
};

}  // namespace halvard
