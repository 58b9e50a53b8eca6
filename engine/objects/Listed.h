#pragma once

// A base for component classes whose running ones somebody walks through often: Camera::allRunning().

#include <vector>

#include "engine/objects/Component.h"

namespace halvard {

template <class T>
class Listed : public Component {
public:
    static const std::vector<T*>& allRunning() { return list_; }  // in no order

    // Overrides call these.
    void onEnable() override {
        place_ = list_.size();
        list_.push_back(static_cast<T*>(this));
    }
    void onDisable() override {
        list_[place_] = list_.back();
        static_cast<Listed*>(list_[place_])->place_ = place_;
        list_.pop_back();
    }

private:
    inline static std::vector<T*> list_;
    size_t place_ = 0;
};

}  // namespace halvard
