// Back into the world after the line has broken. What the server has sent meanwhile comes with the login.

#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/GuildRaidRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/dungeons/InfinityTower.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/quests.h"
#include "client/net/protocol/server.h"
#include "client/net/protocol/stage.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/quests/UIQuestSelectPopup.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/ui/tutorial/UITutorialPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/UseItemRequests.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Quests.h"
#include "tests/client/world/FieldTest.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

// Sets the scene for breaks of the line, at level 30 and with a login service. cutConnection()
// ends the session, so the client signs in again at once. interruptLine() lets the session resume
// after some seconds, and the client picks its own moment for the new login. breakLine() holds the
// line down until it is called with false. So a test calls untilBack() directly after a cut, but
// untilSignIn() first after an interruption, because untilBack() returns immediately while no
// sign-in has begun.
struct Reconnecting : FieldTest {
    static constexpr uint32_t potion = 901000001;

    Reconnecting() : FieldTest(meadow, kEmptyWorld, 30) {
        serveLogin();
        // Leaves time between a request and its answer in which the line can break.
        play->lag = 0.2f;
    }
    void untilBack() {
        until([] { return !UILogic::IsReconnectTrying(); });
    }
    void untilSignIn() {
        until([] { return UILogic::IsReconnectTrying(); });
    }
    // The indicator can be there and yet be transparent, which UIMgr::IsShowIndicator() does not
    // tell; hence the look at its alpha.
    static bool isNoticed() {
        const auto sign = findOne<IndicatorPanel>();
        return sign && sign->BgSprite->alpha() > 0.01f;
    }
    Ref<Unit> fight() {
        const auto prey = bring(wolf, {0, 0, -1.5f});
        // So much health that the wolf outlives the test and the fight does not end by itself.
        onServer(prey).hp = onServer(prey).maxHp = 1'000'000;
        controller->SetTarget(prey, true, false);
        untilState(UnitState::Attack);
        return prey;
    }
    void foundRaid() {
        practice::Guild& oak = practice::foundGuild(server, "Oak");
        practice::admit(oak, me);
        // The guild was founded on the server alone; the client learns of it from the new login,
        // and only then can it ask for the raid.
        cutConnection();
        untilBack();
        MClient::GuildRaidCreate(oak.gsn());
        until([] { return bool(GuildStore::instance()->m_sGuildRaidInfo); });
    }
    void drink(UILogic::Wait wait) {
        // Keeps the answer on its way while the two frames send the request out, so that a break
        // right afterwards loses the answer. The kind of wait then decides how urgent the sign-in
        // is.
        delay<ReqUseItem>(0.2);
        MClient::UseItem({.ItemId = potion}, UILogic::replyTo([](bool) {}, wait));
        frames(2);
    }
};

TEST_F(Reconnecting, FollowsTheCharacterToAnotherStage) {
    open<UIMailPanel>();
    cutConnection();
    // Changed behind the client's back during the cut, so the login names another stage than the
    // one on the screen.
    me.user().LastStageId = cave;
    untilBack();
    EXPECT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::InGame) << "the page has gone";
    EXPECT_EQ(engine.activeScene().name, "Cave");
    pass(1);
    EXPECT_TRUE(hero()->Usable());
    EXPECT_FALSE(UIMgr::IsShowIndicator() || UIMgr::IsShowLoading());
}

TEST_F(Reconnecting, ALevelGainedBehindAPageIsAnnouncedAfterwards) {
    open<UIMailPanel>();
    // Enough for level 31, from 30. The open page holds the announcement back, and the cut has to
    // keep it until the sign-in is over.
    me.gainExp(ExpLowData::ExpInfoList.find(31)->TotalExp);
    pass(1);
    cutConnection();
    for (; UILogic::IsReconnectTrying(); frames(1)) ASSERT_FALSE(findOne<LevelUpPanel>());
    until([] { return bool(findOne<LevelUpPanel>()); });
}

TEST_F(Reconnecting, ThePagesCurrenciesGoWithIt) {
    open<UIShopPanel>();
    const auto strip = findOne<HUDPanel_SubMoney>();
    EXPECT_FALSE(strip->SimpleList->GetItemList<Component>().empty());
    cutConnection();
    until([] { return !findOne<UIShopPanel>(); });
    EXPECT_TRUE(strip->SimpleList->GetItemList<Component>().empty());
}

TEST_F(Reconnecting, APortalAsksAfterwards) {
    const Vec3 portal = me.position + Vec3(0, 0, -9);
    appeared(me.stage->spawn(eUnitType::Npc, 14017, portal));
    walkTo(portal);
    // Near enough that the portal would ask in a moment; the cut comes first, and the question
    // must not appear amid the sign-in.
    until([&] { return away(hero(), portal) < 2.5f; });
    cutConnection();
    for (; UILogic::IsReconnectTrying(); frames(1)) ASSERT_FALSE(findOne<UITeleportCostPopup>());
    pass(1);
    walkTo(portal);
    until([] { return bool(findOne<UITeleportCostPopup>()); });
}

TEST_F(Reconnecting, WhoComesToAPortalAfterACutIsAskedFirst) {
    appeared(me.stage->spawn(eUnitType::Npc, 14017, me.position + Vec3(0, 0, -22)));
    // A tap puts the sign-in after a short break off for some seconds, which gives him time to
    // reach the portal. The question must then still be open 5 seconds later, not swept away by a
    // login.
    tapWorld(me.position);
    interruptLine(0.1f);
    walkTo(me.position + Vec3(0, 0, -20));
    until([] { return bool(findOne<UITeleportCostPopup>()); });
    pass(5);
    EXPECT_TRUE(findOne<UITeleportCostPopup>());
}

