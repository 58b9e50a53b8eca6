#pragma once

// The callbacks that want to hear of one kind of event. Any thread may add and remove them.

#include <exception>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/objects/Action.h"

namespace halvard {

template <class... Args>
class Handlers {
public:
    using Handler = Action<Args...>;

    void add(Handler handler) {
        std::lock_guard guard(lock_);
        auto list = std::make_shared<List>(*list_);
        list->push_back(std::move(handler));
        list_ = std::move(list);
    }
    void remove(const Handler& handler) {
        std::lock_guard guard(lock_);
        auto list = std::make_shared<List>(*list_);
        std::erase(*list, handler);
        list_ = std::move(list);
    }
    bool empty() const {
        std::lock_guard guard(lock_);
        return list_->empty();
    }

    // In the order of adding. What a handler raises is logged, and the others still hear.
    void operator()(Args... args) const {
        std::shared_ptr<const List> list;
        {
            std::lock_guard guard(lock_);
            list = list_;
        }
        for (const Handler& handler : *list) {
            try {
                handler(args...);
            } catch (const std::exception& error) {
                logError(std::string("a session's handler failed: ") + error.what());
            }
        }
    }

private:
    using List = std::vector<Handler>;

    mutable std::mutex lock_;
    std::shared_ptr<const List> list_ = std::make_shared<List>();
};

}  // namespace halvard
