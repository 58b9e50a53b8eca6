/*
 * Checks the rules for travelling and the requests that follow from them: teleports by world map,
 * quest and saved position, along with accepting and completing quests. A call first consults the
 * tables and the player's state; if that forbids it, a message tells why and nothing is sent.
 * Otherwise the request goes out, and the callback runs when the test supplies the reply with
 * receive() or refuse(). The fixture's small tables hold a stage for each reason to say no.
 */
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/teleport.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/teleport/MemoryLogic.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/SocialTest.h"

namespace halvard {
namespace {

struct Travel : SocialTest {
    static constexpr uint32_t field = 1, prison = 2, guildDungeon = 3, withoutArea = 4, closedArea = 5,
                              timedDungeon = 6;

    // Each stage differs from the plain field in one way that matters: the prison by its type, the
    // guild dungeon by its map type, the timed dungeon by the dungeon it uses. Stages 4 and 5
    // allow saved positions themselves but fail by their areas, as 4 has none and that of 5 does
    // not allow them.
    TestRows stages{StageLowData::StageInfoInfoList, R"([
        {"TID_ui": 1, "LimitedUseMemory_b": 1}, {"TID_ui": 2, "StageType_b": 2},
        {"TID_ui": 3, "LimitedUseMemory_b": 1, "MapType_b": 4},
        {"TID_ui": 4, "LimitedUseMemory_b": 1}, {"TID_ui": 5, "LimitedUseMemory_b": 1},
        {"TID_ui": 6, "UseDungeonTID_ui": 1}])"};
    TestRows dungeons{StageLowData::DungeonInfoInfoList,
                      R"([{"TID_ui": 1, "DungeonGroup_ui": 1, "TimeUse_b": 1, "PersonalUseTime_ui": 60}])"};
    TestRows areas{StageLowData::StageAreaInfoList, R"([
        {"TID_ui": 1, "StageTID_ui": 1, "LimitedUseMemory_b": 1},
        {"TID_ui": 3, "StageTID_ui": 3, "LimitedUseMemory_b": 1}, {"TID_ui": 5, "StageTID_ui": 5}])"};
    // A teleport leads to a point and the point to a stage. The three numbers are kept equal, so
    // teleport 3 ends in stage 3.
    TestRows teleports{TeleportLowData::TelelportInfoInfoList,
                       R"([{"TID_ui": 1, "TeleportPoint_ui": 1}, {"TID_ui": 3, "TeleportPoint_ui": 3},
                           {"TID_ui": 6, "TeleportPoint_ui": 6}])"};
    TestRows points{TeleportLowData::TeleportPointInfoList,
                    R"([{"TID_ui": 1, "StageID_ui": 1}, {"TID_ui": 3, "StageID_ui": 3},
                        {"TID_ui": 6, "StageID_ui": 6}])"};
    // Quest 7 reaches the field through its objective, which names teleport 1.
    TestRows quests{QuestLowData::QuestInfoList, R"([{"TID_ui": 7, "Objective_ui": 7}])"};
    TestRows objectives{QuestLowData::QuestObjectiveInfoList,
                        R"([{"TID_ui": 7, "ObjectiveGroup_ui": 7, "Teleport_ui": 1}])"};

    Action<bool> answer = [this](bool success) { called += success ? "yes " : "no "; };
};

TEST_F(Travel, WorldMapLeadsOnlyWhereItMay) {
    const struct {
        uint32_t from;
        int32_t tendency;
        uint32_t to;
        bool goes;
    } cases[] = {{field, -1, field, true},
                 {prison, 0, field, true},
                 {field, 0, guildDungeon, false},
                 {field, 0, 99, false},
                 {prison, -1, field, false}};
    for (const auto& test : cases) {
        me->LastStageId = test.from;
        me->iTendency = test.tendency;
        called.clear();
        UILogic::ServerWorldmapTeleport(test.to, EServerType::eST_Game, answer);
        // Also called after a refusal, where the reply must not add a second answer.
        receive(ResWorldmapTeleport());
        EXPECT_EQ(called, test.goes ? "yes " : "no ");
    }
    // Of the five cases only the two permitted ones may reach the server.
    EXPECT_EQ(allSent<ReqWorldmapTeleport>().size(), 2u);
    EXPECT_EQ(refusal(), text(19000220));
}

TEST_F(Travel, NobodyPaysForADungeonWhereHisTimeIsUp) {
    // A fresh record has no time left.
    const auto time = makeRec<UnitDungeonInfo>();
    time->dungeon_id = 1;
    DungeonStore::instance()->AddUnitDungeonInfo(time);
    EXPECT_FALSE(UILogic::mayTeleportTo(timedDungeon));
    EXPECT_EQ(refusal(), text(19000172));
    // The store holds this same record, so the change takes effect at once; a single second is
    // enough to be let in.
    time->charge_duration_sec = 1;
    EXPECT_TRUE(UILogic::mayTeleportTo(timedDungeon));
}

