/*
 * Checks how the hero picks targets, fights, walks, casts and talks, with the client on one side
 * and a practice server on the other. A test places monsters, NPCs or a second player through the
 * server, gives orders through the controller, taps or client calls, and lets frames or seconds
 * pass until a state shows. Results are read from the client's hero, from the server's character
 * `me`, and from the requests gathered in `sent`. Several tests clear `sent` just before the part
 * they count, since requests from the preparations would otherwise be counted too.
 */
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/FriendStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/skills.h"
#include "client/services/HUDPanel.h"
#include "client/services/Leaving.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/map/UIWorldMapPanelNew.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/teleport/Travel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/skills/SkillLogic.h"
#include "engine/world/Collider.h"
#include "practice/server/Combat.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

// Offsets given to the helpers count from `me.position`, the hero's place on the server, so a
// negative z in one test and an absolute z in another may mean the same spot.
struct Battle : FieldTest {
    static constexpr uint32_t whirlwind = 19201, cry = 19202;

    // The search is more than a query: tests below see it prune the list of attackers, put a
    // drifted monster back and send the hero back to his starting place.
    Ref<Unit> found() const { return controller->GetAutoSearchTarget(); }

    void wallBefore(const Ref<Unit>& unit) {
        const auto wall = SceneObject::create("Test wall");
        wall->layer = 17;
        // At 0.8 of the way the wall hides the unit but leaves nearer ones in sight: for a unit 9
        // away it stands 7.2 from the hero, well behind one that is 3 away.
        wall->setPosition(lerp(hero()->position(), unit->position(), 0.8f));
        wall->add<BoxCollider>()->setSize({0.5f, 4, 0.5f});
    }
    // Makes the client cast the skill without a tap. The same record goes to the server's saved
    // list and to the client's store, so that both sides know the skill, while the quick slot is
    // entered in the client's store only.
    void useByItself(uint32_t skill) {
        const auto known = makeRec<CharacterSkillInfo>();
        known->SkillTid = skill;
        me.saved.listCharacterSkillInfo.push_back(known);
        SkillStore::instance()->AddCharacterSkillInfo(known);
        const auto slot = makeRec<QuickSlotInfo>();
        slot->Gsn = skill, slot->ItemType = uint32_t(eQuickSlotType::eQuickSlotType_Skill);
        slot->AutoType = true;
        SkillStore::instance()->AddQuickSlotData(slot);
        set(Setting::QuickSlotAutoBuff, 1);
    }
    // The NPC is made on the server, but what comes back is the client's unit, which the tests can
    // tap.
    Ref<Unit> gatekeeper(Vec3 offset) {
        return appeared(me.stage->spawn(eUnitType::Npc, 14011, me.position + offset));
    }
    // The second player is called Bea, and tests that need her server side fetch it again by that
    // name.
    Ref<Unit> rival(Vec3 offset) {
        practice::Character& other = server.bringIn("Bea", eCharacterClassType::ARCHER, meadow);
        other.position = me.position + offset;
        return appeared(other);
    }
};

// Shows what the second argument of SetTarget does: false is a tap, which at first only selects,
// true attacks straight away. A TargetSuid of 0 in the request means that nobody is attacked, so
// selecting sends 0, the button sends the wolf's id, and a second press sends 0 again but leaves
// the wolf selected.
TEST_F(Battle, TheAttackButtonSelectsAttacksAndStops) {
    const auto prey = bring(wolf, {0, 0, -8});
    // Runs a frame first, so that the request caused by the latest order is among those looked at.
    auto lastTarget = [&] { return frames(1), *lastSent<ReqSetTargetTest>()->TargetSuid; };
    EXPECT_TRUE(controller->SetTarget(prey, false, false));
    EXPECT_EQ(lastTarget(), 0u);
    controller->OnEventAttackButton();
    EXPECT_EQ(lastTarget(), prey->Suid);
    controller->OnEventAttackButton();
    EXPECT_EQ(lastTarget(), 0u);
    untilState(UnitState::Idle);
    EXPECT_EQ(hero()->targets.TargetUnit(), prey);

    EXPECT_TRUE(controller->SetTarget(prey, true, false));
    EXPECT_FALSE(controller->SetTarget(prey, true, false));  // too soon
}

