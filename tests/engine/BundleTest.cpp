/*
 * Checks bundles from packing to delivery: finding assets by name, noticing damage, packing a
 * folder with its manifest, and fetching through a cache. The PackedFolder tests begin with a
 * small source tree that SetUp packs, then read, repack or serve the result. Hashes tie the steps
 * together: the manifest holds the hash of each packed file, and the cache keeps a download only
 * if it matches the hash asked for. Errors are logged, so each expectLog stands before the call
 * that fails.
 */
#include "engine/data/Bundle.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/content/BundleCache.h"
#include "engine/data/BundleManifest.h"
#include "engine/data/Pack.h"
#include "engine/platform/Files.h"
#include "tests/support/ExpectLog.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TemporaryPackage.h"
#include "tests/support/WebServer.h"

namespace halvard {
namespace {

// The names are chosen to collide: sword occurs in two folders and with two endings, in different
// case. One asset is empty, to tell empty from missing.
const std::string packed =
    Bundle::pack({{"Icons/Sword.png", "sword"}, {"Icons/sword.txt", ""}, {"Old/Sword.png", "old"}});

TEST(Bundle, FindsAssetsByAnyFormOfTheirName) {
    using Names = std::vector<std::string>;
    auto bundle = Bundle::fromBytes(packed, "icons");
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->names(), (Names{"Icons/Sword.png", "Icons/sword.txt", "Old/Sword.png"}));
    // A name may lack its folder or ending and differ in case, but each part that is given must
    // match whole: neither the start of a name nor a folder alone finds anything.
    const struct {
        const char* name;
        Names found;
    } cases[] = {
        {"sword", bundle->names()},
        {"SWORD.PNG", {"Icons/Sword.png", "Old/Sword.png"}},
        {"old/sword", {"Old/Sword.png"}},
        {"icons/sword.txt", {"Icons/sword.txt"}},
        {"icons", {}},
        {"swor", {}},
        {"", {}},
    };
    for (const auto& [name, found] : cases) EXPECT_EQ(bundle->find(name), found) << name;
    EXPECT_EQ(bundle->bytes("Icons/Sword.png"), "sword");
    EXPECT_EQ(bundle->bytes("Icons/sword.txt"), "");
    // Unlike find, bytes wants the full name. A short one gives nullopt, not the empty text that a
    // truly empty asset has.
    EXPECT_EQ(bundle->bytes("sword"), std::nullopt);
}

TEST(Bundle, DamagedCopiesAreReportedAndGo) {
    TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "icons";
    std::string flipped = packed;
    // The last byte belongs to the contents of the last asset, so the list stays intact and the
    // bundle opens; the damage shows only when Old/Sword.png is read.
    flipped[flipped.size() - 1] ^= 1;
    std::string badList = packed;
    badList[20] ^= 1;
    const struct {
        std::string bytes;
        const char* reason;
        bool opens;
    } cases[] = {
        {"", "not a bundle", false},
        {"HVBNDL99" + packed.substr(8), "not a bundle", false},
        {badList, "its list is damaged", false},
        {packed.substr(0, 50), "its list is damaged", false},
        {packed.substr(0, packed.size() - 1), "it is incomplete", false},
        {flipped, "Old/Sword.png is damaged", true},
    };
    for (const auto& [bytes, reason, opens] : cases) {
        writeFile(file, bytes);
        expectLog("cannot read " + file.string() + ": " + reason);
        auto bundle = Bundle::open(file, true);
        EXPECT_EQ(bundle != nullptr, opens) << reason;
        // This read has to come before the look at the file: for the flipped copy it is what finds
        // the damage, and only then can the file be removed.
        EXPECT_FALSE(bundle && bundle->bytes("Old/Sword.png")) << reason;
        EXPECT_FALSE(std::filesystem::exists(file)) << reason;
    }
}

struct PackedFolder : testing::Test {
    TemporaryFolder folder;
    // The name of the target folder matters, because the bundle with the manifest is named after
    // it: Android/Android. Both paths are built from folder, which must therefore be declared
    // before them.
    const std::filesystem::path sources = folder.path / "sources", content = folder.path / "Android";

    void SetUp() override {
        writeFile(sources / "json" / "item.bundle" / "Item_Item.json", "[1]");
        writeFile(sources / "ui_prefabs.bundle" / "Popup" / "UIDeletePanel.json", "{}");
        ASSERT_TRUE(packFolder(sources, content));
    }

    // Returns the request it was given, so that a call can be chained to it. With a temporary
    // request the reference is good only to the end of that statement; keep the bundle, not the
    // request.
    static const BundleRequest& wait(const BundleRequest& request) {
        while (!request.done()) std::this_thread::yield();
        return request;
    }
};

TEST_F(PackedFolder, HoldsBundlesManifestAndSizes) {
    auto list = Bundle::open(content / "Android");
    ASSERT_TRUE(list);
    auto manifest = BundleManifest::read(*list);
    ASSERT_TRUE(manifest);
    EXPECT_EQ(manifest->names(), (std::vector<std::string>{"json/item", "ui_prefabs"}));
    const std::string item = *readFile(content / "json" / "item");
    // The hash and the size are those of the packed file, not of the assets in it.
    EXPECT_EQ(manifest->hash("json/item"), Hash128::of(item));
    EXPECT_EQ(manifest->hash("other"), Hash128());
    EXPECT_TRUE(
        readFile(content / "AssetBundleSize.json")
            ->starts_with("{\"items\":[{\"name\":\"json/item\",\"size\":" + std::to_string(item.size())));

    auto bundle = Bundle::open(content / "ui_prefabs");
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->names(), std::vector<std::string>{"Popup/UIDeletePanel.json"});
}

