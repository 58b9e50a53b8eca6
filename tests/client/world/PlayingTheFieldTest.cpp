/*
 * Plays the client against the practice server in the same process: taps, the stick and direct
 * calls go in, and the tests compare what the client shows with what the server holds in `me`.
 * LivelyVillage begins among the people of the village and covers portals, changes of stage and
 * screens; the tests on FieldTest cover walking, fighting, death and teleports. Newcomer lets each
 * of three classes fight from its first level. News needs time to reach the other side, so a test
 * must let frames pass, with until() or pass(), before it compares.
 */
#include "client/assets/UniversalAssetManager.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/teleport.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/spare/world/AutoAni.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/pvp/PrisonPanel.h"
#include "client/ui/rankings/CitizenShipPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/storage/StoragePanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/text/LowerCase.h"
#include "practice/server/Combat.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

struct LivelyVillage : FieldTest {
    LivelyVillage() : FieldTest(village, {.gifts = false}) {}

    // Looks the row up among the server's units and hands out the client's body for it, or null if
    // the stage has no such unit.
    Ref<Unit> npc(uint32_t row) {
        for (const practice::Unit* unit : me.stage->units())
            if (unit->tid == row) return appeared(*unit);
        return nullptr;
    }
    // The name of the scene alone is not enough, as the scene can be active before its game is.
    // The second at the end lets the arrival settle.
    void untilPlaying(std::string_view scene) {
        until([&] {
            return engine.activeScene().name == scene && GameInfoBase::G_GameInfo &&
                   GameInfoBase::G_GameInfo->isActive;
        });
        pass(1);
    }
    // So that the camera has it in view.
    void standBefore(const Ref<Unit>& unit, float distance) {
        walkTo(unit->position() + Vec3(0, 0, distance));
        untilState(UnitState::Idle);
    }
    // Goes through a portal as a player does: walks up, taps, confirms the cost and waits for the
    // other scene. A failed ASSERT_TRUE leaves this function but not the test that called it.
    void travelWith(uint32_t portal, std::string_view scene) {
        standBefore(npc(portal), 3);
        tapUnit(npc(portal));
        until([] { return bool(findOne<UITeleportCostPopup>()); });
        frames(6);
        // Asked again after six frames, since the popup must not only appear but stay.
        ASSERT_TRUE(findOne<UITeleportCostPopup>());
        tap(findOne<UITeleportCostPopup>()->ConfirmButton);
        untilPlaying(scene);
    }
};

TEST_F(LivelyVillage, TheGaugeClosesOnUnitsThatStandOnTheGround) {
    EXPECT_FALSE(UIMgr::IsShowLoading());
    EXPECT_EQ(CameraManager::instance()->FollowRig->Tilt, 33);
    EXPECT_GE(me.stage->units().size(), 4u);
    for (const practice::Unit* unit : me.stage->units()) {
        const auto body = appeared(*unit);
        ASSERT_TRUE(body && body->body.Model()) << unit->name;
        EXPECT_NEAR(body->position().y, 0, 0.5f) << unit->name;
    }
}

