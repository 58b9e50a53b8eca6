/*
 * Plays the gacha show from a used box or a shop purchase through the cards to the bonus turns or
 * the hidden award, and checks what is left when it ends or is cut off. A test starts a draw with
 * use() or UIMgr::ShopBuy, deal() carries it to the open cards or into a game, and appears() waits
 * for the next screen. The box decides which game follows. Prizes and open bonuses lie in
 * GachaStore, and the kind of jackpot in one global value, so tests that start the show by hand
 * have to set these first.
 */
#include "client/data/GachaLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/GachaStore.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/services/Popups.h"
#include "client/services/SoundMgr.h"
#include "client/ui/gacha/GachCardDefaultEventMgr.h"
#include "client/ui/gacha/GachaAwardResultPanel.h"
#include "client/ui/gacha/GachaBonusResultPanel.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/ui/gacha/GachaPopupBasePanel.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "client/ui/gacha/mini/MiniSource.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/ShopBuyPopup.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "client/world/hero/UseItemRequests.h"
#include "engine/input/Input.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "practice/server/features/Things.h"
#include "tests/client/PlayTest.h"

namespace halvard {

using namespace GlobalGachaEventManager;

struct GachaShowTest : PlayTest {
    static constexpr uint32_t arms = 903500001, armsAndBonus = 903500002, armsAndSecret = 903500003,
                              monstersAndBonus = 903500012, puppetsAndSecret = 903500023;

