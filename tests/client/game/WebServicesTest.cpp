/*
 * Runs the web features (leaderboard, attendance, translation and wallet) against a host that
 * answers with fixed JSON. A test sets the answer, makes a call, runs a frame so that the callback
 * comes, and checks both the result and the request that was sent. Attendance is the exception: it
 * works on stored boards and server time without a request.
 */
#include "client/data/tables/AttendanceLowData.h"
#include "client/game/rules/events/UIAttendanceHelper.h"
#include "client/game/store/EventStore.h"
#include "client/game/web/GoogleTranslatorWithAuth.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/events.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/login/SignInTest.h"

namespace halvard {
namespace {

struct WebServices : SignInTest {
    WebQuery asked;
    void answerWith(std::string json) {
        // The request is stored before the answer is made, and a later one overwrites it. The JSON
        // is captured by value because the handler outlives this call.
        WebService::useHost([this, json](const WebQuery& query) { return asked = query, says(json); });
    }
};

TEST_F(WebServices, Leaderboard) {
    std::optional<RankItems> mine;
    answerWith(R"({"result": {"id": "a/b?", "rank": 3}})");
    MiniGameRankHelper::GetMyRank("a/b?", [&](auto rank) { mine = rank; });
    frames(1);
    // The slash and question mark in the id have to be escaped, or they would end the path segment
    // and start a query.
    EXPECT_TRUE(asked.address.ends_with(":22003/rank/a%2Fb%3F"));
    EXPECT_EQ(mine.value().rank, 3);

    // An error code makes the list call yield an empty optional and the score call yield false.
    // Both run in the same frame, and the score request is the one left in `asked`.
    answerWith(R"({"error_code": 1, "result": []})");
    MiniGameRankHelper::GetRank(30, [&](auto ranks) { called += ranks ? "list " : "none "; });
    MiniGameRankHelper::InsertScore("a", 7, [&](bool isIn) { called += isIn ? "in" : "refused"; });
    frames(1);
    EXPECT_EQ(asked.method + asked.body, R"(PUT{"id":"a","score":7})");
    EXPECT_EQ(called, "none refused");
}

TEST_F(WebServices, CompleteAttendanceBeginsAnewAfterItsResetHour) {
    const TestRows boards(AttendanceLowData::AttendanceInfoList,
                          R"([{"TID_ui": 1, "RepeatType_b": 1, "AttendanceCount_ui": 7, "ResetTime_b": 5}])");
    const auto board =
        EventStore::instance()->WorldAttendanceInfos.emplace_back(makeRec<WorldAttendanceInfo>());
    board->attendance_id = 1;
    board->last_attendance_dt = "2030-01-01 20:00:00";
    // The last attendance was the evening before and the reset hour is 5. At 4 a full board of 7
    // stays, at 6 an unfinished one keeps its 6, and at 6 the full one starts again from 0.
    const struct {
        int hour;
        uint32_t before, after;
    } cases[] = {{4, 7, 7}, {6, 6, 6}, {6, 7, 0}};
    for (const auto& test : cases) {
        board->attendance_cnt = test.before;
        NetData::instance()->SetServerTime(DateTime(2030, 1, 2, test.hour));
        UIAttendanceHelper::OnWorldAttendanceInfoVerification();
        EXPECT_EQ(*board->attendance_cnt, test.after);
    }
}

TEST_F(WebServices, Translation) {
    // The second answer has no translations, so the callback gets an empty optional, noted as "?".
    for (const char* answer :
         {R"({"data": {"translations": [{"translatedText": "Hallo"}]}})", R"({"data": {}})"}) {
        answerWith(answer);
        GoogleTranslatorWithAuth::TranslateText("de", "Hello",
                                                [&](auto text) { called += text.value_or("?"); });
        frames(1);
    }
    EXPECT_EQ(called, "Hallo?");
    EXPECT_TRUE(asked.body.ends_with("name=\"q\"\r\n\r\nHello\r\n--boundary--\r\n"));

    GoogleTranslatorWithAuth::TranslateText("de", "\r\n--boundary--\r\n", {});
    // The first line of the body is the delimiter in use, and with "--" added it is the closing
    // one. Its first occurrence must be the last boundary in the body; if the text's own
    // "--boundary--" counted as a closing line, the form would end too early.
    EXPECT_EQ(asked.body.find(asked.body.substr(0, asked.body.find('\r')) + "--"),
              asked.body.rfind("--boundary"));
}

TEST_F(WebServices, WalletIsInstalledAndLinked) {
    const auto link = [this] {
        TessvikWalletMgr::StartInstallTessvikApp(
            [this](bool isLinked) { called += isLinked ? "linked " : "not "; });
        frames(1);
    };
    link();  // on a device without the bridge
    toast();

    bool isInstalled = false;
    // The bridge is three functions: is the app there, install it, and fetch a token, which here
    // succeeds at once.
    TessvikWalletMgr::InitData(WalletBridge{[&] { return isInstalled; }, [&] { isInstalled = true; },
                                            [] { TessvikWalletMgr::ResultGetTokenSuccess("token"); }});
    answerWith(R"({"error_code": 300400})");
    // With isInstalled still false this round takes two confirmations. The final round finds it
    // true and takes one.
    link();
    confirm();
    confirm();
    EXPECT_EQ(question(), "Error : Wallet Account Already Exists");

    answerWith(R"({"error_code": 0})");
    link();
    confirm();
    EXPECT_TRUE(asked.body.ends_with(R"("jwt_token":"token"})"));
    TessvikWalletMgr::OnOpenUIShopCoinPanel([this] { called += "shop"; });
    // In order: no bridge, account refused, linked, and then the shop, which opens now that a
    // wallet is linked.
    EXPECT_EQ(called, "not not linked shop");
}

}  // namespace
}  // namespace halvard
