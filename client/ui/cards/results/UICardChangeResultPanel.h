/*
 * Declares the panel that stands between a finished exchange and the player's decision. Its
 * private methods form a cycle of presenting, revealing, showing terms and exchanging, and they
 * share the card's identity and its last shown result.
 */
#pragma once

#include "client/game/rules/cards/CardKind.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIMoneyIcon;
class UIShuffleCardItem;

// Presents what an exchange has made of a new card, which can then be kept or exchanged again.
class UICardChangeResultPanel : public UIBasePanel {
public:
    // `gsn` finds the pending card, `before` is the Tid from which the shuffle starts, and `type`
    // selects the CardKind.
    struct Arguments {
        uint32_t gsn = 0;
        uint32_t before = 0;
        UILogic::eCardType type = {};
    };

    Ref<SceneObject> InfomationObject, TermsObject, ClickObject, RetryButton, ConfirmButton, CloseButton;
    Ref<UIMoneyIcon> MoneyIcon;
    Ref<Label> RemainCountLabel, RemainTimeLabel, NoticeClickLabel;
    Ref<UIShuffleCardItem> ShuffleCardItem;
    FIELDS(UICardChangeResultPanel, InfomationObject, TermsObject, ClickObject, RetryButton, ConfirmButton,
           CloseButton, MoneyIcon, RemainCountLabel, RemainTimeLabel, NoticeClickLabel, ShuffleCardItem)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // Depends on CardType, so it gives the right kind only after Opened has stored the type.
    const CardKind& kind() const { return CardKind::of(CardType); }
    void Present(uint32_t before);
    void OnEventClickObject();
    void ShowTerms();
    void Exchange();

    UILogic::eCardType CardType = UILogic::eCardType::Polymorph;
    // ResultTid is the result last presented, and becomes the starting card of the next exchange.
    uint32_t CardGsn = 0, ResultTid = 0;
};

}  // namespace halvard
