#include "client/app/Program.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include "client/app/Auth.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/ui/frame/UIMgr.h"
#include "engine/audio/Device.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Folders.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"
#include "engine/text/Format.h"
#include "engine/world/Environment.h"
#include "practice/tour/Tour.h"

namespace halvard {
namespace {

void openLog() {
    std::error_code ignored;
    std::filesystem::create_directories(dataFolder(), ignored);
    setLogFile(dataFolder() + "/client.log");
}

class Program {
public:
    explicit Program(const ProgramOptions& options)
        : window_({.title = "Halvard",
                   .width = options.width,
                   .height = options.height,
                   .offscreen = !options.pictures.empty()}) {
        engine_.each(Engine::Stage::Begin, [&keys = input()] {
            if (keys.released(Key::Escape)) UIMgr::OnBackKey();
        });
        engine_.each(Engine::Stage::Render, [this] { draw(); });
        Auth::instance().AuthUrl = options.boot;
        UniversalAssetManager::Instance();  // knows all scenes
        engine_.loadScene("StartScene");
    }

    void run() {
        using Clock = std::chrono::steady_clock;
        openSoundDevice();
        auto last = Clock::now();
        while (!engine_.quitting()) {
            const int rate = quality().targetFrameRate > 0 ? quality().targetFrameRate : 60;
            std::this_thread::sleep_until(last + std::chrono::microseconds(1'000'000 / rate));
            window_.poll();
            const auto now = Clock::now();
            engine_.frame(std::chrono::duration<float>(now - last).count());
            last = now;
        }
    }

    // As fast as it can, at a clock of its own. False if something was not as it should be.
    bool runTour(const std::filesystem::path& folder) {
        isTour_ = true;
        std::filesystem::create_directories(folder);
        auto tour = SceneObject::create("Tour")->add<Tour>();
        tour->takePicture = [this, folder, number = 0](const std::string& name) mutable {
            picture_ = folder / formatText("{0:00} {1}.png", ++number, name);
        };
        while (!engine_.quitting() && !tour->over()) {
            window_.poll();
            engine_.frame(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // downloads keep their own time
        }
        return tour->succeeded();
    }

private:
    void draw() {
        if (isTour_ && picture_.empty()) return;
        renderer_.draw();
        if (!picture_.empty()) writeImage(std::exchange(picture_, {}), window_.picture());
        window_.show();
    }

    Window window_;
    FrameRenderer renderer_;
    bool isTour_ = false;            // draws only what it takes a picture of
    std::filesystem::path picture_;  // to be written by the next draw
    Engine engine_;
};

}  // namespace

int runProgram(const ProgramOptions& options) {
    if (!options.data.empty()) setDataFolder(options.data);
    openLog();
    try {
        Program program(options);
        if (!options.pictures.empty()) return program.runTour(options.pictures) ? 0 : 1;
        program.run();
        return 0;
    } catch (const std::exception& error) {
        logError(error.what());
        return 1;
    }
}

}  // namespace halvard
