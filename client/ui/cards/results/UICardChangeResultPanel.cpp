/*
 * Presents the outcome of a card exchange and offers to keep the card, exchange it again or close.
 * Opened notes which pending card is meant, and Present looks it up and gives it to the shuffle
 * item, face down. Once that item has finished its reveal it calls ShowTerms, which puts the terms
 * and buttons where the click hint was. A successful exchange leads back to Present, so one opened
 * panel can go through this cycle repeatedly.
 */
#include "client/ui/cards/results/UICardChangeResultPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/rules/cards/CardExchange.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/services/Popups.h"
#include "client/ui/cards/PendingCardQuestions.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/ui/cards/results/UIShuffleCardItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox exchangeShowBox() {
    using namespace hint;
    constexpr uint32_t keepText = 91395001, againText = 91395013, touchText = 91395008;
    const UiBox terms =
        column("TermsObject", {label("RemainCountLabel").centered(),
                               label("RemainTimeLabel").tint(theme::dim).centered(), part("MoneyIcon")})
            .width(360);
    const UiBox answers = row({button("CloseButton", 91395009), button("RetryButton", againText),
                               mainButton("ConfirmButton", keepText)});
    // The notice and the terms both sit at the bottom edge. They can share it because Present and
    // ShowTerms switch one off whenever they switch the other on.
    return stack({stack("Large", {part("ShuffleCardItem")}).scaled(1.7f).at(Pivot::Center).moved(0, 90),
                  label("NoticeClickLabel", touchText).centered().width(400).at(Pivot::Bottom, 90),
                  column("InfomationObject", {terms, answers})
                      .gap(theme::wideGap)
                      .centered()
                      .at(Pivot::Bottom, 30)})
        .over();
}

SCREEN(UICardChangeResultPanel, "Popup/Common/Card/UICardChangeResultPanel")
HINTS(UICardChangeResultPanel, screen(), depth(20), cardStage(), stack("ClickObject").cover().touchable(),
      exchangeShowBox())

void UICardChangeResultPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(ClickObject, bind<&UICardChangeResultPanel::OnEventClickObject>(this));
    onClick(RetryButton, "UI_ConfirmBtn", bind(this, [this] {
                askToExchange(kind(), CardGsn, ifStillOpen(this, [this] { Exchange(); }));
            }));
    onClick(ConfirmButton, "UI_ConfirmBtn",
            bind(this, [this] { askToKeep(kind(), CardGsn, bind<&UICardChangeResultPanel::Close>(this)); }));
    onClick(CloseButton, bind<&UICardChangeResultPanel::Close>(this));
}

void UICardChangeResultPanel::Opened(const Arguments& asked) {
    CardGsn = asked.gsn;
    CardType = asked.type;
    // Not in Init, after which the card sets a click of its own.
    onClick(ShuffleCardItem->object(), bind<&UICardChangeResultPanel::OnEventClickObject>(this));
    // Comes after CardGsn and CardType are stored, as Present finds the card through both.
    Present(asked.before);
    SoundMgr::PlayTableSound("Direct_PolyChange_01", eSoundLayer::All);
}

void UICardChangeResultPanel::Present(uint32_t before) {
    if (const auto card = pendingCard(kind(), CardGsn)) ResultTid = card->Tid;
    // Terms and buttons stay hidden until the reveal is over, so the player decides on a card that
    // has been seen.
    InfomationObject->setActive(false);
    NoticeClickLabel->object()->setActive(true);
    ShuffleCardItem->Init({.StartTid = before,
                           .ResultTid = ResultTid,
                           .CardType = CardType,
                           .ShuffleType = eShuffleType::CardChange},
                          bind<&UICardChangeResultPanel::ShowTerms>(this));
}

// Reached from the backdrop and from the card itself. Further touches are harmless, since the item
// reacts only while it is still face down.
void UICardChangeResultPanel::OnEventClickObject() {
    ShuffleCardItem->OnEventClickItem();
    NoticeClickLabel->object()->setActive(false);
}

void UICardChangeResultPanel::ShowTerms() {
    constexpr uint32_t changesLeft = 10000468, timeLeft = 10000469;
    NoticeClickLabel->object()->setActive(false);
    InfomationObject->setActive(true);
    // Fired after the reveal and not when the exchange returns, so this panel tells listeners
    // nothing before the card is shown.
    fire(kind().updated);

    const auto card = pendingCard(kind(), CardGsn);
    // Without a pending card there are no terms, and neither keeping nor retrying is offered. A
    // card without terms can only be kept. Terms that are not open still show count and time, but
    // no retry and no price.
    const auto terms = card ? exchangeTerms(kind(), *card) : std::nullopt;
    const bool isOpen = terms && terms->isOpen();
    ConfirmButton->setActive(card.has_value());
    TermsObject->setActive(terms.has_value());
    RetryButton->setActive(isOpen);
    MoneyIcon->object()->setActive(isOpen);
    if (!terms) return;
    RemainCountLabel->setText(GetLocale(changesLeft, terms->left));
    RemainTimeLabel->setText(GetLocale(timeLeft, UILogic::GetSpawnCardItemRemainTime2(terms->timeLeft())));
    MoneyIcon->SetPrice(terms->CostItemID, terms->cost, UIMoneyIcon::PivotType::Center,
                        UIMoneyIcon::MoneyMark::Unit);
}

void UICardChangeResultPanel::Exchange() {
    // The Tid shown now is captured when the request is made, because Present overwrites
    // ResultTid. If 12 is on show and the exchange makes it 15, the next shuffle starts at 12 and
    // ends at 15. If nothing changed, the panel stays as it is.
    kind().exchange(CardGsn, bind(this, [this, before = ResultTid](bool isChanged) {
                        if (isChanged) Present(before);
                    }));
}

}  // namespace halvard
