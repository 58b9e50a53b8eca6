/*
 * Queues quest popups through UIMgr and checks which of them open, in what order, and what holds
 * them back. The fixture supplies a few quest and objective rows. shown() lets time pass, notes
 * the quest of the open popup and closes it so that the next can come, and the tests compare the
 * resulting string.
 */
#include "client/ui/quests/QuestPopups.h"

#include "client/data/tables/QuestLowData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/services/Waiting.h"
#include "client/ui/events/attendance/AttendancePanel.h"
#include "engine/services/Preferences.h"
#include "practice/server/features/Quests.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

namespace {

using State = UIQuestSelectPopup::eState;

struct QuestPopups : ScreenTest {
    TestRows quests{QuestLowData::QuestInfoList,
                    R"([{"TID_ui": 1, "Objective_ui": 1}, {"TID_ui": 2, "Objective_ui": 2}, {"TID_ui": 7},
                        {"TID_ui": 8}, {"TID_ui": 9},
                        {"TID_ui": 11, "Objective_ui": 1, "QuestGroup_ui": 1, "QuestNo_ui": 1},
                        {"TID_ui": 12, "QuestGroup_ui": 1, "QuestNo_ui": 2}])"};
    TestRows objectives{QuestLowData::QuestObjectiveInfoList,
                        R"([{"TID_ui": 1, "ObjectiveType_ui": 2}, {"TID_ui": 2, "ObjectiveType_ui": 1}])"};
    QuestPopups() { preferences().clear(); }

    // The quests of the popups that open within some seconds; each is closed a second later.
    std::string shown(int seconds) {
        std::string seen;
        // Looks once per 50 frames, so shown(10) runs 500 frames and notes at most ten popups.
        for (int i = 0; i < seconds; ++i) {
            frames(50);
            auto popup = UIMgr::GetUI<UIQuestSelectPopup>();
            if (!popup) continue;
            seen += std::to_string(at(popup->parameters, 0).get<uint32_t>()) + " ";
            popup->Close();
        }
        return seen;
    }
};

TEST_F(QuestPopups, ShowOnceAndOnlyAfterTalks) {
    // Here 8 is the one Accept directly behind the reward of quest 1, 99 has no row, and the
    // objective of quest 2 is of type 1 where that of quest 1 is of type 2.
    const std::vector<UIMgr::QueueData> offered = {
        {7, State::Accept}, {2, State::GetReward}, {1, State::GetReward}, {1, State::GetReward},
        {8, State::Accept}, {9, State::Accept},    {99, State::GetReward}};
    for (const auto& quest : offered) UIMgr::AddQueueQuest(quest);
    EXPECT_EQ(shown(10), "1 8 ");
    for (const auto& quest : offered) UIMgr::AddQueueQuest(quest);
    EXPECT_EQ(shown(10), "");
}

TEST_F(QuestPopups, WhatWasNeverShownIsOfferedAgain) {
    UIMgr::AddQueueQuest({1, State::GetReward});
    // Runs before a frame has passed, so quest 1 was queued but not yet shown.
    UIMgr::ReconnectUIReset();
    EXPECT_EQ(shown(3), "");
    UIMgr::AddQueueQuest({1, State::GetReward});
    EXPECT_EQ(shown(3), "1 ");
}

TEST_F(QuestPopups, OfferNothingThatIsDoneMeanwhile) {
    const auto line = practice::questLine(1, 1);
    QuestStore::instance()->AddQuestNormalInfo({line});
    UIMgr::AddQueueQuest({11, State::GetReward});
    // Set after queueing, so the line must be looked at again when the popup's turn comes.
    line->quest_complete_dt = "2024-03-04 10:00:00";  // claimed on the page of quests
    EXPECT_EQ(shown(3), "");
    UIMgr::AddQueueQuest({1, State::GetReward});
    UIMgr::AddQueueQuest({12, State::Accept});
    line->quest_level = 2;
    EXPECT_EQ(shown(4), "1 ");
}

TEST_F(QuestPopups, OfferNothingWhileItsAnswerIsDue) {
    UIMgr::AddQueueQuest({1, State::GetReward});
    UIMgr::AddQueueQuest({11, State::Accept});
    EXPECT_EQ(shown(2), "1 ");
    UIMgr::ShownIndicator answer;  // it was accepted on the page of quests
    EXPECT_EQ(shown(3), "");
    // The answer puts the line at level 1, which is quest 11, so nothing is left to accept when
    // the indicator ends.
    QuestStore::instance()->AddQuestNormalInfo({practice::questLine(1, 1)});
    answer.End();
    EXPECT_EQ(shown(3), "");
}

TEST_F(QuestPopups, WaitForThePopupThatIsOpen) {
    auto popup = open<UIQuestSelectPopup>();
    popup->QuestTid = 5;
    UIMgr::AddQueueQuest({1, State::GetReward});
    // Plain frames here, because shown() would close this popup itself.
    frames(100);
    EXPECT_TRUE(popup->IsOpen);
    popup->Close();
    EXPECT_EQ(shown(3), "1 ");
}

TEST_F(QuestPopups, DoNotCoverAPage) {
    const auto page = open<AttendancePanel>();
    UIMgr::AddQueueQuest({1, State::GetReward});
    EXPECT_EQ(shown(3), "");
    page->Close();
    EXPECT_EQ(shown(3), "1 ");
}

}  // namespace
}  // namespace halvard
