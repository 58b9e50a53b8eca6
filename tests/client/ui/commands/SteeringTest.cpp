/*
 * Drives a character with held keys against the practice server and compares the position that the
 * server keeps in `me`, the hero that the client shows and the ReqjoystickMove packets sent
 * between them. UICheatkeyKeybord::turn switches the steering on, so the steering tests begin with
 * it, hold a key and let time pass before they look. The same fixture then serves for the stat
 * text on a monster's plate and, started in the village, for the operator command that changes
 * channels.
 */
#include "client/net/protocol/movement.h"
#include "client/services/Popups.h"
#include "client/ui/commands/OperatorCommands.h"
#include "client/ui/commands/TestMonsterStatUI.h"
#include "client/ui/commands/UICheatkeyKeybord.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/stage/GameInfoBase.h"
#include "engine/data/Hash.h"
#include "engine/input/Input.h"
#include "engine/ui/Controls.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

struct TesterInTheField : FieldTest {
    explicit TesterInTheField(uint32_t stage = meadow) : FieldTest(stage) {
        me.account.device = Hash128::of("operator").text();
    }
    ~TesterInTheField() override {
        // The first test ends with S and D still down; releasing them here keeps a held key from
        // steering the character of the next test.
        for (Key key : {Key::W, Key::A, Key::S, Key::D}) input().key(key, false);
    }
};

TEST_F(TesterInTheField, TheServerWalksACharacterThatIsSteered) {
    UICheatkeyKeybord::turn(true);
    const Vec3 start = me.position;
    input().key(Key::S, true);
    pass(1);
    // S raises z, and one second of walking covers moveSpeed / 100 units.
    EXPECT_NEAR(me.position.z, start.z + me.moveSpeed / 100, 0.6f) << "not towards the camera";
    EXPECT_LT(away(hero(), me.position), 0.5f);
    EXPECT_EQ(hero()->animation.CurrentAni(), eAnimName::Run);

    input().key(Key::D, true);
    frames(2);
    // S and D together give a direction of length one, so each part is the root of 0.5, about
    // 0.707; D points to negative x.
    EXPECT_NEAR(lastSent<ReqjoystickMove>()->Look_X, -std::sqrt(0.5f), 0.01f);
    EXPECT_NEAR(lastSent<ReqjoystickMove>()->Look_Z, std::sqrt(0.5f), 0.01f);

    UIMgr::ShowInputPopupPanel("", "", 10, [](const std::string&) {});
    // S and D stay down while the popup takes the typing. The wait lets steps already under way
    // arrive before the place is noted.
    pass(0.6f);
    const Vec3 stop = me.position;
    pass(0.5f);
    EXPECT_EQ(me.position, stop) << "typing steers";
    UICheatkeyKeybord::turn(false);
    EXPECT_FALSE(UICheatkeyKeybord::isOn());
    const size_t steps = countSent<ReqjoystickMove>();
    pass(0.2f);
    EXPECT_EQ(countSent<ReqjoystickMove>(), steps);
}

TEST_F(TesterInTheField, ATeleportIsNotTakenBack) {
    UICheatkeyKeybord::turn(true);
    input().key(Key::W, true);
    pass(0.5f);
    me.teleport(meadow, me.position + Vec3(0, 0, -10));
    // W walks towards lower z, the same way as the teleport. A z below `goal` therefore shows that
    // walking went on from the new place; going on from the old one would leave it about 10
    // higher.
    const Vec3 goal = me.position;
    pass(0.5f);
    EXPECT_LT(me.position.z, goal.z);
    input().key(Key::W, false);
    pass(1);
    EXPECT_LT(away(hero(), me.position), 0.5f);
    EXPECT_LT(me.position.z, goal.z);
}

TEST_F(TesterInTheField, NobodyIsSteeredThroughWalls) {
    UICheatkeyKeybord::turn(true);
    input().key(Key::D, true);
    pass(20);
    const float edge = hero()->position().x;
    pass(5);
    EXPECT_NEAR(hero()->position().x, edge, 0.5f);
    // While the key is held the hero may run ahead of the server by a few units; once it is
    // released the two must meet again.
    EXPECT_LT(away(hero(), me.position), 4);
    input().key(Key::D, false);
    pass(0.5f);
    EXPECT_LT(away(hero(), me.position), 0.5f);
}

TEST_F(TesterInTheField, PlatesTellWhatTheServerReckonsWith) {
    const auto foe = bring(wolf, {0, 0, -4});
    controller->SetTarget(foe, false, false);
    until([&] { return bool(foe->marks.plate()); });
    const auto stats = foe->marks.plate()->TestMonsterStatLabel;
    pass(1.5f);
    EXPECT_FALSE(stats->running());
    TestMonsterStatUI::viewMonsterName(true);
    pass(1.5f);
    EXPECT_TRUE(stats->running());
    for (const char* stat : {"MaxHealthPoint 60\n", "MeleeWeaponAttack 4,6\n"})
        EXPECT_NE(stats->text().find(stat), std::string::npos) << stats->text();
}

struct TesterInTheVillage : TesterInTheField {
    TesterInTheVillage() : TesterInTheField(village) {}

    static void changeChannel(uint64_t number) {
        constexpr uint32_t channelText = 91540014;
        // The command is found by the text id of its caption, whatever its place in the list. The
        // result is used unchecked, so the caption must exist.
        const auto command = std::ranges::find(operatorCommands(), channelText, &OperatorCommand::caption);
        command->run({number});
    }
};

TEST_F(TesterInTheVillage, ChannelsKeepTheirPeopleApart) {
    const practice::Character& other = server.bringIn("Bea", me.tid, village);
    until([&] { return shown(other) != nullptr; });
    changeChannel(9);
    pass(0.5f);
    EXPECT_EQ(refusal(), "You can't go to this channel.");

    changeChannel(2);
    // The old stage has to be gone first, or the next wait would be met at once by the stage that
    // is being left.
    until([&] { return !me.stage; });
    until([&] { return me.stage && GameInfoBase::G_GameInfo && GameInfoBase::G_GameInfo->isActive; });
    pass(1);
    EXPECT_FALSE(shown(other));
    changeChannel(1);
    until([&] { return !me.stage; });
    until([&] { return shown(other) != nullptr; });
}

TEST_F(TesterInTheField, OnlyTheVillageHasChannels) {
    const auto command = std::ranges::find(operatorCommands(), 91540014u, &OperatorCommand::caption);
    command->run({2});
    EXPECT_EQ(refusal(), "Only the village has channels.");
}

}  // namespace
}  // namespace halvard
