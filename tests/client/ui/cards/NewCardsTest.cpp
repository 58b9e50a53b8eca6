/*
 * Plays the exchange of cards that wait to be kept or swapped, against the practice server. A test
 * offers cards and gives gold on the server's side, logs in so that the client learns of them, and
 * then taps its way through a page: the exchange tab, the list panel, or the result panel that an
 * exchange opens. Server and client are compared through `me`, which holds the player's saved
 * state, and through the last request sent. Offers have to come before the login, since the pages
 * are filled from what the client was told.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/GetCardChangeLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/store/CardStore.h"
#include "client/services/Waiting.h"
#include "client/ui/cards/CardGroup_CardChange.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/results/CardChangeResultPanel.h"
#include "client/ui/cards/results/UICardChangeResultPanel.h"
#include "client/ui/cards/results/UIShuffleCardItem.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/cards/CardTest.h"

namespace halvard {
namespace {

constexpr uint32_t kTroll = 39008, kKnight = 21001, kGold = practice::kMoney;

struct NewCards : CardTest {
    // Returns the Gsn, which tells one waiting card from another; requests and the result panel
    // name a card by it, not by its Tid.
    uint32_t offer(uint32_t tid) { return practice::offerCard<practice::PolymorphCards>(me, tid)->Gsn; }

    // Logs in by itself, so offers and gold must be given before the call.
    Ref<CardGroup_CardChange> openExchange() {
        logIn();
        const auto panel = open<UIPolymorphPanel>();
        panel->ShowTab(CardPanel::eTab::CardChange);
        frames(1);
        return panel->object()->inChildren<CardGroup_CardChange>();
    }
    static std::vector<Ref<CardGroup_CardChangeItem>> rowsOf(const Ref<CardGroup_CardChange>& group) {
        return group->object()->allInChildren<CardGroup_CardChangeItem>();
    }
    // Taken from the server's save, so a test knows the new card while the screen still hides it.
    // at(0) throws when no card waits.
    uint32_t waitingCard() const { return me.saved.listPolymorphReadyInfo.at(0)->Tid; }
};

TEST_F(NewCards, AreExchangedUntilThePlayerKeepsOne) {
    offer(kTroll);
    // Enough for exactly two exchanges: the count is down to 0 after the second, which the third
    // try below relies on.
    give(kGold, 6000);
    const auto group = openExchange();
    const auto row = rowsOf(group).at(0);
    tap(row->RetryButton);
    confirm();
    until([] { return bool(findOne<UICardChangeResultPanel>()); });
    // The server has swapped the card by now, but the row behind the panel must keep the old one
    // until the player has turned the result over.
    EXPECT_EQ(row->Tid, kTroll) << "gave the result away";
    const auto show = findOne<UICardChangeResultPanel>();
    EXPECT_FALSE(show->InfomationObject->activeSelf());
    tap(show->ClickObject);
    until([&] { return show->InfomationObject->activeSelf(); });
    EXPECT_EQ(row->Tid, waitingCard());
    EXPECT_TRUE(shows(show, "Exchanges left: 4"));

    // Holds back the answer to the next exchange, so that there is a time in which the request is
    // still under way.
    delay<ReqPolymorphChange>(0.5);
    tap(show->RetryButton);
    confirm();
    until([] { return UIMgr::IsShowIndicator(); });
    // Looks up what a finger would hit at the place of the button: the indicator's background has
    // to lie over it while the answer is awaited.
    const Vec2 button = UIMgr::UICamera()->toScreen(show->RetryButton->position());
    EXPECT_EQ(touchedObject(button), findOne<IndicatorPanel>()->BgSprite->object())
        << "it could be paid twice";
    // The second result comes face down again in the same panel, so it has to be tapped before its
    // buttons can be used.
    until([&] { return !show->InfomationObject->activeSelf(); });
    EXPECT_EQ(me.count(kGold), 0u);
    tap(show->ClickObject);
    until([&] { return show->InfomationObject->activeSelf(); });
    tap(show->RetryButton);
    EXPECT_EQ(question(), "") << "without the money for it";

    // Read before the card is kept, because waitingCard() looks at the first card that still
    // waits.
    const uint32_t card = waitingCard();
    tap(show->ConfirmButton);
    confirm();
    // The reference turns false once the panel is gone.
    until([&] { return !show; });
    EXPECT_EQ(CardStore::instance()->GetPolymorphInfo(card)->Cnt, 1u);
    EXPECT_TRUE(group->EmptyLabel->activeSelf());
    until([&] { return !shapes.pointStats().empty(); });  // its points reach the first step
}

// The question is asked for row 1, then the first card leaves and its neighbour moves up to row 0.
// An answer that went by the row's place would reach the wrong card, so the request must carry the
// Gsn of the second.
TEST_F(NewCards, AQuestionStaysWithItsCardWhileTheListMoves) {
    const uint32_t first = offer(kTroll), second = offer(kKnight);
    const auto group = openExchange();
    tap(rowsOf(group).at(1)->ConfirmButton);
    const auto settled = makeRec<PolymorphReadyInfo>();
    // A record with StateType 1 takes the card of that Gsn off the list: two rows become one.
    settled->Gsn = first, settled->StateType = 1;
    CardStore::instance()->AddPolymorphReadyInfo(settled, true);
    frames(1);
    ASSERT_EQ(rowsOf(group).size(), 1u);
    EXPECT_EQ(rowsOf(group)[0]->Gsn, second);
    confirm();
    until([&] { return bool(lastSent<ReqPolymorphGet>()); });
    EXPECT_EQ(lastSent<ReqPolymorphGet>()->Gsn, second);
}

TEST_F(NewCards, AreExchangedThoughTheirPageHasClosed) {
    offer(kTroll);
    give(kGold, 2000);
    const auto group = openExchange();
    tap(rowsOf(group).at(0)->RetryButton);
    // The page goes while its question is still open; the answer must then work without the row
    // that asked.
    findOne<UIPolymorphPanel>()->Close();
    frames(2);
    confirm();
    until([] { return bool(findOne<UICardChangeResultPanel>()); });
    pass(2);
}

TEST_F(NewCards, AreNotExchangedAgainOnceTheResultHasClosed) {
    const uint32_t card = offer(kTroll);
    give(kGold, 2000);
    logIn();
    // Opened directly with a waiting card and a made-up result, so no exchange has been sent
    // before the check at the end.
    const auto show = open<UICardChangeResultPanel>({card, kKnight, eCardType::Polymorph});
    EXPECT_TRUE(show->NoticeClickLabel->running());
    tap(show->ShuffleCardItem->object());
    EXPECT_FALSE(show->NoticeClickLabel->running());
    until([&] { return show->InfomationObject->activeSelf(); });
    tap(show->RetryButton);
    // Going back comes between the question and its answer, and from then on no request may leave.
    UIMgr::Prev();
    confirm();
    pass(2);
    EXPECT_FALSE(lastSent<ReqPolymorphChange>());
}

TEST_F(NewCards, ARefusedExchangeChangesNothing) {
    offer(kTroll);
    give(kGold, 2000);
    const auto row = rowsOf(openExchange()).at(0);
    // Holds for one request. The row must keep its card and be ready to ask again.
    refuse<ReqPolymorphChange>();
    tap(row->RetryButton);
    confirm();
    pass(1);
    EXPECT_FALSE(findOne<UICardChangeResultPanel>());
    EXPECT_EQ(row->Tid, kTroll);
    tap(row->RetryButton);
    EXPECT_NE(question(), "") << "cannot be tried again";
}

TEST_F(NewCards, WithoutRulesTheyCanStillBeKept) {
    // An empty table means that no rule allows an exchange, so the row loses its retry button but
    // not its confirm button.
    const TestRows none(GetCardChangeLowData::GetCardChangeInfoList, "[]");
    const uint32_t troll = offer(kTroll), knight = offer(kKnight);
    logIn();
    const auto list = open<CardChangeResultPanel>({eCardType::Polymorph});
    const auto rows = list->object()->allInChildren<CardChangeResultItem>();
    EXPECT_FALSE(rows.at(0)->RetryButton->activeSelf());
    for (const uint32_t gsn : {troll, knight}) {
        // Row 0 serves both rounds: once the troll is kept, the knight moves up into it.
        tap(rows[0]->ConfirmButton);
        until([&] { return question() == "The card is yours."; });
        EXPECT_EQ(lastSent<ReqPolymorphGet>()->Gsn, gsn);
        // Answers the message that the card was won, which would otherwise lie over the next tap.
        confirm();
        pass(0.5f);
    }
    EXPECT_TRUE(list->EmptyLabel->activeSelf());
}

TEST_F(NewCards, TheListLaysAnExchangedCardFaceDown) {
    offer(kTroll);
    give(kGold, 2000);
    logIn();
    const auto list = open<CardChangeResultPanel>({eCardType::Polymorph});
    tap(list->object()->allInChildren<CardChangeResultItem>().at(0)->RetryButton);
    until([&] { return list->EffBg->activeSelf(); });
    // This panel shows the result within itself. Its buttons stay hidden until the card is
    // touched, so the player can't choose before seeing it.
    EXPECT_FALSE(list->Buttons->activeSelf());
    tap(list->TouchObject);
    until([&] { return list->Buttons->activeSelf(); });
    EXPECT_EQ(list->ResultCard->Tid, waitingCard());
    tap(list->CancelButton);
    EXPECT_EQ(list->object()->allInChildren<CardChangeResultItem>().at(0)->Item->Tid, waitingCard());
}

}  // namespace
}  // namespace halvard