    // Searches again after the wait, since until() takes a condition and hands nothing back.
    template <class T>
    Ref<T> appears() {
        until([] { return bool(findOne<T>()); });
        return findOne<T>();
    }
    // Uses one box however many are given; a count of 2 leaves one for the restart button.
    void use(uint32_t box, uint64_t count = 1) {
        give(box, count);
        MClient::UseItem({.ItemId = box}, {});
    }
    // Until the cards lie open, or have led into a game.
    void deal() {
        // The touch panel isn't active from the start, so the click waits for it.
        const auto cards = appears<GachCardDefaultEventMgr>();
        until([&] { return cards->TouchPanel->activeInHierarchy(); });
        raiseClick(cards->TouchPanel);
        // Two ways out: a plain deal ends with the close button, a jackpot hides the cards for its
        // game. Waiting for the button alone would hang on a jackpot box.
        until([&] { return !cards->object()->activeSelf() || cards->CloseButton->activeSelf(); });
    }
    // The key stays down for one frame, so that the press is seen, and two more let its effects
    // happen.
    void press(Key key) {
        input().key(key, true);
        frames(1);
        input().key(key, false);
        frames(2);
    }
    // Adds up amounts instead of rows, so a prize that joins an existing stack still counts.
    uint64_t stored() const {
        uint64_t count = 0;
        for (const auto& prize : GachaStore::instance()->GachaStorageInfoList) count += prize->ullItemCount;
        return count;
    }
};

TEST_F(GachaShowTest, ABoxIsDrawnAndDrawnAgain) {
    use(arms, 2);
    deal();
    const auto cards = findOne<GachCardDefaultEventMgr>();
    // The show switches the UI camera off while it runs; the end of the test checks that it is
    // back on.
    EXPECT_FALSE(UIMgr::UICamera()->enabled());
    EXPECT_EQ(stored(), 5u);
    // The refused draw may not use up the chance: after the toast the restart button returns, and
    // the second tap succeeds.
    refuse<ReqUseItem>();
    tap(cards->ReStartButton);
    until([] { return bool(findOne<MonsterWarToastInfoPanel>()); });
    pass(0.6f);
    ASSERT_TRUE(cards->ReStartButton->activeSelf());
    tap(cards->ReStartButton);
    // The old cards still show their close button, so the test waits for it to go before it waits
    // for it to come back. The second wait alone would be met at once.
    until([&] { return !cards->CloseButton->activeSelf(); });
    until([&] { return cards->CloseButton->activeSelf(); });
    // A box holds five things, so two boxes make ten.
    EXPECT_EQ(stored(), 10u);
    EXPECT_FALSE(cards->ReStartButton->activeSelf()) << "that was the last box";
    tap(cards->CloseButton);
    EXPECT_FALSE(EventActive());
    EXPECT_FALSE(cards);
    EXPECT_TRUE(UIMgr::UICamera()->enabled());
}

TEST_F(GachaShowTest, WhoDrawsIsToldThatTheAnswerWasLost) {
    gallery::mountContent();
    loadScene();
    use(arms, 2);
    deal();
    // Keeps the answer on its way until the line breaks; otherwise it would arrive before the
    // interruption.
    delay<ReqUseItem>(0.2);
    tap(findOne<GachCardDefaultEventMgr>()->ReStartButton);
    interruptLine(1);
    const auto news = findOne<MonsterWarToastInfoPanel>();
    EXPECT_TRUE(news && shows(news, "The connection was interrupted."));
}

TEST_F(GachaShowTest, TheShopSellsOneDrawAfterTheOther) {
    constexpr uint32_t moonstone = 903400010, product = 35001;
    // A draw costs 20. The purchase leaves 30, the second draw leaves 10, and that is too little
    // for a third.
    give(moonstone, 50);
    UIMgr::ShopBuy(product, 1, product, {});
    deal();
    const auto cards = findOne<GachCardDefaultEventMgr>();
    EXPECT_EQ(cards->Cost->GetItemCount(), 20u);
    tap(cards->ReStartButton);
    auto popup = findOne<GachaPopupBasePanel>();
    ASSERT_TRUE(popup);
    // The price stands first, then what the player owns.
    EXPECT_EQ(popup->CntLabel->text(), "20 / 30");
    tap(popup->ConfirmButton);
    until([&] { return !cards->CloseButton->activeSelf(); });
    until([&] { return cards->CloseButton->activeSelf(); });
    EXPECT_EQ(me.count(moonstone), 10u);
    pass(1);
    tap(cards->ReStartButton);
    popup = findOne<GachaPopupBasePanel>();
    ASSERT_TRUE(popup && popup->LinkButton->activeSelf()) << "too poor for another one";
    // With no draw to follow, closing this popup ends the whole show and not just the question.
    tap(popup->CloseButton);
    EXPECT_FALSE(EventActive());
}

TEST_F(GachaShowTest, ABoxForWhichThereIsNoRoomComesByMail) {
    constexpr uint32_t moonstone = 903400010, product = 35001;
    give(moonstone, 40);
    UIMgr::ShopBuy(product, 1, product, {});
    deal();
    // The bag is filled after the first draw, so that the first box still had room. The second one
    // is paid for but goes to the mail, and a toast takes the place of the cards.
    for (int i = 0; i < 200; ++i) practice::gainPiece(me, 902100001);
    tap(findOne<GachCardDefaultEventMgr>()->ReStartButton);
    tap(findOne<GachaPopupBasePanel>()->ConfirmButton);
    until([] { return bool(findOne<MonsterWarToastInfoPanel>()); });
    EXPECT_TRUE(shows(findOne<MonsterWarToastInfoPanel>(), "Done. Check your mail."));
    EXPECT_EQ(me.saved.listUnitMailInfo.size(), 1u);
}

TEST_F(GachaShowTest, TwoBoxesOpenOneAfterTheOther) {
    constexpr uint32_t moonstone = 903400010, product = 35001;
    // Exactly two boxes at 20.
    give(moonstone, 40);
    UIMgr::ShopBuy(product, 2, product, {});
    deal();
    const auto cards = findOne<GachCardDefaultEventMgr>();
    // The second box opens by itself, but not so early that the first cards are swept away unread.
    pass(1.5f);
    EXPECT_TRUE(cards->CloseButton->activeSelf()) << "the first cards can be read";
    until([&] { return !cards->CloseButton->activeSelf(); });
    until([&] { return cards->CloseButton->activeSelf(); });
    EXPECT_EQ(stored(), 10u);
}

TEST_F(GachaShowTest, ItCanEndAtAnyMoment) {
    gallery::mountContent();  // with dragons
    // The moments reach from the very start to well after the cards are dealt; each round uses a
    // new box.
    for (float moment : {0.f, 0.5f, 1.5f, 2.5f, 4.f, 9.f}) {
        use(arms);
        until([] { return EventActive(); });
        pass(moment);
        // In the late rounds the cards are also turned, so the end falls into that movement as
        // well.
        if (const auto cards = findOne<GachCardDefaultEventMgr>(); cards && moment > 3)
            raiseClick(cards->TouchPanel);
        frames(1);
        CloseEvent();
        // Long enough for anything the show had put off to appear, if closing didn't stop it.
        pass(6);
        EXPECT_FALSE(findOne<GachaDeal>());
        EXPECT_FALSE(findOne<Animator>()) << "a dragon was left behind";
        EXPECT_TRUE(UIMgr::UICamera()->enabled());
    }
}

TEST_F(GachaShowTest, AMessageEndsItAndCanBeRead) {
    use(arms);
    until([] { return EventActive(); });
    pass(1);
    // Nobody closes the show here; the message alone has to end it, and then still be there to be
    // answered.
    UIMgr::OpenPopup("The server is going home.", says("read"));
    frames(2);
    EXPECT_FALSE(EventActive());
    EXPECT_EQ(question(), "The server is going home.");
    confirm();
    EXPECT_EQ(called, "read ");
}

TEST_F(GachaShowTest, WhoFallsMeanwhileHearsTheFieldAgain) {
    // The layer that has to be heard again at the end.
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    const auto shop = open<UIShopPanel>();
    use(arms);
    until([] { return EventActive(); });
    // Brings the hero down, which closes the shop beneath the running show. When the show ends,
    // the sound must go back to the field and not to a shop that is gone.
    me.client->receive(ReqTest_SetHpMp());
    until([&] { return !shop; });
    CloseEvent();
    EXPECT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::InGame);
}