TEST_F(Battle, ABlowIsLeftOutBeforeATappedSkillAndBeforeItsOwnSkillIsKnown) {
    constexpr uint32_t skillOfWarriors = 19201;
    const auto prey = bring(wolf, {0, 0, -1});
    // The wolf has to outlive both spans of two seconds, because its death would end the Attack
    // state for another reason.
    onServer(prey).hp = 1000;
    ASSERT_TRUE(controller->SetTarget(prey, true, false));
    untilState(UnitState::Attack);
    // The skill id stands for a skill that was tapped but has not begun, the 0 for a blow whose
    // skill is not known yet. In both cases the fight has to go on.
    for (const uint32_t skill : {skillOfWarriors, 0u}) {
        hero()->UseSkillTid = skill;
        pass(2);
        EXPECT_EQ(hero()->CurrentState(), UnitState::Attack);
    }
}

TEST_F(Battle, AWalkOrderedAfterASkillIsMadeAfterIt) {
    SkillLogic::ServerUseSkill(cry, 0, false, 0, false);
    // The skill has been asked for, but the hero is not in the Skill state yet, so the walk counts
    // as begun and not as kept for later. It still has to survive the skill that starts right
    // after it.
    EXPECT_EQ(walkTo({0, 0, 25}), WalkOrder::Begun);
    untilState(UnitState::Skill);
    until([] { return away(hero(), {0, 0, 25}) < 0.5f; });
}

TEST_F(Battle, AnAttackWaitsForTheEndOfASkill) {
    bring(troll, {-2, 0, -2});
    SkillLogic::ServerUseSkill(whirlwind, 0, false, 0, false);
    // No target was set before, so the button has to find the troll itself and then hold the
    // attack back until the skill is over.
    controller->OnEventAttackButton();
    pass(0.5f);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Skill);
    untilState(UnitState::Attack);
}

TEST_F(Battle, WhoTapsHisFoeDuringASkillFightsOn) {
    // Ample health keeps the hero on his feet, so that leaving the Attack state cannot come from
    // his death.
    me.hp = me.maxHp = 5000;
    const auto foe = bring(troll, {0, 0, -2});
    controller->SetTarget(foe, true, false);
    untilState(UnitState::Attack);
    SkillLogic::ServerUseSkill(whirlwind, 0, false, 0, false);
    untilState(UnitState::Skill);
    // Unlike a second press of the attack button, a tap on the foe he is already fighting must not
    // call the fight off.
    tapUnit(foe);
    untilState(UnitState::Attack);
}

TEST_F(Battle, AFoeChosenDuringASkillOrAStunIsFoughtAfterIt) {
    me.hp = me.maxHp = 5000;
    const auto first = bring(troll, {-1, 0, -1.5f}), second = bring(troll, {1, 0, -1.5f});
    for (const bool isStunned : {false, true}) {
        controller->SetTarget(first, true, false);
        untilState(UnitState::Attack);
        // The stun is set directly on the client's hero and holds at once, whereas the skill goes
        // through a request and has to be waited for.
        if (isStunned)
            hero()->ChangeState(UnitState::Adnormal);
        else
            SkillLogic::ServerUseSkill(whirlwind, 0, false, 0, false), untilState(UnitState::Skill);
        // One frame lets the requests that belong to the fight and the change of state go out
        // before the list is cleared.
        frames(1);
        sent.clear();
        // The first tap selects the second troll and the next one orders the attack. The order is
        // only remembered: nothing may be sent while the hero is hindered, and the server learns
        // of the new target once he fights again.
        for (int tap = 0; tap < 2; ++tap) EXPECT_TRUE(controller->SetTarget(second, false, false));
        EXPECT_EQ(hero()->targets.AttackTargetUnit(), second);
        EXPECT_EQ(countSent<ReqSetTargetTest>(), 0u);
        untilState(UnitState::Attack);
        pass(0.5f);
        EXPECT_EQ(me.target, second->Suid);
        EXPECT_EQ(hero()->CurrentState(), UnitState::Attack);
    }
}

// Runs twice: in the first round the walk is the last order and has to be made, in the second an
// attack follows it and has to replace it.
TEST_F(Battle, TheLastOrderDuringASkillCounts) {
    set(Setting::MovingTargetHold, 0);
    me.hp = me.maxHp = 5000;
    const auto foe = bring(troll, {0, 0, -1.5f});
    for (const bool attacksLast : {false, true}) {
        controller->SetTarget(foe, true, false);
        untilState(UnitState::Attack);
        SkillLogic::ServerUseSkill(attacksLast ? cry : whirlwind, 0, false, 0, false);
        untilState(UnitState::Skill);
        // Taken from where he stands now, because the first round has already moved him.
        const Vec3 place = hero()->position() + Vec3(4, 0, 4);
        EXPECT_EQ(walkTo(place), WalkOrder::KeptForLater);
        // The troll is his target already, so a single tap is enough to order the attack, and it
        // has to discard the walk that was just kept.
        if (attacksLast) controller->SetTarget(foe, false, false);
        until([] { return hero()->CurrentState() != UnitState::Skill; });
        // Gives the remembered order time to take effect once the skill is over.
        pass(0.3f);
        EXPECT_EQ(hero()->CurrentState() == UnitState::Move, !attacksLast);
    }
}