TEST_F(Reconnecting, BringsBackTheUnitsAndTheAutomaticBattle) {
    const practice::Unit& far = spawn(wolf, {16, 0, -52});
    appeared(far);
    MClient::SetAutoPlay(true);
    cutConnection();
    untilBack();
    EXPECT_TRUE(appeared(far));
    EXPECT_TRUE(hero()->Usable());
    EXPECT_TRUE(NetData::instance()->AutoGameMode());
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Reconnecting, TheAutomaticBattleKeepsItsCentre) {
    // Eight units from the hero, so that a centre which was set anew at his own place after the
    // sign-in would be noticed. It is set two frames after the battle has begun, which chooses a
    // centre itself.
    const Vec3 center = hero()->position() + Vec3(0, 0, -8);
    MClient::SetAutoPlay(true);
    frames(2);
    NetData::instance()->SetAutoStartCenterPos(center);
    cutConnection();
    untilBack();
    pass(0.5f);
    EXPECT_EQ(NetData::instance()->AutoStartCenterPos(), center);
}

TEST_F(Reconnecting, WhoTeleportsForAQuestHuntsWhereHeArrives) {
    // Leaves the marks of a journey for a quest in the client and lets the server move him. The
    // hunt has to begin on arrival, although the line breaks on the way.
    const auto travel = [&](uint32_t stage) {
        const auto net = NetData::instance();
        net->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
        net->SelectQuestTargetPos = practice::startOf(stage);
        net->QuestTeleport = true;
        me.teleport(stage, practice::startOf(stage));
    };
    const auto hunts = [] { return NetData::instance()->AutoGameMode(); };
    // The line is down before the teleport, so its news gets lost and the login alone tells of the
    // cave.
    play->breakLine(true);
    travel(cave);
    cutConnection();
    play->breakLine(false);
    untilBack();
    EXPECT_EQ(engine.activeScene().name, "Cave");
    until(hunts);

    // Switched off again, or the next wait for the hunt would be met by the first one.
    MClient::SetAutoPlay(false);
    travel(meadow);
    until([] { return UIMgr::IsShowLoading(); });
    interruptLine(0.2f);
    untilSignIn();
    untilBack();
    until(hunts);
}

TEST_F(Reconnecting, WhoWalksToAQuestsPlaceWalksOn) {
    const auto setGoal = [&] {
        NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
        NetData::instance()->SelectQuestTargetPos = me.position + Vec3(0, 0, -12);
    };
    setGoal();
    // With this mark the goal may belong to another stage, so after the login he must not walk to
    // the same coordinates here. Without it, in the second half, he walks on and begins to hunt on
    // arrival.
    NetData::instance()->QuestTeleport = true;
    cutConnection();
    untilBack();
    pass(1);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Idle) << "the place may be on another stage";

    setGoal();
    untilState(UnitState::Move);
    cutConnection();
    untilBack();
    until([] { return NetData::instance()->AutoGameMode(); });
}

TEST_F(Reconnecting, EndsTheAutomaticBattleInTheVillage) {
    MClient::SetAutoPlay(true);
    frames(1);
    cutConnection();
    me.user().LastStageId = village;
    untilBack();
    pass(1);
    EXPECT_FALSE(NetData::instance()->AutoGameMode());
}

TEST_F(Reconnecting, TheHeroRestsMeanwhile) {
    fight();
    MClient::SetAutoPlay(true);
    frames(1);
    cutConnection();
    // Counts from the cut to the new login: a hero who went on fighting would send checks of his
    // target in this time.
    sent.clear();
    until([&] { return bool(lastSent<ReqCharacterLogin>()); });
    EXPECT_EQ(countSent<ReqCheckAttackTarget>(), 0u);
    untilBack();
}

TEST_F(Reconnecting, KeepsTheLinesOfTheChatAndWhoIsWrittenTo) {
    ChatStore::instance()->AddSystemChatting("from before");
    // The entry itself is kept, not its text, so a new line with the same words would not pass for
    // the old one.
    const auto line = ChatStore::instance()->ChatInfos.front();
    open<ChattingPanel>()->TargetTalk("Bea");
    cutConnection();
    untilBack();
    EXPECT_TRUE(std::ranges::count(ChatStore::instance()->ChatInfos, line));
    const auto writer = open<ChattingPanel>()->Writer;
    EXPECT_EQ(writer->ChannelLabel->text(), "Whisper");
    EXPECT_EQ(writer->TargetNicknameInput->value(), "Bea");
}

TEST_F(Reconnecting, KeepsSettingsThatTheServerHasMissed) {
    set(Setting::ScanMonster, 2);
    set(Setting::DropItemLimitEtc, 0);
    ServerSaveConfigLogic::SettingPanelSaveServerData();
    // Two frames send the first values, 2 and 0, before the line goes down. The later 3 and 1 get
    // lost, and the login brings the old ones back.
    frames(2);
    play->breakLine(true);
    set(Setting::ScanMonster, 3);
    set(Setting::DropItemLimitEtc, 1);
    ServerSaveConfigLogic::SettingPanelSaveServerData();
    cutConnection();
    play->breakLine(false);
    untilBack();
    // A second login reads the settings from the server, which shows that the client has sent the
    // lost values again and not merely kept them.
    logIn();
    EXPECT_EQ(get(Setting::ScanMonster), 3);
    EXPECT_EQ(get(Setting::DropItemLimitEtc), 1);
}