TEST_F(GachaShowTest, TheBackKeyAnswersOneQuestion) {
    use(arms, 2);
    deal();
    // Lies on top of the running show, so the first Escape answers it with no and leaves the show
    // alone. The second one reaches the show and ends it.
    const auto panel = OpenPopup("GachaPopupBasePanel")->get<GachaPopupBasePanel>();
    panel->Init("Again?", says("yes"), says("no"), false);
    press(Key::Escape);
    EXPECT_EQ(called, "no ");
    EXPECT_FALSE(panel);
    EXPECT_TRUE(EventActive());
    press(Key::Escape);
    EXPECT_FALSE(EventActive());
}

TEST_F(GachaShowTest, ADealMayBeShort) {
    // No card at all and fewer than the usual five; both still have to reach the close button.
    for (size_t count : {0u, 2u}) {
        auto& drops = GachaStore::instance()->GetGachaDefaultInfos;
        drops.clear();
        for (size_t i = 0; i < count; ++i)
            drops.push_back(
                makeRec<DropInfo>(DropInfo{.ItemType = 1u, .ItemId = 902100001u, .ullItemCnt = 1u}));
        // A global value, set before the start so that no jackpot follows and deal() ends at the
        // open cards.
        CurrentGachaJackpotType = eGachaJackpotType::None;
        StartEvent();
        deal();
        EXPECT_TRUE(findOne<GachCardDefaultEventMgr>()->CloseButton->activeSelf());
        CloseEvent();
        frames(2);
    }
}

TEST_F(GachaShowTest, AnEmblemBringsTurnsAndTheirPrizes) {
    use(armsAndBonus);
    deal();
    const auto emblems = appears<GachaWappanPanel>();
    // The emblems need a moment before they take a click.
    pass(1.2f);
    raiseClick(emblems->Models[2]);
    const auto game = appears<GachaCardBonusEventMgr>();
    // The third emblem brings three turns.
    EXPECT_EQ(game->CurrentNumLabel->text(), "3");
    const uint64_t before = stored();
    raiseClick(game->TouchPanel);
    // Hits the turn just begun. It has to be played again instead of being lost or stopping the
    // game, so the counter still gets down to 1.
    refuse<ReqEndJackpotBonusEquipItems>();  // the turn is shown again
    until([&] { return game->CurrentNumLabel->text() == "1"; });
    EXPECT_GT(game->Effect_Change->get<Widget>()->alpha(), 0) << "as at the first turn";
    const auto results = appears<GachaBonusResultPanel>();
    until([&] { return results->CloseButton->activeSelf(); });
    EXPECT_GE(stored(), before + 15);
    tap(results->CloseButton);
    EXPECT_TRUE(EventActive());
    // The results lead back to the cards, and the empty list below means the emblem isn't offered
    // a second time.
    EXPECT_TRUE(findOne<GachCardDefaultEventMgr>()->CloseButton->activeSelf());
    EXPECT_TRUE(GachaStore::instance()->EquipGachaSelectBonusInfos.empty());
}