TEST_F(Battle, AWalkOrderedInAFightStaysOrderedUntilTheNextAttack) {
    set(Setting::MovingTargetHold, 0);
    me.hp = me.maxHp = 5000;
    const auto foe = bring(troll, {0, 0, -1.5f});
    controller->SetTarget(foe, true, false);
    untilState(UnitState::Attack);
    walkTo({0, 0, 18});
    // Puts the server's character back into its attack, as if the server had not caught up with
    // the walk. The client must not follow it back into the fight.
    me.state = practice::UnitState_Attack;
    pass(0.2f);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
    // Answers to the attack may still arrive after the walk has replaced it, and neither of them
    // may pull him out of Move.
    receive(ResSetTargetTest{.TargetSuid = foe->Suid});
    receive(ResAttackTarget{.TargetSuid = foe->Suid});
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);

    controller->SetTarget(foe, false, false);
    pass(0.2f);
    EXPECT_NE(hero()->CurrentState(), UnitState::Move);
    // A failing answer counts only for the foe it names. This one names another id, so the present
    // target has to stay.
    receive(ResSetTargetTest{.TargetSuid = foe->Suid + 1, .ResultCode = -99});  // a foe before this one
    EXPECT_EQ(hero()->targets.AttackTargetUnit(), foe);
    walkTo({0, 0, 18});
    // Here the failing answer names the right foe, but he is already walking away, and the walk
    // must not be broken off.
    receive(ResSetTargetTest{.TargetSuid = foe->Suid, .ResultCode = -99});
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
}

TEST_F(Battle, ATalkEndsTheWayToAFoe) {
    const auto npc = gatekeeper({3, 0, 0});
    controller->SetTarget(bring(troll, {0, 0, -15}), true, false);
    untilState(UnitState::MoveToAttack);
    tapUnit(npc);
    // Taken right after the tap: had he kept running towards the troll 15 units away, he would be
    // far from here a second later.
    const Vec3 place = hero()->position();
    pass(1);
    EXPECT_LT(away(hero(), place), 0.5f);
}

TEST_F(Battle, NobodyAttacksDuringAStun) {
    controller->SetTarget(bring(troll, {0, 0, -9}), true, false);
    untilState(UnitState::Attack);
    // Only the client knows of the stun, so the server goes on allowing the attack and the client
    // itself has to hold back.
    hero()->ChangeState(UnitState::Adnormal);
    frames(1);
    sent.clear();
    pass(0.5f);  // the server agrees to the attack
    EXPECT_EQ(countSent<ReqChangeState>(), 0u);
}

// The first round teleports him in the middle of a walk, the second while a walk is waiting for a
// skill to end. Neither walk may be taken up again from the new place.
TEST_F(Battle, ATeleportEndsAllWays) {
    const Vec3 place(-16, 0, 10);
    for (const bool duringSkill : {false, true}) {
        if (duringSkill) SkillLogic::ServerUseSkill(cry, 0, false, 0, false), untilState(UnitState::Skill);
        walkTo({-16, 0, 5});
        pass(0.3f);
        sent.clear();
        me.teleport(meadow, place);
        pass(1);
        EXPECT_EQ(countSent<ReqSetMoveTarget>(), 0u);
        // An exact comparison, since a single step after the arrival would already change the
        // position.
        EXPECT_EQ(me.position, place);
        // The next round gives new orders, so he has to be able to act again first.
        until([] { return hero()->Usable(); });
    }
}

// The area protects players only: the wolf next to the other player is still accepted as a target.
TEST_F(Battle, NoPlayerIsAttackedInASafeArea) {
    const auto other = rival({0, 0, -3});
    controller->StageArea = StageLowData::StageAreaInfoList.find(14001);
    EXPECT_FALSE(controller->SetTarget(other, true, false));
    EXPECT_TRUE(controller->SetTarget(bring(wolf, {2, 0, -3}), true, false));
}

// The limit is in hundredths of a percent. With 8000, a load of 79 out of 100 gives 7900 and is
// allowed, while 80 gives 8000 and is forbidden, so reaching the limit is enough. A capacity of 0
// or a missing row means that no limit is known, and then even 200 out of 100 is allowed.
TEST_F(Battle, OnlyAKnownLimitOfWeightForbidsAttacks) {
    const auto bag = InventoryStore::instance();
    auto mayAttack = [&](float carried, float capacity) {
        bag->InvenWeight = carried, bag->InvenTotalWeight = capacity;
        return controller->IsWeightAttackAble();
    };
    const TestRows limit(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10000306, "ConfigValue_l": 8000}])");
    EXPECT_TRUE(mayAttack(79, 100));
    EXPECT_FALSE(mayAttack(80, 100));
    EXPECT_TRUE(mayAttack(80, 0));
    ConfigLowData::ConfigInfoList.clear();
    EXPECT_TRUE(mayAttack(200, 100));
}

