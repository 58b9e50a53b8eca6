/*
 * Rules are made through one maker per event. The constructor moves all makers aside and leaves
 * null, watch puts in a maker of spies for the chosen events, and the destructor restores the
 * originals. Since watch changes makers and not existing rules, it has to run before
 * RedDotManager::Init.
 */
#pragma once

// Takes the place of all badge rules while it lives. Those that it watches light the menu button and tell
// what they hear.

#include <array>
#include <map>
#include <string>

#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {

class RuleSpies {
public:
    RuleSpies() {
        for (size_t i = 0; i < real_.size(); ++i)
            real_[i] = std::exchange(RedDotEventBase::makerOf(ERedDotEvents(i)), nullptr);
    }
    ~RuleSpies() {
        for (size_t i = 0; i < real_.size(); ++i) RedDotEventBase::makerOf(ERedDotEvents(i)) = real_[i];
    }

    void watch(const std::map<ERedDotEvents, std::string>& names) {
        names_ = names;
        for (const auto& [event, name] : names) RedDotEventBase::makerOf(event) = makeRedDotRule<Spy>;
    }

    std::string during(auto step) {
        heard_.clear();
        step();
        return heard_;
    }

private:
    struct Spy : RedDotEventBase {
        // An id of 0 is left out: "update" with 8 gives "runes.update8 ", while "left" gives
        // "items.left ". The closing space is part of the expected strings.
        void tell(const std::string& what, uint64_t id = 0) {
            heard_ += names_[EventType] + "." + what + (id ? std::to_string(id) : "") + " ";
        }
        void Init() override { tell("init"), BindingList = {{HUD_MENU}}; }
        void InitAction() override { tell("first"), UpdateBindingList(true); }
        void UpdateAction(ERedDotPoints, uint64_t id) override { tell("update", id); }
        void AddAction(ERedDotPoints, uint64_t id) override { tell("add", id); }
        void RemoveAction(ERedDotPoints, uint64_t id) override { tell("remove", id); }
        void DisableRedDotPoint() override { tell("left"); }
        void CheckRedDotPoint() override { tell("shown"); }
    };

    // A spy has no pointer to the RuleSpies that set it up, so names and record are shared
    // statically. Only one RuleSpies can be in use at a time.
    inline static std::map<ERedDotEvents, std::string> names_;
    inline static std::string heard_;
    std::array<RedDotEventBase::Maker, redDotEventCount> real_;
};

}  // namespace halvard
