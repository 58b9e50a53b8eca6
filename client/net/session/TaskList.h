#pragma once

// Work for coming updates: posted actions, timers and waits. Any thread may add; one thread does the rest.

#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace halvard {

class TaskList {
public:
    // One step, given the seconds since the update before. Returns true when the task has ended.
    using Step = std::function<bool(float seconds)>;

    // Steps the task at every update, from the next one on. Time that may have passed before it was added
    // does not count, so that a long frame or a pause cannot use up a wait that begins after it.
    void add(std::string name, Step step);

    // Once, at the first update at which the delay has passed.
    void after(float delay, std::function<void()> action, std::string name = {});

    // Tasks may remove each other, and themselves; what is removed never runs again.
    void remove(std::string_view name);
    void clear();

    void update(float seconds);

private:
    struct Task {
        std::string name;
        Step step;
        bool ended = false;
    };

    void admit();

    std::mutex lock_;
    std::vector<Task> added_;  // guarded by lock_
    std::deque<Task> running_;
};

}  // namespace halvard
