/*
 * Lists the new cards on which the player has yet to decide, and sends off their exchanges.
 * Refresh takes the pending cards from kind() and fills the rows, whose buttons Init has bound
 * once. An exchange goes from the question through exchange() to the server's answer in
 * showExchange(). Meanwhile awaited_ holds the card as it was and Refresh draws that copy, so the
 * list does not give away the result before the result panel covers it. A routine redraws the list
 * every minute to keep the remaining times right.
 */
#include "client/ui/cards/CardGroup_CardChange.h"

#include "client/data/Locale.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/PendingCardQuestions.h"
#include "client/ui/cards/UICardChangeListPopup.h"
#include "client/ui/cards/UICollectionInfoPopup.h"
#include "client/ui/cards/results/CardChangeResultPanel.h"
#include "client/ui/cards/results/UICardChangeResultPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox pendingCardBox() {
    using namespace hint;
    constexpr uint32_t keepText = 91395001, exchangeText = 91395002, overText = 91395003;
    constexpr uint32_t leftText = 10000177;
    const UiBox count = row({caption(leftText).width(130), label("RemainCountLabel").tint(theme::gold)});
    const UiBox open =
        column("RemainTimeObject", {count, label("RemainTimeLabel").tint(theme::dim), space()}).gap(2);
    // Lies over the open part in the same stack; SetData turns on exactly one of the two.
    const UiBox over = stack("NoChangeObject", {caption(overText).tint(theme::dim).lines(2)});
    return row({part("Card"),
                column({heading("NameLabel"), divider(), stack({open.over(), over.over()}).fill(),
                        row({iconButton("ChangeListInfoButton", "item_search"),
                             iconButton("CollectionInfoButton", "hud_collection"), part("MoneyIcon").fill(),
                             smallButton("RetryButton", exchangeText).width(100),
                             smallButton("ConfirmButton", keepText).width(100)})})
                    .fill()})
        .gap(14)
        .pad(10)
        .height(192)
        .look(theme::sunken);
}

SCREEN(CardGroup_CardChangeItem, "Popup/Common/Card/CardGroup_CardChangeItem")
HINTS(CardGroup_CardChangeItem, pendingCardBox())

COMPONENT(CardGroup_CardChange)
HINTS(CardGroup_CardChange,
      column({stack({paging<CardGroup_CardChangeItem>("Wrapper", "WrapperGrid", 2).over(),
                     paragraph("EmptyLabel", 91395004).tint(theme::dim).over().hidden()})
                  .fill(),
              row({caption(91395005).font(theme::smallFont).tint(theme::dim),
                   button("CardChangeButton", 91395006)})}))

void CardGroup_CardChangeItem::SetData(const CardKind& kind, const PendingCard& card) {
    constexpr uint32_t timeLeft = 10000465;
    // Refresh fills the same row objects again and again, and the button handlers learn from these
    // two which card the row now stands for.
    Gsn = card.Gsn;
    Tid = card.Tid;
    const CardRow row = kind.card(card.Tid);
    Card->Init(card.Tid, kind.type);
    Card->ShowEmpty(!row);
    Card->ShowToolTip(bool(row), CardTooltip::eAnchor::Center);
    NameLabel->setText(GetLocale(row.Name));
    NameLabel->color = UILogic::GetGradeFontColor(row.Grade);

    const auto terms = exchangeTerms(kind, card);
    const bool isOpen = terms && terms->isOpen();
    RemainTimeObject->setActive(isOpen);
    RetryButton->setActive(isOpen);
    MoneyIcon->object()->setActive(isOpen);
    NoChangeObject->setActive(!isOpen);
    // Below, terms is read without a test, which only isOpen allows.
    if (!isOpen) return;
    RemainCountLabel->setText(std::to_string(terms->left));
    RemainTimeLabel->setText(GetLocale(timeLeft, UILogic::GetSpawnCardItemRemainTime2(terms->timeLeft())));
    MoneyIcon->SetPrice(terms->CostItemID, terms->cost, UIMoneyIcon::PivotType::Right,
                        UIMoneyIcon::MoneyMark::Unit);
}

