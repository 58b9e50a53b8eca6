#pragma once

// A fixture with a content host and the main loop that fetches from it.

#include <chrono>
#include <filesystem>
#include <thread>

#include "client/assets/UniversalAssetManager.h"
#include "client/services/LoopUpdater.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Folders.h"
#include "tests/support/EngineTest.h"
#include "tests/support/WebServer.h"

namespace halvard {

struct ContentTest : EngineTest {
    using Files = std::map<std::string, std::string>;

    BundleManifest manifest;
    Files host;                        // by path
    std::vector<std::string> fetched;  // paths that the host was asked for
    WebServer server{[this](const std::string& request) {
        const size_t begin = request.find(' ') + 1;
        fetched.push_back(request.substr(begin, request.find_first_of("? ", begin) - begin));
        auto file = host.find(fetched.back());
        return file == host.end() ? webAnswer("", "404 Not Found") : webAnswer(file->second);
    }};
    UniversalAssetManager& assets = UniversalAssetManager::Instance();

    ContentTest() {
        // A download that the test before has left may be removing its own file at this moment.
        std::error_code error;
        do std::filesystem::remove_all(dataFolder() + "/bundles", error);
        while (error == std::errc::no_such_file_or_directory || error == std::errc::directory_not_empty);
        LoopUpdater::Initialize();
        engine.frame(0.02f);
        assets.setUri(server.address(""));
    }

    static std::string object(const std::string& name) { return R"({"name": ")" + name + R"("})"; }

    void publish(const std::string& name, const Files& files) {
        const std::string& packed = host["/Android/" + name] = Bundle::pack(files);
        manifest.add(name, Hash128::of(packed), packed.size());
    }
    // What was published is known from now on.
    void useManifest() { assets.assetBundleManifest = manifest; }
    void load(const std::string& name) { waitFor(assets.RequestToLoadAssetBundle(name)); }

    template <class Operation>
    void waitFor(const Operation& operation) {
        waitUntil([&] { return operation->done(); });
    }
    template <class Condition>
    void waitUntil(Condition condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        for (; !condition(); std::this_thread::yield()) {
            if (std::chrono::steady_clock::now() > end) return ADD_FAILURE() << "waited in vain";
            engine.frame(0.02f);
        }
    }
};

}  // namespace halvard