TEST_F(Travel, RefusedQuestTeleportIsForgotten) {
    UILogic::ServerQuestTeleport(7, answer);
    // The mark is set while the request is under way. A refusal has to remove it, or the client
    // would go on waiting for a journey that never comes.
    EXPECT_TRUE(NetData::instance()->QuestTeleport);
    refuse<ResQuestTeleport>();
    EXPECT_FALSE(NetData::instance()->QuestTeleport);
    EXPECT_EQ(called, "no ");
}

TEST_F(Travel, AcceptedQuestIsAnnouncedAfterItsCallback) {
    // Writes the name of the event into the same record as the callbacks, which makes their order
    // visible.
    hear(QuestAcceptEvent);
    // There is no quest 99, so this is answered with no without a reply from the server.
    UILogic::ServerQuestAccept(99, answer);
    UILogic::ServerQuestAccept(7, answer);
    receive(ResQuestAccept());
    EXPECT_EQ(called, "no yes QuestAcceptEvent ");
}

TEST_F(Travel, CompletionIsAnsweredEitherWay) {
    UILogic::ServerQuestComplete(7, 0, 0, answer);
    // The first request has to be finished by its refusal so that the second can be sent and get
    // its own answer.
    refuse<ResQuestComplete>();
    UILogic::ServerQuestComplete(7, 2, 3, answer);
    EXPECT_EQ(lastSent<ReqQuestComplete>()->QuestSlot, 2u);
    receive(ResQuestComplete());
    frames(2);
    EXPECT_EQ(called, "no yes ");
}

TEST_F(Travel, SavedPositionCostsAScroll) {
    UILogic::ServerMemoryPositionTeleport(2, says("there"));
    // Without the scroll nothing is sent and the callback stays silent. With one, the request
    // names both the saved slot and the item to be used up.
    EXPECT_TRUE(refusal().starts_with("You need"));
    EXPECT_TRUE(sent.empty());
    gainItem(303110011, 1);
    UILogic::ServerMemoryPositionTeleport(2, says("there"));
    EXPECT_EQ(lastSent<ReqMemoryPositionTeleport>()->TargetSlot, 2u);
    EXPECT_EQ(lastSent<ReqMemoryPositionTeleport>()->UseItemId, 303110011u);
    receive(ResMemoryPositionTeleport());
    EXPECT_EQ(called, "there ");
}

TEST_F(Travel, StagesTellWhyTheyAllowNoSavedPosition) {
    // With false as the last argument the reason is not shown; the cases below pass true to read
    // it.
    EXPECT_FALSE(UILogic::isMemorySavePossible(0, false));
    EXPECT_EQ(refusal(), "");
    // Zero means allowed, otherwise the number is that of the message. Saving and going are judged
    // separately: in the guild dungeon a position may be saved but not travelled to, and a stage
    // without an area gives the same reason for both.
    const struct {
        uint32_t stage, saving, going;
    } cases[] = {{field, 0, 0},
                 {prison, 19000110, 19000119},
                 {guildDungeon, 0, 19000119},
                 {withoutArea, 10004809, 10004809},
                 {closedArea, 19000110, 19000119}};
    // Turns permission into text(0), so that allowed and refused cases can be compared in the same
    // way.
    auto verdict = [&](bool allowed) { return allowed ? text(0) : refusal(); };
    for (const auto& test : cases) {
        EXPECT_EQ(verdict(UILogic::isMemorySavePossible(test.stage, true)), text(test.saving)) << test.stage;
        EXPECT_EQ(verdict(UILogic::IsMemoryTeleportPossible(test.stage, true)), text(test.going))
            << test.stage;
    }
}

TEST_F(Travel, DevelopmentServerCountsAsItsStage) {
    using enum EServerType;
    // The siege server counts as shared whatever the stage. The development server goes by the
    // stage: the prison counts, while the field and the unknown stage 99 do not. Without a server
    // even the prison does not.
    for (auto [server, stage, isInter] : {std::tuple(eST_Game, prison, false),
                                          {eST_Inter_Siege, field, true},
                                          {eST_Development, prison, true},
                                          {eST_Development, field, false},
                                          {eST_Development, 99u, false},
                                          {eST_None, prison, false}}) {
        NetData::instance()->eCurrentConnectedServerType = server;
        me->LastStageId = stage;
        EXPECT_EQ(UILogic::IsInterServer(), isInter) << int(server) << " " << stage;
    }
}

}  // namespace
}  // namespace halvard
