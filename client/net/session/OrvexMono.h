#pragma once

// Gives the session library its time: LoopUpdater calls Update once per frame, and everything that the
// library tells the game happens inside that call.

#include <cstdint>
#include <functional>
#include <memory>

namespace halvard {

class OrvexMono {
public:
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual void OnUpdate(float seconds) = 0;  // real time since the update before
        virtual void OnPause(bool) {}
        virtual void OnQuit() {}
    };

    static void Update();
    static void Pause(bool paused);  // the application goes to the background, or comes back
    static void Quit();

    // Listeners are kept alive until they are removed, and may be added again. Any thread may call these.
    static void add(std::shared_ptr<Listener> listener);
    static void remove(const Listener* listener);

    // Now, in ticks of 100 ns since the year 1; never goes back.
    static int64_t ticks();
    // Replaces the clock for tests; an empty one restores it.
    static void setClock(std::function<int64_t()> clock);
};

}  // namespace halvard
