/*
 * Opens an SDL window with an OpenGL ES 3.0 context, passes its events to the engine at each poll,
 * and shows or reads back what was drawn. A failure while opening throws, and the SDL member then
 * frees whatever was made so far. The size in pixels is renewed by poll, and picture reads as many
 * pixels as the last poll found.
 */
#include "engine/render/Window.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/render/Events.h"
#include "engine/render/Gl.h"
#include "engine/services/Device.h"
#include "engine/world/Environment.h"

#ifndef __has_feature
// Compilers without this test would stumble over the condition below.
#define __has_feature(feature) 0
#endif
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
// What the graphics driver keeps in its globals would look like a leak once it is unloaded, so it stays.
extern "C" int dlclose(void*) {
    return 0;
}
#endif

namespace halvard {
namespace {

[[noreturn]] void fail(const std::string& what) {
    throw std::runtime_error("The " + what + " cannot be opened: " + SDL_GetError());
}

bool isBackKey(const SDL_Event& event) {
    if (event.type != SDL_KEYUP) return false;
    return event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK;
}

}  // namespace

struct Window::SDL {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

    // The context goes before its window, and the video system last. The checks serve a
    // constructor that failed halfway.
    ~SDL() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

Window::Window(const Options& options) : width_(options.width), height_(options.height) {
    SDL_SetMainReady();
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else a long composition comes in pieces
    const bool isUnseen = options.offscreen || !hasDisplay();
    // The driver is chosen while the video system starts, so the hint must come first.
    if (isUnseen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("display");
    // Made only after the start has succeeded, since its destructor ends the video system again.
    sdl_ = std::make_unique<SDL>();
    if (!isUnseen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))
        throw std::runtime_error("The display cannot be opened");  // SDL would go on unseen
    // These attributes count only for windows and contexts made after them.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    sdl_->window = SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width_, height_,
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!sdl_->window) fail("window");
    sdl_->context = SDL_GL_CreateContext(sdl_->window);
    if (!sdl_->context) fail("drawing context");
    // Some drivers would encode the colours once more.
    constexpr GLenum encodesColors = 0x8DB9;  // GL_FRAMEBUFFER_SRGB_EXT
    if (SDL_GL_ExtensionSupported("GL_EXT_sRGB_write_control")) glDisable(encodesColors);
    if (!options.offscreen) drawsInSoftware = gl::drawsInSoftware();
}

// Stands here because the header does not know the whole SDL struct, which the pointer needs to
// delete it.
Window::~Window() = default;

void Window::poll() {
    int pointsWide = 0, pointsHigh = 0;
    // Events get the size in points, while drawing needs pixels; on a dense display 1280 points
    // may be 2560 pixels.
    SDL_GetWindowSize(sdl_->window, &pointsWide, &pointsHigh);
    SDL_GL_GetDrawableSize(sdl_->window, &width_, &height_);
    engine().screenWidth = width_;
    engine().screenHeight = height_;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(sdl_->window), &input().pixelsPerInch, nullptr, nullptr) <
        0)
        input().pixelsPerInch = 0;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        reportEvent(event, {pointsWide, pointsHigh});
        if (isBackKey(event)) break;  // touches act at once, this key in the frame: what follows it waits
    }
    followSelectedField();

    // Asks first, so the interval is set only when it differs.
    if (SDL_GL_GetSwapInterval() != quality().verticalSync) SDL_GL_SetSwapInterval(quality().verticalSync);
    quality().neverSleep ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Window::setTitle(const std::string& title) {
    SDL_SetWindowTitle(sdl_->window, title.c_str());
}

bool Window::hidden() const {
    return SDL_GetWindowFlags(sdl_->window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED);
}

void Window::show() {
    SDL_GL_SwapWindow(sdl_->window);
}

Image Window::picture() const {
    Image image{width_, height_, std::vector<uint8_t>(size_t(width_) * size_t(height_) * 4)};
    // Reads the frame buffer bound for reading. For the window this must come before show, as the
    // content of the back buffer is undefined after a swap.
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    size_t row = size_t(width_) * 4;
    // The rows arrive from the bottom up, so they are swapped in pairs. Of 5 rows, 0 goes with 4
    // and 1 with 3, and 2 stays.
    for (int y = 0; y < height_ / 2; ++y) {
        auto top = image.pixels.begin() + ptrdiff_t(row * size_t(y));
        auto bottom = image.pixels.end() - ptrdiff_t(row * size_t(y + 1));
        std::swap_ranges(top, top + ptrdiff_t(row), bottom);
    }
    // Blending leaves its own values in the alpha, which would make the picture partly
    // transparent.
    for (size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

}  // namespace halvard