TEST_F(Reconnecting, SleepModeGoesOnInSilence) {
    const auto night = open<SleepModePanel>();
    fire(UpdateAreaPoint, 7u);
    cutConnection();
    // Looks at the sound in each frame for 15 seconds, since a return to the sounds of the game
    // for one moment in the sign-in would already be heard.
    for (const double end = Time::now() + 15; Time::now() < end;) {
        frames(1);
        ASSERT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::Direction);
    }
    ASSERT_TRUE(night && !UILogic::IsReconnectTrying());
    EXPECT_EQ(night->DungeonCoinLabel->text(), "7");
    EXPECT_EQ(UIMgr::HUDPanel()->get<Panel>()->alpha(), 0);
    night->Close();
    frames(1);
    EXPECT_EQ(SoundMgr::CurrentSoundLayer(), eSoundLayer::InGame);
}

TEST_F(Reconnecting, WhoIsInAPartyIsNotToldOfItAgain) {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::WARRIOR);
    // Both requests are handed straight to the server, so the party exists there without the
    // client having opened a screen. The login brings it, but without the message for a new
    // member.
    bea.client->receive(ReqInvitationCreateParty{.strTargetNickName = me.name});
    me.client->receive(ReqInvitationCreatePartyAccept());
    cutConnection();
    untilBack();
    EXPECT_TRUE(PartyStore::instance()->m_PartyInfo);
    EXPECT_FALSE(findBy(ChatStore::instance()->ChatInfos, &ChatInfo::Msg, "You've joined a party."));
}

TEST_F(Reconnecting, TheFirstQuestOpensOnlyOnce) {
    const auto line = me.saved.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
    line->quest_group = line->quest_level = 1;
    line->quest_complete_dt = UILogic::unsetDate;
    for (int i = 0; i < 2; ++i) {  // the first speech is cut off
        cutConnection();
        untilBack();
        ASSERT_TRUE(findOne<UIQuestDirectPanel>());
    }
    // Only the skipped speech counts as seen. The two cuts before it left it unfinished, so it
    // opened again each time.
    tap(findOne<UIQuestDirectPanel>()->SkipButton);
    cutConnection();
    untilBack();
    EXPECT_FALSE(findOne<UIQuestDirectPanel>());
}

TEST_F(Reconnecting, AfterATalkTheNextQuestIsStillOffered) {
    me.saved.listQuestNormalInfo = {practice::questLine(1, 5, 1)};
    cutConnection();
    until([] { return bool(findOne<UIQuestSelectPopup>()); });
    tap(findOne<UIQuestSelectPopup>()->CompleteButton);
    until([] { return bool(findOne<UIItemPopupPanel>()); });
    findOne<UIItemPopupPanel>()->Close();
    // Cuts the line between the reward and the offer of the next quest; the offer has to be made
    // from what the login brings.
    cutConnection();
    untilBack();
    until([] { return bool(findOne<UIQuestSelectPopup>()); });
}

TEST_F(Reconnecting, WhoTapsWhileTheLineIsBrokenIsTold) {
    fight();
    play->breakLine(true);
    pass(1);
    // The fight keeps sending while the line is down. Such requests fail without a word, whereas
    // the tap afterwards is the player's own and gets the message.
    EXPECT_EQ(refusal(), "") << "by what the client does by itself";
    tapWorld(me.position + Vec3(2, 0, 0));
    EXPECT_EQ(refusal(), "The connection was interrupted.");
}

TEST_F(Reconnecting, AResumedSessionSignsInForWhatItHasMissed) {
    give(potion, 3);
    drink(UILogic::Wait::Silent);
    interruptLine(1);
    untilSignIn();
    untilBack();
    // The server has taken one of 3 potions, but the answer is lost. The client can know of the 2
    // only from the sign-in.
    EXPECT_EQ(me.count(potion), 2u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), 2u);
}

TEST_F(Reconnecting, WhoHasLostNoAnswerHardlyNoticesTheSignIn) {
    const Vec3 facing(0, 70, 0);
    // An unusual direction, so that a hero who was made anew in the sign-in would betray himself
    // by looking elsewhere.
    hero()->object()->setEuler(facing);
    interruptLine(1);
    untilSignIn();
    const double begin = Time::now();
    for (; UILogic::IsReconnectTrying(); frames(1)) {
        ASSERT_TRUE(hero() && hero()->body.Model());
        EXPECT_FALSE(isNoticed());
    }
    EXPECT_LT(Time::now() - begin, 2.5);
    EXPECT_TRUE(hero()->Usable());
    EXPECT_NEAR(hero()->object()->euler().y, facing.y, 1);
}

TEST_F(Reconnecting, AsksForNoSilentUnitsMeanwhile) {
    const auto other = bring(wolf, {0, 0, -20});
    interruptLine(1);
    untilSignIn();
    // Stretches the sign-in beyond the limit for silent units: 58 seconds of silence and 3 more
    // make 61. The client must not ask after the wolf while it could get no answer.
    delay<ReqEnterStage>(3);
    other->LatestTimeToReceivePacket = Time::now() - 58;  // so a minute once it is connected
    sent.clear();
    untilBack();
    EXPECT_EQ(countSent<ReqCheckValidUnit>(), 0u);
}

