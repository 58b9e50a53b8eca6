#pragma once

// The bus through which the client announces changes by name. Handlers run at once, on the caller's stack,
// in the order in which they were registered:
//
//     void onEnable() override {
//         EventListner::instance().RegisterListner("JewelUpdateEvent", bind<&JewelPanel::Refresh>(this));
//     }
//     void onDisable() override {
//         EventListner::instance().RemoveEvent("JewelUpdateEvent", bind<&JewelPanel::Refresh>(this));
//     }
//
// Handlers with and without an argument are apart: a trigger reaches only those of its own shape. A handler
// whose owner was destroyed is dropped. One that fails ends the trigger and reaches its caller.

#include <string>
#include <vector>

#include "client/base/Singletons.h"
#include "engine/core/Action.h"
#include "engine/core/Arg.h"
#include "engine/core/TextMap.h"

namespace halvard {

namespace detail {

template <class... Args>
class HandlerMap {
public:
    using Handler = Action<Args...>;

    void add(std::string_view name, Handler handler) {
        map_[std::string(name)].push_back(std::move(handler));
    }

    // The last one that is equal.
    void remove(std::string_view name, const Handler& handler) {
        auto found = map_.find(name);
        if (found == map_.end()) return;
        auto& list = found->second;
        auto last = std::find(list.rbegin(), list.rend(), handler);
        if (last != list.rend()) list.erase(std::next(last).base());
        if (list.empty()) map_.erase(found);
    }

    void trigger(std::string_view name, Args... args) {
        auto found = map_.find(name);
        if (found == map_.end()) return;
        std::erase_if(found->second, [](const Handler& handler) { return handler.ownerDestroyed(); });
        auto list = found->second;  // a handler may register and remove others
        if (list.empty()) map_.erase(found);
        for (const Handler& handler : list)
            if (!handler.ownerDestroyed()) handler(args...);
    }

private:
    TextMap<std::vector<Handler>> map_;
};

}  // namespace detail

class EventListner : public Singleton<EventListner> {
public:
    using Handler0 = Action<>;
    using Handler1 = Action<const Arg&>;
    using Handler2 = Action<const Arg&, const Arg&>;
    using HandlerNew = Action<uint32_t>;

    void TriggerEvent(std::string_view eventName) { EventMap_.trigger(eventName); }
    void TriggerEvent(std::string_view eventName, const Arg& obj) { EventMap1_.trigger(eventName, obj); }
    void TriggerEvent(std::string_view eventName, const Arg& obj1, const Arg& obj2) {
        EventMap2_.trigger(eventName, obj1, obj2);
    }
    void TriggerEventNew(std::string_view eventName, uint32_t inTid) {
        EventMapNew.trigger(eventName, inTid);
    }

    // A handler without argument runs as often as it was registered, every other one once.
    void RegisterListner(std::string_view eventName, Handler0 callback) {
        EventMap_.add(eventName, std::move(callback));
    }
    void RegisterListner(std::string_view eventName, Handler1 callback) {
        move(EventMap1_, eventName, callback);
    }
    void RegisterListner(std::string_view eventName, Handler2 callback) {
        move(EventMap2_, eventName, callback);
    }
    void RegisterListnerNew(std::string_view eventName, HandlerNew callback) {
        move(EventMapNew, eventName, callback);
    }

    void RemoveEvent(std::string_view eventName, const Handler0& callback) {
        EventMap_.remove(eventName, callback);
    }
    void RemoveEvent(std::string_view eventName, const Handler1& callback) {
        EventMap1_.remove(eventName, callback);
    }
    void RemoveEvent(std::string_view eventName, const Handler2& callback) {
        EventMap2_.remove(eventName, callback);
    }
    void RemoveEventNew(std::string_view eventName, const HandlerNew& callback) {
        EventMapNew.remove(eventName, callback);
    }

    // Under the handler's own name: &JewelPanel::JewelUpdateEvent listens to "JewelUpdateEvent".
    void RegisterListner(const Handler0& callback) { RegisterListner(callback.name(), callback); }
    void RegisterListner(const Handler1& callback) { RegisterListner(callback.name(), callback); }
    void RegisterListner(const Handler2& callback) { RegisterListner(callback.name(), callback); }
    void RemoveEvent(const Handler0& callback) { RemoveEvent(callback.name(), callback); }
    void RemoveEvent(const Handler1& callback) { RemoveEvent(callback.name(), callback); }
    void RemoveEvent(const Handler2& callback) { RemoveEvent(callback.name(), callback); }

private:
    template <class Map, class Handler>
    static void move(Map& map, std::string_view name, const Handler& handler) {
        map.remove(name, handler);
        map.add(name, handler);
    }

    detail::HandlerMap<> EventMap_;
    detail::HandlerMap<const Arg&> EventMap1_;
    detail::HandlerMap<const Arg&, const Arg&> EventMap2_;
    detail::HandlerMap<uint32_t> EventMapNew;
};

// The registrations of one owner, to be dropped together.
class EventListnerContainer {
public:
    void Add(const std::string& id, EventListner::Handler1 act);
    void Remove(const std::string& id);
    void RemoveAll();

private:
    TextMap<EventListner::Handler1> ActionDic;
};

}  // namespace halvard
