/*
 * Feeds the client messages with missing, empty or extreme contents and expects that none makes a
 * handler fail. HostileServer sends each handled kind before the login and in a stage,
 * HostileField does so in a world with real units, and HostileAnswers opens and taps the screens
 * while requests get absurd answers. FailureLog collects the telling errors from the log for all
 * three, and each test empties it after a step, so that a failure is reported with the kind or
 * screen that caused it.
 */
#include <regex>

#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/core/Log.h"
#include "engine/services/Preferences.h"
#include "engine/services/WebRequest.h"
#include "tests/client/game/HostileMessages.h"
#include "tests/client/game/NetTest.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

using hostile::Filling;

// Handlers may well complain of what they get; only a failure counts.
struct FailureLog {
    // By the standard library, for a place or a value that is not there
    static bool isRaised(std::string_view text) {
        // Parts of the messages that the exceptions of GNU's standard library carry, such as
        // "vector::_M_range_check". Another library words them differently.
        constexpr std::array signs = {"::at", "::_M_", "::substr", "bad_", "stoi", "stoul", "length_error"};
        return std::ranges::any_of(signs, [&](auto sign) { return text.find(sign) != text.npos; });
    }

    std::string failures;
    // Declared after the string it appends to, which must exist first. It captures this, so the
    // object must stay where it is.
    LogListener usualListener = setLogListener([this](LogLevel level, std::string_view text) {
        const bool isFailure = text.starts_with("The handler of") ||
                               text.find("Failed to decode") != text.npos ||
                               text.find("missing ") != text.npos || isRaised(text);
        if (level == LogLevel::Error && isFailure) failures += std::string(text) + "\n";
    });
    ~FailureLog() {
        setLogListener(usualListener);
        // Messages can leave settings behind, which the next test should not find.
        preferences().clear();
    }
};

// FailureLog is the later base, so it starts listening once NetTest is built and stops before
// NetTest is torn down.
struct HostileServer : NetTest, FailureLog, testing::WithParamInterface<std::tuple<Filling, bool>> {
    void send(MessageType kind, Filling filling) {
        // A message may have closed the connection; then there is nobody to send to.
        if (const auto listener = client())
            listener->OnMessage(MessageTable::Lookup(kind), hostile::envelope(kind, filling));
    }

    // Repairs only what the previous kind has broken: a lost connection is opened anew, a login is
    // undone if the test wants none, and a stage is entered if loading is not complete.
    void prepare(bool isInStage) {
        if (!MClient::isConnect()) {
            MClient::ClearClient();
            MClient::StartGame("game", 1, EServerType::eST_Game, {});
            openSession();
        }
        const auto net = NetData::instance();
        if (!isInStage && net->MainUserInfo->Cuid != 0) destroyNow(net->object());
        if (!isInStage || net->IsLodingComplete) return;
        using enum MessageType;
        // In the order of a real login, each step filled with ones.
        for (MessageType step : {res_CharacterLogin, res_EnterStage, res_LoadingComplete})
            send(step, Filling::Ones);
    }
};

TEST_P(HostileServer, DoesNoHarmWithAnyKind) {
    const auto [filling, isInStage] = GetParam();
    for (MessageType kind : RecvHandler::handledKinds()) {
        SCOPED_TRACE(MessageTable::Lookup(kind));
        prepare(isInStage);
        int answers = 0;
        // Registered for each kind, so that both the answer awaited and the second, unasked one
        // are tried. The callback must run exactly once.
        RecvHandler::AddCBDic(kind, [&](bool) { ++answers; });
        send(kind, filling);
        send(kind, filling);  // which nobody has asked for
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(std::exchange(failures, {}), "");
        // Drops what still waits, so that it cannot be told by the next kind.
        RecvHandler::ClearHandler();
    }
    // Gives delayed work a chance to fail as well.
    frames(3, 2);
    EXPECT_EQ(failures, "");
}

INSTANTIATE_TEST_SUITE_P(Messages, HostileServer,
                         testing::Combine(testing::Values(Filling::Empty, Filling::Shallow, Filling::Hollow,
                                                          Filling::Ones, Filling::Highest, Filling::Lowest),
                                          testing::Bool()),
                         [](const auto& test) {
                             // Makes names such as "OnesInAStage".
                             return std::string(nameOf(std::get<0>(test.param))) +
                                    (std::get<1>(test.param) ? "InAStage" : "BeforeTheLogin");
                         });

// With real units, of which one has the Suid that the messages name.
struct HostileField : FieldTest, FailureLog, testing::WithParamInterface<std::tuple<Filling, bool>> {
    // Makes sure that a unit with this Suid exists, either the hero or a monster beside him. The
    // world is rebuilt only if the last message has ended the game or the hero has another Suid,
    // since that takes a whole login.
    void prepare(uint32_t suid, bool isTheHeros) {
        const auto game = GameInfoBase::G_GameInfo;
        const bool isPlaying = MClient::isConnect() && game && hero() && hero()->InitDone;
        if (!isPlaying || (isTheHeros && hero()->Suid != suid)) {
            destroyNow(NetData::instance()->object());
            me.leaveWorld();
            if (isTheHeros) me.suid = suid;
            logIn();
            loadScene();
        }
        if (isTheHeros || CharacterMgr::instance()->GetUnit(suid)) return;
        const auto monster = makeRec<UnitInfo>();
        monster->Suid = suid, monster->UnitType = uint32_t(eUnitType::Enemy), monster->Cid = wolf;
        monster->Positioninfo = practice::positionInfo(me.position);
        CharacterMgr::instance()->Realize(monster);
    }
};

