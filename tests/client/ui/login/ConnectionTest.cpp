/*
 * Checks how the client waits for admission to a game server, and how reconnect and logout end
 * such a wait. The fixture lists a single game server and asks for it; the callback leaves "yes"
 * or "no" in a string that the tests read. Answers are either handed straight to the waiting panel
 * or withheld while time passes, so that the client's own limits take effect. Reconnect tests also
 * switch the network off and on. What the screens show is read from the same shared state the
 * client uses, so each test sets up that state before it acts.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Waiting.h"
#include "client/ui/login/CommonConnectWaitPanel.h"
#include "client/ui/login/LoginCalls.h"
#include "client/ui/login/Reconnect.h"
#include "client/ui/login/ServerSwitch.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Panel.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

constexpr uint16_t channel = 7;

// The listed record is the one the tests keep in server: they set bIsWarning on it after it was
// listed, and the login is expected to notice.
struct Connection : ScreenTest {
    Rec<SServerInfo> server = makeRec<SServerInfo>();
    std::string admitted;

    Connection() {
        server->ushChannelID = channel;
        server->eServerType = EServerType::eST_Game;
        NetData::instance()->sServerInfoList = {server};
    }
    ~Connection() override { setReachability(std::nullopt); }

    Ref<CommonConnectWaitPanel> login() {
        UILogic::GameServerLogin(channel, EServerType::eST_Game,
                                 [this](bool in) { admitted = in ? "yes" : "no"; });
        return UIMgr::GetUI<CommonConnectWaitPanel>();
    }
    // An answer with error code 0, no host and a number is a place in the queue. One that names a
    // host and port is the admission.
    static GameLoginResponse place(int32_t number) { return {0, {0, "", 0, number}}; }
    // Ten frames of 0.1 make one second, so limits are met in small steps and not in one leap.
    void wait(int seconds) { frames(seconds * 10, 0.1f); }
};

TEST_F(Connection, QueueIsShownAndLetsThePlayerIn) {
    auto panel = login();
    frames(1);
    // Order matters, for the panel remembers that it was shown. Place 1 as the first answer keeps
    // it hidden and asks again after 1; the same place at the end, after longer queues, leaves it
    // visible with a pause of 2. In between, the pause shrinks with the place: 620 gives 10, 499
    // gives 5, 149 gives 2, and -3 is treated like a short queue.
    const struct {
        int32_t place;
        float pause;
        bool visible;
    } answers[] = {{1, 1, false},  {620, 10, true}, {499, 5, true},
                   {149, 2, true}, {-3, 2, true},   {1, 2, true}};
    for (const auto& answer : answers) {
        EXPECT_EQ(panel->OnAnswer(place(answer.place)), answer.pause);
        EXPECT_EQ(panel->object()->get<Panel>()->alpha() > 0, answer.visible);
        EXPECT_NE(UIMgr::IsShowIndicator(), answer.visible);
    }
    // The answer names channel 8 although 7 was asked for, and the answer's channel is the one
    // that is kept.
    panel->OnAnswer(GameLoginResponse{0, {8, "game.example", 9000, 0}});
    EXPECT_EQ(admitted, "yes");
    EXPECT_FALSE(panel);
    EXPECT_EQ(NetData::instance()->strServerMoveExternalHostname, "game.example");
    EXPECT_EQ(NetData::instance()->MyChannelID, 8);
}

TEST_F(Connection, CallerHearsOfEveryOtherEnd) {
    // An error code other than 0 ends the wait. std::exchange empties the string each time, so a
    // "no" from one step cannot pass for that of the next.
    login()->OnAnswer(GameLoginResponse{200001, {}});
    EXPECT_EQ(std::exchange(admitted, ""), "no");

    login();
    // A second login displaces the first, whose caller is told "no" while the new wait goes on.
    login()->OnAnswer(place(5));
    EXPECT_EQ(std::exchange(admitted, ""), "no");  // the first caller
    frames(1);
    tap(UIMgr::GetUI<CommonConnectWaitPanel>()->CloseButton);
    EXPECT_EQ(std::exchange(admitted, ""), "no");

    login();
    UIMgr::ReconnectUIReset();
    EXPECT_EQ(std::exchange(admitted, ""), "no");
    EXPECT_FALSE(UIMgr::IsShowIndicator());

    // No frame runs between this login and the check: a server under warning is refused within the
    // call.
    server->bIsWarning = true;
    login();
    EXPECT_EQ(admitted, "no");
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Connection, AQueueWhoseServerClosesSaysSo) {
    // The queue is joined while the server is open. No further answer comes, so the panel has to
    // notice the warning by itself within twenty seconds.
    login()->OnAnswer(place(5));
    server->bIsWarning = true;
    wait(20);
    EXPECT_EQ(admitted, "no");
    EXPECT_EQ(refusal(), GetLocale(19000249));
}

TEST_F(Connection, QueueOfAReconnectStaysBehindTheIndicator) {
    // Place 200 would bring up the panel in a plain login. With a reconnect begun first, it stays
    // transparent and the indicator remains.
    UILogic::GameReConnect();
    auto panel = login();
    panel->OnAnswer(place(200));
    EXPECT_EQ(panel->object()->get<Panel>()->alpha(), 0);
    EXPECT_TRUE(UIMgr::IsShowIndicator());
}

TEST_F(Connection, PlayerIsAskedWhenTheServerStaysSilent) {
    auto panel = login();
    // Each silence of 14 seconds brings a question, and confirming it starts another wait. After
    // four such rounds the fifth silence asks a different question, whose confirmation quits the
    // game: 5 times 14, or 70 seconds in all.
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(question(), "");
        wait(14);
        EXPECT_FALSE(UIMgr::IsShowIndicator());
        EXPECT_EQ(question(), GetLocale(19000646));
        confirm();
    }
    wait(14);
    EXPECT_EQ(question(), GetLocale(19000645));
    confirm();
    EXPECT_TRUE(engine.quitting());
}

TEST_F(Connection, FailedReconnectLeadsToTheLoginScreen) {
    // Without a character or a platform the reconnect gives up within 6 seconds of the network's
    // return. With both it goes on trying and needs up to 72 seconds before it reports the
    // interruption.
    const struct {
        uint64_t character;
        int32_t platform;
        int seconds;
        std::string text;
    } cases[] = {{0, 5, 6, "Server Refresh Error : Account Failed 1"},
                 {1, 0, 6, "Server Refresh Error : Account Platform Failed 1"},
                 {1, 5, 72, "The connection was interrupted."}};
    for (const auto& test : cases) {
        expectLog(test.text);
        auto user = makeRec<UserInfo>();
        user->Cuid = test.character;
        NetData::instance()->MainUserInfo = user;
        preferences().setInt("CurrentPlatformTypeInfo", test.platform);
        setReachability(Reachability::None);
        UILogic::GameReConnect();
        // A second call during a running reconnect must neither start another nor upset the first.
        UILogic::GameReConnect();
        // A minute without network does not use up the attempts: the reconnect is still trying and
        // shows its waiting text. Only after the network is back do the seconds of the case count.
        wait(60);
        EXPECT_TRUE(UILogic::IsReconnectTrying());
        EXPECT_TRUE(UIMgr::IsShowIndicator());
        EXPECT_TRUE(shows(findOne<IndicatorPanel>(), LowDataMgr::GetLocale(91180032)));
        setReachability(Reachability::Mobile);
        wait(test.seconds);
        EXPECT_EQ(question(), test.text);
        EXPECT_FALSE(UILogic::IsReconnectTrying());
        EXPECT_FALSE(UIMgr::IsShowIndicator());
        confirm();
        EXPECT_TRUE(UIMgr::IsShowLoading());
        // Takes down the loading screen that confirming brought up, so the next case does not
        // begin behind it.
        UIMgr::CloseLoadingPanel();
    }
}

TEST_F(Connection, ScreensHearOfTheReconnectsEnd) {
    // Registered in the reverse of the expected order, so the string proves that the order comes
    // from the refresh and not from the registration.
    for (auto event : {&QuestUpdateEvent, &QuestReconnectRefresh, &UIQuickSlotUpdateEvent})
        EventListner::instance().RegisterListner(*event,
                                                 [this, event] { called += std::string(event->name) + " "; });
    UIMgr::ReconnectCompleteRefreshEvents();
    EXPECT_EQ(called, "UIQuickSlotUpdateEvent QuestReconnectRefresh QuestUpdateEvent ");
}

TEST_F(Connection, LogoutForgetsTheCharacter) {
    // Leaves a running reconnect, an open popup and a red dot behind; the server list comes from
    // the fixture. The logout has to clear all four.
    UILogic::GameReConnect();
    UIMgr::ShowPopupPanel("", "", {});
    UILogic::OnEnterStage();
    RedDotManager::UpdateRedDotPoint(ERedDotEvents::MAIL_GET, ERedDotPoints::HUD_MENU, 0, true);
    UILogic::GameLogout();
    EXPECT_FALSE(RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU, 0));
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    EXPECT_EQ(question(), "");
    EXPECT_TRUE(NetData::instance()->sServerInfoList.empty());
}

}  // namespace
}  // namespace halvard
