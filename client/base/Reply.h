#pragma once

// Lets a routine wait for a callback:
//
//     Reply<bool> entered;
//     UILogic::ServerEnterStage(stage, channel, entered);
//     co_await entered.within(60);
//     if (!entered.value()) ...           // refused, or no answer came

#include <memory>
#include <optional>

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"

namespace halvard {

template <class T>
class Reply {
public:
    operator Action<T>() const {
        return [*this](T value) { give(std::move(value)); };
    }
    void give(T value) const { answer_->emplace(std::move(value)); }
    bool done() const { return answer_->has_value(); }
    T value() const { return answer_->value_or(T()); }

    auto within(double seconds) const {
        auto isOver = [*this, end = Time::now() + seconds] { return done() || Time::now() >= end; };
        return until(isOver);
    }

private:
    std::shared_ptr<std::optional<T>> answer_ = std::make_shared<std::optional<T>>();
};

// For a callback without arguments.
class Answer {
public:
    operator Action<>() const {
        return [given = given_] { given.give(true); };
    }
    bool done() const { return given_.done(); }

private:
    Reply<bool> given_;
};

}  // namespace halvard
