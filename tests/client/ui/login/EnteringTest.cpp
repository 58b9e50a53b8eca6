/*
 * Follows the player from the login screen through the server choice and the queue into the
 * character selection or the world, and back out again. The first fixture opens the login scene
 * and scripts the web service, so the tests decide which servers are listed and which calls fail.
 * The second starts with a character already in the world and breaks the line, refuses a logout or
 * blocks the account. Spoiled requests and answers are set before the action they should hit, and
 * until plays on until the screen has caught up.
 */
#include "client/game/connection/GameSession.h"
#include "client/game/connection/MClient.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/units.h"
#include "client/services/Leaving.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/login/CommonConnectWaitPanel.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/UIPopupLoginCharacterPanel.h"
#include "client/ui/login/UIPopupServerSelect.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Device.h"
#include "engine/text/Format.h"
#include "practice/gallery/Worlds.h"
#include "tests/client/ui/login/SignInTest.h"

namespace halvard {
namespace {

struct Entering : SignInTest {
    // The content has to be mounted before the scene starts to load, and the tests may look for
    // panels only after loading is done.
    Entering() {
        gallery::mountContent();
        const RoutineHandle loading = play->start(gallery::loginScene());
        until([&] { return loading.done(); });
    }

    // The outer braces are added by hand, since formatText reads braces as places to fill. A
    // caller's more replaces the default as a whole: channel(4, 0, ...) with only a warning no
    // longer says that characters can be created.
    static std::string channel(int id, int users,
                               std::string more = R"("create_character_available": true)") {
        return "{" +
               formatText(R"("channel_id": {0}, "current_user_count": {1}, "max_user_count": 100, {2})", id,
                          users, more) +
               "}";
    }
    // Replaces the answer for later requests. The login screen asks again by itself, so a list set
    // during a test arrives without a tap.
    void listChannels(const std::vector<std::string>& channels) {
        std::string list;
        for (const std::string& one : channels) list += (list.empty() ? "" : ",") + one;
        answers["/serverlist"] = says(R"({"error_code": 0, "result": {"server_list": [)" + list + "]}}");
    }
    std::vector<Ref<UILoginCharacterItem>> openCharacters() {
        tap(signIn()->CharacterFindButton);
        settle();
        return findOne<UIPopupLoginCharacterPanel>()->CharacterListGrid->GetItemList<UILoginCharacterItem>();
    }
};

TEST_F(Entering, ServerIsChosenEvenWithoutRecommendations) {
    expectLog("/recommend has failed");
    answers["/recommend"] = gone;
    // Channel 4 does not say that characters can be created, and 100 is not even found. Of the
    // remaining two, 6 is chosen although 7 is listed before it.
    listChannels({channel(7, 0), channel(4, 0, R"("warning": false)"), channel(6, 0), channel(100, 0)});
    const auto panel = signIn();
    EXPECT_EQ(panel->ServerNameLabel->text(), "Channel 6");
    EXPECT_FALSE(UILogic::FindServer(100));

    listChannels({channel(6, 91)});
    // Fills the server to 91 of 100 and waits for the label to follow. The check inside runs on
    // every look, so the indicator must not appear while the list is renewed.
    until([&] {
        EXPECT_FALSE(UIMgr::IsShowIndicator());
        return panel->ServerSaturationLabel->text() == text(10000008);
    });
}

TEST_F(Entering, ServerIsChosenOnceOneHasOpened) {
    // The only server is under warning, so nothing is chosen. When it opens, the next list alone
    // is enough to choose it.
    listChannels({channel(6, 0, R"("create_character_available": true, "warning": true)")});
    const auto panel = signIn();
    EXPECT_EQ(panel->ServerNameLabel->text(), text(ServerRefusal::noneChosen));
    listChannels({channel(6, 0)});
    until([&] { return panel->ServerNameLabel->text() == "Channel 6"; });
}

// The saved channel 7 is missing from the lists of the middle eleven seconds, long enough for at
// least one renewal. When it is listed again, it must be the choice and not channel 6, which was
// offered all along.
TEST_F(Entering, AServerThatOneListLacksStaysChosen) {
    listChannels({channel(6, 0), channel(7, 0)});
    const auto panel = signIn();
    UILogic::SaveLastServerInfo(7);
    pass(6);
    listChannels({channel(6, 0)});
    pass(11);
    listChannels({channel(6, 0), channel(7, 0)});
    pass(6);
    EXPECT_EQ(panel->ServerNameLabel->text(), "Channel 7");
}

TEST_F(Entering, TheServerOfAnotherVersionIsNeverChosen) {
    expectLog("/serverlist has failed");
    answers["/serverlist"] = gone;
    // With /serverlist down, the servers that come with the guest login are used. Channel 100
    // stands first there and is still passed over for 101.
    answers["/loginguest"] =
        says(R"({"error_code": 0, "result": {"platform_id": "a", "account_gsn": 1, "server_list": [)" +
             channel(100, 0) + "," + channel(101, 0) + "]}}");
    EXPECT_EQ(signIn()->ServerNameLabel->text(), "Channel 101");
    EXPECT_FALSE(UILogic::FindServer(100));
}

TEST_F(Entering, ListPutsInvitingServersFirst) {
    listChannels({channel(2, 0, R"("warning": true)"), channel(3, 0), channel(4, 91), channel(5, 0),
                  channel(6, 0, R"("disable_from_list": true)")});
    answers["/recommend"] =
        says(R"({"error_code": 0, "result": {"recommended_server_list": [{"channel_id": 5, "recommended": 1}],
                                                "new_server_list": [{"channel_id": 4, "is_new": 1}]}})");
    signIn();
    std::string order;
    // The recommended channel 5 leads, then 3, then 4, which is at 91 of 100. The closed ones come
    // last: 1, which this list does not name at all, and 2, which is under warning. Channel 6 is
    // left out because it is disabled.
    for (const auto& entry : UILogic::serversToChooseFrom())
        order += formatText("{0} {1}{2}, ", entry.ServerChannel, entry.ServerRecommendType,
                            entry.isEnterPossible ? "" : " closed");
    EXPECT_EQ(order, "5 Recommend, 3 None, 4 None, 1 None closed, 2 None closed, ");
}

