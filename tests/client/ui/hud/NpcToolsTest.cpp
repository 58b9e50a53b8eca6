/*
 * Plays through what NPCs offer the hero: the list of citizens that leads to them, portals that
 * propose a journey, and conversations over a quest. The first two groups walk a hero through the
 * field and watch marks and popups as time passes, and the third opens the talk panel on table
 * rows of its own. The portal tests share one question, namely when coming near counts as an
 * arrival. They set passing by, fighting, open pages, talks and reconnects against a plain
 * approach.
 */
#include "client/data/UnitLookups.h"
#include "client/data/tables/NpcLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/services/SettingPanelFunction.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/UIMemoryPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/hero/MoveRequests.h"
#include "engine/ui/Label.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/server/features/Quests.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using NpcTools = HudFieldTest;

TEST_F(NpcTools, TheListLeadsToTheNpcs) {
    const auto list = part<HUDNpcCitizenPanel>();
    appeared(me.stage->spawn(eUnitType::Npc, 14017, {-4, 0, 27}));
    walkTo({0, 0, 16});
    until([&] { return away(hero(), {0, 0, 16}) < 1; });
    tap(part<HudZone>()->NpcCitizenButton);
    EXPECT_TRUE(shows(list, "To the village") && shows(list, "To the cave"));
    const auto rows = list->NpcInfoList->GetItemList<HUDNpcCitizenItem>();
    ASSERT_EQ(rows.size(), 2u);
    const auto marked = [&] {
        return std::pair(rows[0]->SelectObject->activeSelf(), rows[1]->SelectObject->activeSelf());
    };
    // A tap on the ground replaces the way to the NPC, so the mark of the row has to go with it.
    tap(rows[0]->object());
    tapWorld({0, 0, 17});
    EXPECT_EQ(marked(), std::pair(false, false));

    bring(wolf, {0, 0, -1.5f});
    MClient::SetAutoPlay(true);
    untilState(UnitState::Attack);
    // The move request is held up for 0.6 seconds and the check comes after 0.5, so the row must
    // be marked before the request is through, even though the hero was fighting when it was
    // tapped.
    delay<ReqSetMoveTarget>(0.6);
    tap(rows[1]->object());
    pass(0.5f);
    EXPECT_EQ(marked(), std::pair(false, true));
    until([&] { return away(hero(), {-3, 0, 28}) < 1; });
    // The mark outlasts the walk only briefly: it goes once the hero has arrived.
    until([&] { return marked() == std::pair(false, false); });
}

TEST_F(NpcTools, TheListFollowsTheLanguage) {
    gallery::loadBuiltTables();
    const auto list = part<HUDNpcCitizenPanel>();
    tap(part<HudZone>()->NpcCitizenButton);
    // A wrong text is planted first, so that only a real rewrite of the rows can bring the right
    // one back.
    list->NpcInfoList->GetItemList<HUDNpcCitizenItem>().at(0)->NpcNameLabel->setText("stale");
    ASSERT_TRUE(SettingPanelFunction::changeLanguage(LowDataMgr::LocaleLanguage));
    EXPECT_TRUE(shows(list, "To the village"));
}

// The row stays marked until the hero is so near.
TEST_F(NpcTools, EachWayOfTheListEndsBesideItsNpc) {
    constexpr float near = 3;
    for (const auto spawn : StageLowData::SpawnInfoInfoList.rows()) {
        const bool isNpc = eUnitType(spawn->UnitType) == eUnitType::Npc;
        const auto npc = isNpc ? LowDataMgr::GetNpcInfoInfo(spawn->UnitID) : nullptr;
        const auto point = npc ? UILogic::teleportPointOf(npc->TeleportID) : nullptr;
        // Spawns that are no NPCs, and NPCs without a teleport point, have no way to measure and
        // are passed over.
        if (!point) continue;
        const Vec3 way = UILogic::positionOf(*point) - practice::placeIn(spawn->SpawnPointList);
        EXPECT_LT(glm::length(way), near) << GetLocale(npc->NpcName);
    }
}