TEST_F(GachaShowTest, ARefusedEmblemCanBePickedLater) {
    use(armsAndBonus);
    deal();
    const auto emblems = appears<GachaWappanPanel>();
    refuse<ReqEquipGachaSelectBonus>();
    pass(1.2f);
    raiseClick(emblems->Models[0]);
    until([] { return !EventActive(); });
    // The refusal ends the show, but the choice stays in the store with state 0, still open.
    EXPECT_EQ(GachaStore::instance()->EquipGachaSelectBonusInfos.front()->state_type, 0u);
}

TEST_F(GachaShowTest, CardsHaveTheirOwnBonus) {
    use(monstersAndBonus);
    deal();
    const auto game = appears<GachaCardBonusEventMgr>();
    // This box goes from the cards straight to the turns, without a choice of emblems.
    EXPECT_FALSE(findOne<GachaWappanPanel>());
    raiseClick(game->TouchPanel);
    // A second box is used in the middle of a turn. The running game must still reach its results
    // with no turn left over.
    use(arms);  // as a bought box does by itself
    appears<GachaBonusResultPanel>();
    EXPECT_EQ(BonusCnt(), 0u);
}

TEST_F(GachaShowTest, AnotherBoxThatIsAnsweredLateLeavesTheGameAlone) {
    use(monstersAndBonus);
    deal();
    // Used between the cards and the game, so its answer falls into the change of screens.
    use(arms);
    appears<GachaCardBonusEventMgr>();
}

TEST_F(GachaShowTest, ABonusEndsWithoutAnOpenTurn) {
    use(monstersAndBonus);
    deal();
    const auto game = appears<GachaCardBonusEventMgr>();
    // Marks the turns as played in the client's store alone. The click then finds nothing to play
    // and has to lead to the results instead of waiting.
    for (const auto& turn : GachaStore::instance()->GachaJackpotBonusRewardPolymorphInfos)
        turn->state_type = 1;
    raiseClick(game->TouchPanel);
    appears<GachaBonusResultPanel>();
}

TEST_F(GachaShowTest, AHiddenAwardGoesOnWhereItWasLeft) {
    use(puppetsAndSecret);
    deal();
    auto game = appears<GachaCardAwardEventMgr>();
    // Two cards are opened with time for their answers, so the server knows them when the show is
    // resumed.
    for (size_t card : {3u, 8u}) {
        raiseClick(game->GachaCardAwardEventObjects[card]->object());
        pass(0.6f);
    }
    // The third choice gets no answer, and the show has to give up by itself within the minute
    // that passes.
    drop<ReqChoiceJackpotHiddenItem>();
    raiseClick(game->GachaCardAwardEventObjects[0]->object());
    pass(60);  // in vain
    EXPECT_FALSE(EventActive());
    logIn();
    // StartEvent() takes the kind of game from this value, so it is set before the call.
    CurrentGachaJackpotType = eGachaJackpotType::HIDDEN_Pet;
    StartEvent(true, {}, true);
    game = appears<GachaCardAwardEventMgr>();
    pass(0.6f);
    const auto isOpen = [&](size_t card) {
        return game->GachaCardAwardEventObjects[card]->ItemIcon->object()->activeInHierarchy();
    };
    // The two answered cards are open again without a click, while the one whose answer was
    // dropped is still closed and can be picked.
    EXPECT_TRUE(isOpen(3) && isOpen(8));
    EXPECT_FALSE(isOpen(0));
    EXPECT_TRUE(game->GachaCardAwardEventObjects[3]->MatchEffect->object()->activeInHierarchy());
    const uint64_t before = stored();
    // The reference turns empty when the game closes, which may happen before the last card; the
    // loop then stops. Cards already open are clicked too.
    for (size_t card = 0; card < AwardGame::kCards && game; ++card) {
        raiseClick(game->GachaCardAwardEventObjects[card]->object());
        pass(0.3f);
    }
    const auto result = appears<GachaAwardResultPanel>();
    until([&] { return result->TouchPanel->activeSelf(); });
    EXPECT_GT(stored(), before);
    raiseClick(result->TouchPanel);
    frames(2);
    EXPECT_FALSE(EventActive());
}