TEST_F(LivelyVillage, PortalsLeadToTheCaveAndBack) {
    // The 100 just pay for the ways to the meadow and the cave, as the count of 0 in the cave
    // shows. The two ways back must therefore cost nothing.
    give(practice::kMoney, 100);
    travelWith(14011, "Meadow");
    const auto birdsSing = [] {
        return std::ranges::any_of(AudioSource::allRunning(), [](AudioSource* source) {
            return source->isPlaying() && source->clip()->name() == "amb_birds";
        });
    };
    until(birdsSing);
    travelWith(14017, "Cave");
    EXPECT_FALSE(birdsSing());
    EXPECT_EQ(me.count(practice::kMoney), 0u);
    travelWith(14018, "Meadow");
    travelWith(14016, "Village");
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(LivelyVillage, WhoIsSentOnWhileAStageIsMadeReadyArrivesInTheNext) {
    // The second order comes 0, 0.5 and 1 second after the empty scene between two stages has
    // become active, to meet different steps of the loading. Each round ends in the village, where
    // the next one begins.
    for (float madeReadyFor : {0.f, 0.5f, 1.f}) {
        me.teleport(meadow, practice::startOf(meadow));
        until([&] { return engine.activeScene().name == "EmptyScene"; });
        pass(madeReadyFor);
        me.teleport(village, practice::startOf(village));
        untilPlaying("Village");
    }
}

TEST_F(LivelyVillage, AFarNpcIsWalkedTo) {
    const auto gatekeeper = npc(14011);
    // Out of reach at 7, whereas travelWith() taps from 3. The popup must therefore be missing
    // right after the tap and come once he has walked to within 4.
    standBefore(gatekeeper, 7);
    tapUnit(gatekeeper);
    EXPECT_FALSE(findOne<UITeleportCostPopup>());
    until([] { return bool(findOne<UITeleportCostPopup>()); });
    EXPECT_LT(away(hero(), gatekeeper->position()), 4);
}

TEST_F(LivelyVillage, WhoIsTakenAwayOrFallsLeavesTheScreensOfItsPeople) {
    // Three ways to lose touch with the people: a teleport within the stage, a change of stage,
    // and death. Death stands last because he does not get up again here.
    const std::function<void()> ends[] = {[&] {
                                              me.teleport(village, {5, 0, 5});
                                              pass(6);
                                          },
                                          [&] {
                                              me.teleport(cave, practice::startOf(cave));
                                              untilPlaying("Cave");
                                          },
                                          [&] {
                                              practice::hurt(me, me, me.hp);
                                              until([] { return bool(findOne<DeathPanel>()); });
                                          }};
    for (const auto& end : ends) {
        const Ref<UIBasePanel> screens[] = {
            open<CitizenShipPanel>(), open<PrisonPanel>(),
            open<UITeleportCostPopup>({"Meadow", "Go?", practice::kMoney, 0, says("went")})};
        for (const auto& screen : screens) EXPECT_TRUE(screen);
        end();
        // The same references are read as before end(); they turn false when their screens are
        // gone, so holding them does not keep a screen open.
        for (const auto& screen : screens) EXPECT_FALSE(screen);
    }
}

// The answer is lost with the line, but he may have paid and be on his way.
TEST_F(LivelyVillage, ABrokenLineIsNoClosedPrison) {
    give(practice::kMoney, 1000);
    tap(open<PrisonPanel>()->ClickButton);
    // Holds the answer back for a second, so that the line breaks after the request has gone out
    // and before the answer is in.
    delay<ReqWorldmapTeleport>(1);
    confirm();
    play->breakLine(true);
    EXPECT_EQ(refusal(), "");
}

TEST_F(LivelyVillage, TheKeeperOpensTheStorage) {
    tapUnit(npc(14012));
    until([] { return bool(findOne<StoragePanel>()); });
}

TEST_F(LivelyVillage, ASecondChangeOfStageReplacesTheFirst) {
    me.teleport(meadow, practice::startOf(meadow));
    // Long enough for the first change to be under way, too short for it to be done.
    pass(0.6f);
    me.teleport(cave, practice::startOf(cave));
    untilPlaying("Cave");
    sent.clear();
    pass(3);
    // A second report of a finished loading would come from the change that was replaced. The list
    // was cleared after the arrival, so the rightful report is not in it.
    EXPECT_EQ(countSent<ReqLoadingComplete>(), 0u);
    EXPECT_EQ(UIMgr::HUDPanel()->localPosition(), Vec3(0));
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(FieldTest, ATapOnTheGroundWalksThere) {
    const Vec3 goal{1, 0, 26};
    tapWorld(goal);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
    untilState(UnitState::Idle);
    pass(0.5f);
    EXPECT_LT(away(hero(), goal), 0.3f);
    // The server has to agree on the place where he stopped, not only the client.
    EXPECT_LT(away(hero(), me.position), 0.3f);
    EXPECT_EQ(me.state, practice::UnitState_Idle);
}

TEST_F(FieldTest, TheStickWalksOnWithFewOrdersUpToTheWall) {
    const Vec2 grip{160, 150};
    input().touchDown(1, grip);
    touchDown(1, grip);
    input().touchMove(1, grip + Vec2(0, 60));
    pass(1);
    sent.clear();
    pass(1);
    // The stick is held throughout this second, yet the orders must stay near ten a second and not
    // follow each frame.
    EXPECT_LE(countSent<ReqSetMoveTarget>(), 11u);
    EXPECT_LT(hero()->position().z, 21);

    hero()->movement.ClearPath();  // as whatever holds him for a moment does
    pass(5);
    // Up on the stick leads towards smaller z, and the wall ends the walk at 5.4. He gets there
    // only if the held stick gives him a new path after the old one was cleared.
    EXPECT_LT(away(hero(), {0, 0, 5.4f}), 0.3f);
}

TEST_F(FieldTest, OneTapSelectsAndASecondFightsToTheEnd) {
    const auto prey = bring(wolf, {0, 0, -6});
    // Copied now, because the unit itself is gone when it is looked up at the end.
    const uint32_t suid = prey->Suid;
    tapUnit(prey);
    pass(0.5f);
    EXPECT_EQ(hero()->targets.TargetUnit(), prey);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);

    tapUnit(prey);
    EXPECT_EQ(hero()->CurrentState(), UnitState::MoveToAttack);
    untilState(UnitState::Attack);
    // Gathers the name of the running animation in each frame until the wolf is dead, so that the
    // later blows of the series show up even if they are short.
    std::set<std::string> played;
    until([&] {
        played.insert(hero()->animation.CurrentAniName());
        return prey->isDead();
    });
    EXPECT_TRUE(played.contains("Attack_01_02") && played.contains("Attack_01_03"));
    EXPECT_EQ(prey->animation.CurrentAni(), eAnimName::Die_1);

    pass(4.5f);
    EXPECT_FALSE(CharacterMgr::instance()->GetUnit(suid));
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
    EXPECT_GT(NetData::instance()->MainUserInfo->ullExp, 0u);
}

TEST_F(FieldTest, TheAutomaticBattleClearsACampAndWalksBack) {
    const Vec3 start = hero()->position();
    // Strong enough to clear the camp quickly. When the server counts one unit, only the hero is
    // left, and he has to return to where the automatic battle began.
    me.attack = 1000;
    for (float x : {-3.f, 0.f, 3.f}) bring(boar, {x, 0, -8});
    MClient::SetAutoPlay(true);
    until([&] { return me.stage->units().size() == 1; });
    EXPECT_GT(away(hero(), start), 3);
    EXPECT_GT(UILogic::CharacterLv(), 1u);
    until([&] { return away(hero(), start) < 1; });
    EXPECT_TRUE(NetData::instance()->AutoGameMode());
}

TEST_F(FieldTest, AMonsterBehindAWallIsWalkedRoundTo) {
    me.teleport(meadow, {1.5f, 0, 5.2f});
    pass(5);
    const auto prey = bring(wolf, {0, 0, -2.4f});
    // The wolf must stay behind its wall; if it came round by itself, the hero would have nothing
    // to walk round.
    onServer(prey).moveSpeed = 0;
    ASSERT_TRUE(PlayerController::CheckWall(prey));
    controller->SetTarget(prey, true, false);
    untilState(UnitState::Attack);
    EXPECT_FALSE(PlayerController::CheckWall(prey));
}

TEST_F(FieldTest, WeaponPetAndPolymorphShow) {
    using enum eUnitSyncFlagType;
    auto holdsAStaff = [] {
        return lowerCase(dump(*hero()->object())).find("em_staff") != std::string::npos;
    };
    ASSERT_FALSE(holdsAStaff());
    // Looks are changed on the server and have to reach the client from there. The card of the pet
    // is put straight into the client's store.
    me.looks[eUnitSyncFlagType_MainWeaponTid] = {{902100009}};
    const auto card = CardStore::instance()->PetInfos.emplace_back(makeRec<PetInfo>());
    card->Tid = 21001, card->Cnt = 1;
    me.looks[eUnitSyncFlagType_PetTid] = {{21001}};
    until([&] { return holdsAStaff() && hero()->pet.model(); });

    me.looks[eUnitSyncFlagType_PolymorphId] = {{21001, skeleton}};
    // The new shape has to be loaded before he is usable; the walk afterwards shows that he still
    // obeys in it.
    until([] { return hero()->_ResourcesInfo && hero()->Usable() && hero()->body.Model(); });
    tapWorld({0, 0, 27});
    untilState(UnitState::Idle);
    EXPECT_LT(away(hero(), {0, 0, 27}), 0.3f);
}

TEST_F(FieldTest, TheRevivalIsAskedForUntilItComes) {
    MClient::SetAutoPlay(true);
    practice::hurt(spawn(wolf), me, me.hp);
    pass(6);
    EXPECT_TRUE(hero()->isDead());
    EXPECT_FALSE(NetData::instance()->AutoGameMode());
    EXPECT_EQ(walkTo({0, 0, 25}), WalkOrder::NotInPlay);

    drop<ReqRevival>();
    UIMgr::StartRevival();
    until([] { return hero()->Usable(); });
    pass(20);
    // The first request was dropped and the second answered. The 20 seconds before show that no
    // third follows once he is up.
    EXPECT_EQ(countSent<ReqRevival>(), 2u);
    EXPECT_EQ(walkTo({0, 0, 25}), WalkOrder::Begun);
}

TEST_F(FieldTest, ARefusedRevivalIsTriedOnceMore) {
    practice::hurt(spawn(wolf), me, me.hp);
    pass(6);
    refuse<ReqRevival>();
    UIMgr::StartRevival();
    until([] { return hero()->Usable(); });
}

TEST_F(FieldTest, WhoIsTakenToAnotherMapWhileHeRisesRisesThere) {
    practice::hurt(spawn(wolf), me, me.hp);
    pass(1);
    drop<ReqRevival>();
    UIMgr::StartRevival();
    me.teleport(village, practice::startOf(village));
    // There may be no hero at all while the stage changes, hence the check before Usable().
    until([] { return hero() && hero()->Usable(); });
}

TEST_F(FieldTest, APotionAfterABlowCounts) {
    practice::hurt(spawn(wolf), me, 50);
    // Set right after the blow, before the client has dealt with it: the health that it shows in
    // the end must be the last value, not the one the blow left.
    me.hp = me.maxHp;
    pass(0.5f);
    EXPECT_EQ(hero()->MyUnitInfo->CurrentHpinfo->CurrentHp, me.hp);
}

TEST_F(FieldTest, ATeleportGivesTheControlsBack) {
    const auto bystander = bring(wolf, {0, 0, -3});
    controller->SetTarget(bystander, false, false);
    // The second teleport comes a second into this one, while the hero is not yet usable and his
    // target has been dropped. He must end at the second place with his controls back.
    me.teleport(meadow, {16, 0, -4});
    pass(1);
    EXPECT_FALSE(hero()->Usable());
    EXPECT_FALSE(hero()->targets.TargetUnit());
    me.teleport(meadow, {-16, 0, 10});
    // IsTouchLockTime() is awaited as true here, and the tap that follows does set him walking.
    until([] { return hero()->Usable() && NetData::instance()->IsTouchLockTime(); });
    EXPECT_LT(away(hero(), {-16, 0, 10}), 0.5f);
    EXPECT_TRUE(bystander->Usable());
    tapWorld({-16, 0, 8});
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
}

TEST_F(FieldTest, ATeleportEndsQuietlyWithItsStage) {
    me.teleport(meadow, {-16, 0, 10});
    pass(1);
    // Switches off the surroundings and the hero in the middle of the teleport, as the end of a
    // stage would. No value is compared; the steps only have to go through.
    SceneEnvironmentManager::staticRef()->object()->setActive(false);
    hero()->object()->setActive(false);
}

TEST_F(FieldTest, EachBlowOfAMonsterShows) {
    const auto monster = bring(wolf, {0, 0, -1.5f});
    onServer(monster).target = me.suid;
    auto strikes = [&] { return monster->animation.CheckAttackAnimation(); };
    for (int blow = 0; blow < 3; ++blow) {
        // Waits for the strike to begin and then to end, so that one long animation is not counted
        // as two blows.
        until(strikes);
        until(std::not_fn(strikes));
    }
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
}

struct Hunt {
    uint32_t classTid, stage, weapon;
};

struct Newcomer : PlayTest, testing::WithParamInterface<Hunt> {
    Newcomer()
        : PlayTest({.classTid = GetParam().classTid, .stage = GetParam().stage}, {.companion = false}) {}
};

// The fight ends with the hero's death or with the level that the camp yields: 3 in the cave, 2 in
// the meadow. Waiting for death as well makes a lost fight fail at once.
TEST_P(Newcomer, WinsTheFirstCampWithTheWeaponOfTheClassAndNoPotion) {
    loadScene();
    EXPECT_EQ(FieldTest::hero()->MyUnitInfo->MainEquipTid, GetParam().weapon);
    MClient::SetAutoPlay(true);
    const uint32_t level = GetParam().stage == FieldTest::cave ? 3 : 2;
    until([&] { return !me.alive() || me.level() >= level; });
    EXPECT_TRUE(me.alive());
}

INSTANTIATE_TEST_SUITE_P(Classes, Newcomer,
                         testing::Values(Hunt{eCharacterClassType::ARCHER, FieldTest::meadow, 902100008},
                                         Hunt{eCharacterClassType::WARRIOR, FieldTest::cave, 902100001},
                                         Hunt{eCharacterClassType::SORCERESS, FieldTest::cave, 902100009}));

TEST_F(FieldTest, ADecorativeModelStrollsAndRests) {
    const auto hen = SceneObject::create("Hen");
    hen->setPosition({-16, 3, 10});
    hen->add<AutoAni>();
    const Vec3 start = hen->position();
    // The model was placed at a height of 3 and no frame has passed since, so adding AutoAni must
    // itself have put it on the ground.
    EXPECT_NEAR(start.y, 0, 0.5f);
    Vec3 last = start;
    int still = 0;  // frames; it may stop for one at a corner
    until([&] {
        // exchange() stores the new place and returns the old one: equal places raise the count, a
        // step sets it back to 0. Five still frames count as a rest only after it has left its
        // start.
        still = std::exchange(last, hen->position()) == hen->position() ? still + 1 : 0;
        return still == 5 && last != start;
    });
    pass(1.5f);
    EXPECT_EQ(hen->position(), last);
    EXPECT_GT(last.x, start.x - 1);
}

TEST_F(PlayTest, TheCostOfATeleport) {
    give(practice::kMoney, 1000);
    // He owns 1000: a price of exactly that can be paid, one more cannot. The popup then offers a
    // different button, which closes it without calling back.
    const std::tuple<uint64_t, const char*, bool> cases[] = {
        {0, "Free", true}, {1000, "1,000", true}, {1001, "1,001", false}};
    for (const auto& [price, text, canPay] : cases) {
        called.clear();
        const auto popup = open<UITeleportCostPopup>({"Cave", "Go?", practice::kMoney, price, says("went")});
        frames(1);
        EXPECT_EQ(popup->CostLabel->text(), text);
        tap(canPay ? popup->ConfirmButton : popup->ConfirmButton_Impossible);
        EXPECT_EQ(called, canPay ? "went " : "");
        EXPECT_FALSE(popup);
    }
}

}  // namespace
}  // namespace halvard
