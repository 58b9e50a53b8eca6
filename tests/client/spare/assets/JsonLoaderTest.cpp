/*
 * Checks how single tables named by a downloaded list are fetched, stored enciphered and offered
 * as plain text in LoadedJsonDataDic. The fixture removes stored tables and dates and points the
 * loader at the test host. Each case then goes through download, which publishes a list and waits
 * for completion or a question.
 */
#include "client/spare/assets/JsonLoader.h"

#include "client/data/Des.h"
#include "engine/platform/Files.h"
#include "tests/client/assets/StartTest.h"

namespace halvard {
namespace {

struct SingleTables : StartTest {
    const std::string folder = "/9.9.9/json/android/", kept = dataFolder() + "/json/Item.json";
    JsonLoader& tables = JsonLoader::instance();

    SingleTables() {
        for (const char* old : {"/json", "/jsondatadate"}) std::filesystem::remove_all(dataFolder() + old);
        Auth::instance().TableHostUrl = server.address("");
        useHost();
        host[folder + "Item%231.json"] = "old";
        host[folder + "Item%232.json"] = "new";
    }

    void download(const std::string& list) {
        host[folder + "list"] = list;
        fetched.clear();
        float ratio = 0;
        tables.DownLoadAndCheckRoutine("list", [&](float now, const std::string&) { ratio = now; });
        waitUntil([&] { return ratio == 1 || !question.empty(); });
        // The callback holds a reference to the local ratio, so no routine may run on after this
        // function returns.
        LoopUpdater::Instance->stopAll();
    }
};

TEST_F(SingleTables, AreKeptEncipheredUntilTheirDateChanges) {
    const std::string first = R"([{"name": "Item#1.json"}, {"name": "Item_Binary#1.json"}])";
    for (const char* state : {"new", "kept", "damaged"}) {
        if (state == std::string("damaged")) writeFile(kept, "?");
        download(first);
        // The list itself is one request, and Item is the second when it is new or damaged;
        // Item_Binary is not requested in any state.
        EXPECT_EQ(fetched.size(), state == std::string("kept") ? 1u : 2u) << state;
        EXPECT_EQ(tables.LoadedJsonDataDic, (TextMap<std::string>{{"Item.json", "old"}}));
    }
    EXPECT_EQ(readFile(kept), tableCipher().Encrypt("old"));
    download(R"([{"name": "Item#2.json"}])");
    EXPECT_EQ(tables.LoadedJsonDataDic.at("Item.json"), "new");
}

TEST_F(SingleTables, ThatCannotBeHadEndTheGame) {
    for (const char* name : {"None#1.json", "../preferences#1.json"}) {
        download(R"([{"name": ")" + std::string(name) + R"("}])");
        EXPECT_TRUE(question.ends_with(name));
        question.clear();
    }
}

}  // namespace
}  // namespace halvard