// As the stage offers at the next visit
TEST_F(GachaShowTest, TheFieldIsAsItWas) {
    gallery::mountContent();
    loadScene();
    // Makes sure there is a camera to lose, or the check during the game would prove nothing.
    ASSERT_TRUE(mainCamera());
    use(armsAndSecret);
    deal();
    appears<GachaCardAwardEventMgr>();
    EXPECT_FALSE(mainCamera());
    CloseEvent();
    frames(1);
    EXPECT_TRUE(mainCamera());

    // Two screens ask about the same open award; one answer has to settle both.
    for (int screen = 0; screen < 2; ++screen)
        GameInfoBase::G_GameInfo->GachaJackpotCheck(0, {}, {}, true, "Go on?");
    until([] { return !question().empty(); });
    confirm();
    EXPECT_EQ(question(), "") << "asked twice";
    appears<GachaCardAwardEventMgr>();
    // Unlike CloseEvent(), this way out also opens the shop.
    CloseEventScene();
    frames(2);
    EXPECT_TRUE(mainCamera());
    EXPECT_TRUE(UIMgr::GetUI<UIShopPanel>()) << "it leads to more boxes";
}

TEST_F(GachaShowTest, AQuestionThatComesLateEndsWithItsPopup) {
    use(monstersAndBonus);
    deal();
    appears<GachaCardBonusEventMgr>();
    // Cut off before its turns are played, so the bonus is still open at the next login.
    CloseEvent();
    logIn();
    loadScene();
    // The answer takes half a second, but the popup that asked for it closes at once. Nothing may
    // be asked after that.
    delay<ReqGetJackpotBonusPolymorphItems>(0.5);
    open<UIShopItemBuyPanel>({LowDataMgr::GetShopInfoInfo(35001)})->Close();
    pass(1);
    EXPECT_EQ(question(), "");
}

// It needs neither a server nor a row.
TEST_F(GachaShowTest, TheSmallGameHasTheSameBonus) {
    std::vector<GachaPrize> rewards;
    for (uint32_t item = 1; item <= 12; ++item)
        rewards.push_back({.kind = GachaPrize::Equipment, .tid = item, .count = 10, .grade = 1});
    const auto game = UIMgr::MakeObject("GachaCardBonusEventMgr", UIMgr::RootOf(UIMgr::UIType::Default))
                          ->get<GachaCardBonusEventMgr>();
    // The bonus is played from this source instead of the server's answers. It has to be handed
    // over before the first click.
    game->Init(std::make_shared<MiniBonus>(rewards), says("closed"));
    EXPECT_EQ(game->CurrentNumLabel->text(), "2");
    raiseClick(game->TouchPanel);
    const auto results = appears<GachaBonusResultPanel>();
    until([&] { return results->CloseButton->activeSelf(); });
    // A prize with a count of 10 still takes one place, so twelve prizes make twelve items.
    EXPECT_EQ(results->Grid->GetItemList<GachaBonusResultItem>().size(), 12u);
    tap(results->CloseButton);
    EXPECT_EQ(called, "closed ");
}

TEST_F(GachaShowTest, ResultsFlashAndStopOnEveryPage) {
    std::vector<GachaPrize> prizes;
    // The loop includes PageCnt itself, so there is one prize too many for a page and the second
    // page holds a single item.
    for (uint32_t item = 0; item <= GachaBonusResultPanel::PageCnt; ++item)
        prizes.push_back({.kind = GachaPrize::Equipment, .tid = item + 1, .grade = 1});
    const auto results = UIMgr::MakeObject("GachaBonusResultPanel", UIMgr::RootOf(UIMgr::UIType::Default))
                             ->get<GachaBonusResultPanel>();
    results->Init(prizes, std::make_shared<GachaSource>(), {});
    pass(3);
    tap(results->Pages->PageRightButton);
    const auto flash = results->Grid->GetItemList<GachaBonusResultItem>().front()->Effect_BonusResult;
    // The first page has long stopped flashing. The new page starts its own flash: partly visible
    // after 0.2 seconds, and exactly 0 a second later.
    pass(0.2f);
    EXPECT_TRUE(flash->color.a > 0 && flash->color.a < 1);
    pass(1);
    EXPECT_EQ(flash->color.a, 0);
}

}  // namespace halvard
