/*
 * Runs coroutines piece by piece on behalf of components. launch() lists a task at its host and
 * steps it once; a wait inside it ends in Tasks::wait(), which queues the current task along with
 * the frame to resume. resumeDue() and resumeAll() take the queued tasks and step them again,
 * until finish() unlists a task and destroys its frames. Waiting relies on current_, so a routine
 * has to be resumed through step(). A stopped task can stay in a queue and is skipped when its
 * turn comes.
 */
#include "engine/objects/Routine.h"

#include <algorithm>

#include "engine/objects/Engine.h"
#include "engine/objects/Task.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {
constexpr double rounding = 1e-5;  // five frames of 0.02 s end a wait of 0.1 s
}

void detail::wait(Routine::Frame frame, Wait wait) {
    engine().tasks().wait(frame, wait);
}
void detail::wait(Routine::Frame frame, Poll& poll) {
    engine().tasks().wait(frame, poll);
}

// The child starts at once in place of the parent. The awaiter in the parent's frame holds it, so
// destroying the parent destroys it too.
std::coroutine_handle<> detail::ChildAwaiter::await_suspend(Routine::Frame parent) {
    child.frame().promise().parent = parent;
    return child.frame();
}

std::coroutine_handle<> Routine::promise_type::End::await_suspend(Frame frame) const noexcept {
    Frame parent = frame.promise().parent;
    // Without a parent, control goes back to the resume() in step(), which then finds the root
    // done.
    return parent ? std::coroutine_handle<>(parent) : std::noop_coroutine();
}

bool RoutineHandle::done() const {
    auto task = task_.lock();
    return !task || task->stopped;
}

void Tasks::step(const Task& task) {
    if (task->stopped) return;
    // While this is set, stop() only marks the task: a frame cannot be destroyed while it runs, so
    // the end of this function does that.
    task->onStack = true;
    bool failed = true;
    // A routine may start another, which is stepped inside this step; the outer one is current
    // again afterwards.
    Task outer = std::exchange(current_, task);
    guarded(task->host, [&] {
        task->resumeAt.resume();
        failed = false;
    });
    current_ = std::move(outer);
    task->onStack = false;
    if (failed || task->stopped || task->root.frame().done()) finish(task);
}

void Tasks::stop(const Task& task) {
    if (!std::exchange(task->stopped, true) && !task->onStack) finish(task);
}

void Tasks::finish(const Task& task) {
    task->stopped = true;
    auto& others = task->host->tasks_;
    // The last task takes over the free place: of four, ending the one at 1 moves the one at 3
    // there.
    others.back()->place = task->place;
    std::swap(others[task->place], others.back());
    others.pop_back();
    task->root = Routine();
}

void Tasks::wait(Routine::Frame frame, detail::Wait wait) {
    using For = detail::Wait::For;
    current_->resumeAt = frame;
    current_->waitsSince = Time::frameCount();
    // A wait of zero or less joins the frame queue and ends in the next frame, as nextFrame()
    // does.
    if (wait.kind == For::Seconds && wait.seconds > 0)
        timed_.push({Time::now() + wait.seconds, ++order_, current_});
    else
        (wait.kind == For::FixedStep    ? fixed_
         : wait.kind == For::EndOfFrame ? endOfFrame_
                                        : frame_)
            .push_back(current_);
}

void Tasks::wait(Routine::Frame frame, detail::Poll& poll) {
    current_->resumeAt = frame;
    current_->poll = &poll;
    frame_.push_back(current_);
}

bool Tasks::pollReady(const Task& task) {
    bool ready = false, failed = true;
    task->onStack = true;  // the condition lives in the routine's frame
    guarded(task->host, [&] {
        ready = task->poll->ready();
        failed = false;
    });
    task->onStack = false;
    if (failed || task->stopped) finish(task);
    if (ready) task->poll = nullptr;
    return ready;
}

std::vector<Tasks::Task> Tasks::takeAll(std::vector<Task>& waiting) {
    // Tasks that wait again go into another vector than the one being walked; recycle() gives the
    // storage back for reuse.
    return std::exchange(waiting, std::exchange(spare_, {}));
}

void Tasks::recycle(std::vector<Task>& taken) {
    taken.clear();
    spare_.swap(taken);
}

void Tasks::resumeDue() {
    std::vector<Task> due = takeAll(frame_);
    while (!timed_.empty() && timed_.top().due <= Time::now() + rounding) {
        due.push_back(timed_.top().task);
        timed_.pop();
    }
    const auto isRoutine = [](const Task& task) { return !task->timedCall; };
    if (!std::ranges::is_partitioned(due, isRoutine)) std::ranges::stable_partition(due, isRoutine);
    for (auto& task : due) {
        if (task->stopped) continue;
        // A routine that awaited nextFrame() in frame 7 is put back while the count is still 7 and
        // goes on at 8. A poll is not held back by the count.
        bool over = task->poll ? pollReady(task) : task->waitsSince != Time::frameCount();
        if (over)
            step(task);
        else if (!task->stopped)
            frame_.push_back(task);
    }
    recycle(due);
}

void Tasks::resumeAll(std::vector<Task>& waiting) {
    if (waiting.empty()) return;
    std::vector<Task> due = takeAll(waiting);
    for (auto& task : due) step(task);
    recycle(due);
}

RoutineHandle Component::launch(std::string name, Routine routine, bool timedCall) {
    auto frame = routine.frame();
    if (!frame) return {};
    auto task = std::make_shared<detail::Task>(
        detail::Task{this, std::move(name), std::move(routine), frame, timedCall});
    task->place = tasks_.size();
    tasks_.push_back(task);
    engine().tasks().step(task);
    return RoutineHandle(task);
}

RoutineHandle Component::start(std::string name, Routine routine) {
    if (!usable("start")) return {};
    if (!object_->activeInHierarchy()) {
        logError("A routine cannot start while its object is inactive: " + describe());
        return {};
    }
    return launch(std::move(name), std::move(routine), false);
}

RoutineHandle Component::start(Routine routine) {
    return start({}, std::move(routine));
}

template <class Matches>
void Component::stopWhere(Matches matches) {
    // Copies, because finish() reorders and shortens tasks_, which would upset the loop over it.
    std::vector<Tasks::Task> chosen;
    for (const auto& task : tasks_)
        if (matches(*task)) chosen.push_back(task);
    for (const auto& task : chosen) engine().tasks().stop(task);
}

void Component::stop(const RoutineHandle& routine) {
    if (auto task = routine.task_.lock(); task) engine().tasks().stop(task);
}

void Component::stop(std::string_view name) {
    stopWhere([&](const detail::Task& task) { return !task.timedCall && task.name == name; });
}

void Component::stopRoutines(bool timedCallsToo) {
    stopWhere([&](const detail::Task& task) { return timedCallsToo || !task.timedCall; });
}

// Unlike start(), this also works while the object is inactive.
void Component::after(float length, std::string name, std::function<void()> call) {
    if (!usable("after")) return;
    // Parameters, not captures: they are copied into the coroutine's frame, while captures would
    // end with this lambda.
    auto wait = [](float length, std::function<void()> call) -> Routine {
        co_await seconds(length);
        call();
    };
    launch(std::move(name), wait(length, std::move(call)), true);
}

void Component::cancel(std::string_view name) {
    stopWhere([&](const detail::Task& task) { return task.timedCall && task.name == name; });
}

}  // namespace halvard
