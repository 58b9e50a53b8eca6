#include "engine/render/Events.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>

#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/services/Device.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

constexpr int mouseFinger = 0;

constexpr std::pair<SDL_Keycode, Key> keys[] = {
    {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape},
    {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
    {SDLK_LSHIFT, Key::Shift},  {SDLK_RSHIFT, Key::Shift},
    {SDLK_SPACE, Key::Space},   {SDLK_w, Key::W},
    {SDLK_a, Key::A},           {SDLK_s, Key::S},
    {SDLK_d, Key::D},
};

// From parts of the window, counted from its top left. Its very edges lie on the screen, too.
Vec2 toPixels(Vec2 part) {
    const Vec2 size(engine().screenWidth, engine().screenHeight);
    return glm::min(Vec2(part.x, 1 - part.y) * size, size - 0.5f);
}

// What an input method composes. Typed by a touch or a key, it may be reported once more before anything new.
struct Composing {
    std::string open, typed;
};

void compose(std::string_view text) {
    auto& [open, typed] = onlyInstance<Composing>();
    open = text;
    if (!text.empty()) typed.clear();
    showOpenText(text);
}

bool typeOpenText() {
    auto& [open, typed] = onlyInstance<Composing>();
    if (open.empty()) return false;
    typed = open;
    compose("");
    typeText(typed);
    return true;
}

// What a touch has typed is reported once more, a long text in pieces.
void reportText(std::string_view text) {
    std::string& typed = onlyInstance<Composing>().typed;
    char piece[SDL_TEXTINPUTEVENT_TEXT_SIZE];
    SDL_utf8strlcpy(piece, typed.c_str(), sizeof piece);
    if (text != piece) return typeText(text);
    typed.erase(0, text.size());
}

// The input field for which a device without keys last showed its keyboard.
struct Writing {
    static constexpr int32_t unknown = -1;
    int32_t field = 0;
};

void reportFinger(Uint32 type, int finger, Vec2 place) {
    if (type == SDL_FINGERDOWN) {
        int32_t& writing = onlyInstance<Writing>().field;
        if (typeOpenText()) {  // a key ends the composing by itself, a touch does not
            SDL_StopTextInput();
            writing = 0;
        }
        input().touchDown(finger, place);
        touchDown(finger, place);
        if (selectedField()) writing = Writing::unknown;  // the player may have put the keyboard away
        return;
    }
    input().touchMove(finger, place);
    if (type == SDL_FINGERMOTION) return touchMove(finger, place);
    input().touchUp(finger);
    touchUp(finger, place);
}

void reportMouseButton(const SDL_MouseButtonEvent& event, Vec2 points) {
    const bool down = event.type == SDL_MOUSEBUTTONDOWN;
    const Vec2 place = toPixels(Vec2(event.x, event.y) / points);
    input().mouseMove(place);
    if (event.button == SDL_BUTTON_RIGHT) input().mouseButton(1, down);
    if (event.button != SDL_BUTTON_LEFT) return;
    input().mouseButton(0, down);
    if (event.which != SDL_TOUCH_MOUSEID)  // the system's echo of a real finger
        reportFinger(down ? SDL_FINGERDOWN : SDL_FINGERUP, mouseFinger, place);
}

void reportMouseMotion(const SDL_MouseMotionEvent& event, Vec2 points) {
    const Vec2 place = toPixels(Vec2(event.x, event.y) / points);
    input().mouseMove(place);
    if (event.which != SDL_TOUCH_MOUSEID && (event.state & SDL_BUTTON_LMASK))
        reportFinger(SDL_FINGERMOTION, mouseFinger, place);
}

// Over a list it scrolls that; elsewhere it is for the world.
void reportWheel(const SDL_MouseWheelEvent& event, Vec2 points) {
    const Vec2 place = toPixels(Vec2(event.mouseX, event.mouseY) / points);
    if (const auto view = scrollViewAt(place)) return view->turnWheel(event.preciseY);
    input().mouseWheel(event.preciseY);
}

// A copied line often ends with a line break.
void paste() {
    std::string text = clipboard();
    std::erase_if(text, [](unsigned char letter) { return letter < ' '; });
    typeText(text);
}

void reportKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    const bool down = event.type == SDL_KEYDOWN;
    const bool isModifier = code >= SDLK_LCTRL && code <= SDLK_RGUI;
    if (down && !isModifier) typeOpenText();
    if (code == SDLK_BACKSPACE && down) eraseCharacter();
    if (code == SDLK_v && (event.keysym.mod & KMOD_CTRL) && down) paste();
    if ((code == SDLK_RETURN || code == SDLK_KP_ENTER) && down && !event.repeat) submitText();
    for (auto [itsCode, key] : keys)
        if (itsCode == code) input().key(key, down);
}

}  // namespace

void reportEvent(const SDL_Event& event, Vec2 points) {
    switch (event.type) {
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return reportFinger(event.type, mouseFinger + 1 + int(event.tfinger.fingerId),
                                toPixels({event.tfinger.x, event.tfinger.y}));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return reportMouseButton(event.button, points);
        case SDL_MOUSEMOTION:
            return reportMouseMotion(event.motion, points);
        case SDL_MOUSEWHEEL:
            return reportWheel(event.wheel, points);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return reportKey(event.key);
        case SDL_TEXTEDITING:
            return compose(event.edit.text);
        case SDL_TEXTEDITING_EXT:
            compose(event.editExt.text);
            return SDL_free(event.editExt.text);
        case SDL_TEXTINPUT:
            return reportText(event.text.text);
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) engine().setFocus(true);
            if (event.window.event != SDL_WINDOWEVENT_FOCUS_LOST) return;
            typeOpenText();
            endTouches();
            return engine().setFocus(false);
        case SDL_APP_WILLENTERBACKGROUND:
            endTouches();
            return engine().setPaused(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return engine().setPaused(false);
        case SDL_QUIT:
            return engine().quit();
    }
}

void followSelectedField() {
    int32_t& writing = onlyInstance<Writing>().field;
    if (!SDL_HasScreenKeyboardSupport()) {
        writing = Writing::unknown;  // should the player take the keys away
        if (!SDL_IsTextInputActive()) SDL_StartTextInput();
        return;
    }
    const auto field = selectedField();
    if (field.id() == writing) return;
    if (!field && selectedObject() && isTouched()) return;  // who sends a line by a button goes on writing
    writing = field.id();
    field ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace halvard