void CardGroup_CardChange::Init() {
    list_ = UIPaging::Create<CardGroup_CardChangeItem>(Wrapper, WrapperGrid);
    for (const auto& row : list_->GetAllObject<CardGroup_CardChangeItem>()) bindButtons(row);
    onClick(CardChangeButton, "UI_ConfirmBtn", bind<&CardGroup_CardChange::OnEventCardChangeButton>(this));
}

void CardGroup_CardChange::bindButtons(const Ref<CardGroup_CardChangeItem>& row) {
    onClick(row->ConfirmButton, bind(this, [this, row] {
                if (isTooSoon()) return;
                SoundMgr::PlayTableSound("UI_ConfirmBtn", eSoundLayer::All);
                askToKeep(kind(), row->Gsn);
            }));
    onClick(row->RetryButton, "UI_ConfirmBtn", bind(this, [this, row] {
                // awaited_ is asked first, so a press on a card already under exchange does not
                // start the pause of isTooSoon.
                if (awaited_.contains(row->Gsn) || isTooSoon()) return;
                // The Gsn is copied now: by the time the player answers, a Refresh may have given
                // the row another card.
                askToExchange(kind(), row->Gsn, bind(this, [this, gsn = row->Gsn] { exchange(gsn); }));
            }));
    onClick(row->ChangeListInfoButton, "UI_Slot_Align", bind(this, [this, row] {
                UIMgr::Open<UICardChangeListPopup>({kind().type, row->Tid});
            }));
    onClick(row->CollectionInfoButton, "UI_Slot_Align", bind(this, [this, row] {
                UIMgr::Open<UICollectionInfoPopup>({kind().type, row->Tid});
            }));
}

void CardGroup_CardChange::Refresh() {
    auto cards = kind().pending();
    // Only cards still pending are replaced; an awaited card that is no longer among them is not
    // put back. If Gsn 7 already carries a new Tid, its row goes on showing the old one.
    for (PendingCard& card : cards)
        if (const auto before = awaited_.find(card.Gsn); before != awaited_.end()) card = before->second;
    EmptyLabel->setActive(cards.empty());
    list_->Show(cards, [&kind = kind()](CardGroup_CardChangeItem& row, const PendingCard& card) {
        row.SetData(kind, card);
    });
}

void CardGroup_CardChange::onEnable() {
    start(followTheClock());
}

Routine CardGroup_CardChange::followTheClock() {
    constexpr float minute = 60;
    while (true) {
        co_await seconds(minute);
        // onEnable can run before Show has called Init, and then there is no list to fill.
        if (list_) Refresh();
    }
}

// Asking also starts the pause, so ask once a press. Keeping and exchanging share it across all
// rows. A press at 10.0 passes and sets nextClick_ to 11.0; one at 10.6 is dropped without
// lengthening the pause; one at 11.0 passes.
bool CardGroup_CardChange::isTooSoon() {
    constexpr double pause = 1;
    if (Time::now() < nextClick_) return true;
    nextClick_ = Time::now() + pause;
    return false;
}

void CardGroup_CardChange::exchange(uint32_t gsn) {
    // Looked up afresh, as the card may have gone while the question stood open. The copy is
    // stored before the request leaves, and emplace fails on a Gsn already there, so a second
    // request for it is not sent.
    const auto card = pendingCard(kind(), gsn);
    if (!card || !awaited_.emplace(gsn, *card).second) return;
    kind().exchange(gsn, bind(this, [this, gsn](bool isChanged) { showExchange(gsn, isChanged); }));
}

void CardGroup_CardChange::showExchange(uint32_t gsn, bool isChanged) {
    constexpr float untilItCoversTheList = 1;
    const auto reveal = [this, gsn] {
        // erase gives 0 when onDisable has cleared the map, and then nothing is redrawn.
        if (awaited_.erase(gsn) != 0 && panel()) Refresh();
    };
    const auto before = awaited_.find(gsn);
    if (!isChanged || before == awaited_.end()) return reveal();  // or the player has left the tab
    UIMgr::Open<UICardChangeResultPanel>({gsn, before->second.Tid, kind().type});
    // The copy stays for this second, so a Refresh by the clock in between still draws the old
    // card.
    after(untilItCoversTheList, reveal);
}

void CardGroup_CardChange::OnEventCardChangeButton() {
    UIMgr::Open<CardChangeResultPanel>({kind().type});
}

}  // namespace halvard