TEST_F(Reconnecting, WhoTouchesTheScreenAmidTheSignInIsTold) {
    interruptLine(1);
    untilSignIn();
    pass(0.2f);
    // Untouched, the sign-in stays out of sight; a touch that cannot be obeyed has to bring up the
    // sign that explains it.
    tapWorld(me.position);
    EXPECT_TRUE(isNoticed());
    untilBack();
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Reconnecting, AWaitThatOutlastsTheSignInShowsItsSignWhenTouched) {
    interruptLine(1);
    untilSignIn();
    pass(0.2f);
    // Keeps an indicator of its own up until the end of the test. It must neither become visible
    // when the sign-in is over nor be lost with it.
    const UIMgr::ShownIndicator answer;
    untilBack();
    EXPECT_FALSE(isNoticed());
    tapWorld(me.position);
    EXPECT_TRUE(isNoticed());
}

TEST_F(Reconnecting, WhatIsOpenStaysOpenForAsLongAsThePlayerLikes) {
    const auto page = open<UIMailPanel>();
    interruptLine(1);
    // Longer than the minute after which a vain reconnect gives up: waiting for the player to
    // close a page does not count as one.
    pass(70);
    ASSERT_TRUE(page);
    page->Close();
    pass(2);
    EXPECT_FALSE(UILogic::IsReconnectTrying()) << "for he may tap again";
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, WhoWalksOnWhileTheServerChecksHimIsNotStopped) {
    walkTo({0, 0, 28});
    frames(1);
    interruptLine(1);  // the server does not hear that he has arrived
    until([&] { return countSent<ReqCheckAttackTarget>() > 0; });
    // He sets out again while the answer to the check is on its way. That answer speaks of an
    // older state and must not stop the new walk.
    walkTo({0, 0, 5});
    pass(0.5f);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
}

TEST_F(Reconnecting, AWalkThatATapBeganEndsFirst) {
    const auto page = open<UIMailPanel>();
    interruptLine(1);
    // The page has held the sign-in back for over a minute, so it is due when the page closes. The
    // walk that begins then still goes first.
    pass(61);
    page->Close();
    const Vec3 goal(0, 0, 5);
    walkTo(goal);
    untilState(UnitState::Move);
    untilState(UnitState::Idle);
    EXPECT_LT(away(hero(), goal), 1);
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, TheWayToAnNpcIsWalkedToItsEnd) {
    const auto npc = appeared(me.stage->spawn(eUnitType::Npc, 14017, me.position + Vec3(0, 0, 20)));
    const auto page = open<UIMailPanel>();
    interruptLine(1);
    pass(61);
    page->Close();
    walkToTalk(*hero(), *npc);
    // FunctionNPCTargetSuid is set while he is on his way to talk. The loop watches each frame
    // until it is cleared, and no sign-in may fall into it.
    for (; hero()->FunctionNPCTargetSuid; frames(1)) ASSERT_FALSE(UILogic::IsReconnectTrying());
    EXPECT_LT(away(hero(), npc->position()), npcEarshot);
}

TEST_F(Reconnecting, WhoArrivesWhereAQuestLeadsDoesThereWhatItAsksFor) {
    const auto page = open<UIMailPanel>();
    interruptLine(1);
    pass(61);
    // The goal is set while the page is open, so the walk and the overdue sign-in become possible
    // at the same moment.
    NetData::instance()->SelectQuestTargetPos = {0, 0, 12};
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::MonterKill);
    page->Close();
    until([] { return NetData::instance()->AutoGameMode(); });
}

