/*
 * Downloads and loads content from a test host and checks what is asked, fetched, shown and logged
 * on the way. A test fills the bundles, publish() packs them and writes the two lists that
 * describe them, and start() runs the loader, which reads the lists, asks about the size,
 * downloads what is new and loads it. Since the lists are made from the packed bytes, changing a
 * file on the host afterwards makes it damaged, while publishing again makes it new. The recorded
 * requests then prove what was fetched.
 */
#include "client/assets/AssetBundleLoadHelper.h"

#include <algorithm>

#include "client/data/ConvertTables.h"
#include "client/data/TableFiles.h"
#include "client/game/boot/InGameEditor.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tests/client/assets/StartTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TemporaryPackage.h"

namespace halvard {
namespace {

namespace fs = std::filesystem;
using Names = std::vector<std::string>;

struct ContentPatch : StartTest {
    std::map<std::string, Files> bundles;
    bool ended = false;
    // Loading the content replaces the global tables, so the fixture keeps the earlier ones and
    // puts them back at the end.
    TableFiles before = tableFiles();

    ContentPatch() { useHost(); }
    ~ContentPatch() { tableFiles() = before; }

    std::string& file(const std::string& name) { return host["/9.9.9/AssetBundles/Android/" + name]; }

    // Hashes and sizes are those of the packed bytes, as the client receives them. The record of
    // requests is emptied, so that a test counts from here.
    void publish() {
        BundleManifest manifest;
        std::string sizes;
        for (const auto& [name, files] : bundles) {
            const std::string& packed = file(name) = Bundle::pack(files);
            manifest.add(name, Hash128::of(packed));
            sizes += (sizes.empty() ? "" : ",") +
                     formatText(R"({{"name":"{0}","size":{1}}})", name, packed.size());
        }
        file("Android") = manifest.pack();
        file("AssetBundleSize.json") = R"({"items":[)" + sizes + "]}";
        fetched.clear();
    }

    void addSampleTables() {
        bundles["shaders"] = {{"ShaderVariant.shadervariants", "[]"}};  // which are loaded with them
        const TemporaryFolder folder;
        ASSERT_TRUE(convertTables("content/tables", folder.path));
        // The converter writes one folder for each bundle with its sheets inside, so json/shop
        // becomes the bundle of that name.
        for (const auto& bundle : fs::directory_iterator(folder.path / "json"))
            for (const auto& sheet : fs::directory_iterator(bundle))
                bundles["json/" + bundle.path().stem().string()][sheet.path().filename()] =
                    *readFile(sheet.path());
    }

