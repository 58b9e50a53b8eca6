/*
 * Plays through the screens for shape cards: taking a shape, extracting spare cards, composing new
 * ones, revealing the results and filling presets. A test sets what is owned, opens a tab with
 * openTab(), taps as a player would and compares the widgets with the practice server's state.
 * Answers can be refused or delayed, which shows whether a screen copes with a failure, a second
 * tap or its own closing. Waiting is done with until() where the moment isn't known, and with
 * pass() where a delay has to go by.
 */
#include "client/game/store/CardStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/units.h"
#include "client/services/RedDotManager.h"
#include "client/services/SoundMgr.h"
#include "client/ui/cards/CardComposeGroup.h"
#include "client/ui/cards/CardFace.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/CardGroup_Change.h"
#include "client/ui/cards/CardGroup_Compose.h"
#include "client/ui/cards/CardGroup_Preset.h"
#include "client/ui/cards/results/CardResultScreen.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/Reel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Sprite.h"
#include "tests/client/ui/cards/CardTest.h"

namespace halvard {
namespace {

struct CardScreens : CardTest {
    // Also stores the panel, so that a test can close it or see that it has closed. The frames let
    // the tab build its content before the group is looked for.
    template <class Group>
    Ref<Group> openTab(CardPanel::eTab tab) {
        panel = open<UIPolymorphPanel>();
        panel->ShowTab(tab);
        frames(2);
        return findOne<Group>();
    }
    void tapCard(const Ref<CardGrid>& cards, uint32_t tid) {
        const auto item = cards->itemOf(tid);
        // A failed assertion leaves this helper only. The test that called it goes on.
        ASSERT_TRUE(item) << tid;
        tap(item->object());
    }