TEST_F(Reconnecting, WhoFindsNobodyWhereAQuestLeadsSignsInSoon) {
    interruptLine(1);
    // He stands at the goal already and nobody is there to talk to. The quest may hold the sign-in
    // back for a while, here 9 seconds, but not for good.
    NetData::instance()->SelectQuestTargetPos = me.position;
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::NpcTalk);
    pass(9);
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, AFewSecondsWithoutATouchAreEnough) {
    interruptLine(1);
    // A tap every 2 seconds, 10 seconds in all: each one starts the wait anew. Only when the taps
    // stop does the sign-in come.
    for (int i = 0; i < 5; ++i) {
        tapWorld(me.position + Vec3(0, 0, 1));
        pass(2);
        EXPECT_FALSE(UILogic::IsReconnectTrying());
    }
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, AServerThatHasForgottenTheSessionNeedsNoTimeToNotice) {
    open<UIMailPanel>();
    interruptLine(30);
    pass(0.5f);
    cutConnection();
    const double begin = Time::now();
    untilBack();
    // Neither the open page nor the 30 seconds of the interruption may delay it, because a session
    // that is gone cannot be resumed.
    EXPECT_LT(Time::now() - begin, 3);
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(Reconnecting, ABreakAmidTheSignInPutsItOff) {
    bool isOffline = false;
    play->onWebCall = [&](const WebQuery&, WebAnswer& answer) {
        // While offline the login service fails too, not only the game's connection. The log is
        // expected here because only some of the moments make a call.
        if (!isOffline) return;
        answer = {.networkError = true};
        expectLog("has failed");
    };
    // Seconds after the sign-in has begun, each meant to hit another of its steps, with the stage
    // that the login will name. One case changes the stage, so loading is hit as well.
    const std::pair<float, uint32_t> cases[] = {
        {0.6f, meadow}, {1.3f, meadow}, {2, meadow}, {2.3f, cave}, {2.6f, meadow}};
    for (const auto& [moment, stage] : cases) {
        interruptLine(1);
        untilSignIn();
        me.user().LastStageId = stage;
        pass(moment);
        play->breakLine(isOffline = true);
        pass(5);
        // At an early moment there may be no connection yet, and then there is nothing to cut.
        if (me.client) cutConnection();
        pass(5);
        play->breakLine(isOffline = false);
        // The break lasts 10 seconds. The client must still be trying and must not take the
        // half-finished login for a success.
        EXPECT_TRUE(UILogic::IsReconnectTrying()) << moment;
        untilBack();
        pass(1);
        EXPECT_TRUE(me.stage->tid == stage && hero() && hero()->Usable()) << moment;
    }
}

TEST_F(Reconnecting, WhoPutsThePhoneAwayAmidTheSignInGoesOnAfterwards) {
    interruptLine(1);
    untilSignIn();
    until([&] { return bool(me.client); });
    me.client->close();
    // One single frame of 70 seconds, as after a pause of the program. It is longer than the
    // minute allowed for a reconnect, yet the time away must not use that minute up.
    frames(1, 70);
    untilBack();
    EXPECT_TRUE(hero()->Usable());

    interruptLine(1);
    untilSignIn();
    me.user().LastStageId = cave;
    // The second pause falls later, when the other stage has been loaded but the sign-in is not
    // finished.
    until([&] {
        return engine.activeScene().name == "Cave" && !SceneManagerCustom::instance()->IsChangingScene();
    });
    frames(1, 70);
    untilBack();
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(Reconnecting, ABreakAmidTheWayBackPutsThatOff) {
    cutConnection();
    sent.clear();
    // The login has gone through and only the way into the stage is missing, so the second cut
    // hits the last part.
    until([&] { return bool(lastSent<ReqEnterStage>()); });
    cutConnection();
    untilBack();
    EXPECT_TRUE(me.stage && hero()->Usable());
}

TEST_F(Reconnecting, NoServerKeepsThePlayerForMuchLongerThanAMinute) {
    std::string fault;  // of the login service
    // Lets calls fail whose address ends with the chosen text; an empty text lets all of them
    // through.
    play->onWebCall = [&](const WebQuery& query, WebAnswer& answer) {
        if (!fault.empty() && query.address.ends_with(fault)) answer = {.networkError = true};
    };
    const auto isOnline = [&] { return !server.clients().empty(); };
    // Each fault is applied again before every frame, so that no new attempt slips through.
    // Dropped requests therefore pile up in mishaps, which has to be emptied before the next round
    // logs in.
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"silent at the end", [&] { drop<ReqLoadingComplete>(); }},
        {"silent at the stage", [&] { drop<ReqEnterStage>(); }},
        {"silent at the login", [&] { drop<ReqCharacterLogin>(); }},
        {"closes each connection",
         [&] {
             if (isOnline()) server.clients().back()->close();
         }},
        {"closes it after each login",
         [&] {
             // Here each login succeeds and the connection ends right after it. The minute must go
             // on counting over these short successes, or the client would try for ever.
             if (isOnline() && !UILogic::IsReconnectTrying()) server.clients().back()->close();
         }},
        {"lists no servers", [&] { fault = "/serverlist"; }},
        {"lets nobody in", [&] { fault = "/game/login"; }}};
    expectLog("/serverlist has failed");
    expectLog("/game/login has failed");
    for (const auto& [name, befall] : faults) {
        SCOPED_TRACE(name);
        expectLog("The connection was interrupted.");
        logIn();
        loadScene();
        cutConnection();
        const double begin = Time::now();
        // Runs until the client asks the player, for 90 seconds at most. The question has to come
        // between 60 and 75 seconds, whatever the fault.
        for (; question().empty() && Time::now() < begin + 90; frames(1, 0.05f)) befall();
        EXPECT_GT(Time::now(), begin + 60);
        EXPECT_LT(Time::now(), begin + 75);
        EXPECT_FALSE(UILogic::IsReconnectTrying() || UIMgr::IsShowIndicator());
        EXPECT_FALSE(MClient::isConnect()) << "its end would begin another reconnect";
        confirm();
        server.mishaps.clear();
        fault.clear();
        pass(1);
    }
}

TEST_F(Reconnecting, EachBreakHasItsOwnMinute) {
    bool isOffline = false;
    play->onWebCall = [&](const WebQuery&, WebAnswer& answer) { answer.networkError = isOffline; };
    expectLog("has failed");
    for (int breaks = 0; breaks < 2; ++breaks) {
        isOffline = true;
        cutConnection();
        // Twice 35 seconds are more than a minute, though one is not. The 10 seconds online in
        // between must start the count anew.
        pass(35);
        isOffline = false;
        untilBack();
        pass(10);
        EXPECT_TRUE(hero() && hero()->Usable());
    }
}

TEST_F(Reconnecting, AClosedChannelIsWaitedForWithoutHasteButNotForEver) {
    bool isClosed = true;
    int lists = 0;
    play->onWebCall = [&](const WebQuery& query, WebAnswer& answer) {
        if (!isClosed || !query.address.ends_with("/serverlist")) return;
        // A proper answer without a server in it means a closed channel, unlike a failed call.
        // Every 200th call does fail, which must not upset the waiting.
        answer.body = R"({"error_code": 0, "result": {"server_list": []}})";
        answer.networkError = ++lists % 200 == 0;
    };
    cutConnection();
    // Frames of one second: after 90 of them a broken line would have been given up, but a closed
    // channel is still waited for.
    frames(90, 1);
    sent.clear();
    isClosed = false;
    until([&] { return bool(lastSent<ReqEnterStage>()); });
    cutConnection();
    untilBack();
    EXPECT_TRUE(me.stage && hero()->Usable());

    isClosed = true;
    const std::string givenUp = "Server Refresh Error : Refresh Failed";
    expectLog("/serverlist has failed");
    expectLog(givenUp);
    cutConnection();
    // More than 20 minutes, by which time the client has to stop and say so.
    frames(1300, 1);
    EXPECT_EQ(question(), givenUp) << "though some of the lists did not come";
}

