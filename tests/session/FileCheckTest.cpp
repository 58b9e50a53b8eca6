/*
 * Checks how files on disk are held against download lists: hashing spread over frames, the text
 * form of the cached list, and the check that sorts files into kept, missing and obsolete. The
 * fixture fills a real folder and two lists side by side. Tests then change the disk or one list,
 * run the check to its end, and compare its result and the paths its callback was told.
 */
#include "client/spare/session/FileCheck.h"

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "tests/session/FileServer.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

namespace fs = std::filesystem;
using Texts = std::vector<std::string>;

// A wrong front ends the large file after one update instead of three; without a front, or with a
// right one, the whole hash decides. `abc` is shorter than the 1 MiB front, so both its hashes are
// the same. An empty file matches whatever its front says, but a missing one fails even against
// the hash of nothing.
TEST(MD5Async, ComparesFrontAndWholeAFewBlocksPerFrame) {
    const TemporaryFolder folder;
    const std::string large(12 << 20, 'x'), front = md5Of(large.substr(0, 1 << 20)), wrong = md5Of("wrong");
    writeFile(folder.path / "large", large);
    writeFile(folder.path / "small", "abc");
    writeFile(folder.path / "empty", "");
    const std::string abc = "900150983cd24fb0d6963f7d28e17f72";
    const struct {
        std::string file, hash, front;
        bool match;
        int frames;
    } cases[] = {
        {"large", md5Of(large), "", true, 3}, {"large", md5Of(large), front, true, 3},
        {"large", wrong, front, false, 3},    {"large", md5Of(large), wrong, false, 1},
        {"small", abc, abc, true, 1},         {"small", abc, wrong, false, 1},
        {"small", wrong, abc, false, 1},      {"empty", "d41d8cd98f00b204e9800998ecf8427e", wrong, true, 1},
        {"missing", md5Of(""), "", false, 1},
    };
    MD5Async md5;
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        std::vector<bool> results;
        md5.Compute(folder.path / each.file, {each.file, 0, each.hash, each.front},
                    [&](auto&, auto&, bool match) { results.push_back(match); });
        int frames = 0;
        for (; !md5.done(); ++frames) md5.Update();
        EXPECT_EQ(results, std::vector{each.match});
        EXPECT_EQ(frames, each.frames);
    }
}

TEST(CachedList, HasItsFormAndIsReadBack) {
    const std::string a(32, 'a'), b(32, 'b');
    // The size needs all 32 unsigned bits, quotes must be escaped, and an empty front is left out.
    const DownloadList files = {{"a \"{0}\"", 4'000'000'000, a, ""}, {"maps/b", 0, b, a}};
    const std::string text = writeCachedList(files);
    EXPECT_EQ(text, R"({ "list": [ { "path":"a \"{0}\"", "size":4000000000, "hash":")" + a +
                        R"(" }, { "path":"maps/b", "size":0, "front":")" + a + R"(", "hash":")" + b +
                        R"(" } ] })");
    EXPECT_EQ(readCachedList(text), files);
    EXPECT_EQ(readCachedList(writeCachedList({})), DownloadList());
    // One path that climbs out of the folder spoils the whole list.
    EXPECT_FALSE(readCachedList(writeCachedList({{"../would be deleted", 1, a, ""}})));
}

// Files that hold their own names, all listed and cached an hour after they were written.
struct FileCheckTest : testing::Test {
    TemporaryFolder temporary;
    const std::string folder = temporary.path.string() + "/";
    const fs::file_time_type cacheTime = fs::file_time_type::clock::now();
    DownloadList listed, cached;
    Texts verified;

    // By default older than the cache, so that a rewritten file looks unchanged but for its size
    // and content.
    void write(const std::string& path, const std::string& content, int hoursAfterCache = -1) {
        writeFile(folder + path, content);
        fs::last_write_time(folder + path, cacheTime + std::chrono::hours(hoursAfterCache));
    }
    void add(const std::string& path) {
        write(path, path);
        listed.push_back({path, uint32_t(path.size()), md5Of(path), ""});
        cached.push_back(listed.back());
    }
    void fillTo(size_t count) {
        while (listed.size() < count) add("file" + std::to_string(listed.size()));
    }

    FileCheck::Result check() {
        write(kCachedFileName, "", 0);
        verified.clear();
        FileCheck check(folder, listed, cached,
                        [this](const std::string& path) { verified.push_back(path.substr(folder.size())); });
        for (;;)
            if (std::optional<FileCheck::Result> result = check.Update()) return *result;
    }

    static Texts pathsOf(const DownloadList& files) {
        Texts paths;
        for (const DownloadFileInfo& file : files) paths.push_back(file.path);
        return paths;
    }
};

TEST_F(FileCheckTest, ReadsOnlySamplesOfUnchangedFiles) {
    // The samples fit a tenth of the files, rounded down, but at least one and at most ten: 19
    // gives 1, 120 gives 10. Counts must rise, since `fillTo` only adds.
    for (auto [files, samples] : {std::pair(0u, 0u), {1, 1}, {19, 1}, {20, 2}, {120, 10}}) {
        fillTo(files);
        const FileCheck::Result result = check();
        EXPECT_EQ(verified.size(), samples) << files;
        EXPECT_EQ(result.cached, cached);
        EXPECT_TRUE(result.missing.empty() && result.obsolete.empty());
    }
}

TEST_F(FileCheckTest, SortsOutWhatHasChanged) {
    for (const char* path : {"deleted", "longer", "renewed", "unlisted", "same", "maps/_index", "touched"})
        add(path);
    fs::remove(folder + "deleted");
    write("longer", "longer than it was");
    listed[2].hash = md5Of("another");
    // `new` is now wanted but not there, and `unlisted` is there but not wanted.
    listed[3].path = "new";
    write("touched", "touched", 1);

    const FileCheck::Result result = check();
    EXPECT_EQ(pathsOf(result.cached), (Texts{"same", "maps/_index", "touched"}));
    EXPECT_EQ(pathsOf(result.missing), (Texts{"deleted", "longer", "renewed", "new"}));
    EXPECT_EQ(result.obsolete,
              (Texts{folder + "deleted", folder + "longer", folder + "renewed", folder + "unlisted"}));
    std::erase(verified, "same");  // may be the sample
    // `maps/_index` is read though nothing about it has changed, `touched` because it is newer
    // than the cache.
    EXPECT_EQ(verified, (Texts{"maps/_index", "touched"}));
}

TEST_F(FileCheckTest, TrustsNoFileOnceOneIsDamaged) {
    fillTo(9);
    write("file2", "FILE2", 1);
    // Nine files give one sample, which could miss this one. The newer `file2` is read and found
    // wrong, and that must make the check read the rest.
    write("file7", "FILE7");  // looks unchanged
    const FileCheck::Result result = check();
    EXPECT_EQ(pathsOf(result.missing), (Texts{"file2", "file7"}));
    EXPECT_EQ(result.obsolete, (Texts{folder + "file2", folder + "file7"}));
    EXPECT_EQ(result.cached.size(), 7u);
}

}  // namespace
}  // namespace halvard
