#pragma once

// A started routine and the places where routines wait.

#include <queue>
#include <string>
#include <vector>

#include "engine/objects/Routine.h"

namespace halvard {

namespace detail {

struct Task {
    Component* host;
    std::string name;
    Routine root;
    Routine::Frame resumeAt;  // the innermost of the routines that await each other
    bool timedCall;           // goes on while its host object is inactive
    bool onStack = false;
    bool stopped = false;
    Poll* poll = nullptr;
    int32_t waitsSince = 0;  // frame
    size_t place = 0;        // among those of its host
};

}  // namespace detail

class Tasks {
public:
    using Task = std::shared_ptr<detail::Task>;

    void step(const Task& task);
    void stop(const Task& task);
    // For the routine that runs now: it goes on in this frame once the wait is over.
    void wait(Routine::Frame frame, detail::Wait wait);
    void wait(Routine::Frame frame, detail::Poll& poll);

    void resumeDue();  // step 4 of a frame
    void resumeFixed() { resumeAll(fixed_); }
    void resumeEndOfFrame() { resumeAll(endOfFrame_); }

private:
    struct Timed {
        double due;
        uint64_t order;
        Task task;
        bool operator<(const Timed& other) const {
            return due != other.due ? due > other.due : order > other.order;
        }
    };

    void finish(const Task& task);
    void resumeAll(std::vector<Task>& waiting);
    bool pollReady(const Task& task);
    // The lists take turns with their memory, so that waiting for a frame allocates nothing.
    std::vector<Task> takeAll(std::vector<Task>& waiting);
    void recycle(std::vector<Task>& taken);

    std::vector<Task> frame_, fixed_, endOfFrame_, spare_;
    std::priority_queue<Timed> timed_;
    uint64_t order_ = 0;
    Task current_;
};

}  // namespace halvard
