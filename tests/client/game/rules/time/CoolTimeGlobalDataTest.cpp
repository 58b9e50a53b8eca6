/*
 * Checks waiting times of skills, items and other actions against a clock the tests control. Using
 * a skill starts its own wait and a short pause for others, item waits are built from the server's
 * dates, and Reset decides what survives a change of stage. That decision depends on the current
 * user, so the user has to be in place before Reset runs.
 */
#include "client/game/rules/time/CoolTimeGlobalData.h"

#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/items.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/rules/time/ServerClock.h"

namespace halvard {
namespace {

struct CoolTimes : ServerClock {
    TestRows classes{CharacterLowData::CharacterInfoList, R"([{"TID_ui": 1, "ClassType_ui": 2}])"};
    // Skill 13 is for another class than the character's and 14 is of another type, so the shared
    // pause must not reach them.
    TestRows skills{SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 10, "UseClassType_b": 3, "SkillType_b": 1},
        {"TID_ui": 11, "UseClassType_b": 2, "SkillType_b": 1},
        {"TID_ui": 12, "UseClassType_b": 2, "SkillType_b": 1},
        {"TID_ui": 13, "UseClassType_b": 1, "SkillType_b": 1},
        {"TID_ui": 14, "UseClassType_b": 2, "SkillType_b": 2}])"};
    CoolTimeGlobalData coolTimes;

    CoolTimes() { enterStage(1); }
    // Installs a fresh user record as a new stage would, then resets. The character's Cuid decides
    // whether running waits are kept.
    void enterStage(uint64_t character) {
        auto user = makeRec<UserInfo>();
        user->Cuid = character;
        user->CharacterTid = 1;
        NetData::instance()->MainUserInfo = user;
        coolTimes.Reset();
    }
    // Gives whole seconds, 0 for a wait that has run out and -1 for a skill with no entry.
    int left(uint32_t skill) {
        auto found = coolTimes.GetSkillCooltimeData(skill);
        return found ? int(std::lround(found->GetRemainTime())) : -1;
    }
};

TEST_F(CoolTimes, SkillBlocksTheFreeOnesForAMoment) {
    coolTimes.AddSkillCoolTime(10, 10);
    EXPECT_EQ((std::vector{left(10), left(11), left(12), left(13), left(14)}),
              (std::vector{10, 1, 1, -1, -1}));
    frames(10, 0.3f);
    EXPECT_EQ(left(11), 0);
    coolTimes.AddSkillCoolTime(11, 4);
    // Skill 10 has 10 - 3 = 7 seconds left, and the new pause of 1 must not shorten that.
    EXPECT_EQ((std::vector{left(10), left(11), left(12)}), (std::vector{7, 4, 1}));
    // Those that were only blocked are free as far as they themselves go.
    EXPECT_EQ(coolTimes.GetSkillCooltimeData(12)->SkillGlobalCoolExceptEndTime, Time::now());
}

TEST_F(CoolTimes, ASkillWithoutOneOfItsOwnPausesLikeTheOthers) {
    coolTimes.AddSkillCoolTime(10, 0);
    EXPECT_EQ((std::vector{left(10), left(11)}), (std::vector{1, 1}));
}

TEST_F(CoolTimes, GoOnInTheNextStageButNotWithAnotherCharacter) {
    coolTimes.AddSkillCoolTime(10, 10);
    coolTimes.SimpleAddItemCoolTime(7, 5);
    coolTimes.AddEtcCoolTime(eCoolTimeType::PartySetting, 5);
    // Replacing the user without a Reset leaves the waits running.
    NetData::instance()->MainUserInfo = makeRec<UserInfo>();  // a reconnect
    EXPECT_EQ(left(10), 10);
    enterStage(1);
    EXPECT_EQ(left(10), 10);
    EXPECT_TRUE(coolTimes.GetItemCooltimeData(7)->CoolTimeActive());
    EXPECT_TRUE(coolTimes.GetEtcCooltimeData(eCoolTimeType::PartySetting)->CoolTimeActive());
    enterStage(2);
    // After the change of character the skill still has an entry, but a finished one, while the
    // item's entry is gone.
    EXPECT_EQ(left(10), 0);
    EXPECT_FALSE(coolTimes.GetItemCooltimeData(7));
}

TEST_F(CoolTimes, ItemsFollowTheServersDates) {
    setTime("2024-03-05 12:00:00");
    // The third record starts 2 seconds ahead of the clock, and its rest is held to the full 13
    // instead of 15. One that ends exactly now, or has an unreadable end, gives no entry.
    const struct {
        const char *start, *end;
        double left;  // 0 for none
    } cases[] = {
        {"2024-03-05 11:59:57", "2024-03-05 12:00:10", 10},
        {"2024-03-05 12:00:00", "2024-03-05 12:00:13", 13},
        {"2024-03-05 12:00:02", "2024-03-05 12:00:15", 13},
        {"2024-03-05 11:59:00", "2024-03-05 12:00:00", 0},
        {"2024-03-05 11:59:00", "soon", 0},
    };
    uint32_t key = 0;
    for (const auto& [start, end, left] : cases) {
        SCOPED_TRACE(start);
        ItemCoolTimeInfo record;
        // A new key for each case keeps an earlier entry from being found.
        record.cooltime_id = ++key;
        // Goes with dates 13 seconds apart, so it is in thousandths despite the field's name.
        record.cooltime_duration_sec = 13000;
        record.cooltime_reg_dt = start;
        record.cooltime_expire_dt = end;
        coolTimes.AddItemCoolTime(record);
        auto item = coolTimes.GetItemCooltimeData(key);
        ASSERT_EQ(item != nullptr, left > 0);
        if (!item) continue;
        EXPECT_DOUBLE_EQ(item->GetRemainTime(), left);
        // The full length stays 13 even when part of it has passed, as in the first case with 10
        // left.
        EXPECT_DOUBLE_EQ(item->EndTime - item->StartTime, 13);
    }
}

}  // namespace
}  // namespace halvard