TEST_F(NpcTools, APortalOffersItsJourneyOnceToWhoComesNear) {
    const Vec3 start = hero()->position(), portal = start + Vec3(0, 0, -6);
    appeared(me.stage->spawn(eUnitType::Npc, 14017, portal));
    const auto offer = [] { return findOne<UITeleportCostPopup>(); };
    // Waits until the hero stands still and then 0.6 seconds more, which gives the offer time to
    // appear, or to fail to.
    const auto arriveAt = [&](Vec3 place) {
        walkTo(place);
        untilState(UnitState::Idle);
        pass(0.6f);
    };
    arriveAt(portal + Vec3(0, 0, 2));
    ASSERT_TRUE(offer());
    offer()->Close();
    // This spot is about 1.4 from the portal and the last one was 2, so the hero has never left
    // its surroundings and is not asked again.
    arriveAt(portal + Vec3(1, 0, 1));
    EXPECT_FALSE(offer());
    // Going back to the start, 6 away from the portal, makes the next approach count as a new one.
    arriveAt(start);
    arriveAt(portal + Vec3(0, 0, 2));
    EXPECT_TRUE(offer());
    // This time the offer is left open, and walking off has to close it.
    arriveAt(start);
    EXPECT_FALSE(offer());
}

TEST_F(NpcTools, APortalWaitsUntilNoPageIsOpen) {
    const auto offer = [] { return findOne<UITeleportCostPopup>(); };
    // Three pages are open at once. The loop closes them one by one and checks before each
    // closing, so even the last one left must hold the offer back.
    const Ref<UIBasePanel> pages[] = {open<UIShopPanel>(), open<CharacterInfoPanel>(), open<UIMemoryPanel>()};
    appeared(me.stage->spawn(eUnitType::Npc, 14017, hero()->position() + Vec3(0, 0, -4)));
    walkTo(hero()->position() + Vec3(0, 0, -2));
    pass(3);
    for (const auto& page : pages) {
        pass(2);
        EXPECT_FALSE(offer());
        page->Close();
    }
    // The hero has not moved since, so the offer is only put off by the pages and not lost.
    until([&] { return bool(offer()); });
}

TEST_F(NpcTools, APortalLetsPassersByGo) {
    const Vec3 start = hero()->position();
    appeared(me.stage->spawn(eUnitType::Npc, 14017, start + Vec3(1, 0, -6)));
    // Looks for an offer in each frame of the walk, because one that opened and closed again would
    // escape a single check at the end.
    const auto walksOn = [&](float to) {
        for (; away(hero(), start) < to; frames(1)) ASSERT_FALSE(findOne<UITeleportCostPopup>());
    };
    walkTo(start + Vec3(0, 0, -12));
    // The portal lies 6 ahead and 1 to the side, so the hero is about level with it when this
    // returns.
    walksOn(6);
    controller->keepWalk();
    // The walk is interrupted right beside the portal by a skill that does not exist, hence the
    // expected log line. The hero must go on walking without being taken for someone who has
    // arrived.
    hero()->UseSkillTid = 0;
    expectLog("SkillInfoInfo is not found");
    hero()->ChangeState(UnitState::Skill);
    walksOn(11);
}

TEST_F(NpcTools, APortalLetsPassOnWhoeverGoesForAFoe) {
    const Vec3 start = hero()->position();
    appeared(me.stage->spawn(eUnitType::Npc, 14017, start + Vec3(1, 0, -6)));
    // The wolf stands 14 ahead and the portal 6, so the way to the foe leads past the portal. The
    // loop ends at 11, well beyond it.
    controller->SetTarget(bring(wolf, {0, 0, -14}), true, false);
    while (away(hero(), start) < 11) {
        frames(1);
        ASSERT_FALSE(findOne<UITeleportCostPopup>());
    }
}

TEST_F(NpcTools, APortalLetsWhoeverHeHasComeForSpeakFirst) {
    // The other NPC stands 2 behind the portal and 1 to the side, so whoever walks up to him also
    // comes near the portal.
    const Vec3 portal = hero()->position() + Vec3(0, 0, -9);
    appeared(me.stage->spawn(eUnitType::Npc, 14017, portal));
    tapUnit(appeared(me.stage->spawn(eUnitType::Npc, 25011, portal + Vec3(1, 0, -2))));
    untilState(UnitState::Move);
    untilState(UnitState::Idle);
    hero()->EnemySearchDelay = Time::now() + 1;  // until then he says nothing
    // The hero keeps the target's id until he has dealt with that NPC, and until then the portal
    // must stay silent.
    for (; hero()->FunctionNPCTargetSuid; frames(1)) ASSERT_FALSE(findOne<UITeleportCostPopup>());
}

