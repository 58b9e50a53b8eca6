/*
 * Checks how long toasts stay, how they replace each other and how they queue. The tests request
 * them through the UI manager, let frames pass and read the labels of the toasts found at that
 * moment. For queues the fixture records the sequence of texts over time, so a single string shows
 * order and overlap.
 */
#include "client/services/Toasts.h"

#include "client/services/Popups.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/ui/Panel.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct Toasts : ScreenTest {
    // Of all toasts that show.
    static std::string texts() {
        std::string texts;
        for (const auto& toast : findAll<ToastPanel>()) texts += toast->InfoLabel->text() + " ";
        return texts;
    }
    // The test engine advances 0.02 seconds per frame, so 0.5 seconds are 25 frames.
    void wait(float seconds) { frames(int(seconds / 0.02f)); }
    // What they tell meanwhile, one after the other.
    std::string seenWithin(float seconds) {
        // Writes the texts down only when they change, with a bar after each state. A bar without
        // a text before it means that no toast was showing. Equal toasts that follow without a gap
        // read as one.
        std::string seen, last;
        for (int i = 0; i < int(seconds / 0.02f); ++i) {
            frames(1);
            if (texts() == last) continue;
            last = texts();
            seen += last + "| ";
        }
        return seen;
    }
};

TEST_F(Toasts, FadesAwayByItself) {
    UIMgr::ShowToastErrorMessagePanel("one");
    UIMgr::ShowToastErrorMessagePanel("two");
    // The second message takes the place of the first, and a second later it has gone as well.
    wait(1.5f);
    EXPECT_EQ(texts(), "two ");
    wait(1);
    EXPECT_EQ(texts(), "");
}

TEST_F(Toasts, NewOneEndsTheFadeOfTheOneBefore) {
    UIMgr::ShowToastErrorMessagePanel("old");
    wait(2.1f);
    UIMgr::ShowToastErrorMessagePanel("new");
    // The old toast was fading when the new one came. If that fade went on, the new one would be
    // gone by now.
    wait(1.8f);
    EXPECT_EQ(texts(), "new ");
}

TEST_F(Toasts, FadesAlsoIfItsParentWasHiddenMeanwhile) {
    for (float hiddenAfter : {0.5f, 1.1f}) {  // while it shows, and while it fades
        UIMgr::ShowToastMessagePanel("Quest", "done", 1);
        wait(hiddenAfter);
        const auto parent = UIMgr::GetUI<ToastPanel2>()->object()->parent();
        // The toast lasts one second and stays hidden for two, so its end falls into the time when
        // its parent is inactive. It must still vanish once the parent is back.
        parent->setActive(false);
        wait(2);
        parent->setActive(true);
        wait(1);
        EXPECT_EQ(texts(), "") << hiddenAfter;
    }
}

TEST_F(Toasts, LieInFrontOfAllScreens) {
    for (int i = 0; i < 5; ++i) UIMgr::ShowPopupPanel("", "Sure?", {});
    UIMgr::ShowToastMessagePanel("Done");
    wait(0.5f);
    // The last widget shown lies in front, and it has to belong to the toast in spite of five
    // popups.
    EXPECT_TRUE(shown(*UIMgr::Root()).back().widget->object()->inParents<ToastPanel>());
}

TEST_F(Toasts, QueuedOnesComeOneAfterTheOther) {
    for (const char* text : {"1", "2", "3"}) {
        UIMgr::ShowToastInfoMessagePanel(text, true);
        UIMgr::ShowToastMessagePanel("Quest", std::string("q") + text, 1);
    }
    UIMgr::ShowToastNoticeMessagePanel("notice");
    // Quest, info and notice toasts wait in separate queues, so up to three show together, while
    // those of one kind take turns. Quests pass fastest: q3 begins before info 1 has made way for
    // 2.
    EXPECT_EQ(seenWithin(12),
              "q1 1 notice | 1 notice | q2 1 notice | 1 notice | q3 1 notice | q3 2 notice | 2 notice | 2 | "
              "3 | | ");
}

TEST_F(Toasts, FindsOfOthersDoNotHoldUpTheRest) {
    // Makes 25 finds, a to y. The five latest are shown, so a flood of them delays the message
    // behind by five turns at most.
    for (char find = 'a'; find < 'z'; ++find) UIMgr::ShowToastInfoMessagePanel(std::string(1, find), false);
    for (int i = 0; i < 3; ++i) UIMgr::ShowToastInfoMessagePanel("Ann asks", true);
    EXPECT_EQ(seenWithin(24), "u | v | w | x | y | Ann asks | | ");
}

TEST_F(Toasts, LeaveTheBackKeyAlone) {
    UIMgr::IsEscape = true;
    UIMgr::ShowToastErrorMessagePanel("one");
    frames(1);
    // The key must pass over the toast and open the question about quitting.
    UIMgr::OnBackKey();
    EXPECT_TRUE(UIMgr::GetUI("popuppanel"));  // asks whether to quit
}

TEST_F(Toasts, ResetsEmptyTheQueues) {
    UIMgr::ShowToastInfoMessagePanel("info", true);
    UIMgr::ShowToastMessagePanel("Quest", "quest", 1);
    // The reset must remove what shows and what waits, so that nothing turns up in the frames
    // after it.
    UIMgr::ReconnectUIReset();
    frames(5);
    EXPECT_EQ(texts(), "");
}

}  // namespace
}  // namespace halvard