    void start() {
        ended = false;
        question.clear();
        AssetBundleLoadHelper::instance()->StartDownloadAndLoadSynchronization([this] { ended = true; });
    }
    void waitForEnd() {
        // Also ends at a question, so that an unexpected one fails the check below instead of
        // holding up the test.
        waitUntil([this] { return ended || !question.empty(); });
        EXPECT_EQ(question, "");
    }
    bool showed(const std::string& text) const {
        return std::ranges::any_of(gauge, [&](const std::string& shown) { return shown.ends_with(text); });
    }
    // Of the content folder, since the last call
    Names takeFetched() {
        Names names = std::exchange(fetched, {});
        // The part searched for has nine characters, so an address ending in /Android/json/shop
        // leaves json/shop.
        for (std::string& name : names) name = name.substr(name.find("/Android/") + 9);
        return names;
    }
};

TEST_F(ContentPatch, OnlyWhatHasChangedIsFetchedAgain) {
    addSampleTables();
    bundles["scenes/florin"] = {{"Florin.txt", std::string(2'000'000, '-')}};
    publish();
    start();
    double bytes = 0;
    for (const auto& [name, files] : bundles) bytes += double(file(name).size());
    // A megabyte is a million bytes here. The gauge keeps two decimals and the question drops
    // closing zeros: 2,500,000 bytes are 2.50MB in one and 2.5MB in the other.
    const std::string size = formatText("{0:0.00}MB", bytes / 1e6);
    EXPECT_EQ(waitForQuestion(), formatText("{0:0.##}MB", bytes / 1e6));
    // Drops the requests for the two lists, so that one request for each bundle is left to count
    // below.
    takeFetched();
    answer();
    waitForEnd();
    EXPECT_EQ(takeFetched().size(), bundles.size());
    EXPECT_TRUE(showed(formatText("99990149)({0}/{0}) {1} / {1}", bundles.size(), size)));  // downloaded
    EXPECT_TRUE(showed(formatText("99990150)({0}/{0})", bundles.size() - 1)));  // loaded, all but the scene

    start();
    waitForEnd();
    // The lists are read at each start, but with unchanged hashes no bundle follows and nobody is
    // asked.
    EXPECT_EQ(takeFetched(), (Names{"Android", "AssetBundleSize.json"}));

    // Another file changes the packed bytes and so the hash of this one bundle.
    bundles["json/shop"]["New.txt"] = "";
    publish();
    start();
    waitForQuestion();
    answer();
    waitForEnd();
    EXPECT_EQ(takeFetched(), (Names{"Android", "AssetBundleSize.json", "json/shop"}));
}

TEST_F(ContentPatch, TheHostIsAskedUntilItAnswersWhole) {
    bundles["effects"] = {{"Hit.txt", std::string(15'500'000, '-')}};
    publish();
    const Files whole = host;
    BundleManifest outside;
    // A name that leads out of the content folder must be refused, even in a manifest that can be
    // read.
    outside.add("../effects", Hash128());
    const struct {
        const char* name;
        std::string content;
        const char* problem;
    } cases[] = {
        {"Android", BundleManifest().pack(), ""},
        {"Android", outside.pack(), "bad name ../effects"},
        {"AssetBundleSize.json", "", "Json is null or empty"},
        {"AssetBundleSize.json", "<html>", "not JSON"},
        {"AssetBundleSize.json", "{}", "it has no items"},
    };
    expectLog("Failed to download AssetBundleManifest(");
    expectLog("Failed to load AssetBundleManifest.");
    for (const auto& [name, content, problem] : cases) {
        host = whole;
        file(name) = content;
        if (*problem) expectLog(problem);
        // Only the first case starts the loader; the others answer the retry question that the
        // case before left open.
        question.empty() ? start() : answer();
        EXPECT_EQ(waitForQuestion(), "retry") << problem;
    }
    host = whole;
    answer();
    // The 15,500,000 bytes of the file give the figure; what the packing adds disappears in the
    // rounding.
    EXPECT_EQ(waitForQuestion(), "15.5MB");
}

TEST_F(ContentPatch, ADownloadGoesOnWhereItFailed) {
    addSampleTables();
    publish();
    const std::string missing = std::exchange(file("json/shop"), "");
    start();
    waitForQuestion();
    answer();
    expectLog("does not match its hash(json/shop, ");
    expectLog("[Downloading] Failed to download(json/shop, ");
    EXPECT_EQ(waitForQuestion(), "retry");
    // The gauge is back at its beginning while the question waits.
    EXPECT_EQ(fill, 0);
    const Names first = takeFetched();
    file("json/shop") = missing;
    answer();
    waitForEnd();
    constexpr size_t lists = 2, failedTries = 4;
    // The lists are read twice, before and after the failure. Each bundle arrives once, and the
    // shop fails four times before that, so bundles that arrived in the first run are not fetched
    // again.
    EXPECT_EQ(first.size() + takeFetched().size(), 2 * lists + bundles.size() + failedTries);
}

TEST_F(ContentPatch, ContentThatChangesDuringADownloadIsTakenUp) {
    bundles = {{"effects", {{"Hit.txt", "hit"}}}, {"sounds", {{"Click.txt", "click"}}}};
    publish();
    start();
    waitForQuestion();
    // Changed between the question and the answer: the client still holds the old hash, while the
    // host already serves the new bytes.
    bundles["sounds"]["Click.txt"] = std::string(3'000'000, '-');
    publish();
    answer();
    expectLog("(sounds, ");
    EXPECT_EQ(waitForQuestion(), "retry");
    // The retry reads the lists again and learns the new hash and size, so it asks about 3,000,000
    // bytes.
    answer();
    EXPECT_EQ(waitForQuestion(), "3MB");
    answer();
    waitUntil([this] { return showed("(2/2) 3.00MB / 3.00MB"); });
}

TEST_F(ContentPatch, OnlyTheDevelopmentHostSwitchesTheTestModeOn) {
    addSampleTables();
    publish();
    file("AssetBundleSize.json") = R"({"items": []})";  // so nobody is asked
    for (const std::string address : {"", "http://development"}) {
        Auth::instance().DevelopmentHostUrl = address;
        Auth::instance().SetAssetUrl(ASSETS::login, address);
        start();
        waitForEnd();
        EXPECT_EQ(InGameEditor::instance()->TestMode, !address.empty());
    }
}

TEST_F(ContentPatch, ADamagedBundleIsFetchedAgain) {
    addSampleTables();
    publish();
    start();
    waitForQuestion();
    answer();
    waitForEnd();
    takeFetched();
    for (const auto& copy : fs::directory_iterator(dataFolder() + "/bundles"))
        if (copy.path().native().ends_with("-shop")) {
            std::string bytes = *readFile(copy.path());
            // Changes one bit but not the length, so the size cannot give the damage away.
            bytes.back() ^= 1;
            writeFile(copy.path(), bytes);
        }
    expectLog("is damaged");
    expectLog("is missing");
    start();
    EXPECT_EQ(waitForQuestion(), "retry");
    answer();
    waitForQuestion();
    answer();
    waitForEnd();
    // The first answer leads back to the lists, and the download then consists of the one bundle
    // that was damaged.
    EXPECT_EQ(std::ranges::count(takeFetched(), "json/shop"), 1);
}

TEST_F(ContentPatch, AQuestionThatCannotBeShownIsNoAnswer) {
    bundles["effects"] = {{"Hit.txt", "hit"}};
    publish();
    // Returning false means that the question could not be shown. The loader must then offer a
    // retry and not wait for an answer that can't come.
    auto shown = std::exchange(startScreens().askDownload, [](double, const Action<>&) { return false; });
    start();
    EXPECT_EQ(waitForQuestion(), "retry");
    startScreens().askDownload = shown;
    answer();
    // A few bytes round down to 0MB, yet the question is still asked.
    EXPECT_EQ(waitForQuestion(), "0MB");
}

TEST_F(ContentPatch, NothingIsShownOverTheVideo) {
    bundles["effects"] = {{"Hit.txt", "hit"}};
    publish();
    Action<> skip;
    // Keeps what the loader wants to run after the video, so the test decides when the video ends.
    // Until then neither a question nor the gauge may appear.
    startScreens().endVideo = [&](const Action<>& ended) { skip = ended; };
    InGameEditor::instance()->ExecuteLoadVideo = true;
    gauge.clear();
    start();
    waitUntil([&] { return bool(skip); });
    EXPECT_EQ(question, "");
    EXPECT_EQ(gauge, Names());
    skip();
    waitForQuestion();
}

TEST_F(ContentPatch, OfThePackageOnlyWhatIsOldOrDamagedIsDownloaded) {
    addSampleTables();
    for (const char* name : {"damaged", "lost", "old"}) bundles[name] = {{"Name.txt", name}};
    publish();
    const TemporaryPackage package;
    const fs::path packaged = package.path / "AssetBundles" / "Android";
    // The package gets the manifest of the first publication, which all its bundles fit until the
    // next lines spoil two of them.
    writeFile(packaged / "Android", file("Android"));
    for (const auto& [name, files] : bundles) writeFile(packaged / name, file(name));
    writeFile(packaged / "damaged", file("damaged") + "?");
    fs::remove(packaged / "lost");
    // Changed after the copies were written, so the package still fits its own manifest but not
    // the host's new one.
    bundles["old"]["Name.txt"] = "new";
    publish();

    start();
    waitForQuestion();
    answer();
    expectLog("(damaged, 3)");
    expectLog("(lost, 3)");
    waitForEnd();
    // The old bundle comes first, as comparing the manifests already shows that it is needed. The
    // other two have the right hashes in the package's manifest and turn out to be unusable only
    // when they are read, so they are fetched afterwards.
    EXPECT_EQ(takeFetched(), (Names{"Android", "AssetBundleSize.json", "old", "damaged", "lost"}));
    EXPECT_TRUE(assets.GetAsset("damaged", "Name"));
}

}  // namespace
}  // namespace halvard
