// What players wait for at 60 frames a second, beside the processor time of the same work, both in seconds.
// Nothing is drawn. A wait that is much longer than its work has no reason; the start and a change of stage
// have limits.

#include <benchmark/benchmark.h>

#include <thread>

#include "bench/client/ProcessorTime.h"
#include "bench/client/WolfPack.h"
#include "client/assets/AssetBundleSizeProvider.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/data/Codes.h"
#include "client/data/FieldStages.h"
#include "client/game/boot/Auth.h"
#include "client/services/StartScreens.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/start/UILoginLocalPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/content/Assets.h"
#include "engine/core/Budget.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"
#include "practice/host/WebHost.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

// By this thread's processor time, so that it does not matter who else works on this machine.
class Wait {
public:
    // Runs frames until the condition holds or 60 seconds have been counted. A frame counts as a
    // sixtieth of a second, or as its processor time if that is longer, and the next frame is told
    // that length. Two frames of 5 and 40 ms of work make a wait of 16.7 + 40 = 56.7 ms with 45 ms
    // of work. The condition is asked before the first frame, so one that already holds gives a
    // length of 0.
    explicit Wait(const std::function<bool()>& isOver) {
        using namespace std::chrono;
        // Code that measures its work by this clock sees processor time while the wait runs. The
        // usual clock is put back at the end.
        const auto usualClock = std::exchange(workClock, processorTime);
        const auto begin = steady_clock::now();
        for (double frame = shortest; !isOver() && length_ < longest; length_ += frame) {
            const double start = processorTime();
            engine().frame(float(frame));
            const double took = processorTime() - start;
            work_ += took;
            // The sleep below lasts until real time has caught up with the counted time. After a
            // frame that took longer than it counts, it returns at once.
            frame = std::max(shortest, took);
            // Downloads go on meanwhile.
            std::this_thread::sleep_until(begin + duration<double>(length_ + frame));
        }
        workClock = usualClock;
    }

    // Reports the counted length as the time of the pass, which is why these benchmarks use manual
    // time. With the default limit, a wait that was broken off after 60 seconds becomes an error.
    void tell(benchmark::State& state, double limit = longest) const {
        state.SetIterationTime(length_);
        state.counters["work"] = work_;
        if (length_ >= limit) state.SkipWithError("players wait for too long");
    }

private:
    static constexpr double shortest = 1 / 60., longest = 60;  // seconds
    double length_ = 0, work_ = 0;
};

// Serves the sample content, and so much more that there are 496 bundles with 69 MB, as in a game that has
// grown. There are no films: nobody has to wait for the end of the intro.
class ContentHost {
public:
    // Copies the sample content, lists the bundles it has, adds equal ones until number and size
    // are reached, and writes the manifest and the list of sizes anew.
    ContentHost() {
        constexpr size_t count = 496, size = 69'000'000;
        namespace fs = std::filesystem;
        fs::copy(gallery::buildFolder() / "content/host", folder_.path, fs::copy_options::recursive);
        fs::remove_all(folder_.path / "films");
        const fs::path bundles = folder_.path / "1.0.0/AssetBundles/Android";
        BundleManifest manifest;
        std::string sizes;
        size_t present = 0;
        // Enters a bundle in both lists at once, so that they agree on names and sizes.
        const auto list = [&](const std::string& name, const std::string& packed) {
            manifest.add(name, Hash128::of(packed), packed.size());
            sizes += formatText(R"({0}{{"name":"{1}","size":{2}}})", sizes.empty() ? "" : ",", name,
                                packed.size());
            present += packed.size();
        };
        // The old manifest and size list lie among the bundles and must go before the walk, which
        // would list them as bundles too.
        fs::remove(bundles / "Android");
        fs::remove(bundles / AssetBundleSizeProvider::FileName);
        for (const auto& file : fs::recursive_directory_iterator(bundles))
            if (file.is_regular_file())
                list(file.path().lexically_relative(bundles), readFile(file.path()).value());
        // With 96 bundles of 29 MB present, 400 more of 100,000 bytes each would be added. The
        // sample content must stay below both totals, as these numbers are unsigned.
        const size_t more = count - manifest.names().size(), each = (size - present) / more;
        for (size_t i = 0; i < more; ++i) {
            const std::string name = "more_" + std::to_string(i);
            // The fill byte repeats after 256 bundles, but the name of the text inside still makes
            // each one different.
            const std::string packed = Bundle::pack({{name + ".txt", std::string(each, char(i))}});
            writeFile(bundles / name, packed);
            list(name, packed);
        }
        // Written last, when every bundle has been entered.
        writeFile(bundles / "Android", manifest.pack());
        writeFile(bundles / AssetBundleSizeProvider::FileName, R"({"items":[)" + sizes + "]}");
    }