TEST_F(Entering, AnotherServerThroughItsQueue) {
    const auto panel = signIn();
    tap(panel->RegionSelectButton);
    tap(panel->ServerFindButton);
    const auto popup = findOne<UIPopupServerSelect>();
    const auto rows = popup->ServerGrid->GetItemList<UILoginServerItem>();
    // The three rows stand for three cases: the first has the player's one character, the second
    // leads through a queue, the third is closed.
    EXPECT_EQ(rows.at(0)->CharacterCountLabel->text(), "1");
    tap(popup->ConnectButton);
    EXPECT_EQ(takeRefusal(), text(ServerRefusal::noneChosen));
    tap(rows.at(2)->SelectButton);
    tap(popup->ConnectButton);
    EXPECT_EQ(takeRefusal(), text(ServerRefusal::closed));

    tap(rows.at(1)->SelectButton);
    pass(6);  // the choice outlasts a new list
    tap(popup->ConnectButton);
    EXPECT_TRUE(shows(findOne<CommonConnectWaitPanel>(), "Position in queue: 3"));
    // Once the queue has let the player in, the popup and both login panels must be gone, and the
    // server chosen is remembered as the last one.
    until([] { return bool(findOne<UIPopupCharacterSelect>()); });
    EXPECT_FALSE(popup);
    EXPECT_FALSE(findOne<UILoginPanel>() || findOne<UILoginLocalPanel>());
    EXPECT_EQ(*UILogic::GetLastServerInfo()->ushChannelID, 2);
}

TEST_F(Entering, PlayerReadsWhatIsWrongAndCanTryAgain) {
    expectLog("/serverlist has failed");
    const auto panel = signIn("Newcomer");
    // The mishaps follow the path of a login: the list, the server's room for new characters, the
    // web login, the main server's answer, the game server's refusal, and last a line that closes
    // on any request.
    const std::pair<std::function<void()>, std::string> mishaps[] = {
        {[&] { answers["/serverlist"] = says("[]"); }, text(ServerRefusal::noList)},
        {[&] { listChannels({channel(1, 0, R"("warning": false)")}); }, text(ServerRefusal::noNewCharacters)},
        {[&] { answers["/login"] = says(R"({"error_code": 5})"); }, "Login Error - 5"},
        {[&] { drop<ReqMainServerLogin>(); }, text(19000633)},
        {[&] { refuse<ReqGameServerConnect>(); },
         LowDataMgr::Get_ServerLocale(eServerLocale::Error, uint32_t(std::abs(int(NetError::NotData))))},
        {[&] { play->onRequest = [&](auto&) { server.clients().back()->close(); }; }, text(19000633)}};
    for (const auto& [befall, told] : mishaps) {
        SCOPED_TRACE(told);
        befall();
        click(panel->EnterButton);
        settle();
        // Only the beginning is compared, because the message may go on after the text that is
        // expected.
        EXPECT_TRUE(takeRefusal().starts_with(told));
        // A failed attempt must leave neither an open connection nor a reconnect behind, or the
        // next tap would not start from the beginning.
        EXPECT_FALSE(MClient::isConnect() || UILogic::IsReconnectTrying());
        // Gives the service back its usual answers, so each mishap is met alone and the final tap
        // goes through.
        answers.clear();
        play->onRequest = {};
        pass(0.2f);
    }
    tap(panel->EnterButton);
    until([] { return bool(findOne<UIPopupCharacterSelect>()); });
}

