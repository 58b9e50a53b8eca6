// halvard-gallery [NAME] [--size WxH] [--pictures FOLDER]: the states of screens whose names hold NAME. In a
// window the left and right keys lead through them. Pictures come with a list of their faults.

#include <cstdio>
#include <thread>

#include "client/app/Program.h"
#include "engine/input/Input.h"
#include "engine/render/Screenshot.h"
#include "engine/text/LowerCase.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/gallery/Faults.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {
namespace {

// The engine lives for this one picture and goes when the function returns. A state that never
// comes counts as a failure and leaves no picture; one with faults is still written, so that they
// can be looked at.
bool takePicture(const State& state, const ProgramOptions& options, const std::filesystem::path& folder) {
    Engine engine;
    engine.screenWidth = options.width;
    engine.screenHeight = options.height;
    mountContent();
    if (!bringUp(state, [&](float seconds) { engine.frame(seconds); })) return false;
    writeImage(folder / (state.name + ".png"), screenshot());
    const auto faults = faultsOnScreen();
    for (const std::string& fault : faults) std::printf("%s: %s\n", state.name.c_str(), fault.c_str());
    return faults.empty();
}

// The way to the next state; 0 if the window was closed.
int showInWindow(const State& state, const ProgramOptions& options) {
    constexpr std::chrono::duration<float> frameTime(1.0f / 60);
    Program program(options);
    mountContent();
    std::puts(state.name.c_str());
    // The result is not used: if the state never comes, the window stays open on whatever is
    // there.
    bringUp(state, [&](float seconds) { program.frame(seconds); });
    while (!engine().quitting()) {
        program.frame(frameTime.count());
        // Right gives a positive step and left a negative one. Both in the same frame cancel out,
        // and the window stays.
        if (const int step = input().released(Key::Right) - input().released(Key::Left)) return step;
        std::this_thread::sleep_for(frameTime);
    }
    return 0;
}

// `name` must already be in lower case, since only the names of the states are lowered here; an
// empty one keeps them all. An empty `pictures` means windows. The result is the exit code of the
// program.
int show(const std::string& name, const ProgramOptions& options, const std::filesystem::path& pictures) {
    auto states = allStates();
    std::erase_if(states, [&](const State& state) { return lowerCase(state.name).find(name) == name.npos; });
    if (states.empty()) throw std::runtime_error("No screen has \"" + name + "\" in its name.");
    loadBuiltTables();
    if (pictures.empty()) {
        const int count = int(states.size());
        // A step of 0 ends the loop. Adding count keeps the remainder from going negative: with 5
        // states, left from 0 gives (0 + 5 - 1) % 5 = 4, and right from 4 gives (4 + 5 + 1) % 5 =
        // 0.
        for (int at = 0; const int step = showInWindow(states[size_t(at)], options);)
            at = (at + count + step) % count;
        return 0;
    }
    std::filesystem::create_directories(pictures);
    bool allWell = true;
    // With &= the call is made for each state, even after one has failed; && would stop taking
    // pictures there.
    for (const State& state : states) allWell &= takePicture(state, options, pictures);
    return allWell ? 0 : 1;
}

}  // namespace
}  // namespace halvard::gallery

int main(int count, char** given) {
    using namespace halvard;
    // A copy, so that the name can be taken out and runProgram gets only the options. The name
    // counts only as the first argument.
    std::vector<char*> arguments(given, given + count);
    std::string name;
    if (count > 1 && given[1][0] != '-') {
        name = lowerCase(given[1]);
        arguments.erase(arguments.begin() + 1);
    }
    std::filesystem::path folder;
    // An empty value makes the lambda return false, because show would take an empty folder for
    // the wish to see windows.
    const Option pictures{"--pictures", "FOLDER", "where it leaves a picture of each state",
                          [&](const char* value) { return !(folder = value).empty(); }};
    return runProgram(arguments, {pictures},
                      [&](ProgramOptions options) { return gallery::show(name, options, folder); });
}
