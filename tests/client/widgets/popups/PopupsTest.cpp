/*
 * Tests the popups that the game asks for through its UI manager, and a few help and reward
 * windows opened directly. The callbacks append words to a shared string, so an expectation shows
 * which answers came, how often and in what order. Popups requested through the manager get a
 * frame before they are used, except where the test is about what happens earlier. A reference
 * that has become false means that the popup is gone.
 */
#include "client/services/Popups.h"

#include "client/data/tables/ItemLowData.h"
#include "client/spare/widgets/UIHelpPopup.h"
#include "client/spare/widgets/UITwoButtonPopup.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "client/widgets/popups/UIInputPopupPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/popups/UIShopModePanel.h"
#include "client/widgets/popups/UITwoRewardInfoPopup.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

using Popups = ScreenTest;

TEST_F(Popups, QuestionRunsOneCallbackOnceItHasClosed) {
    auto popup = UIMgr::ShowPopupPanel("Title", "Text", says("yes"), says("no"));
    frames(1);
    EXPECT_EQ(popup->TitleLabel->text(), "Title");
    click(popup->CancelButton);
    // The second click comes after the popup was answered and must not add a yes.
    raiseClick(popup->ConfirmButton);
    EXPECT_FALSE(popup);
    EXPECT_EQ(called, "no ");
}

TEST_F(Popups, ClosedBeforeTheirFirstFrameTheyCountAsCancelled) {
    UIMgr::ShowPopupPanel("", "", says("yes"), says("question"));
    UIMgr::ShowInputPopupPanel("", "", 10, {}, says("input"));
    // No frame has run yet, so both popups are closed before they were ever in use. Whoever asked
    // must still hear that it was cancelled.
    UIMgr::OnCloseAllPanel();
    EXPECT_EQ(called, "question input ");
}

TEST_F(Popups, QuestionShowsTheButtonsThatItNeeds) {
    // Cancel needs both a callback and the flag to show. A link puts its own button in place of
    // the confirming one. The main button stands at 98 beside Cancel and at 0 when it is alone.
    const struct {
        Action<> cancel;
        bool isLink, showCancelBtn;
        bool cancelShown, confirmShown;
        float place;
    } cases[] = {{says("no"), false, true, true, true, 98},
                 {says("no"), false, false, false, true, 0},
                 {{}, false, true, false, true, 0},
                 {says("no"), true, true, true, false, 98},
                 {{}, true, true, false, false, 0}};
    for (const auto& test : cases) {
        auto popup =
            UIMgr::ShowPopupPanel("", "", says("yes"), test.cancel, test.isLink, 0, test.showCancelBtn);
        frames(1);
        EXPECT_EQ(popup->CancelButton->activeSelf(), test.cancelShown);
        EXPECT_EQ(popup->ConfirmButton->activeSelf(), test.confirmShown);
        EXPECT_EQ(popup->LinkButton->activeSelf(), test.isLink);
        // The link button answers like the confirming one, hence a yes in each of the five cases.
        const auto button = test.isLink ? popup->LinkButton : popup->ConfirmButton;
        EXPECT_EQ(button->localPosition().x, test.place);
        tap(button);
    }
    EXPECT_EQ(called, "yes yes yes yes yes ");
}

TEST_F(Popups, SecondQuestionWaitsInFrontOfTheFirst) {
    auto first = UIMgr::ShowPopupPanel("", "first", says("first"));
    frames(1);
    auto second = UIMgr::ShowPopupPanel("", "second", says("second"));
    frames(1);
    // The later question is answered first, after which the earlier one must still be there and
    // take its own answer.
    tap(second->ConfirmButton);
    click(first->ConfirmButton);
    EXPECT_EQ(called, "second first ");
}

TEST_F(Popups, QuestionOutlivesTheSceneInWhichItWasAsked) {
    engine.loadScene("EmptyScene");
    // Asked after the load was requested, the popup has to be alive when the new scene has had
    // three frames.
    auto popup = UIMgr::ShowPopupPanel("", "", says("yes"));
    frames(3);
    click(popup->ConfirmButton);
    EXPECT_EQ(called, "yes ");
}

