#include "client/ui/quests/QuestPopups.h"

#include "client/data/tables/QuestLowData.h"
#include "engine/services/Preferences.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

namespace {

using State = UIQuestSelectPopup::eState;

struct QuestPopups : ScreenTest {
    TestRows quests{QuestLowData::QuestInfoList,
                    R"([{"TID_ui": 1, "Objective_ui": 1}, {"TID_ui": 2, "Objective_ui": 2}, {"TID_ui": 7},
                        {"TID_ui": 8}, {"TID_ui": 9}])"};
    TestRows objectives{QuestLowData::QuestObjectiveInfoList,
                        R"([{"TID_ui": 1, "ObjectiveType_ui": 2}, {"TID_ui": 2, "ObjectiveType_ui": 1}])"};
    QuestPopups() { preferences().clear(); }

    // The quests of the popups that open within some seconds; each is closed a second later.
    std::string shown(int seconds) {
        std::string seen;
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
    UIMgr::ReconnectUIReset();
    EXPECT_EQ(shown(3), "");
    UIMgr::AddQueueQuest({1, State::GetReward});
    EXPECT_EQ(shown(3), "1 ");
}

TEST_F(QuestPopups, WaitForThePopupThatIsOpen) {
    auto popup = open<UIQuestSelectPopup>();
    popup->QuestTid = 5;
    UIMgr::AddQueueQuest({1, State::GetReward});
    frames(100);
    EXPECT_TRUE(popup->IsOpen);
    popup->Close();
    EXPECT_EQ(shown(3), "1 ");
}

}  // namespace
}  // namespace halvard
