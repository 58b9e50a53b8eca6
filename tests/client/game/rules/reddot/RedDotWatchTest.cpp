/*
 * Checks the way from game news to the badge rules: store changes, events and server replies must
 * become calls on the right rule, and only between Init and Clear. RuleSpies writes those calls
 * down as text, while SocialTest plays the server. The other tests follow the requests for boss
 * times, the memory of letters already read and the toast for a filled collection slot.
 */
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/CollectionStore.h"
#include "client/game/store/MailStore.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/bosses.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/quests.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"
#include "tests/client/game/rules/reddot/RuleSpies.h"

namespace halvard {
namespace {

struct BadgeNews : SocialTest {
    RuleSpies rules;
};

TEST_F(BadgeNews, ReachTheRulesOnlyBetweenLoginAndLogout) {
    using enum ERedDotEvents;
    // Only chain 5 has QuestType_b 21, so two added quests give a single "deeds.update".
    TestRows quests(QuestLowData::QuestInfoList, R"([{"TID_ui": 1, "QuestGroup_ui": 5, "QuestType_b": 21},
                                                    {"TID_ui": 2, "QuestGroup_ui": 6, "QuestType_b": 1}])");
    rules.watch({{NEW_ACHIEVEMENT, "deeds"}, {ENCHANT_RUNE, "runes"}, {GET_NEW_PET_SOUL, "souls"}});
    auto news = [] {
        for (uint32_t chain : {5, 6})
            QuestStore::instance()->AddQuestNormalInfo(
                {record<QuestNormalInfo>([&](auto& q) { q.quest_group = chain; })});
        fire(RuneDataUpdateEvent, 8);
        // Card 0 must be dropped; only card 3 reaches the rule as "souls.add3".
        for (uint32_t card : {0, 3}) fire(PuppetAddEvent, card);
    };
    // The second round shows that Clear took the handlers off: one left behind would be heard
    // after Clear or twice after the next Init.
    for (int login = 0; login < 2; ++login) {
        RedDotManager::Init();
        EXPECT_EQ(rules.during(news), "deeds.update runes.update8 souls.add3 ");
        RedDotManager::Clear();
        EXPECT_EQ(rules.during(news), "");
    }
}

TEST_F(BadgeNews, BossTimesAreAskedForUntilTheLogout) {
    TestRows switches(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10009001, "ConfigValue_l": 1}])");
    UIContentsDefineSetting::AddContentOpenFlag();
    rules.watch({{ERedDotEvents::BOSS_APPEAR, "boss"}});
    auto askedAfter = [&](double seconds) {
        // Moves the server time by changing its offset, then runs 12 short frames so that the
        // watch can notice. The result is the number of requests sent so far, not just in this
        // step.
        NetData::instance()->DiffTimeSpan =
            NetData::instance()->DiffTimeSpan + TimeSpan::fromSeconds(seconds);
        frames(12, 0.1f);
        return allSent<ReqGetBossSpawnDT>().size();
    };
    RedDotManager::Init();
    EXPECT_EQ(askedAfter(6), 1u);
    EXPECT_EQ(rules.during([&] { refuse<ResGetBossSpawnDT>(); }), "");
    // After a refusal the next request waits: 100 seconds are too few, while another 201 bring it
    // to 301 and a second request goes out.
    EXPECT_EQ(askedAfter(100), 1u);
    EXPECT_EQ(askedAfter(201), 2u);
    EXPECT_NE(rules.during([&] { receive(ResGetBossSpawnDT()); }), "");
    RedDotManager::Clear();
    // The same 301 seconds bring no third request once Clear has ended the watch.
    EXPECT_EQ(askedAfter(301), 2u);
}

TEST_F(BadgeNews, ReadLettersAreRememberedWhileTheyLast) {
    rules.watch({{ERedDotEvents::MESSAGE_PERSONAL, "letters"}});
    RedDotManager::Init();
    const auto mail = MailStore::instance();
    auto deliver = [&] {
        // Letter 2 is delivered twice but may be announced only once.
        for (uint64_t gsn : {1, 2, 2})
            mail->AddUnitMessageInfo(
                record<UnitMessageInfo>([&](auto& l) { l.Gsn = gsn, l.ExpireDT = "9000-01-01"; }));
    };
    EXPECT_EQ(rules.during(deliver), "letters.add1 letters.add2 ");

    RedDotGlobalData& read = GlobalData::instance().RedDotData;
    // Saving the same letter twice changes nothing the second time, so the rule hears one update.
    EXPECT_EQ(rules.during([&] { read.Save_PersonalMessageGsn(1), read.Save_PersonalMessageGsn(1); }),
              "letters.update ");
    // Deleting letter 1 also forgets that it was read. The mark of letter 2 survives Reset, and it
    // does not count for guild messages.
    receiveAs<ResUnitMessageDelete>([](auto& m) { m.MessageGsn = 1; });
    read.Save_PersonalMessageGsn(2);
    read.Reset();
    EXPECT_FALSE(read.IsValidPersonalMessage(1));
    EXPECT_TRUE(read.IsValidPersonalMessage(2));
    EXPECT_FALSE(read.IsValidGuildMessage(2));
}

TEST_F(BadgeNews, FilledSlotOfAnOpenCollectionIsConfirmed) {
    // Each collection gets one filled slot. The first ended in 2001 and the second needs only that
    // slot, so neither shows the toast. The third still lacks a slot, and its 1970 date means that
    // it has no end.
    TestRows collections(ItemCollectionLowData::ItemCollectionInfoList, R"([
        {"TID_ui": 1, "CollectionCount_b": 2, "CollectionConditionID_j": [1, 2], "ExpireTime_c": "2001-01-01"},
        {"TID_ui": 2, "CollectionCount_b": 1, "CollectionConditionID_j": [1], "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 3, "CollectionCount_b": 2, "CollectionConditionID_j": [1, 2], "ExpireTime_c": "1970-01-01"}])");
    for (uint32_t tid : {1, 2, 3}) {
        CollectionStore::instance()->ItemCollectionInfos.push_back(
            record<ItemCollectionInfo>([&](auto& slot) { slot.collection_id = tid, slot.item_id = 5; }));
        RedDotManager::ItemCollectionUpdateEvent(tid);
        EXPECT_EQ(toast(), tid == 3 ? text(10003813) : "");
    }
}

}  // namespace
}  // namespace halvard
