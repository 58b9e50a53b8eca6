#pragma once

// The bus through which the client announces changes. Handlers run at once, on the caller's stack, in the
// order in which they were registered:
//
//     fire(ShopDataUpdateEvent, MoneyUpdate);   // one after the other
//     fire(UpdateTimeEvent, 23);
//
//     void Init() override { onEvent<&ShopPanel::Refresh>(this, ShopDataUpdateEvent, MoneyUpdate); }
//
// A handler whose owner was destroyed is dropped. One that fails ends the trigger and reaches its caller.

#include <memory>
#include <unordered_map>
#include <vector>

#include "client/base/Event.h"
#include "client/base/Singletons.h"
#include "engine/objects/Action.h"

namespace halvard {

class EventListner : public Singleton<EventListner> {
public:
    template <class... Values>
    using Handler = Action<const std::type_identity_t<Values>&...>;

    // What handlers register or remove meanwhile counts from the next trigger.
    template <class... Values>
    void TriggerEvent(const Event<Values...>& event, const std::type_identity_t<Values>&... values) {
        const auto handlers = find(event);
        if (!handlers) return;
        bool hasOrphans = false;
        for (const auto& handler : *handlers) {
            if (handler.ownerDestroyed())
                hasOrphans = true;
            else
                handler(values...);
        }
        if (hasOrphans)
            std::erase_if(edit(event), [](const auto& handler) { return handler.ownerDestroyed(); });
    }

    // One that is registered already moves to the end.
    template <class... Values>
    void RegisterListner(const Event<Values...>& event, std::type_identity_t<Handler<Values...>> callback) {
        RemoveEvent(event, callback);
        edit(event).push_back(std::move(callback));
    }

    template <class... Values>
    void RemoveEvent(const Event<Values...>& event,
                     const std::type_identity_t<Handler<Values...>>& callback) {
        std::erase_if(edit(event),
                      [&](const auto& handler) { return handler == callback || handler.ownerDestroyed(); });
    }

private:
    template <class... Values>
    using Handlers = std::vector<Action<const Values&...>>;

    template <class... Values>
    std::shared_ptr<const Handlers<Values...>> find(const Event<Values...>& event) const {
        auto found = EventMap_.find(&event);
        if (found == EventMap_.end()) return nullptr;
        return std::static_pointer_cast<const Handlers<Values...>>(found->second);
    }

    // A trigger in progress keeps the list that it began with.
    template <class... Values>
    Handlers<Values...>& edit(const Event<Values...>& event) {
        using List = Handlers<Values...>;
        auto& list = EventMap_[&event];
        if (!list)
            list = std::make_shared<List>();
        else if (list.use_count() > 1)
            list = std::make_shared<List>(*static_cast<List*>(list.get()));
        return *static_cast<List*>(list.get());
    }

    std::unordered_map<const void*, std::shared_ptr<void>> EventMap_;
};

template <class First, class... More>
void fire(const Event<First, More...>& event, const std::type_identity_t<First>& first,
          const std::type_identity_t<More>&... more) {
    EventListner::instance().TriggerEvent(event, first, more...);
}

template <std::same_as<Event<>>... Events>
void fire(const Events&... events) {
    (EventListner::instance().TriggerEvent(events), ...);
}

// From now on calls a function of a component at these events, whenever the component is enabled and active.
// The function takes an event's values, or none of them.
template <auto function, class Owner, class... Events>
void onEvent(Owner* owner, const Events&... events) {
    auto handler = bind(owner, [owner](const auto&... values) {
        if (!owner->running()) return;
        if constexpr (std::invocable<decltype(function), Owner*>)
            (owner->*function)();
        else
            (owner->*function)(values...);
    });
    handler.binding.function = &detail::functionIdentity<function>;  // so that a second call adds nothing
    (EventListner::instance().RegisterListner(events, handler), ...);
}

// The registrations of one owner, to be dropped together.
class EventListnerContainer {
public:
    // Raises for an event that it has already.
    template <class... Values>
    void Add(const Event<Values...>& id, std::type_identity_t<EventListner::Handler<Values...>> act) {
        keep(id.name, [&id, act] { EventListner::instance().RemoveEvent(id, act); });
        EventListner::instance().RegisterListner(id, std::move(act));
    }
    template <class... Values>
    void Remove(const Event<Values...>& id) {
        if (auto entry = ActionDic.extract(id.name)) entry.mapped()();
    }
    void RemoveAll();

private:
    void keep(std::string_view id, Action<> remove);

    std::unordered_map<std::string_view, Action<>> ActionDic;  // what removes each
};

}  // namespace halvard
