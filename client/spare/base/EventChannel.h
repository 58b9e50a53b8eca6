#pragma once

// Hands event objects to handler objects. EventListner.h is the bus of the client.

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace halvard {

namespace FSM {
struct IBaseEvent;
}

struct IEventHandler {
    bool IsEnabled = false;
    virtual void OnEvent(const FSM::IBaseEvent& event) = 0;

protected:
    ~IEventHandler() = default;
};

// It owns no handler: remove one before it ends.
class EventChannel {
public:
    explicit EventChannel(int32_t id = 0, std::string name = "EventChannel")
        : ID(id), Name(std::move(name)) {}

    int32_t ID;
    std::string Name;
    bool IsEnabled = true;  // for its owner; sending does not heed it

    size_t HandlerCount() const { return handlerList.size(); }
    bool Contains(const IEventHandler& handler) const {
        return std::ranges::count(handlerList, &handler) > 0;
    }
    void Reset() { handlerList.clear(); }

    // And enables it. Added twice, it hears all twice.
    IEventHandler& AddHandler(IEventHandler& handler) {
        handler.IsEnabled = true;
        return *handlerList.emplace_back(&handler);
    }
    void RemoveHandler(IEventHandler& handler) {
        const auto first = std::ranges::find(handlerList, &handler);
        if (first != handlerList.end()) handlerList.erase(first);
    }

    static void Send(IEventHandler& target, const FSM::IBaseEvent& event) {
        if (target.IsEnabled) target.OnEvent(event);
    }
    // A handler that is added or removed meanwhile does not get it.
    void Broadcast(const FSM::IBaseEvent& event) const {
        for (IEventHandler* handler : std::vector(handlerList))
            if (Contains(*handler)) Send(*handler, event);
    }

private:
    std::vector<IEventHandler*> handlerList;
};

}  // namespace halvard
