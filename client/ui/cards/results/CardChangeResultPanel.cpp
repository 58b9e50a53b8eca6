/*
 * Lists the pending cards of one kind, each to be kept or exchanged, and shows an exchanged card
 * alone and face down. Opened notes the kind and ShowList reads its pending cards; Exchange leads
 * to ShowResult, a touch there to TurnOver, and keeping or cancelling back to ShowList. ListObject
 * and EffBg take turns, so that one of the two is seen at a time. The buttons of a list entry
 * carry the gsn of their own card, while the OK button of the result goes by ResultGsn.
 */
#include "client/ui/cards/results/CardChangeResultPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/services/Popups.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr int kCardsInALine = 5;
constexpr uint32_t kKeepText = 91395001, kExchangeText = 91395002;

UiBox offeredCardBox() {
    using namespace hint;
    // The price is laid out 92 / 0.9, about 102 wide, and scaling by 0.9 brings it back to 92:
    // just the width of the RetryButton below it. The blank beside it matches the ConfirmButton.
    constexpr float half = 92, small = 0.9f;
    return column({part("Item"), label("NameLabel").centered(),
                   label("RemainCountLabel").font(theme::smallFont).centered(),
                   label("RemainTimeLabel").font(theme::smallFont).tint(theme::dim).centered(),
                   row({part("Cost").width(half / small).scaled(small), blank().width(half)}),
                   row({smallButton("RetryButton", kExchangeText).width(half),
                        smallButton("ConfirmButton", kKeepText).width(half)})})
        .gap(6)
        .centered()
        .pad(8, 12)
        .height(366)
        .look(theme::sunken);
}

UiBox exchangedCardBox() {
    using namespace hint;
    const UiBox rays = icon("Rays", "enchant_rays", 520).at(Pivot::Center).moved(0, 40);
    const UiBox answers =
        row("Buttons", {button("CancelButton", 91395009), mainButton("OKButton", kKeepText)});
    // Hidden until ShowResult. ShowAnswers then decides whether the touch area or the buttons can
    // be used, so the two do not compete for a touch.
    return stack(
               "EffBg",
               {rays,
                column({stack("Large", {cardTurn("Turn", {part("ResultCard")})}).scaled(1.6f),
                        label("ResultNameLabel").font(theme::largeFont).centered().width(400).height(36),
                        blank().height(54)})
                    .gap(theme::wideGap)
                    .centered()
                    .at(Pivot::Center),
                stack("TouchObject", {caption(91395008).centered().at(Pivot::Bottom, 14)}).over().touchable(),
                answers.at(Pivot::Bottom)})
        .over()
        .hidden();
}

}  // namespace

SCREEN(CardChangeResultItem, "Popup/Common/CardChangeResultItem")
HINTS(CardChangeResultItem, offeredCardBox())
SCREEN(CardChangeResultPanel, "Popup/Common/CardChangeResultPanel")
HINTS(CardChangeResultPanel, depth(20),
      popup({1120, 600},
            {header(title(91395010), "CloseObject"),
             stack({stack("ListObject", {paging<CardChangeResultItem>("ScrollPanel", "Grid", kCardsInALine)})
                        .over(),
                    paragraph("EmptyLabel", 91395004).tint(theme::dim).over().hidden(), exchangedCardBox()})
                 .fill()}))

void CardChangeResultItem::SetData(const CardKind& kind, const PendingCard& card) {
    constexpr uint32_t changes = 10000177, timeLeft = 10000469;
    const CardRow row = kind.card(card.Tid);
    Item->Init(card.Tid, kind.type);
    // An unknown Tid still takes its place in the list, as an empty card without name or tooltip.
    Item->ShowEmpty(!row);
    Item->ShowToolTip(bool(row), CardTooltip::eAnchor::Center);
    NameLabel->setText(row ? UILogic::GetCardGradeName(int32_t(row.Grade), GetLocale(row.Name)) : "");
    NameLabel->color = UILogic::GetGradeFontColor(row.Grade);

    // Three cases: without terms neither count nor time is shown; with terms that are closed only
    // the count is; with open ones also the time, the price and the RetryButton.
    const auto terms = exchangeTerms(kind, card);
    const bool isOpen = terms && terms->isOpen();
    RetryButton->setActive(isOpen);
    Cost->object()->setActive(isOpen);
    RemainCountLabel->setText(terms ? formatText("{0} : {1}", GetLocale(changes), terms->left) : "");
    RemainTimeLabel->setText(
        isOpen ? GetLocale(timeLeft, UILogic::GetSpawnCardItemRemainTime2(terms->timeLeft())) : "");
    // isOpen also means that there are terms, so they may be read here.
    if (isOpen)
        Cost->SetPrice(terms->CostItemID, terms->cost, UIMoneyIcon::PivotType::Center,
                       UIMoneyIcon::MoneyMark::Unit);
}

void CardChangeResultPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    list_ = UIPaging::Create<CardChangeResultItem>(ScrollPanel, Grid);
    onClick(CloseObject, bind<&CardChangeResultPanel::Close>(this));
    onClick(TouchObject, bind(this, [this] { start(TurnOver()); }));
    onClick(CancelButton, "UI_CloseBtn", bind<&CardChangeResultPanel::ShowList>(this));
    // ResultGsn is read at the click, not now, so this one handler serves whichever card was shown
    // last.
    onClick(OKButton, "UI_ConfirmBtn", bind(this, [this] { Keep(ResultGsn); }));
}

void CardChangeResultPanel::Opened(const Arguments& asked) {
    // Set before ShowList, which finds its cards through kind().
    CardType = asked.type;
    ShowList();
}

void CardChangeResultPanel::ShowList() {
    // Read anew each time, as keeping or exchanging may have changed them since. Cancelling ends
    // here too: it keeps nothing, and the card is listed again as long as it is pending.
    const auto cards = kind().pending();
    EffBg->setActive(false);
    ListObject->setActive(true);
    EmptyLabel->setActive(cards.empty());
    list_->Show(cards, bind<&CardChangeResultPanel::ShowCard>(this));
}

void CardChangeResultPanel::ShowCard(CardChangeResultItem& row, const PendingCard& card) {
    row.SetData(kind(), card);
    // The handlers copy the gsn, because card is only a reference and the click comes later.
    onClick(row.ConfirmButton, "UI_ConfirmBtn", bind(this, [this, gsn = card.Gsn] { Keep(gsn); }));
    onClick(row.RetryButton, "UI_ConfirmBtn", bind(this, [this, gsn = card.Gsn] { Exchange(gsn); }));
}

void CardChangeResultPanel::Keep(uint32_t gsn) {
    constexpr uint32_t kept = 10003768;
    // The list is drawn again only when keepCard calls back; until then the panel stays as it is.
    // This serves both the list and the result.
    keepCard(kind(), gsn, bind(this, [this] {
                 UIMgr::ShowPopupPanel("", GetLocale(kept), {});
                 ShowList();
             }));
}

void CardChangeResultPanel::Exchange(uint32_t gsn) {
    // An exchanged card is looked up under the same gsn, where it now has another Tid. If nothing
    // was changed, the list simply stays.
    kind().exchange(gsn, bind(this, [this, gsn](bool isChanged) {
                        if (isChanged) ShowResult(gsn);
                    }));
}

void CardChangeResultPanel::ShowResult(uint32_t gsn) {
    const auto card = pendingCard(kind(), gsn);
    const CardRow row = card ? kind().card(card->Tid) : CardRow();
    // Without the pending card, or with a Tid that its kind does not know, there is nothing to
    // turn over.
    if (!row) return ShowList();
    ResultGsn = gsn;
    ListObject->setActive(false);
    EffBg->setActive(true);
    ResultCard->Init(row.Tid, kind().type);
    ResultNameLabel->setText(UILogic::GetCardGradeName(int32_t(row.Grade), GetLocale(row.Name)));
    ResultNameLabel->color = UILogic::GetGradeFontColor(row.Grade);
    // Name and buttons stay hidden while the card lies face down, as the name and its color would
    // give it away.
    ShowAnswers(false);
    Turn->Lay(false);
}

void CardChangeResultPanel::ShowAnswers(bool isTurned) {
    ResultNameLabel->object()->setActive(isTurned);
    Buttons->setActive(isTurned);
    TouchObject->setActive(!isTurned);
}

Routine CardChangeResultPanel::TurnOver() {
    // Off before the turn starts, so that a second touch cannot start another one. The answers
    // come only when the turn is over.
    TouchObject->setActive(false);
    co_await Turn->TurnOver();
    ShowAnswers(true);
}

}  // namespace halvard
