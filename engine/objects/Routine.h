#pragma once

// Work that goes on over several frames:
//
//     Routine LoginPanel::FadeOut(float length) {       // parameters by value: the frame outlives the caller
//         for (float left = length; left > 0; left -= Time::frame()) {
//             label->setAlpha(left / length);
//             co_await nextFrame();
//         }
//     }
//     start(FadeOut(0.5f));                             // runs to its first wait before it returns
//
// Awaiting another Routine runs it to its end, in the same frame; awaiting anything with done() waits for
// that, and gives its value() if there is one. A routine ends with its host object, also when that becomes
// inactive.

#include <coroutine>
#include <memory>
#include <string>
#include <utility>

namespace halvard {

class Component;

namespace detail {

struct Task;

struct Wait {
    enum class For { Frame, Seconds, EndOfFrame, FixedStep } kind;
    float seconds = 0;
};

struct Poll {
    virtual bool ready() = 0;

protected:
    ~Poll() = default;
};

}  // namespace detail

class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(frame_, other.frame_);
        return *this;
    }
    ~Routine() {
        if (frame_) frame_.destroy();
    }
    Frame frame() const { return frame_; }

private:
    explicit Routine(Frame frame) : frame_(frame) {}
    Frame frame_;
};

namespace detail {

void wait(Routine::Frame frame, Wait wait);
void wait(Routine::Frame frame, Poll& poll);

template <class Waitable>
decltype(auto) waited(Waitable& waitable) {
    if constexpr (requires { waitable.done(); })
        return (waitable);
    else
        return *waitable;
}

struct WaitAwaiter {
    Wait what;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame frame) { wait(frame, what); }
    void await_resume() const {}
};

struct ChildAwaiter {
    Routine child;
    bool await_ready() const { return !child.frame(); }
    std::coroutine_handle<> await_suspend(Routine::Frame parent);
    void await_resume() const {}
};

template <class Waitable>
struct PollAwaiter final : Poll {
    Waitable waitable;
    explicit PollAwaiter(Waitable w) : waitable(std::move(w)) {}
    bool ready() override { return waited(waitable).done(); }
    bool await_ready() { return ready(); }
    void await_suspend(Routine::Frame frame) { wait(frame, *this); }
    auto await_resume() {
        if constexpr (requires { waited(waitable).value(); }) return waited(waitable).value();
    }
};

template <class Condition>
struct Until {
    Condition condition;
    bool done() { return condition(); }
};

}  // namespace detail

struct Routine::promise_type {
    Frame parent;  // goes on when this routine ends

    struct End {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Frame frame) const noexcept;
        void await_resume() const noexcept {}
    };

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    End final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { throw; }

    detail::WaitAwaiter await_transform(detail::Wait wait) { return {wait}; }
    detail::ChildAwaiter await_transform(Routine child) { return {std::move(child)}; }
    template <class Waitable>
    detail::PollAwaiter<Waitable> await_transform(Waitable waitable) {
        return detail::PollAwaiter<Waitable>(std::move(waitable));
    }
};

inline detail::Wait nextFrame() {
    return {detail::Wait::For::Frame};
}
inline detail::Wait seconds(float length) {
    return {detail::Wait::For::Seconds, length};
}
inline detail::Wait endOfFrame() {
    return {detail::Wait::For::EndOfFrame};
}
inline detail::Wait fixedStep() {
    return {detail::Wait::For::FixedStep};
}

// Goes on at once if the condition holds already.
template <class Condition>
detail::Until<Condition> until(Condition condition) {
    return {std::move(condition)};
}

// A started routine. Holding it keeps nothing running.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::weak_ptr<detail::Task> task) : task_(std::move(task)) {}
    bool done() const;  // ended or stopped; true for an empty handle

private:
    friend class Component;
    std::weak_ptr<detail::Task> task_;
};

}  // namespace halvard
