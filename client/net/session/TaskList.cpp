/*
 * Runs named steps at each update until they return true. New tasks wait in added_ under the lock,
 * so add may be called from other threads; running_ has no lock, so remove, clear and update
 * belong to one thread. A step may call add, remove or clear, since running tasks are only marked
 * as ended and erased at the next update.
 */
#include "client/net/session/TaskList.h"

namespace halvard {

void TaskList::add(std::string name, Step step) {
    std::lock_guard lock(lock_);
    added_.push_back({std::move(name), std::move(step)});
}

void TaskList::after(float delay, std::function<void()> action, std::string name) {
    // A delay of 0 or less acts at the first step.
    add(std::move(name), [delay, action = std::move(action)](float seconds) mutable {
        delay -= seconds;
        if (delay > 0) return false;
        action();
        return true;
    });
}

void TaskList::remove(std::string_view name) {
    for (Task& task : running_) task.ended |= task.name == name;
    std::lock_guard lock(lock_);
    std::erase_if(added_, [&](const Task& task) { return task.name == name; });
}

void TaskList::clear() {
    for (Task& task : running_) task.ended = true;
    std::lock_guard lock(lock_);
    added_.clear();
}

void TaskList::update(float seconds) {
    std::erase_if(running_, [](const Task& task) { return task.ended; });
    const size_t older = running_.size();
    admit();
    // Tasks added since the last update get 0 seconds at first, as they did not wait through the
    // whole interval.
    for (size_t i = 0; i < running_.size(); ++i)
        if (Task& task = running_[i]; !task.ended && task.step(i < older ? seconds : 0)) task.ended = true;
    // Tasks added by the steps join here, so the next update counts its full time for them.
    admit();
}

void TaskList::admit() {
    std::lock_guard lock(lock_);
    std::move(added_.begin(), added_.end(), std::back_inserter(running_));
    added_.clear();
}

}  // namespace halvard