    // Becomes false once the panel is closed, which the tests use to wait for it.
    Ref<CardPanel> panel;
};

TEST_F(CardScreens, TheChosenShapeIsTakenAndLeftAgain) {
    own({{39001, 1}, {39013, 1}});
    loadScene();
    auto change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    tapCard(change->Cards, 39010);
    EXPECT_TRUE(change->EmptyButton->activeSelf()) << "it is not held";
    tapCard(change->Cards, 39001);
    EXPECT_TRUE(shows(change, "Common"));
    // Counts for one request: the first tap is refused and leaves the panel open, and the second
    // goes through and closes it.
    refuse<ReqPolymorphSommon>();
    tap(change->UseButton);
    EXPECT_TRUE(panel) << "refused";
    tap(change->UseButton);
    until([&] { return !panel && shapes.current() == 39001; });

    change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    // The shape in use is sorted to the front.
    EXPECT_EQ(change->Cards->cards().front().Tid, 39001u);
    // Whether the shape can be left depends on its being worn, not on how many cards are held.
    // Otherwise a player could not get out of it.
    CardStore::instance()->GetPolymorphInfo(39001)->Cnt = 0;
    change->Refresh();
    EXPECT_TRUE(change->CancelButton->activeSelf()) << "although the last card is gone";
    tap(change->CancelButton);
    until([&] { return !panel && shapes.current() == 0; });
}

TEST_F(CardScreens, ALentCardServesUntilItsTimeIsOver) {
    own({{39013, 1}});
    const auto change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    EXPECT_TRUE(change->UseButton->activeSelf() && change->ExperienceGroup->activeSelf());
    // Put on without a request, so the tab has to be refreshed by hand to notice.
    NetData::instance()->MyUnitInfo->PolymorphTid = 39013;
    change->Refresh();
    EXPECT_TRUE(change->CancelButton->activeSelf());
    letTheLentCardEnd();
    // No refresh is called this time. The tab must find out by itself that the card has run out.
    pass(0.6f);
    EXPECT_TRUE(change->EmptyButton->activeSelf());
}

TEST_F(CardScreens, AnswersCountThoughThePageHasClosed) {
    own({{39001, 5}, {39004, 5}, {39008, 2}});
    setLevel(40);
    loadScene();
    auto change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    tap(change->ExtractButton);
    // The question is still open when its panel closes. Confirming it afterwards must extract the
    // cards and report it all the same.
    panel->Close();
    frames(2);
    confirm();
    until([&] { return question() == GetLocale(shapes.texts.extracted); });
    confirm();

    change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    tapCard(change->Cards, 39001);
    // The delay makes the answer arrive after the panel has gone, and the shape must change
    // nevertheless.
    delay<ReqPolymorphSommon>(1);
    tap(change->UseButton);
    panel->Close();
    until([&] { return shapes.current() == 39001; });
}

TEST_F(CardScreens, ExtractingLeavesOneOfEachAndMustRest) {
    // One card of each kind is kept. Of 39004 five become one and of 39008 two become one, while
    // the common 39001 keeps its five.
    own({{39001, 5}, {39004, 5}, {39008, 2}});
    setLevel(40);
    RedDotManager::Init();
    const auto canComposeMagic = [] {
        return RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_POLYMORPHY_TAB_SUB, 2);
    };
    // A composition takes four cards and one of each kind stays behind, so five of 39004 are just
    // enough. After the extraction no spare is left and the dot must go out.
    EXPECT_TRUE(canComposeMagic());
    const auto change = openTab<CardGroup_Change>(CardPanel::eTab::Change);
    tap(change->Cards->ToggleGradeTab->ToggleDatas[1].Button);
    tap(change->ExtractButton);
    EXPECT_TRUE(question().starts_with("There's nothing to extract")) << "the list has only common cards";
    confirm();
    tap(change->Cards->ToggleGradeTab->ToggleDatas[0].Button);
    tap(change->ExtractButton);
    confirm();
    until([&] { return shapes.heldCount(39004) == 1; });
    EXPECT_EQ(shapes.heldCount(39008), 1u);
    EXPECT_EQ(shapes.heldCount(39001), 5u);
    EXPECT_FALSE(canComposeMagic());
    RedDotManager::Clear();
    pass(0.6f);
    // Tapped again too early, the button would do nothing, as the last two checks show: its label
    // counts the seconds and its touch area is off.
    EXPECT_TRUE(question().ends_with("shop chest."));
    confirm();
    EXPECT_EQ(change->ExtractLabel->text().back(), 's') << change->ExtractLabel->text();
    EXPECT_FALSE(change->ExtractButton->get<TouchArea>()->enabled());
}

TEST_F(CardScreens, DotsLeadToTheGradeThatCanBeComposed) {
    own({{39004, 5}});
    setLevel(40);
    RedDotManager::Init();
    // One character for each tab, with a star where the dot is lit, so that a failure shows the
    // whole row at once.
    std::string dots;
    for (const auto& tab :
         openTab<CardGroup_Compose>(CardPanel::eTab::Compose)->Cards->ToggleGradeTab->ToggleDatas)
        dots +=
            tab.Button->inChildren<RedDotObject_Code>(true)->RedDotSprite->object()->activeSelf() ? '*' : '-';
    EXPECT_EQ(dots, "*-*----") << "all, and the second";
    RedDotManager::Clear();
}

TEST_F(CardScreens, APackBringsCardsAndAGuestLendsOne) {
    constexpr uint32_t pack = 903900001, guest = 903900012;
    give(pack), give(guest, 2);
    const auto use = [&](uint32_t item) {
        UILogic::UseItem(eActionType::Use, InventoryStore::instance()->GetItem(item));
        pass(2.5f);
    };
    use(pack);
    // New cards may still be pending and not yet among the held ones, so both are counted.
    uint32_t cards = uint32_t(shapes.pending().size());
    for (const HeldCard& card : shapes.held()) cards += card.Cnt;
    EXPECT_TRUE(cards == 3 || cards == 4) << cards;
    use(guest);
    EXPECT_TRUE(puppets.isUsable(puppets.card(39013)));
    // The card from the first guest still runs, so the second item must be refused and not used
    // up.
    use(guest);
    EXPECT_EQ(me.count(guest), 1u) << "it is still lent";
    EXPECT_EQ(refusal(), "That card is still in use.");
}

TEST_F(CardScreens, WhoHasOneOfEachLacksOnlySpares) {
    own({{39001, 1}});
    openTab<CardGroup_Compose>(CardPanel::eTab::Compose);
    // Composing leaves one card of each kind, so a single one is not to spare.
    EXPECT_TRUE(shows(panel, "You have no such cards to spare."));
}

TEST_F(CardScreens, CardsAreComposedOnceAndRevealed) {
    own({{39004, 9}, {39005, 5}});
    const auto compose = openTab<CardGroup_Compose>(CardPanel::eTab::Compose);
    tap(compose->ButtonCompose);
    // Question and toast are joined to check in one go that neither has appeared.
    EXPECT_EQ(question() + toast(), "") << "nothing is laid in";
    tapCard(compose->Cards, 39004);
    tap(compose->ButtonCompose);
    EXPECT_EQ(question(), "You need 4 cards to fuse.");
    confirm();
    // Tapping a filled slot takes its card out. With the last card gone, the button that clears
    // them all disappears too.
    tap(compose->Groups[0]->SlotItemArr[0]->object());
    EXPECT_FALSE(compose->ButtonAllClear->activeSelf());
    tap(compose->ButtonAtutoRegister);
    EXPECT_TRUE(compose->Groups[0]->EffectGroup->activeSelf());

    pass(1);
    delay<ReqPolymorphMix>(0.5);
    // Marks where the earlier packets end, so that the count below covers just the clicks that
    // follow.
    const auto before = sent.size();
    // All three clicks come while the answer is held back for half a second, and one request may
    // leave.
    for (int i = 0; i < 3; ++i) raiseClick(compose->ButtonCompose);
    pass(1.5f);
    EXPECT_EQ(std::ranges::count(sent.begin() + ptrdiff_t(before), sent.end(), ReqPolymorphMix::kind,
                                 &practice::Packet::kind),
              1);
    const auto results = findOne<UICardComposePanel>();
    ASSERT_TRUE(results);
    const auto cards = results->CardGrid->GetItemList<UIShuffleCardItem>();
    ASSERT_FALSE(cards.empty());
    // One card is opened by hand first, so opening and skipping the rest must cope with a card
    // that is already under way.
    tap(cards.front()->object());
    tap(results->AllOpenButton);
    tap(results->AllSkipButton);
    until([&] { return results->CloseButton->activeSelf(); });
    tap(results->CloseButton);
    pass(0.2f);
    EXPECT_FALSE(compose->ButtonAllClear->activeSelf()) << "the slots are empty";
}

TEST_F(CardScreens, TheFieldIsHeardAgainThoughTheirPageClosesFirst) {
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    const auto page = open<UIPolymorphPanel>();
    const auto results =
        open<UICardComposePanel>({2u, eCardType::Polymorph, std::vector<HeldCard>{{39008, 1}}});
    // The page was opened first and is closed first. If the results brought back the sound layer
    // they had found on opening, that could be the layer of a page that is gone.
    page->Close();
    results->Close();
    EXPECT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::InGame);
}

