/*
 * Checks how the boot configuration decides whether this version may run, and which addresses and
 * switches it sets. A test publishes JSON on a local host and loads it until either the callback
 * allows the start or a question appears. Bad content is fetched repeatedly before the player is
 * asked, while a version that has been let in is still watched for withdrawal. Region data then
 * supplies the service addresses, unless a login service was fixed by hand.
 */
#include "client/game/boot/Auth.h"

#include <algorithm>
#include <atomic>

#include "client/data/tables/RegionListLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "engine/services/Preferences.h"
#include "tests/client/assets/StartTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

struct BootConfiguration : StartTest {
    Auth& auth = Auth::instance();
    bool allowed = false;

    BootConfiguration() { auth.AuthUrl = server.address("/auth.json"); }

    void publish(const std::string& versions) {
        // The versions are placed under the platform and store, so a text can also add keys beside
        // a version, such as apk_path.
        host["/auth.json"] = R"({"android": {"playstore": {)" + versions + "}}}";
    }
    void load() {
        // Waits for whichever comes first. A question left from before, or an earlier permission,
        // would end the wait at once, so tests that load repeatedly clear the question first.
        auth.LoadAuthData([this] { allowed = true; });
        while (!allowed && question.empty()) engine.frame(0.3f);
    }
    bool opened(const std::string& address) {
        return std::ranges::count(loggedTexts(), "open " + address) > 0;
    }
};

TEST_F(BootConfiguration, SetsAddressesAndSwitches) {
    // Two values are out of range on purpose: 2 does not count as open, and 70000 exceeds the
    // highest port, 65535, so the port stays 22003. Whole numbers written as 0.0 or 1.0 are
    // accepted.
    publish(R"("9.9.9": {"status": 0.0, "assetbundle_path": "http://host", "minigame_open": 2,
        "minigame_port": 70000, "movie_path": "movies", "hide_menu": 1, "dev_mode": 1.0})");
    load();
    EXPECT_TRUE(allowed);
    EXPECT_EQ(auth.GetAssetUrl(ASSETS::assetbundle), "http://host/9.9.9/AssetBundles/");
    // No json path is published, so the default table host is used.
    EXPECT_EQ(auth.GetAssetUrl(ASSETS::json), auth.TableHostUrl + "/9.9.9/json/android/");
    EXPECT_FALSE(auth.MiniGameOpen);
    EXPECT_EQ(auth.MiniGamePort, 22003);
    EXPECT_EQ(auth.MoviePath, "movies");
    EXPECT_FALSE(auth.AdjustActive);
    EXPECT_TRUE(InGameEditor::instance()->ExecuteLoadVideo);
    EXPECT_TRUE(InGameEditor::instance()->TestMode);
}

