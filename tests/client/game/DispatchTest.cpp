/*
 * Follows requests and replies through the client: who gets told of an answer, a refusal or a lost
 * connection, how often, and what happens to the session and the waiting indicator afterwards.
 * Most tests send a request through MClient, feed a reply or an event into the session, and
 * compare the string "called", to which the callbacks append in the order they run. The last test
 * covers the helpers for lists of records, without a connection.
 */
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/store/NetData.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/errors.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/session.h"
#include "client/net/protocol/stage.h"
#include "client/net/session/OrvexMono.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/spare/game/LoginServerRecvHandler.h"
#include "tests/client/game/NetTest.h"

namespace halvard {
namespace {

// Most tests use this one request and its reply, as a stand for any kind. The stage id 7 is looked
// for in the sent request.
struct Dispatch : NetTest {
    using Channels = ResGetStageChannelInfos;
    void ask(OnReply<Channels> callback) { MClient::GetStageChannelInfos(7, callback); }
    void answer() { receive(Channels()); }
};

TEST_F(Dispatch, CallbackRunsOnceAfterTheHandler) {
    ask([&](const Outcome<Channels>& outcome) {
        // The store already holds the reply when the callback runs. The second receive finds no
        // callback left, so the size 1 is noted once.
        EXPECT_EQ(StageStore::instance()->StageChannelInfos, outcome->listStageChannelInfo);
        called += std::to_string(outcome->listStageChannelInfo.size());
    });
    EXPECT_EQ(lastSent<ReqGetStageChannelInfos>()->StageTid, 7u);
    Channels reply;
    reply.listStageChannelInfo = {makeRec<StageChannelInfo>()};
    receive(reply);
    receive(reply);
    EXPECT_EQ(called, "1");

    UIMgr::OnDestroyInfos();
    EXPECT_TRUE(StageStore::instance()->StageChannelInfos.empty());
}

// A newer callback silently replaces the older one. One that asks again while it runs leaves its
// new callback waiting for the next reply, here the refusal. An empty callback replaces nothing,
// so "waiting" still gets its answer.
TEST_F(Dispatch, OneCallbackWaitsPerKind) {
    ask(notes("replaced"));
    ask([&](bool) { ask(notes("second")); });
    answer();
    EXPECT_EQ(called, "");
    refuse<Channels>();
    answer();
    EXPECT_EQ(called, "second:refused ");
    ask(notes("waiting"));
    ask({});
    answer();
    EXPECT_EQ(called, "second:refused waiting:ok ");
}

// The waiting callback fails through the loss, and a request made after it fails at once instead
// of being kept for the new connection.
TEST_F(Dispatch, LossFailsTheWaitingOnceAndReconnects) {
    ask(notes("waiting"));
    loseSession();
    ask(notes("unsent"));
    EXPECT_EQ(called, "waiting:failed unsent:failed ");
    EXPECT_TRUE(UILogic::IsReconnectTrying());
    EXPECT_EQ(restarts, 0);
}

// The logout happens while the loss is being told, and it keeps the other callback from being told
// at all.
TEST_F(Dispatch, CallbackThatLogsOutAtALossEndsEverything) {
    MClient::EnterStage(1, 1, [](bool) { UILogic::GameLogout(); });
    ask(notes("dropped"));
    loseSession();
    EXPECT_EQ(called, "");
    EXPECT_FALSE(UILogic::IsReconnectTrying());
}

TEST_F(Dispatch, ServerMoveRestartsTheSessionOnlyOnce) {
    // In this state a loss is part of the move, so the session is started anew rather than
    // reconnected, and the second loss must not start it again.
    NetData::instance()->eUserState = EUserState::eUS_ServerMove;
    loseSession();
    loseSession();
    EXPECT_EQ(restarts, 1);
    EXPECT_FALSE(MClient::isConnect());
    EXPECT_FALSE(UILogic::IsReconnectTrying());
}

TEST_F(Dispatch, ConnectionThatNeverOpenedOnlyTellsItsCaller) {
    const auto start = [&] {
        MClient::StartGame("other", 2, EServerType::eST_Game,
                           [&](SessionEventType event) { called += std::string(nameOf(event)) + " "; });
    };
    start();
    // The first start changes nothing while a client exists: the address stays "game" and no event
    // is told. Only after ClearClient does a start take effect.
    EXPECT_EQ(address.host, "game");
    MClient::ClearClient();
    start();
    loseSession();
    EXPECT_EQ(restarts, 0);
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    start();
    openSession();
    EXPECT_EQ(called, "kStopped kOpened ");
}

TEST_F(Dispatch, NetworkTakesNoRequestUntilItIsOpen) {
    MClient::ClearClient();
    MClient::useSessions(openNetworkSession);
    MClient::StartGame("127.0.0.1", 1, EServerType::eST_Game,
                       [&](SessionEventType event) { called += nameOf(event); });
    ask(notes("early"));
    // The clock reads a local variable, so it must be reset before the test ends. A hundred steps
    // of a fifth of a second let 20 seconds pass without waiting for them.
    int64_t now = OrvexMono::ticks();
    OrvexMono::setClock([&] { return now; });
    for (int i = 0; i < 100; ++i, now += TimeSpan::perSecond / 5) OrvexMono::Update();
    OrvexMono::setClock({});
    EXPECT_EQ(called, "early:failed kStopped");
    EXPECT_FALSE(UILogic::IsReconnectTrying());
}

TEST_F(Dispatch, ErrorsAreToldByTheirCode) {
    // The sign of a code does not matter. 300000 maps to text 12000000, so -305015 maps to
    // 12005015, while 310000 is looked up among the server's texts. INT32_MIN has no positive
    // counterpart and is told as INT32_MAX.
    const struct {
        int32_t code;
        std::string toast;
    } cases[] = {{0, ""},
                 {300000, GetLocale(12000000)},
                 {-305015, GetLocale(12005015)},
                 {310000, LowDataMgr::Get_ServerLocale(eServerLocale::Error, 310000)},
                 {INT32_MIN, LowDataMgr::Get_ServerLocale(eServerLocale::Error, INT32_MAX)}};
    for (const auto& test : cases) {
        called.clear();
        // Set again in each round, to show that a refusal of whatever code ends the move.
        NetData::instance()->eUserState = EUserState::eUS_ServerMove;
        ask(notes("asked"));
        refuse<Channels>(test.code);
        EXPECT_EQ(refusal(), test.toast) << test.code;
        EXPECT_EQ(called, "asked:refused ");
        EXPECT_EQ(NetData::instance()->eUserState, EUserState::eUS_None);
    }
}

// A refusal is matched by the reply name it carries. The first one comes while only "entry" waits
// and must not touch it; the empty name and the bare "res_" match nothing. The last one repeats a
// name whose callback has already been told, so "channel" appears once.
TEST_F(Dispatch, RefusalFindsARequestThatWaitsForAnotherKind) {
    const auto refuseNamed = [&](const char* reply) {
        receive(record<ResError>([&](auto& error) { error.Code = 1, error.PacketName = reply; }));
    };
    MClient::EnterStage(40, 1, notes("entry"));
    refuseNamed("res_ChangeChannel");
    MClient::ChangeChannel(2, notes("channel"));
    MClient::ReturnHome(notes("home"));
    for (const char* reply : {"", "res_", "res_ReturnHome", "res_ChangeChannel", "res_ChangeChannel"})
        refuseNamed(reply);
    EXPECT_EQ(called, "home:refused channel:refused ");
}

// Without a client the request cannot go out, so its callback fails and the state stays as it was.
TEST_F(Dispatch, ServerMoveThatIsNotSentChangesNoState) {
    MClient::ClearClient();
    NetData::instance()->eUserState = EUserState::eUS_Idle;
    MClient::ServerMove(EServerType::eST_Inter_Siege, 1, 1, notes("move"));
    EXPECT_EQ(called, "move:failed ");
    EXPECT_EQ(NetData::instance()->eUserState, EUserState::eUS_Idle);
}

TEST_F(Dispatch, RepliesOfALoginServerFailTheirCallbacksOnce) {
    LoginServerRecvHandler login;
    login.RegisterLoginServerRecvHandler();
    // The message is empty, so the login reply fails its callback, once for two arrivals. The
    // callback filed under res_EnterStage is not run.
    for (const char* reply : {"res_LoginResult", "res_EnterStage"}) {
        login.AddCallbackFunction(reply, notes(reply));
        for (int i = 0; i < 2; ++i) login.OnLoginServerRecvMessage(reply, OrvMessage());
    }
    EXPECT_EQ(called, "res_LoginResult:failed ");
}

// The waiting callback is dropped without a word, since nothing can go on. The player gets a
// question, and confirming it quits the game.
TEST_F(Dispatch, FatalErrorDropsAllAndEndsTheGame) {
    ask(notes("asked"));
    refuse<Channels>(int32_t(NetError::DoubleLogin));
    frames(1);
    EXPECT_EQ(called, "");
    EXPECT_FALSE(MClient::isConnect());
    EXPECT_FALSE(UILogic::IsReconnectTrying());
    EXPECT_EQ(question(), GetLocale(19000629));
    confirm();
    EXPECT_TRUE(engine.quitting());
}

// A refusal does not reach the callback here, because the request is sent again. Only the loss of
// the session ends the repeating and reports the failure.
TEST_F(Dispatch, LoadingCompleteIsRepeatedUntilTheLineIsLost) {
    MClient::LoadingComplete(notes("loaded"));
    refuse<ResLoadingComplete>();
    frames(3, 1);
    client()->OnTransportEvent(TransportEventType::kReconnecting);
    frames(3, 1);
    EXPECT_EQ(allSent<ReqLoadingComplete>().size(), 3u);
    EXPECT_EQ(called, "");
    loseSession();
    frames(3, 1);
    EXPECT_EQ(called, "loaded:failed ");
}

TEST_F(Dispatch, AServerThatNeverBeginsTheGameCountsAsLost) {
    MClient::LoadingComplete(notes("loaded"));
    // Stops at the first note; the bound of 200 seconds only keeps a failing test from running
    // forever.
    for (int second = 0; second < 200 && called.empty(); ++second) frames(1, 1);
    EXPECT_EQ(called, "loaded:failed ");
    EXPECT_EQ(allSent<ReqLoadingComplete>().size(), 6u);
    EXPECT_TRUE(UILogic::IsReconnectTrying());
}

// What the player would do again may have been done.
TEST_F(Dispatch, AServerThatOwesAnAnswerForAMinuteCountsAsLost) {
    ask(UILogic::replyTo(notes("asked")));
    expectLog("인디게이터 에러 발생");
    // One second more than the minute that the server is given.
    frames(61, 1);
    EXPECT_EQ(called, "asked:failed ");
    EXPECT_EQ(refusal(), "");
    EXPECT_TRUE(UILogic::IsReconnectTrying());
}

TEST_F(Dispatch, NothingIsOwedToARoutineWhoseAnswerALaterRequestTook) {
    // The reply is a parameter because a coroutine copies its parameters into its frame, whereas a
    // capture would live only as long as the lambda.
    const auto waits = [](Reply<bool> reply) -> Routine { co_await answerOf(reply, UILogic::Wait::Silent); };
    const Reply<bool> reply;
    ask(reply);
    const RoutineHandle waiting = NetData::instance()->start(waits(reply));
    // Takes the place of the routine's reply, so the answer goes to "later". The routine must then
    // be finished, and must not count as owed an answer when the minute is over.
    ask(notes("later"));
    answer();
    frames(61, 1);
    EXPECT_TRUE(waiting.done());
    EXPECT_FALSE(UILogic::IsReconnectTrying());
}

TEST_F(Dispatch, WrappersHideTheIndicatorOnEveryWayOut) {
    // Of the three ways only the answer adds "done"; the refusal and the reconnecting just have to
    // hide the indicator.
    const std::function<void()> ways[] = {
        [&] { answer(); }, [&] { refuse<Channels>(); },
        [&] { client()->OnTransportEvent(TransportEventType::kReconnecting); }};
    for (const auto& end : ways) {
        ask(UILogic::replyTo(says("done")));
        EXPECT_TRUE(UIMgr::IsShowIndicator());
        end();
        EXPECT_FALSE(UIMgr::IsShowIndicator());
    }
    MClient::ClearClient();
    ask(UILogic::replyTo(notes("unsent")));
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_EQ(called, "done unsent:failed ");
}

TEST_F(Dispatch, AWaitEndsWithItsOwnAnswerOnly) {
    ask(UILogic::replyTo(says("displaced")));
    ask(UILogic::replyTo(says("done")));
    // Neither the refusal of another kind nor a plain call to hide the panel may end the wait for
    // the channels.
    refuse<ResUseItem>();
    UIMgr::ShowIndicatorPanel(false);
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    answer();
    EXPECT_FALSE(UIMgr::IsShowIndicator());

    ask(UILogic::replyTo(says("cut off")));
    // The wait is cut off and the indicator shown again for another reason. The late answer still
    // runs its callback but must leave that indicator alone.
    UIMgr::EndWaits();
    UIMgr::ShowIndicatorPanel(true);
    answer();
    EXPECT_TRUE(UIMgr::IsShowIndicator()) << "it is somebody else's by now";
    EXPECT_EQ(called, "done cut off ");
}

TEST_F(Dispatch, OnlyCheckedWrappersQuitAtAWrongBuild) {
    // Unchecked goes first, while nothing has yet told the engine to quit.
    for (auto wait : {UILogic::Wait::Unchecked, UILogic::Wait::Checked}) {
        ask(UILogic::replyTo(Action<bool>(), wait));
        refuse<Channels>(int32_t(NetError::NotClientBuildVer));
        frames(1);
        EXPECT_EQ(engine.quitting(), wait == UILogic::Wait::Checked);
    }
}

TEST_F(Dispatch, DevelopersSeeOnlyTheLatestCalls) {
    Auth::instance().isDevMode = true;
    // More answers than the 200 entries that are kept. The request afterwards must still be
    // recorded, as the last entry and under the name of its reply.
    for (int i = 0; i < 300; ++i) answer();
    ask({});
    EXPECT_EQ(RecvHandler::CallResNames().size(), 200u);
    EXPECT_EQ(RecvHandler::CallResNames().back(), ">>>> SEND res_GetStageChannelInfos");
}

TEST(Records, HoldOneRecordPerKey) {
    const auto user = [](uint64_t id, const char* name, uint32_t stage) {
        return record<UserInfo>(
            [&](UserInfo& made) { made.Cuid = id, made.NickName = name, made.LastStageId = stage; });
    };
    Records<UserInfo> list;
    // Merging updates the record in place, and only in the fields named: "shown" gets stage 5 but
    // stays "Ann". The empty record is ignored.
    const auto shown = merge(list, user(1, "Ann", 1), &UserInfo::Cuid);
    merge(list, user(2, "Bob", 1), &UserInfo::Cuid);
    merge(list, Rec<UserInfo>(), &UserInfo::Cuid);
    merge(list, user(1, "Eve", 5), &UserInfo::Cuid, &UserInfo::LastStageId);
    EXPECT_EQ(findBy(list, &UserInfo::NickName, "Ann"), shown);
    EXPECT_EQ(shown->LastStageId, 5u);

    // Replacing puts another record into the list, so whoever holds the old one still sees "Ann".
    replace(list, user(1, "Eve", 6), &UserInfo::Cuid);
    EXPECT_EQ(list[0]->NickName, "Eve");
    EXPECT_EQ(shown->NickName, "Ann");
    EXPECT_FALSE(removeBy(list, &UserInfo::Cuid, 3u));
    EXPECT_TRUE(removeBy(list, &UserInfo::Cuid, 1u));
    EXPECT_EQ(list.size(), 1u);
}

}  // namespace
}  // namespace halvard