TEST_F(Reconnecting, WhatAShortBreakAmidTheSignInHasSwallowedComesWithAnother) {
    interruptLine(1);
    sent.clear();
    until([&] { return bool(lastSent<ReqEnterStage>()); });
    interruptLine(0.5f);
    untilBack();
    // The short break swallowed answers of the first login, so the client signs in once more when
    // that one is over.
    EXPECT_EQ(countSent<ReqCharacterLogin>(), 2u);
    EXPECT_TRUE(hero()->Usable());
}

TEST_F(Reconnecting, EachConnectionNeedsOneLogin) {
    cutConnection();
    sent.clear();
    until([&] { return bool(lastSent<ReqEnterStage>()); });
    interruptLine(0.1f);
    // Follows the short break at once. The cut brings a new connection with its own login, and the
    // one for the short break must not be added to it: 2, not 3.
    cutConnection();
    untilBack();
    pass(1);
    EXPECT_EQ(countSent<ReqCharacterLogin>(), 2u);
}

TEST_F(Reconnecting, WhoTeleportsDuringACutArrives) {
    // These moments lie closely around one second into the teleport, where a cut could fall
    // between two of its steps.
    for (const float moment : {0.9f, 1.f, 1.1f}) {
        const Vec3 goal(moment, 0, 26);
        me.teleport(meadow, goal);
        pass(moment);
        const UIMgr::ShownIndicator wait;  // for something else
        interruptLine(0.1f);
        untilBack();
        // No sign-in needs to have begun when untilBack() is called here, so these 5 seconds leave
        // room for one that comes late.
        pass(5);
        EXPECT_TRUE(hero()->Usable() && away(hero(), goal) < 1) << moment;
    }
}

TEST_F(Reconnecting, ACutOnTheWayToAnotherStageCostsNoRaid) {
    // Only the client knows of this raid. A login would replace it with the server's view, so its
    // survival shows that there was none.
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    walkTo({0, 0, 20});
    interruptLine(0.2f);
    me.teleport(cave, practice::startOf(cave));
    until([&] { return engine.activeScene().name == "Cave"; });
    pass(15);
    EXPECT_TRUE(GuildStore::instance()->m_sGuildRaidInfo);
}

TEST_F(Reconnecting, ASecondCutPutsTheSignInOff) {
    const UIMgr::ShownIndicator wait;  // for something else
    // The tower holds the sign-in back. It is released only when the line is down a second time,
    // and then the sign-in must wait for the line.
    StageStore::instance()->isInfinityTowerPlaying = true;
    interruptLine(1);
    play->breakLine(true);
    StageStore::instance()->isInfinityTowerPlaying = false;
    pass(1);
    EXPECT_FALSE(UILogic::IsReconnectTrying()) << "the server would not hear of the old session's end";
    play->breakLine(false);
    frames(2);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    untilBack();
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Reconnecting, AResumedSessionLetsSpeechesAndGuidesEnd) {
    constexpr uint32_t quest = 1;
    // Forgets which guides have been shown, so that the quest brings up its guide after the
    // speech.
    GlobalData::instance().TutorialData.GetData().QuestTidList.clear();
    const auto speech =
        open<UIQuestDirectPanel>({QuestLowData::DirectInfoList.rows()[0]->DirectGroup, quest});
    // The lost answer makes a sign-in pressing, and still it waits for the speech and then for the
    // guide that follows it.
    drink(UILogic::Wait::Checked);
    interruptLine(1);
    pass(3);
    ASSERT_TRUE(speech);
    tap(speech->SkipButton);
    pass(1);
    const auto guide = findOne<UITutorialPanel>();
    ASSERT_TRUE(guide);
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    guide->Close();
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, ALineOfTheChatIsWrittenToItsEnd) {
    const auto chat = open<ChattingPanel>();
    chat->Writer->ChattingInput->setValue("Wait for me");
    play->breakLine(true);
    tap(chat->Writer->SendButton);
    interruptLine(1);
    pass(3);
    ASSERT_TRUE(chat);
    // The first attempt failed with the line. The text must still be in the field, so that a
    // second tap sends it, and the sign-in waits until the chat is closed.
    tap(chat->Writer->SendButton);
    EXPECT_EQ(*lastSent<ReqSendChatting>()->Msg, "Wait for me");
    chat->Close();
    untilSignIn();
    untilBack();
    EXPECT_TRUE(findBy(ChatStore::instance()->ChatInfos, &ChatInfo::Msg, "Wait for me"));
}

TEST_F(Reconnecting, ALostAnswerWeighsMoreThanAPlaceInARaid) {
    constexpr uint32_t raidStage = 40411;
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    Opt<uint32_t>& stage = NetData::instance()->MainUserInfo->LastStageId;
    // Makes the client believe that it stands on a raid's stage, where the sign-in waits in spite
    // of the lost answer. Back on the meadow the raid info is still there, but it no longer holds
    // the sign-in back.
    stage = raidStage;
    give(potion, 2);
    drink(UILogic::Wait::Checked);
    interruptLine(1);
    pass(0.5f);
    EXPECT_EQ(refusal(), "The connection was interrupted.") << "for he has to wait";

    EXPECT_FALSE(UILogic::IsReconnectTrying());

    stage = meadow;
    frames(2);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    untilBack();
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), me.count(potion));
}

