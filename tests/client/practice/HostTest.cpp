// The client's own network code against the practice server, over sockets.

#include <chrono>
#include <nlohmann/json.hpp>

#include "client/game/boot/Auth.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/session/OrvexMono.h"
#include "engine/platform/Files.h"
#include "engine/services/WebRequest.h"
#include "practice/host/GameHost.h"
#include "practice/host/WebHost.h"
#include "practice/server/Server.h"
#include "tests/client/SampleContent.h"
#include "tests/client/ui/ScreenTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard::practice {
namespace {

using nlohmann::json;

// Both hosts serve the same rules and hold on to them, so the rules are declared first and
// destroyed last. Gifts, creatures and companions are off, which leaves the test's own client as
// the only one to count.
struct PracticeHost : ScreenTest {
    Server rules{{.gifts = false, .creatures = false, .companion = false}};
    WebHost web{rules, builtContent() / "host", "Open Sesame"};
    GameHost game{rules};

    ~PracticeHost() override {
        // Runs before the hosts are destroyed, and the update lets the client finish closing while
        // they still exist.
        MClient::ClearClient();
        OrvexMono::Update();
    }

    // Client and hosts move on only when polled, so waiting means driving all three in turn. After
    // 20 seconds of real time the assertion fails, but it ends only this function: the calling
    // test carries on. The steady clock is used, so a changed OrvexMono clock does not shift the
    // deadline.
    void waitUntil(auto condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        for (; !condition(); OrvexMono::Update(), web.poll(), game.poll())
            ASSERT_LT(std::chrono::steady_clock::now(), end);
    }
    // An empty body makes it a GET, any other a POST. The key defaults to the right one, so only
    // tests about keys pass their own.
    WebAnswer fetch(const std::string& address, const std::string& body = {},
                    std::string key = "Open Sesame") {
        const WebRequest request({.address = address,
                                  .method = body.empty() ? "GET" : "POST",
                                  .headers = {{"Api-Key", key}},
                                  .body = body});
        waitUntil([&] { return request.done(); });
        return request.answer();
    }
    json post(const std::string& path, const json& body) {
        return json::parse(fetch(web.address() + path, body.dump()).body);
    }
};

TEST_F(PracticeHost, ServesContentAndNothingElse) {
    // The query after the address must not keep the boot configuration from being found.
    EXPECT_NE(fetch(web.bootAddress() + "?1").body.find('"' + web.address() + '"'), std::string::npos);
    for (const auto& [path, status] :
         {std::pair("//etc/passwd", 404), {"/1.0.0", 404}, {"/loginguest", 400}, {"/game/login", 400}})
        EXPECT_EQ(fetch(web.address() + path, "{").status, status) << path;
}

TEST_F(PracticeHost, LeadsToItselfWhateverHostsTheBootConfigurationNames) {
    const TemporaryFolder content;
    writeFile(content.path / "Halvard/MarrowindGlobal/auth.json", R"({"android": {"playstore": {
        "apk_path": "https://store.example.com",
        "1.0.0": {"status": 10, "assetbundle_path": "https://cdn.example.com", "minigame_port": 443,
                  "client_error_log_path": "https://errors.example.com"}}}})");
    // A second host beside the fixture's. waitUntil does not poll it, so the condition below does
    // so itself before asking whether the answer is there.
    WebHost host(rules, content.path, "");
    const WebRequest request({.address = host.bootAddress()});
    waitUntil([&] { return host.poll(), request.done(); });
    const json store = json::parse(request.answer().body)["android"]["playstore"], version = store["1.0.0"];
    EXPECT_EQ(store["apk_path"], "https://store.example.com");
    EXPECT_EQ(version["status"], 10);
    // Content address and port are replaced by the host's own and the error log path is blanked,
    // while the store link and the status pass through unchanged.
    EXPECT_EQ(version["assetbundle_path"], host.address());
    EXPECT_EQ(version["minigame_port"], host.port());
    EXPECT_EQ(version["client_error_log_path"], "");
}