TEST_F(CardScreens, ARefusedCompositionEmptiesTheSlots) {
    own({{39004, 5}});
    const auto compose = openTab<CardGroup_Compose>(CardPanel::eTab::Compose);
    tap(compose->ButtonAtutoRegister);
    // A refusal must bring no results and cost no cards, but the slots are emptied as after a
    // success.
    refuse<ReqPolymorphMix>();
    tap(compose->ButtonCompose);
    pass(0.5f);
    EXPECT_FALSE(findOne<UICardComposePanel>());
    EXPECT_FALSE(compose->ButtonAllClear->activeSelf());
    EXPECT_EQ(shapes.heldCount(39004), 5u);
}

TEST_F(CardScreens, TheStripStopsAtTheNewCard) {
    open<UICardComposePanel>({2u, eCardType::Polymorph, std::vector<HeldCard>{{39008, 1}}});
    const auto card = findOne<UIShuffleCardItem>();
    pass(0.7f);
    tap(card->object());
    // Holds the last face seen at the window. It is updated at each check while the strip is
    // visible, so at the end it is the face at which the strip stopped.
    std::string atTheWindow;
    until([&] {
        if (card->Strip->object()->activeInHierarchy())
            for (size_t i = 0; i < card->Strip->faceCount(); ++i) {
                const auto face = card->Strip->face(i);
                // The belt moves and the faces sit on it, so the place of a face is the sum of
                // both. The window is at 0, and a face is in it when it is less than half a
                // spacing away.
                const float x = card->Strip->Belt->localPosition().x + face->localPosition().x;
                if (std::abs(x) < card->Strip->Spacing / 2)
                    atTheWindow = face->get<CardFace>()->IconSprite->spriteName;
            }
        return card->isOpen();
    });
    EXPECT_EQ(atTheWindow, "card_troll");
    EXPECT_TRUE(shows(card, "Moss troll"));
}

