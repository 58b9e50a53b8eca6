#pragma once

// The running client: a window around the engine.

#include <filesystem>
#include <functional>
#include <span>
#include <string>

#include "engine/objects/Engine.h"
#include "engine/render/FrameRenderer.h"
#include "engine/render/Window.h"

namespace halvard {

struct ProgramOptions {
    std::string boot;                    // address of the boot configuration; empty for the packaged one
    std::string login;                   // the login service, in place of the region's
    std::string market;                  // the players' market, likewise
    std::string serverKey, translation;  // in place of those of the build
    std::string data;                    // folder for preferences and downloads; empty for the user's own
    int width = 1280, height = 720;
    bool offscreen = false;  // no window; draws only what it takes a picture of
};

class Program {
public:
    explicit Program(const ProgramOptions& options);

    void start();  // from the intro on
    void run();    // at the real clock, until the player quits
    void frame(float seconds);
    void takePicture(std::filesystem::path file) { picture_ = std::move(file); }  // of the next drawing

private:
    void draw();

    bool offscreen_;
    Window window_;
    FrameRenderer renderer_;
    std::filesystem::path picture_;
    Engine engine_;
};

// An option of the command line: --name VALUE.
struct Option {
    std::string_view name, value, help;
    std::function<bool(const char* value)> read;  // false for a value that will not do
};

// What all programs with a window have in common: reads the client's options and `more`, opens the log and
// runs `body`. The process's exit code.
int runProgram(std::span<char* const> arguments, std::vector<Option> more,
               const std::function<int(ProgramOptions)>& body);

}  // namespace halvard
