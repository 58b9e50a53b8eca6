// halvard-practice TABLES CONTENT DATA: serves the folder CONTENT, the login and the game to this machine, by
// the sample rows in TABLES, and keeps its world in DATA. Its first line is the options with which a client
// finds it.

#include <fcntl.h>
#include <sys/file.h>

#include <csignal>
#include <cstdio>
#include <thread>

#include "client/data/Sheet.h"
#include "client/data/SheetSources.h"
#include "client/game/boot/Keys.h"
#include "engine/core/Log.h"
#include "engine/objects/Engine.h"
#include "engine/platform/Files.h"
#include "practice/host/GameHost.h"
#include "practice/host/WebHost.h"
#include "practice/server/Server.h"

using namespace halvard;
using namespace halvard::practice;

static volatile std::sig_atomic_t stopping = 0;

// Until the program ends.
static bool takeFolder(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    return flock(open(folder.c_str(), O_RDONLY | O_CLOEXEC), LOCK_EX | LOCK_NB) == 0;
}

static void serve(const std::filesystem::path& content, const std::filesystem::path& data) {
    using namespace std::chrono;
    const std::string file = data / "world.json";
    const bool keeps = takeFolder(data);
    if (!keeps) logWarning("Another practice server has " + file + ": what happens here is not kept.");
    Server rules({.packsGifts = true});
    std::string saved = readFile(file).value_or("");
    if (!saved.empty() && !rules.restore(saved))
        throw std::runtime_error(file + " is damaged or does not fit the tables. Remove it to begin anew.");
    auto save = [&] {
        if (std::string now = rules.save(); keeps && now != saved) writeFile(file, saved = std::move(now));
    };

    WebHost web(rules, content, HALVARD_API_KEY);
    GameHost game(rules);
    std::printf("--boot %s --login %s --market %s --server-key %s --translation %s\n",
                web.bootAddress().c_str(), web.address().c_str(), web.address().c_str(),
                game.publicKey().c_str(), web.address().c_str());
    std::fflush(stdout);
    for (auto last = steady_clock::now(), lastSave = last; !stopping; std::this_thread::sleep_for(4ms)) {
        const auto now = steady_clock::now();
        web.poll();
        game.poll();
        rules.tick(duration<float>(now - std::exchange(last, now)).count());
        if (now - lastSave > 5s) lastSave = now, save();
    }
    save();
}

int main(int count, char** arguments) try {
    if (count != 4) {
        std::fprintf(stderr, "usage: %s TABLES CONTENT DATA\n", arguments[0]);
        return 2;
    }
    for (int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { stopping = 1; });
    const Engine engine;  // some rules are the client's own, which ask its clock
    for (const auto& [sheet, rows] : readSheetSources(arguments[1])) sheet->load(rows);
    serve(arguments[2], arguments[3]);
} catch (const std::exception& error) {
    logError(error.what());
    return 1;
}
