/*
 * Tests what an NPC does for the player: opening its function when the hero is near, choosing
 * which teleport to offer, and sounding its ambience within a range. The rows in the data tables
 * decide the outcome, so each test puts in its own before it triggers the function or lets time
 * pass. Results are read from the popup on the screen or from the audio sources that play.
 */
#include "client/data/tables/AmbLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/store/DungeonStore.h"
#include "client/net/protocol/dungeons.h"
#include "client/services/SoundMgr.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "engine/audio/Audio.h"
#include "engine/text/Format.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

using UnitNpcs = UnitsTest;

TEST_F(UnitNpcs, AReservedFunctionOpensOnlyNearItsNpc) {
    // The far NPC comes first, because a popup left open by the near one would spoil its check.
    for (const float distance : {5.5f, 4.5f}) {
        hero->FunctionNPCTargetSuid = spawn(gatekeeper, {0, 0, distance})->Suid;
        hero->NpcFunctionOpen();
        EXPECT_EQ(bool(findOne<UITeleportCostPopup>()), distance < 5);
        // The reservation is used up in both cases, so a hero who was too far away does not open
        // the function later by chance.
        EXPECT_EQ(hero->FunctionNPCTargetSuid, 0u);
    }
}

// The gatekeeper's teleports lead to the stages 1, 2 and 3. Dungeon 1 is open, 2 locked, and 3 used up.
TEST_F(UnitNpcs, ATeleporterOffersTheFirstFieldOrTheLastOpenDungeon) {
    const TestRows dungeons(StageLowData::DungeonInfoInfoList,
                            R"([{"TID_ui": 1}, {"TID_ui": 2, "DungeonLock_b": 1},
                                                                   {"TID_ui": 3, "TimeUse_b": 1, "DungeonGroup_ui": 3}])");
    // The record names dungeon 3 and leaves its times at their defaults, so no time is left there.
    DungeonStore::instance()->AddUnitDungeonInfo(
        record<UnitDungeonInfo>([](UnitDungeonInfo& times) { times.dungeon_id = 3; }));
    const auto npc = spawn(gatekeeper);
    const TestRows function(
        NpcLowData::NpcInfoInfoList,
        R"([{"TID_ui": 14011, "NpcType_ui": 7, "NpcFunctionValue_j": [14001, 14002, 14003]}])");
    const struct {
        // The dungeon behind each of the three teleports, in their order, where 0 stands for an
        // open field.
        int first, second, third;
        // With 2, 0, 0 the first field is the second stage. Without a field the last dungeon that
        // is not locked counts: the third for 1, 1, 1 and the first for 1, 2, 2. In the case 1, 3,
        // 2 that is dungeon 3, whose time is used up, and nothing is offered although the first is
        // open.
        std::string_view offered;
    } cases[] = {{2, 0, 0, "Windy Meadow"},
                 {1, 1, 1, "Hollow of Bones"},
                 {1, 2, 2, "Alder Village"},
                 {2, 2, 2, ""},
                 {1, 3, 2, ""}};
    for (const auto& [first, second, third, offered] : cases) {
        const TestRows stages(
            StageLowData::StageInfoInfoList,
            formatText(
                R"([{{"TID_ui": 100, "UseDungeonTID_ui": {0}}}, {{"TID_ui": 200, "UseDungeonTID_ui": {1}}},
                                             {{"TID_ui": 3, "UseDungeonTID_ui": {2}}}])",
                first, second, third));
        EXPECT_TRUE(npc->ShowNPCFunction());
        frames(2);
        const auto popup = findOne<UITeleportCostPopup>();
        EXPECT_EQ(popup ? popup->Titlelabel->text() : "", offered);
        // Closes the popup, or the next round would find this one again.
        if (popup) tap(popup->CancelButton);
    }
    // After the last case, which offers nothing, the player must at least get a message.
    EXPECT_NE(question(), "");
}

TEST_F(UnitNpcs, ItsAmbienceIsHeardWithinItsRange) {
    const TestRows ambience(AmbLowData::AMBInfoInfoList,
                            R"([{"TID_ui": 1, "AMBType_b": 3, "AMBTargetTID_j": [14011],
        "AMBSound_c": "Amb_Birds", "AMBRange_f": 10, "AMBVolume_ui": 200, "ReplayDelay_f": 30}])");
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    spawn(gatekeeper, Vec3(0));
    // The hero starts outside the range of 10, enters it and leaves it again, so the sound has to
    // stop as well as start.
    for (const float distance : {11.f, 9.f, 10.5f}) {
        hero->movement.SetUpdatePos({0, 0, distance});
        pass(0.7f);
        // Looks at all audio sources of the scene, so any other sound playing here would disturb
        // the test.
        EXPECT_EQ(std::ranges::any_of(findAll<AudioSource>(),
                                      [](const auto& source) { return source->isPlaying(); }),
                  distance < 10);
    }
}

}  // namespace
}  // namespace halvard