TEST_P(HostileField, DoesNoHarmWithAnyKind) {
    const auto [filling, namesTheHero] = GetParam();
    // The same number that the filling writes into unsigned 32-bit fields: 1 for Ones, UINT32_MAX
    // for Highest.
    const uint32_t suid = filling == Filling::Highest ? UINT32_MAX : 1;
    for (MessageType kind : RecvHandler::handledKinds()) {
        SCOPED_TRACE(MessageTable::Lookup(kind));
        prepare(suid, namesTheHero);
        RecvHandler::OnMessage(MessageTable::Lookup(kind), hostile::envelope(kind, filling));
        frames(1);
        EXPECT_EQ(std::exchange(failures, {}), "");
    }
}

INSTANTIATE_TEST_SUITE_P(Messages, HostileField,
                         testing::Values(std::tuple(Filling::Ones, true),
                                         std::tuple(Filling::Highest, false)));

// All that the client has been told is absurd, and so is each answer to what its screens ask.
struct HostileAnswers : PlayTest, FailureLog, testing::WithParamInterface<Filling> {
    HostileAnswers() {
        play->onRequest = [this](const practice::Packet& request) {
            // Cuts off "req_" to find the reply of the same name: req_UseItem would lead to
            // res_UseItem. Requests without such a reply, and those made before the deception, are
            // left to the usual server.
            const std::string_view name = MessageTable::Lookup(request.kind).substr(sizeof("req_") - 1);
            const auto answer = MessageTable::kindNamed("res_" + std::string(name));
            if (!answer || !isDeceived_ || !me.client) return;
            server.mishaps[request.kind] = {};
            me.client->outbox.push_back(
                {*answer, hostile::body(*MessageTable::GetType(*answer), GetParam())});
        };
        play->serveLogin();
        play->onWebCall = [](const WebQuery&, WebAnswer& answer) {
            // Matches a numeric field unless its name starts with error_code, which stays so that
            // the answer still counts as a success or failure as before.
            static const std::regex field(R"re(("(?!error_code)\w+":)-?[\d.]+)re");
            // The group is written with two digits because more digits follow: "$012147483647" is
            // group 01 and then 2147483647, and "$011" is group 01 and then 1.
            answer.body = std::regex_replace(answer.body, field,
                                             GetParam() == Filling::Highest ? "$012147483647" : "$011");
        };
    }

    // Some screens lead out of the game.
    void deceive() {
        using enum MessageType;
        const std::set farewells = {res_CharacterLogout, res_ServerMove, noti_ServerKick,
                                    noti_DuplicateLogin};
        // The deception holds until the connection is lost. Then the login has to be answered
        // properly once more, so the flag and the mishaps are cleared before it.
        if (isDeceived_ && MClient::isConnect()) return;
        isDeceived_ = false;
        server.mishaps.clear();
        logIn();
        for (MessageType kind : RecvHandler::handledKinds())
            if (!farewells.contains(kind))
                RecvHandler::OnMessage(MessageTable::Lookup(kind), hostile::envelope(kind, GetParam()));
        // Set only after all messages are in, so that requests made during them still get proper
        // answers.
        isDeceived_ = true;
    }

    void tapAll(const Ref<SceneObject>& screen) {
        for (const auto& area : screen->allInChildren<TouchArea>()) {
            // The list was made before the first tap, and any tap can destroy or disable the areas
            // that follow.
            if (!area || !area->running() || !takesClicks(*area->object())) continue;
            raiseClick(area->object());
            frames(1);
            // A tap may have closed the screen, and the rest of its areas with it.
            if (!screen || !screen->activeInHierarchy()) return;
        }
    }

private:
    bool isDeceived_ = false;
};

TEST_P(HostileAnswers, LeaveTheScreensUsable) {
    // These two are opened but not tapped, as they were given none of the data they are normally
    // opened with.
    const std::set<std::string_view> needsArguments = {"Popup/Dungeon/InfinityTowerResultPanel",
                                                       "Popup/WarPossession/WarPossessionOccupationPanel"};
    for (const ScreenClass& entry : screenClasses()) {
        if (entry.path.starts_with("Test/") || !templateOf(entry.path)->get<UIBasePanel>()) continue;
        SCOPED_TRACE(entry.path);
        // Closes what the last screen has left open before the state is checked and, if need be,
        // built up again.
        UIMgr::TotalReset();
        deceive();
        const auto screen = UIMgr::Open(entry.path);
        frames(2);
        if (screen && !needsArguments.contains(entry.path)) tapAll(screen->object());
        EXPECT_EQ(std::exchange(failures, {}), "");
    }
}

INSTANTIATE_TEST_SUITE_P(Messages, HostileAnswers, testing::Values(Filling::Ones, Filling::Highest),
                         [](const auto& test) { return std::string(nameOf(test.param)); });

}  // namespace
}  // namespace halvard
