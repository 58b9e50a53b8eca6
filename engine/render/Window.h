#pragma once

// The window with its drawing context. Without a display, or when asked for, it draws to memory only.

#include <functional>
#include <memory>
#include <string>

#include "engine/content/Texture.h"

union SDL_Event;

namespace halvard {

class Window {
public:
    struct Options {
        std::string title;
        int width = 1280, height = 720;
        bool offscreen = false;
    };

    // Raises an error that says what is missing.
    explicit Window(const Options& options);
    ~Window();

    bool offscreen() const { return offscreen_; }
    int width() const { return width_; }  // in pixels; may change at any time
    int height() const { return height_; }

    // Hands over what has happened since the last call.
    void poll(const std::function<void(const SDL_Event&)>& handle);
    void show();  // what has been drawn
    Image picture() const;

private:
    struct SDL;
    std::unique_ptr<SDL> sdl_;
    bool offscreen_;
    int width_, height_;
};

}  // namespace halvard
