/*
 * Hands the time of one clock to a shared list of listeners. Update measures the time since its
 * last call and, like Pause and Quit, passes the call on through eachListener. That walks a copy
 * of the list and holds the lock just to copy and to check, so listeners run unlocked and may call
 * add and remove. ticks() reads the test clock if one is set, else the system's.
 */
#include "client/net/session/OrvexMono.h"

#include <algorithm>
#include <chrono>
#include <mutex>
#include <ratio>
#include <vector>

namespace halvard {
namespace {

using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;

std::mutex lock;
std::vector<std::shared_ptr<OrvexMono::Listener>> listeners;  // guarded by lock
std::function<int64_t()> testClock;
int64_t updated = 0;

// The date at the start and the time since then, so that a corrected system clock disturbs no wait.
int64_t systemTicks() {
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    static const Ticks date = time_point_cast<Ticks>(system_clock::now()) - sys_days(year(1) / 1 / 1);
    return (date + duration_cast<Ticks>(steady_clock::now() - start)).count();
}

bool listens(const std::shared_ptr<OrvexMono::Listener>& listener) {
    std::lock_guard guard(lock);
    return std::ranges::count(listeners, listener) > 0;
}

// Listeners may add and remove each other meanwhile.
template <class Action>
void eachListener(Action action) {
    std::vector<std::shared_ptr<OrvexMono::Listener>> present;
    {
        std::lock_guard guard(lock);
        present = listeners;
    }
    // The copy keeps a listener alive during its call. One removed earlier in the round is
    // skipped, one added waits for the next.
    for (const auto& listener : present)
        if (listens(listener)) action(*listener);
}

}  // namespace

void OrvexMono::Update() {
    int64_t now = ticks();
    // The first update, or the first after setClock, has nothing to measure from and reports 0. An
    // update 5,000,000 ticks after another reports 0.5.
    float seconds = updated == 0 ? 0 : std::chrono::duration<float>(Ticks(now - updated)).count();
    updated = now;
    eachListener([seconds](Listener& listener) { listener.OnUpdate(seconds); });
}

void OrvexMono::Pause(bool paused) {
    eachListener([paused](Listener& listener) { listener.OnPause(paused); });
}

void OrvexMono::Quit() {
    eachListener([](Listener& listener) { listener.OnQuit(); });
}

void OrvexMono::add(std::shared_ptr<Listener> listener) {
    std::lock_guard guard(lock);
    if (std::ranges::count(listeners, listener) == 0) listeners.push_back(std::move(listener));
}

void OrvexMono::remove(const Listener* listener) {
    // The last reference may go here, and a destructor that calls add or remove would lock the
    // mutex a second time.
    std::shared_ptr<Listener> last;  // released after the lock
    std::lock_guard guard(lock);
    auto found = std::ranges::find(listeners, listener, &std::shared_ptr<Listener>::get);
    if (found == listeners.end()) return;
    last = std::move(*found);
    listeners.erase(found);
}

int64_t OrvexMono::ticks() {
    return testClock ? testClock() : systemTicks();
}

void OrvexMono::setClock(std::function<int64_t()> clock) {
    testClock = std::move(clock);
    updated = 0;
}

}  // namespace halvard