TEST_F(Battle, AFightEndsWhenTheBagIsTooHeavy) {
    const TestRows limit(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10000306, "ConfigValue_l": 8000}])");
    ASSERT_TRUE(controller->SetTarget(bring(troll, {0, 0, -1.5f}), true, false));
    untilState(UnitState::Attack);
    // A load of 90 out of 100 is 9000 against the limit of 8000. It changes in mid-fight, so the
    // check has to be made again after the attack was allowed.
    InventoryStore::instance()->InvenWeight = 90, InventoryStore::instance()->InvenTotalWeight = 100;
    untilState(UnitState::Idle);
    frames(1);
    sent.clear();
    pass(1);
    EXPECT_EQ(countSent<ReqChangeState>(), 0u);
    // Only the fighting stops, and the troll stays selected.
    EXPECT_TRUE(hero()->targets.TargetUnit());
}

TEST_F(Battle, ItDoesNotGoOnForPreyThatOthersHaveTaken) {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER, meadow);
    for (const float distance : {8.0f, 20.0f}) {  // it is there before the body has gone, or after
        const auto prey = bring(wolf, {0, 0, -distance});
        MClient::SetAutoPlay(true);
        ASSERT_TRUE(controller->SetTarget(prey, true, false));
        untilState(UnitState::MoveToAttack);
        // Bea deals exactly the health that is left, so the wolf dies by her hand while the hero
        // is still on his way. Automatic play is on, yet with no other prey about he has to end up
        // idle.
        practice::hurt(bea, onServer(prey), onServer(prey).hp);
        until([] { return hero()->CurrentState() != UnitState::MoveToAttack; });
        EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
    }
}

// A stunned unit has to take up the animation of its death within one frame, without waiting for
// the stun to end.
TEST_F(Battle, WhoIsKilledDuringAStunFalls) {
    const auto stunned = bring(wolf, {0, 0, -3});
    stunned->ChangeState(UnitState::Adnormal);
    practice::hurt(me, onServer(stunned), onServer(stunned).hp);
    frames(1);
    EXPECT_EQ(stunned->animation.CurrentAni(), eAnimName::Die_1);
}

TEST_F(Battle, AMoveDuringASkillIsMadeAfterIt) {
    // Without a skill id the client enters the Skill state on its own, which accounts for the
    // expected log entry. The server knows of no skill and cannot end it, so the client has to
    // leave the state by itself before the walk is sent.
    hero()->UseSkillTid = 0;
    expectLog("SkillInfoInfo is not found");
    hero()->ChangeState(UnitState::Skill);
    EXPECT_EQ(walkTo({1.2345f, 0, 25}), WalkOrder::KeptForLater);
    EXPECT_EQ(countSent<ReqSetMoveTarget>(), 0u);
    pass(3.2f);  // the server never ends it
    ASSERT_EQ(countSent<ReqSetMoveTarget>(), 1u);
    // Positions travel in thousandths with the rest dropped: 1.2345 becomes 1234.
    EXPECT_EQ(lastSent<ReqSetMoveTarget>()->infoPosition->x, 1234);
}

TEST_F(Battle, WhoFallsDuringASkillDoesNotWalkOnAfterTheRevival) {
    hero()->UseSkillTid = 0;
    expectLog("SkillInfoInfo is not found");
    hero()->ChangeState(UnitState::Skill);
    EXPECT_EQ(walkTo({0, 0, 25}), WalkOrder::KeptForLater);
    practice::hurt(me, me, me.hp);
    // Longer than the 3.2 seconds after which the test above sees a kept walk being made, so a
    // walk that survived his death would have had its chance.
    pass(6);
    UIMgr::StartRevival();
    untilState(UnitState::Idle);
    pass(1);
    EXPECT_EQ(countSent<ReqSetMoveTarget>(), 0u);
}

TEST_F(Battle, AnotherPlayerStopsWhereItHasStopped) {
    const auto shown = rival({3, 0, 0});
    practice::Character& bea = *server.character("Bea");
    // Bea moves one unit along z at each step, three in all, and the last step comes together with
    // Idle. The client has to show her at that last place and neither short of it nor beyond.
    for (const auto state : {practice::UnitState_Move, practice::UnitState_Move, practice::UnitState_Idle}) {
        bea.position.z += 1;
        bea.state = state;
        pass(0.3f);
    }
    pass(2);
    EXPECT_LT(std::abs(shown->position().z - bea.position.z), 0.2f);
}

