#pragma once

// A callback with an owner. Two made from the same owner and member function are equal, so a fresh one
// removes the one registered before:
//
//     handlers.remove(bind<&Screen::OnUpdate>(this));
//     onClick(button, bind(this, [this] { Close(); }));
//
// An owner that is an engine object guards its callbacks: they still run when it is dead and do nothing
// once it is gone. The member function is a template argument so that its name is known, too.

#include <functional>
#include <memory>
#include <string_view>

#include "engine/objects/Object.h"

namespace halvard {

namespace detail {

// "OnUpdate" for &Screen::OnUpdate
template <auto function>
constexpr std::string_view functionName() {
    std::string_view text = __PRETTY_FUNCTION__;
    size_t begin = text.find("function = ") + 11;
    text = text.substr(begin, text.find_first_of(";]", begin) - begin);
    while (text.ends_with(')')) text.remove_suffix(1);
    return text.substr(text.rfind(':') + 1);
}

template <auto function>
inline constexpr char functionIdentity = 0;

struct Binding {
    const void* owner = nullptr;
    const void* function = nullptr;  // none for closures
    std::string_view name;
    Ref<Object> guard;
    bool guarded = false;

    template <class Owner>
    static Binding to(Owner* owner) {
        Binding binding;
        binding.owner = owner;
        if constexpr (std::is_base_of_v<Object, Owner>) {
            binding.guard = owner;
            binding.guarded = true;
        }
        return binding;
    }
};

template <class Call>
struct Bound {
    Binding binding;
    Call call;
};

}  // namespace detail

template <class... Args>
class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}
    // Without an owner: for closures that hold nothing that can go away.
    template <class Call>
    requires(std::invocable<Call&, Args...> && !std::is_same_v<std::remove_cvref_t<Call>, Action>)
        Action(Call call)
        : Action(detail::Bound<Call>{{}, std::move(call)}) {}
    template <class Call>
    requires std::invocable<Call&, Args...> Action(detail::Bound<Call> bound)
        : body_(std::make_shared<Body>(std::move(bound.binding), std::move(bound.call))) {}

    // Does nothing when empty or when the owner is gone.
    void operator()(Args... args) const {
        if (!*this) return;
        auto kept = body_;  // the callback may replace the place it is kept in
        kept->call(std::forward<Args>(args)...);
    }
    explicit operator bool() const {
        return body_ && !(body_->binding.guarded && body_->binding.guard.gone());
    }

    bool ownerDestroyed() const { return body_ && body_->binding.guarded && !body_->binding.guard; }
    // The member function's own name; empty for closures.
    std::string_view name() const { return body_ ? body_->binding.name : std::string_view(); }

    friend bool operator==(const Action& a, const Action& b) {
        if (a.body_ == b.body_) return true;
        if (!a.body_ || !b.body_) return false;
        const detail::Binding &x = a.body_->binding, &y = b.body_->binding;
        return x.function && x.function == y.function && x.owner == y.owner;
    }

private:
    struct Body {
        detail::Binding binding;
        std::function<void(Args...)> call;
        Body(detail::Binding b, std::function<void(Args...)> c) : binding(std::move(b)), call(std::move(c)) {}
    };
    std::shared_ptr<const Body> body_;
};

template <auto function, class Owner>
auto bind(Owner* owner) {
    auto call = [owner]<class... Args>(
                    Args&&... args) -> decltype(void((owner->*function)(std::forward<Args>(args)...))) {
        (owner->*function)(std::forward<Args>(args)...);
    };
    detail::Binding binding = detail::Binding::to(owner);
    binding.function = &detail::functionIdentity<function>;
    binding.name = detail::functionName<function>();
    return detail::Bound<decltype(call)>{std::move(binding), call};
}

template <class Owner, class Call>
auto bind(Owner* owner, Call call) {
    return detail::Bound<Call>{detail::Binding::to(owner), std::move(call)};
}

}  // namespace halvard