TEST_F(BootConfiguration, LeadsAVersionThatMayNotRunToTheStore) {
    // An unknown status such as -7 and a version that is not listed are treated like status 2.
    // Status 3 shows the published message instead of a stored text.
    const struct {
        const char* versions;
        const char* text;
    } cases[] = {
        {R"("9.9.9": {"status": 1})", "99990137"},
        {R"("9.9.9": {"status": 2})", "99990138"},
        {R"("9.9.9": {"status": -7})", "99990138"},
        {R"("9.9.8": {"status": 0})", "99990138"},
        {R"("9.9.9": {"status": 3, "msg": "Back at noon"}, "apk_path": "file:///etc/passwd")",
         "Back at noon"},
        {R"("9.9.9": {"status": 3, "msg": "Back soon"}, "apk_path": "https://store/game")", "Back soon"},
    };
    for (const auto& [versions, text] : cases) {
        question.clear();
        publish(versions);
        load();
        EXPECT_NE(question.find(text), question.npos) << question;
        answer();
        EXPECT_EQ(question, "quit");
    }
    EXPECT_FALSE(allowed);
    // The store address comes from the published file, so a file URL must not be opened, whereas
    // the https one is.
    EXPECT_FALSE(opened("file:///etc/passwd"));
    EXPECT_TRUE(opened("https://store/game"));
}

TEST_F(BootConfiguration, IsReadAgainBeforeThePlayerIsAsked) {
    // A parser that recursed without a limit could exhaust the stack on such input.
    const std::string nested(1000, '[');
    const std::pair<const char*, const char*> cases[] = {
        {"<html>", "not JSON"},
        {nested.c_str(), "nested too deeply"},
        {"[]", "an object is expected"},
        {R"({"android": {}})", "nothing for this store"},
        {R"({"android": {"playstore": {"9.9.9": {"status": "0"}}}})", "status: a number is expected"},
        {R"({"android": {"playstore": {"9.9.9": {"hide_menu": 1, "adjust": "1"}}}})", "adjust: a number"},
    };
    for (const auto& [text, problem] : cases) {
        expectLog(problem);
        host["/auth.json"] = text;
        fetched.clear();
        load();
        EXPECT_EQ(question, "retry");
        // The file is fetched eleven times in all before the question comes.
        EXPECT_EQ(fetched.size(), 11u);
        // This clears just the recorded text. The retry question itself is answered after the
        // loop, once a good file is published.
        question.clear();
    }
    publish(R"("9.9.9": {})");
    answer();
    waitUntil([this] { return allowed; });
    // The last bad file had hide_menu 1 ahead of its faulty adjust value, so this shows that a
    // failed read leaves no partial settings.
    EXPECT_FALSE(auth.HideMenu);  // nothing stays of a failed try
    EXPECT_EQ(auth.GetAssetUrl(ASSETS::assetbundle), "");
}

TEST_F(BootConfiguration, ASilentHostIsAskedOnlyOnce) {
    expectLog("cannot read the boot configuration");
    // The handler counts on the server's side while the test reads here, hence the atomic.
    std::atomic<int> requests = 0;
    const WebServer silent([&](const std::string&) {
        ++requests;
        return "";
    });
    auth.AuthUrl = silent.address("/auth.json");
    auth.AnswerTime = 1;
    auth.LoadAuthData({});
    EXPECT_EQ(waitForQuestion(), "retry");
    // Unlike bad content, a host that gives no answer is not tried again by itself, as each try
    // would cost the full answer time.
    EXPECT_EQ(requests, 1);
}

TEST_F(BootConfiguration, NoticesWithdrawal) {
    publish(R"("9.9.9": {"status": 10})");
    load();
    // Status 10 asks first but lets the player go on after the answer.
    EXPECT_NE(question.find("99990155"), question.npos);
    EXPECT_FALSE(allowed);
    answer();
    waitUntil([this] { return allowed; });

    // Each status holds until the question that it leads to.
    for (const char* status : {"3", "3", "2"}) {
        question.clear();
        publish(R"("9.9.9": {"msg": "Back soon", "status": )" + std::string(status) + "}");
        while (question.empty()) engine.frame(1);
    }
    question.clear();
    // Status 2 ends the watching: 100 frames of 10 make 1000 seconds without another fetch or
    // question.
    const size_t reads = fetched.size();
    frames(100, 10);
    EXPECT_EQ(question, "");
    EXPECT_EQ(fetched.size(), reads);
}

TEST_F(BootConfiguration, RegionSetsTheServices) {
    TestRows regions(RegionListLowData::RegionListInfoList,
                     R"([{"TID_ui": 7, "LoginSeverAddress_c": "http://login",
        "LoginSeverPort_c": "8110", "ExchangeAddress_c": "http://trade", "ExchangePort_c": "x"}])");
    auth.SetRegion(RegionListLowData::RegionListInfoList.find(7));
    EXPECT_EQ(auth.LoginUrl(), "http://login");
    EXPECT_EQ(auth.LoginPort, 8110);
    EXPECT_EQ(auth.TradeServerUrl, "http://trade");
    // A port that is not a number, here "x", becomes 0.
    EXPECT_EQ(auth.TradePort, 0);
    EXPECT_EQ(NetData::instance()->curRegionType, 7u);
    EXPECT_EQ(preferences().getInt("CurrentRegionTypeInfo"), 7);

    // The address is split into host and port, and it has to outlast both a new load and another
    // choice of region 7.
    auth.useLoginService("http://near:77");
    publish(R"("9.9.9": {"status": 0})");
    load();
    auth.SetRegion(RegionListLowData::RegionListInfoList.find(7));
    EXPECT_EQ(auth.LoginUrl(), "http://near");
    EXPECT_EQ(auth.LoginPort, 77);
    // Preferences are stored outside the fixture, so the region is removed lest another test start
    // with it.
    preferences().remove("CurrentRegionTypeInfo");
}

}  // namespace
}  // namespace halvard
