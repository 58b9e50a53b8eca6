#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <random>

#include "client/assets/AssetBundleLoadHelper.h"
#include "client/data/ConvertTables.h"
#include "client/game/boot/Auth.h"
#include "client/services/LoopUpdater.h"
#include "client/services/StartScreens.h"
#include "engine/data/Hash.h"
#include "engine/data/Pack.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"

static int momentsToLive = 0;  // of this process; 0 for no end

static void passMoment() {
    if (momentsToLive > 0 && --momentsToLive == 0) kill(getpid(), SIGKILL);
}

// In place of the system's own: a process may die in the middle of a file, before it gets its name, and
// after.
extern "C" ssize_t write(int file, const void* bytes, size_t size) {
    struct stat status;
    if (momentsToLive > 0 && fstat(file, &status) == 0 && S_ISREG(status.st_mode)) {
        if (momentsToLive == 1) syscall(SYS_write, file, bytes, size / 2);
        passMoment();
    }
    return syscall(SYS_write, file, bytes, size);
}
extern "C" int rename(const char* from, const char* to) noexcept {
    passMoment();
    const int result = renameat(AT_FDCWD, from, AT_FDCWD, to);
    passMoment();
    return result;
}

namespace halvard {
namespace {

namespace fs = std::filesystem;

// Starts the client and agrees to everything. Whether the content was loaded at the first try.
bool startClient() {
    Engine engine;
    LoopUpdater::Initialize();
    engine.frame(0.02f);
    bool loaded = false, failed = false;
    StartScreens& screens = startScreens();
    screens.showLoading = [] {};
    screens.showGauge = [](const std::string&, float) {};
    screens.askDownload = [](double, const Action<>& download) { return download(), true; };
    screens.askRetry = [&](Trouble, const Action<>&) { failed = true; };
    Auth::instance().LoadAuthData([&] {
        AssetBundleLoadHelper::instance()->StartDownloadAndLoadSynchronization([&] { loaded = true; });
    });
    while (!loaded && !failed) engine.frame(0.06f);
    return loaded;
}

// How the start ended, as waitpid tells it.
int startInProcess(int moments) {
    const pid_t child = fork();
    if (child == 0) {
        momentsToLive = moments;
        _exit(startClient() ? 0 : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    return status;
}

bool onlyWholeBundles() {
    std::error_code notYetThere;
    for (const auto& file : fs::directory_iterator(dataFolder() + "/bundles", notYetThere)) {
        const std::string name = file.path().filename();
        if (name.find(FileWriter::unfinished) == name.npos &&
            !name.starts_with(Hash128::of(*readFile(file.path())).text()))
            return false;
    }
    return true;
}

// Needs a process without other threads, as those would be missing after fork().
[[noreturn]] void startAHundredTimes() {
    const std::string package = dataFolder() + "/package";
    setPackageFolder(package);
    writeFile(package + "/auth.json",
              R"({"android": {"playstore": {"9.9.9": {"assetbundle_path": ")" + package + R"("}}}})");
    bool right = convertTables("content/tables", package + "/sources") &&
                 packFolder(package + "/sources", package + "/9.9.9/AssetBundles/Android");
    std::mt19937 random(uint32_t(testing::UnitTest::GetInstance()->random_seed()));
    for (int kills = 0; right && kills < 100;) {
        const int status = startInProcess(std::uniform_int_distribution(1, 12)(random));
        const bool killed = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        right = (killed || status == 0) && onlyWholeBundles();
        if (killed)
            ++kills;
        else
            fs::remove_all(dataFolder() + "/bundles");  // it got through; once more
    }
    right = right && startInProcess(0) == 0;
    fs::remove_all(dataFolder());
    _exit(right ? 0 : 1);
}

TEST(KilledPatchDeathTest, GoesOnAtTheNextStart) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(startAHundredTimes(), testing::ExitedWithCode(0), "");
}

}  // namespace
}  // namespace halvard
