/*
 * Checks two records that the client makes of its talk with the server: error codes uploaded to a
 * web service, and a traffic log on disk. The first test waits for a local web server that answers
 * while frames run; the second reads the log files back. Both take the character's identity from
 * the shared store, so it is set before the traffic starts.
 */
#include <future>

#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/ServerCommunicationLogger.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stage.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tests/client/game/NetTest.h"
#include "tests/support/WebServer.h"

namespace halvard {
namespace {

using Reports = NetTest;

TEST_F(Reports, EachErrorIsUploadedOnce) {
    std::vector<std::string> uploads;
    std::promise<void> both;
    WebServer service([&](const std::string& request) {
        uploads.push_back(request);
        // The promise may be fulfilled just once, hence the exact count. Waiting for it also makes
        // the uploads visible to the test before it reads them.
        if (uploads.size() == 2) both.set_value();
        return webAnswer("");
    });
    Auth::instance().ServerErrorCodeLogPath = service.address("/error");
    Auth::instance().WebApiKey = "operator";
    NetData::instance()->MainUserInfo->Cuid = 7;
    // Of these four codes, 20 and 21 are the ones expected to arrive; -20 and 9996 must leave no
    // upload before them.
    for (int32_t code : {-20, 20, 9996, 21}) refuse<ResEnterStage>(code);

    const auto arrival = both.get_future();
    // Frames of zero length let the client work without moving its time. At a millisecond or more
    // per try, the limit is at least 30 seconds.
    for (int tries = 0; arrival.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready;
         ++tries) {
        ASSERT_LT(tries, 30'000);
        frames(1, 0);
    }
    EXPECT_TRUE(uploads[0].starts_with("PUT /error"));
    EXPECT_NE(uploads[0].find("api-key: operator"), std::string::npos);
    EXPECT_TRUE(uploads[0].ends_with(
        R"({"account_gsn":0,"unit_gsn":7,"channel":0,"error_code":20,"contents":"res_EnterStage"})"));
    EXPECT_NE(uploads[1].find(R"("error_code":21)"), std::string::npos);
}

TEST_F(Reports, TrafficLogKeepsToItsFolderAndHidesCredentials) {
    using namespace ServerCommunicationLogger;
    InGameEditor::instance()->TestMode = InGameEditor::instance()->NeedServerCommnicationLoging = true;
    const auto net = NetData::instance();
    net->SetServerTime(DateTime(2024, 3, 5));
    // The same word serves as certification key and as wallet password, so one search of the log
    // covers both.
    net->strCertificationKey = "sesame";
    net->MainUserInfo->NickName = "../Ann";
    std::vector<std::filesystem::path> files;
    // 23 begins with 2, so clearing the log of character 2 by a loose name match would also delete
    // the other file.
    for (uint64_t character : {23, 2}) {
        net->MainUserInfo->Cuid = character;
        MClient::DeleteCharacter(99, {});
        LoggingWebReq(R"({"user": {"wallet_signpass": "sesame", "name": "Bob"}})", "login");
        files.push_back(GetFilePath());
    }
    // The three characters of "../" become underscores after the separator, which keeps the file
    // inside the folder of its day.
    EXPECT_EQ(files[1], dataFolder() + "/ServerLogJsonData/2024-03-05/ServerLog_0_2_NickName____Ann.json");
    const std::string log = readFile(files[1]).value_or("");
    for (const char* shown : {"req_DeleteCharacter", "\"ullCuid\": 99", "},\n{", "Bob"})
        EXPECT_NE(log.find(shown), log.npos) << shown;
    EXPECT_EQ(log.find("sesame"), log.npos);

    // The last pass left character 2 as the current one.
    ClearCurCharactorLogAll();
    EXPECT_TRUE(exists(files[0]));
    EXPECT_FALSE(exists(files[1]));
}

}  // namespace
}  // namespace halvard
