/*
 * Checks rules of the dungeon pages on chosen values: the text for remaining time, the menu badge
 * across a change of day and the tower floor that follows from quest records. Clock, table rows
 * and records are put straight into the client's stores, and the answers are read from the static
 * helpers.
 */
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/dungeons/UIDungeonHelper.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/services/RedDotManager.h"
#include "practice/server/features/Quests.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

using DungeonRules = ScreenTest;

TEST_F(DungeonRules, TimesAreToldInMinutes) {
    // Seconds are cut off, not rounded: 3659 is 1h and 59 seconds and reads "1h". Exactly 60 still
    // counts as less than a minute.
    const std::pair<uint32_t, const char*> cases[] = {
        {0, "Expired"}, {60, "Less than a minute"}, {61, "1m"}, {3599, "59m"}, {3659, "1h"}, {3720, "1h 2m"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(UIDungeonHelper::GetTimeText(seconds), text);
}

TEST_F(DungeonRules, BadgesThatWereSeenLightAgainOnANewDay) {
    const TestRows dungeons(StageLowData::DungeonInfoInfoList,
                            R"([{"TID_ui": 1, "DungeonCategory_b": 1, "PersonalUseTime_ui": 60}])");
    const auto isLitAfterACut = [](DateTime now) {
        NetData::instance()->SetServerTime(now);
        RedDotManager::OnCharacterLogin();
        RedDotManager::Init();
        return RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_DUNGEON, 0);
    };
    EXPECT_TRUE(isLitAfterACut(DateTime(2030, 3, 6, 3)));
    RedDotManager::OnEventDungeonPanelClose();
    // The day turns at five in the morning, so 4:59 still belongs to the day on which the page was
    // closed.
    EXPECT_FALSE(isLitAfterACut(DateTime(2030, 3, 6, 4, 59)));
    EXPECT_TRUE(isLitAfterACut(DateTime(2030, 3, 6, 5, 1)));
    RedDotManager::Clear();
}

TEST_F(DungeonRules, TheTowerOfQuestsGoesOnAtItsLowestOpenFloor) {
    constexpr const char* done = "2024-03-04 10:00:00";
    const auto floor = [](uint32_t group, bool isDone) {
        return isDone ? practice::questLine(group, 1, 0, done) : practice::questLine(group, 1);
    };
    // The level is the group less 99000, taken from the lowest open quest in whatever order they
    // come. With all done the highest group counts, and a quest outside the tower gives 0.
    const struct {
        Records<QuestNormalInfo> quests;
        int32_t level;
    } cases[] = {{{floor(99100, false), floor(99001, false)}, 1},
                 {{floor(99002, false), floor(99001, true), floor(99003, false)}, 2},
                 {{floor(99001, true), floor(99100, true)}, 100},
                 {{floor(1, false)}, 0}};
    for (const auto& [quests, level] : cases) {
        QuestStore::instance()->QuestNormalInfos = quests;
        EXPECT_EQ(UIDungeonHelper::CurrentNetExpTowerLevel(UIDungeonHelper::GetCurrentExpDungeonInfo()),
                  level);
    }
}

}  // namespace
}  // namespace halvard