TEST_F(Reconnecting, ACheckThatAChangeOfStageCutsOffCostsNoRaid) {
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    interruptLine(1);
    frames(3);  // until the client has checked its hero
    // The check never gets its answer, because the hero leaves the stage. Taken for a lost answer
    // it would cause a login, which would cost the raid.
    drop<ReqCheckAttackTarget>();
    MClient::CheckAttackTarget(0, UnitState::Attack);
    me.teleport(cave, practice::startOf(cave));
    until([&] { return engine.activeScene().name == "Cave"; });
    pass(12);
    EXPECT_TRUE(GuildStore::instance()->m_sGuildRaidInfo);
}

TEST_F(Reconnecting, AResumedSessionChoosesItsMoment) {
    const auto prey = fight();
    interruptLine(1);
    pass(5);
    EXPECT_FALSE(UILogic::IsReconnectTrying()) << "in a fight";
    StageStore::instance()->isInfinityTowerPlaying = true;
    // Ends the fight, so that from here on the tower alone holds the sign-in back.
    controller->ResetTarget(true);
    give(potion, 1);
    drink(UILogic::Wait::Checked);
    interruptLine(1);
    pass(1);
    EXPECT_FALSE(UILogic::IsReconnectTrying()) << "in the tower, which a logout ends";
    StageStore::instance()->isInfinityTowerPlaying = false;
    frames(2);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    untilBack();
}

TEST_F(Reconnecting, WhoIsStruckIsNotSignedInAgain) {
    const auto foe = bring(wolf, {0, 0, -1.5f});
    // The blow is dealt on the server, so the wolf turns on him while he himself attacks nobody.
    // Being struck has to count as a fight, until the wolf is dead.
    practice::hurt(me, onServer(foe), 1);
    pass(1);  // until it strikes back
    interruptLine(1);
    pass(1);
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    practice::hurt(me, onServer(foe), onServer(foe).hp);
    untilSignIn();
    untilBack();
}

TEST_F(Reconnecting, TwoCutsOnTheWayToAFoeEndNoAttack) {
    const auto prey = bring(wolf, {0, 0, -6});
    onServer(prey).hp = onServer(prey).maxHp = 1'000'000;
    play->breakLine(true);
    // The order is given while the line is down and is followed by two breaks, one during the
    // approach. What counts is the server's own state: it must have heard of the attack.
    controller->SetTarget(prey, true, false);
    interruptLine(0.2f);
    pass(0.2f);
    interruptLine(1.5f);
    pass(3);
    EXPECT_EQ(me.state, practice::UnitState_Attack);
}

TEST_F(Reconnecting, WhoHasFallenWithoutHearingOfItRises) {
    for (const bool isInRaid : {false, true}) {
        if (isInRaid) GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
        // The blow is deadly and the line breaks at once, so the client goes on with a living hero
        // until the login tells otherwise.
        practice::hurt(onServer(fight()), me, me.hp);
        interruptLine(1);
        untilSignIn();
        untilBack();
        EXPECT_TRUE(me.alive() && hero()->Usable()) << isInRaid;
    }
}

TEST_F(Reconnecting, WhoFallsUnheardOnHisWayToAFoeRisesInARaid) {
    GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    // Unlike in the test before, there is no fight that could show the client that something is
    // amiss.
    practice::hurt(me, me, me.hp);
    interruptLine(1);
    untilSignIn();
    untilBack();
    EXPECT_TRUE(me.alive() && hero()->Usable());
}

TEST_F(Reconnecting, WhoIsTakenElsewhereWithoutHearingOfItFollows) {
    for (const bool isInRaid : {false, true}) {
        if (isInRaid)
            GuildStore::instance()->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
        else
            fight();
        // The rounds build on each other: out of a fight in the meadow to the village, then in a
        // raid from the village back to the meadow.
        const uint32_t next = isInRaid ? meadow : village;
        play->breakLine(true);
        me.teleport(next, practice::startOf(next));
        interruptLine(1);
        untilSignIn();
        untilBack();
        EXPECT_EQ(engine.activeScene().name, isInRaid ? "Meadow" : "Village");
    }
}

TEST_F(Reconnecting, ARaidThatHasEndedUnheardCanBeLeft) {
    foundRaid();
    play->breakLine(true);
    me.client->receive(ReqGuildRaidDestroy());
    interruptLine(1);
    pass(3);
    ASSERT_TRUE(GuildStore::instance()->m_sGuildRaidInfo);
    // The client still believes in the raid that the server has ended. Leaving it cannot succeed
    // there, and this is what brings the sign-in that clears it.
    UIGuildHelper::leaveRaid({});
    untilSignIn();
    untilBack();
    EXPECT_FALSE(GuildStore::instance()->m_sGuildRaidInfo);
}

TEST_F(Reconnecting, ARaidThatEndsWhileItIsLeftNeedsNoSignIn) {
    foundRaid();
    // Holds the leaving back, so that the raid ends on the server first. The refusal is then an
    // ordinary answer on an unbroken line and no reason to log in.
    delay<ReqGuildRaiderLeave>(0.2);
    UIGuildHelper::leaveRaid({});
    me.client->receive(ReqGuildRaidDestroy());
    sent.clear();
    pass(0.5f);
    EXPECT_FALSE(refusal().empty());
    pass(5);
    EXPECT_FALSE(lastSent<ReqCharacterLogin>());
}