TEST_F(CardScreens, EachPageOfNewCardsIsRevealedInTurn) {
    std::vector<HeldCard> gained;
    // There are ten cards to a page, so 23 make pages of 10, 10 and 3.
    for (uint32_t i = 0; i < 23; ++i) gained.push_back({39004, 1});
    const auto results = open<UICardComposePanel>({2u, eCardType::Polymorph, gained});
    const auto cards = [&] { return results->CardGrid->GetItemList<UIShuffleCardItem>(); };
    for (int page = 0; page < 3; ++page) {
        // The page buttons stay hidden until each card of the page is open, so none can be passed
        // over.
        EXPECT_FALSE(results->PageObject->activeSelf());
        ASSERT_EQ(cards().size(), page < 2 ? 10u : 3u);
        pass(0.7f);
        cards()[0]->OnEventSkip();  // open before the others
        pass(0.7f);
        tap(results->AllOpenButton);
        tap(results->AllSkipButton);
        pass(0.7f);
        ASSERT_TRUE(results->PageObject->activeSelf());
        EXPECT_EQ(results->PageLabel->text(), std::to_string(page + 1) + "/3");
        // Closing is offered on the last page alone, when there is nothing left to reveal.
        EXPECT_EQ(results->CloseButton->activeSelf(), page == 2);
        // On the last page there is nowhere to go, so this tap must change nothing. The step back
        // below then leads to page 2, the one with a tenth card.
        tap(results->PagePlusButton);
    }
    EXPECT_EQ(results->MileageCount->text(), "23");
    tap(results->PageMinusButton);
    // A page that was revealed stays open when it is visited again.
    EXPECT_TRUE(cards()[9]->isOpen());
    open<UICardComposePanel>({2u, eCardType::Polymorph, std::vector<HeldCard>()});
    EXPECT_FALSE(findOne<UICardComposePanel>()) << "there is nothing to show";
}

TEST_F(CardScreens, ACardThatNobodyKnowsStillCountsAsOpen) {
    const auto results = open<UICardComposePanel>({2u, eCardType::Polymorph, std::vector<HeldCard>{{99, 1}}});
    // No card is tapped. One without data can't be opened by the player, so the screen has to
    // offer its close button by itself.
    pass(1);
    EXPECT_TRUE(results->CloseButton->activeSelf());
}

TEST_F(CardScreens, PresetsAreFilledByHandAndAtOnce) {
    own({{39001, 1}, {39010, 1}});
    loadScene();
    const auto presets = openTab<CardGroup_Preset>(CardPanel::eTab::Preset);
    // The card numbers in the three slots of the preset, with 0 for an empty one.
    const auto held = [&] {
        return std::array{cardInPreset(shapes, 0), cardInPreset(shapes, 1), cardInPreset(shapes, 2)};
    };
    // The slot may be chosen before the card, as here, or the card before the slot, as further
    // down.
    tap(presets->SlotArr[2]->object());
    tapCard(presets->Cards, 39001);
    pass(0.3f);
    EXPECT_EQ(held(), (std::array{0u, 0u, 39001u}));
    tap(presets->AutoRegisteButton);
    pass(0.6f);
    // The free slots are filled and the one set by hand is kept. A card may stand in more than one
    // slot, although a single one is held.
    EXPECT_EQ(held(), (std::array{39010u, 39001u, 39001u}));
    // The card in the first slot is also put on.
    until([&] { return shapes.current() == 39010; });

    tapCard(presets->Cards, 39001);
    tap(presets->SlotArr[0]->object());
    pass(0.3f);
    // The first tap chooses the slot, and the second one empties it.
    tap(presets->SlotArr[2]->object());
    tap(presets->SlotArr[2]->object());
    pass(0.3f);
    EXPECT_EQ(held(), (std::array{39001u, 39001u, 0u}));
    // Emptying the slots takes one request for each filled slot. The refusal hits the first of
    // them, so 39001 stays there while the second slot is cleared.
    refuse<ReqPolymorphSommon>();
    tap(presets->AllUnRegisteButton);
    pass(0.6f);
    EXPECT_EQ(held(), (std::array{39001u, 0u, 0u})) << "one was refused, and the next is tried all the same";
}

}  // namespace
}  // namespace halvard