TEST_F(Popups, QuestionWithALifetimeCancelsItself) {
    UIMgr::ShowPopupPanel("", "", says("yes"), says("late"), false, 1);
    // Both popups live for one second. This one also delays its answer by a second, so it must
    // neither cancel itself once answered nor answer too soon.
    auto answered = UIMgr::ShowPopupPanel("", "", says("yes"), says("no"), false, 1);
    answered->SetDelay(1);
    frames(1);
    // A tap this early is ignored, otherwise a no would turn up in the answers.
    for (const auto& button : {answered->CancelButton, answered->ConfirmButton})
        tap(button);  // which hits what has just come over something else
    // A frame is 0.02 seconds, so the click comes after about half a second. After 35 more frames
    // the unanswered popup has run out at one second, while the delayed yes is due at about one
    // and a half and arrives during the last 40.
    frames(26);
    click(answered->ConfirmButton);
    frames(35);
    EXPECT_EQ(called, "late ");
    frames(40);
    EXPECT_EQ(called, "late yes ");
}

TEST_F(Popups, InputGivesTheTextThatMayStand) {
    // Colour tags and the line break are removed from the first text. An empty text or one with a
    // quotation mark counts as cancelled. If empty texts are allowed, the text comes back as
    // typed, line break included.
    const struct {
        std::string_view typed;
        bool isEmpty;
        std::string answer;
    } cases[] = {{"[f7c056]Wolf[-]\nden", false, "Wolfden"},
                 {"", false, "cancelled"},
                 {"a\"b", false, "cancelled"},
                 {"", true, ""},
                 {"a\nb", true, "a\nb"}};
    for (const auto& test : cases) {
        std::string answer;
        UIMgr::ShowInputPopupPanel(
            "Name", "old", 20, [&](const std::string& text) { answer = text; }, [&] { answer = "cancelled"; },
            test.isEmpty);
        frames(1);
        // Looked up anew for each case, since every round opens an input of its own.
        auto popup = UIMgr::GetUI<UIInputPopupPanel>();
        EXPECT_EQ(popup->Input->value(), "old");
        popup->Input->setValue(test.typed);
        tap(popup->YesButton);
        EXPECT_EQ(answer, test.answer) << test.typed;
    }
}

TEST_F(Popups, SecondInputIsCancelled) {
    UIMgr::ShowInputPopupPanel("", "", 0, {}, says("first"));
    UIMgr::ShowInputPopupPanel("", "", 0, {}, says("second"));
    // The second request is turned down at once, before a frame has run, and the first stays open
    // for its own answer.
    EXPECT_EQ(called, "second ");
    frames(1);
    click(UIMgr::GetUI<UIInputPopupPanel>()->NoButton);
    EXPECT_EQ(called, "second first ");
}

TEST_F(Popups, ServerMessageStaysUntilConfirmed) {
    auto popup = UIMgr::ShowServerPopupPanel("Kicked", says("quit"));
    frames(1);
    // Going back must not take the message away: its label is read and its button clicked
    // afterwards.
    UIMgr::Prev();
    EXPECT_EQ(popup->InfoLabel->text(), "Kicked");
    click(popup->ConfirmButton);
    EXPECT_EQ(called, "quit ");
}

TEST_F(Popups, TwoButtons) {
    for (bool left : {true, false}) {
        auto popup = open<UITwoButtonPopup>({"Which?", says("left"), says("right"), "Left"});
        // No text was given for the right button, so its label adds nothing.
        EXPECT_EQ(popup->leftButtonLabel->text() + popup->rightButtonLabel->text(), "Left");
        tap(left ? popup->leftButton : popup->rightButton);
        EXPECT_FALSE(popup);
    }
    EXPECT_EQ(called, "left right ");
}