// 70000 is beyond 65535, the highest port there is. The answer therefore counts as a failed call,
// and the player is asked the same as when the server stays silent.
TEST_F(Entering, AdmissionToNowhereIsNoAnswer) {
    expectLog("/game/login has failed");
    answers["/login"] =
        says(R"({"error_code": 0, "result": {"external_host_name": "game", "external_port": 70000}})");
    tap(signIn()->EnterButton);
    until([] { return bool(findOne<UIPopupQuestion>()); });
    EXPECT_EQ(takeQuestion(), text(19000646));
}

TEST_F(Entering, StraightFromTheCharacterList) {
    const auto row = openCharacters().at(0);
    // Spoils the first try only: nothing is reset before the second tap, which goes through.
    refuse<ReqEnterStage>();
    drop<ReqReturnHome>();
    tap(row->ConnectButton);
    // Waits for the loading screen to appear before waiting for it to go; otherwise the second
    // wait could end before loading had begun.
    until([] { return UIMgr::IsShowLoading(); });
    until([] { return !UIMgr::IsShowLoading(); });
    settle();
    EXPECT_EQ(takeRefusal(), text(19000633));

    tap(row->ConnectButton);
    // The row vanishes with its panel, which shows that the list was closed on the way into the
    // world.
    until([&] { return !row; });
    EXPECT_FALSE(findOne<UILoginPanel>());
    EXPECT_TRUE(UIMgr::IsShowLoading());
}

TEST_F(Entering, GameServerThatNeverOpens) {
    // No session can be made at all. Both tries end in the same refusal, so the first must not
    // leave anything behind that blocks or changes the second, and the game must not quit.
    MClient::useSessions([](const HostAddr&, auto) { return nullptr; });
    const auto row = openCharacters().at(0);
    for (int tries = 0; tries < 2; ++tries) {
        tap(row->ConnectButton);
        settle();
        EXPECT_EQ(takeRefusal(), text(ServerRefusal::closed));
    }
    EXPECT_FALSE(engine.quitting());
}

TEST_F(Entering, CharactersBeyondTheSlotsAreSealed) {
    // Six characters, BBB to GGG, join the one the account already has. Of the seven rows only the
    // last has no button to connect with.
    for (char letter : std::string("BCDEFG")) server.create(me.account, me.tid, std::string(3, letter));
    std::string sealed;
    for (const auto& row : openCharacters()) sealed += row->ConnectButton->activeSelf() ? '.' : 'x';
    EXPECT_EQ(sealed, "......x");
}

struct InTheWorld : SignInTest {
    InTheWorld() : SignInTest(true) {
        remember("Aldric");
        setReachability(Reachability::Mobile);
    }
    ~InTheWorld() override { setReachability(std::nullopt); }
};

// The loading screen comes up within the call, before the server has answered, so the refusal has
// to take it down again.
TEST_F(InTheWorld, RefusedLogoutLeavesTheLoadingScreen) {
    refuse<ReqCharacterLogout>();
    UILogic::CharacterLogOut([this](bool isOut) { called = isOut ? "out" : "stays"; });
    EXPECT_TRUE(UIMgr::IsShowLoading());
    frames(3);
    EXPECT_EQ(called, "stays");
    EXPECT_FALSE(UIMgr::IsShowLoading());
}

