/*
 * Downloads lists of bundles from a test host and checks which files are requested, when a loaded
 * bundle is replaced and which names are refused. Each test fills the host, calls download and
 * reads the shared fetched, ratio and question it leaves behind. The fixture removes the stored
 * folders first, so nothing kept from an earlier run can save a request.
 */
#include "client/spare/assets/AssetDownLoad.h"

#include <algorithm>

#include "engine/platform/Files.h"
#include "tests/client/assets/StartTest.h"

namespace halvard {
namespace {

struct ListedFiles : StartTest {
    AssetDownLoad& files = AssetDownLoad::instance();
    float ratio = 0;

    ListedFiles() {
        for (const char* folder : {"/asset", "/datadate"}) std::filesystem::remove_all(dataFolder() + folder);
        useHost();
    }

    void download(const std::vector<FileListModel>& list) {
        ratio = 0;
        fetched.clear();
        files.SetDownloadFileList(list, [this](float now, const std::string&) { ratio = now; });
        // A refused list stays at ratio 0 and asks a question, so waiting for 3 alone would not
        // end.
        waitUntil([this] { return ratio == 3 || !question.empty(); });
        std::ranges::sort(fetched);
    }
};

TEST_F(ListedFiles, AreFetchedAgainWhenTheirDateChanges) {
    const std::string folder = "/9.9.9/AssetBundles/";
    host[folder + "Tree%231.json"] = Bundle::pack({{"Tree.template", object("Tree")}});
    host[folder + "Tree%232.json"] = Bundle::pack({{"Tree.template", object("Oak")}});
    host[folder + "Rock%231.json"] = "";
    const FileListModel rock{"Rock", "1", "Rock#1.json"};
    std::string made;
    const auto load = [&](const char* name) {
        files.LoadAssetFile(name,
                            [&](const Ref<SceneObject>& object) { made = object ? object->name() : "none"; });
        return made;
    };

    download({{"Tree", "1", "Tree#1.json"}, rock});
    EXPECT_EQ(fetched.size(), 2u);
    EXPECT_EQ(load("Tree"), "Tree");
    download({{"Tree", "2", "Tree#2.json"}, rock});
    EXPECT_EQ(fetched, std::vector<std::string>{folder + "Tree%232.json"});
    EXPECT_EQ(load("Tree"), "Tree");
    // The bundle in memory keeps giving the old object until it is cleared; the new file then
    // gives Oak, even for a lower-case name.
    files.AllClearAssetBundle();
    EXPECT_EQ(load("tree"), "Oak");
    download({});
    EXPECT_EQ(fetched.size(), 0u);

    expectLog("not a bundle");
    EXPECT_EQ(load("Rock"), "none");
}

TEST_F(ListedFiles, BadNamesAreRefusedAndFailuresTold) {
    expectLog("[AssetDownLoad] bad name");
    for (const FileListModel& file :
         {FileListModel{"../preferences", "1", "a"}, {"/etc/passwd", "1", "a"}, {"Tree", "1", ".."}}) {
        download({file});
        EXPECT_EQ(fetched.size(), 0u);
        EXPECT_EQ(ratio, 0);
        question.clear();
    }
    // The planted file lies where ../Tree leads from the asset folder, so a null object shows a
    // refused name rather than a missing file.
    writeFile(dataFolder() + "/tree.assetbundle", Bundle::pack({{"../Tree.template", object("Tree")}}));
    std::filesystem::create_directory(dataFolder() + "/asset");
    files.LoadAssetFile("../Tree", [](const Ref<SceneObject>& made) { EXPECT_FALSE(made); });

    download({{"None", "1", "None#1.json"}});
    // A file the host lacks is requested seven times before the question appears.
    EXPECT_EQ(fetched.size(), 7u);
    EXPECT_TRUE(question.ends_with("None#1.json"));
    answer();
    EXPECT_EQ(question, "quit");
}

}  // namespace
}  // namespace halvard