TEST_F(Popups, RewardsWithoutAnItemAreHidden) {
    TestRows items(ItemLowData::ItemInfoInfoList, R"([{"TID_ui": 1, "ItemType_ui": 10203}, {"TID_ui": 2}])");
    auto popup = UIMgr::Open<UITwoRewardInfoPopup>();
    // Item 1 is of type 10203 and is shown in units of 10000 without the rest: 25000 reads 2. Item
    // 2 keeps its plain amount. Item 0 stands for no reward and hides its slot, as does a list
    // shorter than the slots. The same popup is filled repeatedly, so slots have to come back
    // after being hidden.
    const struct {
        std::vector<UITwoRewardInfoPopup::Data> rewards;
        std::string texts;
    } cases[] = {
        {{{1, 25000}, {2, 1500}}, "2 1,500 "}, {{{0, 5}, {2, 7}}, "7 "}, {{{1, 10000}}, "1 "}, {{}, ""}};
    for (const auto& test : cases) {
        popup->InitUI(test.rewards, "Take these?", "Yes", "No", says("taken"));
        std::string texts;
        for (const auto& slot : popup->RewardInfos)
            if (slot->object()->activeSelf()) texts += slot->RewardLabel->text() + " ";
        EXPECT_EQ(texts, test.texts);
    }
    frames(1);
    click(popup->ConfirmButton);
    EXPECT_EQ(called, "taken ");
}

TEST_F(Popups, EachOfferOfRewardsGetsItsAnswer) {
    auto offer = [](Action<> taken) { UIMgr::Open<UITwoRewardInfoPopup>()->InitUI({}, "", "", "", taken); };
    offer(says("first"));
    frames(1);
    // The answer to the second offer makes a third one without writing anything itself. The third
    // goes ahead of the waiting first, which the final order shows.
    offer([&] { offer(says("third")); });
    frames(1);
    for (int i = 0; i < 3; ++i) tap(UIMgr::GetUI<UITwoRewardInfoPopup>()->ConfirmButton);
    EXPECT_EQ(called, "third first ");
}

TEST_F(Popups, AnExplanationClosesAtATouchBesideIt) {
    auto popup = open<UIHelpPopup>({1, 2});
    EXPECT_EQ(popup->DescLabel->text(), "Strength");
    tap(popup->BlockObject);
    EXPECT_FALSE(popup);
}

// Touches the same corner each time, so that two calls close together act like a double tap.
static void tapCorner() {
    constexpr Vec2 corner{5, 5};
    touchDown(0, corner);
    touchUp(0, corner);
}

TEST_F(Popups, TheSecondTapOnWhatAsksForATextLeavesTheField) {
    tapCorner();
    const auto field = open<UIInputPopupPanel>()->Input->object();
    // The second tap follows the first after ten frames and must not take the focus from the field
    // that has opened in between. Ten frames later another tap is on its own and does.
    for (const bool isSecond : {true, false}) {
        frames(10);
        tapCorner();
        EXPECT_EQ(selectedObject() == field, isSecond);
    }
}

TEST_F(Popups, TheSecondTapOnWhatOpensOneDoesNotCloseIt) {
    tapCorner();
    const auto popup = open<UIHelpPopup>({1, 2});
    frames(10);
    // This tap belongs to the one that opened the popup and is ignored. The one ten frames later
    // closes it.
    tapCorner();
    EXPECT_TRUE(popup);
    frames(10);
    tapCorner();
    EXPECT_FALSE(popup);
}

TEST_F(Popups, OnlyLongHelpTextsAreDragged) {
    auto popup = open<HelpPanel>();
    auto drag = popup->ContentsText->object()->get<DragScroll>();
    popup->AddInfomation("Help", "short", 30);
    EXPECT_FALSE(drag->enabled());
    std::string text;
    // Adds lines until the label is as tall as the window allows, which makes the text long enough
    // whatever the font measures.
    while (float(popup->ContentsText->height()) < popup->DragMaxYSize)
        popup->ContentsText->setText(text += "line\n");
    popup->AddContentsText(text);
    EXPECT_TRUE(drag->enabled());
    click(popup->CloseButton2);
    EXPECT_FALSE(popup);
}

TEST_F(Popups, ShopOverlayTellsWhatItWaitsFor) {
    UIMgr::ShowShopModePanel(true, false, "Buying");
    frames(1);
    auto overlay = UIMgr::GetUI<UIShopModePanel>();
    EXPECT_EQ(overlay->stateLabel->text(), "Buying");
    EXPECT_FALSE(overlay->CloseButton->activeSelf());
    // The overlay that is already open changes in place and gains its close button.
    UIMgr::ShowShopModePanel(true, true);
    click(overlay->CloseButton);
    EXPECT_FALSE(overlay);
    // Hiding the overlay after it was closed by hand has to do no harm.
    UIMgr::ShowShopModePanel(false);
}

}  // namespace
}  // namespace halvard