// The tower's count-in takes five seconds.
TEST_F(Reconnecting, ATowerWhoseNewsAreLostIsLeft) {
    constexpr uint32_t floor = 3001;
    const auto foes = [&] {
        auto units = me.stage->units();
        std::erase_if(units, [](const auto* unit) { return unit->type != eUnitType::Enemy; });
        return units;
    };
    // What is missed while the line is down: the end of the count-in, the victory, or his own
    // death. Each has to end alive in the village.
    const std::function<void()> misses[] = {[&] { pass(5); },
                                            [&] {
                                                for (auto* foe : foes()) practice::hurt(me, *foe, foe->hp);
                                            },
                                            [&] { practice::hurt(*foes().front(), me, me.hp); }};
    for (const auto& miss : misses) {
        me.teleport(floor, practice::startOf(floor));
        until([&] { return StageStore::instance()->isInfinityTowerPlaying; });
        // Compares addresses: the first case breaks the line during the count-in, the others only
        // after it. The difference of the same addresses gives the number of the case in the
        // message.
        if (&miss != misses) until([&] { return !hero()->ReadyActive; });
        play->breakLine(true);
        miss();
        interruptLine(1);
        untilSignIn();
        untilBack();
        EXPECT_TRUE(me.alive() && me.stage->tid == village) << &miss - misses;
    }
}

TEST_F(Reconnecting, TheResultOfATowersFloorAsksForNothingTwice) {
    constexpr uint32_t first = 3001, last = 3003, fee = 100;
    // The record of floor 2, cleared and with its reward taken, is put in place for the visit to
    // the third floor.
    const auto below = me.saved.listInfinityTowerInfo.emplace_back(makeRec<InfinityTowerInfo>());
    below->floor_num = 2;
    below->clear_dt = below->reward_receive_dt = practice::Server::date();
    const auto endFloor = [&](uint32_t floor, bool isWon) {
        me.teleport(floor, practice::startOf(floor));
        until([&] { return me.stage && me.stage->tid == floor && hero() && !hero()->ReadyActive; });
        for (auto* foe : me.stage->units()) {
            if (foe->type != eUnitType::Enemy) continue;
            // hurt() takes who strikes, who is struck and the loss. To win, each foe loses all its
            // health; to lose, the hero does.
            isWon ? practice::hurt(me, *foe, foe->hp) : practice::hurt(*foe, me, me.hp);
        }
        until([] { return bool(findOne<InfinityTowerResultPanel>()); });
        frames(2);
        return findOne<InfinityTowerResultPanel>();
    };
    const auto loseAnswerTo = [&](const Ref<SceneObject>& button) {
        tap(button);
        interruptLine(1);
        // The player is waiting for this answer, so the sign-in begins at once instead of choosing
        // a moment.
        EXPECT_TRUE(UILogic::IsReconnectTrying());
        untilBack();
    };

    const auto won = endFloor(first, true);
    delay<ReqGetInfinityTowerReward>(0.2);
    loseAnswerTo(won->WinRewardGetButton);
    EXPECT_TRUE(hero()->Usable() && isRewardTaken(towerRecord(1)));

    const auto lost = endFloor(last, false);
    const uint64_t money = me.count(practice::kMoney);
    delay<ReqEnterStage>(0.2);
    loseAnswerTo(lost->LoseReStartButton);
    // The start was paid for, but its answer got lost. Exactly one fee of 100 may be gone,
    // although he is brought into the floor again.
    EXPECT_EQ(me.count(practice::kMoney), money - fee);
    until([&] { return me.stage->tid == last && !hero()->ReadyActive; });
}

TEST_F(Reconnecting, AnAnswerThatIsCutOffIsFetchedAtOnce) {
    give(potion, 3);
    fight();
    drink(UILogic::Wait::Checked);
    interruptLine(1);
    // A fight puts an ordinary sign-in off, but not one for an answer that the player waits for.
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    untilBack();
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(potion), 2u);
}

TEST_F(Reconnecting, AStageThatLoadsShowsOnceAllHasCome) {
    me.teleport(cave, practice::startOf(cave));
    until([] { return UIMgr::IsShowLoading(); });
    interruptLine(1);
    sent.clear();
    // The loading screen covers the sign-in as well; when it goes, the login must be done and the
    // hero usable.
    until([] { return !UIMgr::IsShowLoading(); });
    EXPECT_TRUE(lastSent<ReqCharacterLogin>()) << "what had been sent during the cut";
    EXPECT_TRUE(me.stage->tid == cave && hero() && hero()->Usable());
    EXPECT_FALSE(UILogic::IsReconnectTrying());
}

TEST_F(Reconnecting, AMoveToAnotherServerEndsTheFight) {
    MClient::SetAutoPlay(true);
    fight();
    me.user().LastStageId = cave;
    receive(ResServerMove{.ushChannelID = practice::Server::kChannel,
                          .strExternalHostname = server.host,
                          .ushExternalPort = server.port,
                          .ullCuid = me.cuid()});
    until([] { return !MClient::isConnect(); });
    // Counts from the end of the old connection, so the list holds only what goes to the next
    // server.
    sent.clear();
    until([&] { return me.stage && me.stage->tid == cave && hero() && hero()->Usable(); });
    const auto character = std::ranges::find(sent, ReqCharacterLogin::kind, &practice::Packet::kind);
    // Exactly two packets come before the login. A check or an attack left over from the old fight
    // would push it further back.
    EXPECT_EQ(character - sent.begin(), 2) << "nothing of the last server's";
    EXPECT_EQ(engine.activeScene().name, "Cave");
}

}  // namespace
}  // namespace halvard
