/*
 * Runs the announcement board against a local file server and checks both the list it keeps and
 * the images it mirrors into a folder. UpdateList requests the list, images that are missing or
 * differ from their digest are fetched, and one result reaches ResultCallback at the end. Nothing
 * arrives unless pollWebRequests is called, so the tests poll until results has grown. A reply
 * that fails must leave the former list in place.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "client/spare/session/OrvexAnnouncement.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tests/session/FileServer.h"

namespace halvard {
namespace {

using Json = nlohmann::json;
using enum AnnounceResult;

// The address that UpdateList(10) asks for. It must match the count used in update.
const std::string kList = "/announcements/?count=10";

struct Announcements : testing::Test {
    FileServer server;
    OrvexAnnouncement board;
    std::vector<AnnounceResult> results;
    const std::string folder = dataFolder() + "/announce/";

    Announcements() {
        board.Init(server.address());
        board.ResultCallback.add([this](AnnounceResult result) { results.push_back(result); });
    }
    // The folder outlives the board, so without this the images of one test would spare the next
    // one its downloads.
    ~Announcements() override { std::filesystem::remove_all(folder); }

    // Serves the reply as the list, runs one update to its end and gives its result.
    AnnounceResult update(const std::string& reply) {
        server.serve(kList, reply);
        // Called to empty the record of requests, so that a later asked() shows only what this
        // update fetched.
        server.asked();
        results.clear();
        board.UpdateList(10);
        repeatUntil(pollWebRequests, [this] { return !results.empty(); });
        return results.back();
    }

    static std::string listOf(const std::vector<Json>& announcements) {
        return Json{{"list", announcements}}.dump();
    }
    // Takes Json instead of strings so that tests can pass a number or null where a text belongs.
    static Json withImage(const Json& url, const Json& md5) {
        return {{"image_url", url}, {"image_md5", md5}};
    }
};

TEST_F(Announcements, MirrorTheImagesThatAreMissingOrChanged) {
    // The first image is missing and the changed one has another digest, so both are fetched. The
    // same one is already right, and the one without a digest is left out.
    Json first = withImage("/2024/new map.png", md5Of("map"));
    first["subject"] = "A new map";
    first["extra_images"] = {{{"url", "/same.png"}, {"md5", md5Of("same")}},
                             {{"url", "/without digest.png"}},
                             {{"url", "/changed.png"}, {"md5", md5Of("new")}}};
    const Json second = {{"image_url", "/without digest.png"}, {"extra_images", first["extra_images"]}};
    server.serve("/images/2024/new%20map.png", "map");
    server.serve("/images/changed.png", "new");
    writeFile(folder + "same.png", "same");
    writeFile(folder + "changed.png", "old");

    EXPECT_EQ(update(listOf({first, second})), kSucceeded);
    // Both announcements name the changed image, yet it is requested once. The space in the
    // address is sent as %20.
    EXPECT_EQ(server.asked(), kList + " /images/2024/new%20map.png /images/changed.png ");
    EXPECT_EQ(readFile(folder + "new map.png"), "map");
    EXPECT_EQ(readFile(folder + "changed.png"), "new");
    ASSERT_EQ(board.ListCount(), 2);
    EXPECT_EQ(*board.GetAnnouncement(0), first);
    EXPECT_FALSE(board.GetAnnouncement(-1) || board.GetAnnouncement(2));
    using Paths = std::vector<std::optional<std::string>>;
    // An extra image without a digest gets no entry. A main image without one keeps its place as
    // an empty entry, as the second announcement shows.
    EXPECT_EQ(board.GetAllImagePaths(0),
              (Paths{folder + "new map.png", folder + "same.png", folder + "changed.png"}));
    EXPECT_EQ(board.GetAllImagePaths(1), (Paths{std::nullopt, folder + "same.png", folder + "changed.png"}));

    // The images now match their digests, so only the list is asked for.
    EXPECT_EQ(update(listOf({first})), kSucceeded);
    EXPECT_EQ(server.asked(), kList + " ");
}

TEST_F(Announcements, StayWhenAReplyIsOfNoUse) {
    ASSERT_EQ(update(R"({"list": [{"subject": "kept"}]})"), kSucceeded);
    // A well-formed digest, so that in the cases with a bad address the address alone is the
    // reason to refuse.
    const std::string md5 = md5Of("");
    const std::pair<std::string, AnnounceResult> cases[] = {
        {"<html>", kInvalidJson},
        {"[]", kInvalidJson},
        {"{}", kExceptionError},
        {R"({"list": null})", kListIsNullOrEmpty},
        {R"({"list": []})", kListIsNullOrEmpty},
        {R"({"list": [{}, 1]})", kExceptionError},
        {R"({"list": [{"extra_images": {}}]})", kExceptionError},
        {R"({"list": [{"extra_images": [1]}]})", kExceptionError},
        {listOf({withImage(1, md5)}), kExceptionError},
        {listOf({withImage("/a.png", nullptr)}), kExceptionError},
        {listOf({withImage("/a.png", "no digest")}), kExceptionError},
        {listOf({withImage("/../a.png", md5)}), kExceptionError},
        {listOf({withImage("..", md5)}), kExceptionError},
        {listOf({withImage("/a/", md5)}), kExceptionError},
    };
    for (const auto& [reply, result] : cases) {
        EXPECT_EQ(update(reply), result) << reply;
        // Only the list was requested, so a bad entry is found before any image is fetched.
        EXPECT_EQ(server.asked(), kList + " ");
        EXPECT_EQ(board.GetAnnouncement(0)->value("subject", ""), "kept") << reply;
    }
}

TEST_F(Announcements, KeepNoWrongImageAndAreNotHeldUpByIt) {
    server.serve("/images/a.png", "wrong");
    EXPECT_EQ(update(listOf({withImage("/a.png", md5Of("right"))})), kExceptionError);
    // The download arrived but its digest is wrong, so no file may remain. is_empty would throw if
    // the folder did not exist.
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    // An empty address and digest mean that there is no image, which is no failure.
    EXPECT_EQ(update(listOf({withImage("", "")})), kSucceeded);
}

TEST_F(Announcements, AnswerEachUpdateOnceAndInOrder) {
    auto other = std::make_unique<OrvexAnnouncement>();
    other->ResultCallback.add([this](AnnounceResult result) { results.push_back(result); });
    // Not yet initialized, so this update is answered with kNeedInitialize.
    other->UpdateList(10);
    other->Init(server.address("/gone"));
    other->UpdateList(10);
    // The second update is still under way here, and its result must not arrive after the board is
    // gone. Four updates therefore give three results.
    other.reset();

    server.serve("/announcements/?count=5&page=2&kind=big%20news%26more", R"({"list": [{}]})");
    board.UpdateList(5, 2, "big news&more");
    // Nothing is served at this address in this test, hence the kExceptionError after the success.
    board.UpdateList(10);
    repeatUntil(pollWebRequests, [this] { return results.size() >= 3; });
    EXPECT_EQ(results, (std::vector{kNeedInitialize, kSucceeded, kExceptionError}));
}

}  // namespace
}  // namespace halvard
