/*
 * Opens a quest's speech from a small table of lines and checks how it goes on, is skipped or is
 * cut off. The fixture's handlers write the tutorial and accept events into one string, `called`,
 * so a test reads off which of them came, in which order and for which quest.
 */
#include "client/ui/quests/UIQuestDirectPanel.h"

#include "client/base/EventListner.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct QuestSpeech : ScreenTest {
    // 99990100 is "Cancel", 99990102 "Confirm".
    TestRows lines{QuestLowData::DirectInfoList, R"([
        {"TID_ui": 1, "DirectGroup_ui": 5, "Name_ui": 99990100, "Speech_ui": 99990100},
        {"TID_ui": 2, "DirectGroup_ui": 5, "Speech_ui": 99990102},
        {"TID_ui": 3, "DirectGroup_ui": 6, "Speech_ui": 99990102, "PlaySkip_b": 1}])"};
    EventListnerContainer events;

    QuestSpeech() {
        events.Add(TutorialUpdateEvent,
                   [this](uint32_t quest) { called += "tutorial" + std::to_string(quest) + " "; });
        events.Add(QuestAcceptEvent,
                   [this](uint32_t quest) { called += "accept" + std::to_string(quest) + " "; });
    }
    // The group picks the table rows; the 7 is the quest number that both events hand back.
    Ref<UIQuestDirectPanel> speak(uint32_t group) { return open<UIQuestDirectPanel>({group, 7u}); }
};

TEST_F(QuestSpeech, GoesOnLineByLine) {
    const auto panel = speak(5);
    EXPECT_EQ(panel->NpcTalkLabel->text(), "Cancel");
    tap(panel->NextButton);
    EXPECT_EQ(panel->NpcTalkLabel->text(), "Confirm");
    tap(panel->NextSprite);  // too soon
    EXPECT_TRUE(panel->IsOpen);
    EXPECT_EQ(called, "");
    frames(30);
    // By now the pause after the first tap is over, and the back step ends the speech as a
    // finished one, with both events.
    UIMgr::Prev();
    frames(1);
    EXPECT_FALSE(panel);
    EXPECT_EQ(called, "tutorial7 accept7 ");
}

TEST_F(QuestSpeech, CanBeSkippedUnlessItsFirstLineSaysNo) {
    EXPECT_FALSE(speak(6)->SkipButton->activeSelf());
    const auto panel = speak(5);
    tap(panel->SkipButton);
    EXPECT_FALSE(panel);
    EXPECT_EQ(called, "tutorial7 accept7 ");
}

TEST_F(QuestSpeech, EndsSilentlyWithoutLinesAndInAnotherStage) {
    // No row has group 99, so nothing stays open.
    EXPECT_FALSE(speak(99));
    const auto panel = speak(5);
    // A change of stage closes the panel without accepting the quest.
    NetData::instance()->MainUserInfo->LastStageId = 3;
    frames(60);
    EXPECT_FALSE(panel);
    EXPECT_EQ(called, "");
}

}  // namespace
}  // namespace halvard