TEST_F(Battle, ADeadPlayerWhoLeavesIsGone) {
    // Only the id is kept, because the unit itself is expected to disappear. Death alone leaves it
    // in the manager, and leaving the stage removes it.
    const uint32_t suid = rival({3, 0, 0})->Suid;
    practice::Character& bea = *server.character("Bea");
    practice::hurt(me, bea, bea.hp);
    pass(1);
    EXPECT_TRUE(CharacterMgr::instance()->GetUnit(suid));
    me.stage->remove(bea);
    pass(1);
    EXPECT_FALSE(CharacterMgr::instance()->GetUnit(suid));
}

TEST_F(Battle, APlaceIsReportedOnce) {
    sent.clear();
    // The first two places are both -1234 in thousandths and make one request. The third is -1236
    // and makes the second, with the fraction dropped towards zero.
    for (float x : {-1.2345f, -1.2345f, -1.2365f}) MClient::NextMovePosition({x, 0, 30}, {0, 0, 0});
    EXPECT_EQ(countSent<ReqNextMovePosition>(), 2u);
    EXPECT_EQ(lastSent<ReqNextMovePosition>()->NowPosition->x, -1236);
}

TEST_F(Battle, AStunEndsByItselfAndACastLeavesTheNextAnimationAlone) {
    hero()->ChangeState(UnitState::Adnormal);
    // Unlike a walk ordered during a skill, this one is refused and not kept, so he is idle when
    // the stun has run out.
    EXPECT_EQ(walkTo({0, 0, 25}), WalkOrder::Hindered);
    pass(10.2f);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);

    const auto caster = bring(wolf, {0, 0, -3});
    caster->ChangeState(UnitState::Casting);
    // Leaving Casting comes with the change to Dying and must not replace the animation that Dying
    // has started.
    caster->ChangeState(UnitState::Dying);
    EXPECT_EQ(caster->animation.CurrentAni(), eAnimName::Die_1);
}

TEST_F(Battle, AttackersComeFirstUnlessTheyAreFarOrHaveGivenUp) {
    const auto near = bring(wolf, {0, 0, -3}), attacker = bring(wolf, {0, 0, -10}),
               far = bring(wolf, {0, 0, -19});
    EXPECT_EQ(found(), near);
    // The attacker 10 units away wins over the wolf at 3, but the one at 19 is too far, and 4711
    // belongs to no unit. The search also strikes both of these from the list.
    hero()->targets.AttackerUnits = {far->Suid, 4711, attacker->Suid};
    EXPECT_EQ(found(), attacker);
    EXPECT_EQ(hero()->targets.AttackerUnits, std::vector{attacker->Suid});
    // An attacker that wanders has given up and loses its precedence, so distance decides again.
    attacker->ChangeState(UnitState::Wander);
    EXPECT_EQ(found(), near);
}

TEST_F(Battle, AnAttackingPlayerIsFoughtOnlyFromTheAlertList) {
    const auto near = bring(wolf, {0, 0, -3}), other = rival({0, 0, -8});
    hero()->targets.AttackerUnits = {near->Suid, other->Suid};
    EXPECT_EQ(found(), near);
    // Being on the list of attackers is not enough for a player. Her Cuid also has to be among the
    // alerts, and then she comes before the nearer wolf.
    FriendStore::instance()->AlertUserInfos.emplace_back(makeRec<AlertUserInfo>())->Cuid =
        *other->MyUnitInfo->Cuid;
    EXPECT_EQ(found(), other);
    const TestRows rows(StageLowData::StageAreaInfoList, R"([{"TID_ui": 1, "AreaType_b": 1}])");
    controller->StageArea = StageLowData::StageAreaInfoList.find(1);
    EXPECT_EQ(found(), near) << "nobody is fought in a safe area";
    // Lets go of the made-up area before its row goes out of scope.
    controller->StageArea = {};
}

TEST_F(Battle, AHolyThingIsAttackedOnlyByHand) {
    // 14002 is the boar's id, so this row turns it into such a thing. The search and a direct
    // attack order both pass it over, while two taps, one to select and one to attack, are
    // accepted.
    const TestRows rows(HolyThingLowData::HolyThingInfoInfoList, R"([{"TID_ui": 1, "HolyThing_ui": 14002}])");
    const auto relic = bring(boar, {0, 0, -3});
    EXPECT_FALSE(found());
    EXPECT_FALSE(controller->SetTarget(relic, true, false));
    for (int tap = 0; tap < 2; ++tap) EXPECT_TRUE(controller->SetTarget(relic, false, false));
    EXPECT_EQ(hero()->targets.AttackTargetUnit(), relic);
}

