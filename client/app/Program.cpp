/*
 * Takes the client from its command line to its exit code. runProgram reads the options, prepares
 * the data folder and the log, and hands over to the caller's body. A Program joins window,
 * renderer and engine: start() brings up the first scene, run() paces the frames by the clock, and
 * each frame polls the window before the engine advances. Drawing is not called from there
 * directly but hangs on the engine's Render stage.
 */
#include "client/app/Program.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <thread>

#include "client/assets/UniversalAssetManager.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/text/DateTime.h"
#include "engine/text/Format.h"
#include "engine/world/Environment.h"

namespace halvard {
namespace {

// The path comes from dataFolder(), so the folder must be settled before. A failure to create it
// is ignored here and does not end the program.
void openLog() {
    std::error_code ignored;
    std::filesystem::create_directories(dataFolder(), ignored);
    setLogFile(dataFolder() + "/client.log");
}

void explain(std::FILE* out, const char* program, std::span<const Option> options) {
    std::fprintf(out, "%s [OPTION VALUE ...]\n", program);
    for (const Option& option : options) {
        std::string line = formatText("  {0} {1} ", option.name, option.value);
        // Pads to 25 columns so that the help texts line up: "  --boot ADDRESS " has 17 characters
        // and gets 8 spaces. A longer line is not cut.
        line.resize(std::max<size_t>(line.size(), 25), ' ');
        std::fputs(formatText("{0}{1}\n", line, option.help).c_str(), out);
    }
}

// The readers keep references into `options`, which must therefore outlive the list. An empty
// value is refused.
std::vector<Option> clientOptions(ProgramOptions& options) {
    auto text = [](std::string& into) {
        return [&into](const char* value) { return !(into = value).empty(); };
    };
    return {
        {"--boot", "ADDRESS", "of the boot configuration", text(options.boot)},
        {"--login", "ADDRESS", "of the login service with its port, for all regions", text(options.login)},
        {"--market", "ADDRESS", "of the players' market with its port, for all regions",
         text(options.market)},
        {"--server-key", "KEY", "the public key of the game servers", text(options.serverKey)},
        {"--translation", "ADDRESS", "of the translation service", text(options.translation)},
        {"--data", "FOLDER", "for preferences, downloads and the log", text(options.data)},
        {"--size", "WIDTHxHEIGHT", "of the window", [&options](const char* value) {
             // "1280x720" sets both numbers; "1280" yields only one and is refused.
             return std::sscanf(value, "%dx%d", &options.width, &options.height) == 2 && options.width > 0 &&
                    options.height > 0;
         }}};
}

}  // namespace

// The window reads offscreen_, which works because that member is declared, and so initialised,
// before it. An address or key left empty keeps what Auth already has.
Program::Program(const ProgramOptions& options)
    : offscreen_(options.offscreen),
      window_({.width = options.width, .height = options.height, .offscreen = offscreen_}) {
    renderer_.keepPicturesOnCard();
    engine_.each(Engine::Stage::Begin, [&keys = input()] {
        if (keys.released(Key::Escape)) UIMgr::OnBackKey();
    });
    engine_.each(Engine::Stage::Render, [this] { draw(); });
    if (!options.boot.empty()) Auth::instance().AuthUrl = options.boot;
    if (!options.login.empty()) Auth::instance().useLoginService(options.login);
    if (!options.market.empty()) Auth::instance().useTradeMarket(options.market);
    if (!options.serverKey.empty()) Auth::instance().ServerPublicKey = options.serverKey;
    if (!options.translation.empty()) Auth::instance().TranslationUrl = options.translation;
}

void Program::start() {
    UniversalAssetManager::Instance();  // knows all scenes
    const auto first = engine_.loadScene("StartScene");
    frame(0.02f);
    window_.setTitle(GetLocale(texts::gameName));
    // loadScene returns an object to watch, so failure is asked about only after a frame has run.
    if (first->failed) throw std::runtime_error("The files of the program are missing or damaged");
}

// Cool times run on while the device sleeps, as they do on the server.
void Program::run() {
    auto last = DateTime::steadyNow();
    while (!engine_.quitting()) {
        // Read anew each round, so a changed quality setting takes effect with the next frame.
        const int rate = quality().targetFrameRate > 0 ? quality().targetFrameRate : 60;
        const double sinceLast = (DateTime::steadyNow() - last).totalSeconds();
        // `last` was taken before the previous frame's work, so that work is deducted: at 60
        // frames a second, 5 ms of work leave about 11.7 ms to sleep. After a slow frame the
        // duration is negative and sleep_for returns at once.
        std::this_thread::sleep_for(std::chrono::duration<double>(1.0 / rate - sinceLast));
        const auto now = DateTime::steadyNow();
        frame(float((now - last).totalSeconds()));
        last = now;
    }
}

void Program::frame(float seconds) {
    window_.poll();
    engine_.frame(seconds);
}

void Program::draw() {
    // Offscreen or hidden, a frame is drawn only when a picture is waiting.
    if ((offscreen_ || window_.hidden()) && picture_.empty()) return;
    renderer_.draw();
    // The exchange empties picture_, so one request writes one file.
    if (!picture_.empty()) writeImage(std::exchange(picture_, {}), window_.picture());
    window_.show();
}

int runProgram(std::span<char* const> arguments, std::vector<Option> more,
               const std::function<int(ProgramOptions)>& body) {
    ProgramOptions options;
    auto known = clientOptions(options);
    known.insert(known.end(), more.begin(), more.end());
    // Arguments go in pairs of name and value. "--help" counts only where a name is expected;
    // after "--login" it would be taken as the address.
    for (size_t i = 1; i < arguments.size(); i += 2) {
        const std::string_view name = arguments[i];
        if (name == "--help") {
            explain(stdout, arguments[0], known);
            return 0;
        }
        const auto option = std::ranges::find(known, name, &Option::name);
        const bool isKnown = option != known.end();
        // An unknown name, a missing value and a refused value all fall through to the error and
        // exit code 2. isKnown is tested first because `option` may be the end of the list.
        if (isKnown && i + 1 < arguments.size() && option->read(arguments[i + 1])) continue;
        std::fprintf(stderr, isKnown ? "%s lacks a proper value.\n" : "There is no option %s.\n",
                     arguments[i]);
        explain(stderr, arguments[0], known);
        return 2;
    }

    // This comes first, since both the clearing and the log ask for dataFolder().
    if (!options.data.empty()) setDataFolder(options.data);
    removeUnfinishedFiles(dataFolder());
    openLog();
    std::signal(SIGPIPE, SIG_IGN);  // the game goes on when the launcher that reads its console has gone
    // The log is open by now, so an exception from the body is recorded there before the exit code
    // 1.
    try {
        return body(options);
    } catch (const std::exception& error) {
        logError(error.what());
        return 1;
    }
}

}  // namespace halvard
