// The client plays itself, without a window, at a clock of its own.

#include <thread>

#include "client/app/Program.h"
#include "engine/text/Format.h"
#include "practice/tour/Tour.h"

int main(int count, char** arguments) {
    using namespace halvard;
    std::filesystem::path folder = "pictures";
    // An empty folder name makes the option fail; without the option the pictures go to
    // "pictures".
    const Option pictures{"--pictures", "FOLDER", "where it leaves numbered pictures",
                          [&](const char* value) { return !(folder = value).empty(); }};
    return runProgram({arguments, size_t(count)}, {pictures}, [&](ProgramOptions options) {
        options.offscreen = true;
        Program program(options);
        program.start();
        std::filesystem::create_directories(folder);
        auto tour = SceneObject::create("Tour")->add<Tour>();
        // The count lives in the lambda, so it runs on through the whole tour: the first picture
        // could be "01 arrival.png".
        tour->takePicture = [&, number = 0](const std::string& name) mutable {
            program.takePicture(folder / formatText("{0:00} {1}.png", ++number, name));
        };
        while (!engine().quitting() && !tour->over()) {
            using namespace std::chrono_literals;
            const auto begin = std::chrono::steady_clock::now();
            // Every frame moves the game on by 0.05 seconds, however long it took. Only in real
            // time is the rest of the 50 ms slept; otherwise the tour runs as fast as the frames
            // are computed.
            program.frame(0.05f);
            std::this_thread::sleep_until(begin + (tour->inRealTime() ? 50ms : 0ms));
            std::this_thread::sleep_for(1ms);  // downloads keep their own time
        }
        return tour->succeeded() ? 0 : 1;
    });
}