// A hidden wolf is still found when there is nothing else, but a visible one 25 units away comes
// before it, although the hidden one is little more than 4 away.
TEST_F(Battle, WhatIsBehindAWallIsTheLastChoice) {
    const auto hidden = bring(wolf, {3, 0, -3});
    wallBefore(hidden);
    EXPECT_EQ(found(), hidden);
    const auto seen = bring(wolf, {0, 0, -25});
    EXPECT_EQ(found(), seen);

    drop<ReqUseSkill>();
    // The targets of a skill are filtered more strictly: the hidden wolf and the unknown id are
    // both left out of the request.
    MClient::UseSkill(1, {hidden->Suid, seen->Suid, 4711}, false, 0);
    frames(1);
    EXPECT_EQ(lastSent<ReqUseSkill>()->TargetSuid, std::vector{seen->Suid});
}

TEST_F(Battle, TheSettingsShapeTheSearch) {
    const auto near = bring(wolf, {0, 0, -7}), second = bring(boar, {4, 0, -7}),
               boss = bring(troll, {0, 0, -10});
    set(Setting::AutoAtkExceptMonster, 0);
    EXPECT_EQ(found(), boss);  // it would join in
    set(Setting::AutoAtkExceptMonster, 1);
    EXPECT_EQ(found(), near);

    const auto other = rival({0, 0, 6});
    // Both sides are needed for a shared fight: the wolf is attacked by the hero and by Bea, and
    // Bea has it as her target. With MannerMode at 0 such a wolf is left to her, and the boar at
    // about 8 units is taken. Once she drops her target, the wolf counts again.
    near->targets.AttackerUnits = {hero()->Suid, other->Suid};
    other->targets.TargetUnitSuid = near->Suid;
    EXPECT_EQ(found(), near);
    set(Setting::MannerMode, 0);
    EXPECT_EQ(found(), second);
    other->targets.TargetUnitSuid = 0;
    EXPECT_EQ(found(), near);
}

TEST_F(Battle, AMonsterThatHasDriftedIsPutBackAndPassedOver) {
    const auto drifted = bring(wolf, {0, 0, -5}), other = bring(wolf, {0, 0, -8});
    // The hero stands at z 30 and the wolf belongs at 25. Shown at 28 it would be the nearest by
    // far, yet the search skips it this time and moves it back to 25.
    drifted->object()->setPosition({0, 0, 28});
    EXPECT_EQ(found(), other);
    EXPECT_LT(away(drifted, {0, 0, 25}), 0.1f);
}

TEST_F(Battle, ItWalksBackWhenItHasStrayedTooFar) {
    bring(wolf, {0, 0, -3});
    set(Setting::AutoAtkComeBackDist, 0);
    NetData::instance()->SetAutoGameMode(true);
    // The starting place is 31 units from the hero at z 30. With the setting at 0 that is too far,
    // so he finds nothing and heads back, although a wolf is 3 units away. With 2 the same
    // distance is accepted.
    NetData::instance()->SetAutoStartCenterPos({0, 0, -1});
    EXPECT_FALSE(found());
    EXPECT_NEAR(hero()->movement.TargetPos.z, -1, 1);
    set(Setting::AutoAtkComeBackDist, 2);
    EXPECT_TRUE(found());
}

// The quest asks for three wolves (14001) and five boars (14002). While both objectives are open,
// the nearer wolf is chosen as usual.
TEST_F(Battle, OpenObjectivesOfQuestsComeBeforeNearerMonsters) {
    const TestRows quests(QuestLowData::QuestInfoList, R"([{"TID_ui": 1, "Objective_ui": 5}])");
    const TestRows objectives(QuestLowData::QuestObjectiveInfoList, R"([
        {"TID_ui": 1, "ObjectiveGroup_ui": 5, "ObjectiveType_ui": 1001, "Monster_j": [14001], "Value_ui": 3},
        {"TID_ui": 2, "ObjectiveGroup_ui": 5, "ObjectiveType_ui": 1101, "Monster_j": [7, 14002], "Value_ui": 5}])");
    const auto quest = QuestStore::instance()->QuestMissionInfos.emplace_back(makeRec<QuestMissionInfo>());
    quest->quest_id = 1;
    quest->quest_complete_dt = UILogic::unsetDate;
    const auto near = bring(wolf, {0, 0, -3}), far = bring(boar, {0, 0, -9});
    EXPECT_EQ(found(), near);
    // Three of three wolves are done, which leaves only the boar wanted, and it is chosen at 9
    // units over the wolf at 3.
    quest->quest_progress_1 = 3;
    EXPECT_EQ(found(), far);
    wallBefore(far);
    EXPECT_EQ(found(), near);
    // The wall has to go first, since a hidden boar would be passed over anyway and the check of
    // the finished quest would prove nothing.
    destroyNow(findObject("Test wall"));
    quest->quest_complete_dt = "2026-01-01 00:00:00";
    EXPECT_EQ(found(), near);
}