    std::string bootAddress() const { return web_.bootAddress(); }

private:
    const TemporaryFolder folder_;
    practice::Server rules_;
    practice::WebHost web_{rules_, folder_.path, ""};
    // Declared last, so that it starts when the host is ready. On destruction it goes first: its
    // destructor asks it to stop and joins it while the host still exists.
    const std::jthread thread_{[this](const std::stop_token& stop) {
        for (; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(1))) web_.poll();
    }};
};

// As if the client had just been installed. Other benchmarks may have chosen a region, whose login screen
// would open at once.
void renewDevice() {
    preferences().clear();
    std::filesystem::remove_all(dataFolder() + "/bundles");
}

Wait startClient() {
    // Made at the first call and kept for later ones, before any wait begins. Restarts therefore
    // meet the same content at the same address.
    static const ContentHost host;
    // Lives for this call, so each call is a new start of the client. What an earlier start
    // downloaded is still there unless renewDevice removed it.
    Engine engine;
    setResources(Bundle::open(gallery::buildFolder() / "client/resources"));
    Auth::instance().AuthUrl = host.bootAddress();
    // Agrees to the download at once, so no time passes over a question to the player.
    startScreens().askDownload = [](double, const Action<>& download) {
        download();
        return true;
    };
    UniversalAssetManager::Instance();  // knows all scenes
    engine.loadScene("StartScene");
    return Wait([] { return bool(UIMgr::GetUI<UILoginLocalPanel>()); });
}

void startOnNewDevice(benchmark::State& state) {
    for (auto _ : state) {
        renewDevice();
        startClient().tell(state);
    }
}
BENCHMARK(startOnNewDevice)->UseManualTime()->Iterations(1)->Unit(benchmark::kSecond);

void startOfReturningPlayer(benchmark::State& state) {
    renewDevice();
    // An untimed first start downloads the content, so that the measured one finds it in place.
    startClient();
    constexpr double twiceItsWork = 1;  // when it is drawn, too
    for (auto _ : state) startClient().tell(state, twiceItsWork);
}
BENCHMARK(startOfReturningPlayer)->UseManualTime()->Iterations(1)->Unit(benchmark::kSecond);

// The name alone is not enough: the scene can be active before its game exists or has begun.
bool isInPlay(std::string_view scene) {
    const auto game = GameInfoBase::G_GameInfo;
    return engine().activeScene().name == scene && game && game->isActive;
}

void loginIntoTheWorld(benchmark::State& state) {
    gallery::loadBuiltTables();
    for (auto _ : state) {
        Engine engine;
        gallery::mountContent();
        const auto play = practice::Play::instance();
        // The login is finished before the wait starts. What is measured begins with loading the
        // scene.
        const RoutineHandle login = play->start(practice::loggedIn());
        while (!login.done()) engine.frame(0.05f);
        play->start(gallery::loadScene());
        Wait([] { return isInPlay("Village"); }).tell(state, 2);
    }
}
BENCHMARK(loginIntoTheWorld)->UseManualTime()->Iterations(1)->Unit(benchmark::kSecond);

void changeOfStage(benchmark::State& state) {
    const WolfPack pack(0);
    practice::Character& me = practice::Play::instance()->me();
    // The stages alternate, so four passes make two changes each way. The player must not start in
    // the first one, where the wait would be over at once.
    for (uint32_t next = baltStage; auto _ : state) {
        me.teleport(next, practice::startOf(next));
        // The two stages have different scenes, so the one being left cannot end the wait.
        Wait([next] { return isInPlay(next == baltStage ? "Village" : "Meadow"); }).tell(state, 2);
        next = next == baltStage ? outerStage : baltStage;
    }
}
BENCHMARK(changeOfStage)->UseManualTime()->Iterations(4)->Unit(benchmark::kSecond);

// The argument is their number.
void playersArrive(benchmark::State& state) {
    for (auto _ : state) {
        const WolfPack pack(0);
        practice::Server& server = practice::Play::instance()->server();
        std::vector<uint32_t> newcomers;
        while (int64_t(newcomers.size()) < state.range(0)) {
            practice::Character& one = server.bringIn("Player " + std::to_string(newcomers.size()),
                                                      eCharacterClassType::WARRIOR, outerStage);
            one.position = server.placeNear({-12, 0, 10}, 10);
            newcomers.push_back(one.suid);
        }
        // A newcomer has no unit until the client has heard of it, and then may still be loading.
        // Both count as not seen, and the wait lasts until the last of them is usable.
        const auto isSeen = [](uint32_t suid) {
            const auto unit = CharacterMgr::instance()->GetUnit(suid);
            return unit && unit->Usable();
        };
        Wait([&] { return std::ranges::all_of(newcomers, isSeen); }).tell(state);
    }
}
BENCHMARK(playersArrive)->Arg(60)->Arg(300)->UseManualTime()->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace halvard