TEST_F(NpcTools, APortalThatWasSpokenToDoesNotAskAgain) {
    const auto offer = [] { return findOne<UITeleportCostPopup>(); };
    // Tried from close by and from farther off. The second portal is placed from wherever the hero
    // stands after the first round.
    for (const float distance : {4.8f, 9.f}) {
        const Vec3 portal = hero()->position() + Vec3(0, 0, -distance);
        tapUnit(appeared(me.stage->spawn(eUnitType::Npc, 14017, portal)));
        until([&] { return bool(offer()); });
        EXPECT_LT(away(hero(), portal), npcEarshot);
        offer()->Close();
        // Stepping closer after the talk, to 1.5 from the portal, must not pass for a new arrival.
        walkTo(portal + Vec3(0, 0, 1.5f));
        pass(3);
        EXPECT_FALSE(offer()) << distance;
    }
}

TEST_F(NpcTools, WhoStandsAtAPortalIsNotAskedAnewAfterAReconnect) {
    const auto offer = [] { return findOne<UITeleportCostPopup>(); };
    tapUnit(appeared(me.stage->spawn(eUnitType::Npc, 14017, hero()->position() + Vec3(0, 0, -2.5f))));
    ASSERT_TRUE(offer());
    offer()->Close();
    pass(3);
    // The refresh must not wipe out the memory that this portal has already been answered.
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    pass(3);
    EXPECT_FALSE(offer());
}

// Sets up one quest whose rows are linked by number: quest 1 names objective 5, and objective 5
// names NPC 14012 and talk 7. A test then only adds the lines of group 7, or leaves them out.
struct NpcTalk : PlayTest {
    const TestRows quests{
        QuestLowData::QuestInfoList,
        R"([{"TID_ui": 1, "QuestType_b": 1, "QuestGroup_ui": 1, "QuestNo_ui": 1, "Objective_ui": 5}])"};
    const TestRows objectives{
        QuestLowData::QuestObjectiveInfoList,
        R"([{"TID_ui": 5, "ObjectiveGroup_ui": 5, "ObjectiveType_ui": 2, "NPC_ui": 14012, "Value_ui": 1, "TalkDirect_ui": 7}])"};
    // Gets a word for each call of the callback, so a second call would show up as "yes yes ".
    std::string heard;

    // The reference that comes back is empty if the panel has closed itself while opening.
    Ref<UINpcTalkPanel> talk() {
        QuestStore::instance()->QuestNormalInfos = {practice::questLine(1, 1)};
        const Action<bool> hear = [this](bool hasTalked) { heard += hasTalked ? "yes " : "no "; };
        return open<UINpcTalkPanel>({uint32_t(14012), hear});
    }
};

TEST_F(NpcTalk, EachLineHasItsSpeaker) {
    const TestRows lines(QuestLowData::DirectInfoList, R"([
        {"TID_ui": 1, "DirectGroup_ui": 7, "Name_ui": 91220007, "Speech_ui": 91220004, "PlaySkip_b": 1},
        {"TID_ui": 2, "DirectGroup_ui": 7, "Name_ui": 91220008, "Speech_ui": 91220005}])");
    const auto panel = talk();
    EXPECT_EQ(panel->NpcNameLabel->text(), "Party");
    EXPECT_FALSE(panel->SkipButton->activeSelf());
    EXPECT_TRUE(UIMgr::IsNotOpenSleepPanel());
    tap(panel->NextButton);
    // After both taps the talk has moved on by one line, to the second speaker, and nothing has
    // been reported yet.
    tap(panel->NextSprite);
    EXPECT_EQ(panel->NpcNameLabel->text(), "Raid");
    EXPECT_EQ(heard, "");
    pass(0.5f);
    // Leaving by the back key on the last line still counts as having talked, and is reported
    // once.
    UIMgr::Prev();
    EXPECT_EQ(heard, "yes ");
    EXPECT_FALSE(panel);
}

// With no lines the panel does not stay open, yet the callback must still run, or the caller would
// wait for an answer.
TEST_F(NpcTalk, WithoutLinesHasNotTakenPlace) {
    const TestRows lines(QuestLowData::DirectInfoList, "[]");
    EXPECT_FALSE(talk());
    EXPECT_EQ(heard, "no ");
}

}  // namespace
}  // namespace halvard