TEST_F(Battle, AGuildIsFoughtOnlyWhileItIsHostile) {
    set(Setting::AutoTargetPriority, 4);
    controller->StageArea = StageLowData::StageAreaInfoList.find(14002);
    const auto near = bring(wolf, {0, 0, -3}), other = rival({0, 0, -8});
    const auto alert = GuildStore::instance()->GuildAlertInfos.emplace_back(makeRec<GuildAlertInfo>());
    // Two empty guild names must not count as a match, or players without a guild would be
    // attacked.
    EXPECT_EQ(found(), near);  // neither has a name
    alert->GuildName = other->MyUnitInfo->GuildName = "Crows";
    EXPECT_EQ(found(), other);
    const auto party = PartyStore::instance()->m_PartyInfo = makeRec<PartyInfo>();
    party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = other->MyUnitInfo->Cuid;
    EXPECT_EQ(found(), near) << "nobody fights his party";
    // The party is taken away again so that the raid, which reuses its members, is the only
    // possible reason to spare her.
    PartyStore::instance()->m_PartyInfo = nullptr;
    const auto raid = GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    const auto raiders = raid->sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
    raiders->PartyPlayerInfoList = party->PartyPlayerInfoList;
    EXPECT_EQ(found(), near) << "nor his raid";
    GuildStore::instance()->m_sGuildRaidInfo = nullptr;
    alert->state_type = 1;
    EXPECT_EQ(found(), near);
}

// The teleport has to win over everything that could break its casting: the running fight, a late
// answer to an attack and a skill that is cast by itself.
TEST_F(Battle, TheTeleportOfAQuestEndsAFight) {
    constexpr uint32_t backToTheElder = 25007;
    const auto line = me.saved.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
    line->quest_group = uint32_t(eQuestGroup::Main);
    line->quest_level = 7;
    line->quest_complete_dt = UILogic::unsetDate;
    // The server keeps the original record and the client gets a copy, so that each side changes
    // only its own.
    QuestStore::instance()->AddQuestNormalInfo({makeRec<QuestNormalInfo>(*line)});
    give(practice::kMoney, 100);
    me.hp = me.maxHp = 5000;
    const auto foe = bring(troll, {0, 0, -1});
    controller->SetTarget(foe, true, false);
    untilState(UnitState::Attack);
    MClient::RequestAttackTarget(foe->Suid);  // its answer comes when the casting has begun
    UILogic::ServerQuestTeleport(backToTheElder, {});
    useByItself(cry);  // its turn comes before the casting shows
    until([&] { return me.user().LastStageId == village; });
}

TEST_F(Battle, WhoIsSentSomewhereStaysThere) {
    constexpr uint32_t ringOfStones = 14026;
    const Vec3 place(-1, 0, -18);
    const auto prey = bring(wolf, {0, 0, -1});
    // A second wolf stays near the starting point, so that automatic play has a reason to run back
    // there.
    bring(wolf, {2, 0, -3});
    MClient::SetAutoPlay(true);
    controller->SetTarget(prey, true, false);
    untilState(UnitState::Attack);
    EXPECT_EQ(UILogic::walkTo(ringOfStones), UILogic::Walk::Begins);
    until([&] { return away(hero(), place) < 1; });
    pass(3);
    EXPECT_LT(away(hero(), place), 1);
}

TEST_F(Battle, WhoTurnsAutoOnUnderwayFightsWhereHeWasSent) {
    constexpr uint32_t ringOfStones = 14026;
    const Vec3 place(-1, 0, -18);
    UILogic::walkTo(ringOfStones);
    pass(0.5f);
    // The answer to the button comes half a second late, while he is still walking. The centre of
    // his hunting ground has to become the place he was sent to, not the spot where the button was
    // tapped.
    delay<ReqSetAutoPlay>(0.5);
    tap(findOne<HudBattleButtons>()->AutoButton);
    until([&] { return away(hero(), place) < 1; });
    pass(1);
    EXPECT_TRUE(NetData::instance()->AutoGameMode());
    EXPECT_LT(glm::distance(NetData::instance()->AutoStartCenterPos(), place), 1);
}