TEST_F(PracticeHost, OnlyTheLoginServiceAsksForTheKey) {
    // Empty, in the wrong case, and one character too long: the key has to match exactly. The boot
    // configuration is given out with any of them.
    for (const char* key : {"", "open sesame", "Open Sesame!"}) {
        EXPECT_EQ(fetch(web.address() + "/loginguest", R"({"device_id": "phone"})", key).status, 403) << key;
        EXPECT_EQ(fetch(web.bootAddress(), {}, key).status, 200) << key;
    }
}

TEST_F(PracticeHost, TheRankingKeepsTheBestScores) {
    // The lower score comes second, so keeping the latest instead of the best would leave 900.
    for (int score : {4000, 900}) post("/rank", {{"id", "U7"}, {"score", score}});
    const json ranks = json::parse(fetch(web.address() + "/rankall/2").body)["result"];
    ASSERT_EQ(ranks.size(), 2u);
    // Another entry holds the first place, so U7 stands at index 1 with rank 2. Asking for U7
    // alone must give the same record.
    EXPECT_EQ(ranks[1], json({{"id", "U7"}, {"score", 4000}, {"rank", 2}}));
    EXPECT_EQ(json::parse(fetch(web.address() + "/rank/U7").body)["result"], ranks[1]);
    EXPECT_NE(json::parse(fetch(web.address() + "/rank/U8").body)["error_code"], 0);
}

TEST_F(PracticeHost, FromSigningInToTheGameServer) {
    loadSampleTables();
    const json account = post("/loginguest", {{"device_id", "phone"}})["result"];
    // The account is real but its key is made up, so the login has to be refused before the right
    // key is tried.
    json key = {{"account_gsn", account["account_gsn"]}, {"certification_key", "guess"}};
    EXPECT_EQ(post("/game/login", key)["error_code"], 100101);
    key["certification_key"] = account["certification_key"];
    const json place = post("/game/login", key)["result"];

    // The key and the account data must be in place before the connection starts, as
    // MainServerLogin is not given them.
    Auth::instance().ServerPublicKey = game.publicKey();
    NetData::instance()->ullAuid = key["account_gsn"];
    NetData::instance()->strCertificationKey = key["certification_key"];
    MClient::StartGame(place["external_host_name"], place["external_port"], EServerType::eST_Game, {});
    waitUntil(MClient::isConnect);
    // Optional, so that no answer yet can be told from a refusal.
    std::optional<bool> accepted;
    MClient::MainServerLogin("phone", EPlatformType::ePT_Guest, "", [&](bool ok) { accepted = ok; });
    waitUntil([&] { return accepted.has_value(); });
    EXPECT_EQ(accepted, true);

    // The session outlives its connection for a while.
    game.dropConnections();
    int64_t now = OrvexMono::ticks();
    // Each look at the clock moves it on by a hundredth of a second, so the client's timed waits
    // pass quickly. The function refers to a local variable and must be taken out again before the
    // test ends.
    OrvexMono::setClock([&] { return now += TimeSpan::perSecond / 100; });
    bool isAsked = false, isAnswered = false;
    waitUntil([&] {
        // Asks once and then waits. A failed attempt sets isAsked back to false, so the next turn
        // asks again; a success sets both flags and ends the wait.
        if (!std::exchange(isAsked, true))
            MClient::GameServerConnect([&](bool ok) { isAsked = isAnswered = ok; });
        return isAnswered;
    });
    // Still one client: the new connection took up the old session and did not open a second.
    EXPECT_EQ(rules.clients().size(), 1u);

    MClient::ClearClient();
    waitUntil([&] {
        // Large ticks let the server's patience with the departed client run out, after which it
        // closes the session by itself.
        rules.tick(20);
        return std::ranges::all_of(rules.clients(), &Client::closed);
    });
    OrvexMono::setClock({});
}

}  // namespace
}  // namespace halvard::practice