TEST_F(InTheWorld, WhoLogsOutOnADeadLineIsOutForGood) {
    // Three ways in which the answer to a logout can fail to come: the line is seen to be cut, it
    // is interrupted for 31 and returns, or it stays up and silent for 31.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"noticed", [&] { cutConnection(); }},
        {"broken and back", [&] { interruptLine(31); }},
        {"silent", [&] { pass(31); }}};
    for (const auto& [how, end] : ends) {
        SCOPED_TRACE(how);
        // Each round ends logged out, so the next one has to log in and load the world anew.
        logIn();
        loadScene();
        drop<ReqCharacterLogout>();
        UILogic::CharacterLogOut();
        // Lets the request go out before the line dies.
        frames(2);
        end();
        until([] { return bool(findOne<UILoginPanel>()); });
        // Fifteen more seconds give a reconnect the time to start. None may, for the player chose
        // to leave, and the server's side must have let go of the stage too.
        pass(15);
        EXPECT_FALSE(UILogic::IsReconnectTrying() || MClient::isConnect() || me.stage);
        EXPECT_TRUE(findOne<UILoginPanel>());
    }
}

TEST_F(InTheWorld, BackToTheSelectionOnceTheFightIsOver) {
    loadScene();
    // Puts the fight's end twenty seconds ahead of the server's time. Until then the logout is
    // refused by the client itself, and no request is sent.
    CharacterMgr::instance()->MainPlayer->MyUnitInfo->BattleActiveDT =
        (UILogic::serverTime() + TimeSpan::fromSeconds(20)).text();
    UILogic::CharacterLogOut();
    frames(1);
    EXPECT_EQ(takeRefusal(), text(19000388));
    EXPECT_FALSE(lastSent<ReqCharacterLogout>());

    settle();
    UILogic::CharacterLogOut([this](bool isOut) { called = isOut ? "out" : "stays"; });
    until([] { return bool(findOne<UIPopupCharacterSelect>()); });
    EXPECT_EQ(called, "out");
    pass(1);
    EXPECT_FALSE(findOne<UIAccountLoginPanel>() || findOne<UILoginPanel>() || UIMgr::IsShowLoading());
}

TEST_F(InTheWorld, BackToTheLoginScreen) {
    loadScene();
    UILogic::GameLogout();
    until([] { return bool(findOne<UILoginPanel>()); });
    // Tapping the button shows that the login screen works again after a logout and is not merely
    // visible.
    settle();
    tap(findOne<UILoginPanel>()->EnterButton);
    until([] { return bool(findOne<UIPopupCharacterSelect>()); });
}

TEST_F(InTheWorld, ASignInElsewhereIsTold) {
    const auto other = server.connect();
    // Signs in with the same account over a second connection. The first player is told, and
    // twenty seconds later the newcomer must still be connected: a reconnect here would throw it
    // out in turn.
    other->receive(ReqMainServerLogin{.ullAuid = me.account.id, .strCertificationKey = me.account.key});
    until([] { return question() == text(19000629); });
    pass(20);
    EXPECT_FALSE(other->closed() || UILogic::IsReconnectTrying());
}

TEST_F(InTheWorld, ReconnectOutlastsASilentLoginService) {
    expectLog("/loginguest has failed");
    loadScene();
    answers["/loginguest"] = gone;
    // Nine hours between server and device. Failed logins bring no new time, so the difference has
    // to survive all three attempts unchanged.
    NetData::instance()->DiffTimeSpan = TimeSpan::fromSeconds(9 * 3600);
    cutConnection();
    until([&] { return calls["/loginguest"].size() == 3; });
    EXPECT_EQ(NetData::instance()->DiffTimeSpan, TimeSpan::fromSeconds(9 * 3600)) << "countdowns go on";
    // The service answers again, and the reconnect that is still running finishes without any
    // question to the player.
    answers.clear();
    until([] { return !UILogic::IsReconnectTrying(); });
    settle();
    EXPECT_EQ(takeQuestion(), "");
    EXPECT_TRUE(MClient::isConnect());
    EXPECT_TRUE(me.stage);
}

TEST_F(InTheWorld, ReconnectEndsAtABlock) {
    // The service does answer here, but with a block. That ends the reconnect after a single call,
    // where silence would be tried again, and the block's own popup stands in for the usual
    // question.
    answers["/loginguest"] = says(R"({"error_code": 9, "result": {"block_id": 1, "locale_id": 91180001}})");
    cutConnection();
    until([] { return !UILogic::IsReconnectTrying(); });
    settle();
    EXPECT_TRUE(findOne<ServerPopupPanel>());
    EXPECT_EQ(takeQuestion(), "");
    EXPECT_EQ(calls["/loginguest"].size(), 1);
}

}  // namespace
}  // namespace halvard
