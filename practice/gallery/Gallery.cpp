/*
 * Collects the states that can be shown and brings one of them up. Features register functions
 * through addStates(); allStates() calls these, adds a plain state for each screen without one,
 * and sorts the result by name. bringUp() runs a state's routines on a temporary host object,
 * while the caller's function moves the engine on.
 */
#include "practice/gallery/Gallery.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "client/game/boot/InGameEditor.h"
#include "engine/core/Log.h"

namespace halvard::gallery {
namespace {

std::vector<std::vector<State> (*)()>& features() {
    // Made at the first call, so that other files can register while their statics are set up, in
    // whatever order that happens.
    static std::vector<std::vector<State> (*)()> all;
    return all;
}

bool isScreen(const ClassInfo& type) {
    // The class is only known at run time, so a sample is created to ask for its base, and
    // destroyed again.
    const std::unique_ptr<Component> sample(type.create());
    return dynamic_cast<UIBasePanel*>(sample.get());
}

State named(const ClassInfo& screen, std::string_view variant, std::function<Routine()> show) {
    return {&screen, std::string(screen.name) + (variant.empty() ? "" : " ") + std::string(variant),
            std::move(show)};
}

struct GalleryHost : Component {
    bool isUp = false;

    Routine BringUp(State state) {
        if (state.setting) co_await state.setting();
        co_await state.show();
        co_await seconds(0.5f);  // some fade in
        isUp = true;
    }
};

}  // namespace

State makeState(const ClassInfo& screen, std::string_view variant, std::function<void()> show) {
    // Opening a screen takes no waiting, so the routine returned here ends at once. Without a show
    // function the screen is opened by its path.
    return named(screen, variant, [&screen, show] {
        show ? show() : void(UIMgr::Open(screenPath(screen)));
        return []() -> Routine { co_return; }();
    });
}

State makeState(const ClassInfo& screen, std::string_view variant, Routine (*show)()) {
    return named(screen, variant, show);
}

bool addStates(std::vector<State> (*states)()) {
    features().push_back(states);
    return true;
}

std::vector<State> allStates() {
    std::vector<State> all;
    for (auto feature : features())
        for (State& state : feature()) all.push_back(std::move(state));
    for (const ScreenClass& screen : screenClasses())
        if (!std::ranges::count(all, screen.type, &State::screen) && isScreen(*screen.type))
            all.push_back(makeState(*screen.type, "", std::function<void()>()));
    // Stable, so states of the same name stay in the order in which they were added.
    std::ranges::stable_sort(all, {}, &State::name);
    return all;
}

bool bringUp(const State& state, const std::function<void(float seconds)>& frame) {
    using Clock = std::chrono::steady_clock;  // servers and downloads keep their own time
    const auto latest = Clock::now() + std::chrono::seconds(60);
    InGameEditor::instance();                          // it chooses a language when it wakes
    LowDataMgr::LocaleLanguage = eLocaleLanguage::EN;  // that of the sample's texts
    const auto host = SceneObject::create("Gallery")->add<GalleryHost>();
    host->object()->surviveSceneLoads();
    const RoutineHandle way = host->start(host->BringUp(state));
    // Ends after 60 seconds of real time, however many frames have passed. The half second in
    // BringUp() is engine time instead, about ten frames of 0.05.
    while (!way.done() && Clock::now() < latest) {
        frame(0.05f);
        if (state.setting) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // Read before the host is destroyed along with its object.
    const bool isUp = host->isUp;
    if (!isUp) logError(state.name + " does not come up");
    destroyNow(host->object());
    return isUp;
}

}  // namespace halvard::gallery
