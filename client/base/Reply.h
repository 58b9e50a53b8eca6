#pragma once

// Lets a routine wait for a callback, and gives it what came:
//
//     const Reply<bool> isLoaded;
//     UILogic::GetGameServerList(isLoaded);
//     if (!co_await isLoaded) co_return;
//
// For answers of the game server see client/game/requests/AnswerOf.h.

#include <memory>
#include <optional>

#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"

namespace halvard {

template <class T>
class Reply {
public:
    void operator()(T value) const { answer_->emplace(std::move(value)); }
    bool done() const { return answer_->has_value(); }
    T value() const { return answer_->value_or(T()); }

    struct Within {
        Reply reply;
        double latest;
        bool done() const { return reply.done() || Time::now() >= latest; }
        T value() const { return reply.value(); }
    };
    // Waits no longer than so many seconds.
    Within within(double seconds) const { return {*this, Time::now() + seconds}; }

private:
    std::shared_ptr<std::optional<T>> answer_ = std::make_shared<std::optional<T>>();
};

// For a callback without arguments.
class Answer {
public:
    void operator()() const { given_(true); }
    bool done() const { return given_.done(); }

private:
    Reply<bool> given_;
};

}  // namespace halvard
