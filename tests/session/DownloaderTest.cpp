/*
 * Runs the downloader against a small file server and compares what it reports, and what it leaves
 * on disk, with what was published. The fixture gathers the ready and finished callbacks in one
 * string, and its helpers turn the update loop until that string holds something and then hand it
 * over, so an expectation reads one step of a run. The order is to publish files with their list,
 * then check, then download. The clock is a number that belongs to the fixture, so the waits
 * between tries cost no real time.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <future>
#include <nlohmann/json.hpp>

#include "client/spare/session/OrvexHttpDownloader.h"
#include "engine/platform/Files.h"
#include "engine/text/Format.h"
#include "practice/wire/Wire.h"
#include "tests/session/FileServer.h"
#include "tests/support/ExpectLog.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

using Json = nlohmann::json;
using Files = std::map<std::string, std::string>;  // contents by path

// The size counts bytes and the sum covers the whole content, so a test that changes one field
// afterwards gets an entry that contradicts the file.
Json entryFor(const std::string& path, const std::string& content) {
    return {{"path", path}, {"size", content.size()}, {"md5", md5Of(content)}};
}

struct Downloader : testing::Test {
    FileServer server;
    TemporaryFolder folder;
    std::shared_ptr<OrvexHttpDownloader> downloader = OrvexHttpDownloader::Create();
    std::string events;
    int64_t now = 1;

    Downloader() {
        // The clock reads a member through this, which is why the destructor has to replace it
        // before the fixture goes.
        OrvexMono::setClock([this] { return now; });
        downloader->ReadyCallback.add(
            [this](int32_t count, uint64_t size) { events += formatText("ready {0}/{1}", count, size); });
        downloader->FinishedCallback.add([this](DownloadResult result) { events += nameOf(result); });
    }
    ~Downloader() override {
        // One update after the stop lets the downloader deliver what is still queued and drop
        // references to itself. Without it the count below could be more than one.
        downloader->Stop();
        OrvexMono::Update();
        EXPECT_EQ(downloader.use_count(), 1) << "nothing keeps it once it has ended";
        OrvexMono::setClock({});
    }

    // The list is dumped after the loop, when it names all the files. An empty map would leave it
    // as JSON null, without any "data".
    void publish(const Files& files) {
        Json list;
        for (const auto& [path, content] : files) {
            list["data"].push_back(entryFor(path, content));
            server.serve("/" + path, content);
        }
        server.serve("/list", list.dump());
    }

    // No time passes meanwhile.
    std::string next() {
        // This returns as soon as there is any event, so events raised within the same update come
        // back joined, such as "a 4/4 100% SUCCESS".
        repeatUntil(OrvexMono::Update, [this] { return !events.empty(); });
        return std::exchange(events, {});
    }
    // The result is "ready count/bytes" when something has to be fetched, "SUCCESS" when the
    // folder is already in step, and "FAILED" when the list is missing or refused.
    std::string check() {
        downloader->GetDownloadList(server.address(), folder.path, "/list");
        return next();
    }
    std::string download(const std::string& prefix = "") {
        prefix.empty() ? downloader->StartDownload() : downloader->StartDownload(prefix);
        return next();
    }
    // Half a second passes in each frame.
    std::string nextInTime() {
        // Needed where a failed try is repeated after a wait: with next() the clock would stand
        // still and the next try would never come due.
        repeatUntil([this] { pass(0.5f); }, [this] { return !events.empty(); });
        return next();
    }
    void pass(float seconds) {
        // The clock counts ten million ticks to the second, so half a second adds 5,000,000.
        now += int64_t(seconds * 10'000'000);
        OrvexMono::Update();
    }

    // All that has been written, but the cached list.
    Files stored() const {
        // The keys are relative to client_data, so the result can be compared directly with the
        // map that was published. An unfinished file left under another name would show up as an
        // extra entry.
        Files files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path))
            if (entry.is_regular_file() && entry.path().filename() != kCachedFileName)
                files[entry.path().lexically_relative(folder.path / "client_data")] = *readFile(entry.path());
        return files;
    }

    static bool logged(const std::string& end) {
        return std::ranges::any_of(loggedTexts(),
                                   [&](const std::string& text) { return text.ends_with(end); });
    }
};

TEST_F(Downloader, KeepsTheFolderInStepWithTheList) {
    // The sizes are 5, 0 and 1531 bytes, 1536 together, which the log shows as 1.5K.
    Files files = {{"a", "first"}, {"empty", ""}, {"maps/town/b", std::string(1531, 'b')}};
    publish(files);
    std::string ended;
    downloader->UpdateCallback.add(
        [&](const std::string& path, int64_t bytes, int64_t size, int32_t percentage) {
            // How many steps lie before the end depends on how the bytes arrive, so just the last
            // report of a file is kept. An empty file also reports 100 percent, as 0/0.
            if (percentage == 100) ended += formatText("{0} {1}/{2} ", path, bytes, size);
        });
    int verified = 0;
    downloader->VerifyCallback.add([&](const std::string&) { ++verified; });

    EXPECT_EQ(check(), "ready 3/1536");
    EXPECT_EQ(download(), "SUCCESS");
    EXPECT_EQ(stored(), files);
    EXPECT_EQ(ended, "a 5/5 empty 0/0 maps/town/b 1531/1531 ");
    EXPECT_EQ(downloader->CurrentDownloadFileCount(), 3);
    EXPECT_EQ(downloader->CurDownloadFileSize(), 1536u);
    EXPECT_TRUE(logged("[Downloader] Ready to download 3 file(s) (1.5K)"));

    // Reading the requests also clears them, so the next reading shows what the second check alone
    // has asked for.
    server.asked();
    EXPECT_EQ(check(), "SUCCESS");
    EXPECT_EQ(server.asked(), "/list ");
    // The count runs over both checks: three files that are already in place raise it once in all.
    EXPECT_EQ(verified, 1);

    // A file that has left the list must also leave the folder, or the comparison with stored()
    // below fails. "maps/town/b" is unchanged, so one file of 3 << 20 = 3145728 bytes remains to
    // be fetched.
    files.erase("empty");
    files["a"] = std::string(3 << 20, 'a');
    publish(files);
    EXPECT_EQ(check(), "ready 1/3145728");
    EXPECT_EQ(download(), "SUCCESS");
    EXPECT_TRUE(stored() == files);
    EXPECT_TRUE(logged("[Downloader] Ready to download 1 file(s) (3M)"));

    // The cached list is cut off in the middle and cannot be parsed. Both files are then fetched
    // again although they are intact: 3145728 + 1531 = 3147259 bytes.
    writeFile(downloader->DownloadPath() + kCachedFileName, "{ \"list\": [ {");
    EXPECT_EQ(check(), "ready 2/3147259") << "without a cached list no file is known";
}

TEST_F(Downloader, FetchesFilesFromWhereTheListSays) {
    const Json entry = entryFor("a b/#1?", "content");
    // The list is served at the root because the call below names no path for it. Its "url" moves
    // the files to /mirror, and the doubled entry must count once, which gives 1/7 and not 2/14.
    server.serve("/", Json{{"url", server.address("/mirror")}, {"data", {entry, entry}}}.dump());
    // The space, the number sign and the question mark are escaped in the request, while the file
    // on disk keeps its plain name.
    server.serve("/mirror/a%20b/%231%3F", "content");
    const std::string address = server.address();
    // This overload takes host and port apart, so the port is cut from what follows the last colon
    // of the address.
    downloader->GetDownloadList("localhost", uint16_t(std::stoi(address.substr(address.rfind(':') + 1))),
                                false, folder.path);
    EXPECT_EQ(next(), "ready 1/7");
    EXPECT_EQ(download(), "SUCCESS");
    EXPECT_EQ(stored(), (Files{{"a b/#1?", "content"}}));
}

TEST_F(Downloader, TellsHowAFileGrows) {
    // A bare listener lets the test write the answer by hand and stop in the middle of it.
    const auto slow = server::listenTcp();
    const std::string url = "http://127.0.0.1:" + std::to_string(slow->port()), answer = webAnswer("1234");
    server.serve("/list", Json{{"url", url}, {"data", {entryFor("a", "1234")}}}.dump());
    // Progress goes into the same string as the other events, so next() also returns when a file
    // has merely grown.
    downloader->UpdateCallback.add(
        [this](const std::string& path, int64_t bytes, int64_t size, int32_t percentage) {
            events += formatText("{0} {1}/{2} {3}% ", path, bytes, size, percentage);
        });
    EXPECT_EQ(check(), "ready 1/4");
    // download() would not do here: it waits for an event, and none comes before the test has
    // accepted the connection and written to it.
    downloader->StartDownload();
    std::unique_ptr<server::Wire> wire;
    repeatUntil([&] { wire = slow->accept(); }, [&] { return wire != nullptr; });

    // All but the last three bytes are the headers and "1", hence 1 of 4 bytes and 25 percent. The
    // file must not yet stand under its final name.
    wire->write(answer.substr(0, answer.size() - 3));
    EXPECT_EQ(next(), "a 1/4 25% ");
    EXPECT_FALSE(stored().contains("a"));
    wire->write("234");
    EXPECT_EQ(next(), "a 4/4 100% SUCCESS");
}

TEST_F(Downloader, RefusesListsThatAreNotSafe) {
    EXPECT_EQ(check(), "FAILED") << "there is no list";
    std::vector<std::string> lists = {
        "", "[]", "{}", R"({"data": []})", R"({"data": 1})", R"({"data": [1]})"};
    // Each fault replaces one field of an entry that follows a good one, so a single bad entry
    // must refuse the whole list. 1ll << 32 is one more than 32 bits can hold, and the length 3
    // keeps the zero byte inside the path.
    const std::pair<const char*, Json> faults[] = {
        {"path", "../out"},
        {"path", "a/../../out"},
        {"path", (folder.path / "out").string()},
        {"path", ""},
        {"path", "a/"},
        {"path", "a/."},
        {"path", std::string("a\0b", 3)},
        {"path", "./cached_files"},
        {"path", "cached_files/a"},
        {"size", -1},
        {"size", 1ll << 32},
        {"size", "1"},
        {"size", nullptr},
        {"md5", "abc"},
        {"md5", nullptr},
    };
    for (const auto& [key, value] : faults) {
        Json entry = entryFor("b", "b");
        entry[key] = value;
        lists.push_back(Json{{"data", {entryFor("a", "a"), entry}}}.dump());
    }
    for (const std::string& list : lists) {
        server.serve("/list", list);
        ASSERT_EQ(check(), "FAILED") << list;
    }
    // Nothing may have been written, not even for the good entry "a" that stood before the bad
    // one.
    EXPECT_TRUE(std::filesystem::is_empty(folder.path));
}

TEST_F(Downloader, GivesNoWrongFileItsName) {
    publish({{"a", "first"}, {"b", "right"}});
    EXPECT_EQ(check(), "ready 2/10");
    // The answers fail in different ways: same length but another sum, one byte short, the right
    // bytes under an error status, and the right bytes where the header promises nine and five
    // come.
    for (const std::string& answer :
         {webAnswer("wrong"), webAnswer("righ"), webAnswer("right", "404 Not Found"),
          std::string("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nright")}) {
        server.answer("/b", answer);
        // After the first round the downloader is paused and has to be continued. "a" arrived in
        // that round and must stay through the others.
        downloader->IsPaused() ? downloader->ContinueDownload() : downloader->StartDownload();
        EXPECT_EQ(nextInTime(), "PAUSED") << answer;
        EXPECT_EQ(stored(), (Files{{"a", "first"}}));
    }
}

TEST_F(Downloader, TakesNoMoreThanTheListedSize) {
    publish({{"a", "longer than listed"}});
    Json entry = entryFor("a", "longer than listed");
    // The server still sends 18 bytes and the sum still fits them, so the listed size of 6 is the
    // one thing that can stop this file.
    entry["size"] = 6;
    server.serve("/list", Json{{"data", {entry}}}.dump());
    EXPECT_EQ(check(), "ready 1/6");
    downloader->StartDownload();
    EXPECT_EQ(nextInTime(), "PAUSED");
    EXPECT_EQ(stored(), Files());
}

TEST_F(Downloader, TriesAFileFourTimesAndThenPauses) {
    publish({{"a", "first"}, {"b", "second"}});
    // "wrong" is as long as "first", so the sum has to reveal it.
    server.serve("/a", "wrong");
    EXPECT_EQ(check(), "ready 2/11");
    server.asked();
    const int64_t start = now;
    downloader->StartDownload();
    EXPECT_EQ(nextInTime(), "PAUSED");
    // The waits double from 2 to 4 to 8 seconds between the four tries, 14 in all. It is a lower
    // bound because time moves in steps of half a second.
    EXPECT_GE(now - start, (2 + 4 + 8) * 10'000'000);
    EXPECT_EQ(server.asked(), "/a /a /a /a ");
    EXPECT_TRUE(downloader->IsPaused());

    server.serve("/a", "first");
    downloader->ContinueDownload();
    // The clock stands still in next(), so continuing has to try at once and not sit out another
    // wait.
    EXPECT_EQ(next(), "SUCCESS");
    EXPECT_EQ(server.asked(), "/a /b ");
}

TEST_F(Downloader, DownloadsByPrefix) {
    publish({{"a", "1"}, {"maps/b", "22"}, {"maps/c", "333"}, {"sounds/d", "4444"}});
    EXPECT_EQ(check(), "ready 4/10");
    downloader->StartDownload("maps/");
    // Had this call been taken up, "sounds/d" would be among the stored files below.
    downloader->StartDownload("sounds/");  // not while it is busy
    EXPECT_EQ(next(), "SUCCESS");
    EXPECT_EQ(stored(), (Files{{"maps/b", "22"}, {"maps/c", "333"}}));
    EXPECT_EQ(downloader.use_count(), 1) << "its owner may never ask for the rest";
    EXPECT_EQ(download("sounds/"), "SUCCESS");
    // A prefix that matches no file ends the run as failed, not as a success with nothing to do.
    EXPECT_EQ(download("films/"), "FAILED");

    // The files of both prefixes are in place by now, so just "a" with its one byte is left.
    EXPECT_EQ(check(), "ready 1/1");
    EXPECT_EQ(download("a"), "SUCCESS");
    EXPECT_FALSE(downloader->IsDownloading());
}

TEST_F(Downloader, StopsAtAnyTime) {
    publish({{"a", "first"}, {"b", "second"}});
    server.answer("/b", "");
    auto stop = [this] {
        downloader->Stop();
        return next();
    };
    // Stopping while the list is fetched, or when ready but not started, gives "FAILED". Once a
    // download runs it gives "PAUSED", and a further stop then ends it with "FAILED".
    downloader->GetDownloadList(server.address(), folder.path, "list");
    EXPECT_EQ(stop(), "FAILED");
    EXPECT_EQ(check(), "ready 2/11");
    EXPECT_EQ(stop(), "FAILED");

    EXPECT_EQ(check(), "ready 2/11");
    downloader->StartDownload();
    // Waiting for the first file makes sure that the interruption falls between "a" and "b", so
    // the next check asks for the 6 bytes of "b" alone.
    repeatUntil(OrvexMono::Update, [this] { return downloader->CurrentDownloadFileCount() == 1; });
    downloader->GetDownloadList(server.address("/elsewhere"), folder.path);  // not while it is busy
    OrvexMono::Quit();
    EXPECT_EQ(next(), "PAUSED");
    EXPECT_EQ(stop(), "FAILED");
    EXPECT_EQ(check(), "ready 1/6") << "what had arrived is remembered";

    // The end of one part of a run does not end the next.
    server.serve("/b", "second");
    downloader->StartDownload();
    downloader->Stop();
    downloader->ContinueDownload();
    // The whole string is awaited here, because next() might return with "PAUSED" before the
    // success is there.
    repeatUntil(OrvexMono::Update, [this] { return events == "PAUSEDSUCCESS"; });
}

TEST_F(Downloader, IsDrivenFromAnotherThread) {
    Files files;
    for (int i = 0; i < 20; ++i) files[std::to_string(i)] = std::string(10'000, char('a' + i));
    publish(files);
    EXPECT_EQ(check(), "ready 20/200000");
    std::jthread player([this](const std::stop_token& stop) {
        downloader->StartDownload();
        for (int32_t pauseAt : {3, 10}) {
            // If the main thread gives up with an exception, the jthread's destructor requests a
            // stop. Without this test the loop could spin on and the join would hang.
            while (downloader->CurrentDownloadFileCount() < pauseAt && !stop.stop_requested())
                std::this_thread::yield();
            downloader->Stop();
            downloader->ContinueDownload();
        }
    });
    // Pauses may be reported before the success, so just the end of the string is compared.
    repeatUntil(OrvexMono::Update, [this] { return events.ends_with("SUCCESS"); });
    player.join();
    EXPECT_EQ(downloader->CurrentDownloadFileCount(), 20);
    // A transfer that was broken off clears up after itself in the background.
    repeatUntil([] {},
                [&] {
                    // Twenty files and the cached list make 21 entries; a leftover of a broken
                    // transfer would make more.
                    return std::ranges::distance(
                               std::filesystem::directory_iterator(downloader->DownloadPath())) == 21;
                });
    EXPECT_TRUE(stored() == files);
}

TEST_F(Downloader, LetsAHandlerWaitForAnotherThreadThatUsesIt) {
    publish({{"a", "first"}});
    // It lives outside the handler because the destructor of a future from std::async waits for
    // its thread. Inside, a deadlock would hang the handler instead of failing after 20 seconds.
    std::future<void> other;
    downloader->ReadyCallback.add([&](int32_t, uint64_t) {
        other = std::async(std::launch::async, [this] { downloader->StartDownload(); });
        // If the handler were called under a lock that StartDownload() needs, the other thread
        // could not finish while this one waits.
        EXPECT_EQ(other.wait_for(std::chrono::seconds(20)), std::future_status::ready);
    });
    EXPECT_EQ(check(), "ready 1/5");
    EXPECT_EQ(next(), "SUCCESS");
}

TEST_F(Downloader, NeedsOnlyItsHandlersToGoOn) {
    publish({{"a", "first"}});
    auto unowned = OrvexHttpDownloader::Create();
    unowned->GetDownloadList(server.address(), folder.path, "list");
    EXPECT_FALSE(unowned->IsDownloading()) << "nobody would hear that it is ready";

    // The handler holds a plain pointer, as a shared one would make the downloader own itself
    // through its callback and it would never expire.
    unowned->ReadyCallback.add([self = unowned.get()](int32_t, uint64_t) { self->StartDownload(); });
    unowned->GetDownloadList(server.address(), folder.path, "list");
    // This gives up the test's own reference while the list is still being fetched. The downloader
    // has to keep itself alive until the file is stored, and then let go.
    const std::weak_ptr watched = std::exchange(unowned, nullptr);
    repeatUntil(OrvexMono::Update, [&] { return watched.expired(); });
    EXPECT_EQ(stored(), (Files{{"a", "first"}}));
}

}  // namespace
}  // namespace halvard
