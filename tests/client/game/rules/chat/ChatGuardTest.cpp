/*
 * Checks when a chat message is refused for coming too fast, and that the ban is kept in the
 * preferences. Time is set by hand through send(), so no test has to wait.
 */
#include "client/game/rules/chat/ChatGuard.h"

#include "client/data/tables/ConfigLowData.h"
#include "engine/services/Preferences.h"
#include "engine/text/DateTime.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct ChatGuard : EngineTest {
    const DateTime start{2024, 1, 1};
    // A ban left in the preferences by another test would refuse the first message.
    ChatGuard() { preferences().clear(); }
    ~ChatGuard() override { setUtcNow(std::nullopt); }

    // For each message, sent at this second, whether it may go.
    std::string send(std::vector<int> seconds) {
        std::string answers;
        for (int second : seconds) {
            setUtcNow(start + TimeSpan::fromSeconds(second));
            answers += UIMgr::CheckSendChat() ? 'y' : 'n';
        }
        return answers;
    }
};

TEST_F(ChatGuard, RefusesFloods) {
    EXPECT_EQ(send({0, 1, 2, 3, 6, 7, 8, 9}), "yyyyyyyy");  // a new count after five seconds
    // The fifth message at second 20 starts a ban of 120 seconds. Attempts during it do not
    // prolong it, so 140 is free again.
    EXPECT_EQ(send({20, 20, 20, 20, 20, 21, 130, 139, 140, 141}), "yyyynnnnyy");
}

TEST_F(ChatGuard, BanOutlivesTheRun) {
    setUtcNow(start);
    preferences().setText("ChattingBanDateTime", DateTime::now().text());
    EXPECT_EQ(send({30, 119, 120}), "nny");
    preferences().setText("ChattingBanDateTime", "garbled");
    EXPECT_EQ(send({30}), "y");
}

TEST_F(ChatGuard, LimitsComeFromTheTable) {
    TestRows config(ConfigLowData::ConfigInfoList,
                    R"([{"TID_ui": 10000912, "ConfigValue_l": 50}, {"TID_ui": 10000913, "ConfigValue_l": 1},
                        {"TID_ui": 10000914, "ConfigValue_l": 10}])");
    // The message at 40 is the second within 50 seconds and the limit is 1, so a ban of 10 seconds
    // follows, up to 50.
    EXPECT_EQ(send({0, 40, 49, 50}), "ynny");
}

}  // namespace
}  // namespace halvard
