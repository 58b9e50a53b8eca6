#pragma once

// Every screen as a player would see it, to be looked at (halvard-gallery) and checked (GalleryTest.cpp). A
// feature lists its states in a file of its own in states/:
//
//     GALLERY(Mail,
//             state<MailPanel>("empty"),
//             state<MailPanel>("letters", [] { open<MailPanel>({1}); }).in(village))
//
// A screen without a state is shown as it opens without arguments.

#include <functional>

#include "client/widgets/frame/UIMgr.h"
#include "engine/objects/Routine.h"

namespace halvard::gallery {

// What has to be there before a state is shown, and may take its time: a character in the world, a stage.
using Setting = Routine (*)();

struct State {
    const ClassInfo* screen;
    std::string name;               // that of the class, and what is special: "UIPopupQuestion link"
    std::function<Routine()> show;  // half a second later it is looked at
    Setting setting = nullptr;

    State in(Setting where) const { return {screen, name, show, where}; }
};

State makeState(const ClassInfo& screen, std::string_view variant, std::function<void()> show);
State makeState(const ClassInfo& screen, std::string_view variant, Routine (*show)());

// `show` is a function, or a routine without captures if it has to wait. Without one the screen is just
// opened.
template <class Screen, class Show = std::function<void()>>
State state(std::string_view variant = {}, Show show = {}) {
    if constexpr (std::is_same_v<std::invoke_result_t<Show>, Routine>)
        return makeState(classInfo<Screen>(), variant, +show);
    else
        return makeState(classInfo<Screen>(), variant, std::function<void()>(std::move(show)));
}

template <class Screen>
Ref<Screen> open(ArgumentsOf<Screen> arguments = {}) {
    return UIMgr::Open<Screen>(std::move(arguments));
}
// A row or widget by itself, in the middle of the view.
template <class Widget>
Ref<Widget> alone() {
    return UIMgr::MakeObject(screenPath(classInfo<Widget>()), UIMgr::RootOf(UIMgr::UIType::Default))
        ->template get<Widget>();
}

// Waits until the game has brought it.
template <class T>
Routine appears() {
    while (!findOne<T>()) co_await nextFrame();
}

bool addStates(std::vector<State> (*states)());
std::vector<State> allStates();  // by name; needs no engine

// Lets frames pass until the state is there. False, with an error in the log, if it never comes.
bool bringUp(const State& state, const std::function<void(float seconds)>& frame);

}  // namespace halvard::gallery

#define GALLERY(Feature, ...)                                             \
    static const bool shows##Feature = ::halvard::gallery::addStates([] { \
        using namespace ::halvard::gallery;                               \
        return std::vector<State>{__VA_ARGS__};                           \
    });
