#pragma once

// The running client: a window around the engine.

#include <string>

namespace halvard {

struct ProgramOptions {
    std::string boot;  // address of the boot configuration; empty for the packaged one
    std::string data;  // folder for preferences and downloads; empty for the user's own
    int width = 1280, height = 720;
    std::string pictures;  // plays itself without a window and leaves pictures in this folder
};

// Runs to the player's quitting, or to the end of the tour. The process's exit code.
int runProgram(const ProgramOptions& options);

}  // namespace halvard