TEST_F(PackedFolder, SourcesOutsideABundleAreRefused) {
    writeFile(sources / "readme.txt", "");
    // A single stray file makes the whole packing fail, even though the other sources are in
    // order.
    expectLog("readme.txt lies in no folder that ends in .bundle");
    EXPECT_FALSE(packFolder(sources, content));
    expectLog("cannot read " + (folder.path / "none").string());
    EXPECT_FALSE(packFolder(folder.path / "none", content));
}

TEST_F(PackedFolder, IsReplacedOnceAllIsPacked) {
    std::filesystem::remove_all(sources / "json");
    const auto refuseAll = [](AssetBytes&) { return false; };
    // The json sources are already deleted, but as long as packing fails, the old result has to
    // stay complete. Only the success further down replaces it, and json then disappears from
    // there too.
    EXPECT_FALSE(packFolder(sources, content, refuseAll));
    EXPECT_TRUE(Bundle::open(content / "json" / "item"));
    EXPECT_TRUE(packFolder(sources, content));
    EXPECT_FALSE(std::filesystem::exists(content / "json"));
}

TEST_F(PackedFolder, CacheKeepsWhatMatchesItsHash) {
    int downloads = 0;
    WebServer server([&](const std::string& request) {
        ++downloads;
        // Cuts the path out of the request line: from "GET /json/item?1234 HTTP/1.1" it skips the
        // five characters up to the slash and stops at the question mark or space, which leaves
        // "json/item".
        const std::string path = request.substr(5, request.find_first_of("? ", 5) - 5);
        return webAnswer(readFile(content / path).value_or(""));
    });
    const std::string address = server.address("/json/item");
    const Hash128 hash = Hash128::of(*readFile(content / "json" / "item"));
    const BundleCache cache(folder.path / "cache");

    // The file arrives, but its hash is not the one asked for, so it is neither handed out nor
    // kept.
    EXPECT_FALSE(wait(cache.fetch(address, Hash128())).bundle());
    EXPECT_FALSE(cache.has(address, Hash128()));
    EXPECT_TRUE(cache.empty());

    auto bundle = wait(cache.fetch(address + "?1234", hash)).bundle();
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->bytes("Item_Item.json"), "[1]");
    // The cache goes by the hash and the last part of the address; host, folder and query do not
    // count.
    EXPECT_TRUE(cache.has("http://other/place/item?5", hash));
    // Done at once, with no wait, because it comes from the cache. The count below stays at two:
    // the refused download and the good one.
    EXPECT_TRUE(cache.fetch(address, hash).done());
    EXPECT_EQ(downloads, 2);

    BundleManifest manifest;
    manifest.add("json/item", hash);
    // These two files imitate entries of the cache, which are named by the hash, a dash and the
    // last part of the bundle name.
    writeFile(folder.path / "cache" / (Hash128().text() + "-item"), "an older version");
    writeFile(folder.path / "cache" / (Hash128().text() + "-other"), "not known");
    // Removes entries whose name the manifest lists with another hash. The current item stays, and
    // so does "other", which the manifest does not mention.
    cache.removeReplaced(manifest);
    EXPECT_TRUE(cache.has(address, hash));
    EXPECT_FALSE(cache.has(address, Hash128()));
    EXPECT_TRUE(cache.has("other", Hash128()));

    EXPECT_TRUE(wait(fetchBundle(server.address("/Android?1"))).bundle());
    // The server answers a missing file with an empty text, which is then refused as no bundle.
    expectLog("cannot read " + server.address("/none") + ": not a bundle");
    EXPECT_FALSE(wait(fetchBundle(server.address("/none"))).bundle());
}

TEST_F(PackedFolder, PackageFolderServesLikeAHost) {
    const TemporaryPackage package;
    // The space and the # have a meaning of their own in web addresses, but here they are plain
    // parts of a folder name and have to survive. The query is still cut off.
    std::filesystem::rename(content, package.path / "a b#c");
    const std::string address = package.path / "a b#c" / "json" / "item";
    const Hash128 hash = Hash128::of(*readFile(address));
    const BundleCache cache(folder.path / "cache");
    EXPECT_TRUE(wait(cache.fetch(address + "?77", hash)).bundle());
    EXPECT_TRUE(cache.has("https://host/json/item", hash));
    // There is no item2, and the cached item must not be taken for it although the hash is the
    // same.
    EXPECT_FALSE(wait(cache.fetch(address + "2", hash)).bundle());
}

TEST(BundleManifest, BadEntriesAreRefused) {
    // A well formed hash of 32 digits, so that in the cases with a bad name nothing but the name
    // can be the reason.
    const std::string hash(32, '0');
    const struct {
        std::string name, hash, error;
    } cases[] = {
        {"a", "../x", "bad hash of a"},
        {"a/../../b", hash, "bad name a/../../b"},
        {"/etc/b", hash, "bad name /etc/b"},
    };
    for (const auto& [name, hash, error] : cases) {
        // Inside the loop, hash is the one of the case and hides the string above.
        const std::string list = R"([{"name":")" + name + R"(","hash":")" + hash + R"("}])";
        auto bundle = Bundle::fromBytes(Bundle::pack({{"manifest.json", list}}), "list");
        expectLog("cannot read manifest.json: " + error);
        EXPECT_FALSE(BundleManifest::read(*bundle));
    }
}

}  // namespace
}  // namespace halvard
