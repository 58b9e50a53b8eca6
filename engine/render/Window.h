#pragma once

// The window with its drawing context. Without a display, or when asked for, it draws to memory only.

#include <memory>
#include <string>

#include "engine/content/Texture.h"

namespace halvard {

class Window {
public:
    struct Options {
        int width = 1280, height = 720;
        bool offscreen = false;
    };

    // Raises an error that says what is missing.
    explicit Window(const Options& options);
    ~Window();

    int width() const { return width_; }  // in pixels; may change at any time
    int height() const { return height_; }

    // Tells the engine what has happened since the last call, and follows its quality values.
    void poll();
    void setTitle(const std::string& title);
    bool hidden() const;  // or minimised
    void show();          // what has been drawn
    Image picture() const;

private:
    struct SDL;
    std::unique_ptr<SDL> sdl_;
    int width_, height_;
};

}  // namespace halvard
