#include "client/app/Program.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "client/app/Auth.h"
#include "client/app/Tour.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/ui/UIMgr.h"
#include "engine/core/Engine.h"
#include "engine/core/Log.h"
#include "engine/platform/Folders.h"
#include "engine/render/UiRenderer.h"
#include "engine/render/Window.h"
#include "engine/render/WorldRenderer.h"
#include "engine/text/Format.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

constexpr const char* font = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
constexpr int mouse = 0;  // a finger, too

class Program {
public:
    explicit Program(const ProgramOptions& options)
        : window_({.title = "Halvard",
                   .width = options.width,
                   .height = options.height,
                   .offscreen = !options.pictures.empty()}),
          world_(textures_),
          ui_(font, textures_) {
        ui_.standIns = true;
        engine_.each(Engine::Stage::Render, [this] { draw(); });
        Auth::instance().AuthUrl = options.boot;
        UniversalAssetManager::Instance();  // knows all scenes
        engine_.loadScene("StartScene");
    }

    void run() {
        using Clock = std::chrono::steady_clock;
        constexpr std::chrono::microseconds shortest(1'000'000 / 60);
        auto last = Clock::now();
        while (!engine_.quitting()) {
            poll();
            std::this_thread::sleep_until(last + shortest);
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
            poll();
            engine_.frame(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // downloads keep their own time
        }
        return tour->succeeded();
    }

private:
    void poll() {
        window_.poll([this](const SDL_Event& event) { handle(event); });
        engine_.screenWidth = window_.width();
        engine_.screenHeight = window_.height();
    }

    Vec2 fromTop(float x, float y) const { return {x, float(window_.height()) - y}; }

    void handle(const SDL_Event& event) {
        switch (event.type) {
            case SDL_QUIT:
                return engine_.quit();
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
                return (event.type == SDL_MOUSEBUTTONDOWN ? touchDown : touchUp)(
                    mouse, fromTop(float(event.button.x), float(event.button.y)));
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state & SDL_BUTTON_LMASK)
                    touchMove(mouse, fromTop(float(event.motion.x), float(event.motion.y)));
                return;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: {
                const auto& finger = event.tfinger;
                const auto place =
                    fromTop(finger.x * float(window_.width()), finger.y * float(window_.height()));
                auto tell = event.type == SDL_FINGERDOWN ? touchDown
                            : event.type == SDL_FINGERUP ? touchUp
                                                         : touchMove;
                return tell(int(finger.fingerId) + 1, place);
            }
            case SDL_TEXTINPUT:
                return typeText(event.text.text);
            case SDL_KEYDOWN:
                if (event.key.keysym.sym == SDLK_BACKSPACE) eraseCharacter();
                return;
            case SDL_KEYUP:
                if (event.key.keysym.sym == SDLK_AC_BACK || event.key.keysym.sym == SDLK_ESCAPE)
                    UIMgr::OnBackKey();
                return;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) engine_.setFocus(true);
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) engine_.setFocus(false);
                return;
            case SDL_APP_WILLENTERBACKGROUND:
                return engine_.setPaused(true);
            case SDL_APP_DIDENTERFOREGROUND:
                return engine_.setPaused(false);
        }
    }

    void draw() {
        if (isTour_ && picture_.empty()) return;
        glViewport(0, 0, window_.width(), window_.height());
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        world_.draw();
        for (const auto& root : findAll<UiRoot>()) ui_.draw(*root, window_.width(), window_.height());
        textures_.dropUnused();
        if (!picture_.empty()) writeImage(std::exchange(picture_, {}), window_.picture());
        window_.show();
    }

    Window window_;
    TextureStore textures_;
    WorldRenderer world_;
    UiRenderer ui_;
    bool isTour_ = false;            // draws only what it takes a picture of
    std::filesystem::path picture_;  // to be written by the next draw
    Engine engine_;
};

}  // namespace

int runProgram(const ProgramOptions& options) {
    if (!options.data.empty()) setDataFolder(options.data);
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
