/*
 * Exercises the file helpers on a small real folder tree, rebuilt for each test: listing,
 * deleting, renaming, copying and taking paths apart. Companion .meta files and a .svn folder are
 * planted in it to show what listings leave out. Missing paths are logged when listing, deleting
 * and renaming, while copying throws.
 */
#include "client/spare/assets/IOHelper.h"

#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "tests/support/ExpectLog.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

namespace fs = std::filesystem;
using IOHelper::Paths;

struct ContentFolder : testing::Test {
    TemporaryFolder folder;
    const std::string root = folder.path;

    ContentFolder() {
        for (const char* file : {"y.bundle", "y.bundle.meta", "icons/x.bundle", "icons/x.txt", "icons.meta",
                                 "icons/x.bundle.meta", "icons/.svn/x.bundle"})
            writeFile(folder.path / file, file);
    }
};

TEST_F(ContentFolder, ListsWithoutCompanionsAndVersionControl) {
    EXPECT_EQ(IOHelper::GetDirectoryNames(root), Paths{"icons"});
    EXPECT_EQ(IOHelper::GetDirectoryNames(root + "/icons"), Paths());
    EXPECT_EQ(IOHelper::FindFileNamesWithExtension(root, ".bundle"), Paths{"y"});
    EXPECT_EQ(IOHelper::FindFilePathWithExtension(root + "/icons", ".txt"), Paths{root + "/icons/x.txt"});
    // The search goes down into icons but passes over its .svn copy, whereas
    // FindFileNamesWithExtension stays in the given folder and found y alone.
    EXPECT_EQ(IOHelper::FindAllFilesWithExtension(root, ".bundle"),
              (Paths{root + "/icons/x.bundle", root + "/y.bundle"}));
    EXPECT_EQ(IOHelper::FindFiles(root, "y"), Paths{"y.bundle"});
    // Four files have names starting with x, but the .meta companion and the .svn copy do not
    // count.
    EXPECT_EQ(IOHelper::FindFilePath(root, "x").size(), 2u);
    expectLog("Directory to try to search is not found");
    EXPECT_EQ(IOHelper::FindAllFilesWithExtension(root + "/none", ".bundle"), Paths());
}

TEST_F(ContentFolder, DeletesCompanionsToo) {
    IOHelper::DeleteFile(root + "/y.bundle");
    EXPECT_FALSE(fs::exists(root + "/y.bundle.meta"));
    IOHelper::DeleteFile(root + "/icons/x.txt");
    IOHelper::DeleteAllFiles(root);
    // Listings skip companions, so this alone would not prove that they are gone; the empty root
    // below does.
    EXPECT_EQ(IOHelper::FindAllFilesWithExtension(root, ""), Paths());
    EXPECT_TRUE(fs::exists(root + "/icons"));
    IOHelper::DeleteDirectory(root + "/icons");
    EXPECT_TRUE(fs::is_empty(root));

    expectLog("File is not found(" + root + "/icons)");
    expectLog("Directory is not found(" + root + "/icons)");
    IOHelper::DeleteFile(root + "/icons");
    IOHelper::DeleteDirectory(root + "/icons");
}

TEST_F(ContentFolder, NothingIsLostByRenaming) {
    fs::create_directory(root + "/old");
    expectLog("destination directory has been existed");
    IOHelper::RenameDirectory(root, "icons", "old");
    expectLog("[IOHelper::RenameDirectory]");
    // The parent folder none does not exist, so the rename fails and is logged, and icons keeps
    // its content.
    IOHelper::RenameDirectory(root, "icons", "none/new");
    EXPECT_TRUE(fs::exists(root + "/icons/x.txt"));
    IOHelper::RenameDirectory(root, "icons", "new");
    EXPECT_TRUE(fs::exists(root + "/new/x.txt"));
}

TEST_F(ContentFolder, CopiesButNeverOver) {
    const TemporaryFolder target;
    IOHelper::CopyDirectory(root, target.path / "flat", false);
    EXPECT_TRUE(fs::exists(target.path / "flat/y.bundle"));
    EXPECT_FALSE(fs::exists(target.path / "flat/icons"));
    IOHelper::CopyDirectory(root, target.path / "deep", true);
    EXPECT_TRUE(fs::exists(target.path / "deep/icons/x.txt"));
    // The deep folder exists from the copy above, and an existing target is refused rather than
    // merged.
    EXPECT_THROW(IOHelper::CopyDirectory(root, target.path / "deep", true), std::runtime_error);
    EXPECT_THROW(IOHelper::CopyDirectory(root + "/none", target.path, true), std::runtime_error);
}

TEST_F(ContentFolder, Names) {
    EXPECT_EQ(IOHelper::GetParentPath("a/b/c"), "a/b");
    EXPECT_EQ(IOHelper::GetParentPath("a"), "");
    EXPECT_EQ(IOHelper::GetLastDirectoryName(root + "/icons"), "icons");
    // For the path of a file the answer is the folder that holds it.
    EXPECT_EQ(IOHelper::GetLastDirectoryName(root + "/icons/x.txt"), "icons");
    // The result starts at the first Assets, so the second one stays in it.
    EXPECT_EQ(IOHelper::ConvertRelativePath("/home/game/Assets/UI/Assets"), "Assets/UI/Assets");
    EXPECT_EQ(IOHelper::ConvertRelativePath("/home"), "");
}

}  // namespace
}  // namespace halvard