TEST_F(Battle, WhoIsSentToAnNpcTalksToHim) {
    const auto npc = gatekeeper({0, 0, -9});
    me.hp = me.maxHp = 5000;
    bring(troll, {0, 0, 1});
    MClient::SetAutoPlay(true);
    untilState(UnitState::Attack);
    tapUnit(npc);
    // This popup is how the gatekeeper's talk shows itself, here and in the tests that follow.
    until([] { return bool(findOne<UITeleportCostPopup>()); });
}

TEST_F(Battle, WhoLooksAtTheMapOnTheWayToAnNpcTalksToHim) {
    tapUnit(gatekeeper({0, 0, -9}));
    const auto map = open<UIWorldMapPanelNew>();
    pass(3);
    // The map must still be open as well: had it closed by itself, the missing popup would say
    // nothing about waiting.
    ASSERT_TRUE(map && !findOne<UITeleportCostPopup>()) << "he waits until it is closed";
    map->Close();
    until([] { return bool(findOne<UITeleportCostPopup>()); });
}

TEST_F(Battle, WhoTurnsToAnNpcLeavesWhatLiesInFront) {
    const auto chat = open<ChattingPanel>();
    HUDPanel::MenuButtonnEvent(true);
    talkTo(*hero(), gatekeeper({0, 0, -9}));
    // The reference to the chat turns false once the panel is gone, so both the panel and the menu
    // have to be closed as soon as the talk is ordered.
    EXPECT_FALSE(chat || HUDPanel::isMenuOpen());
    until([] { return bool(findOne<UITeleportCostPopup>()); });
}

TEST_F(Battle, AnNpcOnTheWayToAQuestIsTalkedTo) {
    const auto npc = gatekeeper({3, 0, -9});
    // The place is filled in before the type, so that it is there when the type makes him set off.
    // It is 30 units away, which leaves him well under way when the NPC is tapped.
    NetData::instance()->SelectQuestTargetPos = Vec3(0);
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
    untilState(UnitState::Move);
    tapUnit(npc);
    until([] { return bool(findOne<UITeleportCostPopup>()); });
}

TEST_F(Battle, WhoDiesOrTurnsAwayNoLongerWantsToTalk) {
    const auto other = gatekeeper({0, 0, -9});
    const auto foe = bring(wolf, {-6, 0, 0});
    const Vec2 stick{160, 150};
    const Vec3 here = hero()->position();
    // Each entry is another way to give up the talk: a touch on the stick, a walk, another NPC, a
    // fight and death. Death has to stay last, because the others need a living hero.
    const Action<> turnsAway[] = {
        [&] { touchDown(1, stick), touchUp(1, stick); }, [&] { UILogic::walkTo(here); },
        [&] { MClient::SetMoveTargetNpcPlayer(here, 14012); },
        [&] { controller->SetTarget(foe, true, false); }, [&] { practice::hurt(me, me, me.hp); }};
    for (const auto& turn : turnsAway) {
        tapUnit(other);
        EXPECT_EQ(hero()->FunctionNPCTargetSuid, other->Suid);
        turn();
        frames(6);
        EXPECT_EQ(hero()->FunctionNPCTargetSuid, 0u);
    }
}

TEST_F(Battle, WhoTeleportsNoLongerWantsToTalk) {
    constexpr uint32_t ringOfStones = 14026;
    const Vec3 place(-1, 0, -18);
    give(practice::kMoney, 50);
    // Puts the NPC 4 units from the place of arrival. The helper adds `me.position` itself, so it
    // is subtracted here. After the teleport he stands close enough that a leftover wish to talk
    // would open the popup.
    tapUnit(gatekeeper(place + Vec3(4, 0, 0) - me.position));
    UILogic::teleportTo(ringOfStones, {});
    until([&] { return away(hero(), place) < 1; });
    pass(3);
    EXPECT_FALSE(findOne<UITeleportCostPopup>());
}

TEST_F(Battle, TheWalkOfAQuestEndsInAHunt) {
    // The wolf stands at z 8, four units beyond the quest's place at z 12. He has to arrive, turn
    // automatic play on by himself and clear the quest's target before he goes for it.
    const auto prey = bring(wolf, {0, 0, -22});
    const auto net = NetData::instance();
    net->SelectQuestTargetPos = {0, 0, 12};
    net->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
    untilState(UnitState::Attack);
    EXPECT_EQ(hero()->targets.AttackTargetUnit(), prey);
    EXPECT_TRUE(net->AutoGameMode());
    EXPECT_EQ(net->SelectQuestTargetType(), eQuestNextStateType::None);
}

}  // namespace
}  // namespace halvard
